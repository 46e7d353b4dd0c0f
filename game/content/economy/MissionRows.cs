/*
 * Fills ContentDB.Missions with the daily and weekly missions and their English texts. Register
 * lists the rows through Daily and Weekly, which fix the period and pass the rest to Mission,
 * where the definition is built and added. It ends by calling AddTexts, which stores a name and
 * description under each id. Rows and texts are joined by that id alone, so a new mission needs a
 * line in both places. Counter names come from MissionType and reward makers from RewardDef.
 */
#nullable enable

using static Veyldrift.Data.MissionType;
using static Veyldrift.Data.RewardDef;

namespace Veyldrift.Data;

internal static class MissionRows
{
    /// <summary>
    /// The period comes from the method called, not from the "d_" or "w_" in the id. The number at
    /// the end of an id repeats the target, as in d_slay_60, but nothing derives one from the
    /// other, so they have to be kept in step by hand.
    /// </summary>
    public static void Register()
    {
        //    id              counts          target tag       xp  weight rewards
        Daily("d_slay_60",    KillEnemies,       60, null,     25,  1.0f, Gold(100));
        // A harder form of the row above on the same counter: twice the target for 35 xp instead
        // of 25, and gems on top of the gold.
        Daily("d_slay_120",   KillEnemies,      120, null,     35,  1.0f, Gold(170), Gems(5));
        Daily("d_elites_3",   KillElites,         3, null,     30,  1.0f, Gold(130));
        Daily("d_boss_1",     KillBosses,         1, null,     40,  1.0f, Gems(10));
        Daily("d_rooms_15",   ClearRooms,        15, null,     25,  1.0f, Gold(120));
        Daily("d_floors_3",   ClearFloors,        3, null,     30,  1.0f, Gold(130));
        Daily("d_run_1",      CompleteRuns,       1, null,     25,  1.0f, Gold(100));
        Daily("d_chests_3",   OpenChests,         3, null,     25,  1.0f, Shards(30));
        Daily("d_skill_15",   UseSkill,          15, null,     20,  1.0f, Gold(100));
        Daily("d_gold_800",   CollectGold,      800, null,     25,  1.0f, Shards(30));
        Daily("d_upgrade_2",  UpgradeGear,        2, null,     25,  1.0f, Shards(40));
        Daily("d_salvage_5",  SalvageItems,       5, null,     20,  1.0f, Gold(100));
        Daily("d_potion_3",   UsePotions,         3, null,     20,  1.0f, Gold(80));
        // The target is the floor to reach, not a number of floors cleared, which is what
        // ClearFloors counts. With four floors to an act, 4 is the last floor of Act 1.
        Daily("d_reach_4",    ReachFloor,         4, null,     30,  1.0f, Gold(130));
        Daily("d_nohit_3",    NoHitRoom,          3, null,     30,  1.0f, Gold(130));
        // Floor 6 is four floors of Act 1 plus two, hence "floor 2 of Act 2" in its text. From
        // here on the daily rows weigh less than 1.
        Daily("d_reach_6",    ReachFloor,         6, null,     35,  0.6f, Gems(8));
        Daily("d_deflect_15", DeflectBullets,    15, null,     25,  0.6f, Gold(120));
        Daily("d_secret_1",   FindSecrets,        1, null,     30,  0.5f, Gems(8));
        // Has the counter and target of d_potion_3, but the "flask" tag lets only drinks from the
        // Hearth Flask count.
        Daily("d_flask_3",    UsePotions,         3, "flask",  20,  0.6f, Shards(25));
        // The tag is a biome, so kills made elsewhere add nothing. The next row does the same for
        // the sewers.
        Daily("d_crypts_40",  KillEnemies,       40, "crypts", 25,  0.7f, Gold(120));
        Daily("d_sewers_40",  KillEnemies,       40, "sewers", 25,  0.7f, Gold(120));
        // For PlayClass the tag names the hero's class. The three class rows weigh 0.5 each, so
        // together they weigh 1.5, not 3.
        Daily("d_knight_1",   PlayClass,          1, "knight", 20,  0.5f, Gold(100));
        Daily("d_ranger_1",   PlayClass,          1, "ranger", 20,  0.5f, Gold(100));
        Daily("d_witch_1",    PlayClass,          1, "witch",  20,  0.5f, Gold(100));
        Daily("d_daily_1",    DailyChallenge,     1, null,     30,  0.6f, Gems(10));

        //     id               counts          target tag           xp  weight rewards
        Weekly("w_slay_800",    KillEnemies,      800, null,        120,  1.0f, Gems(30), Gold(700));
        Weekly("w_elites_25",   KillElites,        25, null,        120,  1.0f, Gems(30));
        // A reward is a reference by id: "gold" here means the chest of that id in ChestRows, not
        // the currency. The count is left out and so is 1.
        Weekly("w_bosses_5",    KillBosses,         5, null,        150,  1.0f, Chest("gold"));
        Weekly("w_runs_8",      CompleteRuns,       8, null,        150,  1.0f, Gems(40));
        Weekly("w_floors_20",   ClearFloors,       20, null,        120,  1.0f, Gold(1000));
        Weekly("w_rooms_100",   ClearRooms,       100, null,        120,  1.0f, Chest("iron"));
        Weekly("w_chests_20",   OpenChests,        20, null,        100,  1.0f, Shards(200));
        Weekly("w_upgrade_10",  UpgradeGear,       10, null,        100,  1.0f, Shards(250));
        Weekly("w_secrets_5",   FindSecrets,        5, null,        150,  1.0f, Gems(40));
        // Floor 9 follows the eight floors of Acts 1 and 2, so it is the first floor of Act 3.
        Weekly("w_reach_9",     ReachFloor,         9, null,        150,  1.0f, Chest("iron"), Gems(30));
        Weekly("w_nohit_25",    NoHitRoom,         25, null,        120,  1.0f, Gems(35));
        Weekly("w_gold_10000",  CollectGold,    10000, null,        100,  1.0f, Shards(250));
        Weekly("w_levelup_3",   LevelUp,            3, null,        120,  1.0f, Gold(800));
        Weekly("w_skill_150",   UseSkill,         150, null,        100,  1.0f, Gold(800));
        // Needs a single run, but the "win" tag shuts out the lost ones that w_runs_8 accepts. It
        // has the highest xp of the table, 200.
        Weekly("w_win_1",       CompleteRuns,       1, "win",       200,  0.6f, Chest("gold"), Gems(50));
        Weekly("w_daily_3",     DailyChallenge,     3, null,        150,  0.7f, Gems(50));
        // These two rows ask for one named boss, while w_bosses_5 has no tag. Their tags are the
        // ones used by the achievements osric and rotfather.
        Weekly("w_osric_1",     KillBosses,         1, "osric",     100,  0.5f, Gems(30));
        Weekly("w_rotfather_1", KillBosses,         1, "rotfather", 100,  0.5f, Gems(30));

        AddTexts();
    }

