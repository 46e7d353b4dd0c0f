/*
 * Builds the map panel: depth and realm at the top right, the floor map in its frame, then the
 * legend and a hint along the bottom. Build creates the two labels and the minimap that Refresh
 * and Tick later write to, so it has to run before either. The bands are placed by distances from
 * the panel's edges, and the minimap's size follows from the same numbers, so they change
 * together.
 */
using Veyldrift.Contracts;

namespace Veyldrift.UI;

// What it shows, and where: the map in a golden frame, and below it what the signs mean.
public sealed partial class CoreMapScreen
{
    /// <summary>
    /// Drawn in this order along the row. A null room stands for the hero, who has no room icon to
    /// look up.
    /// </summary>
    private static readonly (string Key, RoomType? Room)[] s_Legend =
    [
        ("ui.core.map.you",      null),
        ("ui.core.map.shop",     RoomType.Shop),
        ("ui.core.map.treasure", RoomType.Treasure),
        ("ui.core.map.boss",     RoomType.Boss),
        ("ui.core.map.exit",     RoomType.Exit),
        ("ui.core.map.event",    RoomType.Event),
        ("ui.core.map.shrine",   RoomType.Shrine),
        ("ui.core.map.elite",    RoomType.Elite),
    ];

    private CanvasText m_Depth = null!;
    private CanvasText m_Realm = null!;
    private HudMinimap m_Map = null!;

    protected override void Build()
    {
        BuildPanel(new(448f, 304f), "ui.core.map.title", darkness: 0.62f);
        // The panel itself becomes a button, so that a press on it closes the map as one on the
        // dimmer behind it does.
        var panel = UIKit.PlainButton(Panel.Get<Image>())!;
        panel.Clicked += Close;
        panel.Navigation = Navigation.None;

        m_Depth = CoreWidgets.Label(Panel, null, 10f, UITheme.Text, TextAlignment.Right, "Depth");
        m_Realm = CoreWidgets.Label(Panel, null, 8f, UITheme.Gold, TextAlignment.Right, "Realm");
        m_Depth.Rect.Place(Anchor.TopRight, new(240f, 11f), new(-40f, -11f));
        m_Realm.Rect.Place(Anchor.TopRight, new(240f, 10f), new(-40f, -23f));
        UIKit.FitLine(m_Depth, min: 7f);
        UIKit.FitLine(m_Realm, min: 6f);

        BuildMap();
        BuildLegend();
        string hintKey = GamePlatform.IsDesktop ? "ui.core.map.hint_pc" : "ui.core.map.hint_touch";
        var hint = UIKit.LocText(Panel, hintKey, 6f, UITheme.TextDim, name: "Hint");
        CorePadPrompt.HideForPad(hint);
        // A negative Top reaches upwards from the bottom edge: this band runs from 13 to 23, the
        // legend from 25 to 39, and the map ends at 44.
        hint.Rect.Stretch(Anchor.BottomLeft, Anchor.BottomRight, new Padding(14f, 14f, Top: -23f, Bottom: 13f));
        hint.Style = TextStyle.Italic;
    }

    private void BuildMap()
    {
        var box = UIKit.Image(Panel, "ui.panel_dark", sliced: true, name: "Map").Rect;
        box.Stretch(new Padding(14f, 14f, Top: 42f, Bottom: 44f));
        MapOrnaments.Add(box);
        // The panel of 448 by 304 less the box's padding gives 420 by 218, and 10 off each side
        // leaves the 400 by 198 given here.
        m_Map = new HudMinimap(UIKit.Rect(box, "Floor").Stretch(10f), HudMinimap.Layout.Full(400f, 198f));
    }

    private void BuildLegend()
    {
        var row = UIKit.Rect(Panel, "Legend").Stretch(Anchor.BottomLeft, Anchor.BottomRight, new Padding(14f, 14f, Top: -39f, Bottom: 25f));
        UIKit.HLayout(row, spacing: 9f, padding: 0f, controlWidth: true).ExpandsHeight = false;
        foreach (var (key, room) in s_Legend)
            AddSign(row, key, room);
    }

    /// <param name="room">None for the hero.</param>
    private static void AddSign(UIRect legend, string key, RoomType? room)
    {
        var item = UIKit.Rect(legend, key);
        UIKit.HLayout(item, spacing: 3f, padding: 0f, TextAnchor.MiddleLeft, controlWidth: true).ExpandsHeight = false;
        var (icon, tint) = room is { } type ? HudMinimap.IconFor(type) : (CoreSprites.Circle, Color.White);
        float size = room is null ? 6f : 10f;
        UIKit.Layout(CoreWidgets.SpriteImage(item, icon, tint, "Icon"), prefW: size, prefH: size);
        UIKit.LocText(item, key, 6f, UITheme.Text, TextAlignment.Left, "Label").Wraps = false;
    }
}
