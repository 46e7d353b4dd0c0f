using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>The opening phase is 0 and is not announced.</summary>
public readonly record struct BossPhaseChangedEvent(BossDef Boss, int Phase);
