/*
 * Fills a hero's card with the look, level, stats and price that fit its state. Show is the entry
 * point: it stores the hero, sets the figure and texts, then calls ShowLevel and, for a locked
 * hero, ShowPrice. Cards are reused for other heroes, so Show sets both sides of each switch
 * instead of relying on what was there. MainButton and PriceButton tell the panel where to place
 * the pad's focus or a denial.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Player;
using Veyldrift.Stats;

namespace Veyldrift.UI;

/// <summary>One hero: figure, strengths, and the button that chooses or wakes them.</summary>
internal sealed partial class ClassCard
{
    /// <summary>
    /// Multiplied into the portrait, this leaves a dark figure whose shape can still be made out.
    /// </summary>
    private static readonly Color s_Asleep = new(0.28f, 0.26f, 0.3f);

    /// <summary>
    /// Sets which stats appear and in what order. The constructor creates one text per entry, and
    /// its strip has room for six.
    /// </summary>
    private static readonly (StatType Stat, string NameKey)[] s_Stats =
    [
        (StatType.MaxHealth,  "ui.hub.class.stat_hp"),
        (StatType.MaxShield,  "ui.hub.class.stat_shield"),
        (StatType.MaxEnergy,  "ui.hub.class.stat_energy"),
        (StatType.MoveSpeed,  "ui.hub.class.stat_speed"),
        (StatType.CritChance, "ui.hub.class.stat_crit"),
        (StatType.CritDamage, "ui.hub.class.stat_critdmg"),
    ];

    /// <summary>
    /// Null until the first Show, and replaced whenever the card is reused. Code that outlives a
    /// press should keep the hero, not the card.
    /// </summary>
    public ClassDef Hero { get; private set; } = null!;

    /// <summary>
    /// A fully transparent colour counts as not set and gives way to the theme's ember.
    /// </summary>
    public static Color ColorOf(ClassDef hero) => hero.Color.A > 0f ? hero.Color : UITheme.Ember;

    /// <summary>Chooses or wakes the hero; none for who is chosen already, or wakes for no price.</summary>
    public UIRect? MainButton =>
        Array.Find([m_Select.Rect, m_BuyWithGold.Root, m_BuyWithGems.Root], static button => button.SceneObject.IsActiveInScene);

    public UIRect PriceButton(CurrencyType currency) => (currency == CurrencyType.Gems ? m_BuyWithGems : m_BuyWithGold).Root;

    public void Show(ClassDef hero, bool isUnlocked, bool isSelected)
    {
        // Must come first, since ShowLevel and ShowPrice read Hero instead of taking a parameter.
        Hero = hero;
        var color = ColorOf(hero);
        m_Frame.Enabled = isSelected;
        HubPulse.On(m_Frame, speed: 3f, minAlpha: 0.45f).Set(isSelected, color);
        m_Glow.Color = color.WithAlpha(isUnlocked ? 0.22f : 0.08f);
        m_Portrait.PlaySet(PlayerLoadout.ResolveSpriteSet(hero.Id, hero));
        m_Portrait.Image.Color = isUnlocked ? Color.White : s_Asleep;
        // A speed of zero holds the locked hero's figure still.
        m_Portrait.Speed = isUnlocked ? 1f : 0f;
        m_Padlock.Enabled = !isUnlocked;

        m_Name.Text = CoreText.Name(hero);
        m_Name.Color = isUnlocked ? Color.Lerp(color, UITheme.Text, 0.35f) : UITheme.TextDim;
        m_Role.Text = Loc.T(hero.RoleKey);
        m_PassiveName.Text = Loc.T(hero.PassiveNameKey);
        m_PassiveDesc.Text = Loc.T(hero.PassiveDescKey);
        ShowLevel(isUnlocked);
        m_Unlocked.Active = isUnlocked;
        m_Locked.Active = !isUnlocked;
        // Set without regard to the lock, because both sit in the unlocked strip and vanish with
        // it. MainButton therefore tests whether a button is active in the scene, parents
        // included.
        m_Select.Rect.Active = !isSelected;
        m_Selected.Rect.Active = isSelected;
        if (!isUnlocked)
            ShowPrice();
    }

    private void ShowLevel(bool isUnlocked)
    {
        var progression = CoreRefs.Progression;
        // Without a progression service, or with a level below 1, the card shows level 1.
        int level = Math.Max(1, progression?.Level(Hero.Id) ?? 1);
        // Zero means there is no next level to show, either at the maximum or without a service.
        // The bar is then full and the division by next is skipped.
        long next = progression is not null && level < progression.MaxLevel ? progression.XpToNext(level) : 0;
        m_Level.Text = isUnlocked ? Loc.T("ui.hub.class.level", level) : Loc.T("ui.hub.class.locked");
        m_Level.Color = isUnlocked ? UITheme.Gold : UITheme.TextDim;
        m_Xp.Root.Active = isUnlocked;
        m_Xp.Set(next < 1 ? 1f : (float)progression!.Xp(Hero.Id) / next, instant: true);

        // Of the class itself, without anything that its hero has learnt or wears.
        var stats = new StatSheet();
        // A fresh sheet on each call, so nothing carries over from the hero shown before.
        stats.AddMods("class", Hero.BaseStats);
        // Base stats already describe level 1, so growth counts the levels above it: at level 5
        // each modifier is scaled by 4, at level 1 by 0.
        stats.AddMods("level", Hero.PerLevel.Select(mod => mod.Scaled(level - 1)));
        foreach (var (index, (stat, nameKey)) in s_Stats.Index())
            m_Stats[index].Text = $"{UIKit.Colorize(Loc.T(nameKey), UITheme.TextDim)} {HubFormat.StatValue(stat, stats.Get(stat))}";
    }

    private void ShowPrice()
    {
        m_Requirement.Text = ClassRequirement.Describe(Hero);
        int gold = ClassUnlockRules.GoldPrice(Hero), gems = ClassUnlockRules.GemPrice(Hero);
        // A price of zero means the hero is not sold for that currency, and the button disappears.
        // If neither has a price, only the requirement text remains.
        m_BuyWithGold.SetActive(gold > 0);
        m_BuyWithGold.Set(null, CurrencyType.Gold, gold);
        m_BuyWithGems.SetActive(gems > 0);
        m_BuyWithGems.Set(null, CurrencyType.Gems, gems);
    }
}
