using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

// A cast that starts overlapped hits at distance 0; one that starts in touch does so only if it moves into the surface.
// The direction need not have length 1. Without a direction or a length, only what overlaps at the start is found.
public static partial class Physics
{
    // A sight line to a point on a wall's face must not hit that wall.
    private const float UnseenEnd = 0.001f;

    // Far beyond any floor; an endless cast must end somewhere.
    private const float LongestCast = 4096f;

    private static readonly List<CastHit> s_Hits = [];

    public static CastHit? CastRay(Vector2 origin, Vector2 direction, float length, QueryFilter filter) =>
        CastCircle(origin, 0f, direction, length, filter);

    public static CastHit? CastLine(Vector2 from, Vector2 to, QueryFilter filter) =>
        CastCircle(from, 0f, to - from, Vector2.Distance(from, to), filter);

    /// <summary>The nearest hit, or none.</summary>
    public static CastHit? CastCircle(Vector2 origin, float radius, Vector2 direction, float length, QueryFilter filter) =>
        Cast(origin, radius, direction, length, filter) is [var nearest, ..] ? nearest : null;

    /// <summary>One hit for each collider, nearest first; returns how many were written.</summary>
    public static int CastCircle(Vector2 origin, float radius, Vector2 direction, float length, QueryFilter filter, Span<CastHit> hits) =>
        CopyWhatFits(Cast(origin, radius, direction, length, filter), hits);

    private static int CopyWhatFits<T>(ReadOnlySpan<T> found, Span<T> store)
    {
        int count = Math.Min(found.Length, store.Length);
        found[..count].CopyTo(store);
        return count;
    }

    private static ReadOnlySpan<CastHit> Cast(Vector2 origin, float radius, Vector2 direction, float length, QueryFilter filter)
    {
        if (!origin.IsFinite)
            return [];

        direction = direction.IsFinite ? direction.Normalized : Vector2.Zero;
        length = direction != Vector2.Zero && length > UnseenEnd ? MathF.Min(length, LongestCast) - UnseenEnd : 0f;
        var sweep = new Sweep(origin, radius > 0f ? radius : 0f, direction, length);

        s_Hits.Clear();
        foreach (var collider in PhysicsWorld.Near(sweep.Area, filter))
        {
            var gap = collider.GapTo(origin, sweep.Radius);
            if (sweep.Radius - gap.Distance > Shape.Tolerance)
            {
                s_Hits.Add(new CastHit(collider, 0f, gap.Point, gap.Normal, origin));
            }
            else if (length > 0f && collider.Sweep(sweep, out var impact))
            {
                var centroid = sweep.CenterAt(impact.Distance);
                s_Hits.Add(new CastHit(collider, impact.Distance, centroid - impact.Normal * sweep.Radius, impact.Normal, centroid));
            }
        }

        s_Hits.Sort(static (a, b) => (a.Distance, a.Collider.Id).CompareTo((b.Distance, b.Collider.Id)));
        if (s_DebugView.Exists())
            s_DebugView.NoteCast(s_Hits is [var nearest, ..] ? sweep with { Length = nearest.Distance } : sweep);
        return CollectionsMarshal.AsSpan(s_Hits);
    }
}
