/*
 * Gives the gallery's pages their shared helpers for placing rects, captions and headed panels,
 * and keeps the key caps that OnTick refreshes. A page that overrides OnTick must call the base
 * method or its caps stay stale.
 */
using Veyldrift.Localization;
using Veyldrift.UI;

namespace Veyldrift.Gallery;

/// <summary>A page of the <see cref="KitScreen"/>. Places count from the upper left.</summary>
internal abstract class KitPage : UIScreen
{
    protected static readonly Color Shadow = new(0.05f, 0.03f, 0.08f, 0.9f);

    protected List<CoreKeyCap> KeyCaps { get; } = [];

    /// <summary>
    /// KitScreen sets this before Init, so Build may already call Screen.Echo.
    /// </summary>
    public KitScreen Screen { get; set; } = null!;

    /// <summary>For captions, which the game's text tables have no use for.</summary>
    public static string Say(string english, string russian) => Loc.Current == Language.Russian ? russian : english;

    /// <summary>
    /// The y is negated because rects count upwards: 84 down becomes an offset of -84. KitScreen
    /// and KitPopup use this too, through a static import.
    /// </summary>
    public static UIRect At(UIRect rect, float x, float y, float width, float height) =>
        rect.Place(Vector2.Up, new(width, height), new(x, -y));

    protected static UIRect Cell(UIRect parent, float x, float y, float width, float height) =>
        At(parent.AddChild("Cell"), x, y, width, height);

    protected static CanvasText Caption(UIRect parent, string words, TextAlignment align = TextAlignment.Left) =>
        UIKit.Text(parent, words, 8f, UITheme.TextDim, align, "Caption");

    protected UIRect Section(string heading, float x, float y, float width, float height)
    {
        var panel = At(UIKit.Panel(Root).Rect, x, y, width, height);
        At(CoreWidgets.Header(panel, heading, 12f, UITheme.Gold).Rect, 30f, 13f, width - 60f, 14f);
        return panel;
    }

    protected override void OnTick(float deltaTime)
    {
        base.OnTick(deltaTime);
        KeyCaps.ForEach(static cap => cap.Refresh());
    }
}
