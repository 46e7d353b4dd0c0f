using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>A boon that turns a deadly hit into nothing, as long as it is not used up.</summary>
/// <param name="filterPriority">Of two such boons the one with the lower priority is used first.</param>
internal abstract class CheatDeath(int filterPriority) : EffectBase
{
    protected override void OnActivate() => IncomingFilter(Survive, filterPriority);

    protected abstract bool TryUse();

    protected abstract void Rise();

    /// <summary>A death that is nobody's doing is meant to happen.</summary>
    private static bool IsFate(in DamageInfo hit) =>
        hit.Has(DamageFlags.TrueDamage) && hit.SourceTeam == Team.Neutral && !hit.Source.Exists();

    private DamageInfo Survive(DamageInfo hit)
    {
        if (!Alive || IsFate(hit) || !PlayerHealth.WouldDieOf(hit) || !TryUse())
            return hit;

        Rise();
        return hit with { Amount = 0f };
    }
}
