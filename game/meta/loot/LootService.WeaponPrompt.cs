using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Meta;

// The cards that compare a weapon in reach with the one in hand: the host's, and that of a friend at the same screen.
public sealed partial class LootService
{
    private const float PromptRadius = 1.7f;

    private readonly List<ShopStand> m_WeaponStands = new(4);

    /// <summary>By seat, the pickup or stand whose weapon is shown, and the weapon that it is compared with.</summary>
    private readonly (object? Owner, WeaponDef? Current)[] m_Prompts = new (object?, WeaponDef?)[2];

    /// <summary>The nearest weapon that the seat's hero could take here; of two equally near ones, that on the floor.</summary>
    internal WeaponDef? NearestWeaponFor(Vector2 position, bool isFriends, out object? owner)
    {
        WeaponDef? nearest = null;
        owner = null;
        float best = PromptRadius * PromptRadius;
        foreach (var pickup in m_Pickups)
        {
            if (pickup is WeaponPickup { CanInteract: true } found && found.IsFriends == isFriends && IsNearer(found.FloorPosition))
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
        foreach (var member in Party.Members)
        {
            if (m_Prompts[member.Index].Owner == owner)
                ShowWeaponPrompt(member, null, null, null);
        }
    }

    private void ForgetWeaponPrompts()
    {
        foreach (var member in Party.Members)
            ShowWeaponPrompt(member, null, null, null);
    }

    private void UpdateWeaponPrompt(Member seat, IPlayer? hero)
    {
        object? owner = null;
        WeaponDef? weapon = null, current = null;
        if (hero.Exists() && hero.IsAlive)
        {
            using var turn = Party.Act(seat);
            weapon = NearestWeaponFor(hero.Position, isFriends: seat == Party.Friend, out owner);
            current = owner is null ? null : hero.Weapons.Current;
        }

        ShowWeaponPrompt(seat, owner, weapon, current);
    }

    private void ShowWeaponPrompt(Member seat, object? owner, WeaponDef? weapon, WeaponDef? current)
    {
        if (m_Prompts[seat.Index] == (owner, current))
            return;

        m_Prompts[seat.Index] = (owner, current);

        // A friend who has gone leaves the card to the display.
        using var turn = Party.Act(seat);
        if (Party.Acting == seat)
            Guard.Tell(MetaRefs.UI, (weapon, current), static (ui, it) => ui.ShowWeaponPickupPrompt(it.weapon, it.current), "weapon prompt");
    }
}
