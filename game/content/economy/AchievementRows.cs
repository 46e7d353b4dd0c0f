/*
 * Fills ContentDB.Achievements with the game's achievements and their English texts. Register
 * writes one row per achievement through Shown or Hidden, which differ only in the flag they hand
 * to Achievement, where the definition is built and added. A second block then gives each id its
 * name and description through Text. The id is the only link between a row and its text, so the
 * two must match letter for letter. Counter names such as KillEnemies come from MissionType and
 * reward makers such as Gems from RewardDef, both through the static usings.
 */
#nullable enable

using static Veyldrift.Data.MissionType;
using static Veyldrift.Data.RewardDef;

namespace Veyldrift.Data;

internal static class AchievementRows
{
    /// <summary>
    /// Adds 48 rows and then 48 texts in the same order, so the two blocks can be checked side by
    /// side. A new achievement needs a line in both.
    /// </summary>
    public static void Register()
    {
        //     id                    counts          target  tag                  rewards
        Shown ("first_blood",        KillEnemies,         1, null,                Gems(10));
        Shown ("slayer_1000",        KillEnemies,      1000, null,                Gems(30));
        // Rewards are a params list, so a row may name several; this one becomes an array of two,
        // 100 gems and a skin.
        Shown ("slayer_10000",       KillEnemies,     10000, null,                Gems(100), Skin("skin_berserker_bloodied"));
        // The tag narrows the counter: a kill must carry "sewers" to count, so the target of 300
        // is far harder to reach than 300 kills anywhere.
        Shown ("pest_control",       KillEnemies,       300, "sewers",            Gems(25));
        Shown ("elite_hunter",       KillElites,        100, null,                Gems(50));
        // Without a tag this row is not tied to one boss, unlike the named rows below, so a single
        // kill can advance both this row and the boss's own.
        Shown ("first_boss",         KillBosses,          1, null,                Gems(20), Pet("pet_ember_hound"));
        // From here to malgrave there is one row per named boss, with the boss's tag doubling as
        // the achievement's id. The gems rise in pairs along the list, from 25 for osric and
        // rotfather to 60 for abyssal_matriarch and malgrave.
        Shown ("osric",              KillBosses,          1, "osric",             Gems(25));
        Shown ("rotfather",          KillBosses,          1, "rotfather",         Gems(25));
        Shown ("blightroot",         KillBosses,          1, "blightroot",        Gems(30));
        Shown ("pale_widow",         KillBosses,          1, "pale_widow",        Gems(30));
        Shown ("vharzul",            KillBosses,          1, "vharzul",           Gems(40));
        Shown ("caedric",            KillBosses,          1, "caedric",           Gems(40));
        Shown ("drowned_maw",        KillBosses,          1, "drowned_maw",       Gems(45));
        Shown ("auriel",             KillBosses,          1, "auriel",            Gems(45));
        Shown ("pyre_colossus",      KillBosses,          1, "pyre_colossus",     Gems(50));
        Shown ("rose_queen",         KillBosses,          1, "rose_queen",        Gems(50));
        Shown ("zahrak",             KillBosses,          1, "zahrak",            Gems(55));
        Shown ("velkas",             KillBosses,          1, "velkas",            Gems(55));
        Shown ("abyssal_matriarch",  KillBosses,          1, "abyssal_matriarch", Gems(60));
        Shown ("malgrave",           KillBosses,          1, "malgrave",          Gems(60));
        // Uses the same counter and target as the bosses above, but is registered as hidden and
        // adds a skin to the gems.
        Hidden("nhalgor",            KillBosses,          1, "nhalgor",           Gems(100), Skin("skin_knight_wyrmslayer"));
        // Here the tag describes how the fight went rather than who was fought, so the row fits
        // more than one boss.
        Hidden("untouchable",        KillBosses,          1, "nohit",             Gems(60));
        // The "win" tag separates this from veteran below: both count CompleteRuns, but veteran
        // has no tag and so takes lost runs too.
        Shown ("first_light",        CompleteRuns,        1, "win",               Gems(50), Chest("gold"));
        Shown ("veteran",            CompleteRuns,       50, null,                Gems(50));
        // For ReachFloor the target is a floor number, not a tally. The mission texts put floor 4
        // at the lord of Act 1 and floor 9 at the start of Act 3, which makes four floors to an
        // act and 12 the lord of Act 3.
        Shown ("deep_delver",        ReachFloor,         12, null,                Gems(50));
        // By the same count of four floors to an act, 28 floors fill seven acts, and 29 is the
        // first floor after them.
        Hidden("into_the_hollow",    ReachFloor,         29, null,                Gems(75));
        Shown ("floor_sweeper",      ClearFloors,       100, null,                Gems(40));
        Shown ("chest_hoarder",      OpenChests,        100, null,                Gems(40));
        Shown ("secret_seeker",      FindSecrets,        10, null,                Gems(40));
        Hidden("beaked_mask",        FindSecrets,         1, "beaked_mask",       Gems(50));
        // The only row that pays no currency: its single reward is the skin.
        Hidden("secret_keeper",      FindSecrets,        40, null,                Skin("skin_stalker_veyl_touched"));
        Shown ("deflector",          DeflectBullets,    500, null,                Gems(40));
        Shown ("smith",              UpgradeGear,        50, null,                Gems(40));
        Shown ("scrapper",           SalvageItems,      200, null,                Gems(30));
        Shown ("alchemist",          UsePotions,        100, null,                Gems(30));
        Shown ("hoarder",            CollectGold,    100000, null,                Gems(50));
        Shown ("seasoned",           LevelUp,            10, null,                Gems(30));
        Shown ("ascended",           LevelUp,            30, null,                Gems(100), Skin("skin_witch_frostbound"));
        Shown ("daily_devotee",      DailyChallenge,     10, null,                Gems(50));
        Shown ("flawless",           NoHitRoom,         200, null,                Gems(50));
        Shown ("skill_adept",        UseSkill,         1000, null,                Gems(40));
        // The id carries a "secret_" prefix that the tag lacks, so here the two differ. Progress
        // is matched on the tag, "old_gullet", while the text and the platform key follow the id.
        Hidden("secret_old_gullet",  KillBosses,          1, "old_gullet",        Gems(30));
        Hidden("secret_unblinking",  KillBosses,          1, "unblinking",        Gems(30));
        Hidden("secret_stillborn",   KillBosses,          1, "stillborn",         Gems(35));
        Hidden("secret_mother_hush", KillBosses,          1, "mother_hush",       Gems(40));
        Hidden("secret_tithe_taker", KillBosses,          1, "tithe_taker",       Gems(45));
        // The row holds just a count of five and a tag, so nothing here tells one hunter from
        // another. That each hunter counts once, as the text promises, depends on how progress is
        // reported under this tag.
        Hidden("hunters_hunted",     KillBosses,          5, "secretmini_first",  Gems(100), Chest("gold"));
        Hidden("reaper",             KillBosses,          1, "veyl_reaper",       Gems(60));

        // Numbers in the descriptions are typed by hand and not taken from the rows. Changing a
        // target, say 1000 for slayer_1000, means changing "1,000" here as well.
        Text("first_blood",        "First Blood",             "Slay your first enemy.");
        Text("slayer_1000",        "Slayer",                  "Slay 1,000 enemies.");
        Text("slayer_10000",       "The Dead Know Your Name", "Slay 10,000 enemies.");
        // The description spells out the tag for the player: "sewers" in the row is the Plague
        // Sewers here. A changed tag needs a changed text.
        Text("pest_control",       "Pest Control",            "Slay 300 enemies in the Plague Sewers.");
        Text("elite_hunter",       "Elite Hunter",            "Slay 100 elites or mini-bosses.");
        Text("first_boss",         "Lordslayer",              "Defeat your first act lord.");
        Text("osric",              "Kneel No More",           "Defeat King Osric.");
        Text("rotfather",          "Fatherless",              "Defeat the Rotfather.");
        Text("blightroot",         "Root and Branch",         "Defeat Mother Blightroot.");
        Text("pale_widow",         "Till Death Do Us Part",   "Defeat the Pale Widow.");
        Text("vharzul",            "A Cold Forge",            "Defeat Vharzul.");
        Text("caedric",            "An Oath Repaid",          "Defeat Sir Caedric.");
        Text("drowned_maw",        "Hard to Swallow",         "Defeat the Drowned Maw.");
        Text("auriel",             "Blind Faith",             "Defeat Auriel.");
        Text("pyre_colossus",      "Broken Glass",            "Defeat the Pyre Colossus.");
        Text("rose_queen",         "Deadheading",             "Defeat Queen Isaure.");
        Text("zahrak",             "Sand in the Crown",       "Defeat Zahrak.");
        Text("velkas",             "The Calm After",          "Defeat Velkas.");
        Text("abyssal_matriarch",  "Low Tide",                "Defeat the Abyssal Matriarch.");
        Text("malgrave",           "The Regent Steps Down",   "Defeat Malgrave.");
        Text("nhalgor",            "The Last Ember",          "Defeat Nhal'Gor.");
        Text("untouchable",        "Untouchable",             "Defeat an act lord without being hit.");
        Text("first_light",        "First Light",             "Win a run.");
        Text("veteran",            "Old Ashes",               "Finish 50 runs, won or lost.");
        // Describes floor 12 by its place in the run, so it holds only while an act has four
        // floors.
        Text("deep_delver",        "Deep Delver",             "Reach the lord of Act 3 in a run.");
        Text("into_the_hollow",    "Into the Hollow",         "Set foot in the Hollow Crown.");
        Text("floor_sweeper",      "Floor Sweeper",           "Clear 100 floors.");
        Text("chest_hoarder",      "Chest Hoarder",           "Open 100 chests.");
        Text("secret_seeker",      "Secret Seeker",           "Find 10 secrets. Hidden rooms count each time.");
        Text("beaked_mask",        "The Doctor Is In",        "Find the Beaked Mask.");
        Text("secret_keeper",      "Secret Keeper",           "Find 40 secrets. Hidden rooms count each time.");
        Text("deflector",          "Not Today",               "Deflect 500 enemy bolts.");
        Text("smith",              "Friend of the Anvil",     "Upgrade gear 50 times.");
        Text("scrapper",           "Scrapper",                "Salvage 200 pieces of gear.");
        Text("alchemist",          "Iron Stomach",            "Drink 100 potions.");
        Text("hoarder",            "Weight in Gold",          "Collect 100,000 gold.");
        Text("seasoned",           "Seasoned",                "Reach level 10 with any hero.");
        Text("ascended",           "Ascended",                "Reach level 30 with any hero.");
        Text("daily_devotee",      "Daily Devotee",           "Finish 10 Daily Challenges.");
        Text("flawless",           "Flawless",                "Clear 200 rooms without being hit.");
        Text("skill_adept",        "Second Nature",           "Use class skills 1,000 times.");
        Text("secret_old_gullet",  "Heartburn",               "Defeat Old Gullet.");
        Text("secret_unblinking",  "Staring Contest",         "Defeat the Unblinking.");
        Text("secret_stillborn",   "Let It Rest",             "Defeat the Stillborn.");
        Text("secret_mother_hush", "Leave a Light On",        "Defeat Mother Hush.");
        Text("secret_tithe_taker", "Debt Settled",            "Defeat the Tithe-Taker.");
        Text("hunters_hunted",     "The Hunters, Hunted",     "Slay each of the five hunters once.");
        Text("reaper",             "Not Yet",                 "Defeat the Veyl Reaper.");
    }

