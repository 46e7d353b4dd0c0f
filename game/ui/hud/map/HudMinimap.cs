using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>
/// The floor as squares for rooms and bars for the ways between them, with the hero as a dot. A way to a room that is not known yet
/// ends in a stub. In the corner of the HUD it keeps the hero's room in view; on the map screen it shows the whole floor.
/// </summary>
internal sealed partial class HudMinimap : HudPart
{
    private const float SquareShare = 0.66f;
    private const float WayShare = 0.3f;
    private const float StubShare = 0.6f;
    private const float BossRoomGrowth = 2f;

    // As drawn; half of it is crisp as well.
    private const float IconSize = 16f;

    // How far the dot may leave the square of its room, in parts of the room.
    private const float FurthestOut = 0.4f;

    // By the bits of MinimapRoom.Links.
    private static readonly Vector2Int[] s_Sides = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];

    private readonly HashSet<Vector2Int> m_ShownSlots = [];
    private IDungeonService? m_Dungeon;
    private bool m_IsDirty = true;
    private float m_Pitch;
    private float m_Square;
    private Vector2 m_Middle;
    private MinimapRoom? m_HerosRoom;

    public static bool Visible(in MinimapRoom room) => room.Revealed || room.Visited || room.IsCurrent;

    public override void SetMode(HudMode mode)
    {
        base.SetMode(mode);
        MarkDirty();
    }

    public void MarkDirty() => m_IsDirty = true;

    public override void Tick(float deltaTime)
    {
        ListenTo(CoreRefs.Dungeon);
        if (m_IsDirty)
        {
            m_IsDirty = false;
            Redraw(m_Dungeon?.Minimap ?? []);
        }

        PlaceDot();
        m_Key?.Refresh();
    }

    /// <summary>A guest's map comes and goes with the host's game.</summary>
    private void ListenTo(IDungeonService? dungeon)
    {
        if (dungeon == m_Dungeon)
            return;

        m_Dungeon?.MinimapChanged -= MarkDirty;
        m_Dungeon = dungeon;
        m_Dungeon?.MinimapChanged += MarkDirty;
        MarkDirty();
    }

    private void Redraw(IReadOnlyList<MinimapRoom> rooms)
    {
        m_ShownSlots.Clear();
        m_HerosRoom = null;
        RectInt? extent = null;
        foreach (var room in rooms)
        {
            if (!Visible(room))
                continue;

            var square = new RectInt(room.Slot.X, room.Slot.Y, 1, 1);
            extent = extent?.Union(square) ?? square;
            m_ShownSlots.Add(room.Slot);
            if (room.IsCurrent)
                m_HerosRoom = room;
        }

        if (extent is { } slots)
            FitSlots(slots);
        DrawWays(rooms);
        DrawRooms(rooms);
    }

    private void FitSlots(RectInt slots)
    {
        // Beyond the outermost rooms the whole map needs no gap; in the corner that keeps them off the frame.
        float spared = m_Layout.IsCorner ? 0f : 1f - SquareShare;
        var room = m_Layout.Inner;
        float fitting = MathF.Min(room.X / (slots.Width - spared), room.Y / (slots.Height - spared));
        m_Pitch = MathF.Floor(Maths.Clamp(fitting, m_Layout.SmallestPitch, m_Layout.LargestPitch));
        m_Square = MathF.Round(SquareShare * m_Pitch);

        // Rounded once for all, so that the rooms stand evenly.
        var middle = m_Pitch * (slots.Center - Vector2.Half);
        m_Middle = new Vector2(MathF.Round(middle.X), MathF.Round(middle.Y));

        var drawn = m_Pitch * new Vector2(slots.Width - 1, slots.Height - 1) + Vector2.One * m_Square;
        var hidden = Vector2.Max(Vector2.Zero, drawn - room);
        m_Content.AnchoredPosition = m_Layout.IsCorner && m_HerosRoom is { } current
            ? -Vector2.Max(hidden / -2f, Vector2.Min(PlaceOf(current.Slot), hidden / 2f))
            : Vector2.Zero;
    }

    private Vector2 PlaceOf(Vector2Int slot) => m_Pitch * new Vector2(slot.X, slot.Y) - m_Middle;

    private void DrawWays(IReadOnlyList<MinimapRoom> rooms)
    {
        int drawn = 0;
        foreach (var room in rooms)
        {
            if (!Visible(room))
                continue;

            for (int side = 0; side < s_Sides.Length; side++)
            {
                // Of two rooms that are both shown, the one in the west or south draws the way between them.
                bool isKnown = m_ShownSlots.Contains(room.Slot + s_Sides[side]);
                if ((room.Links & (1 << side)) != 0 && (side < 2 || !isKnown))
                    DrawWay(WayAt(drawn++), PlaceOf(room.Slot), s_Sides[side], isKnown);
            }
        }

        for (int spare = drawn; spare < m_Ways.Count; spare++)
            m_Ways[spare].Enabled = false;
    }

    private void DrawWay(Image way, Vector2 from, Vector2Int side, bool isKnown)
    {
        float gap = m_Pitch - m_Square;
        float length = isKnown ? gap + 2f : MathF.Max(2f, MathF.Round(StubShare * gap)) + 1f;
        float distance = isKnown ? m_Pitch / 2f : (m_Square + length) / 2f - 1f;
        float thickness = MathF.Max(2f, MathF.Round(WayShare * m_Square));

        way.Enabled = true;
        way.Color = isKnown ? s_Way : s_Stub;
        way.Rect.Place(
            Anchor.Middle, side.X == 0 ? new(thickness, length) : new(length, thickness), from + distance * new Vector2(side.X, side.Y));
    }

    private void DrawRooms(IReadOnlyList<MinimapRoom> rooms)
    {
        for (int i = 0; i < rooms.Count; i++)
            DrawRoom(ViewAt(i), rooms[i]);
        for (int spare = rooms.Count; spare < m_Views.Count; spare++)
            m_Views[spare].Hide();
    }

    private void DrawRoom(RoomView view, in MinimapRoom room)
    {
        view.Hide();
        if (!Visible(room))
            return;

        float side = m_Square + (room.Type == RoomType.Boss ? BossRoomGrowth : 0f);
        var place = PlaceOf(room.Slot);
        view.Square.Enabled = view.Edge.Enabled = true;
        view.Square.Rect.Place(Anchor.Middle, new(side, side), place);
        view.Edge.Rect.Place(Anchor.Middle, new(side + 2f, side + 2f), place);
        view.Edge.Color = room.IsCurrent ? s_Here : s_Edge;

        // A bought map also shows where nobody has been yet, and there most rooms have nothing to clear.
        view.Square.Color = room switch
        {
            { IsCurrent: true } => Color.Lerp(s_Visited, s_Here, 0.55f),
            { Visited: false }  => s_Revealed,
            { Cleared: true }   => s_Cleared,
            _                   => s_Visited,
        };

        var (icon, tint) = room.Rift ? RiftIcon() : IconFor(room.Type);
        float iconSide = side < IconSize ? IconSize / 2f : IconSize;
        CoreWidgets.SetIcon(view.Icon, icon);
        view.Icon.Rect.Place(Anchor.Middle, new(iconSide, iconSide), place);
        view.Icon.Color = room.Visited || room.IsCurrent ? tint : tint.WithAlpha(0.75f);
    }

    private void PlaceDot()
    {
        var hero = Party.Own.Hero;
        m_Dot.Enabled = hero.Exists() && m_HerosRoom is not null;
        if (!hero.Exists() || m_HerosRoom is not { } room)
            return;

        Rect cells = room.Cells;
        var within = (hero.Position - cells.Min) / Vector2.Max(Vector2.One, cells.Size);
        within = Vector2.Max(Vector2.One * -FurthestOut, Vector2.Min(within, Vector2.One * (1f + FurthestOut)));
        var place = PlaceOf(room.Slot) + MathF.Max(1f, m_Square - 3f) * (within - Vector2.Half);
        m_Dot.Rect.AnchoredPosition = new Vector2(MathF.Round(place.X), MathF.Round(place.Y));
    }
}
