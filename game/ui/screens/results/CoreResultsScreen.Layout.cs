/*
 * Places the widgets of the results screen. Place runs once, at the end of Build, and fixes
 * everything that does not depend on the run: the banner and two panels of equal size, mirrored
 * about the middle. ArrangeRows runs for each result and fits the stat rows into what the advice
 * and record badges leave of the left panel.
 */
namespace Veyldrift.UI;

// Where it is: the banner above, the run's numbers on the left, what it brought on the right.
public sealed partial class CoreResultsScreen
{
    private const float PanelMargin = 8f;
    private const float SmallestRowHeight = 15f;
    private const float RecordGap = 2f;
    private const float RecordMargin = 6f;

    // Four pieces in a row. What is written about one of them stands beside.
    private const float GridWidth = 4f * SpoilCell.Size + 3f * GridGap + 2f * GridPadding;
    /// <summary>
    /// Three gaps and two paddings add 13 to the width of four pieces. The tooltip gets what
    /// GridWidth leaves, so a wider gap here narrows the text.
    /// </summary>
    private const float GridGap = 3f;
    private const float GridPadding = 2f;
    private const float SpoilsTop = 21f;
    private const float SpoilsHeight = 130f;

    private static readonly Vector2 s_PanelSize = new(262f, 196f);

    private void Place()
    {
        m_Banner.Place(Anchor.Top, new(520f, 60f), new(0f, -4f));
        m_Title.Rect.Place(Anchor.Top, new(520f, 40f), new(0f, -2f));
        m_Subtitle.Rect.Place(Anchor.Bottom, new(520f, 12f), new(0f, 2f));
        UIKit.FitLine(m_Title, min: 22f);
        UIKit.FitLine(m_Subtitle, min: 7f);

        m_StatsPanel.Place(Anchor.Middle, s_PanelSize, new(-142f, -12f));
        m_RowColumn.Stretch(new Padding(10f, 10f, PanelMargin, PanelMargin));
        // Both anchors lie on the lower edge, so the negative top lifts the column's upper edge to
        // 60 above it. The layout below fills it from the bottom up.
        m_RecordColumn.Stretch(Anchor.BottomLeft, Anchor.BottomRight, new Padding(PanelMargin, PanelMargin, Top: -60f, Bottom: RecordMargin));
        UIKit.VLayout(m_RecordColumn, RecordGap, padding: 0f, TextAnchor.LowerCenter, controlHeight: true);

        m_LootPanel.Place(Anchor.Middle, s_PanelSize, new(142f, -12f));
        m_Spoils.Rect.Place(Anchor.TopLeft, new(200f, 12f), new(10f, -7f));
        m_GridScroll.Rect.Place(Anchor.TopLeft, new(GridWidth, SpoilsHeight), new(PanelMargin, -SpoilsTop));
        UIKit.Grid(m_Grid, new(SpoilCell.Size, SpoilCell.Size), new(GridGap, GridGap), GridPadding).Alignment = TextAnchor.UpperLeft;
        m_NoSpoils.Rect.Place(Anchor.Top, new(s_PanelSize.X - 2f * PanelMargin, 12f), new(0f, -80f));
        // The three margins taken off are the one left of the grid, the one between grid and text,
        // and the one at the right edge.
        m_Tooltip.Rect.Place(Anchor.TopRight, new(s_PanelSize.X - GridWidth - 3f * PanelMargin, SpoilsHeight), new(-PanelMargin, -SpoilsTop));
        UIKit.FitBlock(m_Tooltip, min: 6f);

        m_Continue.Rect.Place(Anchor.Bottom, new(140f, 26f), new(GamePlatform.IsDesktop ? 0f : 80f, 6f));
        m_Hint.Rect.Place(Anchor.Bottom, new(200f, 10f), new(0f, 14f));
    }

    /// <summary>The rows close up as far as the advice and the records below them ask.</summary>
    private void ArrangeRows()
    {
        // Spare badges stay in the list, so only active ones may count.
        int records = m_Records.Count(static record => record.Root.Active);
        float advice = UIKit.HeightAt(m_Advice, s_PanelSize.X - 2f * PanelMargin);
        m_Advice.Rect.Active = advice > 0f;
        UIKit.Layout(m_Advice, prefH: advice);
        // With neither records nor advice nothing is held back, not even the margins. Advice 10
        // high and no record take 10 + 12 = 22.
        float taken = records == 0 && advice == 0f ? 0f : records * (RecordBadge.Height + RecordGap) + advice + 2f * RecordMargin;
        // Seven rows with 22 taken get floor((196 - 8 - 22) / 7) = 23 each, before the clamp keeps
        // them between the smallest and tallest height.
        float height = MathF.Floor((s_PanelSize.Y - PanelMargin - taken) / m_RowCount);
        foreach (var (index, row) in m_Rows.Index())
            row.Place(index, Maths.Clamp(height, SmallestRowHeight, StatRow.TallestHeight));
    }
}
