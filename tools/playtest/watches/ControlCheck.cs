using Veyldrift.UI;

namespace Veyldrift.Playtest;

/// <summary>Whether the controls of an open screen lie on it, apart from one another, and in reach of a pad.</summary>
internal sealed class ControlCheck(Findings findings, Action<int> step)
{
    private const float Slack = 1.5f;
    private const int MostPresses = 4000;
    private const int PressFrames = 2;

    private static readonly PadButton[] s_Directions = [PadButton.Up, PadButton.Right, PadButton.Down, PadButton.Left];

    private readonly HashSet<Selectable> m_Reached = [];

    /// <summary>Where a direction leads from a control, as far as it has been tried.</summary>
    private readonly Dictionary<(Selectable From, int Direction), Selectable> m_Ways = [];
    private readonly Gamepad m_Pad = SimulatedInput.PlugPad();

    public void Run()
    {
        var controls = FindControls();
        foreach (var control in controls)
            CheckPlace(control);
        for (int i = 0; i < controls.Count; i++)
        {
            foreach (var other in controls[(i + 1)..])
                CheckApart(controls[i], other);
        }

        controls.RemoveAll(static control => !CorePadNav.IsReachable(control));
        WalkEverywhere();
        foreach (var control in controls)
        {
            if (control.Exists() && !m_Reached.Contains(control) && m_Reached.Count > 0)
                findings.Add($"A pad cannot reach {Screens.PathOf(control)}");
        }
    }

    /// <summary>Those of the screens that are not covered by another one, each with all its controls.</summary>
    private static List<Selectable> FindControls()
    {
        var found = new List<Selectable>();
        foreach (var control in Selectable.All)
        {
            // The HUD's buttons have keys of their own, and so has going back.
            if (CorePadNav.IsUsable(control) && !CorePadNav.IsBackdrop(control.Rect.ScreenRect)
                && !Screens.IsInHud(control) && control.SceneObject.Name != "Close")
                found.Add(control);
        }

        var open = found.Where(CorePadNav.IsReachable).Select(ScreenOf).ToHashSet();
        return found.FindAll(control => open.Contains(ScreenOf(control)));
    }

    private static SceneObject ScreenOf(Selectable control)
    {
        for (var thing = control.SceneObject; ; thing = thing.Parent)
        {
            if (!thing.Parent.Exists() || thing.Get<UIScreen>().Exists() || thing.Get<CoreView>().Exists())
                return thing;
        }
    }

    private static ScrollView? ListAround(Selectable control) => control.SceneObject.GetInParents<ScrollView>();

    private void CheckPlace(Selectable control)
    {
        var area = control.Rect.ScreenRect;
        var screen = new Rect(-Slack, -Slack, Screen.Width + 2f * Slack, Screen.Height + 2f * Slack);
        if (!ListAround(control).Exists() && !(screen.Contains(area.Min) && screen.Contains(area.Max)))
            findings.Add($"{Screens.PathOf(control)} lies off the screen, at {area}");
    }

    private void CheckApart(Selectable control, Selectable other)
    {
        if (control.SceneObject.IsAtOrBelow(other.SceneObject) || other.SceneObject.IsAtOrBelow(control.SceneObject))
            return;
        if (ListAround(control) != ListAround(other))
            return;

        var shared = control.Rect.ScreenRect.Intersection(other.Rect.ScreenRect);
        if (shared.Width > Slack && shared.Height > Slack)
            findings.Add($"{Screens.PathOf(control)} and {Screens.PathOf(other)} overlap by {shared.Width:0} x {shared.Height:0} pixels");
    }

    /// <summary>Tries every direction from every control, and goes on to the nearest that has one left.</summary>
    private void WalkEverywhere()
    {
        Press(PadButton.Select);
        step(60);
        for (int press = 0; press < MostPresses; press++)
        {
            var here = CorePadNav.Focused;
            if (!here.Exists())
                return;

            int direction = NextDirection(here);
            if (direction < 0)
                return;

            Press(s_Directions[direction]);
            m_Ways[(here, direction)] = CorePadNav.Focused.OrNone() ?? here;
        }
    }

    /// <summary>The first step towards the nearest direction that has not been tried, or -1.</summary>
    private int NextDirection(Selectable here)
    {
        m_Reached.Add(here);
        var firstSteps = new Dictionary<Selectable, int> { [here] = -1 };
        var edge = new Queue<Selectable>([here]);
        while (edge.TryDequeue(out var control))
        {
            for (int direction = 0; direction < s_Directions.Length; direction++)
            {
                int first = control == here ? direction : firstSteps[control];
                if (!m_Ways.TryGetValue((control, direction), out var next))
                    return first;
                if (firstSteps.TryAdd(next, first))
                    edge.Enqueue(next);
            }
        }

        return -1;
    }

    private void Press(PadButton button)
    {
        SimulatedInput.SetPadButton(m_Pad, button, true);
        step(PressFrames);
        SimulatedInput.SetPadButton(m_Pad, button, false);
        step(PressFrames);
    }
}
