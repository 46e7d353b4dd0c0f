using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Tests;

/// <summary>A real hero with a friend's pad beside it, in the town until <see cref="EnterRun"/>.</summary>
public abstract class FriendTest : HeroTest
{
    protected FriendTest()
    {
        GameServices.Register<IPlayerFactory>(Factory);
        UI = Fake.Register<IUIService>();
        Coop = new SceneObject("CoopService").Add<CoopService>();
        Hero = Spawn(run: null);
        HostPad = SimulatedInput.PlugPad("Host's pad");
        Pad = SimulatedInput.PlugPad("Friend's pad");
        SimulatedInput.Tap(HostPad, PadButton.South);
        Step(2);
        _ = PlayerDevices.OfHost;
    }

    protected CoopService Coop { get; }

    protected Fake UI { get; }

    protected Gamepad HostPad { get; }

    protected Gamepad Pad { get; set; }

    protected static PlayerController? Friend => CoopService.Friend.OrNone();

    /// <summary>The last message on the screen.</summary>
    protected string? Toast => (string?)UI.CallsOf("ShowToast").LastOrDefault()?[0];

    protected void HoldShoulders(Gamepad pad, double seconds)
    {
        SetShoulders(pad, isHeld: true);
        StepSeconds(seconds);
        SetShoulders(pad, isHeld: false);
        Step();
    }

    protected static void SetShoulders(Gamepad pad, bool isHeld)
    {
        SimulatedInput.SetPadButton(pad, PadButton.LeftShoulder, isHeld);
        SimulatedInput.SetPadButton(pad, PadButton.RightShoulder, isHeld);
    }

    protected void Join() => HoldShoulders(Pad, 0.7);

    /// <summary>The town is cleared away with all who stand in it.</summary>
    protected void EnterRun()
    {
        Friend.OrNone()?.SceneObject.Destroy();
        Hero = Spawn(Run);
        Step();
    }
}
