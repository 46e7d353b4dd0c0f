/*
 * Starts and ends each life of a pooled enemy body. Activate takes the definition, options and
 * variant, works out strength and size, builds the helpers anew, binds a brain and an affix, and
 * switches the object on last. Deactivate undoes what could leak into the next life: statuses,
 * locks, light, guard and velocity. Both raise Generation, by which code that called out to others
 * can tell whether the body is still living the same life.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    private const float EliteHealth = 3f;
    private const float EliteScale = 1.3f;

    // From these tiers on, the gloom makes elites tougher and volleys thicker.
    private const int GloomOfElites = 4;
    private const int GloomOfBullets = 5;
    private const float GloomEliteHealth = 1.25f;

    private const int RiftActWithoutRun = 4;
    private const float DownStep = 0.1f;

    private static readonly StatusType[] s_AllStatuses = [.. Enum.GetValues<StatusType>().Where(status => status != StatusType.None)];

    private float m_AffixAttackSpeed = 1f;

    /// <summary>
    /// The tutorial and the absence of a run count as act 1, and so does any act below it.
    /// </summary>
    private static int CurrentAct =>
        Party.Run is { } run && run.Mode != RunMode.Tutorial ? Math.Max(1, run.Act) : 1;

    private static int RiftAct => GameServices.Get<IRunService>()?.HostRun is { Act: >= 1 } run ? run.Act : RiftActWithoutRun;

    /// <summary>Brings the empty body to life.</summary>
    public void Activate(EnemyDef def, Vector2 position, EnemySpawnOptions options, SpawnVariant variant, SceneObject? parent)
    {
        Def = def;
        Options = options;
        Variant = variant;
        Generation++;
        IsReleased = false;
        IsDying = false;
        IsHidden = false;
        if (!Status.Exists())
            AttachStatus();

        SceneObject.SetParent(parent);
        SceneObject.Layer = def.Flying ? Layers.Flying : Layers.Enemy;
        Transform.Position = position;
        Transform.LocalScale = Vector2.One;

        // Made before TakeStrength, which reads its ShieldShare for the health's shield.
        Elite = IsElite ? AffixRegistry.Create(Affix) : null;
        TakeStrength();
        TakeSize();
        StartThinking();
        Senses = new EnemySenses(this);
        Motor = new EnemyMotor(this, m_Body, m_Collider);
        Windup = new EnemyWindup(this);
        Entrance = new EnemyEntrance(this, options.PlaySpawnFx);
        ResetCombat();
        SetupVisuals();
        StepOutOfWalls();

        Brain = BrainRegistry.Create(def.Archetype);
        Brain.Bind(this);
        Elite?.Begin(this, m_EliteVisuals ??= new EliteVisuals(this));
        SetupGuard();
        Voice = EnemyVoices.ProfileFor(def, IsElite, VisualScale);
        VoiceNextHurt = 0f;

        Entrance.Begin();
        ApplyBodyTransform(0f, disabled: false);
        RefreshCollider();
        RefreshEliteVisibility();
        SceneObject.Active = true;
    }

    /// <summary>Back into the pool; only the service calls it.</summary>
    public void Deactivate(SceneObject poolRoot)
    {
        if (IsReleased)
            return;

        // Set before the callbacks below, so that a brain that asks for a despawn in OnDespawn
        // does not release the body twice.
        IsReleased = true;
        IsDying = false;
        Generation++;
        BreakOff();
        StopPatterns();
        EnemyService.Guard.Try(Brain, static brain => brain.OnDespawn(), "brain.despawn");
        EnemyService.Guard.Try(Elite, static elite => elite?.HideVisuals(), "elite.hide");
        Elite = null;

        ReleaseLight();
        ResetStatuses();
        ClearGuard();
        DropLocks();
        m_Body.Velocity = Vector2.Zero;
        m_Body.IsFrozen = false;
        SceneObject.Active = false;
        SceneObject.SetParent(poolRoot);
    }

    /// <summary>Factors on its own speeds, as its affix has them.</summary>
    public void SetAffixModifiers(float moveSpeed, float attackSpeed)
    {
        // Motor must exist by now, and TakeStrength sets the attack factor back to 1, so an affix
        // has to call this after both.
        Motor.AffixSpeed = MathF.Max(0.1f, moveSpeed);
        m_AffixAttackSpeed = MathF.Max(0.1f, attackSpeed);
    }

    /// <summary>A tall one's body is far above its feet, and a wall that it comes to life in would push it out on the wrong side.</summary>
    private void StepOutOfWalls()
    {
        var feet = Transform.Position;
        // Tries the body's circle ever lower, by 0.1 at a time, and moves the feet by the first
        // drop that is free of walls. With an offset of 1 and a radius of 0.3 it looks down to
        // about 1.3; if nothing is free, the position stays.
        for (float down = 0f; down <= m_ColliderOffset.Y + Radius; down += DownStep)
        {
            if (Physics.AnyInCircle(feet + m_ColliderOffset - new Vector2(0f, down), Radius, EnemyTuning.WallsMask))
                continue;

            Transform.Position = feet - new Vector2(0f, down);
            return;
        }
    }

    /// <summary>What the run, the rift, the party and the gloom make of the definition's numbers.</summary>
    private void TakeStrength()
    {
        int gloom = EnemyService.GloomTier;
        HealthMulBase = Options.HealthMultiplier;
        // A multiplier from the options replaces the run and rift factors altogether; zero or less
        // means that they are worked out here.
        if (HealthMulBase <= 0f)
            HealthMulBase = EnemyService.RunHealthMultiplier * (Def.RiftScaled ? RiftTuning.BandHpOf(RiftAct) : 1f);
        DamageMul = Options.DamageMultiplier;
        if (DamageMul <= 0f)
            DamageMul = DamageCalc.RunDamageMultiplier() * (Def.RiftScaled ? RiftTuning.BandDamageOf(RiftAct) : 1f);

        // A definition with 40 health, a multiplier of 1.5 and a plain variant gives 60; as an
        // elite from gloom 4 on, 60 * 3 * 1.25 = 225. Health below 1 counts as 1.
        float health = HealthMulBase * MathF.Max(1f, Def.Health) * Variant.HealthMul;
        if (IsElite)
            health *= EliteHealth * (gloom >= GloomOfElites ? GloomEliteHealth : 1f);
        // The shield is a share of the final health and comes on top of it.
        Health.Setup(Team.Enemy, health, (Elite?.ShieldShare ?? 0f) * health, boss: false, IsElite);
        ResetStatuses();
        DropLocks();

        Aggression = Difficulty.Enemy(CurrentAct);
        m_AffixAttackSpeed = 1f;

        // Negative extras count as none, but the gloom's bullet is still added.
        m_ExtraBullets = Math.Max(0, Maths.RoundToInt(Extra("extra_bullets", 0f))) + (gloom >= GloomOfBullets ? 1 : 0);
        // An Aggression of 0.5 makes patterns 1.3 times as fast.
        m_PatternSpeed = MathF.Max(0.1f, Extra("pattern_speed", 1f)) * (1f + 0.6f * Aggression);
        Pattern = ContentDB.Patterns.TryGet(Def.PatternId, out var pattern) ? pattern : null;
        if (Pattern is null && !string.IsNullOrEmpty(Def.PatternId))
            EnemyService.Guard.WarnOnce($"'{Def.Id}' uses unknown pattern '{Def.PatternId}' (single aimed bullet fallback).");
    }

    private void TakeSize()
    {
        ScaleMul = (IsElite ? EliteScale : 1f) * Variant.ScaleMul;
        VisualScale = MathF.Max(0.1f, Def.Scale) * ScaleMul;
        Radius = MathF.Max(0.08f, Def.ColliderRadius) * ScaleMul;

        // An elite of a lower tier weighs as much as the elite tier, while a higher tier keeps its
        // own weight. The comparison relies on the order of EnemyTier.
        var weight = IsElite && Def.Tier < EnemyTier.Elite ? EnemyTier.Elite : Def.Tier;
        m_Body.Mass = EnemyTuning.MassOf(weight) * ScaleMul;
        m_Body.Velocity = Vector2.Zero;
        m_Body.IsFrozen = false;
        m_Collider.Radius = Radius;
        m_Collider.Enabled = true;
    }

    private void ResetStatuses()
    {
        if (!Status.Exists())
            return;

        foreach (var status in s_AllStatuses)
            EnemyService.Guard.Try((Status, status), static it => it.Status.ClearStatus(it.status), "status");
    }

    /// <summary>It can be hurt again, whatever protected it.</summary>
    private void DropLocks()
    {
        IsHidden = false;
        // Set to zero and not counted down, so it drops the locks of all holders at once.
        Health.InvulnerableLocks = 0;
    }
}
