/*
 * Plays through one simulated gamepad, which can be swapped for a new one. Sticks and trigger keep
 * what they were last given, while buttons tapped here are noted and released in EndTaps. Menus
 * need repeated Press calls, which share one step count until a confirm with something in focus
 * clears it.
 */
using Veyldrift.Contracts;
using Veyldrift.UI;

namespace Veyldrift.Playtest;

/// <summary>A gamepad. In menus it moves the focus, one press at a time.</summary>
internal sealed class PadHands : Hands
{
    // Some controls lie where no straight way leads.
    private const int MostSteps = 12;

    private Gamepad m_Pad = SimulatedInput.PlugPad();
    private readonly List<PadButton> m_Tapped = [];
    private int m_Steps;

    /// <summary>
    /// Read it anew for each use, since PlugAnew replaces the pad.
    /// </summary>
    public Gamepad Pad => m_Pad;

    /// <summary>The game sees a new pad.</summary>
    public void PlugAnew(PadSigns? signs = null)
    {
        SimulatedInput.UnplugPad(m_Pad);
        m_Pad = SimulatedInput.PlugPad(signs: signs ?? m_Pad.Signs);
    }

    public override void Walk(Vector2 direction) => SimulatedInput.SetStick(m_Pad, PadStick.Left, direction);

    public override void Aim(Vector2 feet, Vector2 goal) => SimulatedInput.SetStick(m_Pad, PadStick.Right, (goal - feet).Normalized);

    public override void Fire(bool on)
    {
        SimulatedInput.SetTrigger(m_Pad, PadButton.RightTrigger, on ? 1f : 0f);
        // The right stick is centred too, so an Aim must come after a Fire(false) to last.
        if (!on)
            SimulatedInput.SetStick(m_Pad, PadStick.Right, Vector2.Zero);
    }

    public override void Do(Deed deed) => Tap(m_Pad.ButtonFor(deed));

    public override bool Press(Selectable control)
    {
        var focus = CorePadNav.Focused;

        // Where a choice begins with nothing in focus, only a direction leads on.
        if (!focus.Exists() && ++m_Steps % 2 == 0)
        {
            Tap(PadButton.Right);
            return false;
        }

        // From a count of zero, twelve calls may tap a direction; the thirteenth confirms whatever
        // has the focus, and returns true although that is not the wanted control. With no focus
        // the count stays, so that confirm and right take turns.
        if (!focus.Exists() || focus == control || ++m_Steps > MostSteps)
        {
            m_Steps = focus.Exists() ? 0 : m_Steps;
            Do(Deed.Confirm);
            return true;
        }

        // The longer axis decides, and a tie goes up or down: (30, -50) taps down.
        var way = control.Rect.ScreenRect.Center - focus.Rect.ScreenRect.Center;
        bool isSideways = MathF.Abs(way.X) > MathF.Abs(way.Y);
        Tap(isSideways ? way.X > 0f ? PadButton.Right : PadButton.Left : way.Y > 0f ? PadButton.Up : PadButton.Down);
        return false;
    }

    public override void EndTaps()
    {
        foreach (var button in m_Tapped)
            SimulatedInput.SetPadButton(m_Pad, button, false);
        m_Tapped.Clear();
    }

    private void Tap(PadButton button)
    {
        SimulatedInput.SetPadButton(m_Pad, button, true);
        m_Tapped.Add(button);
    }
}
