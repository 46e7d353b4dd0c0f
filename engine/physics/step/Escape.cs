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
            float cost = Vector2.Distance(center + way, lastFree) + WeightOfLength * way.Length;
            if (IsBehindWall(center + way, lastFree, solidLayers, bodyLayerBit))
                cost += CostOfWrongSide;
            if (way.Length <= shortest + MaxDetour && cost < bestCost)
                (best, bestCost) = (way, cost);
        }

        return best;
    }

    /// <summary>Whether the way back from an exit begins with a solid, other than one that has closed over the last free place.</summary>
    private static bool IsBehindWall(Vector2 exit, Vector2 lastFree, int solidLayers, int bodyLayerBit)
    {
        var look = new Sweep(exit, 0f, (lastFree - exit).Normalized, MathF.Min(1f, Vector2.Distance(exit, lastFree)));
        s_Solids.Gather(look.Area, solidLayers, bodyLayerBit);
        foreach (ref readonly var shape in s_Solids.Shapes)
        {
            if (shape.Stops(look, out _) && shape.GapTo(lastFree).Distance > 0f)
                return true;
        }

        return false;
    }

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

    private static float DistanceToEdge(in Area box, Vector2 inside, Vector2 direction)
    {
        var (toMin, toMax) = (box.Min - inside, box.Max - inside);
        return MathF.Min(Along(toMin.X, toMax.X, direction.X), Along(toMin.Y, toMax.Y, direction.Y));

        static float Along(float back, float ahead, float pace) => pace == 0f ? float.PositiveInfinity : (pace < 0f ? back : ahead) / pace;
    }
}
