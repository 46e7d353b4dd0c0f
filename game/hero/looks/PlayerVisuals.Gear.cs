using Veyldrift.Data;
using Veyldrift.Gfx;

namespace Veyldrift.Player;

// Worn gear is painted into the body's clips, shines by its rarity, colours the hero's light and sparkles.
public sealed partial class PlayerVisuals
{
    private const float AuraShare = 0.35f;
    private const float FullSetAuraShare = 0.6f;
    private const float SparkReach = 0.45f;

    private GearLookSpec m_Look;
    private bool m_NeedsDressing;
    private bool m_GearGlint;
    private Interval m_Spark;

    /// <summary>Whether worn gear can be painted on the hero's sprite set; on others it shows as a rim around the body.</summary>
    public bool GearLookSupported => GearLook.Supports(m_SpriteSet);

    public void SetGearLook(GearLookSpec look)
    {
        m_NeedsDressing |= look.Hash != m_Look.Hash || look.IsEmpty != m_Look.IsEmpty;
        m_Look = look;
        Aura.Color = look.Aura.A > 0
            ? Color.Lerp(s_LightColor, look.Aura, look.FullSet ? FullSetAuraShare : AuraShare)
            : s_LightColor;

        DressAnew();
        ApplyGearGlint();
    }

    /// <summary>A fallen hero keeps its clothes, and changes them when it rises.</summary>
    private void DressAnew()
    {
        if (m_NeedsDressing && !m_Dead && m_SpriteSet is { } spriteSet && GearLookSupported)
            SetSkin(spriteSet);
    }

    private AnimClip? Dressed(AnimClip? clip) => GearLook.Dress(clip, m_SpriteSet, m_Look);

    private void ApplyGearGlint()
    {
        if (!m_Dead)
            PlayerServices.Try(this, static visuals => visuals.ShowGlint(), "visuals.gearGlint");
    }

    private void ShowGlint()
    {
        bool shines = !m_Look.IsEmpty && (m_Look.BestRarity >= Rarity.Rare || m_Look.FullSet);
        if (!shines || RarityFx.LitMaterial.OrNone() is not { } glint)
        {
            if (m_GearGlint)
                RemoveGlint();
            return;
        }

        m_GearGlint = true;
        BodyRenderer.Material = glint;
        if (GearLookSupported)
        {
            RarityFx.ApplyBodyRim(BodyRenderer, Rarity.Common, fullSet: false, Color.Clear);
            RarityFx.ApplyGear(BodyRenderer, m_Look.BestRarity, m_Look.FullSet, m_Look.Spark);
        }
        else
        {
            RarityFx.ApplyGear(BodyRenderer, Rarity.Common, fullSet: false, Color.Clear);
            RarityFx.ApplyBodyRim(BodyRenderer, m_Look.BestRarity, m_Look.FullSet, m_Look.Spark);
        }
    }

    private void RemoveGlint()
    {
        m_GearGlint = false;
        RarityFx.ApplyGear(BodyRenderer, Rarity.Common, fullSet: false, Color.Clear);
        RarityFx.ApplyBodyRim(BodyRenderer, Rarity.Common, fullSet: false, Color.Clear);
        if (BodyRenderer.Material == RarityFx.LitMaterial)
            BodyRenderer.Material = m_BodyMaterial;
    }

    /// <summary>A hit flash may have put another material on the body, or cleared the values of its shine.</summary>
    private void KeepGlint()
    {
        if (m_GearGlint && !m_Dead && (BodyRenderer.Material != RarityFx.LitMaterial || !BodyRenderer.HasBlock))
            ApplyGearGlint();
    }

    private void TickSparks(float deltaTime)
    {
        bool isSet = m_Look.Spark.A > 0;
        bool sparkles = isSet || (!m_Look.IsEmpty && m_Look.BestRarity >= Rarity.Legendary);
        if (!sparkles || m_Dead || !BodyRenderer.Enabled || !m_Spark.Tick(deltaTime))
            return;

        m_Spark.DueIn(isSet ? SharedRandom.Range(0.5f, 1.1f) : SharedRandom.Range(0.9f, 1.6f));
        var offset = new Vector2(SharedRandom.Range(-SparkReach, SparkReach), SharedRandom.Range(0.2f, 0.7f * BodyHeight));
        Color color = isSet ? m_Look.Spark : RarityFx.MoteColor(RarityFx.LookOf(m_Look.BestRarity));
        Cue.Fx("fx.sparkle", Visual.Transform.Position + offset, scale: isSet ? 0.4f : 0.32f, tint: color);
    }
}
