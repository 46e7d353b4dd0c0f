/*
 * Checks which parts of the HUD show in a run, in town and for a guest, and that menu, watched
 * scene and failing part behave. The HUD picks its parts from the flow state, the run service and
 * the guest's seat, and is told to look again by RefreshMode or by the seat's RaiseChanged. Tests
 * therefore set the answers first, then signal, then step.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class HudModeTests : HudTest
{
    /// <summary>
    /// The expected strings are compared with these names joined in this order, so they must list
    /// their parts in the same order.
    /// </summary>
    private static readonly string[] s_Watched =
        ["Vitals", "StatusRow", "Minimap", "RunCurrencies", "HubCurrencies", "HubMenu", "Pause", "Bag", "PcActionPanel"];

    private const string InRun = "Vitals StatusRow Minimap RunCurrencies Pause Bag PcActionPanel";
    private const string InTown = "HubCurrencies HubMenu";

    [Theory]
    [InlineData(GameState.Run,    true,  null,  InRun)]
    [InlineData(GameState.Hub,    false, null,  InTown)]
    [InlineData(GameState.Remote, false, null,  "HubCurrencies Pause PcActionPanel")]
    [InlineData(GameState.Remote, false, true,  InRun)]
    [InlineData(GameState.Remote, false, false, InTown)]
    public void EveryPlaceHasItsOwnParts(GameState state, bool inRun, bool? seatInRun, string shown)
    {
        // The fixture starts in a run. Going to town first makes the run cases a real change too.
        Flow.Answers("State", GameState.Hub);
        Runs.Answers("InRun", false);
        Ui.Hud.RefreshMode();

        Flow.Answers("State", state);
        Runs.Answers("InRun", inRun);
        // Null means no seat at all; true and false mean a guest whose host is in a run or in
        // town.
        GuestSeat.Active = seatInRun is not null;
        GuestSeat.InRun = seatInRun == true;
        GuestSeat.RaiseChanged();
        Step();

        Assert.Equal(shown, string.Join(' ', s_Watched.Where(Shows)));
    }

    [Theory]
    [InlineData("bag", HubPanel.Inventory)]
    [InlineData("settings", HubPanel.Settings)]
    [InlineData("shop", HubPanel.Shop)]
    [InlineData("missions", HubPanel.Missions)]
    public void TheTownsMenuOpensWhatItSays(string button, HubPanel panel)
    {
        Flow.Answers("State", GameState.Hub);
        Runs.Answers("InRun", false);
        Ui.Hud.RefreshMode();
        // The buttons need these steps before their places on the screen are read.
        Step(2);
        SimulatedInput.Click(Find($"Btn ui.core.hud.{button}/Button").ScreenRect.Center);
        Step(2);
        Assert.True(Ui.HubPanelHost.IsOpen(panel));
    }

    [Fact]
    public void ASceneThatIsOnlyToBeWatchedHidesAllAndTakesNoPress()
    {
        var safe = Get<FadeGroup>("SafeArea");
        Ui.HudCinematic(true);
        // Two steps of an eighth make a quarter of a second, by which the fade has to be complete.
        Step(2, 0.125);
        Assert.Equal(0f, safe.Alpha, Near);
        Assert.False(safe.BlocksHits);

        Ui.HudCinematic(false);
        Step(2, 0.125);
        Assert.Equal(1f, safe.Alpha, Near);
        Assert.True(safe.BlocksHits);
    }

    [Fact]
    public void AFailingPartIsLoggedOnceAndLeavesTheOthersAlone()
    {
        ((Fake)(object)Hero.Weapons).Fails("Charge01");
        // Changed after the fault is set, so the energy label below can read 0/50 only if it was
        // updated while the controls failed. Three steps fail, and one warning is expected.
        Hero.MaxEnergy = 50f;
        Step(3);

        Assert.Contains("HudControls failed", Assert.Single(Warnings));
        Assert.Equal("0/50", TextOf("Energy/Label"));
    }
}
