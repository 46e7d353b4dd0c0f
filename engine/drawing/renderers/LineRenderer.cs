using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>A band through points of the world, with mitred corners and the "_MainTex" of its material stretched along it.</summary>
[TemplateSettings]
public sealed class LineRenderer : Renderer
{
    // Half widths; a hairpin's mitre would else reach across the screen.
    private const float MaxMitre = 3f;

    // Four to a shape, going round. Shared, because it is full only within one call.
    private static readonly List<BrushPoint> s_Corners = [];

    [TemplateValue]
    private List<Vector2> m_Points = [];

    public ReadOnlySpan<Vector2> Points => CollectionsMarshal.AsSpan(Read(m_Points));

    /// <summary>Joins the last point to the first.</summary>
    public bool IsClosed { get => Read(field); set => field = CanWrite ? value : field; }

    public float StartWidth { get => Read(field); set => Reshape(ref field, value); } = 1f;

    public float EndWidth { get => Read(field); set => Reshape(ref field, value); } = 1f;

    public Color StartColor { get => Read(field); set => field = CanWrite ? value : field; } = Color.White;

    public Color EndColor { get => Read(field); set => field = CanWrite ? value : field; } = Color.White;

    /// <summary>How many vertices round each end of an open line; 0 cuts it off square.</summary>
    public int CapVertices { get => Read(field); set => field = CanWrite ? value : field; }

    public override Bounds Bounds
    {
        get
        {
            var points = Bounds.Around(Points);
            return points with { Size = points.Size + Vector2.One * (MaxMitre * MathF.Max(StartWidth, EndWidth)) };
        }
    }

    /// <summary>Keeps a copy.</summary>
    public void SetPoints(params ReadOnlySpan<Vector2> points)
    {
        if (!CanWrite)
            return;

        CollectionsMarshal.SetCount(m_Points, points.Length);
        points.CopyTo(CollectionsMarshal.AsSpan(m_Points));
        InvalidateBounds();
    }

    /// <summary>Gives the mesh the shape of the band, in the space of the world.</summary>
    public void CopyTo(Mesh mesh)
    {
        Trace();
        mesh.Fill(CollectionsMarshal.AsSpan(s_Corners));
    }

    internal override void Draw(DrawList list)
    {
        Trace();
        if (s_Corners.Count == 0 || !list.Brush.Begin(this) || !list.Brush.SetMaterialPicture())
            return;

        for (var corners = CollectionsMarshal.AsSpan(s_Corners); !corners.IsEmpty; corners = corners[4..])
            list.Brush.Add(corners[0], corners[1], corners[2], corners[3]);
    }

    private void Trace()
    {
        s_Corners.Clear();
        int segments = IsClosed ? m_Points.Count : m_Points.Count - 1;
        float length = 0f;
        for (int i = 0; i < segments; i++)
            length += Segment(i).Length;
        if (length <= 0f)
            return;

        var from = JointAt(0, 0f);
        AddCap(from, 1f);
        float travelled = 0f;
        for (int i = 0; i < segments; i++)
        {
            travelled += Segment(i).Length;
            var to = JointAt(i + 1, travelled / length);
            AddShape(Edge(from, 0f), Edge(from, 1f), Edge(to, 1f), Edge(to, 0f));
            from = to;
        }

        AddCap(from, -1f);
    }

    private static BrushPoint Edge(in Joint joint, float across) =>
        new(joint.Point + joint.ToLeft * (2f * across - 1f), new Vector2(joint.Along, across), joint.Color);

    private static void AddShape(in BrushPoint a, in BrushPoint b, in BrushPoint c, in BrushPoint d)
    {
        s_Corners.Add(a);
        s_Corners.Add(b);
        s_Corners.Add(c);
        s_Corners.Add(d);
    }

    /// <summary>From this point to the next; nothing beyond the ends of an open line.</summary>
    private Vector2 Segment(int index)
    {
        int count = m_Points.Count;
        return IsClosed || (uint)index < count - 1 ? m_Points[(index + 1) % count] - m_Points[(index + count) % count] : Vector2.Zero;
    }

    private Joint JointAt(int index, float along)
    {
        Vector2 arriving = Segment(index - 1).Normalized, leaving = Segment(index).Normalized;
        var tangent = (arriving + leaving).Normalized;
        float squeeze = MathF.Max(1f / MaxMitre, MathF.Max(Vector2.Dot(tangent, arriving), Vector2.Dot(tangent, leaving)));
        var toLeft = tangent.Perpendicular * (Maths.Lerp(StartWidth, EndWidth, along) / 2f / squeeze);
        return new Joint(m_Points[index % m_Points.Count], toLeft, along, Color.Lerp(StartColor, EndColor, along));
    }

    /// <param name="turn">1 rounds off the start, -1 the end.</param>
    private void AddCap(in Joint end, float turn)
    {
        if (IsClosed || CapVertices <= 0)
            return;

        var former = Edge(end, 1f);
        for (int i = 1; i <= CapVertices + 1; i++)
        {
            float share = (float)i / (CapVertices + 1);
            var next = Edge(end, 1f - share) with { Position = end.Point + end.ToLeft.Rotated(turn * 180f * share) };
            AddShape(Edge(end, 0.5f), former, next, next);
            former = next;
        }
    }

    private readonly record struct Joint(Vector2 Point, Vector2 ToLeft, float Along, Color Color);
}
