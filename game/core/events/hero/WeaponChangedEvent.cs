using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>Names the active slot and its weapon.</summary>
public readonly record struct WeaponChangedEvent(WeaponDef? Weapon, int Slot, IPlayer Player) : IHeroEvent;
