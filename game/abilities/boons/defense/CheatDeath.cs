using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>A boon that turns a deadly hit into nothing, as long as it is not used up.</summary>
/// <param name="filterPriority">Of two such boons the one with the lower priority is used first.</param>
internal abstract class CheatDeath(int filterPriority) : EffectBase
{
    private int m_UsesOutsideRun;

    protected override void OnActivate() => IncomingFilter(Survive, filterPriority);

    /// <summary>Where the run keeps count, since a resumed run and every new stack begin the effect anew.</summary>
    protected abstract ref int UsesIn(RunState run);

    /// <summary>Each hero has a run of its own, and so a count of its own.</summary>
    protected ref int Uses()
    {
        if (Party.Of(Player).Run is { } run)
            return ref UsesIn(run);
        return ref m_UsesOutsideRun;
    }

    protected abstract void Rise();

    /// <summary>A death that is nobody's doing is meant to happen.</summary>
    private static bool IsFate(in DamageInfo hit) =>
        hit.Has(DamageFlags.TrueDamage) && hit.SourceTeam == Team.Neutral && !hit.Source.Exists();

    private bool TryUse()
    {
        ref int uses = ref Uses();
        if (uses >= Stacks)
            return false;

        uses++;
        return true;
    }

    private DamageInfo Survive(DamageInfo hit)
    {
        if (!Alive || IsFate(hit) || !PlayerHealth.WouldDieOf(hit) || !TryUse())
            return hit;

        Rise();
        return hit with { Amount = 0f };
    }
}
