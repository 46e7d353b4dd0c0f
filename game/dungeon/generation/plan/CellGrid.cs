namespace Veyldrift.Dungeon;

/// <summary>The cell map of a floor or the hub. Outside it all is solid, and writes there are ignored.</summary>
public sealed class CellGrid
{
    public const int NoRoom = -1;

    private readonly bool[] m_Floor;
    private readonly CellFlags[] m_Flags;
    private readonly short[] m_Room;

    public CellGrid(RectInt bounds)
    {
        OriginX = bounds.XMin;
        OriginY = bounds.YMin;
        Width = Math.Max(1, bounds.Width);
        Height = Math.Max(1, bounds.Height);
        m_Floor = new bool[Width * Height];
        m_Flags = new CellFlags[Width * Height];
        m_Room = new short[Width * Height];
        Array.Fill(m_Room, (short)NoRoom);
    }

    public int OriginX { get; }
    public int OriginY { get; }
    public int Width { get; }
    public int Height { get; }

    public RectInt Bounds => new(OriginX, OriginY, Width, Height);

    public static Vector2Int WorldToCell(Vector2 point) => Vector2Int.Floor(point);

    public static Vector2 CellCenter(int x, int y) => new(x + 0.5f, y + 0.5f);

    public static Vector2 CellCenter(Vector2Int cell) => CellCenter(cell.X, cell.Y);

    public bool InBounds(int x, int y) => (uint)(x - OriginX) < (uint)Width && (uint)(y - OriginY) < (uint)Height;

    /// <summary>Unchecked: ask <see cref="InBounds"/> first.</summary>
    public int Index(int x, int y) => x - OriginX + (y - OriginY) * Width;

    public bool IsFloor(int x, int y) => InBounds(x, y) && m_Floor[Index(x, y)];

    public bool IsSolid(int x, int y) => !IsFloor(x, y);

    public bool IsWalkable(int x, int y) => IsFloor(x, y) && !Has(x, y, CellFlags.Pit | CellFlags.Blocked | CellFlags.Gate);

    public bool IsSpawnable(int x, int y) => IsFloor(x, y) && !Has(x, y, CellFlags.NotSpawnable);

    /// <summary>The visible front of a wall: solid, with floor to its south.</summary>
    public bool IsFace(int x, int y) => IsSolid(x, y) && IsFloor(x, y - 1);

    public CellFlags Flags(int x, int y) => InBounds(x, y) ? m_Flags[Index(x, y)] : CellFlags.None;

    /// <summary>Whether the cell has any flag of the mask.</summary>
    public bool Has(int x, int y, CellFlags mask) => (Flags(x, y) & mask) != 0;

    /// <summary>Whether any cell of the rectangle has any flag of the mask.</summary>
    public bool HasAny(RectInt rect, CellFlags mask)
    {
        foreach (var (x, y) in rect)
        {
            if (Has(x, y, mask))
                return true;
        }

        return false;
    }

    public bool IsFloorOf(int room, Vector2Int cell) => IsFloor(cell.X, cell.Y) && RoomAt(cell.X, cell.Y) == room;

    public int RoomAt(int x, int y) => InBounds(x, y) ? m_Room[Index(x, y)] : NoRoom;

    public void SetFloor(int x, int y, bool floor)
    {
        if (InBounds(x, y))
            m_Floor[Index(x, y)] = floor;
    }

    public void AddFlags(int x, int y, CellFlags flags)
    {
        if (InBounds(x, y))
            m_Flags[Index(x, y)] |= flags;
    }

    public void RemoveFlags(int x, int y, CellFlags flags)
    {
        if (InBounds(x, y))
            m_Flags[Index(x, y)] &= ~flags;
    }

    public void SetRoom(int x, int y, int room)
    {
        if (InBounds(x, y))
            m_Room[Index(x, y)] = (short)room;
    }

    /// <summary>Makes the cells floor. With <see cref="NoRoom"/> they stay in the room they belong to.</summary>
    public void CarveRect(RectInt rect, int room, CellFlags flags)
    {
        foreach (var (x, y) in rect)
        {
            SetFloor(x, y, true);
            AddFlags(x, y, flags);
            if (room >= 0)
                SetRoom(x, y, room);
        }
    }

    public void FlagRect(RectInt rect, CellFlags flags)
    {
        foreach (var (x, y) in rect)
            AddFlags(x, y, flags);
    }

    public void UnflagRect(RectInt rect, CellFlags flags)
    {
        foreach (var (x, y) in rect)
            RemoveFlags(x, y, flags);
    }
}
