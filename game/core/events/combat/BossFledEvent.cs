/*
 * Tells bus listeners which boss got away, by its definition alone.
 */
using Veyldrift.Data;

namespace Veyldrift.Contracts;

public readonly record struct BossFledEvent(BossDef Boss);
