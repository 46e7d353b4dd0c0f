/*
 * Lists the achievements with their progress and pays out their rewards. Refresh asks the service
 * for all of them, sorts them by GroupOf and binds each to a pooled row through Show; a press on a
 * row ends in Claim, which marks the panel dirty so that the list is sorted again. The head holds
 * the count of unlocked achievements and, off the desktop, the account buttons run by HubAccount.
 * Without the service the list stays empty and a note says so.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>Every deed worth a reward, those to be claimed first. On a phone, also the way to the player's account.</summary>
public sealed class AchievementsPanel : HeraldPanel
{
    private static readonly Color s_LockedTint = new(0.35f, 0.33f, 0.37f);

    private CanvasText m_Count = null!;
    private CanvasText m_Account = null!;
    private Button m_SignIn = null!;
    private Button m_PlatformDeeds = null!;
    private Button m_PlatformBoards = null!;
    private ScrollView m_Scroll = null!;
    private HubViewPool<HubMissionRow> m_Rows = null!;
    private CanvasText m_Empty = null!;
    private HubAccount m_Store = null!;

    /// <summary>The list shows the groups in this order.</summary>
    private enum Group { Claimable, Open, Done, Secret }

    protected override string TitleKey => "ui.hub.ach.title";

    protected override HubPanel PanelId => HubPanel.Achievements;

    private static IAchievementService? Deeds => GameServices.Get<IAchievementService>();

    protected override void BuildBody(UIRect body)
    {
        body.Add<UIPadSeries>();
        BuildHead(HubUI.Band(HubUI.Box(body, "Head"), 0f, 24f).Rect);

        var list = UIKit.Rect(HubUI.Box(body, "List").Rect.Stretch(new Padding(0f, 0f, Top: 28f, Bottom: 0f)), "Inner").Stretch(4f);
        var content = HubUI.VScroll(list, out m_Scroll, spacing: 3f);
        // Rows are reused, so Claim is handed the row and finds the achievement in its Data, which
        // Show sets.
        m_Rows = new HubViewPool<HubMissionRow>(
            () => new HubMissionRow(content, height: 39f, withIcon: true, Claim), static row => row.Root.SceneObject);
        m_Empty = EmptyNote(list, "ui.hub.ach.empty");
    }

    protected override void Subscribe(Subscriptions heard)
    {
        if (Deeds is not { } deeds)
            return;

        deeds.Changed += MarkDirty;
        heard.AtEnd(() => deeds.Changed -= MarkDirty);
    }

    protected override void OnShow()
    {
        base.OnShow();
        m_Store.Forget();
        HubUI.ScrollToTop(m_Scroll);
    }

    protected override void Refresh()
    {
        ShowAccount();
        var all = Deeds?.All ?? [];
        m_Count.Text = Loc.T("ui.hub.ach.count", all.Count(def => Deeds!.IsUnlocked(def)), all.Count);
        m_Rows.Begin();
        // OrderBy compares the numeric values of Group, so moving its members reorders the list.
        // The sort is stable: within a group the order of the service remains. Without a service
        // the list is empty and the loop never runs, which is why Deeds! holds here and in
        // GroupOf.
        foreach (var def in all.OrderBy(GroupOf))
            Show(m_Rows.Next(def), def, Deeds!);
        m_Rows.End();
        m_Empty.Rect.Active = all.Count == 0;
        m_Empty.Text = Loc.T(Deeds is null ? "ui.hub.ach.unavailable" : "ui.hub.ach.empty");
    }

    /// <summary>
    /// Unlocked is asked first, so a hidden achievement that is finished still lands among the
    /// claimable ones. A hidden one without progress is Secret and goes to the end; with progress
    /// of 3 out of 10 it moves up to Open, though Show still conceals its name.
    /// </summary>
    private static Group GroupOf(AchievementDef def)
    {
        if (Deeds!.IsUnlocked(def))
            return Deeds.IsClaimed(def) ? Group.Done : Group.Claimable;
        return def.Hidden && Deeds.Progress(def) < 1 ? Group.Secret : Group.Open;
    }

    private static void Show(HubMissionRow row, AchievementDef def, IAchievementService deeds)
    {
        bool isUnlocked = deeds.IsUnlocked(def);
        // Being hidden ends only with the unlocking, not with the first progress. Until then name,
        // description and rewards are withheld, and the progress is given as 0 so that the bar
        // does not tell how far it has come.
        bool isRevealed = isUnlocked || !def.Hidden;
        row.Data = def;
        row.Name.Text = isRevealed ? CoreText.Name(def) : Loc.T("ui.hub.ach.hidden_name");
        row.Desc.Text = isRevealed ? CoreText.Desc(def) : Loc.T("ui.hub.ach.hidden_desc");
        CoreWidgets.SetIcon(row.Icon, CoreSprites.Try(def.IconKey));
        // Icon may be null in rows built without one; this panel's pool builds them withIcon:
        // true.
        row.Icon!.Color = isUnlocked ? UITheme.Gold : s_LockedTint;
        row.Rewards.Set(def.Rewards);
        row.Rewards.Root.Active = isRevealed;
        row.SetProgress(def.Type, isRevealed ? deeds.Progress(def) : 0, def.Target, isUnlocked, deeds.IsClaimed(def));
    }

    private void BuildHead(UIRect head)
    {
        m_Count = UIKit.FitLine(HubUI.Line(head, "", 10f, UITheme.Gold, name: "Count"), min: 7f)!;
        m_Count.Rect.Stretch(Vector2.Zero, new(0.3f, 1f), new Padding(8f, 0f, 0f, 0f));
        m_Account = HubUI.Line(head, "", 8f, UITheme.TextDim, TextAlignment.Right, "Account");
        m_Account.Rect.Stretch(new(0.3f, 0f), new(0.48f, 1f), new Padding(0f, 4f, 0f, 0f));

        var buttons = UIKit.Rect(head, "Buttons").Stretch(new(0.48f, 0f), Vector2.One, new Padding(0f, 4f, 3f, 3f));
        // Must exist before the buttons: m_Store.SignIn and m_Store.ShowAchievements are bound to
        // the object right here, and a null would throw. MarkDirty lets the account ask for a
        // redraw.
        m_Store = new HubAccount(MarkDirty);
        UIKit.HLayout(buttons, spacing: 3f, padding: 0f, TextAnchor.MiddleRight, controlWidth: true);
        m_SignIn = AddButton("ui.hub.ach.sign_in", ButtonStyle.Primary, m_Store.SignIn);
        m_PlatformDeeds = AddButton("ui.hub.ach.gpgs_achievements", ButtonStyle.Normal, m_Store.ShowAchievements);
        m_PlatformBoards = AddButton("ui.hub.ach.gpgs_boards", ButtonStyle.Normal, () => m_Store.ShowBoard(null));

        Button AddButton(string locKey, ButtonStyle style, Action press) =>
            HubUI.Button(buttons, Loc.T(locKey), press, style, 8f, width: -1f, height: 20f, locKey);
    }

    private void ShowAccount()
    {
        bool isShown = !GamePlatform.IsDesktop;
        m_Account.Rect.Active = isShown;
        m_Account.Text = HubAccount.Describe();
        m_SignIn.Rect.Active = isShown && HubAccount.IsOffered && !HubAccount.IsSignedIn;
        // These two do not depend on being signed in, unlike the sign-in button, which disappears
        // afterwards.
        m_PlatformDeeds.Rect.Active = m_PlatformBoards.Rect.Active = isShown && HubAccount.IsOffered;
        // Off while a sign-in is running, so that a second press cannot start another.
        HubUI.SetEnabled(m_SignIn, !m_Store.IsSigningIn);
    }

    private void Claim(HubMissionRow row)
    {
        if (Deeds is not { } deeds || row.Data is not AchievementDef def)
            return;

        // Kept until the method returns, so it also spans the celebration and the MarkDirty at the
        // end.
        using var turn = ActForOpener();
        if (deeds.Claim(def))
        {
            Cue.UiSound("sfx.ui_reward");
            // Only the first reward floats up; with three rewards the other two are told as
            // messages below. An achievement without rewards shows the word for claimed instead.
            Celebrate(row.Root, def.Rewards.Count > 0 ? HubUI.RewardText(def.Rewards[0]) : Loc.T("ui.hub.claimed"), UITheme.Gold, sparks: 26);

            // What else there was has a name, for which the floating words have no room.
            foreach (var more in def.Rewards.Skip(1))
                Cue.Tell(HubUI.RewardText(more), HubUI.RewardIcon(more), UITheme.Gold);
        }
        else
        {
            Deny(row.ClaimArea);
        }

        MarkDirty();
    }
}
