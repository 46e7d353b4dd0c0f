using System.Diagnostics.CodeAnalysis;

namespace Veyldrift.UI;

// Which control comes next.
public sealed partial class CorePadNav
{
    private const int MostTestsOfAMove = 12;
    private const int MostTestsOfADefault = 24;
    private const float ConeSlack = 6f;
    private const float SameRowPixels = 4f;
    private const float BackdropMargin = 0.04f;
    private const float ScrollPerStep = 28f;

    /// <summary>More than any way across the screen: the focus goes through a list to its end before it leaves it.</summary>
    private const float OutOfList = 100_000f;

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

    private static bool IsSecondary(Selectable control)
    {
        if (control.SceneObject.Name is "Close" or "Leave" || control.SceneObject.Parent.OrNone()?.Name == "Currencies")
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

    private void Move(Selectable from, Vector2Int direction)
    {
        var link = from.Navigation.Mode == NavigationMode.Explicit ? LinkOf(from.Navigation, direction) : null;
        if (IsUsable(link) && IsReachable(link))
        {
            StepTo(link);
            return;
        }

        Gather();
        Score(from, direction);
        SortBy(static (candidate, other) => candidate.Score < other.Score);
        for (int i = 0; i < Math.Min(m_Candidates.Count, MostTestsOfAMove); i++)
        {
            if (!IsReachable(m_Candidates[i].Control))
                continue;

            StepTo(m_Candidates[i].Control);
            return;
        }

        var axis = direction.Y != 0 ? Axis.Vertical : Axis.Horizontal;
        ScrollFrom(from.Rect, axis, (direction.X + direction.Y) * ScrollPerStep);
    }

    private static Selectable? LinkOf(Navigation links, Vector2Int direction) => direction switch
    {
        { X: > 0 } => links.Right,
        { X: < 0 } => links.Left,
        { Y: > 0 } => links.Up,
        _          => links.Down,
    };

    private void StepTo(Selectable control)
    {
        SetFocus(control);
        Cue.Sfx("sfx.ui_tab", volume: 0.35f, pitchVariance: 0.05f);
    }

    /// <summary>Keeps what lies in a cone that way, nearest first; what lies to the side counts as farther.</summary>
    private void Score(Selectable from, Vector2Int direction)
    {
        var start = from.Rect.ScreenRect;
        bool isHorizontal = direction.X != 0;
        float sign = direction.X + direction.Y;
        var list = ListOf(from.Rect, isHorizontal ? Axis.Horizontal : Axis.Vertical);
        for (int i = m_Candidates.Count - 1; i >= 0; i--)
        {
            var (control, area, _) = m_Candidates[i];
            var gap = area.Center - start.Center;
            float forward = (isHorizontal ? gap.X : gap.Y) * sign;
            float advance = direction switch
            {
                { X: > 0 } => area.XMax - start.XMax,
                { X: < 0 } => start.XMin - area.XMin,
                { Y: > 0 } => area.YMax - start.YMax,
                _          => start.YMin - area.YMin,
            };
            float aside = isHorizontal
                ? MathF.Max(0f, MathF.Max(area.YMin - start.YMax, start.YMin - area.YMax))
                : MathF.Max(0f, MathF.Max(area.XMin - start.XMax, start.XMin - area.XMax));

            if (control == from || advance <= 1f || forward <= 1f || aside > (ConeSlack * m_Frame.Scale) + (2f * forward))
                m_Candidates.RemoveAt(i);
            else
                m_Candidates[i] = new Candidate(control, area, forward + (3f * aside) + (LeavesList(control) ? OutOfList : 0f));
        }

        bool LeavesList(Selectable control) => list.Exists() && !control.Rect.IsAtOrBelow(list.Rect);
    }

    private void FocusDefault(bool withSecondary)
    {
        Gather();
        SortBy(static (candidate, other) => ReadsBefore(candidate.Area, other.Area));
        foreach (var (control, _, _) in m_Candidates)
        {
            var mark = control.SceneObject.Get<UIPadDefault>();
            if (mark.Exists() && mark.Enabled && IsReachable(control))
            {
                SetFocus(control);
                return;
            }
        }

        if (!FocusFirst(skipsSecondary: true) && withSecondary)
            FocusFirst(skipsSecondary: false);
    }

    private bool FocusFirst(bool skipsSecondary)
    {
        int tests = 0;
        foreach (var (control, area, _) in m_Candidates)
        {
            if (!HasSize(VisiblePartOf(control)) || (skipsSecondary && (IsSecondary(control) || IsInTabRow(area))))
                continue;

            if (IsReachable(control))
            {
                SetFocus(control);
                return true;
            }

            if (++tests == MostTestsOfADefault)
                break;
        }

        return false;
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