    /// <summary>
    /// Keeps the order of the rows, dailies first, which makes a missing line easy to spot: there
    /// are 25 dailies and 18 weeklies.
    /// </summary>
    private static void AddTexts()
    {
        // The number in the description is typed in, not read from the row, so a new target must
        // be written here too.
        Text("d_slay_60",     "Clearing the Way",          "Slay 60 enemies.");
        Text("d_slay_120",    "No Rest for the Dead",      "Slay 120 enemies.");
        Text("d_elites_3",    "Worthy Foes",               "Slay 3 elites or mini-bosses.");
        Text("d_boss_1",      "One Throne Fewer",          "Defeat an act lord.");
        Text("d_rooms_15",    "Room by Room",              "Clear 15 rooms.");
        Text("d_floors_3",    "Further Down",              "Clear 3 floors.");
        Text("d_run_1",       "Once More",                 "Finish a run, won or lost.");
        Text("d_chests_3",    "Creaking Lids",             "Open 3 chests.");
        Text("d_skill_15",    "A Show of Skill",           "Use your class skill 15 times.");
        Text("d_gold_800",    "Heavy Pockets",             "Collect 800 gold in runs.");
        Text("d_upgrade_2",   "Hammer and Heat",           "Upgrade gear twice.");
        Text("d_salvage_5",   "Spare Parts",               "Salvage 5 pieces of gear.");
        Text("d_potion_3",    "Bottoms Up",                "Drink 3 potions.");
        // Gives the floor number as a place the player knows. The wording depends on four floors
        // to an act and would be wrong if that changed.
        Text("d_reach_4",     "To the Lord's Door",        "Reach the lord of Act 1 in a run.");
        Text("d_nohit_3",     "Not a Scratch",             "Clear 3 rooms without being hit.");
        Text("d_reach_6",     "Deeper Still",              "Reach floor 2 of Act 2 in a run.");
        Text("d_deflect_15",  "Return to Sender",          "Deflect 15 enemy bolts.");
        Text("d_secret_1",    "A Loose Stone",             "Find a secret.");
        Text("d_flask_3",     "To the Last Drop",          "Drink from the Hearth Flask 3 times.");
        Text("d_crypts_40",   "Grave Business",            "Slay 40 enemies in the Sunken Crypts.");
        Text("d_sewers_40",   "Down the Drain",            "Slay 40 enemies in the Plague Sewers.");
        Text("d_knight_1",    "Steel and Ash",             "Finish a run as the Ashen Knight.");
        Text("d_ranger_1",    "String and Feather",        "Finish a run as the Wayward Ranger.");
        Text("d_witch_1",     "Spark and Ember",           "Finish a run as the Ember Witch.");
        Text("d_daily_1",     "The Gravedigger's Wager",   "Finish the Daily Challenge.");
        Text("w_slay_800",    "Quiet Graves",              "Slay 800 enemies.");
        Text("w_elites_25",   "Trophies for the Wall",     "Slay 25 elites or mini-bosses.");
        Text("w_bosses_5",    "Five Empty Thrones",        "Defeat 5 act lords.");
        Text("w_runs_8",      "A Habit of Dying",          "Finish 8 runs, won or lost.");
        Text("w_floors_20",   "The Long Stair",            "Clear 20 floors.");
        Text("w_rooms_100",   "A Hundred Doors",           "Clear 100 rooms.");
        Text("w_chests_20",   "Twenty Locks",              "Open 20 chests.");
        Text("w_upgrade_10",  "The Smith's Best Customer", "Upgrade gear 10 times.");
        Text("w_secrets_5",   "The Walls Are Hollow",      "Find 5 secrets. Hidden rooms count each time.");
        Text("w_reach_9",     "The Third Act",             "Reach floor 1 of Act 3 in a run.");
        Text("w_nohit_25",    "Like a Ghost",              "Clear 25 rooms without being hit.");
        Text("w_gold_10000",  "A Dragon's Envy",           "Collect 10,000 gold in runs.");
        Text("w_levelup_3",   "A Brighter Flame",          "Gain 3 hero levels.");
        Text("w_skill_150",   "Practice Makes Perfect",    "Use your class skill 150 times.");
        Text("w_win_1",       "See the Dawn",              "Win a run.");
        Text("w_daily_3",     "Three Fresh Graves",        "Finish 3 Daily Challenges.");
        Text("w_osric_1",     "The King Is Dead",          "Defeat King Osric.");
        Text("w_rotfather_1", "Bad Blood",                 "Defeat the Rotfather.");
    }

