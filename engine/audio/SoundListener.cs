namespace Veyldrift.Engine;

/// <summary>Marks the place the game is heard from. It has no effect: sound is flat stereo, and the game sets each pan itself.</summary>
public sealed class SoundListener : Component;
