/*
 * Alternates between turns of random input and turns in which a tester plays, until time is up or
 * progress is stuck. While hammering, about a quarter of the steps call Act, which draws one kind
 * of input. What is pressed, tilted or taken away goes through Hold into a list with the time of
 * its release, and LetGo undoes what is due. Every change of turn and a restart empty that list
 * first, so that nothing held leaks into what follows.
 */
using Veyldrift.Localization;

namespace Veyldrift.Playtest;

/// <summary>Somebody who hammers on everything. In between the tester plays on, so that the hammering meets every state of the game.</summary>
internal sealed class MonkeyPlay(Session session, PlayOptions options)
{
    private const float LongestHoldSeconds = 1.5f;

    // Most of the time goes by with hammering, and much that was won is thrown away again.
    private const double Patience = 400;

    // With a pad, the tour of the town takes its time: the focus moves step by step.
    private const double PadPatience = 1200;

    // The developer's keys are left alone: they change the game by design.
    private static readonly Key[] s_Keys =
    [
        Key.W, Key.A, Key.S, Key.D, Key.Up, Key.Down, Key.Left, Key.Right, Key.Space, Key.LeftShift, Key.Q, Key.E, Key.F, Key.R, Key.Tab,
        Key.I, Key.M, Key.Escape, Key.Escape, Key.Enter, Key.LeftAlt, Key.Backspace, Key.Delete, Key.Home, Key.End,
    ];

    private static readonly Vector2Int[] s_Sizes = [new(1280, 720), new(1920, 1080), new(960, 540), new(1366, 768), new(2560, 1080), new(1024, 768), new(720, 1280)];
    private static readonly PadButton[] s_PadButtons = Enum.GetValues<PadButton>();

    /// <summary>
    /// Seeded from the options, so the same seed draws the same sequence of numbers.
    /// </summary>
    private readonly Rng m_Rng = new(options.Seed + 2);
    /// <summary>
    /// Each entry pairs a time in the session's seconds with the action that undoes the input.
    /// </summary>
    private readonly List<(double At, Action LetGo)> m_Held = [];
    private Gamepad? m_Pad;

    public string Play()
    {
        var tester = new Tester(session, options) { GoesRoundTown = true };
        session.Patience = options.UsesPad ? PadPatience : Patience;
        bool isHammering = false;
        double turnEnds = 0;
        while (session.Seconds < options.Minutes * 60 && !session.Progress.IsStuck)
        {
            if (session.Seconds >= turnEnds)
            {
                // As turnEnds starts at 0, the first pass already switches, and the play begins
                // with hammering.
                isHammering = !isHammering;
                turnEnds = session.Seconds + (isHammering ? m_Rng.Range(2f, 15f) : m_Rng.Range(3f, 40f));
                tester.Rest();
                // No release lies later than infinity, so this lets go of everything. Otherwise
                // the tester would play with keys still down or with the window minimised.
                LetGo(double.PositiveInfinity);
                session.Tell(isHammering ? "hammers" : "plays on");
            }

            if (!isHammering)
            {
                // The tester's step moves the session's time on by itself, so the session's own
                // step below is only for hammering.
                tester.Step();
                continue;
            }

            if (m_Rng.Chance(0.25f))
                Act();
            session.Step();
            // Comes after the step, when the session's time has moved on, so an input is down for
            // at least one step before it can be released here.
            LetGo(session.Seconds);
        }

        LetGo(double.PositiveInfinity);
        return $"{session.Costs}\n{session.Place}";
    }

    private void Act()
    {
        // The bounds add up, so each share is the gap to the bound before: 480 of 1,000 are keys,
        // 120 controls, 140 the mouse and 170 the pad. A restart has only the number 999, one act
        // in a thousand. A new case must shift the bounds after it, and the order must stay
        // ascending.
        switch (m_Rng.Range(0, 1000))
        {
            case < 480: PressKey(); break;
            case < 600: PressControl(); break;
            case < 740: PressMouse(); break;
            case < 800: SimulatedInput.TurnWheel(m_Rng.Range(-3, 4)); break;
            case < 970: UsePad(); break;
            case < 980: SimulatedInput.Type("Wuff!"); break;
            case < 984: ChangeLanguage(); break;
            case < 992: Resize(); break;
            case < 999: LoseFocus(); break;
            default:    Restart(); break;
        }
    }

