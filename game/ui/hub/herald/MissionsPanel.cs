/*
 * Lists the day's and the week's missions in two columns, with a bonus chest under the daily one.
 * BuildBody creates the widgets, and Refresh fills them from CoreRefs.Missions and the saved
 * profile. A press goes to Claim or ClaimBonus, which ask the mission service, show the outcome
 * and end with MarkDirty. The service may be absent: the columns then say that missions are
 * unavailable, the timers are blank and a claim is denied or ignored. OnSecond renews the timers
 * alone.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>What the herald asks for today and this week, and the chest for having done enough of it.</summary>
public sealed class MissionsPanel : HeraldPanel
{
    /// <summary>
    /// Only the wording of the bonus strip uses this number. Whether the chest can be claimed comes
    /// from the service's DailyBonusAvailable, so a change here alone would make the text disagree
    /// with the button.
    /// </summary>
    private const int DailyBonusThreshold = 3;
    private const float BonusHeight = 44f;

    /// <summary>
    /// Half brightness on each channel, so the chest icon stays recognisable but looks spent once
    /// its bonus is taken.
    /// </summary>
    private static readonly Color s_ClaimedTint = new(0.5f, 0.5f, 0.5f);

    /// <summary>
    /// These widgets stay null until BuildBody has run. Refresh, OnShow and OnSecond use them
    /// without a check, so they rely on that order.
    /// </summary>
    private Column m_Daily = null!;
    private Column m_Weekly = null!;
    private Image m_BonusIcon = null!;
    private CanvasText m_BonusText = null!;
    private Button m_BonusButton = null!;

    protected override string TitleKey => "ui.hub.missions.title";

    protected override HubPanel PanelId => HubPanel.Missions;

    protected override void BuildBody(UIRect body)
    {
        body.Add<UIPadSeries>();
        var daily = UIKit.Rect(body, "Daily").Stretch(Vector2.Zero, new(0.5f, 1f), default);
        // The reserve is 44 + 4 = 48, which leaves a gap of 4 between the mission box and the
        // bonus strip below it.
        m_Daily = new Column(daily, "ui.hub.missions.daily", bottomReserve: BonusHeight + 4f, Claim);
        // Both anchors lie on the bottom edge, so the height comes from the padding alone: a top
        // of -44 raises the strip 44 above that edge.
        BuildBonus(HubUI.Box(daily, "Bonus").Rect.Stretch(Vector2.Zero, Vector2.Right, new Padding(0f, 0f, Top: -BonusHeight, Bottom: 0f)));

        // The left padding of 6 is the gap between the two columns, which otherwise meet at the
        // middle.
        var weekly = UIKit.Rect(body, "Weekly").Stretch(new(0.5f, 0f), Vector2.One, new Padding(6f, 0f, 0f, 0f));
        m_Weekly = new Column(weekly, "ui.hub.missions.weekly", bottomReserve: 0f, Claim);
    }

    protected override void Subscribe(Subscriptions heard)
    {
        // Without a service there is nothing to listen to, and Refresh copes with the same null on
        // its own.
        if (CoreRefs.Missions is not { } missions)
            return;

        // The handler is removed from the captured instance, not from whatever CoreRefs.Missions
        // returns later, so adding and removing stay paired.
        missions.Changed += MarkDirty;
        heard.AtEnd(() => missions.Changed -= MarkDirty);
    }

    protected override void OnShow()
    {
        // The base defers the herald's notice here, so leaving out this call would silence it for
        // this panel.
        base.OnShow();
        HubUI.ScrollToTop(m_Daily.Scroll);
        HubUI.ScrollToTop(m_Weekly.Scroll);
    }

    protected override void Refresh()
    {
        var missions = CoreRefs.Missions;
        // The count comes from the rows just filled and feeds the bonus text. The weekly count is
        // dropped because the chest depends on daily missions only.
        int claimed = m_Daily.Fill(missions, missions?.Daily);
        m_Weekly.Fill(missions, missions?.Weekly);
        ShowTimers(missions);
        ShowBonus(missions, claimed);
    }

    /// <summary>
    /// Runs apart from Refresh so that a ticking clock does not refill the rows.
    /// </summary>
    protected override void OnSecond() => ShowTimers(CoreRefs.Missions);

    private void BuildBonus(UIRect strip)
    {
        m_BonusIcon = CoreWidgets.SpriteImage(strip, CoreSprites.Or("icon.chest.iron", CoreSprites.Try("prop.chest_full_open")), Color.White, "Chest");
        m_BonusIcon.Rect.Place(new(0f, 0.5f), new(30f, 30f), new(6f, 0f));
        m_BonusText = UIKit.Text(strip, "", 8f, UITheme.Text, TextAlignment.Left, "Text");
        // The text keeps clear of its neighbours: the icon ends at 6 + 30 = 36 and the text starts
        // at 42, while the button takes 6 + 62 = 68 on the right and the text stops at 72.
        m_BonusText.Rect.Stretch(new Padding(42f, 72f, 3f, 3f));
        m_BonusButton = UIKit.LocButton(strip, "ui.hub.claim", ClaimBonus, ButtonStyle.Gold, 10f, "BonusClaim");
        m_BonusButton.Rect.Place(new(1f, 0.5f), new(62f, 22f), new(-6f, 0f));
    }

    /// <summary>
    /// A missing service gives a null time, which ShowTimer turns into an empty text.
    /// </summary>
    private void ShowTimers(IMissionService? missions)
    {
        m_Daily.ShowTimer(missions?.DailyResetIn);
        m_Weekly.ShowTimer(missions?.WeeklyResetIn);
    }

    private void ShowBonus(IMissionService? missions, int claimed)
    {
        // The pattern is false for a null service too, so the button is then disabled without a
        // separate check.
        bool isReady = missions is { DailyBonusAvailable: true };
        // This comes from the saved profile and not from the service, so a claimed chest still
        // shows as claimed when the service is absent.
        bool isClaimed = Profile.Data.Daily.DailyBonusChestClaimed;
        // The count is capped for display: with five daily missions claimed it reads 3/3, not 5/3.
        // Once the chest is taken, the word for claimed replaces the count.
        string state = isClaimed ? Loc.T("ui.hub.claimed") : $"{Math.Min(claimed, DailyBonusThreshold)}/{DailyBonusThreshold}";
        m_BonusText.Text = Loc.T("ui.hub.missions.bonus", DailyBonusThreshold) + "\n" +
            UIKit.Colorize(state, isReady || isClaimed ? UITheme.Good : UITheme.Gold);
        HubUI.SetLabel(m_BonusButton, Loc.T(isClaimed ? "ui.hub.claimed" : "ui.hub.claim"));
        // Enabling the button and its pulse go together, so it breathes only while a press can
        // succeed.
        Invite(m_BonusButton, isReady);
        m_BonusIcon.Color = isClaimed ? s_ClaimedTint : Color.White;
    }

    private void Claim(HubMissionRow row)
    {
        // Fill puts the MissionState into row.Data. A row without one has no mission to claim, and
        // the press is ignored.
        if (CoreRefs.Missions is not { } missions || row.Data is not MissionState mission)
            return;

        // The using declaration holds the turn until the method returns, so the claim, its effects
        // and MarkDirty all happen within it.
        using var turn = ActForOpener();
        if (missions.Claim(mission))
        {
            Cue.UiSound("sfx.ui_reward");
            // Only the first reward is named in the celebration. A mission with no definition or
            // an empty reward list falls back to the word for claimed.
            string gain = missions.Def(mission)?.Rewards is [var reward, ..] ? HubUI.RewardText(reward) : Loc.T("ui.hub.claimed");
            Celebrate(row.Root, gain, UITheme.Gold, sparks: 24);
        }
        else
        {
            Deny(row.ClaimArea);
        }

        // Marked after a refusal as well, so a row that was out of date is drawn again from the
        // current state.
        MarkDirty();
    }

    private void ClaimBonus()
    {
        using var turn = ActForOpener();
        // The chest is claimed inside the condition. A missing service and a refused claim both
        // end in the same denial on the button.
        if (CoreRefs.Missions is { } missions && missions.ClaimDailyBonus())
            Celebrate(m_BonusIcon.Rect, null, UITheme.Gold, sparks: 36);
        else
            Deny(m_BonusButton.Rect);
        MarkDirty();
    }

    /// <summary>The missions of a day or a week, with the time left for them.</summary>
    private sealed class Column
    {
        private readonly CanvasText m_Timer;
        private readonly HubViewPool<HubMissionRow> m_Rows;
        private readonly CanvasText m_Empty;

        /// <summary>
        /// The bottom reserve shortens the box from below, which is how the daily column makes room
        /// for the bonus strip.
        /// </summary>
        public Column(UIRect area, string titleKey, float bottomReserve, Action<HubMissionRow> onClaim)
        {
            var box = HubUI.Box(area).Rect.Stretch(new Padding(0f, 0f, Top: 0f, Bottom: bottomReserve));
            // Anchored to the top edge, the caption spans 4 to 17 below it, and the list starts at
            // 18. The timer shares this line from the right.
            HubUI.Caption(box, titleKey).Rect.Stretch(Vector2.Up, new(0.6f, 1f), new Padding(6f, 0f, Top: 4f, Bottom: -17f));
            m_Timer = HubUI.Line(box, "", 8f, UITheme.TextDim, TextAlignment.Right, "Timer");
            m_Timer.Rect.Stretch(new(0.4f, 1f), Vector2.One, new Padding(0f, 6f, Top: 4f, Bottom: -17f));

            var list = UIKit.Rect(box, "List").Stretch(new Padding(4f, 4f, Top: 18f, Bottom: 4f));
            var content = HubUI.VScroll(list, out var scroll, spacing: 3f);
            Scroll = scroll;
            // Rows are created by the pool when Fill asks for them, so the factory keeps hold of
            // the scroll content as their parent.
            m_Rows = new HubViewPool<HubMissionRow>(
                () => new HubMissionRow(content, height: 38f, withIcon: false, onClaim), static row => row.Root.SceneObject);
            m_Empty = EmptyNote(list, "ui.hub.missions.empty", 10f);
        }

        public ScrollView Scroll { get; }

        /// <summary>Returns how many are claimed.</summary>
        public int Fill(IMissionService? missions, IReadOnlyList<MissionState>? states)
        {
            int claimed = 0;
            // Read once for the whole fill, so the rows agree on whether pass XP is shown.
            bool isSeason = GameServices.Get<ISeasonPassService>() is { Season: not null };
            m_Rows.Begin();
            foreach (var state in states ?? [])
            {
                // States come from this same service, so it cannot be null inside the loop. A
                // state whose definition is gone gets no row and does not add to the claimed
                // count.
                if (missions!.Def(state) is not { } def)
                    continue;

                bool isComplete = missions.IsComplete(state);
                claimed += state.Claimed ? 1 : 0;
                var row = m_Rows.Next();
                row.Data = state;
                row.Name.Text = CoreText.Name(def);
                row.Desc.Text = CoreText.Desc(def);
                // Pass XP is shown as one more reward at the end: two rewards and a PassXp of 50
                // give three entries. Without a season, or with no pass XP, the definition's own
                // list is used as it is.
                row.Rewards.Set(isSeason && def.PassXp > 0 ? [.. def.Rewards, RewardDef.PassXp(def.PassXp)] : def.Rewards);
                row.SetProgress(def.Type, state.Progress, def.Target, isComplete, state.Claimed);
            }

            m_Rows.End();
            // Count is the number of rows handed out since Begin, so the note also appears when
            // every state was skipped.
            m_Empty.Rect.Active = m_Rows.Count == 0;
            m_Empty.Text = Loc.T(missions is null ? "ui.hub.missions.unavailable" : "ui.hub.missions.empty");
            return claimed;
        }

        public void ShowTimer(TimeSpan? left) =>
            m_Timer.Text = left is { } span ? Loc.T("ui.hub.missions.resets", HubUI.Timer(span)) : "";
    }
}
