/*
 * Plays a shared run through a lost friend, a closed game and a return, once on one device and
 * once online. Both tests begin a run, give the friend known riches with Enrich, enter the next
 * floor, close and continue, and compare with CheckRiches. Continuing goes back to the state at
 * the entry of the floor, so gold added after TakeNextFloor must be gone again. Friend and Friends
 * are looked up at each use, since the hero comes and goes in between.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;
using Veyldrift.Player;
using Veyldrift.Save;

namespace Veyldrift.Game.Tests;

/// <summary>Two friends play two floors. In between the host closes the game, and the friend drops out. All that either has must be there again.</summary>
public sealed class BrokenEveningTests : OnlineTest
{
    private static IRunService Runs => GameServices.Get<IRunService>()!;

    private static RunState Friends => Party.Friend.Run!;

    private static PlayerController? Friend => CoopService.Friend.OrNone();

    [Fact]
    public void OnOneDevice()
    {
        var pad = SimulatedInput.PlugPad("Friend's pad");
        // The friend joins before the run starts, because BeginRun waits until its hero has left
        // hub mode.
        HoldShoulders(pad);
        BeginRun();
        Enrich();
        string hero = Friend!.ClassId;

        SimulatedInput.UnplugPad(pad);
        Step(30);
        Assert.False(Friend.Exists());
        pad = SimulatedInput.PlugPad("Friend's pad");
        Step(30);
        TakeNextFloor();

        // What this floor brings is given back with it.
        Friends.Gold += 1000;
        SimulatedInput.UnplugPad(pad);
        CloseAndContinue();
        pad = SimulatedInput.PlugPad("Tomorrow's pad");
        Step(30);
        // After continuing, a plugged pad alone does not bring the friend back. It has to hold the
        // shoulder buttons again.
        Assert.False(Friend.Exists());
        // The hero is hurt, so that a flask would be of use. Joining with the shoulder buttons
        // must still not drink one.
        Party.Own.Hero!.Health.SetShare(0.5f);
        int flask = Runs.HostRun!.FlaskCharges;
        HoldShoulders(pad);
        Assert.Equal(flask, Runs.HostRun.FlaskCharges);

        // Holding Select sends the friend away. Coming back afterwards must restore the same class
        // and riches.
        SimulatedInput.SetPadButton(pad, PadButton.Select, true);
        Step(100);
        SimulatedInput.SetPadButton(pad, PadButton.Select, false);
        Assert.False(Friend.Exists());
        HoldShoulders(pad);
        Assert.Equal(hero, Friend!.ClassId);
        // It is 301 and not 1301, because the extra 1000 came after the floor had been entered.
        CheckRiches(gold: 301);
    }

    [Fact]
    public void Online()
    {
        HostGame();
        Connect();
        Enter("friend", "ranger");
        BeginRun();
        Enrich();

        // The friend's own game keeps what it finds by floors, so it hears of each.
        Hear(UiKind.Run);
        TakeNextFloor();
        Hear(UiKind.Run);

        // The friend drops out with half of its gold, and a stranger looks in.
        Enter("stranger", "ranger");
        // The stranger must not inherit what the friend left behind.
        Assert.Equal(0, Friends.Gold);
        Enter("friend", "witch");
        // Of 301 gold, 150 went with the friend and 151 stayed. They are found again by the device
        // id, although the hello now names another class.
        CheckRiches(gold: 151);

        // What this floor brings is given back with it, but not what has been taken along.
        Friends.Gold += 1000;
        CoopNetHost.Close();
        CloseAndContinue();

        HostGame();
        Enter("friend", "ranger");
        Assert.Equal("ranger", Friend!.ClassId);
        CheckRiches(gold: 151);
        // Saying hello again from the same device must neither halve the gold again nor hand it
        // out twice.
        Enter("friend", "ranger");
        CheckRiches(gold: 151);

        // Older messages about an ended run are used up first, so that the next one heard belongs
        // to FinishRun.
        while (HasHeard(PresentationKind.RunEnded))
            Hear(PresentationKind.RunEnded);
        Runs.FinishRun(won: true);
        var summary = RunSummary.Read(Hear(PresentationKind.RunEnded), "ranger", seconds: 60);
        // The summary counts both parts: 150 taken along earlier and 151 still held make 301.
        Assert.Equal((301, 301, 12, 3),
            (summary.Result.GoldEarned, summary.Result.GoldKept, summary.Result.ShardsKept, summary.Result.GemsEarned));
    }

    private static void Enrich()
    {
        // An odd sum, so that the part taken along and the part left behind differ.
        Friends.Gold = 301;
        Friends.Keys = 6;
        Friends.Shards = 12;
        Friends.Gems = 3;
        Friend!.Weapons.SetSlot(1, ContentDB.Weapons["w_spear"]);
        // The blessing goes to whoever is acting, so without this scope it would not land on the
        // friend.
        using (Party.Act(Friend))
            GameServices.Get<IBlessingService>()!.Apply(ContentDB.Blessings["b_light_feet"]);
    }

    private static void CheckRiches(int gold)
    {
        Assert.Equal((gold, 6, 12, 3), (Friends.Gold, Friends.Keys, Friends.Shards, Friends.Gems));
        Assert.Equal("w_spear", Friend!.Weapons.Get(1)?.Base.Id);
        using (Party.Act(Friend))
            Assert.Equal(1, GameServices.Get<IBlessingService>()!.Active["b_light_feet"]);
    }

    private void BeginRun()
    {
        GameServices.Get<IGameFlow>()!.StartRun(new RunConfig { Seed = 5 });
        // The state alone is not enough: the friend's hero must exist and be out of hub mode
        // before Enrich can equip it.
        StepUntil(static () => State == GameState.Run && Friend.OrNone() is { IsHubMode: false });
        PlayOn(60);
    }

    private void TakeNextFloor()
    {
        int floor = Runs.HostRun!.FloorsEntered;
        Runs.AdvanceFloor();
        // The state stays Run between floors, so the counter of entered floors tells when the new
        // one is there.
        StepUntil(() => Runs.HostRun.FloorsEntered > floor);
        PlayOn(90);
    }

    private void CloseAndContinue()
    {
        // Goes through the title so that the run is taken up again from its save and not from the
        // running game.
        GameServices.Get<IGameFlow>()!.GoToTitle();
        StepUntil(static () => State == GameState.Title);
        Step(60);
        GameServices.Get<IGameFlow>()!.ContinueRun();
        StepUntil(static () => State == GameState.Run && Runs.InRun);
        Step(90);
    }

    /// <summary>The host plays with the keys.</summary>
    private void HoldShoulders(Gamepad pad)
    {
        Step(2);
        // The key press marks the keyboard as the host's device, which leaves the pad free for the
        // friend.
        SimulatedInput.Tap(Key.W);
        // Held for 50 steps and then let go for 50, so that no button is still down when the test
        // goes on.
        foreach (bool isHeld in new[] { true, false })
        {
            SimulatedInput.SetPadButton(pad, PadButton.LeftShoulder, isHeld);
            SimulatedInput.SetPadButton(pad, PadButton.RightShoulder, isHeld);
            Step(50);
        }

        Assert.True(Friend.Exists());
    }

    /// <summary>
    /// Each call opens a new connection. The device id tells who is coming, and the hero is the
    /// class asked for.
    /// </summary>
    private void Enter(string device, string hero)
    {
        Connect();
        SayHello(Hello.OfThisDevice() with { DeviceId = device, ClassId = hero });
        Hear(CoopMessage.Welcome);
        Step(10);
    }
}
