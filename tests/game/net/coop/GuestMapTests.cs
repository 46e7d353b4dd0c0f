/*
 * Writes a small floor as a map message, reads it into a GuestMap and moves a position through it.
 * The map keeps that position between messages, and the constructor collects its RoomEntered
 * events in m_Entered. Receive renews the rooms and MarkCurrent the position, and either can
 * change the current room.
 */
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Game.Tests;

/// <summary>A guest walks through the rooms that the host's map messages tell of.</summary>
public sealed class GuestMapTests
{
    /// <summary>
    /// The rooms lie apart, and the second has negative cells and a negative slot, so that signs
    /// are tested on the way too.
    /// </summary>
    private static readonly MinimapRoom[] s_Floor =
    [
        new() { Cells = new RectInt(0, 0, 10, 8), Type = RoomType.Start, Visited = true, Revealed = true, Links = MinimapRoom.LinkEast },
        new() { Cells = new RectInt(-30, 4, 6, 6), Type = RoomType.Shop, Cleared = true, Rift = true, Slot = new(-1, 2) },
    ];

    private readonly GuestMap m_Map = new();
    private readonly List<RoomType> m_Entered = [];

    public GuestMapTests() => m_Map.RoomEntered += (type, _) => m_Entered.Add(type);

    [Fact]
    public void TheGuestSeesTheHostsRoomsAndIsInOneOfThem()
    {
        Receive(s_Floor);
        m_Map.MarkCurrent(new Vector2(0f, 0f));
        Assert.Equal([s_Floor[0] with { IsCurrent = true }, s_Floor[1]], m_Map.Minimap);

        // The far corner is outside: cells from 0 with a width of 10 and a height of 8 contain (0,
        // 0) but not (10, 8).
        m_Map.MarkCurrent(new Vector2(10f, 8f));
        Assert.Null(m_Map.CurrentRoom);
        Assert.Equal(s_Floor, m_Map.Minimap);
    }

    [Fact]
    public void EachRoomIsEnteredOnceOnAFloorHoweverOftenTheMapComes()
    {
        // The position comes before any map, and is still known when the rooms arrive. The room in
        // which the guest then finds itself is current, but raises no event.
        m_Map.MarkCurrent(new Vector2(5f, 5f));
        Receive(s_Floor);
        Assert.Equal(RoomType.Start, m_Map.CurrentRoom?.Type);
        Assert.Empty(m_Entered);

        WalkThroughBoth();
        Receive(s_Floor);
        WalkThroughBoth();
        Assert.Equal([RoomType.Shop, RoomType.Start], m_Entered);

        // The same rooms in another order count as a new floor, so both can be entered again.
        Receive(s_Floor.Reverse().ToArray());
        WalkThroughBoth();
        Assert.Equal([RoomType.Shop, RoomType.Start, RoomType.Shop, RoomType.Start], m_Entered);
    }

    [Fact]
    public void ABrokenMapLeavesTheOldOneAndAnEmptyOneHasNoRoom()
    {
        Receive(s_Floor);
        var writer = Write(s_Floor);
        Assert.Throws<NetReadException>(() => Read(writer.Buffer, writer.Length - 1));
        Assert.Throws<NetReadException>(() => Read([0x80, 0x02], 2));
        // Neither failed read has touched the rooms, so a message has to be read whole before it
        // replaces the old list.
        Assert.Equal(2, m_Map.Rooms.Count);

        Receive([]);
        m_Map.MarkCurrent(new Vector2(5f, 5f));
        Assert.Null(m_Map.CurrentRoom);
    }

    private static NetWriter Write(MinimapRoom[] rooms)
    {
        var writer = new NetWriter();
        GuestMap.Write(writer, rooms, live: null);
        return writer;
    }

    private void Receive(MinimapRoom[] rooms)
    {
        var writer = Write(rooms);
        Read(writer.Buffer, writer.Length);
    }

    private void Read(byte[] bytes, int length)
    {
        var reader = new NetReader();
        reader.Reset(bytes, 0, length);
        m_Map.Read(reader);
    }

    private void WalkThroughBoth()
    {
        // The first point lies in no room, the second in the shop and the third in the start room.
        // Beginning outside makes the next step a real entry.
        foreach (var at in new Vector2[] { new(100f, 0f), new(-27f, 7f), new(5f, 5f) })
            m_Map.MarkCurrent(at);
    }
}
