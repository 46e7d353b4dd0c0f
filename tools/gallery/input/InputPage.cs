/*
 * Builds a page of lamps, labels, gauges and markers once, then keeps it up to date by polling.
 * OnCreated lays out the keyboard, mouse, pads and pointers, and the helpers that show live values
 * each add a closure to m_Refreshes. OnTick runs those closures in the order they were added.
 * Nothing listens for input events, so a press that starts and ends between two ticks may not be
 * seen.
 */
namespace Veyldrift.Gallery;

/// <summary>Shows all input as the game sees it. Everything is placed from the lower left of a page of 640 x 360.</summary>
internal sealed class InputPage : Component
{
    private const float Margin = 16f;
    private const float KeySide = 22f;
    private const float Spacing = 2f;
    private const float StickTravel = 20f;
    private const int ShownPads = 2;
    private const int ShownTouches = 10;

    private static readonly Vector2 s_Page = new(640f, 360f);
    private static readonly Color s_Ground = Color.FromRgb(0x14121F);
    private static readonly Color s_Panel = Color.FromRgb(0x1E1B2E);
    private static readonly Color s_Idle = Color.FromRgb(0x35304F);
    private static readonly Color s_Lit = Color.FromRgb(0xF2C14E);
    private static readonly Color s_Ink = Color.FromRgb(0xD8D4E8);
    private static readonly Color s_Pointer = Color.FromRgb(0x5FD3F3);

    private static readonly Key[][] s_KeyRows =
    [
        [Key.Escape, Key.Backquote, .. Enumerable.Range(0, 10).Select(i => Key.Digit1 + i), Key.Backspace],
        [Key.Tab, .. Letters("QWERTYUIOP"), Key.Home, Key.End, Key.Delete],
        [Key.LeftShift, .. Letters("ASDFGHJKL"), Key.Enter, Key.KeypadEnter],
        [Key.LeftControl, .. Letters("ZXCVBNM"), Key.RightShift, Key.RightControl],
        [Key.LeftAlt, Key.Space, Key.RightAlt, Key.Left, Key.Down, Key.Up, Key.Right],
    ];

    /// <summary>
    /// Positions are the lower left corners of 20 x 20 lamps, measured from the lower left of a
    /// pad's panel.
    /// </summary>
    private static readonly (PadButton Button, string Caption, float X, float Y)[] s_PadButtons =
    [
        (PadButton.Up,    "U",  34f, 54f), (PadButton.North, "N", 246f, 54f),
        (PadButton.Left,  "L",  14f, 34f), (PadButton.West,  "W", 226f, 34f),
        (PadButton.Right, "R",  54f, 34f), (PadButton.East,  "E", 266f, 34f),
        (PadButton.Down,  "D",  34f, 14f), (PadButton.South, "S", 246f, 14f),
        (PadButton.LeftTrigger,  "LT", 14f, 88f), (PadButton.RightTrigger,  "RT", 266f, 88f),
        (PadButton.LeftShoulder, "LB", 86f, 88f), (PadButton.RightShoulder, "RB", 194f, 88f),
        (PadButton.Select,       "-", 128f, 88f), (PadButton.Start,         "+",  152f, 88f),
    ];

    /// <summary>
    /// Filled while the page is created. A refresh must not add another one, because List.ForEach
    /// throws when the list changes under it.
    /// </summary>
    private readonly List<Action> m_Refreshes = [];
    private Canvas m_Canvas = null!;
    private float m_WheelTotal;

    protected override void OnCreated()
    {
        EventSystem.Ensure();
        m_Canvas = Canvas.Create("input", 0, SceneObject, s_Page, catchesPointer: true);
        // Goes in first so that it lies under everything else; the pointers are added last to lie
        // on top.
        Block(m_Canvas.Rect, default, s_Ground).Rect.Stretch();
        Label(m_Canvas.Rect, new(Margin, 336f, 608f, 14f), () =>
            $"{Screen.Width} x {Screen.Height}, {Screen.Mode}, {(App.HasFocus ? "focused" : "no focus")}, {Display.RefreshRate:0.#} Hz");
        AddKeyboard();
        AddMouseAndField();
        for (int i = 0; i < ShownPads; i++)
            AddPad(i);
        AddPointers();
    }

