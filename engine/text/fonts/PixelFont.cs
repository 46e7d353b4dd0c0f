namespace Veyldrift.Engine;

/// <summary>One of the game's own fonts, with a second cut for small text if it has one.</summary>
internal sealed class PixelFont : Font
{
    public const float SmallCutBelowSize = 9f;

    private readonly PixelFace m_Face;
    private readonly PixelFace? m_SmallCut;

    public PixelFont(string name, PixelFace face, PixelFace? smallCut = null) : base(name)
    {
        m_Face = face;
        m_SmallCut = smallCut;
        CapHeight = (float)face.Metrics.CapHeight / face.Metrics.Em;
    }

    // Enlarged, the small cut would be blurred, and wider than the normal one at a larger size: a text made smaller might not fit.
    internal override float DrawnSize(float size) =>
        m_SmallCut is not null && size < SmallCutBelowSize ? MathF.Min(size, m_SmallCut.Metrics.Em) : size;

    private protected override Glyph? FindOwn(int code, bool small) =>
        (small ? m_SmallCut?.Glyphs.GetValueOrDefault(code) : null) ?? m_Face.Glyphs.GetValueOrDefault(code);
}
