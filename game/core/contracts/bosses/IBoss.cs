/*
 * Shows a boss fight's progress to other code, which can read it but not set it.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Contracts;

public interface IBoss : ISceneThing
{
    BossDef Def { get; }

    Health Health { get; }

    /// <summary>Counted from 0.</summary>
    int Phase { get; }

    int PhaseCount { get; }

    bool IsAlive { get; }

    bool IsIntroPlaying { get; }
}
