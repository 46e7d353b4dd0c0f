using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>Where the live colliders are. Changes are only noted, and taken in before the next search.</summary>
internal static class PhysicsWorld
{
    private static readonly Dictionary<SceneObject, PhysicsBody> s_Bodies = [];
    private static readonly List<Collider> s_Outdated = [];
    private static readonly List<Collider> s_Found = [];

    // Kept apart, so that a body in a crowd does not look through all its neighbours to find the walls.
    private static ColliderGrid s_Standing = new();
    private static ColliderGrid s_Moving = new();

    public static void ResetStatics()
    {
        s_Bodies.Clear();
        s_Outdated.Clear();
        s_Found.Clear();
        (s_Standing, s_Moving) = (new ColliderGrid(), new ColliderGrid());
    }

    /// <summary>False if the object has a body already.</summary>
    public static bool Enter(PhysicsBody body) => s_Bodies.TryAdd(body.Owner, body);

    public static void Leave(PhysicsBody body)
    {
        if (s_Bodies.GetValueOrDefault(body.Owner) == body)
            s_Bodies.Remove(body.Owner);
    }

    /// <summary>Not a search through the components, of which one object may hold thousands.</summary>
    public static PhysicsBody? BodyAtOrAbove(SceneObject? node) =>
        node is null ? null : s_Bodies.TryGetValue(node, out var body) ? body : BodyAtOrAbove(node.Parent);

    public static void NoteOutdated(Collider collider) => s_Outdated.Add(collider);

    public static void File(Collider collider, Area? area) =>
        (collider.Body is { IsStatic: false } ? s_Moving : s_Standing).File(collider, area);

    public static void CatchUp()
    {
        foreach (var collider in s_Outdated)
            collider.Update();
        s_Outdated.Clear();
    }

    /// <summary>The colliders that pass the filter and may touch the area, in no order; good until the next call.</summary>
    public static Span<Collider> Near(scoped in Area area, QueryFilter filter, bool withMoving = true)
    {
        if (s_Outdated.Count > 0)
            CatchUp();

        s_Found.Clear();
        s_Standing.Search(area, filter.LayerMask, s_Found);
        if (withMoving)
            s_Moving.Search(area, filter.LayerMask, s_Found);

        var found = CollectionsMarshal.AsSpan(s_Found);
        int count = 0;
        foreach (var collider in found)
        {
            if ((filter.SeesTriggers || !collider.IsTrigger) && collider.Body is null or { TakesPart: true })
                found[count++] = collider;
        }

        return found[..count];
    }
}
