/*
 * Shows the season pass as a sideways track of tier columns under a head with name, time left,
 * tier, XP bar and a claim-all button. Refresh reads the pass service and either hides the track
 * behind a note or fills the head and the columns. A press on a slot goes to Claim, the head
 * button to ClaimAll; both let the service decide and mark the panel dirty after success. Opening
 * the panel sets m_ScrollPending, which the next drawn track uses up.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>The season's track: a column for each tier, with a reward on either lane.</summary>
public sealed class SeasonPassPanel : HeraldPanel
{
    private CanvasText m_Season = null!;
    private CanvasText m_Ends = null!;
    private CanvasText m_Tier = null!;
    private UIKit.Bar m_Xp = null!;
    private Button m_ClaimAll = null!;
    private UIRect m_Lanes = null!;
    private ScrollView m_Scroll = null!;
    private HubViewPool<PassTierColumn> m_Columns = null!;
    private CanvasText m_None = null!;

    /// <summary>Only opening the panel brings the player's tier into view; claiming must not move the track.</summary>
    private bool m_ScrollPending;

    protected override string TitleKey => "ui.hub.pass.title";

    protected override HubPanel PanelId => HubPanel.SeasonPass;

    /// <summary>
    /// Looked up on each use and possibly null, so callers check it or rely on a season having been
    /// found.
    /// </summary>
    private static ISeasonPassService? Pass => GameServices.Get<ISeasonPassService>();

    protected override void BuildBody(UIRect body)
    {
        BuildHead(HubUI.Band(HubUI.Box(body, "Head"), 0f, 44f).Rect);

        var area = HubUI.Box(body, "TrackArea").Rect.Stretch(new Padding(0f, 0f, Top: 48f, Bottom: 0f));
        // Both anchors lie on the left edge, so the right padding of -52 gives the strip its
        // width: it runs from 4 to 52, and the track beside it starts at 58.
        m_Lanes = UIKit.Rect(area, "Lanes").Stretch(Vector2.Zero, Vector2.Up, new Padding(4f, -52f, 4f, 4f));
        // The lane names are centred on the rewards: 0.62 to 0.9 has its middle at 0.76 and 0.1 to
        // 0.38 at 0.24, the heights PassRewardSlot uses. Move both together.
        NameLane("ui.hub.pass.free", UITheme.Text, 0.62f, 0.9f);
        NameLane("ui.hub.pass.premium", UITheme.Gold, 0.1f, 0.38f);

        var view = UIKit.Rect(area, "TrackView").Stretch(new Padding(58f, 4f, 4f, 4f));
        var track = HubUI.HScroll(view, out m_Scroll, spacing: 2f, padding: 2f, name: "Track");
        m_Columns = new HubViewPool<PassTierColumn>(() => new PassTierColumn(track, Claim), static column => column.Root.SceneObject);
        m_None = EmptyNote(area, "ui.hub.pass.none");
    }

    protected override void Subscribe(Subscriptions heard)
    {
        if (Pass is not { } pass)
            return;

        // The captured instance is the one the handler is removed from, even if a later lookup
        // returns another.
        pass.Changed += MarkDirty;
        heard.AtEnd(() => pass.Changed -= MarkDirty);
    }

    protected override void OnShow()
    {
        base.OnShow();
        // Only a request: the columns may not be filled yet, so ShowTrack scrolls once they are.
        // With no season to draw, the request stays pending.
        m_ScrollPending = true;
    }

    protected override void Refresh()
    {
        var season = Pass?.Season;
        // A season without tiers counts as none. This check is what lets ShowXp read the last tier
        // without testing for an empty list.
        bool hasSeason = season is { Tiers.Count: > 0 };
        m_None.Rect.Active = !hasSeason;
        m_Lanes.Active = m_Scroll.Rect.Active = m_ClaimAll.Rect.Active = m_Xp.Root.Active = hasSeason;
        m_Season.Text = hasSeason ? CoreText.Name(season!) : Loc.T("ui.hub.pass.title");
        m_Tier.Text = hasSeason ? Loc.T("ui.hub.pass.tier", Pass!.Tier) : "";
        // Called before the early return, so the time left is also cleared when there is no
        // season.
        ShowTimeLeft();
        if (!hasSeason)
            return;

        ShowXp(Pass!, season!);
        ShowTrack(Pass!, season!);
    }

    /// <summary>
    /// Only the countdown changes with the clock; the track waits for a refresh.
    /// </summary>
    protected override void OnSecond() => ShowTimeLeft();

    private void BuildHead(UIRect head)
    {
        m_Season = UIKit.FitLine(HubUI.Line(head, "", 12f, UITheme.Ember, name: "Season"), min: 8f)!;
        m_Season.Rect.Stretch(new(0f, 0.5f), new(0.47f, 1f), new Padding(8f, 0f, Top: 2f, Bottom: 0f));
        m_Ends = UIKit.FitLine(HubUI.Line(head, "", 8f, UITheme.TextDim, name: "Ends"), min: 6f)!;
        m_Ends.Rect.Stretch(Vector2.Zero, new(0.3f, 0.5f), new Padding(8f, 0f, Top: 0f, Bottom: 2f));
        m_Tier = UIKit.FitLine(HubUI.Line(head, "", 10f, UITheme.Gold, TextAlignment.Right, "Tier"), min: 7f)!;
        m_Tier.Rect.Stretch(new(0.3f, 0f), new(0.4f, 0.5f), new Padding(0f, 4f, Top: 0f, Bottom: 2f));
        m_Xp = UIKit.CreateBar(head, UITheme.Xp, withTrail: false, withLabel: true, "Xp");
        m_Xp.Root.Stretch(new(0.4f, 0f), new(0.74f, 0.5f), new Padding(2f, 4f, Top: 3f, Bottom: 5f));
        m_ClaimAll = UIKit.Button(head, "", ClaimAll, ButtonStyle.Gold, 8f, "ClaimAll");
        m_ClaimAll.Rect.Stretch(new(0.78f, 0f), Vector2.One, new Padding(4f, 6f, 6f, 6f));
    }

    private void NameLane(string locKey, Color color, float from, float to)
    {
        var name = UIKit.FitLine(UIKit.LocText(m_Lanes, locKey, 10f, color, TextAlignment.Center, "Lane"), min: 7f)!;
        name.Rect.Stretch(new(0f, from), new(1f, to), default);
    }

    /// <summary>
    /// This asks only for a season, not for tiers, so the time left can stand next to the note for
    /// an empty track.
    /// </summary>
    private void ShowTimeLeft() =>
        m_Ends.Text = Pass is { Season: not null } pass ? Loc.T("ui.hub.pass.ends", HubUI.Timer(pass.EndsIn)) : "";

    private void ShowXp(ISeasonPassService pass, SeasonDef season)
    {
        // Total XP is turned into progress within the tier. If tier 4 starts at 1000 and tier 5 at
        // 1500, a total of 1200 shows 200 / 500 and fills the bar to 0.4.
        long from = pass.XpForTier(pass.Tier);
        // At the last tier there is no next threshold to ask for. Zero stands for that, giving a
        // full bar and the text for the maximum, and it keeps the division below from running.
        long needed = pass.Tier < season.Tiers[^1].Tier ? pass.XpForTier(pass.Tier + 1) - from : 0;
        m_Xp.Set(needed > 0 ? Maths.Clamp01((float)(pass.Xp - from) / needed) : 1f, instant: true);
        // The label switches between digits and a translated word, so its font is set on every
        // call.
        m_Xp.Label!.Font = needed > 0 ? UIKit.NumberFont : UIKit.MainFont;
        m_Xp.Label.Text = needed > 0 ? $"{Loc.Short(pass.Xp - from)} / {Loc.Short(needed)}" : Loc.T("ui.hub.max");
    }

    private void ShowTrack(ISeasonPassService pass, SeasonDef season)
    {
        int claimable = 0;
        UIRect? mine = null;
        m_Columns.Begin();
        foreach (var (index, tier) in season.Tiers.Index())
        {
            var column = m_Columns.Next();
            // The last column gets no link, since there is no node for it to reach.
            column.Show(tier, pass, hasNext: index + 1 < season.Tiers.Count);
            claimable += column.Slots.Count(slot => slot.IsClaimable);
            // Ends on the last listed tier that is reached, or on the first column if none is.
            // With tiers 1, 2, 3 and a pass at 2 that is the second column; with a pass at 0 it is
            // the first. This relies on tiers being listed in rising order.
            if (tier.Tier <= pass.Tier || !mine.Exists())
                mine = column.Root;
        }

        // Closes the fill begun above, before anything scrolls to one of the columns.
        m_Columns.End();
        HubUI.SetLabel(m_ClaimAll, claimable > 0 ? Loc.T("ui.hub.pass.claim_all_n", claimable) : Loc.T("ui.hub.pass.claim_all"));
        HubUI.SetEnabled(m_ClaimAll, claimable > 0);
        if (!m_ScrollPending)
            return;

        // Cleared before scrolling, so later refreshes, such as the one after a claim, leave the
        // track where the player put it.
        m_ScrollPending = false;
        HubUI.ScrollToChild(m_Scroll, mine);
    }

    private void Claim(PassRewardSlot slot)
    {
        if (Pass is not { } pass)
            return;

        using var turn = ActForOpener();
        // The service has the last word. The slot's own flags date from its last Show and are not
        // used to block the press.
        if (pass.Claim(slot.Tier, slot.IsPremium))
        {
            Cue.UiSound("sfx.ui_reward");
            Celebrate(slot.Root, HubUI.RewardText(slot.Reward), slot.IsPremium ? UITheme.Gold : UITheme.Text, sparks: 22);
            MarkDirty();
        }
        else if (slot.IsClaimed)
        {
            // A reward already taken only gets a small punch, without the denial and its message.
            CorePunch.On(slot.Root).Punch(0.1f);
        }
        else
        {
            Deny(slot.Root, Loc.T("ui.hub.pass.need_tier", slot.Tier));
        }
    }

    private void ClaimAll()
    {
        using var turn = ActForOpener();
        int claimed = 0;
        // Goes through both slots of each shown column and lets the service refuse those that
        // cannot be claimed, rather than trusting the flags from the last refresh.
        foreach (var slot in m_Columns.Shown.SelectMany(column => column.Slots))
        {
            // A refusal skips just this slot, so rewards further along the track are still tried.
            if (Pass is not { } pass || !pass.Claim(slot.Tier, slot.IsPremium))
                continue;

            claimed++;
            Burst.EmitAt(slot.Root, slot.IsPremium ? UITheme.Gold : UITheme.Ember, count: 10, speed: 90f, gravity: -240f);
        }

        // Nothing was gained, so the button is denied and no refresh is asked for.
        if (claimed == 0)
        {
            Deny(m_ClaimAll.Rect);
            return;
        }

        // Each claimed slot has its own burst, but the sound and the count are given once for the
        // whole batch.
        Cue.UiSound("sfx.ui_reward");
        Floaters.ShowAt(m_ClaimAll.Rect, Loc.T("ui.hub.pass.claimed_n", claimed), UITheme.Gold, size: 12f, rise: 28f);
        MarkDirty();
    }
}
