/*
 * Shows what the next upgrade of an item gives, costs and risks, and carries it out. StartUpgrade
 * checks the conditions, stores the item in m_Struck and starts the hammer; OnBlow answers the
 * blows, and the last one leads to FinishUpgrade, where TryUpgrade settles the result. Nothing is
 * reserved at the start, so the upgrade can still be refused at the end. m_Item is the choice on
 * display and may change during the swing, while m_Struck is what gets upgraded.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.UI;

// The next upgrade of what lies on the anvil.
public sealed partial class ForgePanel
{
    private const int ShownMods = 6;
    /// <summary>
    /// A float chance that falls a hair short of 1 still counts as certain: 0.9995 does, 0.99 does
    /// not.
    /// </summary>
    private const float Certain = 0.999f;
    private const float Likely = 0.6f;

    private static readonly Color s_Spark = new(1f, 0.7f, 0.3f);
    private static readonly Color s_Soot = new(0.45f, 0.4f, 0.4f);

    // What the hammer is at work on, whatever happens to the choice meanwhile.
    private ItemInstance? m_Struck;

    private void ShowAnvil()
    {
        // Set before the return below, so that an empty anvil also gets its text and hides the
        // rest.
        m_NothingOnAnvil.Rect.Active = m_Item is null;
        m_OnAnvil.Active = m_Slot.Root.Active = m_Item is not null;
        if (m_Item is not { } item || CoreRefs.Inventory is not { } inventory)
            return;

        // Until the last blow it shows the old level.
        if (m_Hammer.IsResting)
            m_Slot.Bind(item, inventory, m_ClassId, isSelected: false);

        bool canUpgrade = ItemMath.CanUpgrade(item);
        var def = inventory.DefOf(item);
        m_Name.Text = def is null ? HubFormat.RarityName(item.Rarity) : CoreText.Name(def);
        m_Name.Color = CoreText.ItemColor(def, item.Rarity);
        m_Levels.Text = canUpgrade ? $"+{item.Upgrade}  »  +{item.Upgrade + 1}" : Loc.T("ui.hub.forge.maxed", item.Upgrade);
        m_Levels.Color = canUpgrade ? UITheme.Text : UITheme.Gold;
        // The number of implicit mods marks where the bright lines end: with 2 of them, index 0
        // and 1 are bright. Without a definition none are.
        ShowMods(inventory.ItemMods(item), byNature: def?.Implicit.Count ?? 0, canUpgrade);
        ShowChance(item, inventory.UpgradeSuccessChance(item), canUpgrade);

        int gold = inventory.UpgradeCost(item, out int shards).Amount;
        m_Prices.Active = canUpgrade;
        ShowPrice(m_GoldPrice, CurrencyType.Gold, gold);
        ShowPrice(m_ShardPrice, CurrencyType.Shards, shards);
        // An upgrade that takes no shards hides their icon and price instead of showing a 0.
        m_ShardIcon.Rect.Active = m_ShardPrice.Rect.Active = shards > 0;
        HubUI.SetLabel(m_Upgrade, Loc.T(canUpgrade ? "ui.hub.forge.upgrade_btn" : "ui.hub.forge.max_btn"));
        // The button stays off while the hammer swings, even if a refresh comes in between.
        HubUI.SetEnabled(m_Upgrade, canUpgrade && m_Hammer.IsResting);
    }

    /// <summary>As the bag writes them. The hammer betters only what the item gives by nature, which stands first and bright.</summary>
    private void ShowMods(List<Stats.StatMod> mods, int byNature, bool canUpgrade)
    {
        var lines = mods.Select((mod, index) => index < byNature ? UIKit.Colorize(MetaText.FormatMod(mod), UITheme.Text) : MetaText.FormatMod(mod));
        // The dots take a line of their own: 8 mods become 5 lines and "…", while exactly 6 are
        // written in full.
        if (mods.Count > ShownMods)
            lines = lines.Take(ShownMods - 1).Append("…");
        // Added after the cut, so a long list cannot push it out.
        if (canUpgrade)
            lines = lines.Append(UIKit.Colorize(Loc.T("ui.hub.forge.next_bonus"), UITheme.Good));
        m_Mods.Text = string.Join('\n', lines);
    }

    private void ShowChance(ItemInstance item, float chance, bool canUpgrade)
    {
        // Failures are counted per item, by its Uid, and are mentioned only while an upgrade is
        // possible and not certain.
        long failures = Profile.Data.Counter(ItemMath.PityKey(item.Uid));
        m_Chance.Text = canUpgrade ? Loc.T("ui.hub.forge.chance", Maths.RoundToInt(100f * chance)) : Loc.T("ui.hub.forge.max_hint");
        // At the highest level the text is gold whatever the chance. Below it 0.999 and up is
        // good, 0.6 and up is gold, and 0.59 is bad.
        m_Chance.Color = canUpgrade && chance >= Certain ? UITheme.Good : !canUpgrade || chance >= Likely ? UITheme.Gold : UITheme.Bad;
        m_Risk.Text = !canUpgrade ? ""
            : chance >= Certain ? Loc.T("ui.hub.forge.safe")
            : failures < 1 ? Loc.T("ui.hub.forge.risk")
            : Loc.T("ui.hub.forge.pity", failures);
    }

    private static void ShowPrice(CanvasText text, CurrencyType currency, int price)
    {
        text.Text = Loc.Num(price);
        text.Color = Profile.CanAfford(CurrencyIds.Of(currency), price) ? UITheme.Text : UITheme.Bad;
    }

    private void StartUpgrade()
    {
        // The hammer is asked as well as the button, because a second Start would begin the three
        // blows anew and m_Struck would change in mid-swing.
        if (m_Item is not { } item || CoreRefs.Inventory is not { } inventory || !m_Hammer.IsResting)
            return;

        if (!ItemMath.CanUpgrade(item))
        {
            Deny(m_Upgrade.Rect);
            return;
        }

        var gold = inventory.UpgradeCost(item, out int shards);
        if (!HubUI.CanAfford(gold) || !HubUI.CanAfford(new(CurrencyType.Shards, shards)))
        {
            Deny(m_Upgrade.Rect, Loc.T("ui.hub.forge.no_materials"));
            return;
        }

        // Must be set before the last blow falls, since FinishUpgrade reads it and not m_Item.
        m_Struck = item;
        m_Hammer.Start();
        HubUI.SetEnabled(m_Upgrade, false);
    }

    private void OnBlow(bool isLast)
    {
        Burst.EmitAt(m_Slot.Root, s_Spark, isLast ? 10 : 6, speed: isLast ? 120f : 80f, gravity: -320f);
        CorePunch.On(m_Anvil).Punch(isLast ? 0.12f : 0.06f, HubUI.PunchSeconds);
        if (isLast)
            FinishUpgrade();
        else
            Cue.UiSound("sfx.hit_armor");
    }

    /// <summary>The one moment in which anything is paid.</summary>
    private void FinishUpgrade()
    {
        var inventory = CoreRefs.Inventory;
        // The return value tells whether the attempt took place, and isBetter whether it
        // succeeded. A missing inventory gives null, which is not true either, and so ends in the
        // same refusal.
        if (m_Struck is not { } item || inventory?.TryUpgrade(item, out bool isBetter) != true)
        {
            Deny(m_Slot.Root, Loc.T("ui.hub.forge.no_materials"));
            return;
        }

        // Bound here because ShowAnvil leaves the slot alone until the hammer rests, and at the
        // last blow it has yet to swing back.
        m_Slot.Bind(item, inventory, m_ClassId, isSelected: false);
        if (isBetter)
            CelebrateUpgrade(item, CoreText.ItemColor(inventory.DefOf(item), item.Rarity));
        else
            ShowFailure();
    }

    private void CelebrateUpgrade(ItemInstance item, Color color)
    {
        Burst.EmitAt(m_Slot.Root, UITheme.Gold, 36, speed: 170f, gravity: -240f);
        Burst.EmitAt(m_Slot.Root, color, 18, speed: 110f, gravity: -240f);
        // Runs after the upgrade, so the level is the new one: from +3 to +4 it reads "+4!".
        Floaters.ShowAt(m_Slot.Root, $"+{item.Upgrade}!", UITheme.Gold, size: 22f, rise: 36f);
        CorePunch.On(m_Slot.Root).Punch(0.4f, HubUI.PunchSeconds);
        CorePunch.On(m_Levels).Punch(0.3f, HubUI.PunchSeconds);
        Cue.Haptic(0.35f, 0.06f);
    }

    private void ShowFailure()
    {
        Burst.EmitAt(m_Slot.Root, s_Soot, 14, speed: 70f, gravity: -160f);
        Floaters.ShowAt(m_Slot.Root, Loc.T("ui.hub.forge.failed"), UITheme.Bad, size: 16f, rise: 24f);
        HubShake.On(m_Slot.Root).Shake(amplitude: 4f, duration: 0.35f);
        Cue.Haptic(0.6f, 0.12f);
    }
}