    protected override void OnTick(float deltaTime)
    {
        // The wheel reading is summed up here because a single tick's value would vanish before it
        // could be read.
        m_WheelTotal += Mouse.Wheel;
        m_Refreshes.ForEach(refresh => refresh());
    }

    /// <summary>
    /// Needs capital letters and consecutive Key values from A to Z: 'Q' - 'A' is 16, so Q becomes
    /// Key.A + 16.
    /// </summary>
    private static IEnumerable<Key> Letters(string row) => row.Select(letter => Key.A + (letter - 'A'));

    private static string Caption(Key key) => key switch
    {
        Key.Escape => "Esc",
        Key.Backquote => "`",
        Key.Backspace => "Back",
        Key.KeypadEnter => "Num Enter",
        Key.LeftShift or Key.RightShift => "Shift",
        Key.LeftControl or Key.RightControl => "Ctrl",
        Key.LeftAlt or Key.RightAlt => "Alt",
        _ => key.ToString().Replace("Digit", ""),
    };

    /// <summary>
    /// Adds a coloured rectangle, placed from the parent's lower left. It ignores the pointer, so
    /// it cannot take clicks meant for the text field.
    /// </summary>
    private static Image Block(UIRect parent, Rect area, Color color)
    {
        var block = parent.AddChild<Image>("block");
        block.Rect.Place(Vector2.Zero, area.Size, area.Min, Vector2.Zero);
        (block.Color, block.IsPointerTarget) = (color, false);
        return block;
    }

    /// <summary>
    /// The text is empty until the first refresh, as read is not called here.
    /// </summary>
    private CanvasText Label(UIRect parent, Rect area, Func<string> read, TextAlignment alignment = TextAlignment.MidlineLeft)
    {
        var rect = parent.AddChild("label").Place(Vector2.Zero, area.Size, area.Min, Vector2.Zero);
        var label = rect.Add<CanvasText>();
        (label.Color, label.Alignment, label.Wraps, label.IsRich) = (s_Ink, alignment, false, false);
        m_Refreshes.Add(() => label.Text = read());
        return label;
    }

    /// <summary>
    /// Swaps lamp and text colours together, so that the caption stays readable on the bright lamp.
    /// </summary>
    private void Lamp(UIRect parent, Rect area, string caption, Func<bool> isLit)
    {
        var lamp = Block(parent, area, s_Idle);
        var label = Label(parent, area, () => caption, TextAlignment.Midline);
        m_Refreshes.Add(() => (lamp.Color, label.Color) = isLit() ? (s_Lit, s_Ground) : (s_Idle, s_Ink));
    }

    private void AddKeyboard()
    {
        for (int row = 0; row < s_KeyRows.Length; row++)
        {
            var corner = new Vector2(Margin, 308f - row * (KeySide + Spacing));
            foreach (var key in s_KeyRows[row])
            {
                // Grows with the caption but never below a square key: "Q" needs 16 and gets 22,
                // "Back" gets 34. Space is fixed at 110.
                float width = key == Key.Space ? 5f * KeySide : MathF.Max(KeySide, 6f * Caption(key).Length + 10f);
                Lamp(m_Canvas.Rect, new(corner, new(width, KeySide)), Caption(key), () => Keyboard.IsHeld(key));
                corner.X += width + Spacing;
            }
        }
    }

    private void AddMouseAndField()
    {
        var panel = Block(m_Canvas.Rect, new(444f, 212f, 180f, 118f), s_Panel).Rect;
        // The button's value sets its place: 0, 1 and 2 start at 8, 64 and 120. A value of 3 would
        // start at 176 and run out of the panel, which is 180 wide.
        foreach (var button in Enum.GetValues<MouseButton>())
            Lamp(panel, new(8f + 56f * (int)button, 88f, 52f, KeySide), button.ToString(), () => Mouse.IsHeld(button));
        Label(panel, new(8f, 68f, 164f, 14f), () => $"Mouse {Mouse.Position.X:0}, {Mouse.Position.Y:0}");
        Label(panel, new(8f, 54f, 164f, 14f), () => $"Wheel {m_WheelTotal:0.#}");
        Label(panel, new(8f, 40f, 164f, 14f), () => $"Touches {TouchScreen.Touches.Length}");

        var ground = Block(panel, new(8f, 8f, 164f, KeySide), s_Idle);
        // Turned back on for this block alone, since the field needs to be clicked.
        ground.IsPointerTarget = true;
        var field = ground.Rect.Add<TextField>();
        field.Viewport.Stretch(new Padding(4));
        field.Placeholder.Text = "Click and type";
    }

