/*
 * Sends a hero through the rooms of generated floors and reports what each kind of room does to
 * it. Play picks the floors for each seed, VisitFloor brings the party there and goes through the
 * rooms, and Visit plays one room in three stages: naive behaviour, a fight that is won by force,
 * and the way out. A Newcomer steers the hero, while Harm heals it and counts what it lost. The
 * losses add up in one Tally for each kind, which Play returns as a table, and faults of a room go
 * to the session's findings.
 */
using System.Globalization;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Run;
using Veyldrift.Stats;

namespace Veyldrift.Playtest;

/// <summary>
/// An ordinary hero comes into every room of real floors, by the door that the party comes by, and behaves as one who knows nothing. Then
/// somebody fells the foes, and it wants out again.
/// </summary>
internal sealed class NaivePlay(Session session, PlayOptions options)
{
    private const double NaiveSeconds = 13;
    private const double LongestFightSeconds = 75;
    private const double LongestWaySeconds = 25;
    private const double BlowGapSeconds = 1.5;
    private const double ArrivalSeconds = 1;
    private const int StepsBeforeGate = 4;
    private const float NearStart = 1f;
    private const float ReachOfHand = 1.35f;

    // One fall more may come of a floor that still gives way.
    private const int MostFallsAgain = 1;

    // What a run brings, besides what foes gain from floor to floor.
    private const float HealthKept = 0.6f;

    private readonly Newcomer m_Newcomer = new(session, options);
    private readonly Dictionary<string, HandCommand> m_Shortcuts = Players.Shortcuts(session, options);
    /// <summary>
    /// Keyed by the kind of room and sorted ordinally, so that reports of two runs list the kinds
    /// in the same order.
    /// </summary>
    private readonly SortedDictionary<string, Tally> m_Tallies = new(StringComparer.Ordinal);

    private static FloorInstance? Floor => (GameServices.Get<IDungeonService>() as DungeonService).OrNone()?.Floor;

    /// <summary>Each seed is a run, of which it sees one floor in every act, a lord and a rift.</summary>
    public string Play()
    {
        session.Patience = double.PositiveInfinity;
        Do("veteran");
        for (int seed = options.Seed; seed < options.Seed + options.Runs; seed++)
        {
            Begin(seed);
            for (int act = 1; act <= RunMath.SecretAct; act++)
            {
                var roads = ContentDB.Biomes.All.Where(biome => biome.Act == act).ToArray();
                // The division keeps a road for three seeds in a row: with two roads, seeds 0 to 2
                // take the first and 3 to 5 the second.
                var road = roads[seed / 3 % roads.Length];
                // Stays below the lord's floor: if that is 5, seed 7 in act 2 gives 1 + 9 % 4 = 2,
                // and the range is 1 to 4.
                VisitFloor(seed, $"floor {act} {1 + (seed + act) % (RunMath.BossFloorIndex(road, act) - 1)} {road.Id}");
            }

            // Behind a lord the road forks, so that he comes last.
            var lords = ContentDB.Biomes.All.Where(static biome => biome.Act > 0).ToArray();
            var lord = lords[seed % lords.Length];
            VisitFloor(seed, $"floor {lord.Act} {RunMath.BossFloorIndex(lord, lord.Act)} {lord.Id}");

            // The rift gets a fresh run of the same seed, since the one before has been led to a
            // lord's floor.
            Begin(seed);
            var rifts = ContentDB.Biomes.All.Where(static biome => biome.IsRift).ToArray();
            // Sets the depth from which the rift is entered, at act 2 to 7 by the seed: seed 8
            // gives act 4.
            Do($"floor {2 + seed % 6} 1");
            VisitFloor(seed, $"rift {rifts[seed % rifts.Length].Id}");
        }

        return $"{string.Concat(m_Tallies.Select(static tally => $"{tally.Key,-20} {tally.Value}\n"))}{m_Tallies.Values.Sum(static tally => tally.Visits)} visits";
    }