    /// <summary>
    /// Sets the period and collects the rewards into an array, so that a row can end with one
    /// reward or several.
    /// </summary>
    private static void Daily(string id, MissionType counts, long target, string? tag, int xp, float weight, params RewardDef[] rewards) =>
        Mission(MissionPeriod.Daily, id, counts, target, tag, xp, weight, rewards);

    private static void Weekly(string id, MissionType counts, long target, string? tag, int xp, float weight, params RewardDef[] rewards) =>
        Mission(MissionPeriod.Weekly, id, counts, target, tag, xp, weight, rewards);

    /// <summary>
    /// The one place where a mission is built. It takes the rewards as a plain array, since Daily
    /// and Weekly have already gathered them.
    /// </summary>
    private static void Mission(
        MissionPeriod period, string id, MissionType counts, long target, string? tag, int xp, float weight, RewardDef[] rewards) =>
        ContentDB.Missions.Add(new()
        {
            Id = id,
            Period = period,
            Type = counts,
            Target = target,
            Param = tag,
            PassXp = xp,
            Weight = weight,
            Rewards = rewards,
        });

    /// <summary>
    /// Stores into the missions' own table, apart from the achievements, whose file has a helper of
    /// the same name.
    /// </summary>
    private static void Text(string id, string name, string desc) => ContentDB.Missions.Text(id, name, desc);
}
