using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>The knight's shield bash hits twice as hard, and kills with the blade bring the skill back sooner.</summary>
[Effect("unique.oathkeeper")]
internal sealed class Oathkeeper : EffectBase
{
    protected override void OnActivate()
    {
        SkillMod("bash.damage", StackScale);
        OnKill(kill =>
        {
            if (Alive && kill.Info.Has(DamageFlags.Melee))
                Player.Skill.ReduceCooldown(StackScale);
        });
    }
}
