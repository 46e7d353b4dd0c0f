/*
 * Answers what lies at a point and follows the heroes from room to room. TrackHeroes handles the
 * host first, because TrackFriend compares the friend's room with the m_Current that TrackHost has
 * just updated. Entering notifies the room and publishes the event, while damage and boss defeats
 * are passed on to the rooms concerned.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

public sealed partial class DungeonService
{
    private const float DeepInside = 1.6f;

    private RoomController? m_Current;
    private bool m_StartEnterPending;
    private RoomController? m_FriendRoom;

    public IRoom? CurrentRoom => m_Current.OrNone();

    public IReadOnlyList<IRoom> Rooms => Floor is { } floor ? floor.Rooms : [];

    public bool HasActPortal => Floor?.ActPortal.Exists() == true;

    public bool IsWalkable(Vector2 world)
    {
        var (x, y) = CellGrid.WorldToCell(world);
        // The floor's grid goes before the hub's, and with neither everything is walkable.
        return (Floor?.Grid ?? Hub?.Grid)?.IsWalkable(x, y) ?? true;
    }

    public bool IsPit(Vector2 world)
    {
        var (x, y) = CellGrid.WorldToCell(world);
        return Floor?.Grid.Has(x, y, CellFlags.Pit) ?? false;
    }

    public bool IsHarmful(Vector2 world) => Floor?.Hazards.OrNone()?.IsHarmful(world) ?? false;

    public Vector2 SafeGroundNear(Vector2 world) => Floor?.Hazards.OrNone()?.GroundBeside(world) ?? world;

    private static void Announce(RoomController room, bool firstVisit) =>
        EventBus.Publish(new RoomEnteredEvent(room.Type, room.Index, firstVisit));

    /// <summary>The room counts as entered at once, but is announced when the hero is first seen there.</summary>
    private void StartIn(RoomController start)
    {
        // As m_Current is already set, TrackHost sees no change of room and announces the start
        // through the pending flag. If the hero is first seen in another room, Enter drops the
        // flag and the start is not announced.
        m_Current = start;
        start.NotifyEnter(firstVisit: true);
        m_StartEnterPending = true;
    }

    private void TrackHeroes()
    {
        if (Party.Own.Hero.OrNone() is not { } hero)
            return;

        TrackHost(hero.Position);
        // The friend is left alone while the doors of the host's room are closed.
        if (Party.Friend.Hero.OrNone() is { IsAlive: true } friend && m_Current.OrNone() is not { DoorsClosed: true })
            TrackFriend(hero, friend);
    }

    /// <summary>
    /// May give null, for instance without a floor, so callers check the result before use.
    /// </summary>
    private RoomController? RoomAt(Vector2 point)
    {
        var (x, y) = CellGrid.WorldToCell(point);
        return Floor?.Room(Floor.Grid.RoomAt(x, y));
    }

    private void TrackHost(Vector2 feet)
    {
        var room = RoomAt(feet);
        if (room.Exists() && room != m_Current)
        {
            Enter(room);
        }
        else if (room.Exists() && m_StartEnterPending)
        {
            m_StartEnterPending = false;
            Announce(room, firstVisit: true);
        }

        // Between rooms m_Current remains the last one entered, and it goes on receiving the
        // hero's position.
        if (m_Current.Exists())
            m_Current.NotifyInside(feet);
    }

    private void Enter(RoomController room)
    {
        // Read before NotifyEnter, which may change it.
        bool isFirst = !room.Visited;
        m_Current = room;
        m_StartEnterPending = false;
        room.NotifyEnter(isFirst);
        Announce(room, isFirst);
        m_MinimapDirty = true;
    }

    private void TrackFriend(IPlayer host, IPlayer friend)
    {
        var room = RoomAt(friend.Position);
        if (!room.Exists() || room == m_Current)
            return;

        if (!room.StartsFightOnEntry)
        {
            if (Party.Friend.IsOnline)
                Explore(room, friend);
        }
        else if (host.IsAlive && !host.ControlsLocked && room.ContainsInterior(friend.Position, DeepInside))
        {
            room.GatherInto(friend);
        }
    }

    /// <summary>An online friend sets off what waits in a quiet room by itself.</summary>
    private void Explore(RoomController room, IPlayer friend)
    {
        using (Party.Act(friend))
        {
            // Entry is reported once per change of room. The host's room never gets here, so a
            // friend who steps into it and back does not enter the old room again.
            if (room != m_FriendRoom)
            {
                m_FriendRoom = room;
                m_MinimapDirty |= !room.Visited;
                room.NotifyEnter(firstVisit: !room.Visited);
            }

            room.NotifyInside(friend.Position);
        }
    }

    private void OnDamageTaken(DamageTakenEvent hit)
    {
        bool isFelt = hit.Result is { Ignored: false, Dodged: false, Total: > 0f };
        if (!isFelt || Party.WhoseIs(hit.Target) is not { } member)
            return;

        // The host's hit counts for the last room entered, even from a corridor; a friend's goes
        // by where the friend stands.
        var room = member == Party.Own ? m_Current : RoomAt(member.Hero!.Position);
        if (room.Exists())
            room.NotifyHurt(member);
    }

    private void OnBossDefeated(BossDefeatedEvent defeat)
    {
        // A defeat can end the floor and with it the list.
        foreach (var room in Floor?.Rooms.ToArray() ?? [])
            room.NotifyBossDefeated(defeat);
    }
}