    private void Do(string line)
    {
        string[] words = line.Split(' ');
        // The first word picks the shortcut and the rest are its arguments; a name that is not in
        // the dictionary throws.
        m_Shortcuts[words[0]].Do(words[1..]);
    }

    private void Begin(int seed)
    {
        // A run that is still going is given up first, and gets a second to end before the town is
        // asked for.
        if (GameServices.Get<IRunService>() is { InRun: true } run)
            run.AbandonRun();
        Wait(ArrivalSeconds);
        Do("town");
        Do($"run {seed}");
        Wait(ArrivalSeconds);
    }

    private void VisitFloor(int seed, string way)
    {
        // The hero may have died on the floor before; a new run of the same seed lets the
        // remaining floors be seen all the same.
        if (Party.Own.Hero.OrNone() is not { IsAlive: true })
            Begin(seed);

        var last = Floor;
        Do(way);
        for (double end = session.Seconds + LongestWaySeconds; Floor == last && session.Seconds < end;)
            session.Step();
        Wait(ArrivalSeconds);
        // If no new floor has come in time, the visit is left out without a finding.
        if (Floor is not { } floor || floor == last)
            return;

        Strengthen();
        // A copy, because visits step the game while this loop is under way.
        foreach (var room in floor.Rooms.Where(static room => room.Type != RoomType.Start).ToArray())
        {
            string kind = room.Plan.Variant == RoomVariant.Default ? $"{room.Type}" : $"{room.Plan.Variant}";
            // Tested anew for each room, since a visit can end in death or on another floor, and
            // then the rest is skipped. The manner moves on by three with each seed: seed 1, room
            // 4, act 2 give 9 % 8 = 1, StopsInTheMiddle. As 3 and 8 share no factor, eight seeds
            // in a row bring all manners to the same index and act.
            if (Floor == floor && Party.Own.Hero.OrNone() is { IsAlive: true } hero && (options.Name is null || options.Name == kind))
                Visit(floor, room, kind, hero, (Manner)((3 * seed + room.Index + floor.Act) % Enum.GetValues<Manner>().Length));
        }
    }

    private static void Strengthen()
    {
        if (Party.Own.Hero.OrNone() is not { } hero || GameServices.Get<IRunService>()?.HostRun is not { } run)
            return;

        // How much harder foes hit here than on floor 0. A factor of 3 adds 2 to the damage
        // multiplier and 0.6 * 2 = 1.2 to that of health; a factor of 1 adds nothing.
        float foes = RunMath.EnemyDamageMultiplier(run.GlobalFloor, 0, RunMode.Normal) / RunMath.EnemyDamageMultiplier(0, 0, RunMode.Normal);
        hero.Stats.SetMods("naive", [StatMod.Mult(StatType.MaxHealth, HealthKept * (foes - 1f)), StatMod.Mult(StatType.Damage, foes - 1f)]);
    }

