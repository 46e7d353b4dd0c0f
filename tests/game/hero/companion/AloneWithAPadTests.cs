/*
 * Checks how the two shoulder buttons are read when no friend is playing: as two drinks for a lone
 * host, or as a wish to join. The tests build up a past of device use, with pads, keys, mouse and
 * waiting, because the outcome depends on who used what before. Then the shoulders are held, and a
 * faked potion service and the toasts show how the press was understood.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Player;

namespace Veyldrift.Tests;

/// <summary>Both shoulder buttons together are a friend's wish to join, but not in the hands of whoever plays on alone.</summary>
public sealed class AloneWithAPadTests : FriendTest
{
    [Theory]
    [InlineData("nothing")]
    [InlineData("the mouse has moved")]
    [InlineData("a friend has left")]
    public void BothShoulderButtonsDrinkAtOnce(string before)
    {
        List<string> drunk = [];
        // Both answers go through Note, which records the drink and returns true.
        Fake.Register<IPotionService>().Answers("CarriedPotion", ContentDB.Potions.All[0])
            .Does("UseFlask", _ => Note("flask")).Does("DrinkCarried", _ => Note("potion"));
        if (before == "a friend has left")
            Join();
        EnterRun();
        SimulatedInput.MoveMouse(new(300f, 200f));
        // Leave is called in every case, also where no friend has ever joined.
        Coop.Leave();
        UseRealInput();
        SimulatedInput.SetStick(HostPad, PadStick.Left, Vector2.Right);
        // Eleven seconds of steering with this pad come before the press, so that it is clearly
        // the one the host plays with.
        StepSeconds(11);
        SimulatedInput.SetStick(HostPad, PadStick.Left, Vector2.Zero);
        if (before == "the mouse has moved")
            SimulatedInput.MoveMouse(new(400f, 200f));
        Step();

        // Remembered before the press, to show later that holding on brings up no message about
        // joining.
        string? toast = Toast;
        SetShoulders(HostPad, isHeld: true);
        Step(2);
        // Sorted, because either of the two buttons may be heard first.
        Assert.Equal(["flask", "potion"], drunk.Order());

        // Holding on for another second neither drinks again nor asks a friend in.
        StepSeconds(1);
        Assert.Equal((2, toast), (drunk.Count, Toast));

        bool Note(string what)
        {
            drunk.Add(what);
            return true;
        }
    }

    /// <summary>The host has played with it, and goes on with something else. The friend tries the stick first, or does not.</summary>
    [Theory]
    [InlineData(true, true, false)]
    [InlineData(true, false, false)]
    [InlineData(false, false, false)]
    [InlineData(false, false, true)]
    public void WhoeverIsHandedTheHostsPadAsksToJoinAndDrinksNothing(bool hasSeat, bool triesStick, bool hasOtherPad)
    {
        List<string> drunk = [];
        Fake.Register<IPotionService>().Answers("CarriedPotion", ContentDB.Potions.All[0])
            .Does("UseFlask", _ => Note("flask")).Does("DrinkCarried", _ => Note("potion"));
        if (hasSeat)
            Join();
        EnterRun();
        Coop.Leave();
        SimulatedInput.UnplugPad(Pad);
        StepSeconds(61);
        UseRealInput();
        // The host first plays with this pad for 11 s. Play then uses another device for a second,
        // and that is what makes the pad free for someone else.
        SimulatedInput.SetStick(HostPad, PadStick.Left, Vector2.Right);
        StepSeconds(11);
        SimulatedInput.SetStick(HostPad, PadStick.Left, Vector2.Zero);
        // The friend's own pad is unplugged by now, so Pad can be given to the host's new one.
        if (hasOtherPad)
            Pad = SimulatedInput.PlugPad("Other pad");
        Play(true);
        StepSeconds(1);
        Play(false);
        Step(2);
        SimulatedInput.SetStick(HostPad, PadStick.Left, triesStick ? Vector2.Right : Vector2.Zero);
        StepSeconds(0.4);
        SimulatedInput.SetStick(HostPad, PadStick.Left, Vector2.Zero);
        Step(2);

        // Counted just before the hold, so that exactly one new message can be put down to it.
        int told = UI.CallsOf("ShowToast").Count();
        HoldShoulders(HostPad, 1);
        Assert.Empty(drunk);
        Assert.Equal(told + 1, UI.CallsOf("ShowToast").Count());
        // Just one of the four cases brings the friend in at once: a seat from before and an
        // untouched stick. In the others the message is all that comes.
        Assert.Equal(hasSeat && !triesStick, Friend.Exists());

        // The host's other device is the second pad if there is one, and otherwise the W key.
        void Play(bool isOn)
        {
            if (hasOtherPad)
                SimulatedInput.SetStick(Pad, PadStick.Left, isOn ? Vector2.Right : Vector2.Zero);
            else
                SimulatedInput.SetKey(Key.W, isOn);
        }

        bool Note(string what)
        {
            drunk.Add(what);
            return true;
        }
    }

    [Fact]
    public void ThePadThatComesBackCallsForNoFriendUntilTheHostUsesSomethingElse()
    {
        SimulatedInput.UnplugPad(Pad);
        SimulatedInput.UnplugPad(HostPad);
        // A new CoopService starts while no pad is plugged in, so it knows nothing of who held
        // which.
        Coop.SceneObject.Destroy();
        Step();
        new SceneObject("CoopService").Add<CoopService>();
        SimulatedInput.PlugPad("Host's pad");
        // Counted after the pad is back: it must stay silent for a second, and call once as soon
        // as a key shows that the host has gone over to the keyboard.
        int told = UI.CallsOf("ShowToast").Count();
        StepSeconds(1);
        Assert.Equal(told, UI.CallsOf("ShowToast").Count());

        SimulatedInput.Tap(Key.W);
        Step(2);
        Assert.Equal(told + 1, UI.CallsOf("ShowToast").Count());
    }
}
