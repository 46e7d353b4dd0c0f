/*
 * Refreshes the alchemist's panel and handles the buying of flask upgrades. Refresh writes the
 * flask's values into both rows and refills the book from the content database. A press on a row's
 * button comes back to Buy, which tries the purchase, then either refuses or celebrates and marks
 * the panel dirty.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;

namespace Veyldrift.UI;

/// <summary>Makes the flask larger and stronger for good, and tells what all the potions do.</summary>
public sealed partial class AlchemistPanel : HubPanelBase
{
    private static readonly Color s_Brew = new(1f, 0.4f, 0.3f);

    protected override string TitleKey => "ui.hub.alchemist.title";

    protected override HubPanel PanelId => HubPanel.Alchemist;

    protected override bool RefreshOnCurrencyChange => true;

    protected override void Refresh()
    {
        int charges = 1 + FlaskUpgrade.Charges.Level;
        m_FlaskDesc.Text = Loc.T(
            charges == 1 ? "ui.hub.alchemist.flask_desc_one" : "ui.hub.alchemist.flask_desc", charges, PercentOf(FlaskUpgrade.HealAt(FlaskUpgrade.Strength)));
        m_Charges.Show(Loc.T("ui.hub.alchemist.charges_value", charges, 1 + FlaskUpgrade.Charges.MaxLevel));
        m_Potency.Show(Loc.T("ui.hub.alchemist.potency_value", PercentOf(FlaskUpgrade.Strength)));

        m_Potions.Begin();
        // Sorted by rarity, then by id in ordinal order, so that potions of one rarity keep the
        // same order in every language.
        foreach (var potion in ContentDB.Potions.All.OrderBy(static potion => potion.Rarity).ThenBy(static potion => potion.Id, StringComparer.Ordinal))
            m_Potions.Next().Show(potion);
        m_Potions.End();
        m_NoPotions.Rect.Active = m_Potions.Count == 0;
    }

    private static int PercentOf(float share) => Maths.RoundToInt(100f * share);

    private void Buy(FlaskRow row, string praiseKey, Color color)
    {
        // No price means that there is no further step, so the press passes without a message.
        if (row.Upgrade.Price is null)
            return;

        if (!row.Upgrade.TryBuy())
        {
            Deny(row.Button, Loc.T("ui.hub.not_enough_gold"));
            return;
        }

        // LastPip may only be asked for after a successful purchase: at potency level 0 its index
        // would be -1.
        Celebrate(row.LastPip, Loc.T(praiseKey), color, sparks: 22);
        Cue.UiSound("sfx.ui_upgrade");
        Cue.UiSound("sfx.drink");
        Burst.EmitAt(m_Flask.Rect, s_Brew, 26, speed: 120f, gravity: -120f);
        CorePunch.On(m_Flask).Punch(0.3f, HubUI.PunchSeconds);
        MarkDirty();
    }
}
