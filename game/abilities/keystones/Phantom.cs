using Veyldrift.Combat;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>Every dash hides the ranger, and hits out of hiding are critical and harder.</summary>
[Effect("keystone.ranger.shadow")]
internal sealed class Phantom : EffectBase
{
    private const float DamageFactor = 1.25f;
    private const float MostSecondsHidden = 2f;

    // The shot that gives the hero away still has to reach its target.
    private const float SecondsOfFlight = 0.6f;

    private double m_HiddenAt = double.NegativeInfinity;

    protected override void OnActivate()
    {
        AddStats(StatMod.Flat(StatType.DodgeChance, 0.05f));
        OnOwnDash(_ =>
        {
            PlayerStealth.Enter(Player, MathF.Min(StackScale, MostSecondsHidden), breakOnAttack: true);
            m_HiddenAt = Clock.PreciseTime;
        });
        Outgoing(Ambush);
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (PlayerStealth.IsActive(Player))
            m_HiddenAt = Clock.PreciseTime;
    }

    private DamageInfo Ambush(DamageInfo hit, IDamageable? target)
    {
        if (!hit.IsDirect() || (!PlayerStealth.IsActive(Player) && Clock.PreciseTime - m_HiddenAt > SecondsOfFlight))
            return hit;

        hit = Hit.ForceCrit(Player, hit);
        return hit with { Amount = DamageFactor * hit.Amount };
    }
}
