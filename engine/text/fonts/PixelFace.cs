namespace Veyldrift.Engine;

/// <summary>All that one pixel font file holds, and what was wrong with it.</summary>
internal sealed record PixelFace(PixelMetrics Metrics, IReadOnlyDictionary<int, Glyph> Glyphs, IReadOnlyList<string> Faults);
