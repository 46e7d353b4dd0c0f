/*
 * Plays the inventory panel through clicks and pad presses and checks the bag, the purse and
 * InventoryPanel.SharedSelection afterwards. That static selection holds the Uid of the chosen
 * piece, or 0 for none, and is set before opening where a test needs a certain piece chosen.
 * Pieces come from Give, and ContentDBRow finds one by its traits where no particular id matters.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class InventoryPanelTests : HubPanelTest
{
    /// <summary>
    /// Each row holds id, rarity, upgrade and whether a question is expected. A rare hood at +4
    /// goes at once, while a common one at +5 is asked about; epic, set and unique pieces are asked
    /// about even without an upgrade.
    /// </summary>
    public static TheoryData<string, Rarity, int, bool> Salvaged => new()
    {
        { "hood", Rarity.Rare, 4, false },
        { "hood", Rarity.Common, 5, true },
        { "hood", Rarity.Epic, 0, true },
        { ContentDBRow(static item => item.IsSet), Rarity.Common, 0, true },
        { ContentDBRow(static item => item is { IsExclusive: false, UniqueKey.Length: > 0 }), Rarity.Common, 0, true },
    };

    [Theory]
    [MemberData(nameof(Salvaged))]
    public void OnlyWhatWouldBeMissedIsAskedAbout(string id, Rarity rarity, int upgrade, bool asks)
    {
        var item = Give(id, rarity, upgrade);
        InventoryPanel.SharedSelection = item.Uid;
        Open(HubPanel.Inventory);

        ClickOn("Salvage");
        // If there is a question, the piece must still be in the bag until it is answered; if not,
        // it is already gone.
        Assert.Equal(asks, Inventory.Items.Contains(item));
        if (asks)
            Agree();

        Assert.Empty(Inventory.Items);
        Assert.Equal(Inventory.SalvageValue(item), Profile.Get(CurrencyType.Shards));
        Assert.Equal(0, InventoryPanel.SharedSelection);
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    [InlineData(3, true)]
    public void ByPadTwoQuickPressesPutAPieceOnAndAThirdLeavesItThere(int presses, bool isWorn)
    {
        var hood = Give("hood");
        Open(HubPanel.Inventory);
        var pad = SimulatedInput.PlugPad();
        // This press and the long pause after it stand apart from the quick ones counted below. Of
        // those, one leaves the hood off and two put it on; a third must not take it off again.
        SimulatedInput.Tap(pad, PadButton.South);
        StepSeconds(1);
        for (int press = 0; press < presses; press++)
        {
            SimulatedInput.Tap(pad, PadButton.South);
            StepSeconds(0.2);
        }

        Assert.Equal(isWorn, Inventory.IsEquippedByAnyone(hood.Uid));
    }

    /// <summary>Not to the purse above, which opens the shop.</summary>
    [Fact]
    public void ByPadTheWayOutOfTheBagLeadsToWhatCanBeDoneWithThePiece()
    {
        const int Row = 6;
        for (int i = 0; i < Row; i++)
            Give("hood");
        Open(HubPanel.Inventory);
        var pad = SimulatedInput.PlugPad();
        // Two presses lead into the bag, then right is tapped as often as there are pieces, so the
        // last tap has to leave them and land on the button.
        foreach (var button in (PadButton[])[PadButton.South, PadButton.South, .. Enumerable.Repeat(PadButton.Right, Row)])
        {
            SimulatedInput.Tap(pad, button);
            StepSeconds(1);
        }

        Assert.Equal("Equip", CorePadNav.Focused.OrNone()?.SceneObject.Name);
    }

    [Fact]
    public void SalvagingGoesDownTheBagAndStopsAtWhatIsLockedOrWorn()
    {
        var strong = Give("hood", Rarity.Rare);
        var worn = Give("wraps", Rarity.Uncommon);
        var locked = Give("sandals");
        Inventory.SetLocked(locked, true);
        Inventory.Equip("knight", worn.Uid);
        InventoryPanel.SharedSelection = strong.Uid;
        Open(HubPanel.Inventory);

        // The first press salvages the rare hood and the selection moves to the worn wraps. The
        // other two presses are refused there and must not skip ahead to another piece.
        for (int press = 0; press < 3; press++)
            ClickOn("Salvage");
        Assert.Equal([worn, locked], Inventory.Items);
        Assert.Equal(worn.Uid, InventoryPanel.SharedSelection);

        // Taken off, it can go, and the locked one is next.
        ClickOn("Equip");
        Assert.False(Inventory.IsEquippedByAnyone(worn.Uid));
        // Again one press counts: the wraps go, the selection reaches the locked sandals, and the
        // rest do nothing.
        for (int press = 0; press < 3; press++)
            ClickOn("Salvage");
        Assert.Equal([locked], Inventory.Items);
    }

    [Fact]
    public void AnItemThatIsGoneWhenTheAnswerComesPaysNothing()
    {
        // Epic, so that the panel asks and leaves time for the piece to vanish.
        var item = Give("hood", Rarity.Epic);
        InventoryPanel.SharedSelection = item.Uid;
        Open(HubPanel.Inventory);
        ClickOn("Salvage");

        // Salvaged behind the open question. The yes that follows must find the piece missing, so
        // the shards are paid once and not twice.
        int shards = Inventory.Salvage(item);
        Agree();
        Assert.Equal(shards, Profile.Get(CurrencyType.Shards));
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void ABagThatHoldsTooMuchSaysSo(int items, bool says)
    {
        // Full is not too full: one piece in a bag of one gives no warning, two do.
        Profile.Data.InventoryCapacity = 1;
        for (int i = 0; i < items; i++)
            Give("hood");
        Open(HubPanel.Inventory);
        Assert.Equal(says, Shows(Loc.T("ui.core.pause.inv_over")));
    }

    [Fact]
    public void AnEmptyPlaceShowsWhatWouldFitThere()
    {
        Give("hood", Rarity.Epic);
        var ring = Give(ContentDBRow(static item => item is { Slot: GearSlot.Ring, ClassId: null or "" }));
        Open(HubPanel.Inventory);

        // The places of the hero come first: helm, armor, gloves, boots, ring.
        Click(ShownIn(Ui, "Item")[4]);
        StepSeconds(0.2);
        // Index 6 is the first cell of the bag. The epic hood would be there if the empty ring
        // place had not narrowed the bag to rings. Choosing the ring also takes away its mark as
        // new.
        Click(ShownIn(Ui, "Item")[6]);
        StepSeconds(0.2);
        Assert.Equal(ring.Uid, InventoryPanel.SharedSelection);
        Assert.False(ring.IsNew);
    }

    [Fact]
    public void TheStrongestPieceStandsFirstOrTheNewest()
    {
        // The weaker hood gets the later time, so the two orders must disagree about which comes
        // first.
        var (newest, strongest) = (Give("hood"), Give("hood", Rarity.Epic));
        (newest.AcquiredUtc, strongest.AcquiredUtc) = (2, 1);
        Open(HubPanel.Inventory);
        Assert.Equal(strongest.Uid, SelectFirst());
        // Two presses lead from the order by strength to the order by age.
        for (int press = 0; press < 2; press++)
            ClickOn("Order");
        Assert.Equal(newest.Uid, SelectFirst());

        // Behind the six places of the hero.
        long SelectFirst()
        {
            Click(ShownIn(Ui, "Item")[6]);
            StepSeconds(0.2);
            return InventoryPanel.SharedSelection;
        }
    }

    /// <summary>
    /// Takes the first item that fits and throws if none does. The database is made ready here
    /// because theory data is read before a test object exists.
    /// </summary>
    private static string ContentDBRow(Func<ItemDef, bool> fits)
    {
        ContentDB.EnsureInitialized();
        return ContentDB.Items.All.First(fits).Id;
    }
}
