/*
 * Builds a button with a second, smaller line for the saved run's summary. Create leaves that line
 * empty; Refresh then shows or hides the whole button and fills the line if there is a run. While
 * enabled, the component also rewrites the line whenever the language changes.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Run;

namespace Veyldrift.UI;

/// <summary>Leads back into the saved run, and says who waits where.</summary>
internal sealed class ContinueButton : UIComponent
{
    private const float WhereHeight = 9f;

    private CanvasText m_Where = null!;

    public Button Button { get; private set; } = null!;

    public static ContinueButton Create(UIRect parent, Action onClick, ButtonStyle style, float fontSize)
    {
        var button = UIKit.LocButton(parent, "ui.core.title.continue", onClick, style, fontSize, "Continue");
        ((CanvasText)UIKit.LabelOf(button)!).Rect.Stretch(new Padding(4f, 4f, Top: 1f, Bottom: WhereHeight));
        var shown = button.Rect.Add<ContinueButton>();
        shown.Button = button;
        shown.m_Where = UIKit.FitLine(UIKit.Text(button.Rect, null, 7f, UITheme.Text, name: "Where"), min: 6f);
        // Anchored to the lower edge, where a negative top padding raises the top: the line spans
        // 2 to 11 units above that edge, WhereHeight tall.
        shown.m_Where.Rect.Stretch(Vector2.Zero, Vector2.Right, new Padding(4f, 4f, Top: -WhereHeight - 2f, Bottom: 2f));
        return shown;
    }

    /// <summary>Comes up if there is a run to go back to.</summary>
    public bool Refresh()
    {
        bool isThere = CoreRefs.Ask(CoreRefs.Run, static run => run.HasSavedRun, "IRunService.HasSavedRun");
        Rect.Active = isThere;
        if (isThere)
            Write();
        return isThere;
    }

    /// <summary>
    /// A language change missed while disabled is made good by the next Refresh that finds a run.
    /// </summary>
    protected override void OnEnabled() => Loc.Changed += Write;

    protected override void OnDisabled() => Loc.Changed -= Write;

    private void Write() =>
        m_Where.Text = CoreRefs.Ask(CoreRefs.Run, static run => run.SavedRun, "IRunService.SavedRun") is { } waiting ? RunText.Summary(waiting) : "";
}
