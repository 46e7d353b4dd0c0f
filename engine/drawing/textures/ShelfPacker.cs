namespace Veyldrift.Engine;

/// <summary>Hands out rectangles of a strip of fixed width, in shelves of similar heights, and takes them back.</summary>
internal sealed class ShelfPacker(int width, int maxHeight)
{
    private const int HeightStep = 8;

    private readonly List<RectInt> m_Gaps = [];

    public int UsedHeight { get; private set; }

    public Vector2Int? Take(Vector2Int size)
    {
        int height = ShelfHeight(size.Y);
        int best = -1;
        for (int i = 0; i < m_Gaps.Count; i++)
        {
            var gap = m_Gaps[i];
            if (gap.Height == height && gap.Width >= size.X && (best < 0 || gap.Width < m_Gaps[best].Width))
                best = i;
        }

        if (best < 0)
        {
            if (size.X > width || UsedHeight + height > maxHeight)
                return null;

            best = m_Gaps.Count;
            m_Gaps.Add(new RectInt(0, UsedHeight, width, height));
            UsedHeight += height;
        }

        var taken = m_Gaps[best];
        if (taken.Width == size.X)
            m_Gaps.RemoveAt(best);
        else
            m_Gaps[best] = taken with { X = taken.X + size.X, Width = taken.Width - size.X };
        return new Vector2Int(taken.X, taken.Y);
    }

    public void GiveBack(RectInt area)
    {
        area.Height = ShelfHeight(area.Height);
        for (int i = m_Gaps.Count - 1; i >= 0; i--)
        {
            var gap = m_Gaps[i];
            if (gap.Y != area.Y || (gap.XMax != area.X && gap.X != area.XMax))
                continue;

            area = area.Union(gap);
            m_Gaps.RemoveAt(i);
        }

        m_Gaps.Add(area);
    }

    /// <summary>The steps widen with the height, so that there are few kinds of shelves and none wastes more than a fifth.</summary>
    private static int ShelfHeight(int height)
    {
        int step = Math.Max(HeightStep, (1 << int.Log2(height)) / 4);
        return (height + step - 1) / step * step;
    }
}
