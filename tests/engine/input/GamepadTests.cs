/*
 * Checks the choice of the current pad, the filtering of sticks and triggers, and the unplugging
 * of a pad. SimulatedInput reports the changes, and a Step makes them count as a frame's readings.
 * The first test is one long sequence, so each of its steps depends on the state left by those
 * before it.
 */
using static Veyldrift.Engine.SimulatedInput;

namespace Veyldrift.Engine.Tests;

public sealed class GamepadTests : HostedTest
{
    [Fact]
    public void TheCurrentPadIsTheOneUsedLast()
    {
        // A stick counts as used by its length: (0.2, 0.2) is about 0.28 and too little, (0.25,
        // 0.25) is about 0.35 and enough. Pushing a stick that is already out is no new use, so
        // the third pad stays current. When the current pad goes, none is current while several
        // remain, but a sole remaining pad takes over.
        var (first, second, third, fourth) = (PlugPad(), PlugPad(), PlugPad(), PlugPad());
        (Action Change, Gamepad? Current)[] steps =
        [
            (() => { }, first),
            (() => SetStick(second, PadStick.Left, new(0.2f, 0.2f)), first),
            (() => SetStick(second, PadStick.Left, new(0.25f, 0.25f)), second),
            (() => Tap(third, PadButton.Select), third),
            (() => SetStick(second, PadStick.Left, new(0.9f, 0f)), third),
            (() => SetTrigger(first, PadButton.LeftTrigger, 0.35f), first),
            (() => UnplugPad(first), null),
            (() => Tap(fourth, PadButton.Up), fourth),
            (() => UnplugPad(second), fourth),
            (() => UnplugPad(fourth), third),
            (() => UnplugPad(third), null),
        ];

        Assert.All(steps, step =>
        {
            step.Change();
            Step();
            Assert.Same(step.Current, Gamepads.Current);
        });
    }

    [Fact]
    public void SticksAreRawButCappedAndTriggersDoNotFlutter()
    {
        var pad = PlugPad();
        SetStick(pad, PadStick.Left, new(0.01f, 0f));
        SetStick(pad, PadStick.Right, new(3f, -4f));

        // A trigger is held from 0.5 on and let go below 0.4. So 0.4 still counts as held on the
        // way down, while 0.45 after a release does not.
        foreach (var (pull, held) in new[] { (0.49f, false), (0.5f, true), (0.4f, true), (0.39f, false), (0.45f, false) })
        {
            SetTrigger(pad, PadButton.RightTrigger, pull);
            Step();
            Assert.Equal((pull, held), (pad.RightTrigger, pad.IsHeld(PadButton.RightTrigger)));
        }

        // There is no dead zone, so 0.01 passes. (3, -4) has length 5 and is scaled to length 1,
        // which keeps its direction.
        Assert.Equal((new Vector2(0.01f, 0f), new Vector2(0.6f, -0.8f)), (pad.LeftStick, pad.RightStick));
    }

    [Fact]
    public void APadThatIsUnpluggedWhileItRumblesGoesQuietWithoutAnError()
    {
        var (first, second) = (PlugPad(), PlugPad());
        SetPadButton(second, PadButton.Up, true);
        Step();
        second.SetRumble(2f, 0.5f);
        // The strength of 2 is capped at 1.
        Assert.Equal(((1f, 0.5f), Vector2.Up), (second.Rumble, second.DirectionPad));

        UnplugPad(second);
        Step();
        // A call on a pad that has gone must change nothing and log nothing.
        second.SetRumble(1f, 1f);

        Assert.Equal((false, (0f, 0f), Vector2.Zero), (second.IsConnected, second.Rumble, second.DirectionPad));
        Assert.Equal([first], Gamepads.All.ToArray());
        Assert.Empty(Errors);
    }
}
