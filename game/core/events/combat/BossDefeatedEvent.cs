using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>A boss's death sequence has ended; its <see cref="EnemyKilledEvent"/> follows at once.</summary>
public readonly record struct BossDefeatedEvent(BossDef Boss, float Seconds, bool NoHit);