    private void AddPad(int index)
    {
        // Looked up anew on each read, so pads may come and go. Without one the lamps are idle,
        // the sticks centred and the gauges empty.
        Gamepad? Pad() => index < Gamepads.All.Length ? Gamepads.All[index] : null;

        var panel = Block(m_Canvas.Rect, new(Margin + 308f * index, Margin, 300f, 140f), s_Panel).Rect;
        Label(panel, new(14f, 118f, 272f, 14f), () =>
            Pad() is { } pad ? pad.Name + (pad == Gamepads.Current ? " (current)" : "") : "No pad");
        foreach (var (button, caption, x, y) in s_PadButtons)
            Lamp(panel, new(x, y, 20f, 20f), caption, () => Pad()?.IsHeld(button) ?? false);
        AddStick(panel, new(118f, 44f), () => Pad()?.LeftStick ?? default);
        AddStick(panel, new(182f, 44f), () => Pad()?.RightStick ?? default);
        AddGauge(panel, new(38f, 95f, 40f, 6f), () => Pad()?.LeftTrigger ?? 0f);
        AddGauge(panel, new(222f, 95f, 40f, 6f), () => Pad()?.RightTrigger ?? 0f);
    }

    private void AddStick(UIRect panel, Vector2 center, Func<Vector2> read)
    {
        var middle = new Rect(center, Vector2.Zero);
        Block(panel, middle.Grown(StickTravel + 6f), s_Idle);
        Block(panel, middle.Grown(1f), s_Ink);
        var dot = Block(panel, middle.Grown(4f), s_Lit).Rect;
        // The stick's offset is added to this resting place, not to the current position, or the
        // dot would drift a little further on each tick.
        var rest = dot.AnchoredPosition;
        m_Refreshes.Add(() => dot.AnchoredPosition = rest + read() * StickTravel);
    }

    private void AddGauge(UIRect panel, Rect area, Func<float> read)
    {
        Block(panel, area, s_Idle);
        var bar = Block(panel, area, s_Lit).Rect;
        // The trigger's value scales the width: 0.35 fills 14 of 40.
        m_Refreshes.Add(() => bar.Width = area.Width * read());
    }

    private void AddPointers()
    {
        var cross = AddMarker(() => Mouse.IsOverPicture ? Mouse.Position : null);
        Block(cross, new(-8f, -0.5f, 16f, 1f), s_Pointer);
        Block(cross, new(-0.5f, -8f, 1f, 16f), s_Pointer);

        // Each pass of foreach has its own index for the closures to capture. A for loop would
        // share one variable, and every finger would end up reading index 10.
        foreach (int index in Enumerable.Range(0, ShownTouches))
        {
            TouchPoint? Touch() => index < TouchScreen.Touches.Length ? TouchScreen.Touches[index] : null;

            var finger = AddMarker(() => Touch()?.Position);
            var tip = default(Rect).Grown(9f);
            Block(finger, tip, s_Pointer);
            Label(finger, tip, () => $"{Touch()?.Id}", TextAlignment.Midline).Color = s_Ground;
        }
    }

    /// <summary>
    /// Adds an empty parent that follows a point on the screen and is hidden while there is none.
    /// Screen pixels are divided by the canvas scale to get page units: at a scale of 3, (960, 540)
    /// becomes (320, 180).
    /// </summary>
    private UIRect AddMarker(Func<Vector2?> screenPoint)
    {
        var marker = m_Canvas.Rect.AddChild("marker").Place(Vector2.Zero, Vector2.Zero);
        m_Refreshes.Add(() => marker.Active = screenPoint().HasValue);
        m_Refreshes.Add(() => marker.AnchoredPosition = (screenPoint() ?? default) / m_Canvas.Scale);
        return marker;
    }
}
