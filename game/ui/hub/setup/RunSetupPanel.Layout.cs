/*
 * Builds the widgets of the screen where a run is set up and keeps those that change in fields.
 * BuildContent splits the area into the hero's card on the left and, on the right, the gloom tiers
 * above a foot with the daily run and the start buttons. Most texts are made empty and pictures
 * without a sprite, to be filled once the panel has something to show. Presses lead to PickTier,
 * StartDaily, Resume and StartNormal. Positions are fixed numbers that depend on each other, so
 * moving one band usually means moving its neighbours.
 */
using Veyldrift.Contracts;
using Veyldrift.Run;

namespace Veyldrift.UI;

// Where everything stands: the hero to the left, the gloom beside him, and the ways out below.
public sealed partial class RunSetupPanel
{
    /// <summary>
    /// Where the hero's card ends and the right side begins, as a share of the width. Both use it,
    /// so they stay flush.
    /// </summary>
    private const float HeroShare = 0.33f;
    private const float FootHeight = 54f;

    private static readonly Color s_Glow = new(1f, 0.55f, 0.2f, 0.18f);

    /// <summary>
    /// Filled from tier 0 upwards, so the index in the list is the tier.
    /// </summary>
    private readonly List<(Button Button, CanvasText Numeral, Image Padlock)> m_Tiers = [];
    private HubAnimImage m_Portrait = null!;
    private HubPulse m_PortraitGlow = null!;
    private CanvasText m_Name = null!;
    private CanvasText m_Role = null!;
    private CanvasText m_Level = null!;
    private CanvasText m_Passive = null!;
    private CanvasText m_PassiveDesc = null!;
    private UIKit.Bar m_Xp = null!;
    private CanvasText m_TierTitle = null!;
    private CanvasText m_Scaling = null!;
    private CanvasText m_Hint = null!;
    private HubViewPool<ModifierRow> m_Modifiers = null!;
    private ScrollView m_ModifierScroll = null!;
    private CanvasText m_DailyStatus = null!;
    private Button m_Daily = null!;
    private ContinueButton m_Resume = null!;
    private Button m_Start = null!;

    protected override void BuildContent(UIRect content)
    {
        BuildHero(HubUI.Box(content, "Hero").Rect.Stretch(Vector2.Zero, new(HeroShare, 1f), default));

        var right = UIKit.Rect(content, "Right").Stretch(new(HeroShare, 0f), Vector2.One, new Padding(8f, 0f, 0f, 0f));
        // Ends 4 above the foot, whose height is the other part of this padding.
        BuildGloom(HubUI.Box(right, "Gloom").Rect.Stretch(new Padding(0f, 0f, Top: 0f, Bottom: FootHeight + 4f)));
        var foot = HubUI.BottomStrip(right, "Bottom", FootHeight);
        // The daily box ends at 0.56 of the width, where the start block begins; the two numbers
        // must change together.
        BuildDaily(HubUI.Box(foot, "Daily").Rect.Stretch(Vector2.Zero, new(0.56f, 1f), default));
        BuildStart(UIKit.Rect(foot, "Start").Stretch(new(0.56f, 0f), Vector2.One, new Padding(6f, 0f, 0f, 0f)));
    }

    /// <summary>
    /// A centred line between two heights, measured down from the top of the parent. It starts
    /// empty.
    /// </summary>
    private static CanvasText Line(UIRect parent, string name, float size, Color color, float from, float to, float side) =>
        HubUI.Band(HubUI.Line(parent, "", size, color, TextAlignment.Center, name), from, to, side);

