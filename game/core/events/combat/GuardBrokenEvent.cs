/*
 * Reports whose guard broke, where, and which kind it was.
 */
using Veyldrift.Combat;

namespace Veyldrift.Enemies;

public readonly record struct GuardBrokenEvent(Health Target, Vector2 Position, GuardKind Kind);
