/*
 * Hands pickups over to the acting hero and announces them. Credit deals with currencies, energy
 * and hearts, GiveGear with items, and SwapWeapon with weapons, while NotifyPotionPicked just
 * publishes the event. Currency goes to the profile when the acting seat has no run; otherwise the
 * run counts it from LootPickedEvent. Credit therefore has to publish for each kind, even where it
 * stores nothing itself.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Meta;

// What a hero takes or buys becomes theirs. The seat of that hero acts.
public sealed partial class LootService
{
    private const float HeartShare = 0.12f;
    private const string PickupReason = "pickup";

    /// <summary>In a run, the run keeps the purse: it hears of each pickup and counts it.</summary>
    /// <param name="amount">A heart below 1 heals a share of the hero's health.</param>
    internal void Credit(PickupKind kind, int amount, string? id, Vector2 position, IPlayer? hero)
    {
        switch (kind)
        {
            case PickupKind.Energy:
                if (hero.Exists())
                    hero.AddEnergy(amount);
                break;
            case PickupKind.Health:
                // From here on the amount is the health gained, not the size of the heart, and 0
                // if the hero is missing.
                amount = hero.Exists() ? Heal(hero, amount) : 0;
                break;
            // Energy and hearts are matched above, so they work the same with or without a run and
            // don't reach the profile.
            case var _ when Party.Acting.Run is null:
                CreditProfile(kind, amount, id);
                break;
        }

        // Goes out before the cue, because CuePickup reads the run's sigil and ember totals and
        // wants this pickup in them. The cast relies on PickupKind and LootKind having matching
        // numbers.
        EventBus.Publish(new LootPickedEvent((LootKind)kind, amount, id, Rarity.Common, hero));
        CuePickup(kind, amount, id, position, hero);
    }

    internal void GiveGear(ItemInstance? item, Vector2 position)
    {
        if (item is null)
            return;

        // A guest's item goes to the guest's own screen and ends here, without the events that are
        // published below for the host.
        if (Party.IsGuestActing && Party.Friend.Screen is { } guest)
        {
            guest.GiveGear(item);
            CueGearPickup(item, position);
            return;
        }

        // A loot bag takes precedence over the inventory. A missing inventory and a refused Add
        // both compare as not true, so an item that wasn't stored isn't announced.
        if (MetaRefs.LootBag is { } found)
            found.Add(item);
        else if (MetaRefs.Inventory?.Add(item) != true)
            return;

        EventBus.Publish(new ItemFoundEvent(item, Party.Acting.Hero));
        Guard.Tell(MetaRefs.UI, item, static (ui, item) => ui.ShowItemPickup(item), "item pickup");
        EventBus.Publish(new LootPickedEvent(LootKind.Gear, 1, item.DefId, item.Rarity, Party.Acting.Hero));
        CueGearPickup(item, position);
    }

    /// <summary>Puts a weapon into the hero's hands, and the one that makes room for it on the floor.</summary>
    internal void SwapWeapon(WeaponDef? weapon, IPlayer? hero, Vector2 position)
    {
        if (!hero.Exists() || WeaponRolls.Ensure(weapon) is not { } taken)
            return;

        var displaced = Guard.Ask((hero, taken), static it => it.hero.Weapons.PickUp(it.taken), "weapon pickup", null);
        EventBus.Publish(new LootPickedEvent(LootKind.Weapon, 1, taken.Id, taken.Rarity, hero));
        Cue.Sfx("sfx.item", position);
        Cue.Fx("fx.sparkle", position + new Vector2(0f, 0.3f), scale: 0.8f, tint: RarityColors.Of(taken.Rarity));
        // If PickUp hands back the very weapon that was offered, nothing was displaced and nothing
        // is put on the floor.
        if (displaced != taken)
            SpawnWeapon(position, displaced, burst: true, isPutDown: true);
    }

    internal void NotifyPotionPicked(PotionDef? potion, Vector2 position)
    {
        if (potion is not null)
            EventBus.Publish(new LootPickedEvent(LootKind.Potion, 1, potion.Id, potion.Rarity, Party.Acting.Hero));
    }

    /// <summary>The health that the hero really gained.</summary>
    private static int Heal(IPlayer hero, int amount)
    {
        float before = hero.Health.Current;
        // A heart of 0 asks for 18 health from a hero with a maximum of 150. If Current rises by
        // only 5, the method returns 5.
        hero.Health.Heal(amount > 0 ? amount : HeartShare * hero.Health.Max, showNumber: true);
        return Maths.RoundToInt(hero.Health.Current - before);
    }

    private static void CreditProfile(PickupKind kind, int amount, string? id)
    {
        if (amount < 1)
            return;

        switch (kind)
        {
            case PickupKind.Gold:   Profile.Add(CurrencyType.Gold, amount, PickupReason); break;
            case PickupKind.Sigil:  Profile.Add(CurrencyType.Sigils, amount, PickupReason); break;
            case PickupKind.Shards: Profile.Add(CurrencyType.Shards, amount, PickupReason); break;
            case PickupKind.Gems:   Profile.Add(CurrencyType.Gems, amount, PickupReason); break;
            // Ember shards are counted per id, so one without an id is skipped. The counter is
            // written straight into the data, which is why the profile is marked dirty by hand. A
            // kind without a case, such as Key, adds nothing here.
            case PickupKind.EmberShard when !string.IsNullOrEmpty(id):
                Profile.Data.AddCounter("embershard." + id, amount);
                Profile.MarkDirty();
                break;
        }
    }
}
