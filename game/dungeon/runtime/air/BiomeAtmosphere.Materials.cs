/*
 * Makes and destroys the materials with which the atmosphere draws mist, veil and caustics. Create
 * stores m_Air before it calls MakeMaterials, since the shapes, colours and speeds derive from it.
 * Mist and veil share MakeClouds and then differ in density and light. A material that was not
 * made stays null, and Cover then lays no quad for it.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

public sealed partial class BiomeAtmosphere
{
    private const float Breath = 0.35f;
    private const float Softness = 0.4f;
    private const float LitSide = 0.95f;
    private const float CausticGain = 0.85f;

    private Material? m_Mist;
    private Material? m_Veil;
    private Material? m_Caustics;
    private bool m_HasFogShare;

    private void MakeMaterials()
    {
        var template = Art.Registry?.AtmosphereMaterial;
        if (!template.Exists())
        {
            DRefs.WarnOnce("atmosphere.material", "ArtRegistry.AtmosphereMaterial missing: biomes without mist");
            return;
        }

        if (m_Air.Mist.A > 0f)
        {
            m_Mist = MakeMist(template);
            m_Veil = MakeVeil(template);
            // Remembers that FogField was acquired, so that DestroyMaterials releases it just once
            // and OnLateTick ticks it only while this share is held.
            m_HasFogShare = true;
            FogField.Acquire();
        }

        if (m_Air.Signature == Signature.Caustics)
            m_Caustics = MakeCaustics(template);
    }

    private void DestroyMaterials()
    {
        if (m_HasFogShare)
            FogField.Release();
        m_HasFogShare = false;
        m_Mist.OrNone()?.Destroy();
        m_Veil.OrNone()?.Destroy();
        m_Caustics.OrNone()?.Destroy();
    }

    private static Material Copy(Material template, string name, Color color)
    {
        var material = template.Copy(name);
        material.Set("_NoiseTex", GodrayArt.Noise);
        // The alpha is dropped because the strength travels in each quad's own colour, which lets
        // rooms of different strength share one material.
        material.Set("_Color", color.WithAlpha(1f));
        return material;
    }

    /// <summary>Low banks between the figures' feet.</summary>
    private Material MakeMist(Material template)
    {
        var mist = MakeClouds(template, "Mist");
        float cast = QualityTier.Current == QualityTier.Highest ? m_Air.Cast : 0f;
        // The low mist keeps most of its strength in mid-room: a Centre of 0.5 becomes 0.925.
        mist.Set("_Shape", new Vector4(Maths.Lerp(m_Air.Centre, 1f, 0.85f), m_Air.Reach, 0.7f, 1.5f));
        mist.Set("_Look", new Vector4(0.44f - m_Air.Cover, Softness, m_Air.Fray, 0f));
        mist.Set("_Light", new Vector4(LitSide, m_Air.Shade, cast, 0.75f));
        return mist;
    }

    /// <summary>Thin wisps in front of the figures.</summary>
    private Material MakeVeil(Material template)
    {
        var veil = MakeClouds(template, "Veil");
        veil.Set("_Shape", new Vector4(1f, m_Air.Reach, 0.7f, 2.6f));
        // Cover lowers this first value half as much as it does for the mist: with 0.06 the mist
        // goes from 0.44 to 0.38, the veil from 0.56 to 0.53.
        veil.Set("_Look", new Vector4(0.56f - 0.5f * m_Air.Cover, 0.7f * Softness, 1.35f * m_Air.Fray, 0f));
        veil.Set("_Light", new Vector4(LitSide, 0.6f * m_Air.Shade, 0f, 1f));
        return veil;
    }

    private Material MakeClouds(Material template, string name)
    {
        var clouds = Copy(template, name, m_Air.Mist);
        // The scales are shares of three cloud sizes: a Cloud of 7 gives a span of 21 units and a
        // first scale of 1/21.
        float span = 3f * m_Air.Cloud;
        clouds.Set("_FogTex", FogArt.Texture);
        clouds.Set("_Scale", new Vector4(1f / span, 3.2f / span, 0.55f / span, 0.4f * span * m_Air.Swirl));
        clouds.Set("_Wind", new Vector4(0.6f, 0.42f, 0f, 0f));
        // The pace is 1 at a wind of 0.3 and is held at 0.6 or more, so a wind of 0.16 does not
        // slow the sway to 0.53.
        clouds.Set("_Sway", AirClock.Angular(MathF.Max(m_Air.Wind / 0.3f, 0.6f), 0.28f, 0.22f, 0.12f, 0.095f));
        clouds.Set("_Flow", new Vector4(0f, 0f, 16f, 8f));
        // Angular never returns zero, so X is overwritten afterwards with the breath's depth,
        // which is no speed.
        clouds.Set("_Breath", AirClock.Angular(1f, 0f, 0.09f, 0.17f, 0.29f) with { X = Breath });
        return clouds;
    }

    private Material MakeCaustics(Material template)
    {
        var caustics = Copy(template, "Caustics", m_Air.Tint * CausticGain);
        caustics.Set("_Mode", 1f);
        // A destination factor of one keeps what lies beneath at full brightness, so the caustics
        // can only add light.
        caustics.Set("_DstBlend", (float)BlendFactor.One);
        caustics.Set("_CausticTex", AtmosphereArt.Caustic);
        caustics.Set("_Shape", new Vector4(0f, 0f, 0.7f, 1f));
        caustics.Set("_Scale", new Vector4(1f / 9f, 0f, 1f / 24f, 0f));
        // Scroll rounds to whole repeats in one run of AirClock: 0.05 means 204.8 repeats and
        // becomes 205. Otherwise the pattern would jump when the clock starts over.
        caustics.Set("_Wind", new Vector4(
            AirClock.Scroll(0.05f), AirClock.Scroll(0.018f), AirClock.Scroll(-0.035f), AirClock.Scroll(0.042f)));
        caustics.Set("_Breath", AirClock.Angular(1f, 0f, 0.13f, 0.23f, 0.37f) with { X = 0.25f });
        return caustics;
    }
}
