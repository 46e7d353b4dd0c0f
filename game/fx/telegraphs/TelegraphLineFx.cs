/*
 * Draws a straight warning as a band laid out along the local X axis, which Begin then turns to
 * the wanted direction. Play fixes the size and lays out the parts that keep it, while DrawWarning
 * lengthens the fill with progress and DrawFlash shows it whole. All of them read m_Size, so Play
 * has to set it before it places the edges and before Begin, which draws at once.
 */
using Veyldrift.Contracts;

namespace Veyldrift.FX;

/// <summary>The way that a charge, a shot or a beam will take: a band with two edges, filled from the attacker's end.</summary>
internal sealed class TelegraphLineFx : TelegraphFx
{
    private const float Pixel = 1f / Sprite.ArtPixelsPerUnit;
    private const float ShortestLength = 0.1f;
    private const float LongestLength = 60f;
    private const float LargestWidth = 12f;

    // Below this, two edges of a whole pixel would leave nothing between them.
    private const float WidthForWholeEdges = 0.3f;

    private SpriteRenderer m_Shade = null!;
    private SpriteRenderer m_Body = null!;
    private SpriteRenderer m_Stripes = null!;
    private SpriteRenderer m_Fill = null!;
    private SpriteRenderer m_EdgeTop = null!;
    private SpriteRenderer m_EdgeBottom = null!;
    private Vector2 m_Size;

    protected override float FlashSeconds => 0.1f;

    protected override float Brightening => 0.5f;

    protected override (float AtFirst, float More) Pulses => (3f, 7f);

    public void Play(
        Vector2 from, Vector2 direction, float length, float width, float seconds, Color color, IPaced? attacker, bool follows)
    {
        // The width may arrive as 0 or less, since TelegraphSystem.Line checks only length and
        // time; the clamp raises it to one art pixel.
        m_Size = new Vector2(Maths.Clamp(length, ShortestLength, LongestLength), Maths.Clamp(width, Pixel, LargestWidth));
        float edge = m_Size.Y >= WidthForWholeEdges ? Pixel : Pixel / 2f;
        // The dark edge is added twice across the band, once for each long side, but only once
        // along it.
        Stretch(m_Shade, m_Size + new Vector2(DarkEdge, 2f * DarkEdge));
        Stretch(m_Body, m_Size);
        m_Stripes.Size = m_Size;
        // An edge is placed by its centre, half its thickness inside the border, so its outer side
        // is flush with the band. With a width of 2 and an edge of 0.1 the centres lie at 0.95 and
        // -0.95.
        PlaceEdge(m_EdgeTop, (m_Size.Y - edge) / 2f, edge);
        PlaceEdge(m_EdgeBottom, (edge - m_Size.Y) / 2f, edge);
        // A direction of almost no length has no usable angle, so the band then keeps rotation 0.
        Begin(from, direction.Length < 0.001f ? 0f : direction.Angle, seconds, color, attacker, follows);
    }

    protected override void OnCreated()
    {
        m_Shade = AddPart("Shade", order: 29, FxTextures.WhiteLeft);
        m_Body = AddPart("Body", order: 30, FxTextures.WhiteLeft);
        m_Stripes = AddPart("Stripes", order: 31, FxTextures.Stripes);
        // Tiled mode repeats the pattern over Size. That is why Play sets Size on this part and
        // scales the others: scaling would stretch the stripes.
        m_Stripes.DrawMode = SpriteDrawMode.Tiled;
        m_Fill = AddPart("Fill", order: 32, FxTextures.WhiteLeft);
        m_EdgeTop = AddPart("EdgeTop", order: 33, FxTextures.WhiteLeft);
        m_EdgeBottom = AddPart("EdgeBottom", order: 33, FxTextures.WhiteLeft);
    }

    protected override void DrawWarning(float progress, float fadeIn, float pulse, Color rim)
    {
        m_Shade.Color = Shade.WithAlpha(fadeIn * Shade.A);
        m_Body.Color = Color.WithAlpha(0.12f * fadeIn);
        m_Stripes.Color = Color.WithAlpha(fadeIn * (0.14f + 0.12f * pulse));
        // At progress 0.25 a band of length 8 is filled over its first 2 units, across the full
        // width.
        Stretch(m_Fill, new Vector2(progress * m_Size.X, m_Size.Y));
        m_Fill.Color = Color.WithAlpha(fadeIn * (0.22f + 0.1f * progress));
        m_EdgeTop.Color = m_EdgeBottom.Color = rim.WithAlpha(fadeIn * (0.7f + 0.25f * pulse));
    }

    protected override void DrawFlash(float left)
    {
        m_Shade.Color = Shade.WithAlpha(left * Shade.A);
        m_Body.Color = m_Stripes.Color = Color.Clear;
        // Time moves in steps, so the last warning frame can leave the fill short of the end; the
        // flash needs all of it.
        Stretch(m_Fill, m_Size);
        m_Fill.Color = Bright.WithAlpha(0.6f * left);
        m_EdgeTop.Color = m_EdgeBottom.Color = Color.White.WithAlpha(0.9f * left);
    }

    /// <summary>Stretches the sprite, a single pixel, to a size in units.</summary>
    private static void Stretch(SpriteRenderer pixel, Vector2 size) => pixel.Transform.LocalScale = size / Pixel;

    /// <summary>
    /// Takes its length from m_Size, which must already hold the size of the new warning.
    /// </summary>
    private void PlaceEdge(SpriteRenderer edge, float height, float thickness)
    {
        edge.Transform.LocalPosition = new Vector2(0f, height);
        Stretch(edge, new Vector2(m_Size.X, thickness));
    }
}
