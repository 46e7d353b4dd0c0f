/*
 * Listens to the game's events and boils them down to signals: a mission type, an amount and up to
 * four tags that a goal's parameter may name. The constructor does the wiring, the handlers choose
 * types and tags, and all of it leaves through Emit, which calls the sinks one after another. The
 * Remote methods lead an online guest's news into the same handlers and helpers as local events.
 * The newest tracker is the Instance until ResetStatics clears it.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Monetization;

/// <summary>Turns what happens in play into signals for missions and achievements. It keeps no progress itself.</summary>
public sealed class ProgressTracker
{
    private const string MiniBoss = "miniboss";
    private const string NoHit = "nohit";
    private const string Win = "win";

    /// <summary>
    /// Looked up by the enum's number, so a tag is right only while the members count up from 0
    /// without gaps. A new member needs no change here.
    /// </summary>
    private static readonly string[] s_RoomTags = LowerNames<RoomType>();
    private static readonly string[] s_ModeTags = LowerNames<RunMode>();

    /// <summary>What gold is spent on at the stands of a run.</summary>
    private static readonly string[] s_ShopReasons = ["shop", "run_shop", "shop_item"];

    private readonly List<IProgressSink> m_Sinks = new(4);

    public ProgressTracker()
    {
        Instance = this;
        EventBus.Subscribe<EnemyKilledEvent>(OnEnemyKilled);
        EventBus.Subscribe<BossDefeatedEvent>(OnBossDefeated);
        EventBus.Subscribe<RoomClearedEvent>(OnRoomCleared);
        EventBus.Subscribe<FloorClearedEvent>(notice => Emit(MissionType.ClearFloors, 1, notice.BiomeId, Class));
        // GlobalFloor counts from 0 and goals count from 1, so floor 0 is reported as 1. Without
        // the addition Emit would drop the first floor as an amount below 1.
        EventBus.Subscribe<FloorStartedEvent>(notice => ReachFloor(notice.GlobalFloor + 1, notice.BiomeId, Class));
        EventBus.Subscribe<RunEndedEvent>(notice => OnRunEnded(notice.Result));
        SubscribeOwn<ChestOpenedEvent>(notice => Emit(MissionType.OpenChests, 1, notice.ChestTier, Class, Biome));
        SubscribeOwn<SkillUsedEvent>(notice => Emit(MissionType.UseSkill, 1, notice.Skill.Id, Class, Biome));
        SubscribeOwn<LootPickedEvent>(OnLootPicked);
        EventBus.Subscribe<ItemUpgradedEvent>(OnItemUpgraded);
        EventBus.Subscribe<ItemSalvagedEvent>(_ => Emit(MissionType.SalvageItems, 1));
        EventBus.Subscribe<SecretFoundEvent>(notice => Emit(MissionType.FindSecrets, 1, notice.SecretId, Class, Biome));
        SubscribeOwn<PotionUsedEvent>(notice => Emit(MissionType.UsePotions, 1, notice.Potion.Id, Class));
        // A plain potion goal does not count a flask, because requiresParam makes Matches fail on
        // an empty parameter. A goal that names "flask" or the current class does.
        SubscribeOwn<FlaskUsedEvent>(_ => Emit(MissionType.UsePotions, 1, "flask", Class, requiresParam: true));
        SubscribeOwn<BulletDeflectedEvent>(_ => Emit(MissionType.DeflectBullets, 1, Class, Biome));
        EventBus.Subscribe<LevelUpEvent>(notice => Emit(MissionType.LevelUp, 1, notice.ClassId));
        EventBus.Subscribe<CurrencyChangedEvent>(OnCurrencyChanged);
    }

    public static ProgressTracker? Instance { get; private set; }

    private static string? Class => Mz.CurrentClassId;

    private static string? Biome => RunRef.Current?.BiomeId;

    /// <summary>Sinks hear of everything in the order in which they were added.</summary>
    public void AddSink(IProgressSink sink)
    {
        if (!m_Sinks.Contains(sink))
            m_Sinks.Add(sink);
    }

    public void EmitChestOpened(string chestId) => Emit(MissionType.OpenChests, 1, chestId, Class);

    public void EmitStorePurchase(string kind, string? id) => Emit(MissionType.BuySomething, 1, kind, id);

    // What the online guest takes part in happens in the host's game.

    public void RemoteBossDefeated(BossDef boss, bool noHit) => OnBossDefeated(new BossDefeatedEvent(boss, 0f, noHit));

    /// <summary>
    /// The 0 and 0f only fill fields of the event that OnRoomCleared does not read.
    /// </summary>
    public void RemoteRoomCleared(RoomType type, bool noHit) => OnRoomCleared(new RoomClearedEvent(type, 0, noHit, 0f));

    public void RemoteFloorCleared(string biomeId) => Emit(MissionType.ClearFloors, 1, biomeId, Class);

    public void RemoteFloorStarted(int globalFloor, string biomeId) => ReachFloor(globalFloor + 1, biomeId, Class);

    internal static void ResetStatics() => Instance = null;

    /// <summary>For what one hero does. The online guest's deeds count in its own profile, of which its own game takes care.</summary>
    private static void SubscribeOwn<T>(Action<T> handler) where T : struct, IHeroEvent => EventBus.Subscribe<T>(notice =>
    {
        if (!Party.IsGuest(notice.Player))
            handler(notice);
    });

    private static string[] LowerNames<T>() where T : struct, Enum => [.. Enum.GetNames<T>().Select(name => name.ToLowerInvariant())];

    private void Emit(
        MissionType type, long amount, string? tag0 = null, string? tag1 = null, string? tag2 = null, string? tag3 = null,
        bool isMax = false, bool requiresParam = false)
    {
        // Signals that are not best values are added up, so a negative amount would take progress
        // away and a zero would wake the sinks for nothing.
        if (amount < 1)
            return;

        // Held until the method returns, so it spans the calls to all sinks.
        using var host = Party.ActUnheard();
        var signal = new ProgressSignal(type, amount, tag0, tag1, tag2, tag3, isMax, requiresParam);
        foreach (var sink in m_Sinks)
        {
            // The try sits inside the loop so that a failing sink is logged and those after it
            // still get the signal. A sink must not add another one from here, as a changed list
            // breaks the loop.
            try
            {
                sink.OnProgress(signal);
            }
            catch (Exception exception)
            {
                Log.Error($"[Monetization] progress sink failed: {exception}");
            }
        }
    }

    /// <summary>
    /// Sent as a best value: floors 3, 7 and then 5 leave the progress at 7, not 15.
    /// </summary>
    private void ReachFloor(int floor, string? biomeId, string? classId) => Emit(MissionType.ReachFloor, floor, biomeId, classId, isMax: true);

    /// <summary>Bosses count when they are defeated, not here.</summary>
    private void OnEnemyKilled(EnemyKilledEvent notice)
    {
        if (notice.IsBoss || notice.Boss is not null)
            return;

        // An elite gives two signals. It moves a plain kill goal, a kill goal that names "elite",
        // and through the second signal the goals for elites.
        Emit(MissionType.KillEnemies, 1, notice.Def?.Id, Class, Biome, notice.IsElite ? "elite" : null);
        if (notice.IsElite)
            Emit(MissionType.KillElites, 1, notice.Def?.Id, Class, Biome);
    }

    private void OnBossDefeated(BossDefeatedEvent notice)
    {
        var boss = notice.Boss;
        if (boss.IsSecret)
            CountFirstSecretKill(boss.Id);

        // A boss without a biome of its own takes that of the current run.
        string? biome = string.IsNullOrEmpty(boss.BiomeId) ? Biome : boss.BiomeId;
        if (boss.IsMiniBoss)
        {
            // A mini boss moves a boss goal only if that goal names its id or "miniboss"; plain
            // boss goals wait for a full boss. It counts as an elite as well, this time without
            // requiring a parameter.
            Emit(MissionType.KillBosses, 1, boss.Id, MiniBoss, requiresParam: true);
            Emit(MissionType.KillElites, 1, boss.Id, Class, biome, MiniBoss);
        }
        else
        {
            Emit(MissionType.KillBosses, 1, boss.Id, Class, biome, notice.NoHit ? NoHit : null);
        }
    }

    /// <summary>Each secret boss counts once a profile.</summary>
    private void CountFirstSecretKill(string bossId)
    {
        // The flag carries the boss id, and the signal goes out only if SetFlag returns true.
        // Without a loaded profile there is nowhere to note the kill, so it is not counted either.
        if (!Profile.IsLoaded || !Profile.Data.SetFlag("secret.slain." + bossId))
            return;

        Profile.MarkDirty();
        // Comes on top of the usual signals of OnBossDefeated. Requiring the parameter keeps this
        // kill from counting twice in a plain boss goal.
        Emit(MissionType.KillBosses, 1, "secretmini_first", requiresParam: true);
    }

    private void OnRoomCleared(RoomClearedEvent notice)
    {
        // A number outside the table gives null, a tag that matches no parameter; the room still
        // counts for goals without one.
        string? room = s_RoomTags.ElementAtOrDefault((int)notice.Type);
        Emit(MissionType.ClearRooms, 1, room, Class, Biome);
        if (notice.NoHit)
            Emit(MissionType.NoHitRoom, 1, room, Class, Biome);
    }

    private void OnRunEnded(RunResult result)
    {
        // Floors that were started before the run was abandoned have already been reported by
        // ReachFloor.
        if (result.Abandoned)
            return;

        // A lost run still counts as completed, but without the "win" tag. The tutorial never gets
        // the tag, even when won.
        string? win = result.Won && result.Mode != RunMode.Tutorial ? Win : null;
        string? mode = s_ModeTags.ElementAtOrDefault((int)result.Mode);
        Emit(MissionType.CompleteRuns, 1, result.ClassId, win, result.BiomeId, mode);
        Emit(MissionType.PlayClass, 1, result.ClassId, win, result.BiomeId, mode);
        if (result.Mode == RunMode.Daily)
            Emit(MissionType.DailyChallenge, 1, result.ClassId, win);
        // As a best value this cannot add to what the floor starts reported; it only lifts
        // progress that is lower.
        ReachFloor(result.GlobalFloorReached, result.BiomeId, result.ClassId);
    }

    private void OnLootPicked(LootPickedEvent notice)
    {
        if (notice.Kind == LootKind.Gold)
            Emit(MissionType.CollectGold, notice.Amount, Class, Biome);
    }

    private void OnItemUpgraded(ItemUpgradedEvent notice)
    {
        // Every attempt counts as forging, only a successful one as an upgrade.
        Emit(MissionType.CraftOrForge, 1);
        if (notice.Success)
            Emit(MissionType.UpgradeGear, 1);
    }

    private void OnCurrencyChanged(CurrencyChangedEvent notice)
    {
        // One purchase counts once, whatever it cost. The three reasons all go out as "run_shop",
        // so one goal parameter covers them.
        if (notice.Delta < 0 && s_ShopReasons.Contains(notice.Reason))
            Emit(MissionType.BuySomething, 1, "run_shop", notice.Currency);
    }
}
