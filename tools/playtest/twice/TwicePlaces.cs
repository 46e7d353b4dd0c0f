/*
 * Lists the places that TwicePlay visits, each with a way to enter it and a way to list what can
 * be used there. Most entries end in GoInto, which first brings the run back to an ordinary floor
 * and then lets the room tour find the room. ThingsInRoom relies on the room that the tour entered
 * last, so Enter has to succeed before Things is asked. An entry may be called many times, and
 * each method therefore clears up whatever the last trial left behind.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Meta;
using Veyldrift.Run;

namespace Veyldrift.Playtest;

/// <param name="Enter">Each time into the same one. False if there is none.</param>
/// <param name="Things">What can be used there, in the same order each time.</param>
internal sealed record TwicePlace(string Name, Func<bool> Enter, Func<List<IInteractable>> Things)
{
    /// <summary>Seconds between two presses.</summary>
    public double[] Gaps { get; init; } = [0.2, 0.5, 0.9];
}

/// <summary>All places where heroes can use something.</summary>
/// <param name="user">Whose things are meant.</param>
internal sealed class TwicePlaces(Session session, Players players, PlayOptions options, Func<IPlayer> user)
{
    /// <summary>
    /// MeetLord frees everybody before it goes to any other act, but not before this one.
    /// </summary>
    private const int ActWithCaptive = 1;

    // She dies where the portal opens, beside her chest.
    private const int ActOfRootedLord = 2;
    private const double RiftSeconds = 12;
    private const double SpillSeconds = 2;
    private const double LongestWaySeconds = 10;

    /// <summary>
    /// Closer steps and one more press than the usual three gaps, used for the lords.
    /// </summary>
    private static readonly double[] s_Many = [0.3, 0.45, 0.7, 1];

    private readonly RoomTour m_Tour = new(session, players) { IsHostRich = true };
    /// <summary>
    /// Keeps GoToTown from enriching the players again on later visits.
    /// </summary>
    private bool m_IsRich;

    /// <summary>
    /// Nothing is entered while the list is built; the moves happen when Enter is called.
    /// </summary>
    public IEnumerable<TwicePlace> All =>
    [
        .. RoomTour.Kinds.Where(static kind => kind != RoomTour.LordsRoom).Append(nameof(RoomType.Start)).Append(nameof(RoomType.Exit))
            .Select(kind => new TwicePlace(kind, () => GoInto(kind), ThingsInRoom)),
        new("way into a rift", OpenRift, ThingsInRoom),
        new("rift's end", GoThroughRift, ThingsInRoom),
        .. Enumerable.Range(1, RunMath.LastOpenAct)
            .Select(act => new TwicePlace($"lord {act}", () => MeetLord(act), ThingsInRoom) { Gaps = s_Many }),
        new("lord's loot", () => MeetLord(ActOfRootedLord) && OpenChest(), ThingsInRoom),
        new("town", GoToTown, () => Things(static _ => true)),
    ];

    private static FloorInstance? Floor => (GameServices.Get<IDungeonService>() as DungeonService).OrNone()?.Floor;

    /// <summary>
    /// False without a floor too, because the comparison with null fails. A floor that has a boss
    /// room does not count as on the way.
    /// </summary>
    private static bool IsOnTheWay => GameServices.Get<IRunService>() is RunService { Phase: RunPhase.Playing, InRift: false }
        && Floor?.Rooms.Exists(static room => room.Type == RoomType.Boss) == false;

    /// <summary>
    /// Screens and open questions go first. Then there are two attempts to get back on the way:
    /// from a lord's floor by moving on, and if that fails or no run is on, by a new run. False
    /// means that the tour found no such room.
    /// </summary>
    private bool GoInto(string kind)
    {
        players.LeaveScreens();
        players.AnswerAll(Answers.Leave);
        if (!IsOnTheWay && GameServices.Get<IRunService>() is { InRun: true })
            LeaveLord();
        if (!IsOnTheWay)
            BeginAnew();
        if (!m_Tour.Enter(kind))
            return false;

        m_Tour.GoIn();
        return true;
    }

    /// <summary>The road forks behind it.</summary>
    private void LeaveLord()
    {
        players.Do("floor");
        players.AnswerAll(card: 0);
        // The wait is limited. If the way is not reached in time, GoInto begins a new run.
        players.WaitUntil(() => IsOnTheWay, LongestWaySeconds);
    }

    private void BeginAnew()
    {
        players.GoHome();
        // Read between coming home and setting out, so it is the gear the profile holds before the
        // new run.
        m_Tour.GearAtHome = players.ProfileAccount().GetValueOrDefault("gear");
        players.Begin(options.Seed);
    }

    /// <summary>
    /// A new run each time, so that no rift of an earlier trial is left on the floor. The pause
    /// lets what the command brings appear before things are listed.
    /// </summary>
    private bool OpenRift()
    {
        BeginAnew();
        if (!GoInto(nameof(RoomType.Combat)))
            return false;

        players.Do("rift");
        players.Wait(SpillSeconds);
        return true;
    }

    /// <summary>
    /// Enters the first biome marked as a rift, waits, and then turns the tour to the reliquary
    /// room. Without that room there is no place to try.
    /// </summary>
    private bool GoThroughRift()
    {
        BeginAnew();
        players.Do($"rift {ContentDB.Biomes.All.First(static biome => biome.IsRift).Id}");
        players.Wait(RiftSeconds);
        if (Floor?.Rooms.Find(static room => room.Plan.Variant == RoomVariant.RiftReliquary).OrNone() is not { } end)
            return false;

        m_Tour.TurnTo(end);
        m_Tour.GoIn();
        return true;
    }

    private bool MeetLord(int act)
    {
        if (act != ActWithCaptive)
            players.FreeAll();
        // Has to be set before GoInto, which asks the tour for the lord's room.
        m_Tour.LordsAct = act;
        return GoInto(RoomTour.LordsRoom);
    }

    /// <summary>
    /// Expects MeetLord to have succeeded just before, since it looks for the chest in the tour's
    /// current room.
    /// </summary>
    private bool OpenChest()
    {
        if (ThingsInRoom().Find(static thing => thing is LootChest).OrNone() is not { } chest)
            return false;

        // The turn covers just the interaction and is over before the frames of the wait run.
        using (Party.Act(user()))
            chest.Interact(user());
        players.Wait(SpillSeconds);
        return true;
    }

    private bool GoToTown()
    {
        players.FreeAll();
        if (!m_IsRich)
            players.Enrich(players.Hero.ClassId);
        m_IsRich = true;
        players.LeaveScreens();
        players.AnswerAll(Answers.Leave);
        // From the hub itself the way home is not needed.
        if (session.State != GameState.Hub)
            players.GoHome();
        return true;
    }

    private List<IInteractable> ThingsInRoom() => Things(thing => m_Tour.Room.Bounds.Contains(CellGrid.WorldToCell(thing.Transform.Position)));

    /// <summary>
    /// The order by name, then X, then Y makes a thing's number among its namesakes repeatable, and
    /// TwicePlay finds it again by that number. The list is filled before the method returns, so
    /// the checks run within the user's turn.
    /// </summary>
    private List<IInteractable> Things(Func<IInteractable, bool> isHere)
    {
        using var turn = Party.Act(user());
        return [.. HandSights.ThingsAround(Vector2.Zero).Where(thing => thing.CanInteract && isHere(thing))
            .OrderBy(static thing => thing.SceneObject.Name).ThenBy(static thing => thing.Transform.Position.X)
            .ThenBy(static thing => thing.Transform.Position.Y)];
    }
}
