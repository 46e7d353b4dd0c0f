/*
 * Builds one mission entry for a hub list and switches it between three looks: in progress, ready
 * to claim and claimed. The constructor creates the widgets once and leaves the texts empty. The
 * owner then writes to Name, Desc, Rewards and Icon directly, while SetProgress alone drives the
 * bar, button, check mark and glow. A press hands the row itself to the callback, so the owner can
 * find its task again through Data.
 */
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>A task with its progress and rewards, and a button to claim them. Whoever owns the row fills in what it is about.</summary>
public sealed class HubMissionRow
{
    /// <summary>
    /// Width kept free of text at the right edge: the claim button takes 60 units and stands 5 in
    /// from the edge, which leaves 5 to spare.
    /// </summary>
    private const float RightShare = 70f;
    /// <summary>
    /// The bar ends and the rewards begin at this fraction of the row's width, so one value moves
    /// both.
    /// </summary>
    private const float BarShare = 0.45f;

    private readonly Image m_Plate;
    private readonly Image m_Glow;
    private readonly Image m_Done;
    private readonly UIKit.Bar m_Bar;
    private readonly Button m_Claim;

    public HubMissionRow(UIRect parent, float height, bool withIcon, Action<HubMissionRow>? onClaim)
    {
        m_Plate = HubUI.Box(parent, "Row", alpha: 0.8f);
        UIKit.Layout(m_Plate, prefH: height, flexW: 1f);
        m_Glow = UIKit.Frame(Root, UITheme.Gold, "Glow");
        m_Glow.BorderMultiplier = 2f;
        m_Glow.Rect.Stretch(-2f);

        float left = 6f;
        if (withIcon)
        {
            Icon = HubUI.Icon(Root, null, 22f);
            Icon.Rect.Place(new(0f, 0.5f), new(22f, 22f), new(5f, 0f));
            left = 31f;
        }

        Name = UIKit.FitLine(HubUI.Line(Root, "", 10f, name: "Name"), min: 7f)!;
        Name.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(left, RightShare, Top: 2f, Bottom: -13f));
        Desc = UIKit.FitLine(HubUI.Line(Root, "", 8f, UITheme.TextDim, name: "Desc"), min: 6f)!;
        Desc.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(left, RightShare, Top: 13f, Bottom: -23f));
        m_Bar = UIKit.CreateBar(Root, UITheme.Ember, withTrail: false, withLabel: true, "Progress");
        m_Bar.Root.Stretch(Vector2.Zero, new(BarShare, 0f), new Padding(left, 0f, Top: -12f, Bottom: 4f));
        UIKit.FitSlice(m_Bar.Background, new(64f, 8f));
        Rewards = new HubRewardStrip(Root, iconSize: 10f, TextAnchor.MiddleLeft);
        Rewards.Root.Stretch(new(BarShare, 0f), Vector2.Right, new Padding(4f, RightShare, Top: -15f, Bottom: 1f));

        m_Claim = UIKit.Button(Root, "", () => onClaim?.Invoke(this), ButtonStyle.Gold, 10f, "Claim");
        m_Claim.Rect.Place(new(1f, 0.5f), new(60f, 20f), new(-5f, 0f));
        // Shares the button's place at the right edge, which works because SetProgress hides the
        // button whenever it enables the check.
        m_Done = UIKit.Image(Root, "ui.icon_check", UITheme.Good, name: "Done");
        m_Done.Rect.Place(new(1f, 0.5f), new(14f, 14f), new(-28f, 0f), Vector2.Half);
    }

    public UIRect Root => m_Plate.Rect;

    public UIRect ClaimArea => m_Claim.Rect;

    public Image? Icon { get; }

    public CanvasText Name { get; }

    public CanvasText Desc { get; }

    public HubRewardStrip Rewards { get; }

    /// <summary>The owner's own record of the task.</summary>
    public object? Data { get; set; }

    public void SetProgress(MissionType type, long progress, long target, bool isComplete, bool isClaimed)
    {
        // A target below 1 would divide by zero or give Clamp a maximum under its minimum.
        // Progress 7 of target 0 thus becomes 1 of 1, and progress 12 of 10 shows as 10 of 10.
        target = Math.Max(1, target);
        progress = Math.Clamp(progress, 0, target);
        // Completion is the caller's word, not worked out from the numbers: a complete task fills
        // the bar even at 3 of 10.
        m_Bar.Set(isComplete ? 1f : (float)progress / target, instant: true);
        m_Bar.Fill.Color = isComplete ? UITheme.Good : UITheme.Ember;

        // Floors are counted over the whole run, as no player does.
        m_Bar.Label!.Text = type == MissionType.ReachFloor
            ? (isComplete ? "1/1" : "0/1")
            : $"{Loc.Short(progress)}/{Loc.Short(target)}";

        // An unfinished task keeps a disabled button that reads as in progress; a claimed one has
        // no button, whatever isComplete says.
        bool isClaimable = isComplete && !isClaimed;
        m_Claim.Rect.Active = !isClaimed;
        HubUI.SetLabel(m_Claim, Loc.T(isClaimable ? "ui.hub.claim" : "ui.hub.in_progress"));
        UIKit.SetStyle(m_Claim, isClaimable ? ButtonStyle.Gold : ButtonStyle.Ghost, withLabel: false);
        HubUI.SetEnabled(m_Claim, isClaimable);

        m_Done.Enabled = isClaimed;
        m_Glow.Enabled = isClaimable;
        HubPulse.On(m_Glow, speed: 3.5f, minAlpha: 0.3f).Set(isClaimable, UITheme.Gold);
        m_Plate.Color = Color.White.WithAlpha(isClaimed ? 0.45f : 0.8f);
        // Only the alpha changes, so a colour that the owner gave the name survives, whereas the
        // plate's colour is set anew.
        Name.Color = Name.Color.WithAlpha(isClaimed ? 0.6f : 1f);
    }
}
