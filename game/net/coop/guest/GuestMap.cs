using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Net;

/// <summary>The host's floor as an online guest knows it: its rooms, and which of them the guest's own hero is in.</summary>
public sealed partial class GuestMap : IDungeonService
{
    private const int NoRoom = -1;

    private readonly List<MinimapRoom> m_Minimap = [];
    private readonly List<Room> m_Rooms = [];
    private readonly HashSet<int> m_Entered = [];
    private int m_Current = NoRoom;
    private Vector2 m_LastHero = new(float.MaxValue, float.MaxValue);

    public event Action? MinimapChanged;

    /// <summary>With the kind of room, and true: each room is entered once on a floor.</summary>
    public event Action<RoomType, bool>? RoomEntered;

    public IRoom? CurrentRoom => m_Current == NoRoom ? null : m_Rooms[m_Current];

    public IReadOnlyList<IRoom> Rooms => m_Rooms;

    public IReadOnlyList<MinimapRoom> Minimap => m_Minimap;

    // The host builds the world.
    public Vector2 BuildFloor(BiomeDef? biome, int seed, int act, int floorInAct, bool bossFloor, RunMode mode) => default;

    public void ClearFloor() { }

    public Vector2 BuildHub() => default;

    public void ClearHub() { }

    public bool IsWalkable(Vector2 world) => true;

    public bool IsPit(Vector2 world) => false;

    /// <summary>Finds the room that the guest's hero is in. A map that has just come enters no room by itself.</summary>
    public void MarkCurrent(Vector2 hero, bool isNewMap = false)
    {
        m_LastHero = hero;
        int index = RoomAt(hero);
        if (index == m_Current && !isNewMap)
            return;

        m_Current = index;
        if (index != NoRoom && !isNewMap && m_Entered.Add(index))
            RoomEntered.Deliver(m_Rooms[index].Type, true);

        for (int i = 0; i < m_Minimap.Count; i++)
        {
            if (m_Minimap[i].IsCurrent != (i == index))
                m_Minimap[i] = m_Minimap[i] with { IsCurrent = i == index };
        }

        MinimapChanged.Deliver();
    }

    private int RoomAt(Vector2 point)
    {
        if (m_Current != NoRoom && m_Rooms[m_Current].Contains(point))
            return m_Current;

        for (int i = 0; i < m_Rooms.Count; i++)
        {
            if (m_Rooms[i].Contains(point))
                return i;
        }

        return NoRoom;
    }

    private sealed record Room(RoomType Type, RectInt Bounds, Vector2 Center) : IRoom
    {
        private readonly Rect m_Ground = new(Center - new Vector2(Bounds.Width, Bounds.Height) / 2f, new Vector2(Bounds.Width, Bounds.Height));

        public bool Contains(Vector2 point) => m_Ground.Contains(point);
    }
}
