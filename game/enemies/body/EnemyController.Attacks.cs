using Veyldrift.Combat;
using Veyldrift.Contracts;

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

    // Whom the blow has met, though they may have dodged or blocked it. It strikes nobody a second time.
    private MemberSet m_Struck;
    private Countdown m_AttackCooldown;

    /// <summary>The factor that weakness puts on its hits.</summary>
    public float OutgoingMultiplier => Status.Exists() && Status.OutgoingDamageMultiplier is >= 0f and var multiplier ? multiplier : 1f;

    /// <summary>The larger of its two damages, for blows and blasts.</summary>
    public float HeavyDamage => MathF.Max(Def.ContactDamage, Def.AttackDamage);

    public bool Striking { get; private set; }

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

    public static DamageResult Hit(IPlayer hero, in DamageInfo info) =>
        EnemyService.Guard.Ask((hero, info), static it => it.hero.Health.TakeDamage(it.info), "hit", s_NoHit);

    /// <summary>From now on its touch is a blow, which strikes each hero once.</summary>
    public void BeginStrike(float damageMul, float knockback)
    {
        Striking = true;
        m_Struck = default;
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
        m_AimLead = Extra("aim_lead", -1f);
        m_LockedAim = Vector2.Zero;
        SetCooldown(SharedRandom.Range(0.35f, 0.8f) * MathF.Max(0.1f, Def.AttackCooldown));
    }

    /// <summary>Hits the heroes whom it touches, with a blow while one is under way, else with its mere body.</summary>
    private void CheckContact(float step)
    {
        m_ContactPause.Tick(step);
        bool touches = ContactEnabled && !Brain.SuppressContact && Def.ContactDamage > 0f && m_ContactPause.IsOver;
        if (IsHidden || !(Striking || touches))
            return;

        int generation = Generation;
        foreach (var hero in Party.Standing)
        {
            if (IsStill(generation))
                Meet(hero, touches);
        }
    }

    private void Meet(IPlayer hero, bool touches)
    {
        var way = Senses.PlaceOf(hero) - Pos;
        bool strikes = Striking && !m_Struck.Has(Party.Of(hero));
        if (!(strikes || touches) || way.Length > Radius + HeroRadius + (strikes ? StrikeReach : TouchReach))
            return;

        var direction = way.LengthSquared > EnemyTuning.ShortestWay ? way.Normalized : Facing;
        if (strikes)
        {
            Strike(hero, direction);
            return;
        }

        m_ContactPause.Start(m_ContactInterval);
        Hit(hero, MakeDamage(Def.ContactDamage, direction, m_ContactKnockback, DamageFlags.Melee | DamageFlags.Contact));
    }

    private void Strike(IPlayer hero, Vector2 direction)
    {
        int generation = Generation;
        var result = Hit(hero, MakeDamage(m_StrikeDamageMul * HeavyDamage, direction, m_StrikeKnockback, DamageFlags.Melee));
        if (!result.Met || !IsStill(generation))
            return;

        m_Struck.Add(Party.Of(hero));
        m_ContactPause.Start(m_ContactInterval);
        if (!result.Landed)
            return;

        Cue.Shake(0.12f);
        Brain.OnStrikeLanded();
    }
}
