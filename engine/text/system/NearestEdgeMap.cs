/*
 * Keeps for each texel the nearest edge point offered so far and its squared distance, in two
 * arrays that change together. OutlineGlyph.MakeField first calls Add wherever a cut meets the
 * outline, which seeds the texels around that point. Spread then hands the points on from row to
 * row, up and back down. Distance is only meaningful after that.
 */
using System.Runtime.CompilerServices;

namespace Veyldrift.Engine;

/// <summary>Finds for every texel of an area the nearest of many points on an edge, by handing them from neighbour to neighbour.</summary>
internal sealed class NearestEdgeMap
{
    /// <summary>
    /// A point that was never set lies about twice Far squared from texels near the origin, so a
    /// neighbour that hands it on cannot beat the starting value of Far squared.
    /// </summary>
    private const float Far = 1e4f;

    private readonly RectInt m_Area;

    // Counted so that the centres of the texels lie on whole numbers.
    private readonly Vector2[] m_Points;
    private readonly float[] m_SquaredDistances;

    public NearestEdgeMap(RectInt area)
    {
        m_Area = area;
        m_Points = new Vector2[area.Width * area.Height];
        m_SquaredDistances = new float[m_Points.Length];
        Array.Fill(m_Points, new Vector2(Far, Far));
        Array.Fill(m_SquaredDistances, Far * Far);
    }

    public float Distance(int texel) => MathF.Sqrt(m_SquaredDistances[texel]);

    public void Add(Vector2 point)
    {
        // With m_Area.X at -4, an x of 2.75 becomes 6.25, so columns 6 and 7 are offered the
        // point; their centres lie at 2.5 and 3.5.
        point -= new Vector2(m_Area.X + 0.5f, m_Area.Y + 0.5f);
        var (left, bottom) = Vector2Int.Floor(point);
        for (int y = Math.Max(bottom, 0); y < Math.Min(bottom + 2, m_Area.Height); y++)
        {
            for (int x = Math.Max(left, 0); x < Math.Min(left + 2, m_Area.Width); x++)
                Offer(x, y, point);
        }
    }

    public void Spread()
    {
        for (int y = 1; y < m_Area.Height; y++)
            SweepRow(y, y - 1);
        for (int y = m_Area.Height - 2; y >= 0; y--)
            SweepRow(y, y + 1);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void SweepRow(int y, int doneRow)
    {
        int width = m_Area.Width, row = y * width, done = doneRow * width;
        for (int x = 1; x < width - 1; x++)
        {
            Offer(x, y, m_Points[done + x - 1]);
            Offer(x, y, m_Points[done + x]);
            Offer(x, y, m_Points[done + x + 1]);
            Offer(x, y, m_Points[row + x - 1]);
        }

        for (int x = width - 2; x >= 0; x--)
            Offer(x, y, m_Points[row + x + 1]);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private void Offer(int x, int y, Vector2 point)
    {
        int texel = y * m_Area.Width + x;
        float across = point.X - x, along = point.Y - y;
        float squared = across * across + along * along;
        if (squared < m_SquaredDistances[texel])
            (m_SquaredDistances[texel], m_Points[texel]) = (squared, point);
    }
}
