/*
 * Opens the results of a run and the popup of rewards with crowded, long or very short content.
 * Long builds a rich result from the content and the class of the run in progress; Won and Lost
 * each take a fresh one and change what their outcome needs, while Short builds its own. Found and
 * Lost turn item definitions into the instances that Long lists. The rewards are made on the spot
 * and do not touch the profile.
 */
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

internal static class ResultScreens
{
    [Screen("results-won", GameState.Run)]
    private static void Won(VeteranGame game)
    {
        var result = Long(game);
        result.Won = true;
        // Long keeps half of the gold, 61,728 of 123,456; a won run shows all of it as kept.
        result.GoldKept = result.GoldEarned;
        result.NewRecords = ["best_floor", "fastest_win_s", "max_gloom_cleared", "daily"];
        game.UI.ShowResults(result, onContinue: null);
    }

    [Screen("results-lost", GameState.Run)]
    private static void Lost(VeteranGame game)
    {
        var result = Long(game);
        // Takes the displayed name, not the id, so the text follows the chosen language.
        result.KilledBy = CoreText.Name(ContentDB.Bosses.All.MaxBy(boss => CoreText.Name(boss).Length));
        result.DeathTipKey = "ui.run.death_tip.dodge";
        result.NewRecords = ["best_floor", "daily"];

        // Low enough to have levels to gain.
        var hero = Profile.Data.GetClass(result.ClassId!);
        (hero.Level, hero.Xp) = (12, 300);
        game.UI.ShowResults(result, onContinue: null);
    }

    /// <summary>Over before it has begun.</summary>
    [Screen("results-short", GameState.Run)]
    private static void Short(VeteranGame game) => game.UI.ShowResults(
        new RunResult { Abandoned = true, ClassId = game.Run.Config.ClassId, BiomeId = "crypts", Act = 1, GlobalFloorReached = 1, Seconds = 42f },
        onContinue: null);

    /// <summary>One of each kind.</summary>
    [Screen("rewards", GameState.Hub)]
    private static void Rewards(VeteranGame game) => game.UI.ShowRewards(null,
    [
        RewardDef.Gold(1_284_500), RewardDef.Gems(12_480), RewardDef.Shards(98_765), RewardDef.Sigils(1), RewardDef.PassXp(250),
        RewardDef.Item(ContentDB.Items.All.MaxBy(item => CoreText.Name(item).Length)!.Id), RewardDef.Gear(Rarity.Legendary, 3),
        RewardDef.Skin(ContentDB.Skins.All.MaxBy(skin => CoreText.Name(skin).Length)!.Id),
        RewardDef.Pet(ContentDB.Pets.All.MaxBy(pet => CoreText.Name(pet).Length)!.Id),
        RewardDef.Chest(ContentDB.Chests.All.MaxBy(chest => CoreText.Name(chest).Length)!.Id, 2),
        RewardDef.UnlockClass(ContentDB.Classes.All.MaxBy(hero => CoreText.Name(hero).Length)!.Id),
    ]);

    /// <summary>
    /// Thirty pieces of gear for one popup: i % 6 goes through the rarities 0 to 5 five times,
    /// while the second argument climbs from 0 to 29.
    /// </summary>
    [Screen("rewards-many", GameState.Hub)]
    private static void ManyRewards(VeteranGame game) =>
        game.UI.ShowRewards(CoreText.Name(ContentDB.Chests.All[0]), [.. Enumerable.Range(0, 30).Select(i => RewardDef.Gear((Rarity)(i % 6), i))]);

    /// <summary>
    /// Items takes every fifth definition, at most 50. Select comes after Take, so Found gets the
    /// position in the shortened list: the definition at 10 arrives with index 2. MadeRoom takes
    /// the first three items that are not special.
    /// </summary>
    private static RunResult Long(VeteranGame game) => new()
    {
        ClassId = game.Run.Config.ClassId,
        BiomeId = ContentDB.Biomes.All.MaxBy(biome => CoreText.Name(biome).Length)!.Id,
        Mode = RunMode.Daily,
        GloomTier = 10,
        Act = 7,
        GlobalFloorReached = 27,
        Kills = 12_847,
        EliteKills = 163,
        BossKills = 9,
        Seconds = 8_345f,
        GoldEarned = 123_456,
        GoldKept = 61_728,
        ShardsKept = 2_345,
        GemsEarned = 78,
        XpGained = 184_500,
        LevelsGained = 3,
        DailyScore = 1_284_500,
        SecretMinisSlain = 3,
        Items = [.. ContentDB.Items.All.Where((_, index) => index % 5 == 0).Take(50).Select(Found)],
        MadeRoom = [.. ContentDB.Items.All.Where(static item => !ItemMath.IsSpecial(item)).Take(3).Select(static item => Lost(item))],
    };

    /// <summary>
    /// Its uid lies above those of Found, which end at 9,047 for the 50 items that Long takes.
    /// </summary>
    private static ItemInstance Lost(ItemDef item) => new() { Uid = 10_000, DefId = item.Id, Rarity = Rarity.Rare, ItemLevel = 12, Upgrade = 3 };

    /// <summary>
    /// The remainders mix the cases and give the same list each time. Index 15, for example, has
    /// uid 9,015, upgrade 5 and the mark for new, and rarity 3 unless its definition fixes the
    /// rarity.
    /// </summary>
    private static ItemInstance Found(ItemDef item, int index) => new()
    {
        // What has a uid that the profile does not know has become shards, since the bag was full.
        Uid = index % 8 == 7 ? 9_000 + index : 0,
        DefId = item.Id,
        Rarity = item.FixedRarity ? item.Rarity : (Rarity)(index % 6),
        ItemLevel = 47,
        Upgrade = index % 10,
        IsNew = index % 3 == 0,
    };
}