    /// <summary>
    /// The params array is made here and passed on as it is; a call that names no reward would
    /// yield an empty array, not null.
    /// </summary>
    private static void Shown(string id, MissionType counts, long target, string? tag, params RewardDef[] rewards) =>
        Achievement(id, counts, target, tag, rewards, hidden: false);

    /// <summary>
    /// Takes the same arguments in the same order as Shown, so a row changes its visibility by
    /// swapping the method name alone.
    /// </summary>
    private static void Hidden(string id, MissionType counts, long target, string? tag, params RewardDef[] rewards) =>
        Achievement(id, counts, target, tag, rewards, hidden: true);

    /// <summary>
    /// Both kinds of row end here, so a property common to all achievements is set once. The
    /// platform key is derived from the id: "first_blood" gives "ach_first_blood", and renaming an
    /// id therefore renames the key too. The icon is the same star for each.
    /// </summary>
    private static void Achievement(string id, MissionType counts, long target, string? tag, RewardDef[] rewards, bool hidden) =>
        ContentDB.Achievements.Add(new()
        {
            Id = id,
            Type = counts,
            Target = target,
            Param = tag,
            Rewards = rewards,
            Hidden = hidden,
            PlatformKey = "ach_" + id,
            IconKey = "ui.icon_star",
        });

    /// <summary>
    /// Shortens the calls above; the texts go to the same table as the rows, but by a separate call
    /// keyed by id.
    /// </summary>
    private static void Text(string id, string name, string desc) => ContentDB.Achievements.Text(id, name, desc);
}
