using System.Text;
using System.Text.RegularExpressions;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>A piece that was found in the run, what it gives, and a button that puts it on.</summary>
internal sealed partial class LootRow
{
    private const float SmallestHeight = 38f;
    private const float LargestHeight = 88f;
    private const float NameHeight = 12f;
    private const float TextLeft = 28f;
    private const float TextRight = 64f;
    private const string Separator = "  ·  ";

    // The item's story; and whose it is, which the button tells, with the names of its set's pieces.
    private const string FlavorTag = "<i>";
    private const string SmallPrintTag = "<size";

    private const string SetNameTag = "<b>";

    private readonly UIKit.Slot m_Slot;
    private readonly CanvasText m_Name;
    private readonly CanvasText m_Description;
    private readonly Button m_Equip;
    private ItemInstance m_Item = null!;

    public LootRow(UIRect list, Action<ItemInstance> onEquip)
    {
        Root = UIKit.Rect(list, "Loot");
        UIKit.Image(Root, "ui.panel_dark", Color.White.WithAlpha(0.55f), sliced: true, "Plate");
        m_Slot = CoreWidgets.RaritySlot(Root, 24f, null, Color.White);
        m_Name = UIKit.Text(Root, null, 10f, align: TextAlignment.Left, name: "Name");
        m_Description = UIKit.Text(Root, null, 8f, UITheme.TextDim, TextAlignment.TopLeft, "Desc");
        m_Equip = UIKit.Button(Root, null, () => onEquip(m_Item), ButtonStyle.Primary, 8f, "Equip");

        m_Slot.Root.Place(Anchor.Left, m_Slot.Root.Size, new(2f, 0f));
        m_Name.Rect.Stretch(Anchor.TopLeft, Anchor.TopRight, new Padding(TextLeft, TextRight, Top: 1f, Bottom: -1f - NameHeight));
        m_Description.Rect.Stretch(new Padding(TextLeft, TextRight, Top: NameHeight + 1f, Bottom: 1f));
        m_Equip.Rect.Place(Anchor.Right, new(60f, 20f), new(-2f, 0f));
        UIKit.FitLine(m_Name, min: 7f);
        UIKit.FitBlock(m_Description, min: 6f);
    }

    public UIRect Root { get; }

    /// <summary>Puts it on; none for what this hero cannot wear, or wears already.</summary>
    public Button? EquipButton => Root.Active && m_Equip.Interactable ? m_Equip : null;

    public void Show(ItemInstance item, LootFit fit)
    {
        m_Item = item;
        m_Name.Color = CoreWidgets.SetItem(m_Slot, item, fit.Definition);
        m_Name.Text = CoreText.Name(item, fit.Definition);
        m_Description.Text = Summarize(item, fit);
        ShowButton(fit);
        FitHeight();
    }

    /// <summary>What it is and how strong, then what it gives.</summary>
    private static string Summarize(ItemInstance item, LootFit fit)
    {
        string[] lines = (CoreRefs.Ask(CoreRefs.Inventory, inventory => inventory.Describe(item, false), "IInventoryService.Describe") ?? "")
            .Split('\n');
        string head = lines.ElementAtOrDefault(1) is { Length: > 0 } subtitle ? subtitle : CoreText.ItemTag(fit.Definition, item.Rarity);
        if (fit.Power > 0)
            head += Separator + Loc.T("ui.core.pause.power", fit.Power) + GainOf(fit);

        // Below the name, the subtitle and the line with the level. What stands apart there, such as the set, gets a line of its own.
        var text = new StringBuilder(head);
        string before = "\n";
        bool isAfterSet = false;
        foreach (string line in lines.Skip(3).Select(static line => line.Trim()))
        {
            // What a set gives to another class is no help in this run; its name says enough.
            if (isAfterSet && fit.IsForOther)
                continue;

            isAfterSet = fit.Definition is { IsSet: true } && line.StartsWith(SetNameTag, StringComparison.Ordinal);
            if (line.Length == 0)
                before = "\n";
            else if (!line.StartsWith(FlavorTag, StringComparison.Ordinal) && !line.StartsWith(SmallPrintTag, StringComparison.Ordinal))
            {
                text.Append(before).Append(line);
                before = Separator;
            }
        }

        return Stress().Replace(text.ToString(), "");
    }

    /// <summary>Letters as small as here keep their form only when they are neither bold nor scaled.</summary>
    [GeneratedRegex("</?(b|size)[^>]*>")]
    private static partial Regex Stress();

    private static string GainOf(LootFit fit) => fit.Gain switch
    {
        > 0 => " " + CoreText.Colorize($"(+{fit.Gain})", UITheme.Good),
        < 0 => " " + CoreText.Colorize($"({fit.Gain})", UITheme.Bad),
        _   => "",
    };

    private void ShowButton(LootFit fit)
    {
        var (key, color) = fit switch
        {
            { IsWorn: true }     => ("ui.core.pause.equipped", UITheme.Good),
            { IsForOther: true } => ("ui.core.pause.wrong_class", UITheme.TextDim),
            _                    => ("ui.core.pause.equip", UITheme.Text),
        };
        var label = UIKit.LabelOf(m_Equip)!;
        label.Text = Loc.T(key);
        label.Color = color;
        m_Equip.Interactable = fit is { IsWorn: false, IsForOther: false, Definition: not null };
    }

    private void FitHeight()
    {
        float width = Root.Parent!.Width - TextLeft - TextRight;
        float height = UIKit.HeightAt(m_Description, width) + NameHeight + 2f;
        UIKit.Layout(Root, prefH: Maths.Clamp(height, SmallestHeight, LargestHeight));
    }
}
