/*
 * Lays out one gallery page of interface parts: buttons held in four states, item slots, gauges
 * and a tabbed list. Build makes the page and hands a panel to each of four Add methods, which
 * fill it with children at fixed places. The static tables serve more than one panel: the tabs
 * take their tints from the button styles by index, and the list takes its icons from the slots'
 * items.
 */
namespace Veyldrift.Gallery;

internal static class WallScene
{
    /// <summary>
    /// AddTabbedList reads entries 1 and 3 by position, so a style put in before them changes the
    /// tabs. HasAccent lays a second picture on the button.
    /// </summary>
    private static readonly (string Name, Color Tint, bool HasAccent)[] s_Styles =
    [
        ("Normal",  new Color32(255, 255, 255),      false),
        ("Primary", new Color32(255, 196, 150),      true),
        ("Danger",  new Color32(255, 140, 140),      false),
        ("Ghost",   new Color32(150, 150, 160, 200), false),
        ("Gold",    new Color32(255, 230, 140),      true),
    ];

    private static readonly ControlState[] s_States =
        [ControlState.Normal, ControlState.Highlighted, ControlState.Pressed, ControlState.Disabled];

    /// <summary>
    /// The order counts twice: slot i shows entry i, and the list pairs its six names with the
    /// first six entries, helmet to ring.
    /// </summary>
    private static readonly string[] s_Items =
    [
        "icon.teskel.helmet_01e", "icon.teskel.armor_01c", "icon.teskel.gloves_01d", "icon.teskel.boots_01b", "icon.hue32.shield_gold",
        "icon.teskel.ring_03c", "icon.teskel.necklace_02b", "icon.hue32.item_gem_sapphire", "icon.teskel.candle_01b", "icon.oruvek.heart",
        "icon.oruvek.mirror", "icon.qo.item_bag", "icon.qo.item_pan_flute",
    ];

    private static readonly Color[] s_Rarities = [Sketch.Gold, Color.Clear, Sketch.Frost, Color.Clear, Sketch.Violet];

    [Scene("ui-wall", "panels, frames, five button styles in four states, bars, slots, rings, tabs, a slider and a list")]
    private static void Build()
    {
        var page = Sketch.NewPage();
        AddButtons(page.Panel("BUTTONS", 8f, 8f, 308f, 176f));
        AddSlots(page.Panel("SLOTS", 324f, 8f, 308f, 176f));
        AddGauges(page.Panel("GAUGES", 8f, 192f, 308f, 160f));
        AddTabbedList(page.Panel("TABS AND LIST", 324f, 192f, 308f, 160f));
    }

    private static void AddButtons(UIRect panel)
    {
        // Four cells of 67 with three gaps of 4 take 280 of the 292 units, and a fifth would not
        // fit, so a row holds one style in its four states, under the headings.
        var grid = panel.AddChild("Grid").At(8f, 26f, 292f, 144f).Add<GridGroup>();
        (grid.Cell, grid.Spacing, grid.Alignment) = (new(67f, 20f), new(4f, 3f), TextAnchor.UpperCenter);
        foreach (var state in s_States)
            grid.Rect.Caption(state.ToString(), TextAlignment.Midline);

        foreach (var (name, tint, hasAccent) in s_Styles)
        {
            foreach (var state in s_States)
            {
                var button = grid.Rect.Button(name, tint);
                // The accent is a picture of its own, so it is given the disabled tint here.
                if (hasAccent)
                    button.Rect.Picture("ui.button_primary", state == ControlState.Disabled ? StateTints.Default.Disabled : null);
                Hold(button, state);
            }
        }
    }

    /// <summary>
    /// Brings a button into a state by input events and not by setting its colours. Down is sent
    /// with no Up after it, so the press lasts; Normal gets no event at all.
    /// </summary>
    private static void Hold(Button button, ControlState state)
    {
        button.Interactable = state != ControlState.Disabled;
        var pointer = new PointerEvent(id: 0);
        if (state == ControlState.Highlighted)
            pointer.Hover(button.Rect);
        else if (state == ControlState.Pressed)
            EventSystem.Send(button.Rect, PointerMessage.Down, pointer);
    }

    private static void AddSlots(UIRect panel)
    {
        var grid = panel.AddChild("Grid").At(8f, 30f, 292f, 80f).Add<GridGroup>();
        (grid.Cell, grid.Spacing, grid.Alignment) = (new(24f, 24f), new(4f, 4f), TextAnchor.UpperCenter);
        // Ten columns of 24 with gaps of 4 take 276 of the 292 units, so three rows make 30 slots.
        // The 13 items fill the first ones and the other 17 stay empty.
        for (int i = 0; i < 3 * grid.Columns; i++)
        {
            var slot = grid.Rect.Picture(i == 2 ? "ui.slot_selected" : "ui.slot").Rect.Add<Button>().Rect;
            if (i >= s_Items.Length)
                continue;

            slot.Picture(s_Items[i]).Rect.Stretch(4f);
            // Slot 2 has the selected picture, so its rarity border is hidden; Frost, the third
            // rarity, first shows at slot 7.
            slot.Picture("ui.border", i == 2 ? Color.Clear : s_Rarities[i % s_Rarities.Length]).BorderMultiplier = 2f;
        }

        var frames = EvenRow(panel.AddChild("Frames").At(16f, 120f, 276f, 42f), spacing: 6f);
        frames.Rect.Picture("ui.panel_dark").Rect.Caption("dark panel", TextAlignment.Midline);
        frames.Rect.Picture("ui.border", Sketch.Gold).Rect.Caption("frame", TextAlignment.Midline);
        frames.Rect.Picture("ui.tamblin_borders.panel_border_015", Sketch.Ember).Rect.Caption("ornament", TextAlignment.Midline);
    }

