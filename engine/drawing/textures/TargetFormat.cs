namespace Veyldrift.Engine;

/// <summary>What each of the four channels of a <see cref="RenderTarget"/> is stored as.</summary>
public enum TargetFormat { Bytes, HalfFloat }
