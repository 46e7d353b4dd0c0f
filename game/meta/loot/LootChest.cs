using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.Meta;

/// <summary>A chest in the world. One of a boss falls from above; a mimic bites whoever opens it.</summary>
public sealed partial class LootChest : Component, IInteractable
{
    private const int InteractPriority = 8;
    private const float TriggerRadius = 0.7f;
    private const float DropHeight = 5.5f;
    private const float DropGravity = 42f;
    private const float WobbleSeconds = 0.32f;
    private const float WobbleDegrees = 7f;
    private const float WobbleSpeed = 70f;
    private const float SquashDepth = 0.22f;
    private const float SquashFadePerSecond = 5f;
    private const float PlacingSquash = 0.8f;
    private const float SparkleSeconds = 2.4f;
    private const float GlowAlpha = 0.55f;
    private const float ShadowAlpha = 0.5f;
    private const float ShadowScale = 1.45f;
    private const int GlowOrder = 26;
    private const string ChestArt = "prop.chest_full_open";
    private const string EmptyArt = "prop.chest_empty_open";

    private static readonly Vector2 s_TriggerOffset = new(0f, 0.35f);

    private LootService m_Service = null!;
    private ChestTier m_Look;
    private SortingGroup m_Group = null!;
    private SpriteRenderer m_Visual = null!;
    private SpriteRenderer m_Glow = null!;
    private SpriteRenderer m_Shadow = null!;
    private SceneObject? m_Light;
    private bool m_IsBusy;
    private float m_Age;
    private Countdown m_Wobble;
    private float m_Squash;
    private float m_Height;
    private float m_FallSpeed;
    private float m_SecondsToSparkle;

    /// <summary>One of the names in <see cref="ChestTiers"/>.</summary>
    public string Tier { get; private set; } = ChestTiers.Wood;

    /// <summary>Whose chest it is, if it is a boss's.</summary>
    public BossDef? Boss { get; private set; }

    public bool Opened { get; private set; }

    public bool CanInteract => !Opened && !m_IsBusy && m_Height <= 0f && IsActiveAndEnabled;

    public string Prompt => Opened ? "" : Loc.T(IsLocked ? "ui.meta.chest.locked" : "ui.meta.chest.open");

    public int Priority => InteractPriority;

    /// <summary>Where its loot flies from.</summary>
    internal Vector2 LootOrigin => Transform.Position + new Vector2(0f, 0.3f);

    /// <summary>Between runs nothing is locked.</summary>
    private bool IsLocked => m_Look.NeedsKey && MetaRefs.Run is { Keys: < 1 };

    internal static LootChest Create(LootService service, Vector2 position, string? tier, BossDef? boss = null)
    {
        tier = ChestTiers.Normalize(tier);
        var root = new SceneObject("Chest_" + tier, MetaRefs.WorldRoot, position) { Layer = Layers.Interactable };
        var trigger = root.Add<CircleCollider>();
        trigger.Radius = TriggerRadius;
        trigger.Offset = s_TriggerOffset;
        trigger.IsTrigger = true;

        var chest = root.Add<LootChest>();
        chest.m_Service = service;
        chest.Tier = tier;
        chest.Boss = boss;
        chest.Build();
        service.RegisterProp(root);
        return chest;
    }

    public void Interact(IPlayer player)
    {
        if (!CanInteract)
            return;

        if (IsLocked)
        {
            m_Wobble.Start(WobbleSeconds);
            Cue.UiSound("sfx.ui_error");
            Cue.Toast(Loc.T("msg.meta.chest_needs_key"), Art.Sprite("ui.icon_key"), MetaColors.Bad);
            return;
        }

        if (m_Look.NeedsKey && MetaRefs.Run is { } run)
        {
            run.Keys--;
            Cue.Popup(Transform.Position + new Vector2(0f, 1.4f), "ui.meta.popup.key_used", MetaColors.Gold, scale: 0.8f);
        }

        m_IsBusy = true;
        StartRoutine(Tier == ChestTiers.Mimic ? Bite(player) : Open());
    }

    protected override void OnTick(float deltaTime)
    {
        if (deltaTime <= 0f)
            return;

        m_Age += deltaTime;
        if (m_Height > 0f)
            Fall(deltaTime);
        m_Wobble.Tick(deltaTime);
        m_Squash = MathF.Max(0f, m_Squash - SquashFadePerSecond * deltaTime);
        if (m_Look.Glows && CanInteract)
            Sparkle(deltaTime);
        Draw();
    }

    private void Build()
    {
        m_Look = ChestTiers.Of(Tier);
        var at = Transform.Position;
        m_Glow = PropFactory.Flat(
            SceneObject, "Glow", ProceduralSprites.Glow, at, m_Look.Glow.WithAlpha(GlowAlpha), DrawLayers.FloorDecal, GlowOrder, PropFactory.Additive);
        m_Glow.Transform.LocalScale = new Vector2(1.6f, 1f) * m_Look.Scale;
        m_Glow.Enabled = m_Look.Glows;
        m_Shadow = PropFactory.Flat(SceneObject, "Shadow", ProceduralSprites.Shadow, at, Color.Black, DrawLayers.Shadows, order: 0);

        m_Group = new SceneObject("Sort", SceneObject).Add<SortingGroup>();
        m_Group.SortingLayer = DrawLayers.Entities;
        m_Visual = PropFactory.Flat(m_Group.SceneObject, "Visual", Art.Sprite(ChestArt), at, m_Look.Tint, DrawLayers.Entities, order: 0);

        if (m_Look.Glows)
            AttachLight();
        m_SecondsToSparkle = SharedRandom.Range(0.3f, SparkleSeconds);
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

    private void Fall(float deltaTime)
    {
        m_FallSpeed += DropGravity * deltaTime;
        m_Height -= m_FallSpeed * deltaTime;
        if (m_Height > 0f)
            return;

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
        if (m_SecondsToSparkle > 0f)
            return;

        m_SecondsToSparkle = SparkleSeconds * SharedRandom.Range(0.7f, 1.3f);
        var offset = new Vector2(SharedRandom.Range(-0.35f, 0.35f), SharedRandom.Range(0f, 0.4f));
        Cue.Fx("fx.sparkle", LootOrigin + offset, scale: 0.6f, tint: m_Look.Glow);
    }

    private void Draw()
    {
        float squash = SquashDepth * m_Squash;
        float wobble = m_Wobble.Left / WobbleSeconds * MathF.Sin(WobbleSpeed * m_Age) * WobbleDegrees;
        float foot = -m_Visual.Sprite!.Bounds.Min.Y * m_Look.Scale;
        m_Visual.Transform.LocalScale = new Vector2(1f + squash, 1f - squash) * m_Look.Scale;
        m_Visual.Transform.LocalRotation = wobble;
        m_Visual.Transform.LocalPosition = new Vector2(0f, (1f - squash) * foot + m_Height);

        float lift = Maths.Clamp01(m_Height / DropHeight);
        m_Shadow.Transform.LocalScale = Vector2.One * (ShadowScale * m_Look.Scale * (1f - 0.65f * lift));
        m_Shadow.Color = Color.Black.WithAlpha(ShadowAlpha - 0.35f * lift);
    }
}
