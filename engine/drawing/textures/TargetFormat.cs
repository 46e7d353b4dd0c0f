namespace Veyldrift.Engine;

/// <summary>What a pixel of a <see cref="RenderTarget"/> is stored as: four bytes, four half floats, or one byte for red alone.</summary>
public enum TargetFormat { Bytes, HalfFloat, SingleByte }
