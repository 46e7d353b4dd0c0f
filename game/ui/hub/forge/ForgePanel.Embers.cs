/*
 * Trades ten embers of one boss for a legendary item. The embers are counters in the profile, one
 * for each boss, and the rows show how many there are. The way leads from ChooseLegend through
 * AskToForge to Forge, and a refusal at the question returns to the choice. ChooseLegend and Forge
 * both check the counter, since two dialogs lie between them, and Forge alone takes the embers.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.UI;

// The embers of a lord of the later acts become a legendary item.
public sealed partial class ForgePanel
{
    private const int Price = 10;
    /// <summary>
    /// Bosses of act 5 and beyond have a row; those of act 4 do not.
    /// </summary>
    private const int LastActWithoutEmbers = 4;
    private const int MostChoices = 24;

    /// <summary>
    /// The profile keeps the count under this key, so a changed prefix or boss id would leave
    /// embers already gathered out of reach.
    /// </summary>
    private static string CounterOf(BossDef boss) => "embershard." + boss.Id;

    private void ShowEmbers()
    {
        m_EmberRows.Begin();
        foreach (var boss in ContentDB.Bosses.All.Where(static boss => !boss.IsMiniBoss && LootRoller.BossAct(boss) > LastActWithoutEmbers))
            m_EmberRows.Next().Show(boss);
        m_EmberRows.End();
        m_EmbersEmpty.Rect.Active = m_EmberRows.Count == 0;
    }

    /// <summary>
    /// On the way back from the question, read carries the index of the legend that was just looked
    /// at. It is null when the choice is first opened.
    /// </summary>
    private void ChooseLegend(EmberRow row, int? read = null)
    {
        var boss = row.Boss;
        if (Profile.Data.Counter(CounterOf(boss)) < Price)
        {
            Deny(row.Forge.Rect, Loc.T("ui.hub.forge.ember_need", Price));
            return;
        }

        var legends = LegendsOf(boss, m_ClassId);
        if (legends.Count == 0)
        {
            HubUI.Error(Loc.T("ui.hub.forge.ember_none"));
            return;
        }

        // The choices are made in the order of legends, so the index that comes back points into
        // that same list.
        Overlay.ShowChoices(
            Loc.T("ui.hub.forge.ember_pick", CoreText.Name(boss)), Loc.T("ui.hub.forge.ember_pick_body", Price),
            [.. legends.Select(static item => new HubChoice(
                CoreText.Name(item), KindOf(item), ItemDescriber.Icon(item, item.Id),
                Color: item.IsSet ? RarityColors.Set : RarityColors.Of(Rarity.Legendary)))],
            index => AskToForge(row, boss, legends[index], onNo: () => ChooseLegend(row, index)), read: read);
    }

    /// <summary>The embers of many victories: the player reads what they become before they are gone.</summary>
    private void AskToForge(EmberRow row, BossDef boss, ItemDef legend, Action onNo)
    {
        // Power may be null. OfType drops it, so that no empty paragraph is left in the text.
        string?[] parts = [KindOf(legend), ItemDescriber.Power(legend), Loc.T("ui.hub.forge.ember_need", Price)];
        Overlay.ShowConfirm(
            CoreText.Name(legend), string.Join("\n\n", parts.OfType<string>()), Loc.T("ui.hub.forge.ember_btn"),
            onConfirm: () => Forge(row, boss, legend), onCancel: onNo);
    }

    /// <summary>The lord's own items, else unique legends, else any that can drop.</summary>
    private static List<ItemDef> LegendsOf(BossDef boss, string classId)
    {
        // Exclusive items and those that do not fit the class are out for all three steps below. A
        // later step runs only if the one before found nothing, and the results are not mixed.
        var fitting = ContentDB.Items.All.Where(item => !item.IsExclusive && LootRoller.FitsClass(item, classId)).ToList();
        var legends = fitting.FindAll(item => item.Rarity != Rarity.Mythic && LootRoller.IsBossLinked(item, boss.Id));
        // An item whose UniqueKey is null or empty fails the length pattern, as does one with a
        // drop weight of 0.
        if (legends.Count == 0)
            legends = fitting.FindAll(static item => item is { Rarity: Rarity.Legendary, DropWeight: > 0f, IsSet: false, UniqueKey.Length: > 0 });
        if (legends.Count == 0)
        {
            // Set items join only in this last step, and only if the class has unlocked them.
            bool withSets = LootRoller.ClassUnlockedSets(classId);
            legends = fitting.FindAll(item => item is { Rarity: Rarity.Legendary, DropWeight: > 0f } && (withSets || !item.IsSet));
        }

        // Cuts the list at 24 and keeps the order of the content.
        return [.. legends.Take(MostChoices)];
    }

    private static string KindOf(ItemDef item) => string.IsNullOrEmpty(item.ClassId)
        ? HubFormat.SlotName(item.Slot)
        : $"{HubFormat.SlotName(item.Slot)}  ·  {CoreText.Name(ContentDB.Classes.Get(item.ClassId))}";

    /// <summary>The embers are gone only when the item is there.</summary>
    private void Forge(EmberRow row, BossDef boss, ItemDef legend)
    {
        // Checked again because the count may have changed while the dialogs were open.
        if (Profile.Data.Counter(CounterOf(boss)) < Price)
        {
            Deny(row.Forge.Rect);
            return;
        }

        // Held until the method returns, so the grant, the payment and the save all happen within
        // it.
        using var turn = ActForOpener();
        // Missing rewards give null, which counts as a refusal like false, and the embers stay.
        if (CoreRefs.Rewards?.GrantItem(legend, m_ClassId, Rarity.Legendary, LootRoller.BossItemLevel(boss), "ember_forge") != true)
        {
            HubUI.Error(Loc.T("ui.hub.forge.ember_none"));
            return;
        }

        // Takes the price and leaves the rest: 13 embers become 3. The save follows, so that it
        // includes the payment.
        Profile.Data.AddCounter(CounterOf(boss), -Price);
        Profile.SaveNow();
        Cue.UiSound("sfx.legendary_drop");
        Burst.EmitAt(row.Root, RarityColors.Of(Rarity.Legendary), 40, speed: 160f, gravity: -240f);
        Cue.Haptic(0.5f, 0.1f);
        HubUI.ShowRewards(Loc.T("ui.hub.forge.ember_done"), [RewardDef.Item(legend.Id) with { MinRarity = Rarity.Legendary }]);
        MarkDirty();
    }

    private sealed class EmberRow
    {
        private static readonly Color s_Unmet = new(0.2f, 0.18f, 0.22f);

        private readonly Image m_Portrait;
        private readonly CanvasText m_Name;
        private readonly UIKit.Bar m_Bar;

        public EmberRow(UIRect parent, Action<EmberRow> forge)
        {
            Root = UIKit.Rect(parent, "Embers");
            UIKit.Layout(Root, prefH: 26f, flexW: 1f);
            m_Portrait = CoreWidgets.SpriteImage(Root, null, Color.White, "Portrait");
            m_Portrait.Rect.Place(new(0f, 0.5f), new(22f, 22f), new(1f, 0f));
            m_Name = UIKit.FitLine(HubUI.Line(Root, "", 8f, name: "Name"), min: 6f)!;
            m_Name.Rect.Stretch(new(0f, 0.5f), Vector2.One, new Padding(26f, 46f, 0f, 0f));
            m_Bar = UIKit.CreateBar(Root, UITheme.Ember, withTrail: false, withLabel: true);
            m_Bar.Root.Stretch(Vector2.Zero, new(1f, 0.5f), new Padding(26f, 46f, Top: 2f, Bottom: 3f));
            UIKit.FitSlice(m_Bar.Background, new(64f, 8f));
            Forge = UIKit.LocButton(Root, "ui.hub.forge.ember_btn", () => forge(this), ButtonStyle.Gold, 8f, "Forge");
            Forge.Rect.Place(new(1f, 0.5f), new(42f, 20f), new(-1f, 0f));
        }

        public UIRect Root { get; }

        public Button Forge { get; }

        public BossDef Boss { get; private set; } = null!;

        /// <summary>
        /// Sets the whole look from the boss and its counter, so a row can be given another boss at
        /// any time.
        /// </summary>
        public void Show(BossDef boss)
        {
            Boss = boss;
            long embers = Profile.Data.Counter(CounterOf(boss));
            // Kills count as well, so the name stays readable after the last embers are spent,
            // though the portrait goes dark again.
            bool isMet = embers > 0 || HubBestiaryTracker.BossKills(boss.Id) > 0;
            CoreWidgets.SetIcon(m_Portrait, CoreSprites.Character(boss.SpriteSet));
            m_Portrait.Color = embers > 0 ? Color.White : s_Unmet;
            m_Name.Text = isMet ? CoreText.Name(boss) : Loc.T("ui.hub.unknown");
            // Without the cast this would be a whole-number division, and 4 of 10 embers would
            // give 0 instead of 0.4.
            m_Bar.Set((float)embers / Price, instant: true);
            m_Bar.Label!.Text = $"{Loc.Num(embers)}/{Price}";
            HubUI.SetEnabled(Forge, embers >= Price);
            // The button pulses just when it can be pressed, from 10 embers up.
            HubPulse.On(Forge, speed: 3f, minAlpha: 0.6f).Set(embers >= Price, UIKit.StyleTint(ButtonStyle.Gold));
        }
    }
}
