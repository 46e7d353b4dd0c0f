/*
 * Creates the widgets of the lobby and gives each its place on a panel of fixed size. Build makes
 * the panel first, since the player's row, both columns and the error line are placed in it, and
 * ends with BuildAsk, whose box covers the panel. The small factories give captions, lines and
 * inputs one look, and the widgets kept in fields are filled later by the refreshing and error
 * code.
 */
namespace Veyldrift.UI;

// What it shows, and where: the host's column on the left, the open games on the right.
public sealed partial class CoreNetLobby
{
    private const float Margin = 14f;
    /// <summary>
    /// Counted from the panel's top. 72 + 222 = 294 of its 322, which leaves 28 at the bottom for
    /// the error line, 12 high and 6 above the edge.
    /// </summary>
    private const float ColumnsTop = -72f;
    private const float ColumnHeight = 222f;
    /// <summary>
    /// With the margin the host's column covers 14 to 214 and the games 236 to 456 of the panel's
    /// 470. The separator's 226 in Build is written out by hand for the gap between them, so it has
    /// to follow when a width changes.
    /// </summary>
    private const float HostWidth = 200f;
    private const float GamesWidth = 220f;
    private const int LongestPlayerName = 20;
    private const int LongestGameName = 28;
    private const int LongestPassword = 32;
    private const int LongestAddress = 64;

    // Of the letters and the length that join codes have.
    private const string SampleCode = "K7RM9QTB";
    private const string SampleAddress = "192.168.1.20";

    private static readonly Vector2 s_PanelSize = new(470f, 322f);
    private static readonly Vector2 s_IconSize = new(10f, 10f);
    private static readonly Vector2 s_TopCentre = new(0.5f, 1f);
    private static readonly Vector2 s_BottomCentre = new(0.5f, 0f);

    private UIRect m_Panel = null!;
    private TextField m_PlayerName = null!;
    private Button m_Voice = null!;
    private CanvasText m_Error = null!;

    protected override void Build()
    {
        CoreWidgets.Dimmer(Rt, 0.75f, Close);
        m_Panel = UIKit.Panel(UIKit.SafeArea(Rt)).Rect.Place(Vector2.Half, s_PanelSize);
        UIKit.Frame(m_Panel, UITheme.Ember.WithAlpha(0.55f)).Rect.Stretch(-1f);
        var title = UIKit.Localize(CoreWidgets.Header(m_Panel, null, 16f, UITheme.Ember, "Title"), "ui.net.title");
        UIKit.FitLine(title, min: 10f).Rect.Place(s_TopCentre, new(210f, 22f), new(0f, -10f));
        // 322 / 2 - 38 = 123 above the middle, which is 38 under the top edge and just over the
        // player's row at 42.
        CoreWidgets.Divider(m_Panel, UITheme.Line, width: 430f, y: s_PanelSize.Y / 2f - 38f);
        CoreWidgets.CloseButton(m_Panel, Close);

        BuildPlayer();
        BuildHost(Column("Host", Vector2.Up, HostWidth, Margin));
        CoreWidgets.Solid(m_Panel, UITheme.Line.WithAlpha(0.18f), "Separator").Rect
            .Place(Vector2.Up, new(1f, ColumnHeight), new(226f, ColumnsTop));
        BuildGames(Column("Games", Vector2.One, GamesWidth, -Margin));

        // A child of the panel and not of a column, so one line serves hosting and joining alike.
        m_Error = UIKit.FitLine(UIKit.Text(m_Panel, null, 8f, UITheme.Bad, name: "Error"), min: 6f);
        m_Error.Rect.Place(s_BottomCentre, new(440f, 12f), new(0f, 6f));
        BuildAsk();
    }

    /// <summary>
    /// A translation too long for its place shrinks, down to size 6.
    /// </summary>
    private static CanvasText Caption(UIRect parent, string key, float size, TextAlignment align = TextAlignment.Left) =>
        UIKit.FitLine(UIKit.LocText(parent, key, size, UITheme.TextDim, align), min: 6f);

    /// <summary>
    /// Starts without text, unlike Caption, for what is only known later, such as the note in the
    /// password box.
    /// </summary>
    private static CanvasText Line(UIRect parent, Color color, string name, TextAlignment align = TextAlignment.Left) =>
        UIKit.FitBlock(UIKit.Text(parent, null, 8f, color, align, name), min: 6f);

    private static Image Lock(UIRect parent) => UIKit.Image(parent, "ui.icon_lock", UITheme.Gold, name: "Lock");

    /// <summary>A line to type in. Without a key the placeholder is set later.</summary>
    private static TextField Input(UIRect parent, string? placeholderKey, int limit, bool isSecret = false)
    {
        var plate = UIKit.Swallow(UIKit.Image(parent, "ui.panel_dark", sliced: true, name: "Input"));
        var field = plate.Rect.Add<TextField>();
        field.Viewport.Stretch(5f);
        (field.CharacterLimit, field.IsMasked) = (limit, isSecret);
        // Font and size are the same for both, so typed text looks like the hint it replaces; only
        // its colour is set apart below.
        foreach (var text in new[] { field.Label, field.Placeholder })
        {
            text.Font = UIKit.MainFont;
            text.Size = 10f;
        }

        field.Label.Color = UITheme.Text;
        if (placeholderKey is not null)
            UIKit.Localize(field.Placeholder, placeholderKey);
        return field;
    }

    /// <summary>Enter in a line does what the button beside it would.</summary>
    private static void PressIfAble(Button button)
    {
        // Enter reaches this even while the button is off, as m_AskJoin is during a password
        // check.
        if (button.Interactable)
            button.Click();
    }

    /// <summary>
    /// The offset counts from the given corner, so a column at the right edge needs a negative x.
    /// </summary>
    private UIRect Column(string name, Vector2 corner, float width, float x) =>
        UIKit.Rect(m_Panel, name).Place(corner, new(width, ColumnHeight), new(x, ColumnsTop));

    private void BuildPlayer()
    {
        Caption(m_Panel, "ui.net.your_name", 8f).Rect.Place(Vector2.Up, new(76f, 24f), new(Margin, -42f));
        m_PlayerName = Input(m_Panel, placeholderKey: null, LongestPlayerName);
        m_PlayerName.Rect.Place(Vector2.Up, new(150f, 24f), new(92f, -42f));
        m_PlayerName.EditingEnded += OnNameEdited;
        // The label is only a first one: Refresh writes the true state over it.
        m_Voice = UIKit.LocButton(m_Panel, "ui.net.voice_on", ToggleVoice, fontSize: 8f, name: "Voice");
        m_Voice.Rect.Place(Vector2.One, new(112f, 20f), new(-Margin, -44f));
        // Assigns a new list and does not add to one, so whatever adds to m_ForServer has to run
        // after this.
        m_ForServer = [m_Voice.Rect];
    }
}
