/*
 * Turns typed commands into simulated input and lets the session step, so that the game gets
 * frames in which to notice it. Most commands set something and then step once through Then, or
 * for a while through Wait. Those that hold or free something, and the one for a stick, pass no
 * frame themselves, so they show only with the next command that does. Pads are plugged in by
 * their first use and remembered by name until ForgetPads.
 */
using static Veyldrift.Playtest.HandCommand;

namespace Veyldrift.Playtest;

/// <summary>Keys, mouse, fingers and two pads. Places are picture pixels from the upper left, as an image viewer shows them.</summary>
internal sealed class HandInput(Session session, Tester tester)
{
    // As long as a finger rests on a key.
    private const double TapSeconds = 0.07;
    /// <summary>
    /// From letting go to the next press, not from press to press.
    /// </summary>
    private const double DoubleClickGapSeconds = 0.1;

    private readonly Dictionary<string, Gamepad> m_Pads = [];

    /// <summary>A game that is started again knows no pads yet.</summary>
    public void ForgetPads() => m_Pads.Clear();

    public IEnumerable<HandCommand> Commands =>
    [
        new("wait SECONDS", "lets the game go on", words => Wait(Number(words[0]))),
        new("key NAME...", "taps keys, one after the other", words => Array.ForEach(words, word => Tap(down => SimulatedInput.SetKey(Member<Key>(word), down)))),
        new("hold KEY", "until it is let go", words => SimulatedInput.SetKey(Member<Key>(words[0]), true)),
        new("free KEY", "lets it go", words => SimulatedInput.SetKey(Member<Key>(words[0]), false)),
        new("type TEXT", "types into the field that has the focus", words => Type(string.Join(' ', words))),
        new("move X Y", "moves the mouse", words => Move(words)),
        new("click X Y", "clicks there", words => Click(Move(words), 1)),
        new("click2 X Y", "double-clicks there", words => Click(Move(words), 2)),
        new("mouse hold|free BUTTON", "a button of the mouse, where it is", words => SimulatedInput.SetMouseButton(Member<MouseButton>(words[1]), words[0] == "hold")),
        new("wheel NOTCHES", "turns it", words => Then(() => SimulatedInput.TurnWheel(Number(words[0])))),
        new("press TEXT", "clicks the button with this name or text", words => Click(MiddleOf(words), 1)),
        new("press2 TEXT", "double-clicks it", words => Click(MiddleOf(words), 2)),
        new("finger N down|move|up [X Y]", "touches the screen", Touch),
        .. new[] { "pad1", "pad2" }.Select(pad => new HandCommand($"{pad} ...",
            "BUTTON... | hold BUTTON | free [BUTTON] | stick left|right X Y | unplug | plug xbox|nintendo|playstation; the first word plugs it in. " +
            "A button goes by its place, such as south, or by what is printed on it", words => UsePad(pad, words))),
    ];

    /// <summary>
    /// Rounds to whole frames, as the half frame taken off the end keeps rounding errors from
    /// adding one. At 60 frames a second, 0.07 seconds are 4.2 frames, the end lies at 0.0617, and
    /// the fourth frame passes it. Less than half a frame steps not at all.
    /// </summary>
    public void Wait(double seconds)
    {
        for (double end = session.Seconds + seconds - session.FrameSeconds / 2; session.Seconds < end;)
            session.Step();
    }

    private void Then(Action act)
    {
        act();
        session.Step();
    }

    private void Tap(Action<bool> set)
    {
        set(true);
        Wait(TapSeconds);
        set(false);
        // Without time after letting go, a second tap of the same key would look like one long
        // press.
        Wait(TapSeconds);
    }

    private void Type(string text) => Then(() => SimulatedInput.Type(text));

    /// <summary>
    /// The game counts Y from the bottom and a picture from the top: with a height of 720, a typed
    /// 100 becomes 620.
    /// </summary>
    private static Vector2 PlaceOf(string x, string y) => new(Number(x), Screen.Height - Number(y));

    private Vector2 Move(string[] words)
    {
        var place = PlaceOf(words[0], words[1]);
        Then(() => SimulatedInput.MoveMouse(place));
        return place;
    }

