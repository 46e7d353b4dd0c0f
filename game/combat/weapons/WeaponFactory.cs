using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

public sealed class WeaponFactory : IWeaponFactory
{
    public IWeaponController? Create(WeaponDef? def, IPlayer owner, Transform? pivot, SpriteRenderer? weaponRenderer) => def?.Attack switch
    {
        AttackKind.Swing => new SwingWeapon(def, owner, pivot, weaponRenderer),
        AttackKind.Thrust => new ThrustWeapon(def, owner, pivot, weaponRenderer),
        AttackKind.Slam => new SlamWeapon(def, owner, pivot, weaponRenderer),
        _ => null,
    };
}
