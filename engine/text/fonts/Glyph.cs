namespace Veyldrift.Engine;

/// <summary>The shape of one character. It never changes, so fonts, hosts and threads share it.</summary>
public abstract class Glyph
{
    /// <summary>How far a distance field reaches to both sides of the edge; also the unit of the text effects.</summary>
    internal const float FieldRangeEm = 0.4f;

    /// <summary>A whole number of font pixels in every field, so that the pixel grids of glyph and atlas coincide.</summary>
    internal const int FieldGridTexels = 8;

    private static int s_LastIndex;

    private byte[]? m_Field;

    /// <param name="inkTexels">The box around the ink, seen from the pen on the baseline.</param>
    private protected Glyph(float advance, RectInt inkTexels, int texelsPerEm)
    {
        Advance = advance;
        InkTexels = inkTexels;
        TexelsPerEm = texelsPerEm;
        Ink = new Rect(((Rect)inkTexels).Min / texelsPerEm, ((Rect)inkTexels).Size / texelsPerEm);
        FieldMargin = Maths.CeilToInt(FieldRangeEm * texelsPerEm / FieldGridTexels) * FieldGridTexels;
    }

    /// <summary>Tells glyphs apart; characters that look alike share one.</summary>
    public int Index { get; } = Interlocked.Increment(ref s_LastIndex);

    /// <summary>How far the pen moves, in em.</summary>
    public float Advance { get; }

    internal RectInt InkTexels { get; }

    /// <summary>The box around the ink in em.</summary>
    internal Rect Ink { get; }

    internal bool HasInk => InkTexels.Width > 0;

    internal int TexelsPerEm { get; }

    /// <summary>0 for a glyph that is made of curves.</summary>
    internal int TexelsPerPixel { get; private protected init; }

    /// <summary>The part of the advance that only keeps the next glyph away, in em. A line does not end in it.</summary>
    internal float Gap { get; private protected init; }

    /// <summary>An accent that stands over the glyph before it when the pen was moved back.</summary>
    internal bool IsOverSign { get; private protected init; }

    /// <summary>Texels between the ink's box and the rim of the field.</summary>
    internal int FieldMargin { get; }

    internal Vector2Int FieldSize => new(InkTexels.Width + 2 * FieldMargin, InkTexels.Height + 2 * FieldMargin);

    /// <summary>Rows from the bottom: 255 deep inside, 127.5 on the edge, 0 far outside. Made on first use, on any thread.</summary>
    internal byte[] Field => LazyInitializer.EnsureInitialized(ref m_Field, MakeField);

    internal abstract Glyph Bold { get; }

    /// <summary>Most fields are made in the first frames, too early to wait until the runtime optimises their loops.</summary>
    internal abstract byte[] MakeField();

    /// <summary>How far over the baseline its own y = 0 lies in a text of that font, in em.</summary>
    internal virtual float RaiseIn(Font font) => 0f;

    /// <param name="texels">Distance from the edge, positive inside.</param>
    private protected byte Encode(float texels) => (byte)Maths.Clamp(128f + texels * (127.5f / (FieldRangeEm * TexelsPerEm)), 0f, 255f);
}
