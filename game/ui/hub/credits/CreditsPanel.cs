/*
 * Builds one long scrolling page and moves it along when the player leaves it alone. BuildContent
 * must run before OnShow, which sets the film buttons it made and returns to the top. Tick then
 * adds up idle time in m_Idle and, after the delay, pushes the scroll offset a little each frame.
 * m_IsRolling marks those pushes, so that they are not taken for the player's own scrolling.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>The credits, which roll on by themselves while nobody touches them, and the films that can be watched again.</summary>
public sealed class CreditsPanel : HubPanelBase
{
    private const float IdleDelay = 2.5f;
    /// <summary>
    /// In units of scroll offset per second: a frame of 0.05 s moves the page by 0.8.
    /// </summary>
    private const float AutoSpeed = 16f;

    private UIRect m_Page = null!;
    private ScrollView m_Scroll = null!;
    private Button m_WatchIntro = null!;
    private Button m_WatchEnding = null!;
    private Button m_WatchTrueEnding = null!;
    private float m_Idle;
    private bool m_IsRolling;

    protected override string TitleKey => "ui.hub.credits.title";

    protected override HubPanel PanelId => HubPanel.Credits;

    protected override bool ShowCurrencies => false;

    /// <summary>
    /// Looked up at each use and possibly null. In that case the film buttons are hidden, and a
    /// press would do nothing.
    /// </summary>
    private static ICinematics? Films => GameServices.Get<ICinematics>();

    protected override void BuildContent(UIRect content)
    {
        var inner = UIKit.Rect(HubUI.Box(content).Rect, "Inner").Stretch(new Padding(10f, 10f, 4f, 4f));
        m_Page = UIKit.ScrollList(inner, out m_Scroll);
        UIKit.VLayout(m_Page, spacing: 4f, controlHeight: true).Padding = new Padding(8f, 8f, Top: 60f, Bottom: 120f);
        // A scroll by the player starts the wait again. Were the panel's own step counted too, it
        // would set m_Idle to 0 and the roll would halt for another 2.5 seconds.
        m_Scroll.Scrolled += _ => m_Idle = m_IsRolling ? m_Idle : 0f;

        BuildMakers();
        BuildFilms();
        string makers = $"{Loc.T("ui.hub.credits.makers")}  -  {UIKit.Colorize(Loc.T("ui.hub.credits.own_work"), UITheme.TextDim)}";
        foreach (string section in HubCredits.Sections)
        {
            AddHeader(section);
            AddBlock($"{UIKit.Colorize(Loc.T(section + ".work"), UITheme.Gold)}\n{makers}", 8f, UITheme.Text);
            AddSpace(6f);
        }

        AddHeader("ui.hub.credits.software");
        // The notices are plain text, so they are escaped before they reach a rich text block,
        // where a "<" could be read as markup.
        foreach (string notice in HubCredits.Software())
            AddBlock(RichText.Escape(notice), 8f, UITheme.TextDim, TextAlignment.Left);
        AddSpace(14f);
        AddLocBlock("ui.hub.credits.thanks", 12f, UITheme.Ember);
    }

    /// <summary>
    /// Nothing to do: the texts are laid down in BuildContent, and the buttons are set in OnShow.
    /// </summary>
    protected override void Refresh() { }

    protected override void OnShow()
    {
        // The pattern fails on null, so a true value also proves that Films is there for the two
        // lines that use "Films!".
        bool canWatchEnding = Films is { CanRewatchEnding: true };
        m_WatchIntro.Rect.Active = Films is { HasIntro: true };
        m_WatchEnding.Rect.Active = canWatchEnding && Films!.SeenEnding(trueEnding: false);
        m_WatchTrueEnding.Rect.Active = canWatchEnding && Films!.SeenEnding(trueEnding: true);
        m_Idle = 0f;
        HubUI.ScrollToTop(m_Scroll);
    }

    protected override void Tick(float deltaTime)
    {
        // The velocity test also catches a list that still glides after the player lets go.
        m_Idle = MathF.Abs(m_Scroll.Velocity) > 1f ? 0f : m_Idle + deltaTime;
        // At the end the page stays where it is, and a page too short to scroll has a range of 0
        // and does not roll at all. Between those, m_Idle stays above the delay, so the roll goes
        // on frame after frame.
        if (m_Idle < IdleDelay || m_Scroll.Offset >= m_Scroll.Range)
            return;

        // The flag is up just for the assignment, during which the Scrolled handler can look at
        // it.
        m_IsRolling = true;
        m_Scroll.Offset = MathF.Min(m_Scroll.Range, m_Scroll.Offset + (AutoSpeed * deltaTime));
        m_IsRolling = false;
    }

    private void BuildMakers()
    {
        var name = UIKit.Localize(UIKit.Title(m_Page, "", size: 34f), "ui.core.title.name");
        // The row below is fixed at a height of 40, which has room for one line of size 34.
        name.Wraps = false;
        UIKit.Layout(name, prefH: 40f);
        AddLocBlock("ui.hub.credits.tagline", 10f, UITheme.TextDim);
        AddSpace(10f);
        AddHeader("ui.hub.credits.team");
        AddLocBlock("ui.hub.credits.made_by", 10f, UITheme.Text);
        AddLocBlock("ui.hub.credits.engine", 8f, UITheme.TextDim);
        AddSpace(10f);
    }

    private void BuildFilms()
    {
        AddHeader("ui.hub.credits.cinematics");
        var row = HubUI.Row(m_Page, height: 26f, spacing: 6f, padding: 2f, "Cinematics", TextAnchor.MiddleCenter);
        m_WatchIntro = AddWatchButton(row, "ui.hub.credits.watch_intro", ending: false, trueEnding: false);
        m_WatchEnding = AddWatchButton(row, "ui.hub.credits.watch_ending", ending: true, trueEnding: false);
        m_WatchTrueEnding = AddWatchButton(row, "ui.hub.credits.watch_true", ending: true, trueEnding: true);
        AddSpace(10f);
    }

    private static Button AddWatchButton(UIRect row, string locKey, bool ending, bool trueEnding)
    {
        var button = UIKit.LocButton(row, locKey, () => Films?.Rewatch(ending, trueEnding), ButtonStyle.Normal, 10f, "Watch");
        UIKit.Layout(button, prefW: 150f, prefH: 22f);
        return button;
    }

    private void AddHeader(string locKey)
    {
        var header = UIKit.Localize(UIKit.Title(m_Page, "", size: 16f), locKey);
        header.Color = UITheme.Ember;
        UIKit.Layout(header, prefH: 22f);
        HubUI.Divider(m_Page);
    }

    private void AddBlock(string text, float size, Color color, TextAlignment align = TextAlignment.Center) =>
        UIKit.Text(m_Page, text, size, color, align, "Block");

    private void AddLocBlock(string locKey, float size, Color color) =>
        UIKit.LocText(m_Page, locKey, size, color, TextAlignment.Center, "Block");

    /// <summary>
    /// The layout puts its spacing of 4 on both sides of this empty rect, so a space of 6 parts its
    /// neighbours by 14.
    /// </summary>
    private void AddSpace(float height) => UIKit.Layout(UIKit.Rect(m_Page, "Space"), prefH: height);
}
