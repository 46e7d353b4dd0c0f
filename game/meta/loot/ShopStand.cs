using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Meta;

/// <summary>One ware of the run's shop on its pedestal.</summary>
public sealed class ShopStand : Component, IInteractable
{
    /// <summary>What it offers to swap for the weapon in hand; none once it is sold.</summary>
    public WeaponDef? WeaponForSale => null;

    public bool CanInteract => false;

    public string Prompt => "";

    public int Priority => 7;

    public void Interact(IPlayer player) { }

    /// <param name="risesWithGloom">Whether high gloom adds to the price.</param>
    internal static ShopStand Create(
        LootService service, Vector2 position, DropSpec ware, WeaponDef? weapon, PotionDef? potion, int price, bool risesWithGloom,
        SceneObject? parent) => new SceneObject("ShopStand_" + ware.Kind, parent, position).Add<ShopStand>();
}
