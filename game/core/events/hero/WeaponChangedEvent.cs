using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>Names the active slot and its weapon. Never published for the companion.</summary>
public readonly record struct WeaponChangedEvent(WeaponDef? Weapon, int Slot);
