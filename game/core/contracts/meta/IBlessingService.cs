using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>The boons of one seat in a run.</summary>
public interface IBlessingService
{
    /// <summary>Stacks by blessing id.</summary>
    IReadOnlyDictionary<string, int> Active { get; }

    /// <summary>Draws up to that many different blessings.</summary>
    /// <param name="act">The one for which they are due; the run's own if none is given.</param>
    BlessingDef[] Offer(int count, Rng? rng, bool includeCursed = false, int? act = null);

    void Apply(BlessingDef? blessing);

    void RestoreFromRun(RunState? run);

    void ClearRun();
}
