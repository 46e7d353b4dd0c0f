/*
 * Handles the hero's side of a hit: ModifyOutgoing shapes the damage beforehand, NotifyHitLanded
 * heals by lifesteal and tells listeners afterwards, and OnWeaponFired shows the recoil.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Player;

public sealed partial class PlayerController
{
    private readonly Lifesteal m_Lifesteal = new();

    public event Func<DamageInfo, IDamageable?, DamageInfo>? OutgoingDamageModifiers;

    public event Action<DamageInfo, DamageResult, IDamageable?>? HitLanded;

    public DamageInfo ModifyOutgoing(DamageInfo info, IDamageable? target)
    {
        // A multiplier of zero or less is ignored, not applied; 1.5 turns 10 into 15.
        if (m_Status.Exists() && m_Status.OutgoingDamageMultiplier is > 0f and var factor)
            info.Amount *= factor;

        int index = 0;
        // Handlers run in order, each on the result of the one before. They are called one at a
        // time so that one which throws is logged by its index and the rest still run.
        foreach (var modify in Delegate.EnumerateInvocationList(OutgoingDamageModifiers))
        {
            try
            {
                info = modify(info, target);
            }
            catch (Exception exception)
            {
                PlayerServices.LogOnce(exception, $"OutgoingDamageModifier[{index}]");
            }

            index++;
        }

        info.Amount = MathF.Max(0f, info.Amount);
        return info;
    }

    public void NotifyHitLanded(DamageInfo info, DamageResult result, IDamageable? target)
    {
        if (!m_IsBuilt)
            return;

        if (result.Landed && !info.Has(DamageFlags.DamageOverTime) && IsAlive)
            m_Lifesteal.Take(result.Total, Stats.Get(StatType.Lifesteal), Health);
        // Raised for misses and damage over time too, though neither heals. One guard covers the
        // whole call, so a listener that throws keeps later ones from hearing.
        PlayerServices.Try(
            (HitLanded, info, result, target), static hit => hit.HitLanded?.Invoke(hit.info, hit.result, hit.target), "HitLanded handler");
    }

    private void OnWeaponFired(WeaponFiredEvent shot)
    {
        if (ReferenceEquals(shot.Player, this) && IsInPlay && !IsDown && m_Weapons.Current == shot.Weapon)
            m_Visuals.OnRecoil(shot.Weapon);
    }
}
