/*
 * Shows the hero, the worn gear and the stats that result. ShowWorn reads each slot, adds up the
 * gear power, lists active sets and hands one freshly built stat sheet to every StatLine. A
 * StatLine remembers its last value, so Show can detect a change and start a light that Tick then
 * fades. A press on a worn piece selects it, while an empty place filters the bag instead.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Player;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.UI;

// The hero, the gear on them, and what it makes of them.
public sealed partial class InventoryPanel
{
    /// <summary>
    /// The text block for sets is only 18 high, so more lines need more room in BuildWorn.
    /// </summary>
    private const int ShownSets = 2;
    /// <summary>
    /// Stands in as the size of a set that lists no pieces.
    /// </summary>
    private const int PiecesOfASet = 5;

    private static readonly Color s_Glow = new(1f, 0.6f, 0.3f, 0.16f);

    /// <summary>
    /// Read in pairs, two stats to a row. BuildStats makes one line per entry, so the order here is
    /// the order on screen.
    /// </summary>
    private static readonly StatType[] s_ShownStats =
    [
        StatType.MaxHealth,       StatType.MaxShield,
        StatType.Damage,          StatType.CritChance,
        StatType.CritDamage,      StatType.AttackSpeed,
        StatType.MoveSpeed,       StatType.MaxEnergy,
        StatType.DamageReduction, StatType.DodgeChance,
        StatType.SkillDamage,     StatType.CooldownReduction,
        StatType.Lifesteal,       StatType.MagicFind,
    ];

    private void ShowWorn()
    {
        var hero = ContentDB.Classes.Get(m_ClassId);
        m_Hero.PlayHero(m_ClassId);
        // Takes the hero's color but the faint alpha of s_Glow. A missing hero or a color with
        // zero alpha falls back to s_Glow itself.
        m_HeroGlow.Set(active: true, hero is { Color.A: > 0f } ? hero.Color.WithAlpha(s_Glow.A) : s_Glow);

        var inventory = CoreRefs.Inventory;
        int power = 0;
        foreach (var place in m_WornPlaces)
        {
            var item = inventory?.Equipped(m_ClassId, place.Slot);
            place.Show(item, isSelected: item is not null && item.Uid == m_Selected?.Uid);
            // Without an inventory each place adds 0, so the total still shows.
            power += inventory?.ItemPower(item) ?? 0;
        }

        m_GearPower.Text = Loc.T("ui.hub.inventory.gear_power", Loc.Num(power));
        m_Sets.Text = string.Join('\n', (inventory?.ActiveSets(m_ClassId) ?? []).Take(ShownSets).Select(
            static it => Loc.T("ui.hub.inventory.set_line", CoreText.Name(it.Set), it.PiecesEquipped, SizeOf(it.Set))));

        var stats = PlayerLoadout.BuildStats(m_ClassId, hero);
        foreach (var stat in m_Stats)
            stat.Show(stats);
    }

    private static int SizeOf(SetDef set) => set.PieceIds.Count > 0 ? set.PieceIds.Count : PiecesOfASet;

    /// <summary>
    /// Falls back to the first place for a slot without a cell, so effects have somewhere to play.
    /// The list must not be empty.
    /// </summary>
    private WornPlace PlaceOf(GearSlot slot) => m_WornPlaces.Find(place => place.Slot == slot) ?? m_WornPlaces[0];

    /// <summary>An empty place shows what in the bag would fit there.</summary>
    private void ChooseWorn(WornPlace place)
    {
        if (place.Cell.Item is { } item)
        {
            Select(item);
            return;
        }

        s_Filter = place.Slot;
        HubShake.On(place.Cell.Root).Shake(amplitude: 2f, duration: 0.15f);
        HubUI.ScrollToTop(m_BagScroll);
        MarkDirty();
    }

    /// <summary>Where a piece of gear is worn, with its outline while nothing is.</summary>
    private sealed class WornPlace(GearSlot slot, HubItemCell cell, CanvasText label)
    {
        public GearSlot Slot { get; } = slot;

        public HubItemCell Cell { get; } = cell;

        public void Show(ItemInstance? item, bool isSelected)
        {
            // Bind comes first, so that the tint and the outline set below are what the icon ends
            // up with.
            Cell.Bind(item, null, null, isSelected);
            label.Text = HubFormat.SlotName(Slot);
            label.Color = item is null ? UITheme.TextDim : UITheme.Text;
            Cell.Icon.Color = Color.White.WithAlpha(item is null ? 0.9f : 1f);
            if (item is null)
                CoreWidgets.SetIcon(Cell.Icon, CoreSprites.Try(OutlineOf(Slot)));
        }

        /// <summary>
        /// The switch binds tighter than the plus, so its number is joined to the name: a ring
        /// gives "ui.eta.blank_equipment_icons_2". The helm takes the last case.
        /// </summary>
        private static string OutlineOf(GearSlot slot) => "ui.eta.blank_equipment_icons_" + slot switch
        {
            GearSlot.Armor  => 0,
            GearSlot.Amulet => 1,
            GearSlot.Ring   => 2,
            GearSlot.Boots  => 3,
            GearSlot.Gloves => 4,
            _               => 5,
        };
    }

    /// <summary>A stat of the hero, which lights up for a moment when gear has changed it.</summary>
    private sealed class StatLine(StatType stat, CanvasText name, CanvasText value)
    {
        private const float LightSeconds = 1.2f;
        /// <summary>
        /// Differences up to this size count as rounding and do not light the line.
        /// </summary>
        private const float SmallestChange = 0.0001f;

        private Countdown m_Light;
        private Color m_LightColor;
        /// <summary>
        /// Null until a value has been shown, which keeps the first one from lighting up.
        /// </summary>
        private float? m_Shown;

        /// <summary>What it shows next is no change.</summary>
        public void Forget() => m_Shown = null;

        public void Show(StatSheet stats)
        {
            float now = stats.Get(stat);
            if (m_Shown is { } before && MathF.Abs(now - before) > SmallestChange)
            {
                // A higher value counts as good for every stat listed. Going from 100 to 112
                // lights in the good color, and back again in the bad one.
                m_LightColor = now > before ? UITheme.Good : UITheme.Bad;
                m_Light.Start(LightSeconds);
                CorePunch.On(value).Punch(0.25f, HubUI.PunchSeconds);
            }

            // Stored even when the change was too small to light, so the next comparison is with
            // the value on screen.
            m_Shown = now;
            name.Text = HubFormat.StatNameShort(stat);
            value.Text = HubFormat.StatValue(stat, now);
        }

        public void Tick(float deltaTime)
        {
            if (m_Light.IsOver)
                return;

            m_Light.Tick(deltaTime);
            // Set after the countdown has moved on, so the tick that ends it still writes a color.
            // Later ticks return early and leave the text alone.
            value.Color = Color.Lerp(m_LightColor, UITheme.Text, m_Light.Progress);
        }
    }
}
