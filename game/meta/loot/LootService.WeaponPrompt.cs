using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Meta;

// The card that compares a weapon in reach with the one in hand.
public sealed partial class LootService
{
    private const float PromptRadius = 1.7f;

    private readonly List<ShopStand> m_WeaponStands = new(4);

    /// <summary>The pickup or stand whose weapon is shown, and the weapon that it is compared with.</summary>
    private object? m_PromptOwner;
    private WeaponDef? m_PromptCurrent;

    /// <summary>The nearest weapon that the seat's hero could take here; of two equally near ones, that on the floor.</summary>
    internal WeaponDef? NearestWeaponFor(Vector2 position, bool isMates, out object? owner)
    {
        WeaponDef? nearest = null;
        owner = null;
        float best = PromptRadius * PromptRadius;
        foreach (var pickup in m_Pickups)
        {
            if (pickup is WeaponPickup { CanInteract: true } found && found.IsMates == isMates && IsNearer(found.FloorPosition))
                (nearest, owner) = (found.Weapon, found);
        }

        for (int i = m_WeaponStands.Count - 1; i >= 0; i--)
        {
            var stand = m_WeaponStands[i];
            if (!stand.Exists())
                m_WeaponStands.RemoveAt(i);
            else if (stand.WeaponForSale is { } ware && IsNearer(stand.Transform.Position))
                (nearest, owner) = (ware, stand);
        }

        return nearest;

        bool IsNearer(Vector2 place)
        {
            float distance = (place - position).LengthSquared;
            if (distance >= best)
                return false;

            best = distance;
            return true;
        }
    }

    /// <summary>The weapon that the card shows is gone.</summary>
    internal void ReleaseWeaponPrompt(object owner)
    {
        if (m_PromptOwner == owner)
            ShowWeaponPrompt(null, null, null);
    }

    private void UpdateWeaponPrompt()
    {
        object? owner = null;
        WeaponDef? weapon = null, current = null;
        if (Host is var hero && hero.Exists())
        {
            weapon = NearestWeaponFor(hero.Position, isMates: false, out owner);
            current = owner is null ? null : hero.Weapons.Current;
        }

        ShowWeaponPrompt(owner, weapon, current);
    }

    private void ShowWeaponPrompt(object? owner, WeaponDef? weapon, WeaponDef? current)
    {
        if (m_PromptOwner == owner && m_PromptCurrent == current)
            return;

        m_PromptOwner = owner;
        m_PromptCurrent = current;
        Guard.Tell(MetaRefs.UI, (weapon, current), static (ui, it) => ui.ShowWeaponPickupPrompt(it.weapon, it.current), "weapon prompt");
    }
}