    private void BuildHero(UIRect card)
    {
        var glow = UIKit.Image(card, "ui.circle", s_Glow, name: "Glow");
        glow.Rect.Place(new(0.5f, 1f), new(110f, 110f), new(0f, -64f), Vector2.Half);
        m_PortraitGlow = HubPulse.On(glow);
        var portrait = CoreWidgets.SpriteImage(card, null, Color.White, "Portrait");
        // Its centre lies 64 below the top edge, the same as the glow's. At 96 high it covers 16
        // to 112, just above the name at 118.
        portrait.Rect.Place(new(0.5f, 1f), new(64f, 96f), new(0f, -64f), Vector2.Half);
        m_Portrait = HubAnimImage.On(portrait);

        m_Name = HubUI.Band(UIKit.FitLine(UIKit.Title(card, "", size: 16f), min: 8f)!, 118f, 138f, side: 6f);
        m_Role = Line(card, "Role", 8f, UITheme.TextDim, 138f, 150f, side: 6f);
        m_Level = Line(card, "Level", 10f, UITheme.Gold, 151f, 164f, side: 6f);
        m_Xp = UIKit.CreateBar(card, UITheme.Xp, withTrail: false, withLabel: true, "Xp");
        HubUI.Band(m_Xp.Background, 167f, 175f, side: 18f);
        // The bar is 8 high, from 167 to 175, and its sliced frame is fitted to that height.
        UIKit.FitSlice(m_Xp.Background, new(64f, 8f));
        m_Passive = UIKit.FitLine(Line(card, "Passive", 10f, UITheme.Ember, 179f, 192f, side: 6f), min: 8f)!;
        m_PassiveDesc = UIKit.Text(card, "", 8f, UITheme.TextDim, TextAlignment.Top, "PassiveDesc");
        // Takes what is left between the passive's name, which ends at 192, and the button at the
        // foot, whose upper edge is 26 above the bottom.
        m_PassiveDesc.Rect.Stretch(new Padding(8f, 8f, Top: 194f, Bottom: 30f));

        var change = UIKit.LocButton(
            card, "ui.hub.runsetup.change_hero", static () => HubNav.Go(HubPanel.ClassSelect, replace: false), ButtonStyle.Normal, 10f, "ChangeHero");
        // Both anchors lie on the bottom edge, so the negative top lifts the upper side to 26
        // while the lower stays at 6. The button is 20 high.
        change.Rect.Stretch(Vector2.Zero, Vector2.Right, new Padding(10f, 10f, Top: -26f, Bottom: 6f));
    }

    private void BuildGloom(UIRect column)
    {
        HubUI.BoxCaption(column, "ui.hub.runsetup.gloom", side: 8f);
        // Starts at 18 and is 22 high, so it ends at 40, and the title below can begin at 43.
        var tiers = HubUI.TopStrip(column, "Tiers", height: 22f, fromTop: 18f, sidePad: 8f);
        UIKit.HLayout(tiers, spacing: 2f, padding: 0f, TextAnchor.MiddleLeft, controlWidth: true);
        // Tier 0 counts as well, so there is one button more than HighestTier.
        for (int tier = 0; tier <= HighestTier; tier++)
            m_Tiers.Add(BuildTier(tiers, tier));

        m_TierTitle = Line(column, "TierTitle", 12f, UITheme.Text, 43f, 58f, side: 8f);
        m_Scaling = Line(column, "Scaling", 8f, UITheme.TextDim, 59f, 70f, side: 8f);
        // Line centres its text, but these two stand at the left, in line with the tiers.
        m_TierTitle.Alignment = m_Scaling.Alignment = TextAlignment.Left;

        // Leaves 16 free at the bottom for the hint, which takes the space from 3 to 14 above the
        // edge.
        var list = UIKit.Rect(column, "Mods").Stretch(new Padding(6f, 6f, Top: 74f, Bottom: 16f));
        var rows = HubUI.VScroll(list, out m_ModifierScroll, spacing: 2f, padding: 1f);
        // The pool makes a row through the first function when it needs one, inside the scrolled
        // list, and reaches its scene object through the second.
        m_Modifiers = new HubViewPool<ModifierRow>(() => new ModifierRow(rows), static row => row.Root.SceneObject);
        m_Hint = HubUI.Line(column, "", 8f, UITheme.TextDim, name: "Hint");
        m_Hint.Rect.Stretch(Vector2.Zero, Vector2.Right, new Padding(8f, 8f, Top: -14f, Bottom: 3f));
    }

