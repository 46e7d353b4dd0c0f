/*
 * Plays the shop and the wardrobe with the real reward, shop and chest services, so purchases and
 * chests truly change the profile. Tests open a panel, move to a tab if needed, press a button and
 * then read what is owned, worn or left in the purse. Short waits between the steps let the panels
 * catch up before the next look or press.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Monetization;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class ShopPanelTests : HubPanelTest
{
    /// <summary>
    /// The first priced shop skin by SortOrder, then by Id; the price itself does not decide. It
    /// has to match the order of the panel, because the test clicks the first Buy button it finds.
    /// First throws if there is no such skin.
    /// </summary>
    private static readonly SkinDef s_Cheapest =
        ContentDB.Skins.All.Where(skin => skin is { Source: "shop", Cost.Amount: > 0 }).OrderBy(skin => skin.SortOrder).ThenBy(skin => skin.Id).First();

    public ShopPanelTests()
    {
        // Registered before any panel opens, since the panels work through these services.
        GameServices.Register<IRewardService>(new RewardService());
        GameServices.Register<IShopService>(new ShopService());
        GameServices.Register<ITimedChestService>(new TimedChestService());
    }

    [Fact]
    public void ALookIsPaidForOnlyAfterAQuestion()
    {
        Open(HubPanel.Shop);
        ClickOn("Buy");
        Assert.True(Shows(Loc.T("ui.hub.not_enough_gems")));

        // Seven more than the price, so the rest in the purse shows that exactly the price was
        // taken.
        Profile.Add(CurrencyType.Gems, s_Cheapest.Cost.Amount + 7, "test");
        StepSeconds(0.3);
        ClickOn("Buy");
        // The click on Buy only asks; nothing is owned until the question is answered.
        Assert.Empty(Profile.Data.OwnedSkins);
        Press(Loc.T("ui.hub.shop.buy"));
        StepSeconds(0.5);
        Assert.Equal([s_Cheapest.Id], Profile.Data.OwnedSkins);
        Assert.Equal(7, Profile.Get(CurrencyType.Gems));
    }

    [Fact]
    public void ACompanionThatOneHasIsNotOfferedAgain()
    {
        Profile.Data.OwnedPets.Add("pet_sun_cub");
        Open(HubPanel.Shop);
        Assert.True(Shows(Loc.T("ui.hub.shop.owned")));
    }

    [Fact]
    public void TheFreeChestOpensOnce()
    {
        Open(HubPanel.Shop);
        Press(Loc.T("ui.hub.shop.tab_chests"));
        StepSeconds(0.3);
        ClickOn("OpenChest");
        Assert.Equal(1, Profile.Data.Counter("chests_opened"));
        // The counter shows that it was opened, and the chest must no longer be ready, or it could
        // be opened again at once.
        Assert.False(GameServices.Get<ITimedChestService>()!.FreeChestReady);
        Assert.True(Ui.RewardsPopup.ModalOpen);
    }

    [Fact]
    public void TheChancesOfTheThreeChestsAddUp()
    {
        Open(HubPanel.Shop);
        Press(Loc.T("ui.hub.shop.tab_chests"));
        StepSeconds(0.3);
        // Cells with a dash hold no number and are left out. Each chest adds up to 100, so three
        // make 300, and half a point is allowed for rounding in the texts.
        var chances = ShownIn(Ui, "Cell").Select(cell => cell.Get<CanvasText>()!.Text).Where(text => text != "-");
        Assert.Equal(300f, chances.Sum(text => float.Parse(text.TrimEnd('%'), Loc.Culture)), 0.5f);
    }

    [Fact]
    public void AChestThatWaitsForTheDevicesClockSaysSo()
    {
        // The present time is noted first, so that setting the clock back afterwards puts it
        // behind a time already seen.
        UtcClock.Observe();

        // Not on the edge of a minute, or the text may change between the panel's look and this one.
        Clock.UtcNow -= TimeSpan.FromMinutes(179.5);
        Open(HubPanel.Shop);
        Press(Loc.T("ui.hub.shop.tab_chests"));
        StepSeconds(0.3);
        Assert.True(Shows(UtcClock.WhyItStands!));
    }

    [Fact]
    public void WhatAFriendGetsOutOfTheChestIsForTheFriendsHero()
    {
        FakeHero.SpawnHost();
        FakeHero.SpawnFriend().ClassId = "witch";
        var pad = SimulatedInput.PlugPad();
        PlayerDevices.Seat(pad);
        // The friend acts only while the panel opens. The presses below come after that scope has
        // ended, so the panel must remember for whom it was opened.
        using (Party.Act(Party.Friend))
            Open(HubPanel.Shop);
        foreach (var button in new[] { PadButton.LeftShoulder, PadButton.South })
        {
            SimulatedInput.Tap(pad, button);
            StepSeconds(1);
        }

        // The host's knight must get nothing, since a chest paid into the wrong bag would
        // otherwise go unnoticed.
        Assert.Empty(Profile.Data.BagOf("knight"));
        Assert.NotEmpty(Profile.Data.BagOf("witch"));
    }

    [Theory]
    [InlineData(0, "knight")]
    [InlineData(1, "ranger")]
    public void AHeroPutsOnWhatIsOwned(int place, string classId)
    {
        Open(HubPanel.Wardrobe);
        Assert.True(Shows(Loc.T("ui.hub.wardrobe.equipped")));

        // The heroes' portraits.
        Click(ShownIn(Ui, "IconBtn ui.white")[place]);
        StepSeconds(0.2);
        // Index 1 is the look after the first; for both heroes it is the one whose id ends in
        // _alt.
        Click(ShownIn(Ui, "Look")[1]);
        StepSeconds(0.2);
        ClickOn("Action");
        Assert.Equal($"skin_{classId}_alt", Profile.Data.GetClass(classId).EquippedSkin);
    }

    [Theory]
    [InlineData(HubPanel.Shop)]
    [InlineData(HubPanel.Wardrobe)]
    public void OnlyAPressOnATabSoundsLikeOne(HubPanel panel)
    {
        Open(panel);
        // A panel chooses a tab by itself when it opens, and that must stay silent.
        Assert.DoesNotContain("sfx.ui_tab", Sounds);
        ClickOn("Tab ");
        Assert.Contains("sfx.ui_tab", Sounds);
    }

    [Fact]
    public void TheWardrobeOpensAtWhatTheHeroWears()
    {
        Open(HubPanel.Wardrobe);
        // Only looked at, not put on. After reopening, the offer to equip must be gone, because
        // the panel goes back to what is worn.
        Click(ShownIn(Ui, "Look")[1]);
        StepSeconds(0.2);
        Assert.True(Shows(Loc.T("ui.hub.wardrobe.equip")));
        Ui.CloseTopPanel();
        Open(HubPanel.Wardrobe);
        Assert.False(Shows(Loc.T("ui.hub.wardrobe.equip")));
    }

    [Fact]
    public void APetGoesAlongAndComesHome()
    {
        Profile.Data.OwnedPets.Add("pet_ember_fox");
        Open(HubPanel.Wardrobe);
        Press(Loc.T("ui.hub.wardrobe.pets"));
        StepSeconds(0.3);
        ClickOn("Action");
        Assert.Equal("pet_ember_fox", Profile.Data.EquippedPet);
        StepSeconds(0.3);
        // The same button now sends the pet home, and no pet is stored as null.
        ClickOn("Action");
        Assert.Null(Profile.Data.EquippedPet);
    }
}
