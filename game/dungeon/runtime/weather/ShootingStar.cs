/*
 * Moves one reusable streak along a straight line and draws it as a two-point line. Launch sets
 * the path and shows it, Fly ages it each frame, and Draw works out both ends from the age. When
 * the life runs out the line is hidden, while Goal stays readable until the next launch.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>A streak of light that crosses the view, or comes down on a spot of the floor.</summary>
internal sealed class ShootingStar
{
    private const int Order = 40;
    private const float TailWidthShare = 0.15f;
    private const float ShortestTail = 0.05f;

    private static readonly Color s_Head = new(0.86f, 0.94f, 1f);
    private static readonly Color s_Tail = new(0.45f, 0.62f, 1f, 0f);

    private readonly LineRenderer m_Line;
    private Vector2 m_From;
    private Vector2 m_Velocity;
    private float m_Length;
    private float m_Age;
    private float m_Life;

    public ShootingStar(SceneObject parent)
    {
        m_Line = new SceneObject(nameof(ShootingStar), parent).Add<LineRenderer>();
        m_Line.CapVertices = 3;
        m_Line.Material = PropFactory.Additive;
        m_Line.SortingLayer = DrawLayers.Overhead;
        m_Line.SortingOrder = Order;
    }

    /// <summary>Where it strikes the floor at the end of its flight, if it does.</summary>
    public Vector2? Goal { get; private set; }

    public bool IsFlying { get; private set; }

    /// <summary>
    /// The seconds must be above zero, since Draw divides the age by them.
    /// </summary>
    public void Launch(Vector2 from, Vector2 velocity, float seconds, float length, float width, Vector2? goal)
    {
        m_From = from;
        m_Velocity = velocity;
        m_Life = seconds;
        m_Length = length;
        m_Age = 0f;
        // The start of the line is the tail, matching the order of points in Draw.
        m_Line.StartWidth = width * TailWidthShare;
        m_Line.EndWidth = width;
        Goal = goal;
        IsFlying = m_Line.Enabled = true;
        Draw();
    }

    /// <summary>True when its flight ends in this very frame.</summary>
    public bool Fly(float deltaTime)
    {
        if (!IsFlying)
            return false;

        m_Age += deltaTime;
        if (m_Age < m_Life)
        {
            Draw();
            return false;
        }

        IsFlying = m_Line.Enabled = false;
        return true;
    }

    private void Draw()
    {
        float way = m_Age / m_Life;
        var head = m_From + m_Velocity * m_Age;
        // The tail reaches its full length in the first tenth of the flight: a length of 2 shows 1
        // after a twentieth.
        float tail = MathF.Max(ShortestTail, m_Length * Maths.Clamp01(10f * way));
        m_Line.SetPoints(head - m_Velocity.Normalized * tail, head);
        m_Line.StartColor = s_Tail;
        // A star without a goal fades over its last quarter; one with a goal stays bright until it
        // strikes.
        m_Line.EndColor = s_Head.WithAlpha(Goal is null ? Maths.Clamp01(4f * (1f - way)) : 1f);
    }
}
