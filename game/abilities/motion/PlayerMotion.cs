using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>Where a hero can go.</summary>
public static class PlayerMotion
{
    private const float WallGap = 0.05f;
    private const float SpotRadius = 0.3f;
    private const float WayRadius = 0.2f;
    private const float WayTolerance = 0.1f;
    private const float SecondRing = 1.45f;
    private const int MostWallsTouched = 2;
    private const int LongestDetour = 12;

    private static readonly int s_Walls = Layers.Mask(Layers.Walls);
    private static readonly int s_NoFooting = Layers.Mask(Layers.Walls, Layers.Pit);
    private static readonly Vector2Int[] s_Steps = [new(1, 0), new(0, 1), new(-1, 0), new(0, -1)];
    private static readonly float[] s_Angles = [0f, 40f, -40f, 80f, -80f, 120f, -120f, 180f];

    /// <summary>How far a body of this radius gets before it meets a wall.</summary>
    public static float FreeDistance(Vector2 origin, Vector2 direction, float distance, float radius)
    {
        if (distance <= 0f || direction.Normalized == Vector2.Zero)
            return 0f;

        var wall = Physics.CastCircle(origin, radius, direction, distance, s_Walls);
        for (int push = 0; push < MostWallsTouched && wall is { Distance: 0f } touched; push++)
        {
            // The feet of a hero who leans against a wall are closer to it than the radius.
            origin += touched.Normal * (radius - Vector2.Dot(origin - touched.Point, touched.Normal));
            wall = Physics.CastCircle(origin, radius, direction, distance, s_Walls);
        }
        return wall is { } hit ? MathF.Max(0f, hit.Distance - WallGap) : distance;
    }

    /// <summary>Neither wall nor pit, and on the floor.</summary>
    public static bool IsFreeSpot(Vector2 position, float radius) =>
        !Physics.AnyInCircle(position, radius, s_NoFooting) && GameServices.Get<IDungeonService>()?.IsWalkable(position) != false;

    /// <summary>The goal, or where a body of this radius stops on the way there.</summary>
    public static Vector2 ClampToFloor(Vector2 from, Vector2 to, float radius)
    {
        var way = to - from;
        return from + way.Normalized * FreeDistance(from, way, way.Length, radius);
    }

    /// <summary>A spot at about this distance that can be reached from the centre, if possible in the preferred direction.</summary>
    public static bool FindSpotAround(Vector2 center, Vector2 preferred, float distance, out Vector2 spot)
    {
        var ahead = preferred.Normalized == Vector2.Zero ? Vector2.Right : preferred.Normalized;
        foreach (float reach in (ReadOnlySpan<float>)[distance, SecondRing * distance])
        {
            foreach (float angle in s_Angles)
            {
                var way = ahead.Rotated(angle) * reach;
                spot = center + way;
                if (IsFreeSpot(spot, SpotRadius) && FreeDistance(center, way, reach, WayRadius) >= reach - WayTolerance)
                    return true;
            }
        }

        spot = center;
        return false;
    }

    /// <summary>Whether one could walk there without a long detour. Walls, pits and shut doors are in the way.</summary>
    public static bool HasWay(Vector2 from, Vector2 to)
    {
        if (GameServices.Get<IDungeonService>() is not { } dungeon)
            return true;

        var start = Vector2Int.Floor(from);
        var goal = Vector2Int.Floor(to);
        var around = RectInt.Around(start, LongestDetour);
        var seen = new HashSet<Vector2Int> { start };
        var frontier = new Queue<Vector2Int>([start]);
        while (frontier.TryDequeue(out var cell))
        {
            if (cell == goal)
                return true;

            foreach (var step in s_Steps)
            {
                var next = cell + step;
                if (around.Contains(next) && dungeon.IsWalkable(next + Vector2.One / 2f) && seen.Add(next))
                    frontier.Enqueue(next);
            }
        }
        return false;
    }

    /// <summary>Takes the controls from the hero's player for some seconds of game time. A lock of somebody else's is left alone.</summary>
    public static void LockControls(IPlayer player, float seconds) => ControlLease.Take(player, seconds);
}
