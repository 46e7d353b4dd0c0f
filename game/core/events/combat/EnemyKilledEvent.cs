using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>An enemy or a boss was killed, as opposed to removed. A mini-boss counts as both elite and boss.</summary>
public readonly record struct EnemyKilledEvent(
    EnemyDef? Def, BossDef? Boss, Vector2 Position, bool IsElite, bool IsBoss, SceneObject? Killer);
