/*
 * Shows the days of the login calendar and lets the player claim today's gift. Refresh reads
 * everything from the service, fits the cell height to the number of rows and fills the pooled
 * cells; in between, OnSecond renews only the countdown. Claim asks the service for the gift,
 * celebrates at today's cell and marks the panel dirty. Without the service there are no days, the
 * button does not invite, and a note takes the place of the grid.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>A gift for every day on which the player comes back, seven to a row.</summary>
public sealed class CalendarPanel : HeraldPanel
{
    private const int Columns = 7;
    private const float Gap = 4f;
    private const float SingleRowHeight = 150f;
    private const float RoomForRows = 236f;

    private CanvasText m_Title = null!;
    private CanvasText m_Streak = null!;
    private CanvasText m_Next = null!;
    private Button m_Claim = null!;
    private GridGroup m_Grid = null!;
    private HubViewPool<CalendarCell> m_Cells = null!;
    private CanvasText m_Empty = null!;

    protected override string TitleKey => "ui.hub.calendar.title";

    protected override HubPanel PanelId => HubPanel.Calendar;

    private static IDailyLoginService? Login => GameServices.Get<IDailyLoginService>();

    protected override void BuildBody(UIRect body)
    {
        BuildHead(HubUI.Band(HubUI.Box(body, "Head"), 0f, 28f).Rect);

        var area = UIKit.Rect(body, "GridArea").Stretch(new Padding(0f, 0f, Top: 32f, Bottom: 0f));
        var grid = UIKit.Rect(area, "Grid");
        m_Grid = UIKit.Grid(grid, new(60f, 56f), new(Gap, Gap), padding: 2f);
        m_Grid.Alignment = TextAnchor.MiddleCenter;
        grid.Add<HubGridFit>().Columns = Columns;
        m_Cells = new HubViewPool<CalendarCell>(() => new CalendarCell(grid), static cell => cell.Root.SceneObject);
        m_Empty = EmptyNote(area, "ui.hub.calendar.unavailable");
    }

    protected override void Subscribe(Subscriptions heard)
    {
        if (Login is not { } login)
            return;

        login.Changed += MarkDirty;
        heard.AtEnd(() => login.Changed -= MarkDirty);
    }

    protected override void Refresh()
    {
        // Every value has a fallback for a missing service: no days, nothing to claim, a streak of
        // 0, which leaves its text empty, and the monthly title.
        var days = Login?.Days ?? [];
        bool canClaim = Login is { CanClaimToday: true };
        int streak = Login?.Streak ?? 0;
        m_Empty.Rect.Active = days.Count == 0;
        m_Title.Text = Loc.T(Login is { IsNewcomerCalendar: true } ? "ui.hub.calendar.newcomer" : "ui.hub.calendar.monthly");
        m_Streak.Text = streak > 0 ? Loc.T("ui.hub.calendar.streak", streak) : "";
        HubUI.SetLabel(m_Claim, Loc.T(Login is { ClaimedToday: true } ? "ui.hub.claimed" : "ui.hub.calendar.claim"));
        Invite(m_Claim, canClaim);
        ShowCountdown();

        // Rounds up to whole rows: 28 days give 4, 30 give 5. No days would give 0, which Math.Max
        // lifts to 1 so that the division below is never by zero.
        int rows = Math.Max(1, (days.Count + Columns - 1) / Columns);
        // The gaps are taken off before the room is shared: 4 rows get (236 - 12) / 4 = 56 each, 5
        // rows get 44. Two rows would get 116 and are held to 70; six would get 36 and are raised
        // to 40, which takes more than the room.
        float height = rows == 1 ? SingleRowHeight : Math.Clamp(MathF.Floor((RoomForRows - (Gap * (rows - 1))) / rows), 40f, 70f);
        // Only the height is set here; the width stays as it is.
        m_Grid.Cell = new(m_Grid.Cell.X, height);
        m_Cells.Begin();
        foreach (var day in days)
            m_Cells.Next().Show(day, canClaim, iconSize: rows == 1 ? 48f : 24f);
        m_Cells.End();
    }

    protected override void OnSecond() => ShowCountdown();

    private void BuildHead(UIRect head)
    {
        m_Title = UIKit.FitLine(HubUI.Line(head, "", 12f, UITheme.Ember, name: "Title"), min: 8f)!;
        m_Title.Rect.Stretch(Vector2.Zero, new(0.4f, 1f), new Padding(8f, 0f, 0f, 0f));
        m_Streak = UIKit.FitLine(HubUI.Line(head, "", 10f, UITheme.Gold, TextAlignment.Center, "Streak"), min: 7f)!;
        m_Streak.Rect.Stretch(new(0.4f, 0f), new(0.62f, 1f), default);
        m_Next = UIKit.FitLine(HubUI.Line(head, "", 8f, UITheme.TextDim, TextAlignment.Right, "Next"), min: 6f)!;
        m_Next.Rect.Stretch(new(0.62f, 0f), new(0.8f, 1f), new Padding(0f, 4f, 0f, 0f));
        m_Claim = UIKit.LocButton(head, "ui.hub.calendar.claim", Claim, ButtonStyle.Gold, 10f, "Claim");
        m_Claim.Rect.Stretch(new(0.8f, 0f), Vector2.One, new Padding(2f, 4f, 3f, 3f));
    }

    /// <summary>
    /// Empty while a gift waits or the service is missing, since there is nothing to count down to.
    /// </summary>
    private void ShowCountdown() =>
        m_Next.Text = Login is { CanClaimToday: false } login ? Loc.T("ui.hub.calendar.next", HubUI.Timer(login.NextIn)) : "";

    private void Claim()
    {
        if (Login is not { } login)
            return;

        using var turn = ActForOpener();
        // Looked up among the cells as last drawn, before the claim changes anything. If no cell
        // is today's, the gift is still claimed, with the sound but without the celebration.
        var today = m_Cells.Shown.FirstOrDefault(cell => cell.Day.IsToday);
        if (login.ClaimToday())
        {
            Cue.UiSound("sfx.ui_reward");

            // After its last day the next calendar stands there, and the gift would rise from another day.
            bool isLast = today?.Day.Index == m_Cells.Count - 1;
            // With seven cells, index 6 is the last day, and the burst then rises from the claim
            // button, which stays in place.
            if (today is not null)
                Celebrate(isLast ? m_Claim.Rect : today.Root, HubUI.RewardText(today.Day.Reward), UITheme.Gold, sparks: 32);
        }
        else
        {
            Deny(m_Claim.Rect);
        }

        MarkDirty();
    }
}
