namespace Veyldrift.Engine;

/// <summary>The <see cref="CanvasVertex.Source"/> of a glyph's quad; glyph.glsl has the same numbers.</summary>
internal enum GlyphShading { Face = -1, BandedFace = -2, Outline = -3, Underlay = -4 }
