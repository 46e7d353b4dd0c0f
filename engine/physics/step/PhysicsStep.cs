namespace Veyldrift.Engine;

/// <summary>Moves all dynamic bodies: first each along its own way, then apart from each other, and solids have the last word.</summary>
internal static class PhysicsStep
{
    // Bodies that press on each other stay a little overlapped, which touch damage relies on.
    private const float PartedShare = 0.4f;
    private const float AllowedOverlap = 0.01f;

    // The golden angle: the directions of any run of ids lie evenly around the circle.
    private const double DegreesPerId = 137.50776405;

    private static readonly List<PhysicsBody> s_Bodies = [];
    private static readonly List<Mover> s_Shaped = [];

    public static void ResetStatics()
    {
        s_Bodies.Clear();
        s_Shaped.Clear();
    }

    public static void Add(PhysicsBody body) => s_Bodies.Add(body);

    public static void Remove(PhysicsBody body) => s_Bodies.Remove(body);

    /// <summary>Puts the objects of all bodies between their last two steps; 1 is the newest place.</summary>
    public static void ShowBodies(float blend)
    {
        foreach (var body in s_Bodies)
            body.Show(blend);
    }

    public static void Run(float step)
    {
        ShowBodies(1f);
        PhysicsWorld.CatchUp();

        s_Shaped.Clear();
        foreach (var body in s_Bodies)
        {
            if (body.Mover.Advance(step))
                s_Shaped.Add(body.Mover);
        }

        PartOverlappingPairs();
        foreach (var mover in s_Shaped)
            mover.Settle();
        foreach (var body in s_Bodies)
            body.Mover.Finish();
    }

    /// <summary>From left to right, each body meets only those that begin before it ends.</summary>
    private static void PartOverlappingPairs()
    {
        s_Shaped.Sort(static (a, b) => a.Left != b.Left ? (a.Left < b.Left ? -1 : 1) : a.Body.Id - b.Body.Id);
        for (int i = 0; i < s_Shaped.Count; i++)
        {
            var first = s_Shaped[i];
            float right = first.Left + 2f * first.Radius;
            for (int j = i + 1; j < s_Shaped.Count && s_Shaped[j].Left <= right; j++)
                Part(first, s_Shaped[j]);
        }
    }

    private static void Part(Mover first, Mover second)
    {
        var apart = second.Goal - first.Goal;
        float reach = first.Radius + second.Radius;
        float lightness = first.Lightness + second.Lightness;
        if (apart.LengthSquared >= reach * reach || lightness == 0f || !first.Minds(second) || !second.Minds(first))
            return;

        var line = apart.Normalized;
        if (line == Vector2.Zero)
            line = Vector2.FromAngle((float)((second.Body.Id - first.Body.Id) * DegreesPerId % 360));

        float parting = PartedShare * MathF.Max(0f, reach - apart.Length - AllowedOverlap);
        float approach = MathF.Max(0f, Vector2.Dot(first.Velocity - second.Velocity, line));
        first.Push(line * (-first.Lightness / lightness), parting, approach);
        second.Push(line * (second.Lightness / lightness), parting, approach);
    }
}
