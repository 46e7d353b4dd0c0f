/*
 * Picks the controller class for a weapon by its attack kind alone and builds a new one on each
 * call, so the caller owns the result.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

public sealed class WeaponFactory : IWeaponFactory
{
    /// <summary>
    /// A missing definition makes the switched value null and yields no controller, so the other
    /// arms can rely on one. A kind without an arm here becomes a ShootWeapon.
    /// </summary>
    public IWeaponController? Create(WeaponDef? def, IPlayer owner, Transform? pivot, SpriteRenderer? weaponRenderer) => def?.Attack switch
    {
        null                 => null,
        AttackKind.Swing     => new SwingWeapon(def, owner, pivot, weaponRenderer),
        AttackKind.Thrust    => new ThrustWeapon(def, owner, pivot, weaponRenderer),
        AttackKind.Slam      => new SlamWeapon(def, owner, pivot, weaponRenderer),
        AttackKind.Charge    => new ChargeWeapon(def, owner, pivot, weaponRenderer),
        AttackKind.Beam      => new BeamWeapon(def, owner, pivot, weaponRenderer),
        AttackKind.Boomerang => new BoomerangWeapon(def, owner, pivot, weaponRenderer),
        AttackKind.Lob       => new LobWeapon(def, owner, pivot, weaponRenderer),
        _                    => new ShootWeapon(def, owner, pivot, weaponRenderer),
    };
}
