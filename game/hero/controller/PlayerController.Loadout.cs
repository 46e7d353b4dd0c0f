using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;
using Veyldrift.Stats;

namespace Veyldrift.Player;

public sealed partial class PlayerController
{
    private const float SecondsBetweenHubLooks = 0.5f;

    // A fallen hero is stored with no health at all, and rises like one whom a partner has helped up.
    private const float RisenHpFraction = 0.4f;
    private const float FullHpFraction = 0.999f;
    private const float SmallestHpFraction = 0.01f;

    private static readonly string[] s_GearSources = ["meta.item.", "meta.set."];

    private LoadoutEffects m_Loadout = null!;
    private Interval m_HubLookDue = new(SecondsBetweenHubLooks, SecondsBetweenHubLooks);
    private bool m_HasGearChanged;

    // Told while the hero lay on the ground.
    private GuestLoadout? m_LateBuild;

    /// <summary>Puts the weapons into the hands and the class's skill under its button.</summary>
    public void InitLoadout(WeaponDef? signature, WeaponDef? found, int activeSlot)
    {
        m_Weapons.Initialize(WithRoll(0, signature), WithRoll(1, found), activeSlot);
        m_Skill.Setup(ClassId, Class);
    }

    /// <summary>Takes health and energy from a run that goes on; the shield starts full.</summary>
    public void RestoreVitals(RunState run)
    {
        float health = run.HpFraction > 0f ? run.HpFraction : RisenHpFraction;
        if (health < FullHpFraction)
            Health.Revive(MathF.Max(SmallestHpFraction, health), invulnSeconds: 0f);
        if (run.Energy >= 0f)
            Energy = MathF.Min(run.Energy, MaxEnergy);
    }

    /// <summary>
    /// The online guest's hero takes the build of which its player's own game has told. What the run has given it stays, as it does
    /// for the host. A fallen hero takes it when it stands again.
    /// </summary>
    public void TakeBuild(GuestLoadout build)
    {
        m_LateBuild = IsDown ? build : null;
        if (IsDown)
            return;

        bool hasRisen = build.Level > Remote?.Level;
        var old = BuildSheet();
        if (build.SpriteSet.Length > 0 && build.SpriteSet != Remote?.SpriteSet)
            m_Visuals.SetSkin(build.SpriteSet);
        Remote = build;
        m_Skill.Setup(ClassId, Class);
        var stats = BuildSheet();
        if (IsHubMode)
            TakeStats(stats);
        else
            SwapGear(stats, source => old.HasSource(source) || stats.HasSource(source), isHealing: hasRisen);

        RefreshGearLook();
    }

    /// <summary>Starts and ends effects until they are those of the hero's build.</summary>
    public void SyncLoadoutEffects()
    {
        // The guest's own hero runs none: they work on the host.
        if (GuestOwn || GameServices.Get<IEffectRegistry>() is not { } registry)
            return;

        if (WantedEffects() is { } wanted)
            m_Loadout.Sync(registry, wanted);
    }

    /// <summary>Shows what the hero wears.</summary>
    public void RefreshGearLook()
    {
        m_Visuals.SetBaseTint(Remote is { } worn ? worn.SetTint : PlayerLoadout.ResolveSetTint(ClassId));
        var look = Remote?.Look ?? GearLook.Resolve(ClassId);
        m_Visuals.SetGearLook(look);
        if (look.FullSet && m_Visuals.GearLookSupported)
            m_Visuals.SetBaseTint(Color.White);
    }

    /// <summary>A run keeps the rolls of its weapons; in the hub the class's own weapon has a plain one.</summary>
    private WeaponDef? WithRoll(int slot, WeaponDef? weapon)
    {
        var roll = IsHubMode && Remote is null && weapon is { Instance: null }
            ? WeaponRolls.SignatureInstance(ClassId)
            : WeaponRolls.FromRun(Run, slot, weapon);
        return roll?.Resolved is { } rolled && rolled.Id == weapon?.Id ? rolled : weapon;
    }

