namespace Veyldrift.Engine;

/// <summary>The numbers that a material's "_SrcBlend" and "_DstBlend" can hold.</summary>
public enum BlendFactor { Zero = 0, One = 1, DestinationColor = 2, SourceAlpha = 5, OneMinusSourceAlpha = 10 }
