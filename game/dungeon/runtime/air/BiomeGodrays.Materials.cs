/*
 * Makes one material for each piece of a godray from a shared template and picks what to draw
 * with. MakeMaterials needs m_Style to be set, as colour, pace and flicker are baked in. Without
 * the template, MaterialOf falls back to a plain additive material and Paint puts the real colour
 * into the quad instead of data for the program.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

public sealed partial class BiomeGodrays
{
    /// <summary>
    /// Indexed by Piece, so its length must match the number of values in that enum.
    /// </summary>
    private readonly Material?[] m_Materials = new Material?[4];

    /// <summary>Numbered like the passes of the light's program.</summary>
    private enum Piece { Shaft, Pool, Ray, Source }

    private void MakeMaterials()
    {
        var template = Art.Registry?.GodrayMaterial;
        if (!template.Exists())
        {
            DRefs.WarnOnce("godrays.material", "ArtRegistry.GodrayMaterial missing: godrays without their life");
            return;
        }

        // All four are made or none, which is why Paint can judge by the first alone.
        for (int piece = 0; piece < m_Materials.Length; piece++)
            m_Materials[piece] = MakeMaterial(template, (Piece)piece);
    }

    private void DestroyMaterials()
    {
        foreach (var material in m_Materials)
            material.OrNone()?.Destroy();
    }

    private Material MakeMaterial(Material template, Piece piece)
    {
        var (motion, pace) = (Moves, m_Style.Pace);
        // At the lowest quality this zeroes the lane, ray and shimmer values it multiplies, while
        // breath and flicker remain.
        float detail = QualityTier.Current > 0 ? 1f : 0f;
        var material = template.Copy($"Godray {piece}");
        material.Set("_NoiseTex", GodrayArt.Noise);
        material.Set("_Mode", (float)piece);
        // These factors give floor × (1 + light): light of 0.5 lifts a floor of 0.2 to 0.3 and
        // leaves black black, so the pool brings out the ground instead of covering it.
        if (piece == Piece.Pool)
        {
            material.Set("_SrcBlend", (float)BlendFactor.DestinationColor);
            material.Set("_DstBlend", (float)BlendFactor.One);
        }

        material.Set("_Tint", m_Style.Color);
        material.Set("_Intensity", Intensity);
        material.Set("_TopFade", 0.3f);
        material.Set("_Close", new Vector4(motion.Close, 0.3f, PoolSpan, 0f));
        // The scroll speed is rounded to whole repeats in one run of the clock: at pace 1, 81.92
        // becomes 82, so the lanes do not jump when it starts over.
        material.Set("_Lanes", new Vector4(
            m_Style.Shape == GodrayShape.Canopy ? 0.26f : 0.22f, AirClock.Scroll(0.02f * pace), motion.Lanes * detail, 0f));
        material.Set("_Rays", new Vector4(0.9f, 0.05f, 0.18f * detail, 0f));
        material.Set("_Shimmer", new Vector4(0.6f, motion.Shimmer * detail, 0f, 0f));
        material.Set("_Twinkle", AirClock.Angular(pace, 0.5f, 0.81f, 0.6f, 0.97f));
        material.Set("_Life", new Vector4(m_Style.Breath, m_Style.Flicker, 0f, 0f));
        // The closeness waves follow the pace only halfway: a pace of 3 doubles their speed.
        material.Set("_WaveSides", AirClock.Angular(motion.CloseRate * (pace + 1f) / 2f, 0.37f, 0.61f, 1.03f, 0.47f));
        // The zero still yields the slowest speed, one round per run of the clock, because Angular
        // never stands still.
        material.Set("_WaveBreath", AirClock.Angular(pace, 0.11f, 0.19f, 0.31f, 0f));
        material.Set("_WaveFlicker", AirClock.Angular(m_Style.FlickerSpeed, 1f, 1.7f, 2.9f, 0f));
        return material;
    }

    /// <summary>Without its program a shaft is a plain glow.</summary>
    private Material? MaterialOf(Piece piece) => m_Materials[(int)piece] is var own && own.Exists() ? own : PropFactory.Additive;

    /// <summary>The light's program reads the place across the beam, the phase and the strength from the colour.</summary>
    private Color Paint(float across, float phase, float strength) => m_Materials[0].Exists()
        ? new Color(Maths.Clamp01(across), 0.5f, Maths.Repeat(phase, 1f), Maths.Clamp01(strength))
        : m_Style.Color.WithAlpha(Maths.Clamp01(strength));
}
