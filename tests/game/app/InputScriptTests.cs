/*
 * Plays timed input scripts into the keyboard, mouse and gamepads, and checks the order of the
 * events and the errors for malformed lines.
 */
using Veyldrift.Launcher;

namespace Veyldrift.Tests;

public sealed class InputScriptTests : HostedTest
{
    [Fact]
    public void EventsComeAtTheirTimeAndEachMomentGetsAFrame()
    {
        var script = new InputScript("script", [
            "# a comment", "", "2 pad2 south down", "2 pad2 left 0.7 0",
            "0.5 key Escape down", "0.6 key Escape up", "0.5 mouse move 640 360"]);

        Play(0.4);
        Assert.False(Keyboard.IsHeld(Key.Escape));
        // Time 9 is past the last event, yet a call plays just one moment: 0.5 with both its
        // lines, then 0.6, then 2. Otherwise Escape would go down and up with no frame in between
        // to notice it.
        Play(9);
        Assert.Equal((true, new Vector2(640, 360)), (Keyboard.IsHeld(Key.Escape), Mouse.Position));
        Play(9);
        Assert.False(Keyboard.IsHeld(Key.Escape));
        Play(9);
        Assert.Equal((true, new Vector2(0.7f, 0)), (Gamepads.All[1].IsHeld(PadButton.South), Gamepads.All[1].LeftStick));

        void Play(double seconds)
        {
            script.PlayUntil(seconds);
            Step();
        }
    }

    [Theory]
    [InlineData("soon key A down")]
    [InlineData("1 key Any down")]
    [InlineData("1 key 1 down")]
    [InlineData("1 key A sideways")]
    [InlineData("1 pad1 left 0.7")]
    [InlineData("1")]
    public void ASlipNamesItsLine(string line) =>
        Assert.StartsWith("script, line 2:", Assert.Throws<StartException>(() => new InputScript("script", ["# fine", line])).Message);
}
