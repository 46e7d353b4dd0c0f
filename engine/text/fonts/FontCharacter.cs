namespace Veyldrift.Engine;

/// <summary>An entry of a font's character table: the glyph to draw and the font it belongs to.</summary>
public readonly record struct FontCharacter(Glyph Glyph, Font Owner);
