/*
 * Buys upgrades at the alchemist's panel with a mouse or a pad and checks the purse and the saved
 * counters after each run of presses. Each test funds the profile first, opens the panel through
 * the shared base, then presses and steps time, because a press made too soon after another is
 * ignored. Gold tells how many steps were paid for.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class AlchemistPanelTests : HubPanelTest
{
    /// <summary>
    /// A counter below zero is bought up as if it stood at zero: from -4, two paid steps must leave
    /// 2.
    /// </summary>
    [Theory]
    [InlineData(0, "alchemist.flask_charges", 0, 500, 1500, 4000)]
    [InlineData(0, "alchemist.flask_charges", -4, 500, 1500, 4000)]
    [InlineData(1, "alchemist.flask_potency", 0, 400, 1600, 3600, 6400, 10_000)]
    public void EveryStepIsPaidAtItsPriceUntilTheLast(int row, string counter, int start, params int[] prices)
    {
        Profile.Data.AddCounter(counter, start);
        // For 500, 1500 and 4000 the purse holds 5999, so two steps leave 3999 and the other
        // presses are refused.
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

        // This makes 8000 in the example: one press pays 4000, and the second finds nothing left
        // to buy.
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

    /// <summary>The same button has just turned the pages of her talk.</summary>
    [Fact]
    public void ByPadNothingIsBoughtBeforeADirectionIsPressed()
    {
        var pad = SimulatedInput.PlugPad();
        Profile.Add("gold", 5000, "test");
        Open(HubPanel.Alchemist);
        Press(PadButton.South, 5);
        Assert.Equal(5000, Profile.Get("gold"));

        Press(PadButton.Down, 1);
        Press(PadButton.South, 1);
        Assert.Equal(4500, Profile.Get("gold"));

        void Press(PadButton button, int times)
        {
            for (int i = 0; i < times; i++)
            {
                SimulatedInput.Tap(pad, button);
                StepSeconds(0.43);
            }
        }
    }

    [Fact]
    public void ADoubleClickPaysForOneStep()
    {
        Profile.Add("gold", 5000, "test");
        Open(HubPanel.Alchemist);
        Click(ShownIn(Ui, "Upgrade")[0]);
        StepSeconds(0.2);
        // This click comes 0.2 seconds after the first, inside the pause that the 0.6 second steps
        // above wait out.
        Click(ShownIn(Ui, "Upgrade")[0]);
        Assert.Equal(4500, Profile.Get("gold"));
        StepSeconds(1);
        Assert.True(Shows("2 of 4"));
        Assert.True(Shows(Loc.Short(4500)));
    }
}
