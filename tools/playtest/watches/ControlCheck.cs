/*
 * Checks the controls of the open screens in two stages, first by their places and then by driving
 * a simulated pad. Run gathers the controls, tests their rectangles and whether a pointer hits
 * them, and then lets WalkEverywhere move the focus about. The walk treats the screen as a graph:
 * m_Ways keeps each direction tried and where it led, and NextDirection searches it for the
 * nearest one still untried. What the walk has reached and scrolled is kept in two sets, which Run
 * reads only afterwards to report what is missing.
 */
using Veyldrift.UI;

namespace Veyldrift.Playtest;

/// <summary>Whether the controls of an open screen lie on it, apart from one another, and in reach of a pointer and of a pad.</summary>
internal sealed class ControlCheck(Findings findings, Action<int> step)
{
    /// <summary>
    /// In pixels: how far a control may stick out of the screen, or two may overlap, before it
    /// counts.
    /// </summary>
    private const float Slack = 1.5f;
    /// <summary>
    /// Bounds the walk where the focus keeps finding untried ways. At four frames a press, that is
    /// 16000 frames at most, besides those for scrolling.
    /// </summary>
    private const int MostPresses = 4000;
    private const int PressFrames = 2;
    private const int SettleFrames = 60;
    private const int ScrollFrames = 4;

    // Less is a rounding of the layout, and hides nothing.
    private const float LeastHidden = 2f;

    private static readonly PadButton[] s_Directions = [PadButton.Up, PadButton.Right, PadButton.Down, PadButton.Left];

    /// <summary>
    /// Filled by NextDirection, so a control counts once the walk has set out from it.
    /// </summary>
    private readonly HashSet<Selectable> m_Reached = [];

    /// <summary>Where a direction leads from a control, as far as it has been tried.</summary>
    private readonly Dictionary<(Selectable From, int Direction), Selectable> m_Ways = [];
    /// <summary>
    /// A list gets in here whether the stick has scrolled it or a move of the focus has.
    /// </summary>
    private readonly HashSet<ScrollView> m_Scrolled = [];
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

        foreach (var control in controls)
        {
            if (!CorePadNav.IsReachable(control))
                findings.Add($"A pointer does not reach {Screens.PathOf(control)}");
        }

        // Found before the walk, which scrolls lists and may change what is open.
        var texts = FindLists();
        WalkEverywhere();
        foreach (var control in controls)
        {
            if (control.Exists() && !m_Reached.Contains(control))
                findings.Add($"A pad cannot reach {Screens.PathOf(control)}");
        }

