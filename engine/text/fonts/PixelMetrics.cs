namespace Veyldrift.Engine;

/// <summary>What the glyphs of one pixel font share, in font pixels.</summary>
internal readonly record struct PixelMetrics(int Em, int CapHeight, int Gap, int TexelsPerPixel);
