using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class AlchemistPanelTests : HubPanelTest
{
    [Theory]
    [InlineData(0, "alchemist.flask_charges", 0, 500, 1500, 4000)]
    [InlineData(0, "alchemist.flask_charges", -4, 500, 1500, 4000)]
    [InlineData(1, "alchemist.flask_potency", 0, 400, 1600, 3600, 6400, 10_000)]
    public void EveryStepIsPaidAtItsPriceUntilTheLast(int row, string counter, int start, params int[] prices)
    {
        Profile.Data.AddCounter(counter, start);
        Profile.Add("gold", prices.Sum() - 1, "test");
        Open(HubPanel.Alchemist);

        for (int press = 0; press < prices.Length + 1; press++)
        {
            Click(ShownIn(Ui, "Upgrade")[row]);
            StepSeconds(0.6);
        }

        // One coin is missing for the last step.
        Assert.Equal(prices.Length - 1, Profile.Data.Counter(counter));
        Assert.Equal(prices[^1] - 1, Profile.Get("gold"));

        Profile.Add("gold", 1 + prices[^1], "test");
        StepSeconds(0.2);
        for (int press = 0; press < 2; press++)
        {
            Click(ShownIn(Ui, "Upgrade")[row]);
            StepSeconds(0.6);
        }

        Assert.Equal(prices.Length, Profile.Data.Counter(counter));
        Assert.Equal(prices[^1], Profile.Get("gold"));
        Assert.True(Shows(Loc.T("ui.hub.max")));
    }

    [Fact]
    public void ADoubleClickPaysForOneStep()
    {
        Profile.Add("gold", 5000, "test");
        Open(HubPanel.Alchemist);
        Click(ShownIn(Ui, "Upgrade")[0]);
        StepSeconds(0.2);
        Click(ShownIn(Ui, "Upgrade")[0]);
        Assert.Equal(4500, Profile.Get("gold"));
    }
}
