namespace Veyldrift.UI;

// Where it is. In a run the actions stand beside the run's numbers; in the town they are alone, and there are more of them.
public sealed partial class CorePauseScreen
{
    private const float ActionWidth = 140f;
    private const float DeveloperRowHeight = 20f;

    // What a panel holds above and below its actions, and beside them.
    private static readonly Vector2 s_TownPanelMargin = new(30f, 60f);
    private static readonly Vector2 s_RunPanelSize = new(470f, 280f);

    private static readonly Rows s_RunRows  = new(Resume: 28f, Action: 24f, Gap: 6f);
    private static readonly Rows s_TownRows = new(Resume: 26f, Action: 22f, Gap: 5f);

    private VerticalGroup m_ActionColumn = null!;

    private static bool IsInTown => !CoreRefs.InRun && GamePlatform.IsDesktop;

    /// <summary>What stays where it is.</summary>
    private void Place()
    {
        m_ActionColumn = UIKit.VLayout(m_Actions, padding: 0f, controlHeight: true);
        UIKit.FitLine(m_Title, min: 12f);

        m_RunInfo.Stretch(new Padding(Left: 168f, Right: 14f, Top: 46f, Bottom: 12f));
        UIKit.VLayout(m_RunInfo, spacing: 3f, padding: 0f, controlHeight: true);
        var stats = UIKit.HLayout(m_Stats, controlWidth: true);
        (stats.Padding, stats.ExpandsWidth) = (Padding.Symmetric(0f, 4f), true);
        UIKit.Layout(m_Stats, flexH: 0f);
        m_Separator.Rect.Stretch(Vector2.Zero, Vector2.Up, new Padding(Left: 160f, Right: -161f, Top: 46f, Bottom: 14f));
    }

    /// <summary>What depends on where the game was paused.</summary>
    private void Arrange()
    {
        var rows = IsInTown ? s_TownRows : s_RunRows;
        m_ActionColumn.Spacing = rows.Gap;
        foreach (var action in m_Actions.SceneObject.Children)
            UIKit.Layout(action.Get<Button>()!, prefH: rows.Action);
        UIKit.Layout(m_Resume, prefH: rows.Resume);
        UIKit.Layout(m_Console, prefH: DeveloperRowHeight);
        UIKit.Layout(m_Errors, prefH: DeveloperRowHeight);

        bool inRun = CoreRefs.InRun;
        float actionsHeight = m_Actions.Measure(Axis.Vertical).Preferred;
        var size = s_TownPanelMargin + new Vector2(ActionWidth, actionsHeight);
        if (inRun)
            size = new(s_RunPanelSize.X, MathF.Max(s_RunPanelSize.Y, size.Y));
        m_Panel.Place(Vector2.Half, size);
        m_Title.Rect.Place(new(0.5f, 1f), new(inRun ? 300f : size.X - 24f, 26f), new(0f, -8f));
        m_Divider.Rect.Place(new(0.5f, 1f), new(inRun ? 420f : ActionWidth, 3f), new(0f, -40f), Vector2.Half);
        m_Actions.Place(new(inRun ? 0f : 0.5f, 0.5f), new(ActionWidth, size.Y - 50f), new(inRun ? 14f : 0f, -18f));
    }

    private readonly record struct Rows(float Resume, float Action, float Gap);
}
