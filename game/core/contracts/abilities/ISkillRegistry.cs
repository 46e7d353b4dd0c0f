using Veyldrift.Data;

namespace Veyldrift.Contracts;

public interface ISkillRegistry
{
    bool Has(string? behaviourKey);

    /// <summary>False when nothing happened, as without a target; such a cast costs neither energy nor cooldown.</summary>
    bool Cast(SkillDef? skill, int rank, IPlayer? caster, Vector2 aimDirection);
}
