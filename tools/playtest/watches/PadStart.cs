using Veyldrift.UI;

namespace Veyldrift.Playtest;

/// <summary>Where a pad's focus begins on a screen, and how many presses it is from there to what the screen is mostly opened for.</summary>
internal sealed class PadStart
{
    public const int MostPresses = 2;

    private const int HoldFrames = 4;

    // Long enough to read what the next press does; what costs something takes no sooner one.
    private const int GapFrames = 32;

    /// <summary>What may be pressed, from the shortest way on. Each wants the screen as it opens.</summary>
    public static readonly PadButton[][] Ways =
    [
        [PadButton.South, PadButton.South],
        .. new[] { PadButton.Down, PadButton.Right, PadButton.Left, PadButton.Up }.Select(static way => new[] { way, PadButton.South }),
    ];

    private Gamepad m_Pad = null!;

    public static string Focus => CorePadNav.Focused.Exists() ? Screens.PathOf(CorePadNav.Focused) : "-";

    /// <summary>Somebody who holds a stick is playing with the pad.</summary>
    public void Take()
    {
        m_Pad = SimulatedInput.PlugPad();
        SimulatedInput.SetStick(m_Pad, PadStick.Right, Vector2.Right);
    }

    public void LetGo() => SimulatedInput.SetStick(m_Pad, PadStick.Right, Vector2.Zero);

    /// <summary>How many of these presses it takes until the control is pressed; 0 if they do not.</summary>
    public int Count(string act, PadButton[] way, Action<int> step)
    {
        int count = 0;
        int pressed = 0;
        foreach (var control in Selectable.All)
        {
            if (control is Button button && Screens.PathOf(control).Contains(act))
                button.Clicked += () => pressed = count;
        }

        foreach (var button in way)
        {
            count++;
            SimulatedInput.SetPadButton(m_Pad, button, true);
            step(HoldFrames);
            SimulatedInput.SetPadButton(m_Pad, button, false);
            step(GapFrames);
            if (pressed > 0)
                break;
        }

        return pressed;
    }
}
