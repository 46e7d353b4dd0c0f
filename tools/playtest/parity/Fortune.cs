/*
 * Fills the current process's profile with progress, so that its effects can be compared with
 * those of a poor one. Give raises one class, dresses it through Wear, adds a pet and money, calls
 * Earn for rewards and spends on flask upgrades; FreeAll sets the flags of the town's captives.
 * Both write into Profile.Data directly, so Give marks it dirty at the end.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.Playtest;

/// <summary>All that a player can learn, wear and buy before a run begins.</summary>
internal static class Fortune
{
    private const int Level = 40;
    private const int ItemLevel = 30;
    private const int Riches = 1_000_000;
    private const int Embers = 100;
    private const int SeasonXp = 1_000_000;

    public static void Give(string classId)
    {
        var hero = Profile.Data.GetClass(classId);
        hero.Level = Level;
        foreach (var node in ContentDB.Nodes.All.Where(node => node.ClassId == classId))
            hero.NodeRanks[node.Id] = node.MaxRank;
        foreach (var slot in Enum.GetValues<GearSlot>())
            Wear(hero, slot);
        if (ContentDB.Pets.All.MaxBy(static pet => pet.Bonus.Count) is { } pet)
        {
            Profile.Data.OwnedPets.Add(pet.Id);
            Profile.Data.EquippedPet = pet.Id;
        }

        foreach (var boss in ContentDB.Bosses.All)
            Profile.Data.AddCounter($"embershard.{boss.Id}", Embers);
        foreach (var currency in (CurrencyType[])[CurrencyType.Gold, CurrencyType.Gems, CurrencyType.Shards])
            Profile.Add(currency, Riches, "playtest");
        Earn();
        // Comes after the riches, which pay for it. The single bar tries both upgrades in every
        // round, and the loop ends when neither can be bought.
        while (FlaskUpgrade.Charges.TryBuy() | FlaskUpgrade.Potency.TryBuy()) { }
        Profile.MarkDirty();
    }

    /// <summary>Everybody who can be freed lives in the town, and has said so.</summary>
    public static void FreeAll()
    {
        foreach (var secret in ContentDB.Secrets.All)
        {
            // A flag that already begins with "npc." serves as the captive's name. Otherwise the
            // id does: id "a" with flag "b" sets "b", "npc.a", "npc.a.introduced" and
            // "npc.a.arrived".
            string captive = secret.Flag.StartsWith("npc.", StringComparison.Ordinal) ? secret.Flag : $"npc.{secret.Id}";
            foreach (string flag in (string[])[secret.Flag, captive, $"{captive}.introduced", $"{captive}.arrived"])
                Profile.Data.SetFlag(flag);
        }

        SecretLedger.Reconcile();
    }

    /// <summary>All that the town rewards is reached, and still to be claimed.</summary>
    private static void Earn()
    {
        var missions = GameServices.Get<IMissionService>()!;
        foreach (var mission in missions.Daily.Concat(missions.Weekly))
            mission.Progress = missions.Def(mission)!.Target;
        foreach (var achievement in ContentDB.Achievements.All)
            Profile.Data.Achievements.Unlocked.Add(achievement.Id);
        GameServices.Get<ISeasonPassService>()!.AddXp(SeasonXp, "playtest");
    }

    /// <summary>One to wear and one to compare it with; each hero has others, so that it shows whose are asked.</summary>
    private static void Wear(ClassSave hero, GearSlot slot)
    {
        var pieces = ContentDB.Items.All.Where(item => item.Slot == slot && LootRoller.FitsClass(item, hero.Id) && !item.IsExclusive).ToList();
        // The class's place in the table picks the piece, wrapping round: class 4 with 3 pieces
        // gets piece 1.
        int number = ContentDB.Classes.All.ToList().FindIndex(playable => playable.Id == hero.Id);
        foreach (var rarity in (Rarity[])[Rarity.Rare, Rarity.Legendary])
        {
            if (pieces.Count == 0 || LootRoller.CreateItem(pieces[number % pieces.Count], rarity, ItemLevel, new Rng((int)slot)) is not { } item)
                continue;

            item.Uid = Profile.Data.NextItemUid++;
            hero.Items.Add(item);
            // The legendary piece comes second and overwrites the slot, so it is worn while the
            // rare one stays in the items.
            hero.Equipped[slot] = item.Uid;
        }
    }
}
