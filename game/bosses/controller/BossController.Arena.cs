using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Bosses;

// The room that it fights in.
internal sealed partial class BossController
{
    private const float SmallestArena = 2f;
    private const int SmallestRoom = 3;
    private const int FreePointTries = 12;

    internal static readonly int WallMask = Layers.Mask(Layers.Walls);
    private static readonly Vector2 s_UsualArena = new(20f, 13f);

    public Rect Arena { get; private set; }

    public Vector2 ArenaCenter => Arena.Center;

    public Vector2 ClampToArena(Vector2 point, float margin) => new(
        ClampBetween(point.X, Arena.XMin, Arena.XMax, margin), ClampBetween(point.Y, Arena.YMin, Arena.YMax, margin));

    public bool IsFree(Vector2 point, float radius) =>
        BossSvc.Guard.Ask((BossSvc.Dungeon, point), static it => it.Dungeon?.IsWalkable(it.point) != false, "walkable", true)
        && !Physics.AnyInCircle(point, radius, WallMask);

    /// <summary>The desired point, or one nearer to the middle of the arena; the boss's own place when nothing is free.</summary>
    /// <param name="jitter">How far the tries stray.</param>
    public Vector2 FindFreePoint(Vector2 desired, float radius, float jitter)
    {
        for (int k = 0; k <= FreePointTries; k++)
        {
            float inwards = (float)k / FreePointTries;
            var point = Vector2.Lerp(desired, ArenaCenter, 0.6f * inwards);
            if (k > 0)
                point += Rng.InsideUnitCircle() * (jitter * (1f - 0.5f * inwards));
            point = ClampToArena(point, radius + 0.4f);
            if (IsFree(point, radius))
                return point;
        }

        var middle = ClampToArena(ArenaCenter, radius + 0.4f);
        return IsFree(middle, radius) ? middle : Position;
    }

    /// <summary>How far a body of this radius gets before a wall or the arena's edge.</summary>
    public float WallDistance(Vector2 from, Vector2 dir, float max, float castRadius)
    {
        if (dir.LengthSquared < 0.0001f)
            return 0f;

        float free = Physics.CastCircle(from, castRadius, dir, max, WallMask)?.Distance ?? max;
        return MathF.Max(0f, MathF.Min(free, DistanceToArenaEdge(from, dir.Normalized, max)));
    }

    /// <summary>The whole length for a point that lies outside.</summary>
    private float DistanceToArenaEdge(Vector2 from, Vector2 dir, float max)
    {
        if (!Arena.Contains(from))
            return max;

        float distance = max;
        if (MathF.Abs(dir.X) > 0.0001f)
            distance = MathF.Min(distance, ((dir.X > 0f ? Arena.XMax : Arena.XMin) - from.X) / dir.X);
        if (MathF.Abs(dir.Y) > 0.0001f)
            distance = MathF.Min(distance, ((dir.Y > 0f ? Arena.YMax : Arena.YMin) - from.Y) / dir.Y);
        return MathF.Max(0f, distance);
    }

    /// <summary>0 in the middle of the arena, 1 at its edge. Mini-bosses do not mind the edge.</summary>
    public float EdgeFactor(Vector2 point)
    {
        if (Def.IsMiniBoss)
            return 0f;

        var reach = Vector2.Max(Vector2.One, Arena.Size / 2f - new Vector2(1.5f, 1.5f));
        var outwards = Vector2.Abs(point - ArenaCenter);
        return Maths.Clamp01(2f * (MathF.Max(outwards.X / reach.X, outwards.Y / reach.Y) - 0.4f));
    }

    private static float ClampBetween(float value, float low, float high, float margin) =>
        high - low < 2f * margin ? (low + high) / 2f : Maths.Clamp(value, low + margin, high - margin);

    /// <summary>Without an arena it fights in the hero's room.</summary>
    private void SetArena(Rect arena)
    {
        if (arena is { Width: > SmallestArena, Height: > SmallestArena })
        {
            Arena = arena;
            return;
        }

        var room = BossSvc.Guard.Ask(BossSvc.Dungeon, static dungeon => dungeon.CurrentRoom, "room", null);
        bool hasRoom = room is { Bounds: { Width: >= SmallestRoom, Height: >= SmallestRoom } };
        var size = hasRoom ? new Vector2(room!.Bounds.Width, room.Bounds.Height) : s_UsualArena;
        Arena = new Rect((hasRoom ? room!.Center : Position) - size / 2f, size);
    }
}
