namespace Veyldrift.Abilities;

/// <summary>More rats follow the plague doctor's call; they live longer and burst in the end.</summary>
[Effect("keystone.plague.swarm")]
internal sealed class PlagueLord : EffectBase
{
    protected override void OnActivate()
    {
        SkillMod("rats.extra", 3f * StackScale);
        SkillMod("rats.lifetime", 0.5f);
        SkillMod("rats.explode", 1f);
    }
}
