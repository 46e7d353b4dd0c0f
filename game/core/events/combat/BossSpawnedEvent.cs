/*
 * Tells bus listeners which boss appeared, by definition, not by instance.
 */
using Veyldrift.Data;

namespace Veyldrift.Contracts;

public readonly record struct BossSpawnedEvent(BossDef Boss);
