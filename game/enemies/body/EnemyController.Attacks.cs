using Veyldrift.Combat;

namespace Veyldrift.Enemies;

public sealed partial class EnemyController
{
    private const float HeroRadius = 0.35f;
    private const float TouchReach = 0.04f;
    private const float StrikeReach = 0.2f;

    private static readonly DamageResult s_NoHit = new() { Ignored = true };

    private float m_ContactInterval = 0.6f;
    private float m_ContactKnockback = 4f;
    private Countdown m_ContactPause;
    private float m_StrikeDamageMul;
    private float m_StrikeKnockback;
    private Countdown m_AttackCooldown;

    /// <summary>The factor that weakness puts on its hits.</summary>
    public float OutgoingMultiplier => Status.Exists() && Status.OutgoingDamageMultiplier is >= 0f and var multiplier ? multiplier : 1f;

    /// <summary>The larger of its two damages, for blows and blasts.</summary>
    public float HeavyDamage => MathF.Max(Def.ContactDamage, Def.AttackDamage);

    public bool Striking { get; private set; }

    /// <summary>The blow has met the hero, who may have dodged or blocked it. It does not strike a second time.</summary>
    public bool StrikeSpent { get; private set; }

    /// <summary>Its touch hurts.</summary>
    public bool ContactEnabled { get; set; } = true;

    public bool AttackReady => m_AttackCooldown.IsOver;

    /// <summary>A slow stretches windups and cooldowns, but never more than fourfold.</summary>
    public float AttackSpeedMul => MathF.Max(0.1f, m_AffixAttackSpeed * MathF.Max(0.25f, StatusSpeed));

    public DamageInfo MakeDamage(float baseDamage, Vector2 direction, float knockback, DamageFlags flags)
    {
        var info = new DamageInfo
        {
            Amount = MathF.Max(0f, baseDamage) * DamageMul * OutgoingMultiplier,
            Element = Def.Element,
            Direction = direction,
            Knockback = knockback,
            SourceTeam = Team.Enemy,
            Source = SceneObject,
            Flags = flags,
        };
        if (Def.Status != StatusType.None && Def.StatusChance > 0f)
        {
            info.Status = Def.Status;
            info.StatusChance = Def.StatusChance;
            (info.StatusPower, info.StatusDuration) = EnemyTuning.StatusDefaults(Def.Status, info.Amount);
        }

        return info;
    }

    /// <summary>Ignored when there is no hero.</summary>
    public DamageResult HitPlayer(float baseDamage, Vector2 direction, float knockback, DamageFlags flags) =>
        ApplyToPlayer(MakeDamage(baseDamage, direction, knockback, flags));

    /// <inheritdoc cref="HitPlayer"/>
    public DamageResult ApplyToPlayer(DamageInfo info) => EnemyService.Guard.Ask(
        (Hero: Senses.TargetHero, info), static it => it.Hero.Exists() ? it.Hero.Health.TakeDamage(it.info) : s_NoHit, "hit", s_NoHit);

    /// <summary>From now on touching the hero is a blow, which strikes once.</summary>
    public void BeginStrike(float damageMul, float knockback)
    {
        Striking = true;
        StrikeSpent = false;
        m_StrikeDamageMul = damageMul;
        m_StrikeKnockback = knockback;
    }

    public void EndStrike() => Striking = false;

    /// <summary>A factor on the definition's cooldown. Harder acts attack sooner.</summary>
    public void StartCooldown(float scale)
    {
        float cooldown = MathF.Max(0.1f, Def.AttackCooldown) * scale * (1f - 0.55f * Aggression);
        SetCooldown(SharedRandom.Range(0.85f - 0.6f * Aggression, 1.15f) * cooldown);
    }

    public void SetCooldown(float seconds) => m_AttackCooldown.Start(seconds);

    /// <summary>The body strikes, for which it has gathered itself during the windup.</summary>
    /// <param name="untilNext">Seconds until the next blow or shot of the same attack; 0 for none.</param>
    public void ShowBlow(float untilNext = 0f)
    {
        if (Clips.Attack is { } clip)
            PlayOnce(untilNext > 0f ? clip.Hold : clip.Strike, MathF.Max(untilNext, clip.Strike.Duration));
    }

    /// <summary>Heard at its centre; the same sound of any enemy waits <paramref name="minInterval"/> seconds.</summary>
    public void Sfx(string? key, float volume, float minInterval) => Svc.Sfx(key, Center, volume, minInterval);

    private void ResetCombat()
    {
        m_ContactInterval = MathF.Max(0.1f, Extra("contact_interval", 0.6f));
        m_ContactKnockback = MathF.Max(0f, Extra("contact_knockback", 4f));
        m_ContactPause.Stop();
        ContactEnabled = true;
        Striking = false;
        StrikeSpent = false;
        m_AimLead = Extra("aim_lead", -1f);
        m_LockedAim = Vector2.Zero;
        SetCooldown(SharedRandom.Range(0.35f, 0.8f) * MathF.Max(0.1f, Def.AttackCooldown));
    }

    /// <summary>Hits the hero that it touches, with a blow while one is under way, else with its mere body.</summary>
    private void CheckContact(float step)
    {
        m_ContactPause.Tick(step);
        bool strikes = Striking && !StrikeSpent;
        bool touches = ContactEnabled && !Brain.SuppressContact && Def.ContactDamage > 0f && m_ContactPause.IsOver;
        if (IsHidden || !(strikes || touches) || !Senses.HasPlayer)
            return;

        var way = Senses.PlayerPos - Pos;
        if (way.Length > Radius + HeroRadius + (strikes ? StrikeReach : TouchReach))
            return;

        var direction = way.LengthSquared > EnemyTuning.ShortestWay ? way.Normalized : Facing;
        if (strikes)
        {
            Strike(direction);
            return;
        }

        m_ContactPause.Start(m_ContactInterval);
        HitPlayer(Def.ContactDamage, direction, m_ContactKnockback, DamageFlags.Melee | DamageFlags.Contact);
    }

    private void Strike(Vector2 direction)
    {
        int generation = Generation;
        var result = HitPlayer(m_StrikeDamageMul * HeavyDamage, direction, m_StrikeKnockback, DamageFlags.Melee);
        if (!result.Met || !IsStill(generation))
            return;

        StrikeSpent = true;
        m_ContactPause.Start(m_ContactInterval);
        if (!result.Landed)
            return;

        Cue.Shake(0.12f);
        Brain.OnStrikeLanded();
    }
}
