using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Meta;

/// <summary>A weapon on the floor, which a hero swaps for the one in hand.</summary>
public sealed class WeaponPickup : PickupBase, IInteractable
{
    public WeaponDef? Weapon { get; private set; }

    public bool CanInteract => false;

    public string Prompt => "";

    public int Priority => 10;

    public void Interact(IPlayer player) { }

    internal void Init(LootService service, WeaponDef weapon, Vector2 position, bool burst)
    {
        Weapon = weapon;
        Launch(service, position, burst, burstPower: 0.5f);
    }
}
