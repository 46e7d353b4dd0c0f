using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.UI;

// Which control comes next.
public sealed partial class CorePadNav
{
    private const float ConeSlack = 6f;
    private const float SameRowPixels = 4f;
    private const float BackdropMargin = 0.04f;
    private const float ScrollPerStep = 28f;

    /// <summary>More than any way across the screen: the focus goes through a list to its end before it leaves it.</summary>
    private const float OutOfList = 100_000f;

    /// <summary>The same for a row or column.</summary>
    private const float OutOfLine = 10_000f;

    // Of the smaller one's side.
    private const float LeastInLine = 0.4f;

    // Decides between neighbours that are equally near.
    private const float OffCentre = 0.25f;

    private readonly List<Candidate> m_Candidates = new(64);

    internal static bool IsUsable([NotNullWhen(true)] Selectable? control) =>
        control.Exists() && control.IsActiveAndEnabled && control.Interactable && control is not Scrollbar
        && control.Navigation.Mode != NavigationMode.None && HasSize(control.Rect.ScreenRect);

    private static bool HasSize(Rect area) => area.Width > 1f && area.Height > 1f;

    /// <summary>Whether a press at the control would meet it, and not something that lies above.</summary>
    internal static bool IsReachable(Selectable control)
    {
        var area = VisiblePartOf(control);
        var hit = EventSystem.HitAt(area.Center);
        if (!hit.Exists())
            return false;

        // A control beyond the end of its list is reached by scrolling there.
        if (area.Width < 1f || area.Height < 1f)
            return ListOf(control.Rect) is var list && list.Exists() && hit.IsAtOrBelow(list.Rect);

        return hit.IsAtOrBelow(control.Rect) || EventSystem.FindHandler(hit, PointerMessage.Click) == control.Rect;
    }

    /// <summary>A dimmer behind a popup closes it when tapped, but is nothing to walk to.</summary>
    internal static bool IsBackdrop(Rect area)
    {
        float marginX = BackdropMargin * Screen.Width;
        float marginY = BackdropMargin * Screen.Height;
        return area.XMin <= marginX && area.YMin <= marginY && area.XMax >= Screen.Width - marginX && area.YMax >= Screen.Height - marginY;
    }

    private static bool IsInPurse(Selectable control) => control.SceneObject.Parent.OrNone()?.Name == "Currencies";

    private static bool IsSecondary(Selectable control)
    {
        if (control.SceneObject.Name is "Close" or "Leave" || IsInPurse(control))
            return true;

        foreach (var strip in UITabStrip.Active)
        {
            if (control is Button button && strip.Buttons.Contains(button))
                return true;
        }

        return false;
    }

    private static bool IsInTabRow(Rect area)
    {
        foreach (var strip in UITabStrip.Active)
        {
            var row = strip.Sample.Exists() ? strip.Sample.Rect.ScreenRect : default;
            if (HasSize(row) && area.Center.Y >= row.YMin && area.Center.Y <= row.YMax)
                return true;
        }

        return false;
    }

    private static bool ReadsBefore(Rect area, Rect other) =>
        MathF.Abs(area.YMax - other.YMax) > SameRowPixels ? area.YMax > other.YMax : area.XMin < other.XMin;

    private void Gather()
    {
        m_Candidates.Clear();
        var screen = new Rect(0f, 0f, Screen.Width, Screen.Height);
        foreach (var control in Selectable.All)
        {
            if (!IsUsable(control))
                continue;

            var area = control.Rect.ScreenRect;
            if (!IsBackdrop(area) && (area.Overlaps(screen) || ListOf(control.Rect).Exists()))
                m_Candidates.Add(new Candidate(control, area, 0f));
        }
    }

    /// <summary>Whoever has scrolled the focus out of sight takes up what they see, at the edge beyond which it lies.</summary>
    private bool FocusSeen(Selectable focus)
    {
        var list = ListOf(focus.Rect);
        if (!list.Exists() || HasSize(VisiblePartOf(focus)))
            return false;

        Gather();
        var from = focus.Rect.ScreenRect.Center;
        Selectable? nearest = null;
        float least = float.PositiveInfinity;
        foreach (var (control, area, _) in m_Candidates)
        {
            float distance = Vector2.Distance(area.Center, from);
            if (distance < least && control.Rect.IsAtOrBelow(list.Rect) && HasSize(VisiblePartOf(control)) && IsReachable(control))
                (nearest, least) = (control, distance);
        }

        if (!nearest.Exists())
            return false;

        StepTo(EntryOf(nearest));
        return true;
    }

