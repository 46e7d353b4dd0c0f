namespace Veyldrift.Engine;

/// <summary>Fills rows of equal cells from the upper left, with as many columns as its width holds.</summary>
[TemplateSettings]
public sealed class GridGroup : LayoutGroup
{
    // A cell that was worked out to fit exactly must not lose its column to rounding.
    private const float Slack = 0.001f;

    public Vector2 Cell { get => Read(field); set => ChangeLayout(ref field, value); } = new(16f, 16f);

    public Vector2 Spacing { get => Read(field); set => ChangeLayout(ref field, value); }

    /// <summary>How many cells a row holds at the present width.</summary>
    public int Columns => Math.Max(1, Maths.FloorToInt((InnerLength(Axis.Horizontal) + Spacing.X + Slack) / (Cell.X + Spacing.X)));

    internal override bool Controls(Axis axis) => true;

    internal override LayoutRequest Measure(Axis axis)
    {
        int count = CountCells();
        if (axis == Axis.Vertical)
            return LayoutRequest.Exactly(BlockSize(count, Columns).Y + Padding.Size.Y);

        // Free to choose its width, a grid likes to be square.
        return new LayoutRequest(Cell.X + Padding.Size.X, BlockSize(count, Maths.CeilToInt(MathF.Sqrt(count))).X + Padding.Size.X);
    }

    internal override void Arrange(Axis axis)
    {
        int columns = Columns;
        float start = StartOf(BlockSize(CountCells(), columns).Along(axis), axis);
        int index = 0;
        foreach (var child in Rect.ActiveChildren)
        {
            if (child.IgnoresLayout)
                continue;

            var (row, column) = Math.DivRem(index++, columns);
            child.TakeSlot(axis, start + (new Vector2(column, row) * (Cell + Spacing)).Along(axis), Cell.Along(axis));
        }
    }

    private int CountCells()
    {
        int count = 0;
        foreach (var child in Rect.ActiveChildren)
            count += child.IgnoresLayout ? 0 : 1;
        return count;
    }

    private Vector2 BlockSize(int count, int columns) =>
        count == 0 ? Vector2.Zero : new Vector2(Math.Min(count, columns), (count - 1) / columns + 1) * (Cell + Spacing) - Spacing;
}
