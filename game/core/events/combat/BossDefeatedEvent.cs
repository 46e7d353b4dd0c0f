using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>A boss's death sequence has ended; its <see cref="EnemyKilledEvent"/> follows at once.</summary>
/// <param name="NoHit">It has not hurt this device's hero.</param>
/// <param name="NoHitOfFriend">It has not hurt the friend's.</param>
public readonly record struct BossDefeatedEvent(BossDef Boss, float Seconds, bool NoHit, bool NoHitOfFriend = false);
