/*
 * Builds the parts of a chest and poses them on each tick. Build runs once, after Create has set
 * the tier and the look. From then on OnTick calls Fall while the chest is in the air, Sparkle
 * while a glowing one can be opened, and Draw last. Interact and the opening routines only set
 * m_Squash and start m_Wobble; Draw turns these and m_Height into scale, rotation and position.
 */
using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.Meta;

// How it stands there: it falls, shakes, glows and calls the hero with sparkles.
public sealed partial class LootChest
{
    private const string ChestArt = "prop.chest_full_open";
    private const float DropHeight = 5.5f;
    /// <summary>
    /// From a height of 5.5 the fall takes about half a second.
    /// </summary>
    private const float DropGravity = 42f;
    private const float WobbleDegrees = 7f;
    private const float WobbleSpeed = 70f;
    private const float SquashDepth = 0.22f;
    /// <summary>
    /// A full squash of 1 is gone after 0.2 seconds.
    /// </summary>
    private const float SquashFadePerSecond = 5f;
    private const float PlacingSquash = 0.8f;
    private const float SparkleSeconds = 2.4f;
    private const float GlowAlpha = 0.55f;
    private const float ShadowAlpha = 0.5f;
    private const float ShadowScale = 1.45f;
    private const int GlowOrder = 26;

    /// <summary>
    /// For a mimic this may be the look of its guise, so code that needs the real kind asks Tier
    /// instead.
    /// </summary>
    private ChestTier m_Look;
    private SortingGroup m_Group = null!;
    private SpriteRenderer m_Visual = null!;
    private SpriteRenderer m_Glow = null!;
    private SpriteRenderer m_Shadow = null!;
    private SceneObject? m_Light;
    private float m_Age;
    private Countdown m_Wobble;
    private float m_Squash;
    private float m_Height;
    private float m_FallSpeed;
    private float m_SecondsToSparkle;

    private void Build()
    {
        m_Glow = PropFactory.Part(SceneObject, "Glow", ProceduralSprites.Glow, DrawLayers.FloorDecal, GlowOrder, PropFactory.Additive);
        m_Glow.Color = m_Look.Glow.WithAlpha(GlowAlpha);
        m_Glow.Transform.LocalScale = new Vector2(1.6f, 1f) * m_Look.Scale;
        m_Glow.Enabled = m_Look.Glows;
        m_Shadow = PropFactory.Part(SceneObject, "Shadow", ProceduralSprites.Shadow, DrawLayers.Shadows);

        // The chest sprite has a group of its own, so PayOut can move it back in the order without
        // touching glow or shadow.
        m_Group = new SceneObject("Sort", SceneObject).Add<SortingGroup>();
        m_Group.SortingLayer = DrawLayers.Entities;
        m_Visual = PropFactory.Part(m_Group.SceneObject, "Visual", Art.Sprite(ChestArt), DrawLayers.Entities);
        m_Visual.Color = m_Look.Tint;

        if (m_Look.Glows)
            AttachLight();
        m_SecondsToSparkle = SharedRandom.Range(0.3f, SparkleSeconds);
        // While the height is above zero CanInteract is false, so a boss's chest can't be opened
        // before it lands.
        if (Tier == ChestTiers.Boss)
            m_Height = DropHeight;
        else
            m_Squash = PlacingSquash;
        Draw();
    }

    private void AttachLight()
    {
        bool isGreat = Tier is ChestTiers.Boss or ChestTiers.Rift;
        m_Light = Cue.AttachLight(SceneObject, m_Look.Glow, intensity: isGreat ? 0.9f : 0.6f, radius: isGreat ? 2.6f : 1.8f);
        if (m_Light.Exists())
            m_Light.Transform.LocalPosition = new Vector2(0f, 0.5f);
    }

    private void PutOut()
    {
        m_Glow.Enabled = false;
        // The light goes back to the pool. Clearing the field lets this run twice, as it does for
        // a mimic that drops its guise and then pays out.
        if (m_Light.Exists())
            Pool.Despawn(m_Light);
        m_Light = null;
    }

    /// <summary>A mimic shows what it is.</summary>
    private void DropGuise()
    {
        PutOut();
        m_Look = ChestTiers.Of(Tier);
        m_Visual.Color = m_Look.Tint;
    }

    private void Fall(float deltaTime)
    {
        m_FallSpeed += DropGravity * deltaTime;
        m_Height -= m_FallSpeed * deltaTime;
        if (m_Height > 0f)
            return;

        // OnTick stops calling this at height zero, so the landing effects play once.
        m_Height = 0f;
        m_Squash = 1f;
        Cue.Sfx("sfx.boss_slam", Transform.Position, volume: 0.7f, pitchVariance: 0.05f);
        Cue.Shake(0.28f);
        Cue.Fx("fx.dust", Transform.Position, scale: 1.6f);
        Cue.LightFlash(LootOrigin, m_Look.Glow, intensity: 1.8f, radius: 4f, seconds: 0.4f);
    }

    private void Sparkle(float deltaTime)
    {
        m_Glow.Color = m_Look.Glow.WithAlpha(0.4f + 0.18f * MathF.Sin(3f * m_Age));
        m_SecondsToSparkle -= deltaTime;
        // A mimic in a glowing guise pulses but gives off no sparkles, which can tell it from a
        // real chest.
        if (m_SecondsToSparkle > 0f || Tier == ChestTiers.Mimic)
            return;

        m_SecondsToSparkle = SparkleSeconds * SharedRandom.Range(0.7f, 1.3f);
        var offset = new Vector2(SharedRandom.Range(-0.35f, 0.35f), SharedRandom.Range(0f, 0.4f));
        Cue.Fx("fx.sparkle", LootOrigin + offset, scale: 0.6f, tint: m_Look.Glow);
    }

    private void Draw()
    {
        float squash = SquashDepth * m_Squash;
        float wobble = m_Wobble.Left / WobbleSeconds * MathF.Sin(WobbleSpeed * m_Age) * WobbleDegrees;
        // Distance from the sprite's pivot down to its lower edge. Shrinking it along with the
        // height below keeps the chest on the ground: with 0.5 and a full squash of 0.22, the
        // sprite sits at 0.39 and its edge stays at 0.
        float foot = -m_Visual.Sprite!.Bounds.Min.Y * m_Look.Scale;
        m_Visual.Transform.LocalScale = new Vector2(1f + squash, 1f - squash) * m_Look.Scale;
        m_Visual.Transform.LocalRotation = wobble;
        m_Visual.Transform.LocalPosition = new Vector2(0f, (1f - squash) * foot + m_Height);

        // At full height the shadow has 35% of its size and an alpha of 0.15; on the ground it has
        // all of its size and 0.5.
        float lift = Maths.Clamp01(m_Height / DropHeight);
        m_Shadow.Transform.LocalScale = Vector2.One * (ShadowScale * m_Look.Scale * (1f - 0.65f * lift));
        m_Shadow.Color = Color.Black.WithAlpha(ShadowAlpha - 0.35f * lift);
    }
}
