/*
 * Paints the small shared sprites of loot and shops pixel by pixel. Each property hands out the
 * value of a Drawn field, whose factory has Paint fill a canvas by asking a pixel function for the
 * colour at every x and y, and turns the result into a sprite. The pixel functions depend on
 * nothing but their coordinates and the constants here. Their numbers are fitted to the canvas
 * sizes given in the factories, so the two must be changed together.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Meta;

/// <summary>What pickups, chests and shop stands share: drawn in code, once.</summary>
public static class ProceduralSprites
{
    private const int CarvedEvery = 6;
    /// <summary>
    /// Both the middle of the 32 pixel canvas, whose pixels run from 0 to 31, and the distance at
    /// which the glow has faded out.
    /// </summary>
    private const float GlowRadius = 15.5f;

    private static readonly Vector2 s_Foot = new(0.5f, 0f);
    private static readonly Color32 s_StoneEdge  = new(18, 16, 22);
    private static readonly Color32 s_StoneJoint = new(50, 46, 58);
    private static readonly Color32 s_StoneFoot  = new(70, 66, 78);
    private static readonly Color32 s_StoneTop   = new(112, 108, 118);
    private static readonly Color32 s_StoneRim   = new(146, 140, 150);
    private static readonly Color32 s_TagEdge    = new(90, 70, 40, 230);
    private static readonly Color32 s_TagPaper   = new(16, 12, 20, 210);

    private static readonly Drawn<Sprite> s_Glow = new(() => Paint(32, 32, GlowPixel).ToSmoothSprite("vd_loot_glow"));
    private static readonly Drawn<Sprite> s_Shadow = new(() => Paint(12, 5, ShadowPixel).ToSprite("vd_loot_shadow"));
    private static readonly Drawn<Sprite> s_Beam = new(() => Paint(8, 64, BeamPixel).ToSmoothSprite("vd_loot_beam", pivot: s_Foot));
    private static readonly Drawn<Sprite> s_Pedestal = new(() => Paint(20, 12, PedestalPixel).ToSprite("vd_pedestal", s_Foot));
    private static readonly Drawn<Sprite> s_Tag = new(DrawTag);

    public static Sprite Glow => s_Glow.Value;

    public static Sprite Shadow => s_Shadow.Value;

    /// <summary>An upright beam that fades towards its top.</summary>
    public static Sprite Beam => s_Beam.Value;

    /// <summary>What the wares of a shop stand on.</summary>
    public static Sprite Pedestal => s_Pedestal.Value;

    /// <summary>A price tag of any size, to be drawn in slices.</summary>
    public static Sprite Tag => s_Tag.Value;

    private static PixelCanvas Paint(int width, int height, Func<int, int, Color> colorAt) => new PixelCanvas(width, height).Fill(colorAt);

    private static Color GlowPixel(int x, int y)
    {
        float distance = Vector2.Distance(new Vector2(x, y), new Vector2(GlowRadius, GlowRadius));
        return Color.White.WithAlpha(Maths.SmoothStep(1f - distance / GlowRadius));
    }

    private static Color ShadowPixel(int x, int y)
    {
        // Squared distance in an ellipse, 1 being its rim. In the middle row x = 2 gives 0.34 and
        // is black, x = 1 gives 0.56 and is half clear; the corner gives 1.48 and stays empty.
        float fromMiddle = new Vector2((x - 5.5f) / 6f, (y - 2f) / 2.5f).LengthSquared;
        return fromMiddle switch
        {
            <= 0.55f => Color.Black,
            <= 1f => new Color32(0, 0, 0, 150),
            _ => Color.Clear,
        };
    }

    private static Color BeamPixel(int x, int y)
    {
        // Row 0 is the foot, where the pivot sits, so this falls from 1 there to 0 in row 63.
        // Across, the foot goes from an alpha of about 0.92 in the two middle columns to 0.02 at
        // the sides.
        float upwards = 1f - y / 63f;
        float sideways = 1f - MathF.Abs(x - 3.5f) * 0.25f;
        return Color.White.WithAlpha(Maths.Clamp01(1.2f * upwards * upwards * sideways * sideways));
    }

    private static Color PedestalPixel(int x, int y)
    {
        bool isSide = x is 0 or 19, isEnd = y is 0 or 11;
        if (isSide && isEnd)
            return Color.Clear;
        if (isSide || isEnd)
            return s_StoneEdge;

        // The order of the cases counts: row 1 must be caught before the rows below 5. Rows 2 to 4
        // get upright joints at x = 6, 12 and 18, and rows 6 to 9 fall through to the top.
        return y switch
        {
            1 => s_StoneJoint,
            < 5 => x % CarvedEvery == 0 ? s_StoneJoint : s_StoneFoot,
            5 => s_StoneEdge,
            10 => s_StoneRim,
            _ => s_StoneTop,
        };
    }

    private static Sprite DrawTag()
    {
        var texture = Paint(24, 9, TagPixel).ToTexture("vd_price_tag");
        // The border of 2 pixels keeps the edge line and the cut corners from being stretched with
        // the tag.
        return new Sprite(texture, new Rect(Vector2.Zero, texture.Size), Vector2.Half, border: new SpriteBorder(2f)) { Name = texture.Name };
    }

    private static Color TagPixel(int x, int y)
    {
        bool isSide = x is 0 or 23, isEnd = y is 0 or 8;
        return isSide && isEnd ? Color.Clear : isSide || isEnd ? s_TagEdge : s_TagPaper;
    }
}
