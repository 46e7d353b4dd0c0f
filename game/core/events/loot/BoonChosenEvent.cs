/*
 * Reports the blessing that was picked; the hero may be none.
 */
using Veyldrift.Data;

namespace Veyldrift.Contracts;

public readonly record struct BoonChosenEvent(BlessingDef Blessing, IPlayer? Player) : IHeroEvent;
