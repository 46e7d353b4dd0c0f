/*
 * Reports which potion was used; the hero may be none.
 */
using Veyldrift.Data;

namespace Veyldrift.Contracts;

public readonly record struct PotionUsedEvent(PotionDef Potion, IPlayer? Player) : IHeroEvent;
