/*
 * Makes the textures and sprites for water light and wisps. Radial turns a size and a power into a
 * round falloff for the three wisp sprites, while BuildCaustic colours each pixel by its place
 * among scattered points. Both are wrapped in Drawn fields, which the public properties read.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>Water light, will-o'-wisps, and the plain square on which mist is drawn.</summary>
public static class AtmosphereArt
{
    private const int CausticPixels = 128;
    private const int CausticCells = 6;
    private const int WhitePixels = 4;

    private static readonly Drawn<Texture> s_Caustic = new(BuildCaustic);
    private static readonly Drawn<Sprite> s_WispCore = Radial("atmos_wisp_core", width: 8,  height: 8,  power: 1.6f);
    private static readonly Drawn<Sprite> s_WispHalo = Radial("atmos_wisp_halo", width: 32, height: 32, power: 2.2f);
    private static readonly Drawn<Sprite> s_WispGlow = Radial("atmos_wisp_glow", width: 48, height: 20, power: 1.8f);

    private static readonly Drawn<Sprite> s_White = new(() =>
        new Sprite(new PixelCanvas(WhitePixels, WhitePixels).FillWhite(_ => 1f).ToTexture("atmos_white"), pixelsPerUnit: WhitePixels));

    /// <summary>A seamless grey net, bright along the borders of its cells.</summary>
    public static Texture Caustic => s_Caustic.Value;

    /// <summary>One unit across.</summary>
    public static Sprite White => s_White.Value;

    public static Sprite WispCore => s_WispCore.Value;

    public static Sprite WispHalo => s_WispHalo.Value;

    /// <summary>The light on the floor under a wisp.</summary>
    public static Sprite WispGlow => s_WispGlow.Value;

    /// <summary>
    /// Clamping comes before the power, as a negative base with a fractional exponent gives NaN. A
    /// higher power draws the light inwards: half way out, 1.6 leaves 0.33 and 2.2 only 0.22.
    /// </summary>
    private static Drawn<Sprite> Radial(string name, int width, int height, float power) => new(() =>
        new PixelCanvas(width, height).FillWhite(point => MathF.Pow(Maths.Clamp01(1f - point.Length), power)).ToSmoothSprite(name));

    private static Texture BuildCaustic()
    {
        // One generator feeds all points, so the net depends on the order in which they are asked
        // for. Its fixed seed makes a rebuilt texture match.
        var rng = new Rng(827479);
        var cells = new ScatteredCells(CausticCells, (_, _) => new Vector2(rng.Range(0.15f, 0.85f), rng.Range(0.15f, 0.85f)));
        return new PixelCanvas(CausticPixels, CausticPixels).Fill((x, y) =>
        {
            float gap = cells.DistancesFrom(new Vector2(x + 0.5f, y + 0.5f) * CausticCells / CausticPixels).Gap;
            // Full brightness at a gap of 0, 0.33 at 0.225, and black from 0.45 on.
            return Color.White.Scaled(MathF.Pow(Maths.Clamp01(1f - gap / 0.45f), 1.6f));
        }).ToTexture("atmos_caustic", TextureFilter.Bilinear, TextureWrap.Repeat);
    }
}