        foreach (var text in texts)
        {
            if (text.Exists() && !m_Scrolled.Contains(text))
                findings.Add($"A pad cannot scroll {Screens.PathOf(text)}");
        }
    }

    /// <summary>Those of the screens that are not covered by another one, each with all its controls.</summary>
    private static List<Selectable> FindControls()
    {
        var found = new List<Selectable>();
        foreach (var control in Selectable.All)
        {
            // The HUD's buttons have keys of their own, and so have going back and skipping.
            if (CorePadNav.IsUsable(control) && !CorePadNav.IsBackdrop(control.Rect.ScreenRect)
                && !Screens.IsInHud(control) && control.SceneObject.Name != "Close" && control.SceneObject.Parent.OrNone()?.Name != "Skip")
                found.Add(control);
        }

        // One reachable control is enough to make its screen count as open, and then its covered
        // controls are returned as well. If one of three buttons is covered, all three come back,
        // and Run can report the covered one.
        var open = found.Where(CorePadNav.IsReachable).Select(ScreenOf).ToHashSet();
        return found.FindAll(control => open.Contains(ScreenOf(control)));
    }

    /// <summary>Whatever has controls to press now.</summary>
    public static HashSet<SceneObject> FindScreens() => [.. FindControls().Select(ScreenOf)];

    /// <summary>All buttons that a pointer could click now, in the order in which they came to be.</summary>
    public static List<Selectable> FindPressable()
    {
        var found = new List<Selectable>();
        foreach (var control in Selectable.All)
        {
            if (control is Button && CorePadNav.IsUsable(control) && !CorePadNav.IsBackdrop(control.Rect.ScreenRect) && Screens.IsOnTop(control))
                found.Add(control);
        }

        return found;
    }

    /// <summary>
    /// Climbs to the nearest screen, view or overlay, or to the root if there is none, so that
    /// every control belongs to some group.
    /// </summary>
    private static SceneObject ScreenOf(Selectable control)
    {
        for (var thing = control.SceneObject; ; thing = thing.Parent)
        {
            if (!thing.Parent.Exists() || thing.Get<UIScreen>().Exists() || thing.Get<CoreView>().Exists() || thing.Get<HubOverlay>().Exists())
                return thing;
        }
    }

    /// <summary>Those that hide a part of what they hold, and are not covered themselves.</summary>
    private static List<ScrollView> FindLists()
    {
        var found = new List<ScrollView>();
        foreach (var list in ScrollView.All)
        {
            var hit = EventSystem.HitAt(list.Viewport.ScreenRect.Center);
            if (list.Range > LeastHidden && hit.Exists() && hit.IsAtOrBelow(list.Rect))
                found.Add(list);
        }

        return found;
    }

    private static ScrollView? ListAround(Selectable control) => control.SceneObject.GetInParents<ScrollView>();

    private void CheckPlace(Selectable control)
    {
        var area = control.Rect.ScreenRect;
        // Grown by the slack on each side: a width of 1920 allows from -1.5 to 1921.5.
        var screen = new Rect(-Slack, -Slack, Screen.Width + 2f * Slack, Screen.Height + 2f * Slack);
        if (!ListAround(control).Exists() && !(screen.Contains(area.Min) && screen.Contains(area.Max)))
            findings.Add($"{Screens.PathOf(control)} lies off the screen, at {area}");
    }

    private void CheckApart(Selectable control, Selectable other)
    {
        // A control inside another one overlaps it by design.
        if (control.SceneObject.IsAtOrBelow(other.SceneObject) || other.SceneObject.IsAtOrBelow(control.SceneObject))
            return;
        // Contents of a list can be scrolled out of its view and lie across things outside it, so
        // only controls with the same list, or both without one, are compared.
        if (ListAround(control) != ListAround(other))
            return;

        var shared = control.Rect.ScreenRect.Intersection(other.Rect.ScreenRect);
        if (shared.Width > Slack && shared.Height > Slack)
            findings.Add($"{Screens.PathOf(control)} and {Screens.PathOf(other)} overlap by {shared.Width:0} x {shared.Height:0} pixels");
    }

    /// <summary>Tries every direction from every control, and goes on to the nearest that has one left.</summary>
    private void WalkEverywhere()
    {
        // Any button might already do something.
        Tilt(Vector2.Right, PressFrames);
        step(SettleFrames);
        TryToScroll();
        // The tilt may have given something the focus already; only otherwise is a press needed to
        // get it.
        if (!CorePadNav.Focused.Exists())
            Press(PadButton.Down);
        for (int press = 0; press < MostPresses; press++)
        {
            var here = CorePadNav.Focused;
            if (!here.Exists())
                return;

            // Has to come before NextDirection, which adds this control to m_Reached. That way the
            // stick is tried once from each control.
            if (!m_Reached.Contains(here))
                TryToScroll();
            // This may be a direction already tried, if it is the way to an untried one further
            // off. Only one step is taken before the search starts anew from wherever the focus
            // really is.
            int direction = NextDirection(here);
            if (direction < 0)
                return;

            var list = ListAround(here);
            float offset = list.Exists() ? list.Offset : 0f;
            // Looked up before the press, which can move the focus and scroll the list.
            var expected = FindNext(here, direction);
            Press(s_Directions[direction]);
            // Only a focus that stays put is reported; landing on another control than the
            // expected one is accepted.
            if (expected.Exists() && CorePadNav.Focused == here)
                findings.Add($"{s_Directions[direction]} leads nowhere from {Screens.PathOf(here)}, though {Screens.PathOf(expected)} lies there");
            if (list.Exists() && list.Offset != offset)
                m_Scrolled.Add(list);
            // A press that loses the focus is noted as leading back here, so that the direction
            // counts as tried.
            m_Ways[(here, direction)] = CorePadNav.Focused.OrNone() ?? here;
        }
    }

    /// <summary>What a player sees right beside the control that way. None where it is not plain.</summary>
    private static Selectable? FindNext(Selectable from, int direction)
    {
        var start = from.Rect.ScreenRect;
        Selectable? next = null;
        float least = float.MaxValue;
        foreach (var control in Selectable.All)
        {
            if (control == from || !CorePadNav.IsUsable(control) || CorePadNav.IsBackdrop(control.Rect.ScreenRect))
                continue;

            var area = control.Rect.ScreenRect;
            var (gap, shared, side) = s_Directions[direction] switch
            {
                PadButton.Up    => (area.YMin - start.YMax, Shared(area.XMin, area.XMax, start.XMin, start.XMax), MathF.Min(area.Width, start.Width)),
                PadButton.Right => (area.XMin - start.XMax, Shared(area.YMin, area.YMax, start.YMin, start.YMax), MathF.Min(area.Height, start.Height)),
                PadButton.Down  => (start.YMin - area.YMax, Shared(area.XMin, area.XMax, start.XMin, start.XMax), MathF.Min(area.Width, start.Width)),
                _               => (start.XMin - area.XMax, Shared(area.YMin, area.YMax, start.YMin, start.YMax), MathF.Min(area.Height, start.Height)),
            };
            // A neighbour may overlap by up to 3 pixels, and must share at least half of the
            // shorter side. Below a control from x 100 to 200, one from 160 to 240 shares 40 of
            // its 80 and just qualifies. Of equal gaps, the first one found wins.
            if (gap < -2f * Slack || gap >= least || shared < 0.5f * side || !CorePadNav.IsReachable(control))
                continue;

            least = gap;
            next = control;
        }

        return next;

        static float Shared(float min, float max, float otherMin, float otherMax) => MathF.Min(max, otherMax) - MathF.Max(min, otherMin);
    }

    /// <summary>The first step towards the nearest direction that has not been tried, or -1.</summary>
    private int NextDirection(Selectable here)
    {
        m_Reached.Add(here);
        // Holds for each control the direction to press here to set out towards it. If all of A's
        // directions are tried, Right leads to B, and only B's Down is left, the result is 1 for
        // Right; the next call, from B, gives 2 for Down.
        var firstSteps = new Dictionary<Selectable, int> { [here] = -1 };
        var edge = new Queue<Selectable>([here]);
        while (edge.TryDequeue(out var control))
        {
            for (int direction = 0; direction < s_Directions.Length; direction++)
            {
                int first = control == here ? direction : firstSteps[control];
                if (!m_Ways.TryGetValue((control, direction), out var next))
                    return first;
                // The search goes outwards in rings, so the first entry belongs to a shortest way.
                // Keeping it also stops the search from going round in circles.
                if (firstSteps.TryAdd(next, first))
                    edge.Enqueue(next);
            }
        }

        return -1;
    }

    /// <summary>Down and back, with the stick that scrolls.</summary>
    private void TryToScroll()
    {
        foreach (var way in new[] { Vector2.Down, Vector2.Up })
        {
            // Measured anew for each way: a list already at its end moves only on the way up.
            var before = ScrollView.All.ToArray().ToDictionary(static list => list, static list => list.Offset);
            Tilt(way, ScrollFrames);
            foreach (var (list, offset) in before)
            {
                if (list.Exists() && list.Offset != offset)
                    m_Scrolled.Add(list);
            }
        }
    }

    private void Tilt(Vector2 way, int frames)
    {
        SimulatedInput.SetStick(m_Pad, PadStick.Right, way);
        step(frames);
        SimulatedInput.SetStick(m_Pad, PadStick.Right, Vector2.Zero);
        // One more frame lets the game see the stick at rest.
        step(1);
    }

    private void Press(PadButton button)
    {
        SimulatedInput.SetPadButton(m_Pad, button, true);
        step(PressFrames);
        // Released for some frames as well, so that the same button can count as a new press next
        // time.
        SimulatedInput.SetPadButton(m_Pad, button, false);
        step(PressFrames);
    }
}
