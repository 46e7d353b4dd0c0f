/*
 * Strikes, salvages and forges at the forge panel, and checks that gold, embers and items change
 * only when the deed is really done. A strike starts with a click but is paid at its last blow, so
 * many tests act inside that gap and then look at the purse. The constructor fills the purse after
 * the base has loaded the profile, and 100,000 gold is the mark for nothing paid. Pad tests also
 * follow the focus, because the list is sorted anew as pieces grow.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class ForgePanelTests : HubPanelTest
{
    /// <summary>
    /// Seconds from the click to the blow that pays. Tests that must act before it step to 0.46,
    /// those that must see the result wait at least a second.
    /// </summary>
    private const double LastBlow = 0.56;

    public ForgePanelTests()
    {
        // The reward service is registered before any panel opens, and the money is added only
        // after the base constructor has loaded the profile, as loading comes first.
        GameServices.Register<IRewardService>(new RewardService());
        Profile.Add(CurrencyType.Gold, 100_000, "test");
        Profile.Add(CurrencyType.Shards, 1000, "test");
    }

    [Fact]
    public void OneStrikeIsPaidOnceAndOnlyWithItsLastBlow()
    {
        var item = Give("hood");
        Open(HubPanel.Forge);
        long gold = Profile.Get(CurrencyType.Gold);

        // The same button is kept and clicked three times during one swing: twice at once and
        // again at 0.46 seconds. None of these may pay early or queue another strike.
        var upgrade = ShownIn(Ui, "Upgrade")[0];
        Click(upgrade);
        Click(upgrade);
        StepSeconds(LastBlow - 0.1);
        Click(upgrade);
        Assert.Equal(gold, Profile.Get(CurrencyType.Gold));

        StepSeconds(2);
        Assert.Equal(1, item.Upgrade);
        // The price is taken from a fresh item because the struck one already stands at 1 and
        // would be asked for its next price.
        Assert.Equal(gold - ItemMath.UpgradeGold(new ItemInstance()), Profile.Get(CurrencyType.Gold));
    }

    [Fact]
    public void WhoLeavesBeforeTheLastBlowPaysNothing()
    {
        var item = Give("hood");
        Open(HubPanel.Forge);
        Click(ShownIn(Ui, "Upgrade")[0]);
        StepSeconds(LastBlow - 0.1);
        Ui.CloseTopPanel();
        StepSeconds(1);
        // The panel is opened again and given a second, so a strike that had only been paused
        // would show itself here.
        Open(HubPanel.Forge);
        StepSeconds(1);

        Assert.Equal(0, item.Upgrade);
        Assert.Equal(100_000, Profile.Get(CurrencyType.Gold));
    }

    /// <summary>The list is sorted by power: a struck piece moves up past its neighbours.</summary>
    [Fact]
    public void ByPadTheHammerGoesOnWithThePieceThatHasGrown()
    {
        // Sixty equal pieces make the list long enough for a struck one to travel far when it is
        // sorted again.
        ItemInstance[] hoods = [.. Enumerable.Range(0, 60).Select(_ => Give("hood"))];
        Open(HubPanel.Forge);
        var pad = SimulatedInput.PlugPad();
        Press(PadButton.South);
        for (int step = 0; step < 8; step++)
            Press(PadButton.Down);
        Press(PadButton.South);
        for (int strike = 0; strike < 3; strike++)
            Press(PadButton.South);

        // Single fails if the three strikes were spread over several hoods, which would happen if
        // the focus stayed at the old place in the list.
        Assert.Equal(3, Assert.Single(hoods, static hood => hood.Upgrade > 0).Upgrade);
        // Screen heights grow upwards, so this says that the focus went along to the upper half.
        Assert.True(CorePadNav.Focused!.Rect.ScreenRect.Center.Y > Screen.Height / 2);

        void Press(PadButton button)
        {
            SimulatedInput.Tap(pad, button);
            StepSeconds(1.2);
        }
    }

    [Fact]
    public void ByPadAPieceThatIsPressedTwiceAtOnceIsChosenAndNotYetPaidFor()
    {
        Give("hood");
        Open(HubPanel.Forge);
        var pad = SimulatedInput.PlugPad();
        // The taps fall at 0, 1 and 1.2 seconds. The last one follows too closely to count as a
        // strike, and the two seconds after it would be enough for a blow to be paid.
        foreach (double pause in (double[])[1, 0.2, 2])
        {
            SimulatedInput.Tap(pad, PadButton.South);
            StepSeconds(pause);
        }

        Assert.Equal(100_000, Profile.Get(CurrencyType.Gold));
    }

    [Fact]
    public void APieceThatTheMouseHasChosenWantsAFirstPressOfThePad()
    {
        Give("hood");
        Open(HubPanel.Forge);
        // The enabled pad default marks where a pad would begin; clicking it with the mouse makes
        // the choice without any pad.
        Click(AllIn<UIPadDefault>(Ui).Single(static mark => mark.Enabled && mark.SceneObject.IsActiveInScene).SceneObject.Get<UIRect>()!);
        StepSeconds(1);
        var pad = SimulatedInput.PlugPad();
        SimulatedInput.Tap(pad, PadButton.Up);
        StepSeconds(1);
        // The piece is chosen already, yet this first press may only take it over for the pad. The
        // same press repeated below is the one that pays.
        SimulatedInput.Tap(pad, PadButton.South);
        StepSeconds(2);
        Assert.Equal(100_000, Profile.Get(CurrencyType.Gold));

        SimulatedInput.Tap(pad, PadButton.South);
        StepSeconds(2);
        Assert.True(Profile.Get(CurrencyType.Gold) < 100_000);
    }

    [Fact]
    public void AnItemThatGoesWhileTheHammerSwingsLeavesTheOthersAsTheyAre()
    {
        Give("wraps");
        var item = Give("hood", Rarity.Rare);
        Open(HubPanel.Forge);
        Click(ShownIn(Ui, "Upgrade")[0]);
        // The hood leaves the bag in mid-swing. The blow must then neither land on the wraps,
        // which are now alone in the list, nor cost gold.
        Inventory.Salvage(item);
        StepSeconds(1);

        Assert.Equal(0, Assert.Single(Inventory.Items).Upgrade);
        Assert.Equal(100_000, Profile.Get(CurrencyType.Gold));
    }

    [Fact]
    public void SalvageByRarityLeavesWhatWouldBeMissed()
    {
        // The set piece must be one that a knight can wear, which means no class or his own.
        string setId = ContentDB.Items.All.First(static item => item is { IsSet: true, ClassId: null or "" or "knight" }).Id;
        var set = Give(setId, Rarity.Legendary);
        // This copy is common like the spare sandals, but it belongs to a set and must outlast
        // both rounds of salvage.
        var weakerCopy = Give(setId);
        var worn = Give("hood");
        var locked = Give("wraps");
        var lockedLate = Give("sandals");
        var better = Give("wraps", Rarity.Uncommon);
        Give("sandals");
        Inventory.Equip("knight", worn.Uid);
        Inventory.SetLocked(locked, true);
        Open(HubPanel.Forge);
        // Of the five common pieces the set copy, the worn hood and the locked wraps are spared,
        // which leaves the two pairs of sandals.
        Assert.Equal("2", ShownIn(Ui, "Count")[0].Get<CanvasText>()!.Text);

        ClickOn("Salvage");
        Assert.True(Shows(Loc.T("ui.hub.forge.bulk_title")));
        // Locked while the question is open: the yes must look at the items again and take one
        // pair, not the two that were counted.
        Inventory.SetLocked(lockedLate, true);
        Agree();
        Assert.Equal([set, weakerCopy, worn, locked, lockedLate, better], Inventory.Items);

        // All rarities at once.
        Click(ShownIn(Ui, "Salvage")[^1]);
        StepSeconds(1);
        Agree();
        // The uncommon wraps are the only piece that this round takes, although the button also
        // covers the legendary set piece.
        Assert.Equal([set, weakerCopy, worn, locked, lockedLate], Inventory.Items);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void EmbersAreSpentOnlyForAnItemThatIsThere(bool canStore)
    {
        var boss = ContentDB.Bosses.All.First(static boss => !boss.IsMiniBoss && LootRoller.BossAct(boss) > 4);
        Profile.Data.AddCounter("embershard." + boss.Id, 25);
        // The bag is full with the one hood, so a count of two below means that the forged legend
        // is stored beyond the capacity.
        Profile.Data.InventoryCapacity = 1;
        Give("hood", Rarity.Legendary, upgrade: 10);
        Open(HubPanel.Forge);
        ClickOn("Forge");
        if (!canStore)
            GameServices.Unregister<IInventoryService>();
        Assert.False(InputFocus.IsPersonal);
        ClickOn("Option");
        // Choosing a legend only asks. Ten embers are taken after the yes, 25 to 15, and with
        // nowhere to store the item all 25 stay.
        Assert.Equal(25, Profile.Data.Counter("embershard." + boss.Id));
        Assert.True(InputFocus.IsPersonal);
        Agree();

        Assert.Equal(canStore ? 15 : 25, Profile.Data.Counter("embershard." + boss.Id));
        Assert.Equal(canStore ? 2 : 1, Inventory.Items.Count);
        Assert.Equal(canStore, Sounds.Contains("sfx.legendary_drop"));
    }

    [Fact]
    public void ByPadWhoeverSaysNoToALegendIsBackAtIt()
    {
        // Ten is just the price of one legend, so the choice leads to its question.
        Profile.Data.AddCounter("embershard." + ContentDB.Bosses.All.First(static boss => !boss.IsMiniBoss && LootRoller.BossAct(boss) > 4).Id, 10);
        Open(HubPanel.Forge);
        ClickOn("Forge");
        var pad = SimulatedInput.PlugPad();
        Press(PadButton.Select, PadButton.Down, PadButton.Down);
        var read = CorePadNav.Focused;

        // Its question begins with no.
        Press(PadButton.South, PadButton.South);
        // After the no, the focus must be on the third legend again, and on the very same control
        // as before.
        Assert.Equal(ShownIn(Ui, "Option")[2], read.OrNone()?.Rect);
        Assert.Equal(read, CorePadNav.Focused);

        void Press(params PadButton[] buttons)
        {
            foreach (var button in buttons)
            {
                SimulatedInput.Tap(pad, button);
                StepSeconds(1);
            }
        }
    }

    /// <summary>
    /// It derives from HubPanelTest and not from the outer class, so the outer constructor does not
    /// run and this purse is not filled.
    /// </summary>
    public sealed class OnAPhone() : HubPanelTest(isPhone: true)
    {
        [Fact]
        public void TheOddsStandAboveThePriceAlsoWhereTheSafeAreaIsLow()
        {
            // Set before the panel opens, so the layout is made with the lowest 6 percent of the
            // screen kept free.
            SimulatedWindow.SetSafeArea(new Rect(0f, 0.06f * Screen.Height, Screen.Width, 0.94f * Screen.Height));
            // Five affixes make the text long, which is when the rows would push into each other.
            Give("hood").Affixes = [.. ContentDB.Affixes.All.Take(5).Select(static affix => new AffixRoll(affix.Id, 0.1f))];
            Open(HubPanel.Forge);
            Assert.True(ShownIn(Ui, "Risk")[0].ScreenRect.YMin >= ShownIn(Ui, "Prices")[0].ScreenRect.YMax);

            // The last line tells what the blow is for.
            var mods = ShownIn(Ui, "Mods")[0].Get<CanvasText>()!;
            // The last drawn character must be at least the one before the last tag. In "ab</c>"
            // the tag starts at 2, so index 1 must be drawn; a text cut short would end earlier.
            Assert.True(mods.Geometry.Characters[^1].SourceIndex >= mods.Text.LastIndexOf('<') - 1);
        }
    }
}
