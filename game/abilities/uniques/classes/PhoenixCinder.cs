using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>The witch's fireball bursts into smaller ones, and the burning take more damage.</summary>
[Effect("unique.phoenix_cinder")]
internal sealed class PhoenixCinder : EffectBase
{
    protected override void OnActivate()
    {
        SkillMod("fireball.split", 3f * StackScale);
        HitHarder(StatusType.Burn, 0.1f * StackScale);
    }
}
