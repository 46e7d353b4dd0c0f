/*
 * Plays two taps of Escape through a Flow that opens a menu on Input.WantsPause and closes it on
 * the key itself. Flow is added first, so it ticks before a plain Input and reads the flag from
 * the tick before.
 */
namespace Veyldrift.Engine.Tests;

/// <summary>Why input must tick before the flow, though it is created later: both hear the same Escape.</summary>
public sealed class TickOrderTests : HostedTest
{
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void OnlyWithItsOrderNumberDoesTheMenuStayClosed(bool hasOrderNumber, bool reopens)
    {
        var root = new SceneObject("root");
        var flow = root.Add<Flow>();
        flow.Input = hasOrderNumber ? root.Add<EarlyInput>() : root.Add<Input>();

        SimulatedInput.Tap(Key.Escape);
        // A plain Input raises its flag after Flow has ticked, so the menu opens in the second
        // step.
        Step(3);
        Assert.True(flow.IsMenuOpen);

        SimulatedInput.Tap(Key.Escape);
        Step();
        Assert.False(flow.IsMenuOpen);

        // The closing tap also raised WantsPause; without the order number Flow meets that flag
        // only now and opens again.
        Step();
        Assert.Equal(reopens, flow.IsMenuOpen);
    }

    private class Input : Component
    {
        public bool WantsPause { get; private set; }

        protected override void OnTick(float deltaTime) => WantsPause = Keyboard.WasPressed(Key.Escape);
    }

    [TickOrder(Tick = -1000)]
    private sealed class EarlyInput : Input;

    private sealed class Flow : Component
    {
        public Input Input { get; set; } = null!;

        public bool IsMenuOpen { get; private set; }

        protected override void OnTick(float deltaTime) => IsMenuOpen = IsMenuOpen ? !Keyboard.WasPressed(Key.Escape) : Input.WantsPause;
    }
}
