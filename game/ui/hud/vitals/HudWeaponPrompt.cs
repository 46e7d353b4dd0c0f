/*
 * Shows a card for the weapon offered to one reader. Show decides whether there is anything new
 * and fills in texts and stats, while Tick does the fading and sets the position. One value, the
 * group's alpha, drives both the fade and the rise, so they cannot drift apart. A card with
 * another one in Below reads that card's height and alpha in order to stand on top of it.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;

namespace Veyldrift.UI;

/// <summary>Rises while a hero stands at a weapon on the floor, and compares it with the one in hand.</summary>
internal sealed class HudWeaponPrompt : HudPart
{
    private const float Width = 196f;
    private const float HeightWithoutDetails = 54f;
    private const float DetailsWidth = 150f;
    private const float TextLeft = 40f;
    private const float StatSpacing = 48f;

    private const float SlideHeight = 18f;
    private const float FadePerSecond = 7f;

    // From the lower right corner, where it hides the least of a fight.
    private const float Margin = 6f;

    private static readonly Color s_Shadow = new(0f, 0f, 0f, 0.85f);

    private readonly UIRect m_Safe;
    private readonly FadeGroup m_Group;
    private readonly UIKit.Slot m_Slot;
    private readonly CanvasText m_Name;
    private readonly CanvasText m_Tag;
    private readonly CanvasText m_Details;
    private readonly WeaponStat m_Damage;
    private readonly WeaponStat m_Rate;
    private readonly WeaponStat m_Energy;

    /// <summary>
    /// None lets the card sink. Its texts are left as they were, so it stays readable on the way
    /// out.
    /// </summary>
    private WeaponDef? m_Weapon;
    private WeaponDef? m_Current;
    private bool m_IsAllowed;

    /// <param name="reader">A friend at the same screen has a card in their own colour.</param>
    public HudWeaponPrompt(UIRect safe, Member reader) : base(
        CoreWidgets.Card(safe, reader == Party.Own ? UITheme.Ember : reader.Color, "WeaponPrompt").Rect)
    {
        m_Safe = safe;
        m_Group = Root.Add<FadeGroup>();
        // The card only informs; it must not catch clicks or touches meant for what lies under it.
        m_Group.BlocksHits = m_Group.Interactable = false;
        Root.Place(Anchor.Bottom, new(Width, HeightWithoutDetails));

        m_Slot = CoreWidgets.RaritySlot(Root, 30f, null, Color.White, name: "Icon");
        m_Slot.Root.Place(Anchor.TopLeft, new(30f, 30f), new(6f, -6f));

        m_Name = UIKit.FitLine(UIKit.Text(Root, null, 10f, align: TextAlignment.TopLeft, name: "Name"), min: 7f);
        m_Name.Rect.Place(Anchor.TopLeft, new(146f, 12f), new(TextLeft, -5f));
        m_Tag = UIKit.FitLine(UIKit.Text(Root, null, 7f, UITheme.TextDim, TextAlignment.TopLeft, "Tag"), min: 6f);
        m_Tag.Rect.Place(Anchor.TopLeft, new(146f, 9f), new(TextLeft, -17f));
        m_Details = UIKit.Text(Root, null, 6f, align: TextAlignment.TopLeft, name: "Details");
        m_Details.Overflow = TextOverflow.Show;
        CoreTextFx.DropShadow(m_Name, s_Shadow);

        m_Damage = new WeaponStat(Root, "ui.core.weapon.damage", TextLeft);
        m_Rate   = new WeaponStat(Root, "ui.core.weapon.rate", TextLeft + StatSpacing);
        m_Energy = new WeaponStat(Root, "ui.core.weapon.energy", TextLeft + 2f * StatSpacing);
        Root.Active = false;
    }

    /// <summary>The card on which this one stands, while that is shown.</summary>
    public HudWeaponPrompt? Below { get; init; }

    /// <summary>How far up the screen the card reaches; 0 while it is not shown.</summary>
    public float Reach => Root.Active ? Root.AnchoredPosition.Y + Root.Height : 0f;

    /// <summary>Outside a run it goes at once.</summary>
    public override void SetMode(HudMode mode)
    {
        m_IsAllowed = mode == HudMode.Run;
        if (m_IsAllowed)
            return;

        m_Weapon = null;
        Root.Active = false;
    }

    /// <param name="weapon">None lets the card sink away.</param>
    /// <param name="current">None leaves nothing to compare with.</param>
    public void Show(WeaponDef? weapon, WeaponDef? current)
    {
        // Has to be worked out before the fields are overwritten. Repeated calls with the same
        // pair then end early instead of punching the card each time, while a new weapon in hand
        // does refresh the comparison.
        bool isShown = m_Weapon == weapon && m_Current == current;
        m_Weapon = m_IsAllowed ? weapon : null;
        m_Current = current;
        if (m_Weapon is null || isShown)
            return;

        // A card that is still fading out goes on from its present alpha; only a hidden one starts
        // at 0.
        if (!Root.Active)
            m_Group.Alpha = 0f;
        Root.Active = true;
        ShowTexts(m_Weapon);
        ShowStats(m_Weapon, current);
        CorePunch.On(Root).Punch(0.08f, 0.25f);
    }

    public override void Tick(float deltaTime)
    {
        m_Group.Alpha = Maths.MoveTowards(m_Group.Alpha, m_Weapon is null ? 0f : 1f, FadePerSecond * deltaTime);
        // Switched off only once it has faded out completely, in a seventh of a second from full
        // alpha.
        Root.Active = m_Group.Alpha > 0f;

        float risen = CoreTween.Evaluate(CoreEase.OutCubic, m_Group.Alpha);
        // Counted from the middle of the lower edge. On a desktop with a width of 640 that is 222
        // - 6 = 216, which leaves the margin at the right; elsewhere the card stays in the middle.
        float x = GamePlatform.IsDesktop ? MathF.Floor((m_Safe.Width - Width) / 2f) - Margin : 0f;
        // On a desktop the card rises from -12 to 6, elsewhere from -10 to 8.
        float y = (GamePlatform.IsDesktop ? Margin : 8f) - SlideHeight * (1f - risen);
        // Makes room in step with the lower card's fade: at a height of 54 this one is lifted by
        // 60, or by 30 at half alpha. Thus it glides down as the lower one goes.
        if (Below is { Root.Active: true } below)
            y += (below.Root.Height + Margin) * below.m_Group.Alpha;
        Root.AnchoredPosition = new Vector2(x, MathF.Round(y));
    }

    private void ShowTexts(WeaponDef weapon)
    {
        var color = RarityColors.Of(weapon.Rarity);
        CoreWidgets.SetWeaponIcon(m_Slot.Icon, weapon);
        m_Slot.Frame.Color = color;
        m_Name.Text = CoreText.Name(weapon);
        m_Name.Color = color;
        m_Tag.Text = WeaponText.Tag(weapon);
        m_Tag.Color = Color.Lerp(color, UITheme.TextDim, 0.4f);

        m_Details.Text = WeaponText.Details(weapon, "\n");
        // The details decide how tall the card is, so they must be written before they are
        // measured. Without any, the card keeps its basic height.
        float height = m_Details.Text.Length > 0 ? UIKit.HeightAt(m_Details, DetailsWidth) + 2f : 0f;
        m_Details.Rect.Place(Anchor.TopLeft, new(DetailsWidth, height), new(TextLeft, -26f));
        Root.Height = HeightWithoutDetails + height;
    }

    private void ShowStats(WeaponDef weapon, WeaponDef? current)
    {
        int damage = Maths.RoundToInt(weapon.Damage);
        // The text shows one projectile's damage and their number, but the arrow compares totals:
        // 8x3 against a single 20 is a gain of 4.
        m_Damage.Show(weapon.ProjectileCount > 1 ? $"{damage}x{weapon.ProjectileCount}" : $"{damage}", Total(weapon) - Total(current), least: 0.5f);
        m_Rate.Show(
            Loc.T("ui.core.weapon.rate_value", weapon.AttacksPerSecond.ToString("0.#", Loc.Culture)),
            weapon.AttacksPerSecond - current?.AttacksPerSecond, least: 0.05f);
        // A lower cost is the better one, so the colours are turned round while the arrow still
        // points the way the number went.
        m_Energy.Show(weapon.EnergyCost.ToString("0.#", Loc.Culture), weapon.EnergyCost - current?.EnergyCost, least: 0.25f, lessIsBetter: true);

        // A count below 1 is taken as one projectile. No weapon gives none, and the difference
        // with it is none as well, so no arrow appears.
        static float? Total(WeaponDef? weapon) => weapon?.Damage * Math.Max(1, weapon?.ProjectileCount ?? 1);
    }
}