    private void Click(Vector2 place, int times)
    {
        // Needed for places that come from MiddleOf, which moves nothing; after Move it only costs
        // another frame.
        Then(() => SimulatedInput.MoveMouse(place));
        for (int i = 0; i < times; i++)
        {
            // Tap has already waited TapSeconds after letting go, so only the remaining 0.03
            // seconds are missing.
            if (i > 0)
                Wait(DoubleClickGapSeconds - TapSeconds);
            Tap(static down => SimulatedInput.SetMouseButton(MouseButton.Left, down));
        }
    }

    private static Vector2 MiddleOf(string[] words)
    {
        string wanted = string.Join(' ', words);
        foreach (var control in Selectable.All)
        {
            // The first match wins, and a control that is covered is passed over even if its name
            // fits.
            if (Screens.IsOnTop(control) && HandSights.IsCalled(control, wanted))
                return control.Rect.ScreenRect.Center;
        }

        throw new FormatException("No such button can be pressed; 'buttons' lists them.");
    }

    /// <summary>
    /// Only "up" does without a place. Any second word other than "up" and "down" counts as a move.
    /// </summary>
    private void Touch(string[] words)
    {
        int finger = (int)Number(words[0]);
        if (words[1] == "up")
            Then(() => SimulatedInput.LiftFinger(finger));
        else if (words[1] == "down")
            Then(() => SimulatedInput.PutFinger(finger, PlaceOf(words[2], words[3])));
        else
            Then(() => SimulatedInput.MoveFinger(finger, PlaceOf(words[2], words[3])));
    }

    private static PadSigns SignsOf(string kind) => kind switch
    {
        "xbox"        => PadSigns.Xbox,
        "nintendo"    => PadSigns.Nintendo,
        "playstation" => PadSigns.PlayStation,
        _             => throw new FormatException($"'{kind}' is none of xbox, nintendo, playstation."),
    };

    /// <summary>
    /// What is printed on the pad is tried before the name of the place, so a word that fits both
    /// means the printed sign. A word that fits neither throws, with the list of places.
    /// </summary>
    private static PadButton ButtonOf(Gamepad pad, string word)
    {
        foreach (var button in Enum.GetValues<PadButton>())
        {
            if (pad.Signs[button].Equals(word, StringComparison.OrdinalIgnoreCase))
                return button;
        }

        return Member<PadButton>(word);
    }

    private void Plug(string name, PadSigns? signs = null)
    {
        // Both play with one pad, or the game would see two players.
        if (name == "pad1" && tester.Pad is { } shared)
        {
            // A connected pad stays as it is unless other signs are asked for. The pad is read
            // from the tester again afterwards, because plugging anew may have put another in its
            // place.
            if (signs is not null || !shared.Pad.IsConnected)
                shared.PlugAnew(signs);
            m_Pads[name] = shared.Pad;
        }
        else
        {
            // The game sees that one has gone before the next one comes.
            if (m_Pads.TryGetValue(name, out var last))
                Then(() => SimulatedInput.UnplugPad(last));
            m_Pads[name] = SimulatedInput.PlugPad(name, signs);
        }

        // Lets the game notice the new pad before the first button on it goes down.
        session.Step();
    }

    private void UsePad(string name, string[] words)
    {
        if (words is ["plug", var kind])
        {
            Plug(name, SignsOf(kind));
            return;
        }

        // Also true after "unplug" and after a restart, so the next command brings the pad back by
        // itself. A bare "pad1" does this and nothing more.
        if (m_Pads.GetValueOrDefault(name) is not { IsConnected: true })
            Plug(name);
        var pad = m_Pads[name];
        switch (words)
        {
            case ["stick", var stick, var x, var y]:
                SimulatedInput.SetStick(pad, Member<PadStick>(stick), new Vector2(Number(x), Number(y)));
                break;
            case ["hold" or "free", var button]:
                SimulatedInput.SetPadButton(pad, ButtonOf(pad, button), words[0] == "hold");
                break;
            case ["free"]:
                // "free" without a button lets go of all buttons, but leaves the sticks where they
                // are.
                Array.ForEach(Enum.GetValues<PadButton>(), button => SimulatedInput.SetPadButton(pad, button, false));
                break;
            case ["unplug"]:
                Then(() => SimulatedInput.UnplugPad(pad));
                break;
            default:
                // Taps one after the other, each with its own wait, so "pad1 south south" is two
                // presses.
                foreach (string button in words)
                    Tap(down => SimulatedInput.SetPadButton(pad, ButtonOf(pad, button), down));
                break;
        }
    }
}
