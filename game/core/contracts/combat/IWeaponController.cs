namespace Veyldrift.Contracts;

/// <summary>The behaviour of one weapon in a hero's slot; disposed when the weapon leaves the slot for good.</summary>
public interface IWeaponController : IDisposable
{
    float Charge01 { get; }

    void Tick(bool fireHeld, bool firePressed, Vector2 aimDirection, float deltaTime);

    void OnEquip();

    void OnUnequip();
}
