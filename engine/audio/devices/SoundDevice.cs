namespace Veyldrift.Engine;

/// <summary>A microphone or a loudspeaker. The id holds while it stays plugged in; only the name is worth saving.</summary>
public readonly record struct SoundDevice(string Name, uint Id);
