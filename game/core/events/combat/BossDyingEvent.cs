using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>A boss's health reached 0 and its death sequence starts.</summary>
public readonly record struct BossDyingEvent(BossDef Boss, Vector2 Center);
