/*
 * Grants rewards of many kinds and reports what the player really received. Grant and GrantItem
 * both go through Pay, which runs the work under the guard and, on success, marks the profile
 * dirty and publishes RewardGrantedEvent. TryGrant chooses the work by kind. Gear is created or
 * rolled, handed to Store and collected through AddTo, because a full bag may turn it into shards.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Meta;

/// <summary>Pays everything that is not a run's own loot: missions, calendar days, season tiers, secrets, events and levels.</summary>
public sealed partial class RewardService : IRewardService
{
    private const string UsualReason = "reward";
    /// <summary>
    /// Bounds the loops over items, gear and chests, not amounts of currency or XP.
    /// </summary>
    private const int MostAtOnce = 50;

    public List<RewardDef> Grant(RewardDef reward, string? reason)
    {
        List<RewardDef> pieces = [];
        // Only gear fills the list. For other kinds the reward itself is returned, so a chest
        // comes back as the chest and not as its contents. An empty list means that nothing was
        // granted.
        return !Pay(reward, reason, () => TryGrant(reward, reason, pieces)) ? [] : pieces.Count > 0 ? pieces : [reward];
    }

    /// <summary>
    /// Unlike Grant, this names the class and a least item level, and lets the item go in over the
    /// bag's limit. The caller learns success alone, so the list of pieces is thrown away.
    /// </summary>
    public bool GrantItem(ItemDef item, string classId, Rarity minRarity, int minItemLevel, string? reason)
    {
        var reward = RewardDef.Item(item.Id) with { MinRarity = minRarity };
        return Pay(reward, reason, () => GrantItems(reward, count: 1, [], classId, minItemLevel, allowOverflow: true));
    }

    private static bool Pay(RewardDef reward, string? reason, Func<bool> grant)
    {
        // Stays false if the callback throws, so a failed grant is neither announced nor reported
        // as paid.
        bool isGranted = false;
        MetaRefs.Guard.Safe(() => isGranted = grant(), $"the grant of {reward.Kind} '{reward.Id}'");
        if (!isGranted)
            return false;

        Profile.MarkDirty();
        EventBus.Publish(new RewardGrantedEvent(reward, string.IsNullOrEmpty(reason) ? UsualReason : reason));
        return true;
    }

    /// <summary>False when the player got nothing.</summary>
    private static bool TryGrant(RewardDef reward, string? reason, List<RewardDef> pieces)
    {
        if (string.IsNullOrEmpty(reason))
            reason = UsualReason;

        // For counted kinds an amount of 0 or less still means one, and 80 is cut to 50.
        int count = Math.Clamp(reward.Amount, 1, MostAtOnce);
        // These kinds mean nothing without an id, and the cases below rely on this check where
        // they use reward.Id as not null.
        if (reward.Kind is RewardKind.Skin or RewardKind.Pet or RewardKind.Chest or RewardKind.ClassUnlock && string.IsNullOrEmpty(reward.Id))
            return false;

        switch (reward.Kind)
        {
            // An amount of zero fails the condition and lands in the default case, which reports
            // that nothing was granted. The other conditional cases do the same when their amount
            // is not positive or their service is absent.
            case RewardKind.Currency when reward.Amount != 0:
                Profile.Add(reward.Currency, reward.Amount, reason);
                return true;

            case RewardKind.Item:
                return GrantItems(reward, count, pieces);

            case RewardKind.RandomGear:
                return GrantRandomGear(reward.MinRarity, count, pieces);

            case RewardKind.Skin:
                // A skin that is already owned is not added again, yet the grant still counts as
                // made.
                AddOnce(Profile.Data.OwnedSkins, reward.Id!);
                return true;

            case RewardKind.Pet:
                AddOnce(Profile.Data.OwnedPets, reward.Id!);
                // The first pet is put on at once; later ones leave the player's choice alone.
                if (string.IsNullOrEmpty(Profile.Data.EquippedPet))
                    Profile.Data.EquippedPet = reward.Id;
                return true;

            case RewardKind.Chest:
                for (int i = 0; i < count; i++)
                    OpenChestInto([], reward.Id, reason);
                return true;

            case RewardKind.PassXp when reward.Amount > 0 && GameServices.Get<ISeasonPassService>() is { } pass:
                pass.AddXp(reward.Amount, reason);
                return true;

            case RewardKind.Xp when reward.Amount > 0 && MetaRefs.Progression is { } heroes:
                // The id may name the class that gets the XP. Without a known class it goes to the
                // one whose bag is in use.
                heroes.AddXp(ContentDB.Classes.Has(reward.Id) ? reward.Id : MetaRefs.BagClassId, reward.Amount);
                return true;

            case RewardKind.ClassUnlock when MetaRefs.Progression is { } heroes:
                heroes.UnlockClassFree(reward.Id, reason);
                return true;

            case RewardKind.Potion:
                // A potion needs a run in progress, since it is carried or drunk on the spot. The
                // comparison with true makes a missing potion service count as not granted.
                return Party.Acting.Run is not null && ContentDB.Potions.TryGet(reward.Id, out var potion)
                    && MetaRefs.Potions?.CarryOrDrink(potion) == true;

            default:
                return false;
        }
    }

    private static bool GrantItems(
        RewardDef reward, int count, List<RewardDef> pieces, string? classId = null, int minItemLevel = 0, bool allowOverflow = false)
    {
        if (!ContentDB.Items.TryGet(reward.Id, out var def))
        {
            Log.Warning($"[Meta] Reward item '{reward.Id}' does not exist.");
            return false;
        }

        // The least level only raises: a profile level of 12 with a least level of 15 gives 15.
        int level = Math.Max(LootRoller.ProfileItemLevel(classId ?? MetaRefs.BagClassId), minItemLevel);
        for (int i = 0; i < count; i++)
        {
            var item = LootRoller.CreateItem(def, LootRoller.Max(def.Rarity, reward.MinRarity), level, Rng.Shared);
            // Items with a fixed roll may go over the bag's limit even when the caller did not ask
            // for it.
            if (Store(item, allowOverflow || def.IsFixedRoll, classId) is { } piece)
                AddTo(pieces, piece);
        }

        // Relies on the list coming in empty. Shards from a full bag count as a grant too.
        return pieces.Count > 0;
    }

    private static bool GrantRandomGear(Rarity minRarity, int count, List<RewardDef> pieces)
    {
        // One context serves the whole loop, so the pieces share class, level and act, while each
        // is rolled anew.
        var context = new LootContext
        {
            ClassId = MetaRefs.BagClassId,
            ItemLevel = LootRoller.ProfileItemLevel(MetaRefs.BagClassId),
            MinRarity = AtMostLegendary(minRarity),
            Act = LootRoller.ProfileAct(),
            SetsAllowed = true,
            Rng = Rng.Shared,
        };
        for (int i = 0; i < count; i++)
        {
            if (Store(LootRoller.RollGear(context, gloomTier: 0), allowOverflow: false) is { } piece)
                AddTo(pieces, piece);
        }

        return pieces.Count > 0;
    }

    /// <summary>Returns what the player has of it: the item, or the shards that a full bag has made of it. None without an item or a bag.</summary>
    private static RewardDef? Store(ItemInstance? item, bool allowOverflow, string? classId = null)
    {
        if (item is not { DefId: { } defId })
            return null;

        if (MetaRefs.Inventory is not { } inventory)
        {
            Log.Warning($"[Meta] No inventory service: reward item lost ({defId}).");
            return null;
        }

        // The shards returned here are a report: this code does not add them to the profile. The
        // rolled rarity is put in as the minimum, so that Describe colours the piece as it came
        // out.
        return inventory.AddFor(classId, item, allowOverflow)
            ? RewardDef.Item(defId) with { MinRarity = item.Rarity }
            : RewardDef.Shards(ItemMath.SalvageValue(item));
    }

    /// <summary>Each currency once, however it came.</summary>
    private static void AddTo(List<RewardDef> granted, RewardDef reward)
    {
        // Only currency is merged: 12 shards and then 25 become one entry of 37, while two equal
        // items stay two entries.
        int same = granted.FindIndex(other => reward.Kind == RewardKind.Currency && other.Kind == reward.Kind && other.Currency == reward.Currency);
        if (same < 0)
            granted.Add(reward);
        else
            granted[same] = reward with { Amount = granted[same].Amount + reward.Amount };
    }

    private static Rarity AtMostLegendary(Rarity rarity) => rarity > Rarity.Legendary ? Rarity.Legendary : rarity;

    private static void AddOnce(List<string> owned, string id)
    {
        if (!owned.Contains(id))
            owned.Add(id);
    }
}
