using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>The plague doctor's swarm has more rats, and now and then one leaves the dead.</summary>
[Effect("unique.pied_piper")]
internal sealed class PiedPiper : EffectBase
{
    private const float Chance = 0.2f;

    protected override void OnActivate()
    {
        SkillMod("rats.extra", 2f * StackScale);
        OnKill(kill =>
        {
            if (Alive && SharedRandom.Value < Chance * HasteScale)
                RatMinion.Spawn(Player, kill.Target.Transform.Position, Rat());
        });
    }

    private RatSpec Rat() => RatSwarmSkill.Spec(
        life: 6f, 0.5f * WeaponDamage, biteInterval: 0.6f, speed: 5.5f, new StatusSpec(StatusType.Poison, 0.4f, Duration: 4f));
}
