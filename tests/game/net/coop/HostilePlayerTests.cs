/*
 * Sends 3000 made-up messages to a host, and then to a guest, and checks that the game goes on.
 * Both tests draw from a fixed seed, so a failure can be repeated, and play two frames after the
 * first message and after every fiftieth from there. The host must then accept a new guest, and
 * the guest must still hear its host and own at least its former gold.
 */
using Veyldrift.Contracts;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.Game.Tests;

/// <summary>A guest says thousands of things that make no sense; the host plays on, and the next guest is welcome.</summary>
public sealed class HostileGuestTests : OnlineTest
{
    private const int Messages = 3000;

    [Fact]
    public void TheHostPlaysOnAndTheNextGuestIsWelcome()
    {
        HostGame();
        Enter();
        GameServices.Get<IGameFlow>()!.StartRun(new RunConfig { Seed = 5 });
        StepUntil(() => State == GameState.Run);

        // Only kinds that a guest sends are made up here.
        var made = new MadeUpMessages(
            new Random(1), CoopMessage.Hello, CoopMessage.Intent, CoopMessage.SetClass, CoopMessage.Answer, CoopMessage.LoadoutUpdate,
            CoopMessage.BagState, CoopMessage.GearAck, CoopMessage.Password);
        for (int sent = 0; sent < Messages; sent++)
        {
            Other.Send(0, NetChannel.Reliable, made.Next());
            if (sent % 50 == 0)
                PlayOn(frames: 2);
        }

        // Lets the host work through what is left before its state is checked.
        PlayOn(frames: 30);
        Assert.Equal(GameState.Run, State);
        Enter();
        Assert.True(Party.IsPair);
    }

    private void Enter()
    {
        Connect();
        SayHello(Hello.OfThisDevice());
        Hear(CoopMessage.Welcome);
    }
}

/// <summary>A host says thousands of things that make no sense; its guest plays on and loses nothing.</summary>
public sealed class HostileSessionTests : GuestTest
{
    private const int Messages = 3000;

    [Fact]
    public void TheGuestPlaysOnAndKeepsWhatItHas()
    {
        Profile.Data.Currencies["gold"] = 100;
        var made = new MadeUpMessages(
            new Random(1), CoopMessage.HeroNode, CoopMessage.HudSnapshot, CoopMessage.PresentationEvent, CoopMessage.UiRequest, CoopMessage.WallGrid,
            CoopMessage.PropBoxes, CoopMessage.HeroCmd, CoopMessage.MapUpdate, CoopMessage.FoeList);
        for (int sent = 0; sent < Messages; sent++)
        {
            Other.Send(GuestPeer, NetChannel.Reliable, made.Next());
            if (sent % 50 == 0)
                PlayOn(frames: 2);
        }

        // The toast is sent last, so seeing it proves that everything before it was dealt with.
        Settle();
        Assert.Equal(GameState.Remote, State);
        // The gold may have grown, but never fallen below 100.
        Assert.InRange(Profile.Data.Currencies["gold"], 100, long.MaxValue);
    }
}
