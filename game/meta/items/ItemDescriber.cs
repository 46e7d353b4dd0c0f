using System.Text;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Gfx;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Meta;

/// <summary>What the player reads about a piece of gear, as rich text.</summary>
public static partial class ItemDescriber
{
    private const int MostUses = 5;

    private static readonly Color s_UniqueColor = RarityColors.Of(Rarity.Legendary);

    /// <summary>The whole tooltip. An item whose row is gone still shows what was rolled on it.</summary>
    /// <param name="inventory">Keeps the worn gear that counts for sets and the comparison.</param>
    /// <param name="classId">The hero for whom it is read.</param>
    public static string Describe(IInventoryService? inventory, ItemInstance? item, string? classId, bool compare) =>
        item is null ? "" : $"{Head(item, classId)}\n\n{Body(inventory, item, classId, compare)}".TrimEnd('\n');

    /// <summary>Name, kind, level and power.</summary>
    /// <inheritdoc cref="Describe"/>
    public static string Head(ItemInstance item, string? classId)
    {
        var text = new StringBuilder();
        AppendHead(text, item, ContentDB.Items.Get(item.DefId), classId);
        return text.ToString().TrimEnd('\n');
    }

    /// <summary>What the item does.</summary>
    /// <inheritdoc cref="Describe"/>
    public static string Body(IInventoryService? inventory, ItemInstance item, string? classId, bool compare)
    {
        var def = ContentDB.Items.Get(item.DefId);
        var text = new StringBuilder();
        AppendMods(text, item, def);
        if (def is not null)
        {
            AppendStory(text, inventory, def, classId);
            if (inventory is not null && compare)
                AppendComparison(text, inventory, item, def, classId);
        }

        return text.ToString().Trim('\n');
    }

    /// <summary>What it gives, in few words, and first of all if the hero of that class cannot wear it.</summary>
    public static IEnumerable<string> Uses(ItemInstance item, string? classId)
    {
        var def = ContentDB.Items.Get(item.DefId);
        List<StatMod> mods = [];
        ItemMath.AppendMods(item, def, mods);

        // Some gear has by nature what was also rolled on it.
        var uses = mods.GroupBy(static mod => (mod.Stat, mod.Op))
            .Select(static same => MetaText.FormatMod(new StatMod(same.Key.Stat, same.Sum(static mod => mod.Value), same.Key.Op)));
        if (def is not null && Power(def) is { } power)
            uses = uses.Prepend(power);
        if (def is not null && def.ClassId != classId && OnlyWearer(def) is { } wearer)
            uses = uses.Prepend(wearer);
        return uses.Take(MostUses);
    }

    /// <summary>"Epic Helm", "Epic Set Helm", "Rift Helm".</summary>
    public static string Subtitle(ItemDef? def, Rarity rarity, string slotName) => Loc.T(def switch
    {
        { IsSet: true } => "ui.meta.item.subtitle_set",
        { IsExclusive: true } => "ui.meta.item.subtitle_rift",
        _ => "ui.meta.item.subtitle",
    }, MetaText.RarityName(rarity), slotName);

    public static Sprite Icon(ItemDef? def, string? defId)
    {
        string usualKey = "icon.item." + (def?.Id ?? defId);
        var icon = Art.TrySprite(def?.IconKey);
        if (!icon.Exists())
            icon = Art.TrySprite(usualKey);
        return icon.Exists() ? icon : Art.Sprite(def is { IconKey.Length: > 0 } ? def.IconKey : usualKey);
    }

    /// <summary>What only this item does; none if it is like any other.</summary>
    public static string? Power(ItemDef def) => string.IsNullOrEmpty(def.UniqueKey) ? null : Loc.TOr(EffectKeys.DescKey(def.UniqueKey), null);

    private static void AppendHead(StringBuilder text, ItemInstance item, ItemDef? def, string? classId)
    {
        string name = def is null ? MetaText.Humanize(item.DefId) : MetaText.Name(def);
        string title = item.Upgrade > 0 ? $"{name} +{item.Upgrade}" : name;
        string color = def is { IsSet: true } ? RarityColors.Set.ToHex() : MetaText.RarityHex(item.Rarity);
        text.Append("<b>").Append(MetaText.Colored(title, color)).Append("</b>\n");

        SmallLine(text, Subtitle(def, item.Rarity, def is null ? "" : MetaText.SlotName(def.Slot)), MetaColors.Dim);
        SmallLine(text,
            $"{Loc.T("ui.meta.item.level", item.ItemLevel)}   {Loc.T("ui.meta.item.power", ItemMath.Power(item, def))}", MetaColors.Dim);
        if (def is not null && OnlyWearer(def) is { } wearer)
            SmallLine(text, wearer, def.ClassId == classId ? MetaColors.Dim : MetaColors.Bad);
    }

    /// <summary>"Ashen Knight only"; none for what every hero can wear.</summary>
    private static string? OnlyWearer(ItemDef def) => string.IsNullOrEmpty(def.ClassId) ? null : Loc.T(
        "ui.meta.item.class_only", ContentDB.Classes.TryGet(def.ClassId, out var row) ? MetaText.Name(row) : MetaText.Humanize(def.ClassId));

    /// <summary>What the item gives by nature, then what was rolled on it.</summary>
    private static void AppendMods(StringBuilder text, ItemInstance item, ItemDef? def)
    {
        List<StatMod> mods = [];
        ItemMath.AppendMods(item, def, mods);
        int byNature = def?.Implicit.Count ?? 0;
        if (byNature > 0 || item.Affixes.Count > 0)
            text.Append('\n');
        for (int i = 0; i < mods.Count; i++)
            Line(text, ModLine(mods[i]), i < byNature ? MetaColors.Text : MetaColors.Affix);
    }

    /// <summary>The unique power, the set, and the flavour.</summary>
    private static void AppendStory(StringBuilder text, IInventoryService? inventory, ItemDef def, string? classId)
    {
        string? desc = Loc.TOr(def.DescKey, null);
        string? power = Power(def);
        if (!string.IsNullOrEmpty(def.UniqueKey))
        {
            text.Append('\n');
            string label = $"<b>{Loc.T("ui.meta.item.unique")}</b>";
            Line(text, Loc.T("ui.core.sentences", label, power ?? desc ?? Loc.T("ui.meta.item.unique_fallback")), s_UniqueColor);
        }

        if (ContentDB.Sets.TryGet(def.SetId, out var set))
            AppendSet(text, inventory, def, set, classId);

        // Where the effect tells the power, the item's own description is left to tell its story.
        string? flavor = Loc.TOr(def.FlavorKey, null) ?? (power is null ? null : desc);
        if (!string.IsNullOrEmpty(flavor))
            text.Append('\n').Append("<i>").Append(MetaText.Colored(flavor, MetaColors.Dim.ToHex())).Append("</i>\n");
    }

    private static string ModLine(StatMod mod)
    {
        string line = MetaText.FormatMod(mod);
        if (mod.Value <= 0f || !StatRules.HasPositiveCap(mod.Stat))
            return line;

        string cap = MetaText.FormatValue(mod.Stat, ModOp.Flat, StatRules.PositiveCap(mod.Stat), signed: true);
        return $"{line} {Loc.T("ui.meta.stat.cap", cap)}";
    }

    private static void Line(StringBuilder text, string words, Color color) =>
        text.Append(MetaText.Colored(words, color.ToHex())).Append('\n');

    private static void SmallLine(StringBuilder text, string words, Color color) =>
        text.Append("<size=85%>").Append(MetaText.Colored(words, color.ToHex())).Append("</size>\n");
}
