/*
 * Lays its children out side by side, with the group controlling their width and height.
 */
namespace Veyldrift.Engine;

internal sealed class DebugRow : DebugWidget
{
    protected override void Build()
    {
        var row = Rect.Add<HorizontalGroup>();
        (row.Spacing, row.Alignment, row.ControlsWidth, row.ControlsHeight) = (Gap, TextAnchor.MiddleLeft, true, true);
    }
}
