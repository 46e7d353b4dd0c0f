namespace Veyldrift.Engine;

/// <summary>
/// Which layers collide, and the queries. A query finds enabled colliders of active objects, the caller's own among them.
/// Results go into the caller's store, as many as fit; equal states give equal results.
/// </summary>
public static partial class Physics
{
    /// <summary>What a filter does that does not say otherwise.</summary>
    public const bool QueriesSeeTriggers = true;

    public const int AllLayers = ~0;

    private static readonly int[] s_CollidingLayers = new int[SceneObject.LayerCount];
    private static PhysicsDebugView? s_DebugView;

    /// <summary>Draws solids red, triggers green, bodies blue with their velocity, and the frame's casts yellow.</summary>
    public static bool ShowsDebugView
    {
        get => s_DebugView.Exists();
        set
        {
            if (value == ShowsDebugView)
                return;

            s_DebugView?.Owner.Destroy();
            s_DebugView = value ? PhysicsDebugView.Create() : null;
        }
    }

    /// <summary>
    /// From now on the layer and those of the mask collide with each other: solids stop bodies, and bodies push each other apart.
    /// At the start no layers collide.
    /// </summary>
    public static void LetCollide(int layer, int withLayers)
    {
        s_CollidingLayers[layer] |= withLayers;
        for (int other = 0; other < s_CollidingLayers.Length; other++)
        {
            if ((withLayers & (1 << other)) != 0)
                s_CollidingLayers[other] |= 1 << layer;
        }
    }

    /// <summary>The mask of all layers that collide with the given one.</summary>
    public static int LayersCollidingWith(int layer) => s_CollidingLayers[layer];

    internal static void ResetStatics()
    {
        Array.Clear(s_CollidingLayers);
        s_DebugView = null;
        PhysicsWorld.ResetStatics();
        PhysicsStep.ResetStatics();
    }
}
