/*
 * Adds two strikes to the judgement skill, whatever the stack scale, and lets direct critical hits
 * call a smaller strike of their own.
 */
using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>The knight's judgement strikes two more times, and a critical hit may call down a small one.</summary>
[Effect("unique.saints_ember")]
internal sealed class SaintsEmber : EffectBase
{
    private const float Chance = 0.08f;
    private const float SecondsBetweenStrikes = 1.5f;
    private const float DamageFactor = 1.5f;

    private Gate m_Gate;

    protected override void OnActivate()
    {
        SkillMod("judgement.extra", 2f);
        OnHitLanded((hit, _, target) =>
        {
            // The roll comes before the gate, so a failed roll does not start the 1.5 seconds of
            // waiting. A stack scale of 2 makes the chance 16 percent.
            if (Alive && hit.IsCrit && hit.IsDirect() && SharedRandom.Value < Chance * StackScale && m_Gate.TryUse(SecondsBetweenStrikes))
                Judge(target.Exists() ? target.Transform.Position : Center);
        });
    }

    private void Judge(Vector2 at) => HolyStrike.Strike(Player, at, new(Radius: 1.4f, DamageFactor * WeaponDamage * StackScale)
    {
        Knockback = 3f,
        Flags = AbilityFlags.Proc,
        Intensity = 0.4f,
    });
}