    private void Restart()
    {
        // Releases belong to the game that is still running, so they come before the restart. The
        // pad is forgotten as well, and the next UsePad plugs in a new one.
        LetGo(double.PositiveInfinity);
        m_Pad = null;
        session.Restart();
    }

    private void PressKey()
    {
        var key = m_Rng.Pick(s_Keys);
        SimulatedInput.SetKey(key, true);
        Hold(() => SimulatedInput.SetKey(key, false));
    }

    private void PressMouse()
    {
        SimulatedInput.MoveMouse(new(m_Rng.Range(0f, Screen.Width), m_Rng.Range(0f, Screen.Height)));
        var button = m_Rng.Chance(0.8f) ? MouseButton.Left : MouseButton.Right;
        SimulatedInput.SetMouseButton(button, true);
        Hold(() => SimulatedInput.SetMouseButton(button, false));
    }

    private void PressControl()
    {
        // A screen may have nothing to select, and then the act passes without input.
        if (Selectable.All.Length > 0)
            SimulatedInput.Click(Selectable.All[m_Rng.Range(0, Selectable.All.Length)].Rect.ScreenRect.Center);
    }

    private void UsePad()
    {
        // The tester's own pad would come to steer a friend's hero.
        if (options.UsesPad)
        {
            // The pad's share goes to the keys instead, which then get 650 of 1,000 acts.
            PressKey();
            return;
        }

        // The first call only plugs the pad in; buttons and sticks have to wait for a later one.
        if (m_Pad is not { } pad)
        {
            m_Pad = SimulatedInput.PlugPad();
            return;
        }

        // The chances follow one another: 5 of 100 calls unplug the pad, 40 of 100 of the rest, so
        // 38, tilt a stick, and the remaining 57 press a button.
        if (m_Rng.Chance(0.05f))
        {
            SimulatedInput.UnplugPad(pad);
            m_Pad = null;
            return;
        }

        if (m_Rng.Chance(0.4f))
        {
            var stick = m_Rng.Chance(0.5f) ? PadStick.Left : PadStick.Right;
            SimulatedInput.SetStick(pad, stick, m_Rng.InsideUnitCircle());
            Hold(() => SimulatedInput.SetStick(pad, stick, Vector2.Zero));
            return;
        }

        var button = m_Rng.Pick(s_PadButtons);
        SimulatedInput.SetPadButton(pad, button, true);
        Hold(() => SimulatedInput.SetPadButton(pad, button, false));
    }

    private void ChangeLanguage()
    {
        // The others need a font of the computer, which the game only looks for when it has a window.
        var language = (Language)m_Rng.Range(0, (int)Language.ChineseSimplified);
        session.Tell($"reads {language}");
        LanguageFonts.Pick(language, giveBack: static () => { });
    }

    private void Resize()
    {
        var size = m_Rng.Pick(s_Sizes);
        session.Tell($"makes the window {size.X} x {size.Y}");
        SimulatedWindow.Resize(size.X, size.Y);
    }

    private void LoseFocus()
    {
        bool isMinimized = m_Rng.Chance(0.3f);
        session.Tell(isMinimized ? "minimises the window" : "looks elsewhere");
        if (isMinimized)
        {
            SimulatedWindow.SetMinimized(true);
            // The window comes back through the same list as the keys, at the latest when the turn
            // ends.
            Hold(static () => SimulatedWindow.SetMinimized(false));
        }
        else
        {
            SimulatedWindow.SetFocus(false);
            Hold(static () => SimulatedWindow.SetFocus(true));
        }
    }

    /// <summary>
    /// Multiplying two draws makes short holds more common than long ones: 0.9 seconds times 0.5
    /// gives 0.45.
    /// </summary>
    private void Hold(Action letGo) => m_Held.Add((session.Seconds + m_Rng.Range(0f, LongestHoldSeconds) * m_Rng.Value(), letGo));

    private void LetGo(double due)
    {
        // Goes backwards because RemoveAt moves the later entries down; going forwards would skip
        // the one after each removal. Newer inputs are therefore released before older ones.
        for (int i = m_Held.Count - 1; i >= 0; i--)
        {
            if (m_Held[i].At > due)
                continue;

            m_Held[i].LetGo();
            m_Held.RemoveAt(i);
        }
    }
}
