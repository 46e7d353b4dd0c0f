/*
 * Checks what the shop charges, delivers and refuses. A purchase names a price, a kind and an id;
 * the shop pays through the profile, grants through the reward service and reports the sale by its
 * Purchased event. Each test therefore compares the balance with what was sold.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Monetization;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public class ShopServiceTests : LiveOpsTest
{
    private static readonly SkinDef s_Skin = ContentDB.Skins.All.First(skin => skin.Cost is { Currency: CurrencyType.Gems, Amount: > 0 });

    /// <summary>
    /// Field initializers run before the base constructor, so the shop exists before the services
    /// are registered and has to find them later.
    /// </summary>
    private readonly ShopService m_Shop = new();
    private readonly List<string> m_Sold = [];

    public ShopServiceTests()
    {
        m_Shop.Purchased += m_Sold.Add;
        // The 50 gems beyond the price show in the balance whether exactly one price was taken.
        Profile.Add(CurrencyType.Gems, s_Skin.Cost.Amount + 50, "test");
    }

    [Fact]
    public void ASkinIsSoldOnceAtItsOwnPrice()
    {
        // One gold is offered, but the skin's own gem price is charged, with a warning.
        Assert.True(m_Shop.BuyWithCurrency(CurrencyCost.Gold(1), "skin", s_Skin.Id));
        Assert.Contains("Price mismatch", Assert.Single(Warnings));
        Assert.False(m_Shop.BuyWithCurrency(s_Skin.Cost, "skin", s_Skin.Id));
        Assert.Equal(50, Profile.Get(CurrencyType.Gems));
        Assert.Equal([s_Skin.Id], m_Sold);
        Assert.Contains(s_Skin.Id, Data.OwnedSkins);
    }

    [Fact]
    public void AHeroIsPaidForInTheChosenCurrency()
    {
        Profile.Add(CurrencyType.Gold, 2000, "test");
        Profile.Add(CurrencyType.Gems, 1000, "test");
        Assert.True(m_Shop.BuyWithCurrency(CurrencyCost.Gold(2000), "class", "ranger"));
        Assert.Equal(0, Profile.Get(CurrencyType.Gold));
    }

    [Fact]
    public void WhatDoesNotArriveIsNotPaidFor()
    {
        // This replaces the real reward service, so the purchase fails at delivery and the whole
        // balance must remain.
        Fake.Register<IRewardService>().Fails("Grant");
        ExpectFault("Reward grant failed");
        Assert.False(m_Shop.BuyWithCurrency(s_Skin.Cost, "skin", s_Skin.Id));
        Assert.Equal(s_Skin.Cost.Amount + 50, Profile.Get(CurrencyType.Gems));
        Assert.Empty(m_Sold);
    }

    [Theory]
    [InlineData(null, null)]
    [InlineData("hat", "x")]
    [InlineData("skin", "gone")]
    [InlineData("class", "gone")]
    [InlineData("class", "knight")]
    [InlineData("key", null)]
    public void WhatIsNotForSaleCostsNothing(string? kind, string? id)
    {
        // With plenty of gold, no refusal can be blamed on a lack of money.
        Profile.Add(CurrencyType.Gold, 100_000, "test");
        Assert.False(m_Shop.BuyWithCurrency(CurrencyCost.Gold(10), kind, id));
        Assert.Equal(100_000, Profile.Get(CurrencyType.Gold));
        Assert.Single(UI.CallsOf("ShowToast"));
        // An unknown kind is logged as a warning, while a missing kind, an unknown id or an owned
        // hero just gets the toast.
        Assert.Equal(kind == "hat" ? 1 : 0, Warnings.Count());
    }
}
