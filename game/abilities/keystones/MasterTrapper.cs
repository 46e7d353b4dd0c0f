using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Abilities;

/// <summary>The ranger may lay more snare traps, which explode, and drops one for free when dashing.</summary>
[Effect("keystone.ranger.trapper")]
internal sealed class MasterTrapper : EffectBase
{
    private const float SecondsBetweenTraps = 6f;

    private Gate m_Gate;

    protected override void OnActivate()
    {
        SkillMod("trap.max", 2f);
        SkillMod("trap.explode", 2f * StackScale);
        OnOwnDash(_ =>
        {
            if (Alive && m_Gate.TryUse(SecondsBetweenTraps))
                SnareTrap.Place(Player, Player.Position, SnareSkill.BuildTrap(Cast()));
        });
    }

    /// <summary>The trap is as good as the hero's own.</summary>
    private SkillContext Cast()
    {
        var snare = ContentDB.Skills["ranger_snare"];
        int rank = Player.Skill.Equipped == snare ? Math.Max(1, Player.Skill.Rank) : 1;
        return new SkillContext(snare, rank, Player, Player.AimDirection);
    }
}
