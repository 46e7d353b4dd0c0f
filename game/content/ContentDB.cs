/*
 * Holds one static table for each kind of definition and fills them all in a fixed order.
 * EnsureInitialized is the way in: the first call runs Fill, which has each Rows class add its own
 * rows, and later calls return at once. In development a content check follows, once the tables
 * are full.
 */
namespace Veyldrift.Data;

/// <summary>Every definition of the game. There are no data files: the rows stand in the "Rows" classes of these folders.</summary>
public static partial class ContentDB
{
    /// <summary>
    /// The text given to each table only labels its log messages, so it may differ from the
    /// property's name, as "SkillNodes" does for Nodes. Rows are found by id, not by this text.
    /// </summary>
    public static Table<WeaponOptionDef>  WeaponOptions { get; } = new("WeaponOptions");
    public static Table<ClassDef>         Classes       { get; } = new("Classes");
    public static Table<SkillDef>         Skills        { get; } = new("Skills");
    public static Table<SkillNodeDef>     Nodes         { get; } = new("SkillNodes");
    public static Table<WeaponDef>        Weapons       { get; } = new("Weapons");
    public static Table<ItemDef>          Items         { get; } = new("Items");
    public static Table<AffixDef>         Affixes       { get; } = new("Affixes");
    public static Table<SetDef>           Sets          { get; } = new("Sets");
    public static Table<PotionDef>        Potions       { get; } = new("Potions");
    public static Table<BlessingDef>      Blessings     { get; } = new("Blessings");
    public static Table<PetDef>           Pets          { get; } = new("Pets");
    public static Table<SkinDef>          Skins         { get; } = new("Skins");
    public static Table<BulletPatternDef> Patterns      { get; } = new("Patterns");
    public static Table<EnemyDef>         Enemies       { get; } = new("Enemies");
    public static Table<BossDef>          Bosses        { get; } = new("Bosses");
    public static Table<BiomeDef>         Biomes        { get; } = new("Biomes");
    public static Table<ChestDef>         Chests        { get; } = new("Chests");
    public static Table<MissionDef>       Missions      { get; } = new("Missions");
    public static Table<AchievementDef>   Achievements  { get; } = new("Achievements");
    public static Table<SeasonDef>        Seasons       { get; } = new("Seasons");
    public static Table<SecretDef>        Secrets       { get; } = new("Secrets");
    public static Table<LoreDef>          Lore          { get; } = new("Lore");

    public static bool IsInitialized { get; private set; }

    /// <summary>Fills the tables, once for the whole process.</summary>
    public static void EnsureInitialized()
    {
        if (IsInitialized)
            return;

        // Set before Fill, so that a call to EnsureInitialized from within the registration
        // returns instead of starting a second fill. While Fill runs, true therefore does not yet
        // mean that the tables are complete.
        IsInitialized = true;
        Fill();
        if (App.IsDevelopment)
            ContentCheck.Report();
    }

    /// <summary>Set pieces follow the other items, and biomes read the finished enemy table.</summary>
    private static void Fill()
    {
        // The order of these calls also fixes the order of rows in a table that several classes
        // add to, and seeded rolls depend on that order.
        PatternRows.Register();
        WeaponOptionRows.Register();
        WeaponRows.Register();
        SignatureTexts.Register();
        SkillRows.Register();
        ClassRows.Register();
        SkillTreeRows.Register();
        StatNames.Register();
        AffixRows.Register();
        ItemRows.Register();
        SetRows.Register();
        PotionRows.Register();
        BlessingRows.Register();
        PetRows.Register();
        SkinRows.Register();
        EnemyRows.Register();
        BossRows.Register();
        // Must stay after the enemies: each biome copies its enemy ids while it is being
        // registered, so an earlier call would leave the pools empty without any error.
        BiomeRows.Register();
        RiftTexts.Register();
        ChestRows.Register();
        MissionRows.Register();
        AchievementRows.Register();
        SeasonRows.Register();
        SecretRows.Register();
        LoreRows.Register();
    }
}
