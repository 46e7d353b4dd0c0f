/*
 * Rebuilds a mesh of the host from the points, uvs, colours and triangle indices that ReadStart
 * takes in once, when the node is made. ReadStart also sums up the area of the triangles, so that
 * Paint needs only the current scale to work out the cost. The inherited FitIn sets that cost
 * against the paint budget.
 */
using System.Runtime.InteropServices;

namespace Veyldrift.Net.Mirror;

internal sealed class MeshNode : DrawnNode
{
    private const int BytesPerPoint = 64;
    private const int BytesPerIndex = 8;

    private readonly MeshRenderer m_Renderer;

    // The area of all triangles at full size, and the most that they could cover.
    private float m_Area;
    private float m_MostArea;

    public MeshNode(SceneObject sceneObject) : this(sceneObject, sceneObject.Add<MeshRenderer>()) { }

    private MeshNode(SceneObject sceneObject, MeshRenderer renderer) : base(sceneObject, renderer) => m_Renderer = renderer;

    protected override float Paint
    {
        get
        {
            var scale = Object.Transform.Scale;
            float area = m_Area * MathF.Abs(scale.X * scale.Y);
            // The comparison is false for an area that is no number, so that one gets the cap too.
            return area < m_MostArea ? area : m_MostArea;
        }
    }

    public override void ReadStart(NetReader reader)
    {
        int count = reader.Count(reader.Remaining / (2 * sizeof(float)));
        Charge((long)BytesPerPoint * count);
        var points = ReadPoints(reader, count);
        var uvs = ReadPoints(reader, reader.Bool() ? count : 0);
        var colors = new Color32[reader.Bool() ? count : 0];
        reader.Raw(MemoryMarshal.AsBytes(colors.AsSpan()));

        int indexCount = reader.Count(reader.Remaining);
        // Charge wants the new total, not an addition, so the points are counted again: with 100
        // points and 300 indices it goes from 6400 to 8800 bytes.
        Charge((long)BytesPerPoint * count + (long)BytesPerIndex * indexCount);
        int[] triangles = new int[indexCount];
        for (int i = 0; i < triangles.Length; i++)
            triangles[i] = (int)reader.VarUInt();

        m_Renderer.Mesh = new Mesh { Name = $"mirror mesh {Id}", Positions = points, Uvs = uvs, Triangles = triangles };
        m_Renderer.Mesh.SetColors(colors);
        m_Area = AreaOf(points, triangles);
        m_MostArea = ScreenArea * triangles.Length / 3f;
    }

    private static float AreaOf(Vector2[] points, ReadOnlySpan<int> triangles)
    {
        float area = 0f;
        // One or two indices left over at the end make no triangle and are not counted.
        for (; triangles is [var first, var second, var third, ..]; triangles = triangles[3..])
        {
            // As uint a negative index becomes a huge one, so one comparison leaves out triangles
            // that point past either end.
            if (Math.Max((uint)first, Math.Max((uint)second, (uint)third)) >= points.Length)
                continue;

            Vector2 side = points[second] - points[first], other = points[third] - points[first];
            area += MathF.Abs(side.X * other.Y - side.Y * other.X) / 2f;
        }

        return area;
    }

    private static Vector2[] ReadPoints(NetReader reader, int count)
    {
        var points = new Vector2[count];
        for (int i = 0; i < points.Length; i++)
        {
            float x = reader.FiniteFloat();
            points[i] = new Vector2(x, reader.FiniteFloat());
        }

        return points;
    }
}