    private static HorizontalGroup EvenRow(UIRect rect, float spacing)
    {
        // The children share the row's size: three of them in 276 units with gaps of 6 get 88
        // each.
        var row = rect.Add<HorizontalGroup>();
        (row.Spacing, row.ControlsWidth, row.ControlsHeight, row.ExpandsWidth, row.ExpandsHeight) = (spacing, true, true, true, true);
        return row;
    }

    private static void AddGauges(UIRect panel)
    {
        AddBar(panel, 32f, Sketch.Blood, 0.68f, "340/500");
        AddBar(panel, 48f, Sketch.Frost, 0.45f, "45%");
        AddBar(panel, 64f, Sketch.Violet, 1f, "100%");
        AddSlider(panel, 84f);

        var ring = Sketch.Ring();
        ImageType[] fills =
            [ImageType.FilledClockwise, ImageType.FilledCounterClockwise, ImageType.FilledHorizontal, ImageType.FilledVertical];
        for (int i = 0; i < fills.Length; i++)
        {
            // The dark ring stays whole and only its child is cut to 0.28. The caption below names
            // the fills in the order of the array.
            var fill = panel.Picture(ring, Color.FromRgb(0x3A3450)).Rect.At(16f + 40f * i, 110f, 32f, 32f).Picture(ring, Sketch.Ember);
            (fill.Type, fill.FillAmount) = (fills[i], 0.28f);
        }

        panel.Caption("Rings filled to 0.28: both ways round, from the left and from the bottom").Rect.At(180f, 110f, 116f, 32f);
    }

    /// <summary>
    /// Amount and label are independent, so they must be changed together: 340/500 is 0.68.
    /// </summary>
    private static void AddBar(UIRect panel, float y, Color color, float amount, string label)
    {
        var fill = panel.Picture("ui.bar_bg").Rect.At(16f, y, 220f, 12f).Picture("ui.bar_fill", color);
        (fill.Type, fill.FillAmount) = (ImageType.FilledHorizontal, amount);
        fill.Rect.Stretch(2f);
        AddNumber(panel, y, label);
    }

    private static void AddSlider(UIRect panel, float y)
    {
        var track = panel.Picture("ui.bar_bg").Rect.At(16f, y + 2f, 220f, 8f);
        var slider = track.Add<Slider>();
        slider.Fill = track.AddChild("Fill area").Stretch(2f).Picture("ui.bar_fill", Sketch.Ember).Rect;
        // The inset of 6 is half the handle's width of 12, which keeps the handle within the track
        // at both ends.
        slider.TargetGraphic = track.AddChild("Handle area").Stretch(Padding.Symmetric(6f, 0f)).Picture("ui.button");
        slider.Handle = slider.TargetGraphic.Rect;
        slider.Handle.SizeDelta = new(12f, 8f);

        var number = AddNumber(panel, y, "");
        // Attached before Value is set, since the label starts empty and only this handler writes
        // it: 0.75 becomes 75%.
        slider.Changed += value => number.Text = $"{value * 100f:0}%";
        slider.Value = 0.75f;
    }

    private static CanvasText AddNumber(UIRect panel, float y, string label)
    {
        var number = panel.Words(label);
        number.Font = FontLibrary.Numbers;
        number.Rect.At(242f, y, 60f, 12f);
        return number;
    }

    private static void AddTabbedList(UIRect panel)
    {
        var tabs = EvenRow(panel.AddChild("Tabs").At(16f, 28f, 276f, 18f), spacing: 3f);
        tabs.Rect.Button("Gear", s_Styles[1].Tint).Rect.Picture("ui.button_primary");
        tabs.Rect.Button("Relics", s_Styles[3].Tint);
        tabs.Rect.Button("Bestiary", s_Styles[3].Tint);

        var list = panel.List(16f, 50f, 276f, 96f);
        string[] names = ["Warden's helm", "Ashen mail", "Gilded gloves", "Mire boots", "Sun shield", "Ring of the bell"];
        foreach (var (name, icon) in names.Zip(s_Items))
        {
            var row = list.Content!.Solid(Color.FromRgb(0x262133)).Rect.Add<Button>().Rect;
            row.Add<LayoutElement>().PreferredHeight = 20f;
            row.Picture(icon).Rect.At(3f, 2f, 16f, 16f);
            row.Words(name).Rect.Stretch(new Padding(Left: 24f));
            row.Caption($"Level {name.Length}", TextAlignment.MidlineRight).Rect.Stretch(new Padding(Right: 6f));
        }

        // Six rows of 20 need at least 120 units in a view of 96, so the list has room to scroll,
        // here by half a row.
        list.Offset = 10f;
    }
}
