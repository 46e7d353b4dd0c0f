using Veyldrift.Contracts;
using Veyldrift.Run;
using Veyldrift.UI;

namespace Veyldrift.Playtest;

/// <summary>Answers whatever the game asks: it presses a button of what lies on top, and else any key that leads on.</summary>
internal sealed class Screens(Session session, Hands hands, Rng rng)
{
    private const double PressGapSeconds = 0.35;
    private const string HudCanvas = "[UI] Hud";

    // These lead out of what the tester wants to see, or have nothing to do with it.
    private static readonly string[] s_Avoided = ["Quit", "Abandon", "Title", "Language", "Settings", "Reset", "Delete", "ChangeHero", "Credits", "ui.net"];

    // Of several buttons, these are what it came for.
    private static readonly string[] s_Wanted = ["Descend", "Resume", "Continue"];

    // Then it has seen enough of a panel, and goes back.
    private const int FewestPresses = 4;
    private const int MostPresses = 25;

    private readonly List<Selectable> m_Buttons = [];
    private double m_NextPress;
    private int m_PressesLeft;
    private Selectable? m_Target;

    /// <summary>Picks one of the buttons, or none to leave it to chance.</summary>
    public Func<List<Selectable>, Selectable?>? Preference { get; set; }

    /// <summary>What it pressed last, for a finding.</summary>
    public string Pressed { get; private set; } = "";

    /// <summary>Whoever turns back there has won, and never sees what lies behind.</summary>
    private static bool IsAtVeylGate =>
        GameServices.Get<IRunService>() is RunService { Phase: RunPhase.Choosing, HostRun.Act: RunMath.LastOpenAct };

    /// <summary>False when the world is free to be played.</summary>
    public bool Answer()
    {
        if (!IsAsked())
        {
            m_PressesLeft = rng.Range(FewestPresses, MostPresses);
            return false;
        }

        hands.LetGo();
        if (session.Seconds < m_NextPress)
            return true;

        m_NextPress = session.Seconds + PressGapSeconds;
        FindButtons();
        var button = m_Target.Exists() && IsButton(m_Target) ? m_Target : Choose();
        if (!button.Exists() || (m_PressesLeft-- < 0 && rng.Chance(0.5f)))
        {
            hands.Do(rng.Chance(0.5f) ? Deed.Confirm : Deed.Back);
            return true;
        }

        m_Target = hands.Press(button) ? null : button;
        if (m_Target.Exists())
            return true;

        Pressed = PathOf(button);
        session.Tell($"presses {Pressed}");
        return true;
    }

    /// <summary>It lies over the world and can be pressed.</summary>
    public static bool IsButton(Selectable control) => control is Button && control.Interactable && !IsInHud(control) && IsOnTop(control);

    /// <summary>Something outside the HUD can be pressed.</summary>
    public static bool AnyButton()
    {
        foreach (var control in Selectable.All)
        {
            if (IsButton(control))
                return true;
        }

        return false;
    }

    public static bool IsOnTop(Selectable control)
    {
        var hit = EventSystem.HitAt(control.Rect.ScreenRect.Center);
        return hit.Exists() && hit.SceneObject.GetInParents<Selectable>() == control;
    }

    /// <summary>Its name and those of the two objects above it.</summary>
    public static string PathOf(Component control)
    {
        var thing = control.SceneObject;
        string path = thing.Name;
        for (int i = 0; i < 2 && thing.Parent.Exists(); i++)
        {
            thing = thing.Parent;
            path = $"{thing.Name}/{path}";
        }

        return path;
    }

    private static bool IsAsked()
    {
        if (GameServices.Get<IUIService>() is UIService ui && ui.Exists() && ui.PadPointerWanted())
            return true;
        return !Party.Own.Hero.Exists() || GameServices.Get<ITimeService>() is { IsPaused: true };
    }

    public static bool IsInHud(Component control)
    {
        var thing = control.SceneObject;
        while (thing.Parent.Exists() && thing.Name != HudCanvas)
            thing = thing.Parent;
        return thing.Name == HudCanvas;
    }

    private void FindButtons()
    {
        m_Buttons.Clear();
        foreach (var control in Selectable.All)
        {
            if (IsButton(control))
                m_Buttons.Add(control);
        }
    }

    private Selectable? Choose()
    {
        var wanted = m_Buttons.Find(static button => s_Wanted.Contains(button.SceneObject.Name) || (IsAtVeylGate && button.SceneObject.Name == "Confirm"));
        if (wanted.Exists())
            return wanted;
        if (Preference?.Invoke(m_Buttons).OrNone() is { } preferred)
            return preferred;

        m_Buttons.RemoveAll(static button => Array.Exists(s_Avoided, word => button.SceneObject.Name.Contains(word, StringComparison.OrdinalIgnoreCase)));
        return rng.Pick(m_Buttons);
    }
}
