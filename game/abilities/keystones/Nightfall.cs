/*
 * Rewards a dodge with a shorter skill cooldown and a forced critical on the next direct hit. The
 * dodge handler and the outgoing damage filter meet in m_StrikesUntil: Reward sets the deadline,
 * and Strike uses it up.
 */
using Veyldrift.Combat;
using Veyldrift.Player;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>A hit that misses the stalker brings the skill back sooner and makes the next strike critical.</summary>
[Effect("keystone.stalker.shade")]
internal sealed class Nightfall : EffectBase
{
    private const float SecondsBetweenRewards = 1f;
    private const float CooldownSeconds = 1.5f;
    private const float SecondsToStrike = 3f;

    private Gate m_Gate;
    /// <summary>
    /// Game time until which a critical is owed; 0 means that none is.
    /// </summary>
    private double m_StrikesUntil;

    protected override void OnActivate()
    {
        AddStats(StatMod.Flat(StatType.DodgeChance, 0.05f));
        OnOwnDodge(() =>
        {
            if (Alive && m_Gate.TryUse(SecondsBetweenRewards))
                Reward();
        });
        Outgoing(Strike);
    }

    private void Reward()
    {
        Player.Skill.ReduceCooldown(CooldownSeconds * StackScale);
        // A further dodge renews the three seconds but does not add a second critical.
        m_StrikesUntil = Clock.PreciseTime + SecondsToStrike;
        AfterimagePool.Spawn(Player.BodyRenderer, Palette.Shadow.WithAlpha(0.6f), life: 0.3f);
        Popup("msg.abilities.evade", Palette.Shadow, scale: 0.8f);
    }

    private DamageInfo Strike(DamageInfo hit, IDamageable? target)
    {
        // Hits that are not direct pass without spending the critical, which stays owed until the
        // deadline.
        if (Clock.PreciseTime >= m_StrikesUntil || !hit.IsDirect())
            return hit;

        // Cleared at the first direct hit, so an attack that strikes several targets is critical
        // on only one of them through this effect.
        m_StrikesUntil = 0;
        return Hit.ForceCrit(Player, hit);
    }
}
