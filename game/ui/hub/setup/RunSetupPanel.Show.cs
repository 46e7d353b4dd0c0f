/*
 * Draws the run setup panel from the hero, the chosen tier in m_Tier and the profile. Refresh
 * calls ShowHero, ShowGloom, ShowDaily and ShowStart in that order, while OnSecond repeats
 * ShowDaily alone for the countdown. ShowGloom has to come before ShowStart, because it clamps
 * m_Tier to what the hero has open and LinkForPad then uses m_Tier as an index into m_Tiers.
 * m_IsStarting is only read here, to shut the start buttons while a run is being entered.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Player;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.UI;

// What the panel says about the hero, the gloom and the day.
public sealed partial class RunSetupPanel
{
    /// <summary>
    /// These are multiplied by the tier to fill the scaling line and the question before a daily
    /// run. Here they end up only in text, so a change alters what the player reads.
    /// </summary>
    private const float HealthPerTier = 15f;
    private const float DamagePerTier = 10f;
    private const float ElitesPerTier = 5f;

    // The deepest gloom makes one foe in five an elite, against one in twenty without.
    private const float MostElites = 15f;

    private static readonly Color s_DeepGloom = Color.Lerp(UITheme.Text, UITheme.Veyl, 0.6f);

    /// <summary>
    /// A tier with no name of its own in the texts gets a general one built from its Roman numeral.
    /// </summary>
    private static string ModifierName(int tier) =>
        Loc.TOr($"gloom.mod.{tier}.name", Loc.T("ui.hub.runsetup.mod_fallback", RunMath.Roman(tier)));

    /// <summary>
    /// A null hero means the id has no class definition: the raw id then serves as the name, and
    /// role and passive are blanked so that the previous hero's words don't stay.
    /// </summary>
    private void ShowHero(string classId, ClassDef? hero)
    {
        // A colour with zero alpha counts as not set, so the glow falls back to s_Glow and the
        // name to the plain text colour.
        var color = hero is { Color.A: > 0f } ? hero.Color : (Color?)null;
        m_Portrait.PlaySet(PlayerLoadout.ResolveSpriteSet(classId, hero));
        m_PortraitGlow.Set(active: true, color?.WithAlpha(0.2f) ?? s_Glow);
        m_Name.Text = hero is null ? classId : CoreText.Name(hero);
        m_Name.Color = color is { } tint ? Color.Lerp(tint, UITheme.Text, 0.35f) : UITheme.Text;
        m_Role.Text = hero is null ? "" : Loc.T(hero.RoleKey);
        m_Passive.Text = hero is null ? "" : Loc.T("ui.hub.runsetup.passive", Loc.T(hero.PassiveNameKey));
        m_PassiveDesc.Text = hero is null ? "" : Loc.T(hero.PassiveDescKey);

        var progression = CoreRefs.Progression;
        int level = progression?.Level(classId) ?? 1;
        long xp = progression?.Xp(classId) ?? 0;
        // Zero stands for "nothing left to gain": the hero is at the highest level, or there is no
        // progression service. It also keeps the division below from running, as any next under 1
        // gives a full bar.
        long next = progression is not null && level < progression.MaxLevel ? progression.XpToNext(level) : 0;
        m_Level.Text = Loc.T("ui.hub.runsetup.level", level);
        m_Xp.Set(next < 1 ? 1f : Maths.Clamp01((float)xp / next), instant: true);
        // The label is a word at the top level and digits otherwise, so the font changes with it.
        // With 50 of 200 gained the bar stands at 0.25 and the label shows both numbers.
        m_Xp.Label!.Font = next < 1 ? UIKit.MainFont : UIKit.NumberFont;
        m_Xp.Label.Text = next < 1 ? Loc.T("ui.hub.max") : $"{Loc.Short(xp)} / {Loc.Short(next)}";
    }

    private void ShowGloom(int open)
    {
        // The tier may have been picked for a hero with more tiers open, so it is clamped before
        // anything is drawn from it. The selected button is therefore an open one.
        m_Tier = Maths.Clamp(m_Tier, 0, open);
        for (int tier = 0; tier <= HighestTier; tier++)
            ShowTier(tier, isOpen: tier <= open);

        float depth = (float)m_Tier / HighestTier;
        m_TierTitle.Text = m_Tier == 0
            ? Loc.T("ui.hub.runsetup.tier_normal")
            : Loc.T("ui.hub.runsetup.tier_name", RunMath.Roman(m_Tier), ModifierName(m_Tier));
        // The title moves towards the Veyl colour with depth: tier 1 mixes in 0.31, tier 5 0.55
        // and tier 10 0.85. Tier 0 keeps the text colour.
        m_TierTitle.Color = m_Tier == 0 ? UITheme.Text : Color.Lerp(UITheme.Text, UITheme.Veyl, 0.25f + 0.6f * depth);
        // The elite share stops growing at MostElites: tiers 1, 2 and 3 give 5, 10 and 15, and
        // tier 4 and above stay at 15. Tier 4 reads 60 for health and 40 for damage.
        m_Scaling.Text = m_Tier == 0
            ? Loc.T("ui.hub.runsetup.tier0")
            : Loc.T(
                "ui.hub.runsetup.scaling", m_Tier * HealthPerTier, m_Tier * DamagePerTier, MathF.Min(m_Tier * ElitesPerTier, MostElites));

        // The run's gloom is that of player 1's hero, and a friend sees their own here.
        m_Hint.Enabled = Asks != Asked.Friend;
        // The hint names the deepest open tier and the one after it, so with 4 open it speaks of
        // IV and V. The two ends have their own texts, as there is no numeral for tier 0 and
        // nothing beyond the highest.
        m_Hint.Text = open switch
        {
            >= HighestTier => Loc.T("ui.hub.runsetup.all_tiers"),
            0              => Loc.T("ui.hub.runsetup.locked_tier0"),
            _              => Loc.T("ui.hub.runsetup.locked_tier", RunMath.Roman(open), RunMath.Roman(open + 1)),
        };

        m_Modifiers.Begin();
        // Modifiers add up, so the tier's own comes first and those of the lower tiers follow down
        // to 1. Tier 0 shows no rows.
        for (int tier = m_Tier; tier > 0; tier--)
            m_Modifiers.Next().Show(tier, isNew: tier == m_Tier);
        m_Modifiers.End();
    }

    private void ShowTier(int tier, bool isOpen)
    {
        var (button, numeral, padlock) = m_Tiers[tier];
        bool isSelected = tier == m_Tier;
        button.Interactable = isOpen;
        // Selection is tested first, then whether the tier is open. The numeral and the padlock
        // take turns, so a closed tier shows no number.
        UIKit.SetStyle(button, isSelected ? ButtonStyle.Primary : isOpen ? ButtonStyle.Normal : ButtonStyle.Ghost);
        numeral.Rect.Active = isOpen;
        padlock.Rect.Active = !isOpen;
        numeral.Color = isSelected ? UITheme.Text : Color.Lerp(UITheme.Text, UITheme.Veyl, (float)tier / HighestTier);
    }

    private void ShowDaily(bool isUnlocked)
    {
        // IsDailyDone compares days, so the text and the button turn back from score to offer by
        // themselves when the UTC day changes.
        m_DailyStatus.Text = IsDailyDone ? DailyScore() : DailyOffer();
        HubUI.SetLabel(m_Daily, Loc.T(IsDailyDone ? "ui.hub.runsetup.daily_done" : "ui.hub.runsetup.daily_start"));
        HubUI.SetEnabled(m_Daily, isUnlocked && !IsDailyDone && !m_IsStarting);
    }

    private void ShowStart(bool isUnlocked)
    {
        HubUI.SetEnabled(m_Start, isUnlocked && !m_IsStarting);
        // The pad starts on the resume button when Refresh reports that there is a run to resume.
        // It has to run before LinkForPad, which reads whether that button's rect is active.
        BeginPadWith(m_Resume.Refresh() ? m_Resume.Button : m_Start);
        LinkForPad();
    }

    /// <summary>The way up leads to the gloom, not past it to the purse.</summary>
    private void LinkForPad()
    {
        // The links point at the button of the current tier, so they are rebuilt on each refresh
        // instead of once when the panel is built.
        var toGloom = new Navigation(NavigationMode.Explicit, Up: m_Tiers[m_Tier].Button);
        m_Daily.Navigation = m_Resume.Button.Navigation = toGloom;
        m_Start.Navigation = m_Resume.Rect.Active ? toGloom with { Up = m_Resume.Button } : toGloom;
    }

    private static string DailyOffer()
    {
        // The tier comes from the UTC day, as in AskForDaily, and has nothing to do with the tier
        // picked on the panel.
        string gloom = RunText.Gloom(RunMath.DailyGloomTier(Profile.UtcDay));
        return $"{UIKit.Colorize(gloom, s_DeepGloom)}\n{Loc.T("ui.hub.runsetup.daily_desc")}";
    }

    /// <summary>There is none while the day's run waits to be continued.</summary>
    private static string DailyScore()
    {
        string next = Loc.T("ui.hub.runsetup.daily_next", HubUI.Timer(HubUI.UntilNextUtcDay()));
        long best = Profile.Data.Daily.DailyChallengeBest;
        // A best of zero means no score to tell, so only the countdown is shown.
        return best > 0 ? $"{Loc.T("ui.hub.runsetup.daily_best", Loc.Num(best))}\n{next}" : next;
    }

    /// <summary>
    /// One line of the modifier list. Rows are reused for other tiers, so Show sets every part that
    /// depends on the tier, including the glow and the colour.
    /// </summary>
    private sealed class ModifierRow
    {
        private readonly Image m_Glow;
        private readonly CanvasText m_Numeral;
        private readonly CanvasText m_Name;
        private readonly CanvasText m_Desc;

        public ModifierRow(UIRect parent)
        {
            Root = UIKit.Rect(parent, "Mod");
            UIKit.Layout(Root, prefH: 28f, flexW: 1f);
            m_Glow = UIKit.Image(Root, "ui.panel_dark", new Color(1f, 0.6f, 0.3f, 0.25f), sliced: true, "Glow");
            m_Numeral = UIKit.FitLine(HubUI.Number(Root, "", 12f, UITheme.Veyl, TextAlignment.Center, "Numeral"), min: 7f)!;
            // The numeral fills a strip 26 wide at the left edge, the negative padding reaching
            // rightwards from it. Name and description start at 30 and share the height, half
            // each.
            m_Numeral.Rect.Stretch(Vector2.Zero, Vector2.Up, new Padding(0f, -26f, 0f, 0f));
            m_Name = UIKit.FitLine(HubUI.Line(Root, "", 10f, name: "Name"), min: 8f)!;
            m_Name.Rect.Stretch(new(0f, 0.5f), Vector2.One, new Padding(30f, 4f, 0f, 0f));
            m_Desc = UIKit.FitLine(HubUI.Line(Root, "", 8f, UITheme.TextDim, name: "Desc"), min: 6f)!;
            m_Desc.Rect.Stretch(Vector2.Zero, new(1f, 0.5f), new Padding(30f, 4f, 0f, 0f));
        }

        public UIRect Root { get; }

        public void Show(int tier, bool isNew)
        {
            string mark = isNew ? "  " + UIKit.Colorize(Loc.T("ui.hub.runsetup.new_mod"), UITheme.Ember) : "";
            m_Glow.Enabled = isNew;
            m_Numeral.Text = RunMath.Roman(tier);
            m_Name.Text = ModifierName(tier) + mark;
            m_Name.Color = isNew ? UITheme.Text : UITheme.TextDim;
            // A tier without a description leaves the line empty instead of showing its key.
            m_Desc.Text = Loc.TOr($"gloom.mod.{tier}.desc", "");
        }
    }
}