    private void Visit(FloorInstance floor, RoomController room, string kind, IPlayer hero, Manner manner)
    {
        if (WayIn(floor, room) is not var (start, gate, inward))
        {
            session.Findings.Add($"{kind}: no way leads there");
            return;
        }

        // Whoever uses the way down is gone.
        if (room.Type == RoomType.Exit && manner == Manner.UsesAtOnce)
            manner = Manner.StandsOnIt;
        session.Tell($"{manner} in {kind}, room {room.Index}");
        // Fights elsewhere are ended before the hero is healed and moved, so that they do not
        // count against this room.
        MakePeace(floor, hero);
        hero.Health.ResetFull();
        hero.Teleport(start);
        Wait(ArrivalSeconds);
        m_Newcomer.Meet(room, manner, start, gate, inward);

        // Listens only from here, after the arrival, until the method returns.
        using var harm = new Harm(session);
        bool IsHere() => hero.Exists() && hero.IsAlive && Floor == floor;
        void Go(double seconds, Action step, Func<bool> isOver)
        {
            // Ends on time, on the stage's own goal, or as soon as the hero is dead or elsewhere.
            // The hero is healed after each step, so the losses can pass full health without an
            // end to the visit.
            for (double end = session.Seconds + seconds; session.Seconds < end && IsHere() && !isOver();)
            {
                step();
                if (IsHere())
                    harm.Heal(hero);
            }
        }

        // The foes are left alone during this stage, so the room shows what it does to somebody
        // who does not fight.
        Go(NaiveSeconds, m_Newcomer.Step, static () => false);
        double nextBlow = 0;
        Go(LongestFightSeconds, () =>
        {
            // Zero lets the first blow fall at once. The blows then repeat, so that foes who
            // appear later are felled too.
            if (session.Seconds >= nextBlow)
            {
                nextBlow = session.Seconds + BlowGapSeconds;
                FellAll(hero);
            }

            m_Newcomer.Step();
        }, () => !IsShut(room));
        // Taken before the way out, whose loop then ends at once: there is no sense in walking
        // against closed doors.
        bool isShut = IsHere() && IsShut(room);
        Go(LongestWaySeconds, m_Newcomer.StepOut, () => isShut || Vector2.Distance(hero.Position, start) < NearStart);
        m_Newcomer.Rest();

        if (!m_Tallies.TryGetValue(kind, out var tally))
            m_Tallies[kind] = tally = new Tally();
        tally.Add(harm);
        if (harm.FallsAgain > MostFallsAgain)
            session.Findings.Add($"{kind}: {manner} falls {harm.FallsAgain} times from where the fall before had ended");
        if (harm.WorstMoment >= 1f)
            session.Findings.Add($"{kind}: {manner} loses {harm.WorstMoment:P0} of full health to the floor in a moment, by {harm.WorstMomentBy}");
        if (isShut)
            session.Findings.Add($"{kind}: the doors stay shut");
        // What follows judges the ways, which means something only for a living hero on this floor
        // with no door shut and no fight in any room.
        if (!IsHere() || isShut || floor.Rooms.Exists(IsShut))
            return;

        if (!m_Newcomer.HasComeIn)
            session.Findings.Add($"{kind}: {manner} does not come in");
        else if (Vector2.Distance(hero.Position, start) > NearStart)
            session.Findings.Add($"{kind}: {manner} does not come out again, and stands at {hero.Position}");
        FindOutOfReach(floor, room, kind, hero);
    }

    private static bool IsShut(RoomController room) => room.DoorsClosed || room.InCombat;

    private static void FellAll(IPlayer hero)
    {
        GameServices.Get<IEnemyService>()?.KillAll(silent: false);
        // A lord is spared while his intro plays; as callers repeat the blow, a later one gets
        // him.
        if (GameServices.Get<IBossService>()?.Active.OrNone() is { IsIntroPlaying: false } boss && boss.Health.Exists())
            boss.Health.Kill(hero.SceneObject);
    }

    /// <summary>A fight next door may have begun on the way out.</summary>
    private void MakePeace(FloorInstance floor, IPlayer hero)
    {
        // A counter, raised and lowered by one, so that locks held by others stay in force.
        hero.Health.InvulnerableLocks++;
        for (double end = session.Seconds + LongestFightSeconds; session.Seconds < end && Floor == floor && floor.Rooms.Exists(IsShut);)
        {
            FellAll(hero);
            Wait(BlowGapSeconds);
        }

        hero.Health.InvulnerableLocks--;
    }

