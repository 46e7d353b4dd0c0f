using Veyldrift.Data;

namespace Veyldrift.Contracts;

public interface IWeaponFactory
{
    /// <summary>The pivot is the hero's hand; the renderer draws the weapon under it.</summary>
    IWeaponController? Create(WeaponDef? def, IPlayer owner, Transform? pivot, SpriteRenderer? weaponRenderer);
}
