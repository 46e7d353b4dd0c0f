namespace Veyldrift.Player;

/// <summary>One picture of a hero, and what every pixel of it is.</summary>
internal sealed class PosedBody
{
    private const int MostRowsFromAnchor = 2;

    private readonly PoseMatch m_Match;
    private readonly (BodyZone Zone, Shade Shade)[] m_Zones;

    public PosedBody(BodyLayout layout, GearFrame idle, GearFrame frame)
    {
        Layout = layout;
        Frame = frame;
        m_Match = PoseMatch.Find(idle, frame);
        m_Zones = new (BodyZone, Shade)[frame.Width * frame.Height];
        foreach (var (x, y) in frame.Area)
        {
            if (m_Match.IdleRow(y) is { } idleRow && !frame.IsClear(x, y))
                m_Zones[y * frame.Width + x] = layout.ZoneOf(frame[x, y], x - m_Match.Shift(y), idleRow);
        }
    }

    public BodyLayout Layout { get; }

    public GearFrame Frame { get; }

    public (BodyZone Zone, Shade Shade) ZoneAt(int x, int y) => m_Zones[y * Frame.Width + x];

    /// <summary>Where an anchor of the layout has gone in this pose; none if that part of the body does not show.</summary>
    public Vector2Int? Find(string anchorName)
    {
        if (Layout.Anchor(anchorName) is not { } anchor)
            return null;

        int nearest = MostRowsFromAnchor;
        Vector2Int? found = null;
        bool isOnBody = false;
        for (int y = 0; y < Frame.Height; y++)
        {
            if (m_Match.IdleRow(y) is not { } idleRow || Math.Abs(idleRow - anchor.Y) is var distance && distance > nearest)
                continue;

            var point = new Vector2Int(anchor.X + m_Match.Shift(y), y);
            bool isBody = !Frame.IsClear(point.X, y);
            if (found is not null && distance == nearest && (isOnBody || !isBody))
                continue;

            (nearest, found, isOnBody) = (distance, point, isBody);
        }

        return found;
    }

    /// <summary>The first row that shows this row of the idle pose or a lower one.</summary>
    public int? FirstRowFrom(int idleRow)
    {
        for (int y = 0; y < Frame.Height; y++)
        {
            if (m_Match.IdleRow(y) >= idleRow)
                return y;
        }

        return null;
    }
}
