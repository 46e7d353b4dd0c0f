namespace Veyldrift.Engine;

/// <summary>The way out for a body whose centre lies inside a solid, because a gate shut on it or it was put there.</summary>
internal static class Escape
{
    private const int Directions = 8;
    private const int MaxShapesOnTheWay = 64;
    private const float ExitMargin = 0.01f;

    // Both sides of a wall one cell thick are exits. Its far end is none, however near that is to the last free place.
    private const float MaxDetour = 1.5f;

    // Of two exits that are equally near, the body keeps to the one that it has set out for.
    private const float WeightOfLength = 0.05f;

    // Near a room's corner the back of the other wall can be the nearer exit, and behind a wall there is nothing.
    private const float CostOfWrongSide = 2f * MaxDetour;

    private static readonly Surroundings s_Solids = new();

    /// <summary>From the centre to the exit that is nearest to where the body last stood free.</summary>
    public static Vector2 WayOut(Vector2 center, Vector2 lastFree, int solidLayers, int bodyLayerBit)
    {
        Span<Vector2> ways = stackalloc Vector2[Directions];
        float shortest = float.PositiveInfinity;
        for (int i = 0; i < ways.Length; i++)
        {
            var direction = Vector2.FromAngle(i * 360f / Directions);
            ways[i] = direction * DistanceOut(center, direction, solidLayers, bodyLayerBit);
            shortest = MathF.Min(shortest, ways[i].Length);
        }

        var (best, bestCost) = (Vector2.Zero, float.PositiveInfinity);
        foreach (var way in ways)
        {
            var onwards = lastFree - (center + way);
            bool wrongSide = IsBlocked(center + way, onwards.Limited(1f), solidLayers, bodyLayerBit);
            float cost = onwards.Length + WeightOfLength * way.Length + (wrongSide ? CostOfWrongSide : 0f);
            if (way.Length <= shortest + MaxDetour && cost < bestCost)
                (best, bestCost) = (way, cost);
        }

        return best;
    }

    private static bool IsBlocked(Vector2 from, Vector2 way, int solidLayers, int bodyLayerBit) =>
        s_Solids.Gather(Area.Around(from, way.Length), solidLayers, bodyLayerBit) && !s_Solids.Move(ref from, 0f, ref way, out _);

    private static float DistanceOut(Vector2 center, Vector2 direction, int solidLayers, int bodyLayerBit)
    {
        float distance = 0f;
        for (int crossed = 0; crossed < MaxShapesOnTheWay; crossed++)
        {
            var point = center + direction * distance;
            s_Solids.Gather(Area.Around(point, ExitMargin), solidLayers, bodyLayerBit);
            if (!s_Solids.Contain(point))
                break;

            float through = 0f;
            foreach (ref readonly var shape in s_Solids.Shapes)
            {
                if (shape.GapTo(point).Distance <= Shape.Tolerance)
                    through = MathF.Max(through, DistanceToEdge(shape.Area, point, direction));
            }

            distance += through + ExitMargin;
        }

        return distance;
    }

    private static float DistanceToEdge(in Area box, Vector2 inside, Vector2 direction) =>
        MathF.Min(Along(box.Min.X - inside.X, box.Max.X - inside.X, direction.X), Along(box.Min.Y - inside.Y, box.Max.Y - inside.Y, direction.Y));

    private static float Along(float toMin, float toMax, float pace) => pace == 0f ? float.PositiveInfinity : (pace < 0f ? toMin : toMax) / pace;
}
