/*
 * Checks the rich text that describes an item: the full tooltip, the comparison with worn gear,
 * and what a hero of another class reads. Tests put items into one InventoryService through Add,
 * equip some of them for the knight, and compare the text once Plain has stripped its tags.
 * Colours are checked only in the comparison test, which therefore keeps the raw text.
 */
using System.Text.RegularExpressions;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed partial class ItemDescriberTests : ContentTest
{
    private readonly InventoryService m_Inventory;

    public ItemDescriberTests() => m_Inventory = new InventoryService();

    [Fact]
    public void ATooltipTellsAllThatAnItemGives()
    {
        // The roll "gone" has no line in the expected text and must not break it, while crit at
        // 0.04 reads as +4%.
        var helm = Add("vigil_helm", new AffixRoll("crit", 0.04f), new AffixRoll("gone", 9f));
        helm.Upgrade = 5;
        m_Inventory.Equip("knight", helm.Uid);

        Assert.Equal(
            """
            Vigil Helm +5
            Epic Set Helm
            Level 4   Power 64
            Ashen Knight only

            +17 Max Shield
            +4% Critical Chance

            Vigil of the Last Hearth (1/4)
              Vigil Helm
              Vigil Hauberk
              Vigil Gauntlets
              Vigil Sabatons
            2 pieces: +25 Shield
            3 pieces: When your shield breaks, holy fire throws enemies back and 40% of the shield returns. Once every 10 seconds.
            4 pieces: +5% damage reduction and a golden aura

            You are wearing this.
            """,
            Plain(m_Inventory.Describe(helm, includeCompareWithEquipped: true)));
        // For this id the expected name is just the id in capitalised words.
        Assert.Equal("Removed Hat\nCommon \nLevel 1   Power 12", Plain(m_Inventory.Describe(new() { DefId = "removed_hat" }, true)));
    }

    [Fact]
    public void AComparisonShowsGainsInGreenAndLossesInRed()
    {
        m_Inventory.Equip("knight", Add("hood", new AffixRoll("damage", 0.1f)).Uid);
        var cap = Add("leather_cap", new AffixRoll("damage", 0.04f), new AffixRoll("crit", 0.02f));
        string text = m_Inventory.Describe(cap, includeCompareWithEquipped: true);

        string[] lines = text[text.IndexOf("Compared", StringComparison.Ordinal)..].Split('\n')[1..];
        // The damage line is the cap's 4% less the hood's 10%, so -6%. Critical chance is on the
        // cap alone and counts in full.
        Assert.Equal(["+3 Max Health", "+1 Max Shield", "-6% Damage", "+2% Critical Chance", "Power +4"], lines.Select(Plain));
        Assert.Equal([true, true, false, true, true], lines.Select(line => line.Contains("6EDC78")));
    }

    [Fact]
    public void AFriendReadsWhatTheirOwnHeroWearsAndMayWear()
    {
        // The knight wears this hood, yet the ranger below must read that nothing is worn there.
        m_Inventory.Equip("knight", Add("hood", new AffixRoll("damage", 0.1f)).Uid);
        Assert.EndsWith(
            "You wear nothing there yet.", Plain(ItemDescriber.Body(m_Inventory, Add("leather_cap"), "ranger", compare: true)).Trim());

        var helm = Add("vigil_helm");
        Assert.Equal("Ashen Knight only", ItemDescriber.Uses(helm, "ranger").First());
        Assert.DoesNotContain("Ashen Knight only", ItemDescriber.Uses(helm, "knight"));
    }

    private static string Plain(string richText) => Tag().Replace(richText, "");

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tag();

    /// <summary>
    /// The level comes from the content row, so defId must exist there. Callers equip the returned
    /// instance by its Uid.
    /// </summary>
    private ItemInstance Add(string defId, params AffixRoll[] affixes)
    {
        var item = new ItemInstance { DefId = defId, Affixes = [.. affixes], ItemLevel = ContentDB.Items[defId].MinItemLevel };
        m_Inventory.Add(item);
        return item;
    }
}
