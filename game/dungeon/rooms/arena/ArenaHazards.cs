using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>Directs the hazards that join a boss fight, or an ordinary one: which there are, and when each of them comes.</summary>
public sealed partial class ArenaHazards
{
    private const float FirstSeconds = 2f;
    private const float AfterPhaseSeconds = 2.2f;

    // From this act on, hazards do not wait for the boss's second phase.
    private const int EagerAct = 4;
    private const float EagerAfterSeconds = 18f;

    private readonly IBoss? m_Boss;
    private readonly List<ArenaEvent> m_All = new(4);

    /// <summary>The hazards that take turns.</summary>
    private readonly List<ArenaEvent> m_Periodic = new(3);

    private EdgeCrumbleEvent? m_Edge;
    private Countdown m_Next = new(FirstSeconds);
    private int m_Turn;
    private int m_Phase;
    private float m_FightSeconds;
    private bool m_HasStarted;

    private ArenaHazards(IBoss? boss, FloorInstance floor, RoomPlan plan, SceneObject parent, Rng? rng)
    {
        m_Boss = boss;
        IsOrdinaryRoom = !boss.Exists();
        Floor = floor;
        Plan = plan;
        Rng = rng ?? Rng.Shared;
        Root = new SceneObject(IsOrdinaryRoom ? "RoomTraps" : "BossArena", parent);
        Center = CellGrid.CellCenter(plan.CenterCell);
        Cells = [.. plan.Rect.Cells().Where(IsOpen)];
        Area = AreaOf(plan, Cells);
    }

    /// <summary>The object under which all things of the hazards hang.</summary>
    public SceneObject Root { get; }

    public bool Ended { get; private set; }

    /// <summary>The arena has ended, and every fallen cell is back.</summary>
    public bool Done => Ended && m_Edge is not { IsWhole: false };

    /// <summary>No boss fights here.</summary>
    internal bool IsOrdinaryRoom { get; }

    internal FloorInstance Floor { get; }

    internal HazardField Hazards => Floor.Hazards!;

    internal RoomPlan Plan { get; }

    internal Rng Rng { get; }

    internal int Act => Math.Max(1, Floor.Act);

    /// <summary>How fierce the hazards are, from 0 to 1. It grows with the act and the boss's phase.</summary>
    internal float Intensity =>
        Maths.Clamp01(IsOrdinaryRoom ? 0.09f * (Act - 1) : 0.55f * PhaseShare + 0.12f * (Act - 1));

    /// <summary>0 in the boss's first phase, 1 in its last.</summary>
    private float PhaseShare => m_Boss.OrNone() is { PhaseCount: > 1 } boss ? Maths.Clamp01(m_Phase / (boss.PhaseCount - 1f)) : 0f;

    /// <summary>Gives a boss its hazards. There are none for a mini-boss, and none where nothing can be built.</summary>
    public static ArenaHazards? Create(IBoss? boss, FloorInstance? floor, RoomPlan? plan, SceneObject parent, Rng? rng)
    {
        if (!boss.Exists() || boss.Def.IsMiniBoss || plan is null || floor is null || !floor.Hazards.Exists())
            return null;

        var arena = new ArenaHazards(boss, floor, plan, parent, rng);
        foreach (var hazard in KitFor(boss.Def.Id))
            arena.Add(hazard);
        return arena;
    }

    /// <summary>Gives an ordinary room hazards, by chance and only if it is large enough.</summary>
    public static ArenaHazards? CreateForRoom(FloorInstance? floor, RoomPlan? plan, SceneObject parent, Rng? rng)
    {
        if (plan is null || rng is null || floor is null || !floor.Hazards.Exists() || floor.Mode == RunMode.Tutorial)
            return null;
        if (!IsLarge(plan, s_SmallestRoom) || !rng.Chance(s_RoomChance.AtAct(floor.Act) + (floor.IsRift ? RiftChance : 0f)))
            return null;

        var arena = new ArenaHazards(boss: null, floor, plan, parent, rng);
        foreach (var hazard in arena.RoomKit())
            arena.Add(hazard);
        if (arena.Cells.Count < FewestCells)
        {
            arena.Root.Destroy();
            return null;
        }

        arena.m_Next.Start(rng.Range(4.5f, 7f));
        return arena;
    }

    /// <summary>To be called in every frame of the fight, and after <see cref="End"/> until <see cref="Done"/>.</summary>
    public void Tick(float deltaTime)
    {
        if (Ended)
        {
            m_Edge?.Tick(deltaTime);
            return;
        }

        if (!IsOrdinaryRoom && m_Boss.OrNone() is not { IsAlive: true })
            End();
        if (Ended || m_Boss.OrNone() is { IsIntroPlaying: true })
            return;

        if (!m_HasStarted)
            m_All.ForEach(static hazard => Guarded(hazard, static hazard => hazard.OnFightStarted()));
        m_HasStarted = true;
        m_FightSeconds += deltaTime;
        FollowPhase();
        foreach (var hazard in m_All)
        {
            if (!DRefs.Try((hazard, deltaTime), static it => it.hazard.Tick(it.deltaTime), "arena.tick"))
                hazard.Stop();
        }

        if (IsOrdinaryRoom || m_Phase > 0 || (Act >= EagerAct && m_FightSeconds > EagerAfterSeconds))
            StartNext(deltaTime);
    }

    /// <summary>Takes all hazards away; fallen floor needs some more ticks to come back.</summary>
    public void End()
    {
        if (Ended)
            return;

        Ended = true;
        m_All.ForEach(static hazard => Guarded(hazard, static hazard => hazard.Stop()));
        DropWarnings();
        m_Edge?.Restore();
    }

    private static void Guarded(ArenaEvent hazard, Action<ArenaEvent> call) => DRefs.Try(hazard, call, "arena." + hazard.GetType().Name);

    /// <summary>Where a boss fights, its phases break the floor's edge; in an ordinary room the edge takes its turn.</summary>
    private void Add(ArenaEvent hazard)
    {
        hazard.Bind(this);
        m_All.Add(hazard);
        m_Edge ??= hazard as EdgeCrumbleEvent;
        if (IsOrdinaryRoom || hazard != m_Edge)
            m_Periodic.Add(hazard);
    }

    private void FollowPhase()
    {
        if (m_Boss.OrNone() is not { } boss || boss.Phase == m_Phase)
            return;

        m_Phase = boss.Phase;
        foreach (var hazard in m_All)
            Guarded(hazard, hazard => hazard.OnPhase(m_Phase));
        if (m_Next.Left > AfterPhaseSeconds)
            m_Next.Start(AfterPhaseSeconds);
    }

    /// <summary>Starts the next hazard. Only one runs at a time, and none while nobody is left to dodge it.</summary>
    private void StartNext(float deltaTime)
    {
        m_Next.Tick(deltaTime);
        if (m_Next.IsRunning || m_Periodic.Count == 0 || m_Periodic.Exists(static hazard => hazard.Busy) || !IsAnyHeroAlive)
            return;

        Guarded(m_Periodic[m_Turn++ % m_Periodic.Count], static hazard => hazard.Start());
        float pause = IsOrdinaryRoom
            ? MathF.Max(8f, 14f - 0.8f * (Act - 1))
            : MathF.Max(7f, 15f - 5f * PhaseShare - 0.7f * (Act - 1));
        m_Next.Start(pause + Rng.Range(-1f, 1.5f));
    }
}
