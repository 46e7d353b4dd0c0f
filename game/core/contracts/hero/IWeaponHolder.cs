using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>A hero's two weapon slots, of which one is in hand.</summary>
public interface IWeaponHolder
{
    event Action? Changed;

    WeaponDef? Current { get; }

    int ActiveSlot { get; }

    int SlotCount { get; }

    float Charge01 { get; }

    WeaponDef? Get(int slot);

    /// <summary>Returns the weapon that had to make room, if one had to.</summary>
    WeaponDef? PickUp(WeaponDef? weapon);

    void Swap();

    void SetSlot(int slot, WeaponDef? weapon);
}
