namespace Veyldrift.Dungeon;

// Where things and heroes can stand in the room.
public sealed partial class RoomController
{
    private const int PointTries = 48;
    private const int FarPointTries = 14;
    private const float Jitter = 0.2f;
    private const int FarthestRing = 4;
    private const float SpotInset = 1f;
    private const float SearchInset = 1.5f;

    /// <param name="rng">The shared generator if none is given.</param>
    /// <param name="marginTiles">Keeps off the walls, as far as the room's size allows.</param>
    public Vector2 RandomFloorPoint(Rng? rng, float marginTiles)
    {
        rng ??= Rng.Shared;
        int half = Math.Min(Bounds.Width, Bounds.Height) / 2;
        int margin = Math.Clamp(Maths.CeilToInt(marginTiles), 0, half < 2 ? 0 : half - 1);
        for (int attempt = 0; attempt < PointTries; attempt++)
        {
            int x = rng.Range(Bounds.XMin + margin, Bounds.XMax - margin);
            int y = rng.Range(Bounds.YMin + margin, Bounds.YMax - margin);
            if (!Floor.Grid.IsSpawnable(x, y))
                continue;

            float jitterX = rng.Range(-Jitter, Jitter), jitterY = rng.Range(-Jitter, Jitter);
            return CellGrid.CellCenter(x, y) + new Vector2(jitterX, jitterY);
        }

        foreach (var (x, y) in Bounds)
        {
            if (Floor.Grid.IsSpawnable(x, y))
                return CellGrid.CellCenter(x, y);
        }

        return Center;
    }

    /// <summary>A random point as far away as asked, or else the farthest of all that were drawn.</summary>
    /// <param name="avoidToo">A second point to keep away from, as that of the other hero.</param>
    public Vector2 RandomPointAway(Rng? rng, Vector2 avoid, float minDistance, float margin, Vector2? avoidToo = null)
    {
        var (farthest, distance) = (Center, -1f);
        for (int attempt = 0; attempt < FarPointTries && distance < minDistance; attempt++)
        {
            var point = RandomFloorPoint(rng, margin);
            float away = MathF.Min(Vector2.Distance(point, avoid), Vector2.Distance(point, avoidToo ?? avoid));
            if (away > distance)
                (farthest, distance) = (point, away);
        }

        return farthest;
    }

    /// <summary>Whether the point lies at least so far inside the room; a negative inset also takes points outside.</summary>
    public bool ContainsInterior(Vector2 point, float inset) =>
        point.X >= Bounds.XMin + inset && point.X <= Bounds.XMax - inset &&
        point.Y >= Bounds.YMin + inset && point.Y <= Bounds.YMax - inset;

    /// <summary>The middle of the nearest cell where someone can stand.</summary>
    /// <param name="around">The point near which to look.</param>
    /// <param name="orOn">The point's own cell comes first, and not last.</param>
    public Vector2 FreeSpotNear(Vector2 around, bool orOn)
    {
        var middle = Vector2Int.Floor(ClampInside(around, SearchInset));
        if (orOn && TryRing(middle, 0, out var spot))
            return spot;

        for (int radius = 1; radius <= FarthestRing; radius++)
        {
            if (TryRing(middle, radius, out spot))
                return spot;
        }

        return !orOn && TryRing(middle, 0, out spot) ? spot : RandomFloorPoint(null, SearchInset);
    }

    /// <summary>The nearest point that lies so far inside the room, or its middle line if it is too narrow for that.</summary>
    public Vector2 ClampInside(Vector2 point, float inset) =>
        new(Clamp(point.X, Bounds.XMin, Bounds.XMax, inset), Clamp(point.Y, Bounds.YMin, Bounds.YMax, inset));

    private static float Clamp(float value, float min, float max, float inset) =>
        max - min < 2f * inset ? (min + max) / 2f : Maths.Clamp(value, min + inset, max - inset);

    private bool TryRing(Vector2Int middle, int radius, out Vector2 spot)
    {
        for (int x = -radius; x <= radius; x++)
        {
            for (int y = -radius; y <= radius; y++)
            {
                spot = CellGrid.CellCenter(middle.X + x, middle.Y + y);
                if (Math.Max(Math.Abs(x), Math.Abs(y)) == radius && ContainsInterior(spot, SpotInset)
                    && Floor.Grid.IsSpawnable(middle.X + x, middle.Y + y))
                    return true;
            }
        }

        spot = default;
        return false;
    }
}