    /// <summary>
    /// A method of its own gives each button its own tier to remember. Made inside the loop, the
    /// press handlers would share the loop's one variable and act on its last value.
    /// </summary>
    private (Button, CanvasText, Image) BuildTier(UIRect row, int tier)
    {
        var button = HubUI.Button(row, null, () => PickTier(tier), ButtonStyle.Ghost, 10f, width: 22f, height: 22f, $"Tier {tier}");
        // The numeral is a separate text with its own fit and outline, so the button's own label
        // is not needed.
        UIKit.DropEmptyLabel(button);
        var numeral = UIKit.FitLine(HubUI.Number(button.Rect, RunMath.Roman(tier), 10f, align: TextAlignment.Center, name: "Num"), min: 6f)!;
        numeral.Rect.Stretch(Padding.Symmetric(2f, 0f));
        // The outline keeps the numeral readable on whatever the button shows behind it.
        numeral.Material = UIKit.OutlinedInk;
        var padlock = UIKit.Image(button.Rect, "ui.icon_lock", Color.White.WithAlpha(0.85f), name: "Lock");
        padlock.Rect.Stretch(5f);
        return (button, numeral, padlock);
    }

    private void BuildDaily(UIRect block)
    {
        HubUI.BoxCaption(block, "ui.hub.runsetup.daily", side: 8f);
        // A computer gets no button for the daily board.
        if (!GamePlatform.IsDesktop)
        {
            var board = UIKit.IconButton(block, "ui.icon_star", ShowDailyBoard, 16f, withBackground: true);
            board.Rect.Place(Vector2.One, new(16f, 16f), new(-4f, -3f), Vector2.One);
        }

        m_DailyStatus = UIKit.FitBlock(UIKit.Text(block, "", 8f, UITheme.TextDim, TextAlignment.TopLeft, "Status"), min: 6f)!;
        // The status takes the left 62 percent, and the button below starts where it ends.
        m_DailyStatus.Rect.Stretch(Vector2.Zero, new(0.62f, 1f), new Padding(8f, 2f, Top: 16f, Bottom: 3f));
        m_Daily = UIKit.Button(block, "", StartDaily, ButtonStyle.Gold, 10f, "DailyStart");
        m_Daily.Rect.Stretch(new(0.62f, 0f), Vector2.Right, new Padding(2f, 6f, Top: -28f, Bottom: 6f));
    }

    private void BuildStart(UIRect block)
    {
        m_Resume = ContinueButton.Create(block, Resume, ButtonStyle.Normal, 10f);
        // Hangs from the top edge and is 24 high. The start button stands on the bottom edge and
        // is 28 high, so in a foot of 54 a gap of 2 remains between them.
        m_Resume.Rect.Stretch(Vector2.Up, Vector2.One, new Padding(0f, 0f, Top: 0f, Bottom: -24f));
        m_Start = UIKit.LocButton(block, "ui.hub.runsetup.start", StartNormal, ButtonStyle.Primary, 16f, "Descend");
        m_Start.Rect.Stretch(Vector2.Zero, Vector2.Right, new Padding(0f, 0f, Top: -28f, Bottom: 0f));
        var glow = UIKit.Frame(m_Start.Rect, UITheme.Ember, "Glow");
        glow.BorderMultiplier = 2f;
        // Negative, so the frame reaches 2 beyond the button on each side.
        glow.Rect.Stretch(-2f);
        // Switched on here once, with no field to hold it: this glow does not depend on what is
        // chosen.
        HubPulse.On(glow, speed: 3f, minAlpha: 0.25f).Set(active: true, UITheme.Ember);
    }
}