    /// <summary>None when the builder fails, and the effects stay as they are.</summary>
    private IReadOnlyList<string>? WantedEffects()
    {
        if (Remote is { } remote)
            return remote.Effects;

        return GameServices.Get<IHeroBuilder>() is { } builder
            ? PlayerServices.Ask(builder, builder => builder.StartingEffects(ClassId), "heroBuilder.StartingEffects", null)
            : [Class?.PassiveKey ?? ""];
    }

    private StatSheet BuildSheet() => Remote?.BuildSheet() ?? PlayerLoadout.BuildStats(ClassId, Class);

    private static bool IsFromGear(object source) =>
        source is string name && s_GearSources.Any(start => name.StartsWith(start, StringComparison.Ordinal));

    private void OnSettingsChanged(SettingsChangedEvent _)
    {
        if (IsInPlay)
            m_Visuals.ApplyQuality();
    }

    /// <summary>Several changes in one frame cost one refresh.</summary>
    private void OnItemEquipped(ItemEquippedEvent change) => m_HasGearChanged |= IsInPlay && Remote is null && change.ClassId == ClassId;

    private void OnSkinChanged(SkinChangedEvent change)
    {
        if (!IsInPlay || IsDown || Remote is not null || change.ClassId != ClassId)
            return;

        m_Visuals.SetSkin(IsFriend
            ? PlayerLoadout.ResolveFriendSpriteSet(ClassId, Class)
            : PlayerLoadout.ResolveSpriteSet(ClassId, Class));
        Sparkle();
    }

    private void KeepUpWithLoadout()
    {
        if (IsDown)
            return;

        if (m_HasGearChanged)
        {
            m_HasGearChanged = false;
            RefreshGear();
        }

        if (m_LateBuild is { } build)
            TakeBuild(build);

        if (IsHubMode && !IsFriend && m_HubLookDue.Tick(Clock.RealDeltaTime))
        {
            CallPet();
            if (!GuestOwn)
                FollowHubClass();
        }
    }

    /// <summary>The hub's hero takes its new stats whole. In a run, what the run has granted must stay.</summary>
    private void RefreshGear()
    {
        var stats = BuildSheet();
        if (IsHubMode)
        {
            TakeStats(stats);
            m_HaveStatsChanged = true;
            RefreshGearLook();
            return;
        }

        SwapGear(stats, IsFromGear, isHealing: false);
        RefreshGearLook();
        Sparkle();
    }

    /// <summary>The hero keeps its share of health: whoever changes armour in the middle of a fight is neither healed nor hurt by it.</summary>
    /// <param name="isHealing">A risen level is, and its greater health comes filled.</param>
    private void SwapGear(StatSheet stats, Func<object, bool> isGear, bool isHealing)
    {
        float health = Health.Normalized;
        Stats.ReplaceSources(stats, isGear);
        SyncLoadoutEffects();
        if (!isHealing)
            Health.SetShare(health);
    }

    private void Sparkle()
    {
        m_Visuals.OnCast();
        Cue.Fx("fx.sparkle", Center, tint: PlayerTuning.AuraColor);
    }

    /// <summary>The player has chosen another class: a new hero takes this one's place.</summary>
    private void FollowHubClass()
    {
        string? selected = PlayerServices.Ask(
            PlayerServices.Progression, static progression => progression.SelectedClass, "progression.SelectedClass", null!);
        if (selected == ClassId || !ContentDB.Classes.TryGet(selected, out _) || GameServices.Get<IPlayerFactory>() is not { } factory)
            return;

        Cue.Fx("fx.smoke", Position + 0.5f * Vector2.Up, scale: 1.3f);
        Cue.Sfx("sfx.ui_equip", Position, 0.9f);
        PlayerServices.Tell(
            factory, (selected, Position), static (factory, it) => factory.Spawn(it.selected, it.Position, runOrNull: null),
            "factory.Spawn (class switch)");
    }
}
