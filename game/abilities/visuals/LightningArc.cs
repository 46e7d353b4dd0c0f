/*
 * Draws a short-lived jagged line from a pool of reusable components. Show takes an arc,
 * overwrites its ends, colour, width and life, and shapes it at once; OnTick then bends it anew at
 * each flicker, fades it, and returns it to the pool when its life is over. Callers get no
 * reference back, so an arc cannot be changed or stopped from outside once shown.
 */
using Veyldrift.CombatSystems;
using Veyldrift.Gfx;

namespace Veyldrift.Abilities;

/// <summary>A jagged line of light that flickers between two points for a moment, even while a blow holds the game's clock.</summary>
internal sealed class LightningArc : Component
{
    private const int Points = 9;
    private const float ShortestLife = 0.05f;
    private const float SecondsBetweenFlickers = 0.035f;
    private const float JagsPerUnit = 0.08f;
    private const float LargestJag = 0.45f;
    private const float Whiteness = 0.6f;

    private static readonly Spares<LightningArc> s_Spares =
        new(static () => new SceneObject(nameof(LightningArc), AbilityRunner.Root).Add<LightningArc>());

    private LineRenderer m_Line = null!;
    private Vector2 m_From;
    private Vector2 m_To;
    private Color m_Color;
    private float m_Width;
    private bool m_IsJagged;
    private Countdown m_Life;
    private Interval m_Flicker = new(SecondsBetweenFlickers);

    /// <param name="life">In real seconds.</param>
    public static void Show(Vector2 from, Vector2 to, Color color, float life, float width, bool isJagged = true)
    {
        var arc = s_Spares.Take();
        arc.m_From = from;
        arc.m_To = to;
        arc.m_Color = color;
        arc.m_Width = width;
        arc.m_IsJagged = isJagged;
        // A life of zero or less still shows for 0.05 seconds.
        arc.m_Life.Start(MathF.Max(ShortestLife, life));
        // Without these two calls a reused arc would keep its former shape and faded colour until
        // its next tick. Both need m_Line, so OnCreated must have run before Take hands the arc
        // over.
        arc.Bend();
        arc.Fade();
    }

    internal static void ResetStatics() => s_Spares.Clear();

    protected override void OnCreated()
    {
        m_Line = SceneObject.Add<LineRenderer>();
        m_Line.Material = CombatMaterials.Additive;
        m_Line.CapVertices = 2;
        m_Line.SortingLayer = DrawLayers.FX;
        m_Line.SortingOrder = 30;
    }

    protected override void OnTick(float deltaTime)
    {
        // Real time is used instead of deltaTime, so the arc runs out even while game time stands
        // still.
        if (m_Life.Tick(Clock.RealDeltaTime))
        {
            s_Spares.Return(this);
            return;
        }

        if (m_IsJagged && m_Flicker.Tick(Clock.RealDeltaTime))
            Bend();
        Fade();
    }

    /// <summary>Draws new jags; only the ends stay where they are.</summary>
    private void Bend()
    {
        var way = m_To - m_From;
        // Ends that coincide give no direction, so up stands in for the perpendicular.
        var aside = way.Normalized == Vector2.Zero ? Vector2.Up : way.Normalized.Perpendicular;
        // A length of 4 gives jags up to 0.32; below 1 unit they stay at 0.08, and from about 5.6
        // units at 0.45.
        float jag = m_IsJagged ? Maths.Clamp(JagsPerUnit * way.Length, JagsPerUnit, LargestJag) : 0f;

        Span<Vector2> points = stackalloc Vector2[Points];
        for (int index = 0; index < Points; index++)
        {
            // Nine points make eight equal steps, so the last index lands exactly on m_To.
            points[index] = Vector2.Lerp(m_From, m_To, (float)index / (Points - 1));
            if (index is > 0 and < Points - 1)
                points[index] += aside * SharedRandom.Range(-jag, jag);
        }
        m_Line.SetPoints(points);
    }

    private void Fade()
    {
        float left = 1f - m_Life.Progress;
        m_Line.StartColor = Color.Lerp(m_Color, Color.White, Whiteness).WithAlpha(left);
        m_Line.EndColor = m_Color.WithAlpha(left);
        // A width of 0.22 shrinks to 0.132 by the end of life, and the far end is half as wide
        // throughout.
        m_Line.StartWidth = Maths.Lerp(0.6f, 1f, left) * m_Width;
        m_Line.EndWidth = m_Line.StartWidth / 2f;
    }
}