    private void Move(Selectable from, Vector2Int direction)
    {
        var link = from.Navigation.Mode == NavigationMode.Explicit ? LinkOf(from.Navigation, direction) : null;
        if (IsUsable(link) && IsReachable(link))
        {
            StepTo(link);
            return;
        }

        var axis = direction.Y != 0 ? Axis.Vertical : Axis.Horizontal;
        if (MoveFrom(from.Rect.ScreenRect, direction, ListOf(from.Rect, axis)))
            return;

        // Where nothing more can be pressed that way, there may be something to read.
        var list = ListOf(from.Rect, axis).OrNone() ?? FindText();
        if (list.Exists())
            ScrollFrom(list.Rect, axis, (direction.X + direction.Y) * ScrollPerStep);
    }

    /// <param name="start">Where the focus is, or was last.</param>
    /// <param name="direction">Along one axis.</param>
    /// <param name="list">It is walked to its end before the focus leaves it.</param>
    private bool MoveFrom(Rect start, Vector2Int direction, ScrollView? list = null)
    {
        Gather();
        Score(start, direction, list);
        SortBy(static (candidate, other) => candidate.Score < other.Score);
        foreach (var (control, _, _) in m_Candidates)
        {
            if (!IsReachable(control))
                continue;

            StepTo(EntryOf(control));
            return true;
        }

        return false;
    }

    private static Selectable? LinkOf(Navigation links, Vector2Int direction) => direction switch
    {
        { X: > 0 } => links.Right,
        { X: < 0 } => links.Left,
        { Y: > 0 } => links.Up,
        _          => links.Down,
    };

    private Selectable EntryOf(Selectable control)
    {
        var row = control.Rect.Parent;
        bool comesFromOutside = !m_Focus.Exists() || m_Focus.Rect.Parent != row;
        var chosen = comesFromOutside && row.Exists() && row.Get<UIPadRow>().OrNone() is { } mark ? mark.Chosen : null;
        return IsUsable(chosen) && IsReachable(chosen) ? chosen : control;
    }

    private void StepTo(Selectable control)
    {
        SetFocus(control);
        CoreRefs.PlaySfx("sfx.ui_tab", 0.35f);
    }

    /// <summary>Keeps what lies in a cone that way. What stands in the same row or column comes first, and then what is nearest.</summary>
    private void Score(Rect start, Vector2Int direction, ScrollView? list)
    {
        bool isHorizontal = direction.X != 0;
        float sign = direction.X + direction.Y;
        bool isByRows = !isHorizontal && list.Exists() && list.Rect.Get<UIPadRows>().Exists();
        for (int i = m_Candidates.Count - 1; i >= 0; i--)
        {
            var (control, area, _) = m_Candidates[i];
            var way = area.Center - start.Center;
            float forward = (isHorizontal ? way.X : way.Y) * sign;
            var (advance, gap) = direction switch
            {
                { X: > 0 } => (area.XMax - start.XMax, area.XMin - start.XMax),
                { X: < 0 } => (start.XMin - area.XMin, start.XMin - area.XMax),
                { Y: > 0 } => (area.YMax - start.YMax, area.YMin - start.YMax),
                _          => (start.YMin - area.YMin, start.YMin - area.YMax),
            };
            float aside = isHorizontal
                ? MathF.Max(area.YMin - start.YMax, start.YMin - area.YMax)
                : MathF.Max(area.XMin - start.XMax, start.XMin - area.XMax);
            float shared = -aside / (isHorizontal ? MathF.Min(area.Height, start.Height) : MathF.Min(area.Width, start.Width));
            aside = MathF.Max(0f, aside);

            if (isByRows && control != m_Focus && forward > SameRowPixels * m_Frame.Scale && control.Rect.IsAtOrBelow(list!.Rect))
            {
                m_Candidates[i] = new Candidate(control, area, forward);
                continue;
            }

            if (control == m_Focus || advance <= 1f || forward <= 1f || aside > (ConeSlack * m_Frame.Scale) + (2f * forward))
            {
                m_Candidates.RemoveAt(i);
                continue;
            }

            bool isInLine = shared >= LeastInLine && gap >= -ConeSlack * m_Frame.Scale;
            bool leavesList = list.Exists() && !control.Rect.IsAtOrBelow(list.Rect);
            if (leavesList && !LeadsOut(start, area, list!.Viewport.ScreenRect, direction))
            {
                m_Candidates.RemoveAt(i);
                continue;
            }

            float score = isInLine ? gap + (OffCentre * MathF.Abs(isHorizontal ? way.Y : way.X)) : OutOfLine + forward + (3f * aside);

            // Sideways, nobody means the purse, the tabs or the way out, unless they stand in that very row.
            if (isHorizontal && !isInLine && IsSecondary(control))
                score += OutOfLine;
            m_Candidates[i] = new Candidate(control, area, score + (leavesList ? OutOfList : 0f));
        }
    }

