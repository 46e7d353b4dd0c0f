namespace Veyldrift.Engine;

/// <summary>What one recipe gives: the takes of a key, how loud they are meant to be played, and whether one of them is a loop.</summary>
public sealed record SoundSet(string Key, SoundClip[] Clips, float Volume, bool Loop);
