/*
 * Paints the colliders in view and the casts of the current frame as flat coloured shapes. Physics
 * passes each sweep to NoteCast while the view exists, and Draw later paints what was noted; both
 * first drop casts left from another frame. Draw must set m_Brush before the drawing helpers run,
 * since they all add their corners through it.
 */
namespace Veyldrift.Engine;

/// <summary>
/// Draws over the world what physics sees: solids red, triggers green, bodies blue with their velocity, this frame's casts yellow.
/// </summary>
internal sealed class PhysicsDebugView : Renderer
{
    private const float LineWidth = 1f / 20;
    private const float FillAlpha = 0.22f;
    private const int CircleSegments = 28;

    // A body's line ends where it would be after this long.
    private const float VelocitySeconds = 0.2f;

    private static readonly Color s_Solid = Color.FromRgb(0xFF4545);
    private static readonly Color s_Trigger = Color.FromRgb(0x3DDC6A);
    private static readonly Color s_Body = Color.FromRgb(0x4DA6FF);
    private static readonly Color s_Cast = Color.FromRgb(0xFFE14D);

    private readonly List<Sweep> m_Casts = [];
    private readonly List<Shape> m_Shapes = [];
    /// <summary>
    /// The frame that the sweeps in m_Casts belong to.
    /// </summary>
    private int m_CastFrame;
    private SpriteBrush m_Brush = null!;

    public override Bounds Bounds => default;

    internal override bool IsBackdrop => true;

    public static PhysicsDebugView Create()
    {
        // The last sorting layer and the highest order put the view above the rest.
        var view = new SceneObject("[PhysicsDebugView]").Add<PhysicsDebugView>();
        (view.SortingLayer, view.SortingOrder) = (SortingLayers.All[^1], int.MaxValue);
        return view;
    }

    public void NoteCast(in Sweep cast)
    {
        // The first cast of a new frame must not join those of an older one.
        ForgetOldCasts();
        m_Casts.Add(cast);
    }

    internal override void Draw(DrawList list)
    {
        m_Brush = list.Brush;
        if (!m_Brush.Begin(this) || !m_Brush.SetPicture(Texture.White))
            return;

        // Near returns a view of a shared list, so nothing called in this loop may start another
        // search.
        var view = new Area(list.View.Min, list.View.Max);
        foreach (var collider in PhysicsWorld.Near(view, Physics.AllLayers))
            DrawCollider(collider, view);

        // Needed here too: in a frame without casts, NoteCast does not run and the old ones would
        // stay on screen.
        ForgetOldCasts();
        foreach (var cast in m_Casts)
        {
            DrawLine(cast.Origin, cast.CenterAt(cast.Length), s_Cast);
            // The sweep was cut at its nearest hit, if any, so this circle marks where it stopped.
            // A ray has radius 0 and gets a small circle that can be seen.
            DrawCircle(cast.CenterAt(cast.Length), MathF.Max(cast.Radius, LineWidth), s_Cast);
        }
    }

    private static BrushPoint At(Vector2 position, Color color) => new(position, Vector2.Half, color);

    private void ForgetOldCasts()
    {
        if (m_CastFrame != Clock.Frame)
            m_Casts.Clear();
        m_CastFrame = Clock.Frame;
    }

    private void DrawCollider(Collider collider, in Area view)
    {
        // Null for triggers, for colliders without a body and for those of a static body; these
        // get no velocity line.
        var moving = collider is { IsTrigger: false, Body: { IsStatic: false } body } ? body : null;
        var color = collider.IsTrigger ? s_Trigger : moving is null ? s_Solid : s_Body;
        m_Shapes.Clear();
        collider.AddShapes(view, m_Shapes);
        foreach (var shape in m_Shapes)
        {
            // A circle has Min equal to Max, so Min is its centre.
            if (shape.IsCircle)
                DrawCircle(shape.Min, shape.Radius, color);
            else
                DrawBox(shape, color);
            if (moving is not null)
                DrawLine(shape.Bounds.Center, shape.Bounds.Center + moving.Velocity * VelocitySeconds, color);
        }
    }

    private void DrawBox(in Shape box, Color color)
    {
        var (upperLeft, lowerRight) = (new Vector2(box.Min.X, box.Max.Y), new Vector2(box.Max.X, box.Min.Y));
        var fill = color.WithAlpha(FillAlpha);
        m_Brush.Add(At(box.Min, fill), At(upperLeft, fill), At(box.Max, fill), At(lowerRight, fill));
        // Closed faces get no line, so a wall of many cells shows one outline around the whole
        // instead of a grid.
        if (box.IsOpen(Faces.Left))
            DrawLine(box.Min, upperLeft, color);
        if (box.IsOpen(Faces.Right))
            DrawLine(lowerRight, box.Max, color);
        if (box.IsOpen(Faces.Bottom))
            DrawLine(box.Min, lowerRight, color);
        if (box.IsOpen(Faces.Top))
            DrawLine(upperLeft, box.Max, color);
    }

    private void DrawCircle(Vector2 center, float radius, Color color)
    {
        var fill = color.WithAlpha(FillAlpha);
        for (int i = 0; i < CircleSegments; i++)
        {
            // Each step turns by 360 / 28, about 12.9 degrees; the last one ends at 360 and closes
            // the ring.
            var from = center + Vector2.FromAngle(i * 360f / CircleSegments) * radius;
            var to = center + Vector2.FromAngle((i + 1) * 360f / CircleSegments) * radius;
            m_Brush.Add(At(center, fill), At(from, fill), At(to, fill));
            DrawLine(from, to, color);
        }
    }

    private void DrawLine(Vector2 from, Vector2 to, Color color)
    {
        // Half the width is added at both ends too, so that lines meeting at a corner leave no
        // notch. A line from x 0 to 1 covers -0.025 to 1.025.
        var along = (to - from).Normalized * (LineWidth / 2f);
        var across = along.Perpendicular;
        (from, to) = (from - along, to + along);
        m_Brush.Add(At(from - across, color), At(from + across, color), At(to + across, color), At(to - across, color));
    }
}
