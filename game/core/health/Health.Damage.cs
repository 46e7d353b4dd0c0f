using Veyldrift.Stats;

namespace Veyldrift.Combat;

public sealed partial class Health
{
    private const float SmallestHit = 0.5f;

    private static readonly Guard s_Guard = new("Combat");

    /// <summary>Rewrites every incoming hit. There is one slot: whoever takes it keeps the previous filter and puts it back.</summary>
    public Func<DamageInfo, DamageInfo>? PreDamageFilter { get; set; }

    /// <summary>The last applied hit, as the filter left it.</summary>
    public DamageInfo LastHit { get; private set; }

    public DamageResult TakeDamage(DamageInfo info)
    {
        // Read before the filter, which may not take a hit's true damage away or grant it.
        bool isTrue = info.Has(DamageFlags.TrueDamage);
        if (!CanBeHitBy(info) || (IsInvulnerable && !isTrue))
            return new() { Ignored = true };

        if (!info.Has(DamageFlags.Price))
            info = PreDamageFilter?.Invoke(info) ?? info;
        if (!(info.Amount > 0f))
        {
            StaySafeAfter(info);
            return new() { Ignored = true, Blocked = true };
        }

        if (!isTrue && Rolls(Stat(StatType.DodgeChance)))
        {
            StaySafeAfter(info);
            var dodge = new DamageResult { Dodged = true };
            EventBus.Publish(new DamageTakenEvent(this, info, dodge));
            return dodge;
        }

        var result = Lose(AmountOf(info, isTrue), passesShield: isTrue);
        React(info, result.Killed);
        Announce(info, result);
        return result;
    }

    /// <summary>Whether the hit would kill if it is not dodged: a filter cannot see the defences that come after it.</summary>
    public bool WouldDieOf(in DamageInfo info)
    {
        bool isTrue = info.Has(DamageFlags.TrueDamage);
        return IsAlive && info.Amount > 0f && AmountOf(info, isTrue) >= Current + (isTrue ? 0f : Shield);
    }

    /// <summary>A hit that passes every defence but the <see cref="PreDamageFilter"/>.</summary>
    public void Kill(SceneObject? killer = null) =>
        TakeDamage(DamageInfo.Simple(Current + Shield + 1f, Team.Neutral, killer) with { Flags = DamageFlags.TrueDamage });

    private static bool Rolls(float chance) => chance > 0f && SharedRandom.Value < chance;

    private bool CanBeHitBy(in DamageInfo info) =>
        IsAlive && !Mirrored && info.Amount > 0f && (info.SourceTeam != Team || Team == Team.Neutral);

    private float AmountOf(in DamageInfo info, bool isTrue)
    {
        float amount = info.Amount;
        if (info.Has(DamageFlags.Price))
            return amount;

        if (m_Status.Exists())
            amount *= m_Status.IncomingDamageMultiplier;
        amount *= VulnerabilityMultiplier;
        if (!isTrue)
            amount *= 1f - Stat(StatType.DamageReduction);
        return MathF.Max(SmallestHit, amount);
    }

    private DamageResult Lose(float amount, bool passesShield)
    {
        float absorbed = passesShield ? 0f : Maths.Clamp(Shield, 0f, amount);
        Shield -= absorbed;
        if (absorbed > 0f && Shield <= 0f)
            ShieldBroken.Deliver();

        // A listener may have struck the killing blow by now, and nobody dies twice.
        bool wasAlive = IsAlive;

        Current = MathF.Max(0f, Current - (amount - absorbed));
        return new() { HealthDamage = amount - absorbed, ShieldDamage = absorbed, Killed = wasAlive && !IsAlive };
    }

    /// <summary>
    /// The moment of safety follows every hit, or what was just dodged or blocked would strike again at once. It does not cut a longer one
    /// short, such as that of a hero who has just cheated death.
    /// </summary>
    private void StaySafeAfter(in DamageInfo info)
    {
        if (!info.Has(DamageFlags.DamageOverTime))
            GrantInvulnerability(m_InvulnerabilityOnHit);
    }

    private void React(in DamageInfo info, bool killed)
    {
        m_LastHitTime = Clock.PreciseTime;
        LastHit = info;
        StaySafeAfter(info);

        if (!killed && info.Status != StatusType.None && m_Status.Exists() && Rolls(info.StatusChance))
            m_Status.ApplyStatus(info.Status, info.StatusPower, info.StatusDuration, info.Source);

        if (info.Knockback > 0f && !info.Has(DamageFlags.NoKnockback) && SceneObject.Get<IKnockbackable>() is var body && body.Exists())
            s_Guard.Tell(body, info.Direction.Normalized * info.Knockback, static (body, push) => body.ApplyKnockback(push), "knockback");
    }

    /// <summary>A listener that fails must not keep the death from being told, or a body would stand at 0 health for good.</summary>
    private void Announce(in DamageInfo info, DamageResult result)
    {
        Changed.Deliver();
        Damaged.Deliver(info, result);
        EventBus.Publish(new DamageTakenEvent(this, info, result));
        if (!result.Killed)
            return;

        Died.Deliver(info);
        EventBus.Publish(new EntityDiedEvent(this, info.Source, info));
    }
}
