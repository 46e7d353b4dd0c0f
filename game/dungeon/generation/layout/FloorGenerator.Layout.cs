/*
 * Plans an ordinary floor as a graph of slots before any cell is placed. TryNormal walks a main
 * path of fights, turns some of them into other rooms, hangs side rooms and perhaps a secret on
 * it, and has AssignVariants settle the details before Build makes rooms of it. A walk that gets
 * stuck or a side room without a free slot ends the attempt with null. One Rng runs through all
 * steps, so their order is part of the result.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

public static partial class FloorGenerator
{
    private const float WalkOutwardWeight = 4f;
    private const float WalkInwardWeight = 0.8f;
    private const float WalkSidewaysFactor = 1.4f;
    private const float WalkBorderFactor = 0.7f;
    private const float LoopChance = 0.3f;

    // A secret wall shows best as a north wall, the only one that faces the player.
    private const float SecretNorthWeight = 8f;

    private static FloorPlan? TryNormal(FloorGenParams floor, Rng rng)
    {
        int act = Math.Max(floor.Act, 1);
        var (events, parkours, trials) = floor.Rift
            ? (0, 0, 0)
            : (EventRooms.CountFor(act), EventRooms.ParkourCountFor(act), EventRooms.TrialCountFor(act, floor.GlobalFloor));
        int fights = FightCount(act, floor.Rift, rng);
        bool hasChallenge = !floor.Rift && floor.GlobalFloor >= 1 && rng.Chance(floor.ChallengeChance);
        // The 2 stands for start and exit. Floor 1 in act 1 has 3 fights, 2 events, a crossing and
        // a trial, so the path is 9 rooms long.
        int pathLength = 2 + fights + events + parkours + trials;

        var graph = new SlotGraph(act);
        if (!WalkMainPath(graph, pathLength, rng))
            return null;

        // Counting from the end finds the path's last rooms only until side rooms are appended, so
        // this must come before them.
        graph.Nodes[^1].Type = RoomType.Exit;
        if (floor.Rift || floor.FloorInAct > 1)
            graph.Nodes[^2].Type = RoomType.Elite;
        // Ordinary events hold Default as a placeholder until AssignVariants, while crossings and
        // trials get their variant at once. AssignVariants tells them apart by that.
        TurnFightsIntoEvents(graph, Enumerable.Repeat(RoomVariant.Default, events), rng);
        TurnFightsIntoEvents(graph, Enumerable.Repeat(RoomVariant.EventParkour, parkours), rng);
        TurnFightsIntoEvents(graph, EventRooms.PickTrials(act, floor.FloorInAct, rng, trials), rng);

        var service = !floor.Rift && floor.GlobalFloor % 2 == 0 ? RoomType.Shop : RoomType.Shrine;
        RoomType[] sideRooms = hasChallenge ? [RoomType.Treasure, service, RoomType.Challenge] : [RoomType.Treasure, service];
        // The predicate does the work: All adds the rooms in order and stops at the first that
        // finds no opening.
        if (!sideRooms.All(type => AddSideRoom(graph, pathLength, type, rng)))
            return null;

        if (!floor.Rift)
            SkipLoopDraws(graph, rng);
        // A forced secret spends no draw on its chance. Branch's result is ignored, as a floor may
        // do without a secret. The parents here are all nodes so far, so it can also hang on a
        // side room.
        if (floor.AllowSecret && (floor.ForceSecret || rng.Chance(floor.SecretChance)))
            Branch(graph, graph.Nodes.Count, RoomType.Secret, opening => opening.Side == Side.North ? SecretNorthWeight : 1f, rng);
        AssignVariants(graph, floor, rng);
        return Build(floor, rng, graph);
    }

    /// <summary>Fight rooms on the main path, the elite counted in.</summary>
    private static int FightCount(int act, bool rift, Rng rng) => act switch
    {
        _ when rift => (act <= 2 ? 4 : 5) + rng.Range(0, 2),
        1 => 3,
        <= 3 => 4,
        4 => 4 + rng.Range(0, 2),
        _ => 5 + rng.Range(0, 2),
    };

    private static bool WalkMainPath(SlotGraph graph, int length, Rng rng)
    {
        var start = new Vector2Int(rng.Range(2, graph.SlotsX - 2), rng.Range(1, graph.SlotsY - 1));
        graph.Add(start, RoomType.Start, parent: -1);
        // The walk does not backtrack: a dead end fails the whole path.
        while (graph.Nodes.Count < length)
        {
            var openings = graph.OpeningsOf(graph.Nodes.Count - 1).ToList();
            if (openings.Count == 0)
                return false;

            var step = rng.PickWeighted(openings, Weight);
            graph.Add(step.Slot, RoomType.Combat, step.Parent);
        }

        return true;

        // A neighbouring slot is one step nearer to the start or one farther from it. Outward to
        // the east off the border weighs 4 * 1.4 = 5.6; inward to the north on the border 0.8 *
        // 0.7 = 0.56.
        float Weight(SlotGraph.Opening opening) =>
            (FromStart(opening.Slot) > FromStart(graph.Nodes[^1].Slot) ? WalkOutwardWeight : WalkInwardWeight)
            * (opening.Side.IsVertical() ? 1f : WalkSidewaysFactor)
            * (graph.IsOnBorder(opening.Slot) ? WalkBorderFactor : 1f);

        int FromStart(Vector2Int slot) => Math.Abs(slot.X - start.X) + Math.Abs(slot.Y - start.Y);
    }

    /// <summary>One plain fight always stays.</summary>
    private static void TurnFightsIntoEvents(SlotGraph graph, IEnumerable<RoomVariant> variants, Rng rng)
    {
        foreach (var variant in variants)
        {
            // Searched anew for each variant, because the last pass turned one of the fights. If
            // fewer variants come than were planned for, the spare rooms stay fights.
            var fights = graph.Nodes.FindAll(node => node.Type == RoomType.Combat);
            if (fights.Count < 2)
                return;

            var chosen = fights[rng.Range(0, fights.Count)];
            (chosen.Type, chosen.Variant) = (RoomType.Event, variant);
        }
    }

    private static bool AddSideRoom(SlotGraph graph, int pathLength, RoomType type, Rng rng)
    {
        // Weights an opening beside the start, node 0, against 1 elsewhere, so shops and shrines
        // land there more readily than treasure or challenges.
        float besideStart = type is RoomType.Shop or RoomType.Shrine ? 0.6f : 0.15f;
        return Branch(graph, pathLength, type, opening => opening.Parent == 0 ? besideStart : 1f, rng);
    }

    /// <summary>Hangs a room on one of the first <paramref name="parents"/> nodes, but never behind the elite.</summary>
    private static bool Branch(SlotGraph graph, int parents, RoomType type, Func<SlotGraph.Opening, float> weight, Rng rng)
    {
        var openings = Enumerable.Range(0, parents)
            .Where(node => graph.Nodes[node].Type is not (RoomType.Elite or RoomType.Exit))
            .SelectMany(graph.OpeningsOf)
            .ToList();
        if (openings.Count == 0)
            return false;

        var chosen = rng.PickWeighted(openings, weight);
        graph.Add(chosen.Slot, type, chosen.Parent);
        return true;
    }

    /// <summary>Floors have no loops, since each would be a short cut past fights; but a seed still spends the draws for one.</summary>
    private static void SkipLoopDraws(SlotGraph graph, Rng rng)
    {
        if (!rng.Chance(LoopChance))
            return;

        var pairs =
            from index in Enumerable.Range(0, graph.Nodes.Count)
            from side in new[] { Side.East, Side.North }
            let other = graph.IndexAt(graph.Nodes[index].Slot + side.Step())
            where IsLoopable(index) && IsLoopable(other) && graph.Nodes[index].Parent != other && graph.Nodes[other].Parent != index
            select other;
        // The number is thrown away; the call just moves the generator on. The pairs must still be
        // counted as they are, since the count sets the range of the draw.
        rng.Range(0, pairs.Count());

        bool IsLoopable(int index) => index >= 0 && graph.Nodes[index].Type is RoomType.Start or RoomType.Combat;
    }

    private static void AssignVariants(SlotGraph graph, FloorGenParams floor, Rng rng)
    {
        int openEvents = graph.Nodes.Count(node => node.Type == RoomType.Event && !EventRooms.IsPathTrial(node.Variant));
        // Certain events stand at the front of the list, so they go to the earliest event rooms on
        // the path. The list can be too short, in which case the remaining rooms become campfires
        // below.
        var events = new Queue<RoomVariant>(EventRooms.Pick(floor, rng, openEvents));
        int ambiences = 0;
        // Nodes are visited in the order they were added, which fixes both the draws and which
        // fight rooms are asked first for an ambience.
        foreach (var node in graph.Nodes)
        {
            node.Variant = node.Type switch
            {
                RoomType.Combat => EventRooms.CombatAmbience(floor.GlobalFloor, rng, ref ambiences),
                RoomType.Elite => floor.Rift || floor.FloorInAct == 2 ? RoomVariant.EliteMiniBoss : RoomVariant.ElitePack,
                RoomType.Treasure => floor.Rift ? RoomVariant.RiftReliquary : EventRooms.TreasureVariant(floor.GlobalFloor, rng),
                RoomType.Shrine => rng.Value() switch
                {
                    < 0.6f => RoomVariant.ShrineBoon,
                    < 0.8f => RoomVariant.ShrineBlood,
                    _ => RoomVariant.ShrineMana,
                },
                RoomType.Event when !EventRooms.IsPathTrial(node.Variant) =>
                    events.TryDequeue(out var picked) ? picked : RoomVariant.EventCampfire,
                _ => node.Variant,
            };
        }
    }
}
