/*
 * Draws one weapon card for the bag: icon slot, name, a line of stats and a block of details. The
 * constructor makes the parts and fixes their places, and Show then rewrites them for whichever
 * weapon or empty slot it is given, so one card can be shown again and again. MarkActive works on
 * the finished stats line and therefore comes last.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;

namespace Veyldrift.UI;

/// <summary>One of the two weapons that the hero carries.</summary>
internal sealed class HandCard
{
    public const float Width = 192f;
    public const float Height = 60f;

    private const string Separator = "  ·  ";

    private readonly Image m_Frame;
    private readonly UIKit.Slot m_Slot;
    private readonly CanvasText m_Name;
    private readonly CanvasText m_Stats;
    private readonly CanvasText m_Details;

    public HandCard(UIRect panel, Vector2 place)
    {
        var card = UIKit.Panel(panel, "Hand", dark: true).Rect;
        m_Frame = UIKit.Frame(card, Color.White);
        m_Slot = CoreWidgets.RaritySlot(card, 32f, null, Color.White);
        m_Name = UIKit.Text(card, null, 10f, align: TextAlignment.Left, name: "Name");
        m_Stats = UIKit.Text(card, null, 7f, UITheme.TextDim, TextAlignment.Left, "Stats");
        m_Details = UIKit.Text(card, null, 7f, align: TextAlignment.TopLeft, name: "Details");

        card.Place(Anchor.TopLeft, new(Width, Height), place);
        m_Frame.Rect.Stretch(-1f);
        m_Slot.Root.Place(Anchor.TopLeft, m_Slot.Root.Size, new(6f, -6f));
        PlaceBand(m_Name, top: 3f, height: 12f);
        PlaceBand(m_Stats, top: 15f, height: 9f);
        // From 24 down by 35, this ends at 59 and keeps 1 free at the card's lower edge.
        PlaceBand(m_Details, top: 24f, height: Height - 25f);
        m_Details.LineSpacing = -12f;
        UIKit.FitLine(m_Name, min: 7f);
        UIKit.FitLine(m_Stats, min: 6f);
        UIKit.FitBlock(m_Details, min: 6f);
    }

    public void Show(WeaponDef? weapon, bool isActive)
    {
        CoreWidgets.SetWeaponIcon(m_Slot.Icon, weapon);
        CoreRiftBadge.Set(m_Slot, weapon);
        if (weapon is null)
        {
            m_Slot.Frame.Color = Color.Clear;
            m_Frame.Color = Color.White.WithAlpha(0.15f);
            m_Name.Text = Loc.T("ui.core.inv.empty_slot");
            m_Name.Color = UITheme.TextDim;
            // The card is reused, so what the last weapon left here has to be cleared.
            m_Stats.Text = m_Details.Text = "";
            return;
        }

        var color = RarityColors.Of(weapon.Rarity);
        m_Slot.Frame.Color = color;
        m_Frame.Color = isActive ? UITheme.Ember.WithAlpha(0.75f) : color.WithAlpha(0.3f);
        m_Name.Text = CoreText.Name(weapon);
        m_Name.Color = color;
        m_Stats.Text = StatsOf(weapon);
        m_Details.Text = WeaponText.Details(weapon, Separator);
        if (isActive)
            MarkActive();
    }

    private static string StatsOf(WeaponDef weapon)
    {
        // Damage 12.5 with three projectiles reads 12.5x3, and a single one gets no suffix; a rate
        // of 2 reads 2.0. The decimal sign follows Loc.Culture.
        string damage = weapon.Damage.ToString("0.#", Loc.Culture) + (weapon.ProjectileCount > 1 ? $"x{weapon.ProjectileCount}" : "");
        string rate = weapon.AttacksPerSecond.ToString("0.0#", Loc.Culture);
        return $"{WeaponText.Tag(weapon)} · {Loc.T("ui.core.inv.weapon_stats", damage, rate)}";
    }

    /// <summary>Where there is no room for the word, the frame alone says it.</summary>
    private void MarkActive()
    {
        string plain = m_Stats.Text;
        m_Stats.Text = $"{CoreText.Colorize(Loc.T("ui.core.inv.active"), UITheme.Ember)} · {plain}";
        // The band is 192 - 42 - 4 = 146 wide. At a scale of 1.2 a text of 125 needs 150, so the
        // plain line comes back; a scale below 1 counts as 1.
        if (m_Stats.NaturalWidth * MathF.Max(1f, TextScaler.Scale) > m_Stats.Rect.Width)
            m_Stats.Text = plain;
    }

    /// <summary>
    /// Bottom is negative because both anchors lie on the top edge: top 15 and height 9 give -24, a
    /// band from 15 to 24.
    /// </summary>
    private static void PlaceBand(CanvasText text, float top, float height) =>
        text.Rect.Stretch(Anchor.TopLeft, Anchor.TopRight, new Padding(Left: 42f, Right: 4f, Top: top, Bottom: -top - height));
}
