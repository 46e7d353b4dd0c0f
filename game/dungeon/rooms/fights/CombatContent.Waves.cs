/*
 * Plans the waves of a fight and puts their enemies into the room. PlanWaves fixes the pools and
 * the size of each wave when the doors shut; later TickPause calls SpawnWave with the current
 * index, and SpawnWave passes the scaled size to SpawnGroup. SpawnGroup picks each enemy, decides
 * whether it is an elite and finds it a place through SpawnPoint. Fights without a plan may call
 * SpawnGroup directly, but SpawnWave needs PlanWaves to have run. A count of zero tells the caller
 * that nobody came, so that it can move on.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.Dungeon;

// How many come, who they are and where they appear.
public partial class CombatContent
{
    private const int FewestEnemies = 5;
    private const int MostEnemies = 16;
    private const int FewestInWave = 3;
    private const int MostInWave = 7;
    private const int FloorsInAct = 4;
    private const int LastAct = 8;
    private const int ChampionSize = 14;
    private const float SpawnDistance = 4.5f;
    private const int SpawnMargin = 2;
    private const int SpawnTries = 8;
    /// <summary>
    /// Compared with squared distances, so it stands for a gap of about 1.26 units.
    /// </summary>
    private const float SpawnGapSquared = 1.6f;
    private const float FreeSpawnScore = 99f;

    // For each act: a fight has one wave if its roll lies below the first number, two if below the second, and so on.
    private static readonly float[][] s_WaveOdds =
    [
        [0.45f, 0.9f ],
        [0.25f, 0.75f],
        [0.1f,  0.6f ],
        [0f,    0.45f, 0.9f],
    ];

    private static readonly Color s_ChampionColor = new(1f, 0.78f, 0.35f);

    private readonly List<Vector2> m_Placed = new(16);
    private int[] m_WaveSizes = [];
    private List<EnemyDef>? m_Pool;
    private List<EnemyDef> m_ElitePool = [];
    /// <summary>
    /// Null until first asked; the search through the floor's rooms then runs only once.
    /// </summary>
    private bool? m_IsChampionPack;
    private bool m_ChampionsSent;

    /// <summary>How many waves the fight has. A hunt or a rift ends it earlier.</summary>
    internal int TotalWaves { get; private set; }

    /// <summary>Champions wait in the plain fight that lies deepest in the floor.</summary>
    internal bool IsChampionPack => m_IsChampionPack ??= !IsTutorial && !Floor.IsRift && Floor.Act > 1
        && Floor.Plan.Rooms.Where(IsChampionHost).MaxBy(room => room.Depth) == Plan;

    /// <summary>Sends a wave and returns how many enemies have come.</summary>
    protected int SpawnWave(int index)
    {
        // An index past the end repeats the last size. An empty array would make Clamp throw, as
        // its upper bound would be -1.
        float size = m_WaveSizes[Math.Clamp(index, 0, m_WaveSizes.Length - 1)];
        int spawned = SpawnGroup(Maths.RoundToInt(size * Party.WaveCountFactor), forcedElitesInPack: index == 0 ? 2 : 1);
        if (spawned == 0)
            return 0;

        EventBus.Publish(new WaveStartedEvent(index + 1, TotalWaves));
        Cue.Sfx("sfx.wave", Center, volume: 0.8f);
        return spawned;
    }

    /// <summary>Sends some enemies and returns how many have come.</summary>
    /// <param name="size">How many are wanted.</param>
    /// <param name="forcedElitesInPack">In an elite room, so many of them are elites.</param>
    protected int SpawnGroup(int size, int forcedElitesInPack)
    {
        // Fills the pool for fights that shut the room without planning waves.
        m_Pool ??= EnemyPicker.Pool(Floor.Biome, Floor.GlobalFloor, elites: false);
        if (DRefs.Enemies is not { } enemies || m_Pool.Count == 0)
        {
            DRefs.WarnOnce(
                "noenemies", $"No enemies available for room {Plan.Type} (content or IEnemyService missing): room auto-clears.");
            return 0;
        }

        // Heavy enemies allowed in this group: 1 below floor 4, 2 on floors 4 to 7, 3 from floor
        // 8.
        int heavyLeft = IsTutorial ? 0 : Math.Min(Floor.GlobalFloor / 4, 2) + 1;
        int elitesDue = ElitesDue(forcedElitesInPack);
        float eliteChance = EliteChance();
        var avoid = PlaceOf(Party.Own);
        m_Placed.Clear();

        int spawned = 0;
        for (int i = 0; i < size; i++)
        {
            // The forced elites take the first places of the group, and a failed spawn uses its
            // place up. They leave heavyLeft alone, since PickElite keeps its own count.
            bool isForced = elitesDue-- > 0;
            var enemy = isForced ? PickElite() : EnemyPicker.Pick(m_Pool, Rng, ref heavyLeft, preferWeak: IsTutorial);
            bool isElite = isForced || Rng.Chance(eliteChance);
            if (enemy is not null && Spawn(enemies, enemy, isElite, avoid))
                spawned++;
        }

        return spawned;
    }

    /// <summary>A place away from the point and from the friend, and apart from all others of the group.</summary>
    protected Vector2 SpawnPoint(Vector2 avoid)
    {
        // The score is the squared distance to the nearest enemy already placed. Starting at -1
        // lets the first try replace the centre; if no try reaches the gap, the widest one wins.
        var (best, bestScore) = (Center, -1f);
        for (int attempt = 0; attempt < SpawnTries && bestScore < SpawnGapSquared; attempt++)
        {
            var point = Room.RandomPointAway(Rng, avoid, SpawnDistance, SpawnMargin, avoidToo: Party.Friend.Hero.OrNone()?.Position);
            float score = FreeSpawnScore;
            foreach (var placed in m_Placed)
                score = MathF.Min(score, (placed - point).LengthSquared);
            if (score > bestScore)
                (best, bestScore) = (point, score);
        }

        m_Placed.Add(best);
        return best;
    }

    private static bool IsChampionHost(RoomPlan room) =>
        room is { Type: RoomType.Combat, Hidden: false } && (room.Variant == RoomVariant.Default || EventRooms.IsAmbience(room.Variant))
        && Math.Max(room.Rect.Width, room.Rect.Height) >= ChampionSize;

    /// <summary>
    /// Both ways of sizing give at least one wave, so FallbackToWaves can take a TotalWaves of 0 to
    /// mean that nothing is planned yet.
    /// </summary>
    private void PlanWaves()
    {
        m_Pool = EnemyPicker.Pool(Floor.Biome, Floor.GlobalFloor, elites: false);
        m_ElitePool = IsElitePack ? EnemyPicker.Pool(Floor.Biome, Floor.GlobalFloor, elites: true) : [];
        m_WaveSizes = IsTutorial ? TutorialWaves() : RollWaves();
        m_Wave = 0;
        TotalWaves = m_WaveSizes.Length;
    }

    private int[] TutorialWaves() => Plan.Variant switch
    {
        RoomVariant.TutorialMove or RoomVariant.TutorialDash => [3],
        RoomVariant.TutorialWeapon => [2, 3],
        RoomVariant.TutorialSkill => [3, 4],
        _ => [3, 3],
    };

    private int[] RollWaves()
    {
        int area = Plan.Rect.Width * Plan.Rect.Height;
        // A room of 300 cells adds 1, one of 460 or more adds 3, and one below 180 loses 1.
        float bonus = Maths.Clamp((area - 220) / 80f, 0f, 3f) - (area < 180 ? 1f : 0f);
        int enemies = Maths.RoundToInt(Floor.GlobalFloor * 0.6f + 6f + bonus + Rng.Range(-0.6f, 0.6f));
        enemies = Math.Clamp(enemies + (IsElitePack ? 1 : 0) + (Floor.IsRift ? 1 : 0), FewestEnemies, MostEnemies);

        int waves = RollWaveCount();
        // Keeps waves from being too thin or too crowded; a single wave holds 8 at most. The
        // remainder goes to the earliest waves: 13 enemies in 3 waves become 5, 4 and 4.
        enemies = Math.Clamp(enemies, FewestInWave * waves, MostInWave * waves + 1);
        int[] sizes = new int[waves];
        for (int i = 0; i < waves; i++)
            sizes[i] = enemies / waves + (i < enemies % waves ? 1 : 0);
        return sizes;
    }

    private int RollWaveCount()
    {
        int act = Math.Clamp(Floor.Act > 0 ? Floor.Act : Floor.GlobalFloor / FloorsInAct + 1, 1, LastAct);
        // Acts past the last row share it, and a rift uses the row of the next act. In act 1 a
        // roll of 0.5 passes 0.45 but not 0.9, which gives two waves.
        float[] odds = s_WaveOdds[Math.Min(Floor.IsRift ? act + 1 : act, s_WaveOdds.Length) - 1];
        float roll = Rng.Value();
        int waves = 1 + odds.Count(limit => roll >= limit);
        return IsElitePack ? Math.Max(2, waves) : waves;
    }

    private float EliteChance()
    {
        if (IsTutorial)
            return 0f;

        float chance = EnemyPicker.EliteChance(DRefs.GloomTier, Floor.GlobalFloor);
        return Floor.IsRift ? MathF.Min(chance + 0.1f, 0.3f) : chance;
    }

    /// <summary>
    /// Call it once per group, as it also announces the champions and marks them as sent. On floor
    /// 6 an elite room gets 3 in its first wave and 2 in later ones; champions and the rift's extra
    /// elite belong to the first wave only.
    /// </summary>
    private int ElitesDue(int forcedInPack)
    {
        int due = IsElitePack ? forcedInPack + (Floor.GlobalFloor > 5 ? 1 : 0) : 0;
        if (m_Wave > 0)
            return due;

        if (!m_ChampionsSent && IsChampionPack)
        {
            m_ChampionsSent = true;
            Cue.Toast(Loc.T("ui.dungeon.champion_pack"), color: s_ChampionColor);
            due = Math.Max(due, Floor.Act > 3 ? 3 : 2);
        }

        return Floor.IsRift && !IsTutorial && Plan.Type == RoomType.Combat ? Math.Max(due, 1) : due;
    }

    private EnemyDef? PickElite()
    {
        // With no allowance left, Pick gives heavy and elite tiers a weight of 0, so the limit is
        // lifted here. Outside elite rooms m_ElitePool is empty and champions come from the common
        // pool.
        int heavyLeft = int.MaxValue;
        return EnemyPicker.Pick(m_ElitePool.Count > 0 ? m_ElitePool : m_Pool, Rng, ref heavyLeft, preferWeak: false);
    }

    private bool Spawn(IEnemyService enemies, EnemyDef enemy, bool isElite, Vector2 avoid)
    {
        // CountsForRoom matters most: AliveCounting relies on it to keep the room shut, and
        // Watchdog skips enemies without it.
        var options = new EnemySpawnOptions { Elite = isElite, PlaySpawnFx = true, CountsForRoom = true, DropsLoot = true };
        var at = SpawnPoint(avoid);
        return DRefs.Guard.Ask(enemies, service => service.Spawn(enemy, at, options).Exists(), $"enemy.spawn.{enemy.Id}", neutral: false);
    }
}
