/*
 * Sets a grid's cell width from its own width and the number of columns, checking each late tick
 * and leaving the cell height alone.
 */
namespace Veyldrift.UI;

/// <summary>Keeps a grid at a number of columns, whatever its width.</summary>
public sealed class HubGridFit : UIComponent
{
    private const float NarrowestCell = 8f;
    private const float SmallestChange = 0.5f;

    private float m_FittedTo;

    public int Columns
    {
        get;
        set
        {
            field = Math.Max(1, value);
            // Forgets the fitted width, or Fit would skip the new column count while the width is
            // unchanged.
            m_FittedTo = 0f;
            Fit();
        }
    } = 2;

    protected override void OnEnabled() => Fit();

    protected override void OnLateTick(float deltaTime) => Fit();

    private void Fit()
    {
        var grid = SceneObject.Get<GridGroup>();
        float width = Rect.Size.X;
        if (!grid.Exists() || width <= 1f || MathF.Abs(width - m_FittedTo) < SmallestChange)
            return;

        m_FittedTo = width;
        // Width 200, paddings of 4, spacing 4 and 3 columns leave 184, so cells are 61 wide;
        // rounding down keeps the last column in its row.
        float room = width - grid.Padding.Left - grid.Padding.Right - grid.Spacing.X * (Columns - 1);
        grid.Cell = new(MathF.Max(NarrowestCell, MathF.Floor(room / Columns)), grid.Cell.Y);
    }
}