    /// <summary>
    /// A focus that is scrolled out above its list lies above the panel's head, too. But that is no way down for whoever reads the list, and
    /// upwards the focus comes into sight first.
    /// </summary>
    private static bool LeadsOut(Rect focus, Rect area, Rect view, Vector2Int direction) =>
        focus.Overlaps(view) || (IsBeyond(area, view, direction) && !IsBeyond(focus, view, direction));

    private static bool IsBeyond(Rect area, Rect view, Vector2Int direction) => direction switch
    {
        { X: > 0 } => area.Center.X > view.XMax,
        { X: < 0 } => area.Center.X < view.XMin,
        { Y: > 0 } => area.Center.Y > view.YMax,
        _          => area.Center.Y < view.YMin,
    };

    private void FocusDefault(bool withSecondary)
    {
        Gather();
        SortBy(static (candidate, other) => ReadsBefore(candidate.Area, other.Area));
        foreach (var (control, _, _) in m_Candidates)
        {
            var mark = control.SceneObject.Get<UIPadDefault>();
            if (mark.Exists() && mark.Enabled && IsReachable(control))
            {
                BeginWith(control);
                return;
            }
        }

        // What spends gems comes last of all: nobody opened the panel for it.
        if (!FocusFirst(static (control, area) => !IsSecondary(control) && !IsInTabRow(area)) && withSecondary
            && !FocusFirst(static (control, _) => !IsInPurse(control)))
            FocusFirst(static (_, _) => true);
    }

    /// <summary>Once what lay above is gone, the focus goes back to where it was. False for none, or none that is free yet.</summary>
    private bool ReturnToCovered()
    {
        while (m_Covered is [.., var control])
        {
            bool isThere = control.Exists() && control.IsActiveAndEnabled;
            if (isThere && !IsReachable(control))
                return false;

            m_Covered.RemoveAt(m_Covered.Count - 1);
            if (IsUsable(control))
            {
                SetFocus(control);
                return true;
            }

            // Its question has been answered, and there is nothing more to press, as on what has been bought.
            if (isThere)
            {
                GoOnFrom(control, control.Rect.ScreenRect);
                return true;
            }
        }

        return false;
    }

    private bool FocusNextOfSeries(Selectable wentOut)
    {
        for (var rect = wentOut.Rect; rect.Exists(); rect = rect.Parent)
        {
            if (!rect.Get<UIPadSeries>().Exists())
                continue;

            Gather();
            SortBy(static (candidate, other) => ReadsBefore(candidate.Area, other.Area));
            return FocusFirst((control, _) => control.Rect.IsAtOrBelow(rect));
        }

        return false;
    }

    private bool FocusFirst(Func<Selectable, Rect, bool> isMeant)
    {
        foreach (var (control, area, _) in m_Candidates)
        {
            if (!HasSize(VisiblePartOf(control)) || !isMeant(control, area) || !IsReachable(control))
                continue;

            BeginWith(control);
            return true;
        }

        return false;
    }

    private void BeginWith(Selectable control)
    {
        for (var rect = control.Rect; rect.Exists(); rect = rect.Parent)
        {
            var question = rect.Get<UIPadOpenChoice>();
            if (question.Exists() && question.Enabled)
            {
                var from = question.From.Exists() ? question.From : rect;
                AwaitDirection(new Rect(from.ScreenRect.Center, Vector2.Zero), wentOut: null);
                return;
            }
        }

        SetFocus(control);
        m_BeganAt = Clock.RealTime;
    }

    /// <summary>By insertion: "in the same row" is no strict order, over which a library's sort may stumble.</summary>
    private void SortBy(Func<Candidate, Candidate, bool> isBefore)
    {
        for (int i = 1; i < m_Candidates.Count; i++)
        {
            var candidate = m_Candidates[i];
            int place = i;
            for (; place > 0 && isBefore(candidate, m_Candidates[place - 1]); place--)
                m_Candidates[place] = m_Candidates[place - 1];
            m_Candidates[place] = candidate;
        }
    }

    private readonly record struct Candidate(Selectable Control, Rect Area, float Score);
}