    private void FindOutOfReach(FloorInstance floor, RoomController room, string kind, IPlayer hero)
    {
        var ways = new Ways();
        // Spreads from where the hero stands after the way out, so reach is measured from there.
        ways.Spread(floor.Grid, hero.Position);
        using var turn = Party.Act(hero);
        foreach (var thing in HandSights.ThingsAround(room.Center))
        {
            var at = thing.Transform.Position;
            // Only things in this room that can be used now count. It is enough if some reachable
            // cell's centre lies closer than 1.35 to the thing, so the thing's own cell may be
            // blocked.
            if (thing.CanInteract && room.Bounds.Contains(CellGrid.WorldToCell(at))
                && ways.Nearest(cell => Vector2.Distance(CellGrid.CellCenter(cell), at) < ReachOfHand) is null)
                session.Findings.Add($"{kind}: nobody can reach {thing.SceneObject.Name}");
        }
    }

    /// <summary>By the first door to which one comes without having been in the room.</summary>
    private static (Vector2 Start, Vector2 Gate, Vector2 Inward)? WayIn(FloorInstance floor, RoomController room)
    {
        var first = floor.Room(floor.Plan.StartRoom)!.Plan.CenterCell;
        // A breadth-first search that maps each cell to the one it was reached from. The first
        // cell maps to itself, so that walking back comes to rest there.
        Dictionary<Vector2Int, Vector2Int> from = new() { [first] = first };
        Queue<Vector2Int> next = new([first]);
        while (next.TryDequeue(out var cell))
        {
            // Cells leave the queue in order of their distance, so the first doorway met is the
            // nearest by steps. Sealed doors do not count.
            if (room.Plan.Doorways.Find(door => !door.Sealed && door.Cells.Contains(cell)) is { } gate)
            {
                var start = cell;
                // Walks back up to four cells from the door, but stops before a cell within or
                // right beside any room, so that the hero starts in the passage.
                for (int i = 0; i < StepsBeforeGate && !floor.Rooms.Exists(other => other.Bounds.Grown(1).Contains(from[start])); i++)
                    start = from[start];
                // Inward is the reverse of the side on which the gate lies: a side with the step
                // (0, 1) gives (0, -1).
                return (CellGrid.CellCenter(start), gate.WorldCenter, -(Vector2)gate.Side.Step());
            }

            foreach (var side in SideUtil.All)
            {
                var to = cell + side.Step();
                // The room's own cells are barred, so no way leads through it to another of its
                // doors. TryAdd comes last, so only cells that pass are remembered, and each is
                // queued once.
                if (floor.Grid.IsFloor(to.X, to.Y) && !floor.Grid.Has(to.X, to.Y, CellFlags.Hidden | CellFlags.Blocked)
                    && !room.Bounds.Contains(to) && from.TryAdd(to, cell))
                    next.Enqueue(to);
            }
        }

        return null;
    }

    private void Wait(double seconds)
    {
        for (double end = session.Seconds + seconds; session.Seconds < end;)
            session.Step();
    }

    /// <summary>What became of all who came into one kind of room.</summary>
    private sealed class Tally
    {
        private int m_Deaths;
        /// <summary>
        /// Infinity lets the first death count as the fastest, whatever its time.
        /// </summary>
        private double m_Fastest = double.PositiveInfinity;
        private string m_Killer = "";
        private float m_Lost;
        private int m_Falls;

        public int Visits { get; private set; }

        public void Add(Harm harm)
        {
            Visits++;
            m_Lost += harm.Lost;
            m_Falls += harm.Falls;
            // Losses and falls of survivors are counted above; only the dead go on from here.
            if (harm.Death is not { } death)
                return;

            m_Deaths++;
            if (death.Seconds < m_Fastest)
                (m_Fastest, m_Killer) = death;
        }

        /// <summary>
        /// The loss is a mean for each visit: 0.5 and 1.5 in two visits give 1.00. Visit makes a
        /// tally only when it adds to it at once, so the divisor is at least 1.
        /// </summary>
        public override string ToString() => string.Create(CultureInfo.InvariantCulture,
            $"{Visits,4} visits, {m_Lost / Visits:0.00} of full health lost, {m_Falls} falls, {m_Deaths} dead{(m_Deaths == 0 ? "" : $", the first after {m_Fastest:0.0} s by {m_Killer}")}");
    }
}
