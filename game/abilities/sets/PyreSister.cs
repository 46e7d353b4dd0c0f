using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>The witch's fireball bursts a second time, and the burning take more damage.</summary>
[Effect("set.pyre_sister.4")]
internal sealed class PyreSister : EffectBase
{
    protected override void OnActivate()
    {
        SkillMod("fireball.echo", 0.6f * StackScale);
        HitHarder(StatusType.Burn, 0.15f * StackScale);
    }
}
