using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;

namespace Veyldrift.Meta;

/// <summary>A chest in the world. One of a boss falls from above; a mimic bites whoever opens it.</summary>
public sealed partial class LootChest : Component, IInteractable
{
    private const float TriggerRadius = 0.7f;
    private const float WobbleSeconds = 0.32f;

    private static readonly Vector2 s_TriggerOffset = new(0f, 0.35f);

    private LootService m_Service = null!;
    private bool m_IsBusy;

    // One that is not like others says so before it is opened.
    private string? m_NameKey;

    // The lid takes its time, and the chest counts for whoever lifted it.
    private Member m_Opener = Party.Own;

    /// <summary>One of the names in <see cref="ChestTiers"/>.</summary>
    public string Tier { get; private set; } = ChestTiers.Wood;

    /// <summary>Whose chest it is, if it is a boss's.</summary>
    public BossDef? Boss { get; private set; }

    public bool Opened { get; private set; }

    /// <summary>Nobody has lifted its lid yet.</summary>
    public bool IsClosed => !Opened && !m_IsBusy;

    public bool CanInteract => IsClosed && m_Height <= 0f && IsActiveAndEnabled;

    public string Prompt => Opened ? "" : m_NameKey is null ? WhatOpeningTakes : Loc.T("ui.meta.chest.named", Loc.T(m_NameKey), WhatOpeningTakes);

    public int Priority => UsePriority.Chest;

    /// <summary>It takes a key.</summary>
    public bool IsForGood => m_Look.NeedsKey && !IsLocked;

    /// <summary>Where its loot flies from.</summary>
    internal Vector2 LootOrigin => Transform.Position + new Vector2(0f, 0.3f);

    private string WhatOpeningTakes => Loc.T(IsLocked ? "ui.meta.chest.locked" : "ui.meta.chest.open");

    /// <summary>Between runs nothing is locked.</summary>
    private bool IsLocked => m_Look.NeedsKey && MetaRefs.RunOfKeys is { Keys: < 1 };

    internal static LootChest Create(
        LootService service, Vector2 position, string? tier, BossDef? boss = null, string? guise = null, string? nameKey = null)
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
        chest.m_NameKey = nameKey;
        chest.m_Look = ChestTiers.Of(tier);
        if (tier == ChestTiers.Mimic && guise is not null)
            chest.m_Look = ChestTiers.Of(guise);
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
            Cue.Tell(Loc.T("msg.meta.chest_needs_key"), Art.Sprite("ui.icon_key"), MetaColors.Bad);
            return;
        }

        // What looks like the lock of a mimic is none, and takes no key.
        if (m_Look.NeedsKey && Tier != ChestTiers.Mimic && MetaRefs.RunOfKeys is { } run)
        {
            run.Keys--;
            Cue.Popup(Transform.Position + new Vector2(0f, 1.4f), "ui.meta.popup.key_used", MetaColors.Gold, scale: 0.8f);
        }

        m_IsBusy = true;
        m_Opener = Party.Of(player);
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
}
