/*
 * Checks the friend's seat from joining to leaving: which pad may join, who gets a lost pad back,
 * and what the seat keeps. Most tests use Join or hold both shoulder buttons, enter a run where
 * they need one, and then change devices or distances. PlayerDevices says whose pad is whose, and
 * Party.Friend.Run holds the seat's own state during a run. Joining for the first time works in
 * town only, so Join comes before EnterRun.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Player;
using Veyldrift.Run;

namespace Veyldrift.Tests;

public sealed class FriendSeatTests : FriendTest
{
    [Theory]
    [InlineData("friend's", 0.5, "host's pad", false)]
    [InlineData("friend's", 0.7, "host's pad", true)]
    [InlineData("host's", 0.7, "host's pad", false)]
    [InlineData("host's", 0.7, "keys", true)]
    public void AFriendJoinsWithBothShoulderButtonsOfAPadThatIsFree(string asking, double seconds, string lastUsedByHost, bool joins)
    {
        // A key gives the host the keyboard and so frees the host's pad for a friend.
        if (lastUsedByHost == "keys")
            SimulatedInput.Tap(Key.W);
        Step();
        var pad = asking == "friend's" ? Pad : HostPad;
        // Half a second is too short and 0.7 s is enough. The pad the host last used does not
        // join, however long it is held.
        HoldShoulders(pad, seconds);

        Assert.Equal(joins, CoopService.LocalFriendActive);
        Assert.Equal(joins, Friend.Exists());
        Assert.Equal(joins ? pad : null, PlayerDevices.OfFriend);
        // Without a friend the class is null, which differs from the host's too, so this holds in
        // every case.
        Assert.NotEqual(Hero.ClassId, Friend.OrNone()?.ClassId);
    }

    [Fact]
    public void TwoPadsOneAfterTheOtherDoNotJoinTogether()
    {
        SimulatedInput.Tap(Key.W);
        Step();
        // Two holds of 0.4 s on different pads do not add up to one of 0.8. The second pad has to
        // reach the full time by itself.
        SetShoulders(HostPad, isHeld: true);
        StepSeconds(0.4);
        SetShoulders(HostPad, isHeld: false);
        SetShoulders(Pad, isHeld: true);
        StepSeconds(0.4);
        Assert.False(Friend.Exists());

        StepSeconds(0.3);
        Assert.True(Friend.Exists());
    }

    /// <summary>The friend who has just read how to join has moved the stick. One player who goes from the mouse to the pad is alone.</summary>
    [Theory]
    [InlineData("pad", true)]
    [InlineData("mouse", false)]
    public void WhoeverMovedAStickMayJoinBesideAnotherPad(string other, bool joins)
    {
        // Without the host's pad there is just one left, and the stick then looks like the same
        // player changing from keys to pad.
        if (other == "mouse")
        {
            SimulatedInput.UnplugPad(HostPad);
            SimulatedInput.Tap(Key.W);
        }

        Step();
        SimulatedInput.SetStick(Pad, PadStick.Left, Vector2.Right);
        Step(2);
        SimulatedInput.SetStick(Pad, PadStick.Left, Vector2.Zero);
        Step();
        // Moving the stick has made this pad the host's. It can still go to a friend, provided the
        // host has another pad to play with.
        Assert.Equal(Pad, PlayerDevices.OfHost);
        Join();

        Assert.Equal(joins, Friend.Exists());
    }

    [Fact]
    public void WhoeverHasJustTriedThePadIsToldToHoldOnUntilTheHostsNextKey()
    {
        SimulatedInput.UnplugPad(HostPad);
        SimulatedInput.Tap(Key.W);
        Step();
        SimulatedInput.Tap(Pad, PadButton.West);
        Step();
        HoldShoulders(Pad, 0.7);
        Assert.StartsWith("Player 2: keep holding!", Toast);
        // The message is taken back when the buttons are let go, so the last one taken back is the
        // one last shown.
        Assert.Equal(Toast, UI.CallsOf("TakeBackToast").Last()[0]);

        SetShoulders(Pad, isHeld: true);
        StepSeconds(0.7);
        Assert.False(Friend.Exists());
        // The key proves that someone else is at the keyboard, and the hold that is still going on
        // is accepted without a new press.
        SimulatedInput.Tap(Key.W);
        Step(2);
        Assert.True(Friend.Exists());
    }

    [Fact]
    public void NobodyJoinsInTheMiddleOfARun()
    {
        EnterRun();
        Join();

        Assert.False(Friend.Exists());
    }

    [Theory]
    [InlineData("select for a moment", false)]
    [InlineData("select for long", true)]
    [InlineData("unplugged", true)]
    public void TheFriendLeavesOnPurposeOrWithoutAPad(string how, bool leaves)
    {
        Join();
        if (how == "unplugged")
            SimulatedInput.UnplugPad(Pad);
        else
            SimulatedInput.SetPadButton(Pad, PadButton.Select, true);
        // Select has to be held for more than 1.4 and at most 1.6 s. In town, an unplugged pad
        // ends the seat within that time as well.
        StepSeconds(how == "select for a moment" ? 1.4 : 1.6);

        Assert.Equal(leaves, !Friend.Exists());
        Assert.Equal(leaves, PlayerDevices.OfFriend is null);
        Assert.Equal(leaves, Toast == "Player 2 left");
    }

    [Theory]
    [InlineData("leaves")]
    [InlineData("changes class")]
    [InlineData("dies")]
    public void TheHostsPromptStaysWhenTheFriendGoes(string how)
    {
        Fake.Register<IProgressionService>().Answers("IsClassUnlocked", true).Answers("SelectedClass", "knight");
        Join();
        if (how == "dies")
            EnterRun();
        Step(2);
        // The well stands halfway between the heroes, so that both have it in reach and both ask
        // for the prompt.
        AddSolid<CircleCollider>(Layers.Interactable, (Hero.Position + Friend!.Position) / 2f, circle => circle.Radius = 0.2f).Add<Well>();
        StepSeconds(0.5);
        Assert.NotNull(Hero.CurrentInteractable);
        Assert.NotNull(Friend.CurrentInteractable);

        switch (how)
        {
            case "leaves": SimulatedInput.UnplugPad(Pad); break;
            case "changes class": SimulatedInput.Tap(Pad, PadButton.North); break;
            case "dies": Friend.Health.Kill(); break;
        }

        StepSeconds(1);
        // The last call decides what is on screen. A null there would mean that the friend's going
        // had wiped the host's prompt.
        Assert.NotNull(UI.CallsOf("SetInteractPrompt").Last()[0]);
    }

    [Theory]
    [InlineData("leaves")]
    [InlineData("loses the pad")]
    [InlineData("loses the pad, and the host too")]
    [InlineData("loses the pad, and the host has changed to the keys")]
    public void InARunAFriendTakesTheSameSeatAgain(string how)
    {
        Join();
        EnterRun();
        var seat = Party.Friend.Run!;
        seat.Gold = 50;
        string hero = Friend!.ClassId;
        var pad = Pad;
        // The case is recognised by the beginning or end of its text, so rewording one of the
        // strings changes what is tested.
        if (how == "leaves")
        {
            Coop.Leave();
            Step();
        }
        else
        {
            // The host has to be on the keys before the friend's pad goes, so that the pad which
            // returns can be the friend's and no other.
            if (how.EndsWith("keys"))
            {
                SimulatedInput.UnplugPad(HostPad);
                Step();
                SimulatedInput.Tap(Key.W);
                Step();
            }

            SimulatedInput.UnplugPad(Pad);
            if (how.EndsWith("too"))
                SimulatedInput.UnplugPad(HostPad);
            Step();
            pad = SimulatedInput.PlugPad("Friend's pad");
            StepSeconds(0.2);
        }

        // A lost pad brings the friend back by itself, unless the host's pad is gone too and
        // nobody can tell whose this is. Then, as after leaving on purpose, the shoulder buttons
        // are needed.
        Assert.Equal(how.StartsWith("loses") && !how.EndsWith("too"), Friend.Exists());
        if (!Friend.Exists())
            HoldShoulders(pad, 0.7);
        Assert.Equal(pad, PlayerDevices.OfFriend);
        // The very same run state must come back, with its 50 gold and the same class.
        Assert.Same(seat, Friend!.Run);
        Assert.Equal((hero, 50), (Friend.ClassId, seat.Gold));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    public void WhoeverWasAwayWhenAnActBeganHasAFullFlaskToo(int newActs, int refills)
    {
        Join();
        EnterRun();
        Coop.Leave();
        Step();
        // Registered after the friend has gone, so the calls it counts come from the return alone.
        var potions = Fake.Register<IPotionService>();
        Run.Act += newActs;
        Join();

        Assert.Equal(refills, potions.CallsOf("RefillFlask").Count());
    }

    [Theory]
    [InlineData(70, false)]
    [InlineData(1, true)]
    public void APadOfAFriendWhoHasGoneIsNotTakenForTheFriend(double awaySeconds, bool losesHostsPadToo)
    {
        Join();
        EnterRun();
        SimulatedInput.UnplugPad(Pad);
        // After 70 s the pad has been away too long. In the other case one second would be short
        // enough, but the host's pad is missing as well, so the new one could be either.
        StepSeconds(awaySeconds);
        if (losesHostsPadToo)
            SimulatedInput.UnplugPad(HostPad);
        Step();
        var pad = SimulatedInput.PlugPad("Friend's pad");
        StepSeconds(0.5);

        // The host takes it up.
        SimulatedInput.Tap(pad, PadButton.South);
        // The value is dropped; the test wants the reading itself, right after the press.
        _ = PlayerDevices.OfHost;
        StepSeconds(0.5);
        Assert.False(Friend.Exists());
    }

    /// <summary>Whoever looks for a battery may pause meanwhile.</summary>
    [Theory]
    [InlineData(true, "1", true)]
    [InlineData(false, "1", false)]
    [InlineData(true, "2", false)]
    public void ALostPadIsWaitedForInAPauseAndToldFromOthersOfItsModel(bool isPaused, string serial, bool returns)
    {
        Pad = SimulatedInput.PlugPad("Friend's pad", serial: "1");
        Step();
        Join();
        EnterRun();
        var time = Fake.Register<ITimeService>().Answers("IsPaused", isPaused);
        SimulatedInput.UnplugPad(Pad);
        // These 70 s are more than a lost pad is waited for, but in a pause they do not count. One
        // second after the pause, the seat is still open.
        StepSeconds(70);
        time.Answers("IsPaused", false);
        StepSeconds(1);
        Assert.False(Friend.Exists());

        // The name is the same in all cases. A pad with serial 2 is another one of the same model
        // and must not bring the friend back.
        SimulatedInput.PlugPad("Friend's pad", serial: serial);
        StepSeconds(0.5);
        Assert.Equal(returns, Friend.Exists());
    }

    [Fact]
    public void AFriendWhoHasContinuedTheRunWithTheirPadReadsHowToComeBack()
    {
        Join();
        EnterRun();
        Coop.SceneObject.Destroy();
        SimulatedInput.UnplugPad(HostPad);
        Step();
        // With the service destroyed and the statics reset, nothing is remembered of who held
        // which pad, while the run goes on.
        PlayerDevices.ResetStatics();
        new SceneObject("CoopService").Add<CoopService>();
        // The friend's pad is the first one used now, so it is taken for the host's until a key
        // shows that the host sits elsewhere.
        SimulatedInput.Tap(Pad, PadButton.South);
        StepSeconds(1);
        SetShoulders(Pad, isHeld: true);
        StepSeconds(0.7);
        Assert.StartsWith("Player 2: keep holding!", Toast);

        SimulatedInput.Tap(Key.W);
        Step(2);
        Assert.True(Friend.Exists());
    }

    [Fact]
    public void EachPadSteersItsOwnHero()
    {
        UseRealInput();
        // UseRealInput spawns a hero with a run, in the middle of which nobody joins. A hero
        // without one takes its place first.
        Hero = Spawn(run: null);
        Join();
        SimulatedInput.SetStick(Pad, PadStick.Left, Vector2.Right);
        SimulatedInput.SetStick(HostPad, PadStick.Left, Vector2.Left);
        SimulatedInput.SetStick(Pad, PadStick.Right, Vector2.Up);
        StepSeconds(0.5);

        Assert.True(Hero.Position.X < -1f);
        Assert.True(Friend!.Position.X > 1f);
        // The host has moved the left stick alone and aims where they walk. The friend walks right
        // but aims up, because the right stick goes before the walking direction.
        Assert.Equal((Vector2.Left, Vector2.Up), (Hero.AimDirection, Friend.AimDirection));
    }

    [Fact]
    public void TheHostWalksOnWhenTheFriendLeaves()
    {
        UseRealInput();
        Hero = Spawn(run: null);
        Join();
        SimulatedInput.SetStick(HostPad, PadStick.Left, Vector2.Left);
        // Two seconds are enough for the friend to leave, while the host's stick is held all the
        // time and must go on steering.
        SimulatedInput.SetPadButton(Pad, PadButton.Select, true);
        StepSeconds(2);
        Assert.False(Friend.Exists());
        Assert.True(Hero.Velocity.X < -1f);

        // Whoever takes the friend's pad up next plays the one hero that is left.
        SimulatedInput.SetStick(HostPad, PadStick.Left, Vector2.Zero);
        // Select is let go before the pad is taken up again, so the stick alone is tested.
        SimulatedInput.SetPadButton(Pad, PadButton.Select, false);
        SimulatedInput.SetStick(Pad, PadStick.Left, Vector2.Right);
        StepSeconds(0.5);
        Assert.True(Hero.Velocity.X > 1f);
    }

    [Fact]
    public void InTownTheFriendTriesOnOtherHeroesAndKeepsTheLastWhenThePadIsLost()
    {
        Join();
        string first = Friend!.ClassId;
        var spot = Friend.Position;
        SimulatedInput.Tap(Pad, PadButton.North);
        Step();

        string chosen = Friend.ClassId;
        Assert.NotEqual(first, chosen);
        // The new hero stands exactly where the last one stood.
        Assert.Equal(spot, Friend.Position);

        SimulatedInput.UnplugPad(Pad);
        Step();
        Assert.False(Friend.Exists());
        SimulatedInput.PlugPad("Friend's pad");
        StepSeconds(0.2);
        // The seat remembers the class tried on last, and not the one it was given on joining.
        Assert.Equal(chosen, Friend.OrNone()?.ClassId);
    }

    [Fact]
    public void AFriendPlaysOnlyHeroesWhoAreUnlocked()
    {
        Fake.Register<IProgressionService>().Answers("SelectedClass", "knight")
            .Does("IsClassUnlocked", call => call[0] is "knight" or "stalker");
        Join();
        // Of the two unlocked classes the host plays the knight, so the friend starts as the
        // other.
        Assert.Equal("stalker", Friend!.ClassId);

        SimulatedInput.Tap(Pad, PadButton.North);
        Step();
        // When changing, the friend may take the host's class; here it is the only other one
        // unlocked.
        Assert.Equal("knight", Friend.ClassId);
    }

    [Fact]
    public void WhoeverTriesOnSeveralHeroesReadsTheNameOfTheLast()
    {
        Fake.Register<IProgressionService>().Answers("IsClassUnlocked", true).Answers("SelectedClass", "knight");
        Join();
        // Holds what can be read at the moment. After four quick changes, just the last name may
        // be left, or the messages would pile up.
        HashSet<object?> toRead = [];
        UI.Does("ShowToast", call => toRead.Add(call[0])).Does("TakeBackToast", call => toRead.Remove(call[0]));
        for (int press = 0; press < 4; press++)
        {
            SimulatedInput.Tap(Pad, PadButton.North);
            Step(2);
        }

        Assert.Equal([$"Player 2: {Loc.T(Friend!.Class!.NameKey)}"], toRead);
    }

    [Fact]
    public void TheSeatGoesWithTheHostsRunAndKeepsItsOwnGold()
    {
        Join();
        Run.Act = 2;
        Run.Config.GloomTier = 3;
        EnterRun();
        var seat = Party.Friend.Run!;
        seat.Gold = 50;
        seat.PotionEffects.AddRange([new() { SecondsLeft = PotionEffect.UntilNextFloor }, new() { SecondsLeft = 9f }]);
        // A step on the same floor removes nothing. This shows that the change of floor below is
        // what ends the first effect.
        Step();
        Assert.Equal(2, seat.PotionEffects.Count);
        Run.GlobalFloor = 4;
        Run.FloorSeed = 7;
        Step();

        // The effect that lasts until the next floor is gone, and the timed one has stayed.
        Assert.Equal(9f, Assert.Single(seat.PotionEffects).SecondsLeft);
        Assert.Same(seat, Friend!.Run);
        // Act, floor and gloom tier follow the host's run, while the class and the gold belong to
        // the seat.
        Assert.Equal((2, 4, 3), (seat.Act, seat.GlobalFloor, seat.Config.GloomTier));
        Assert.Equal(Friend.ClassId, seat.Config.ClassId);
        Assert.True(Friend.Stats.HasSource(GloomModifiers.Source));
        Assert.Equal(0, Run.Gold);

        // A new act may make the host's hero anew, and the friend's with it, who is then given back all that the run has granted.
        IPlayer? announced = null;
        Party.FriendSpawned += hero => announced = hero;
        // Entering again makes the friend's hero anew. The seat must be the same object, and the
        // event must hand out the new hero.
        EnterRun();
        Assert.Same(seat, Friend.Run);
        Assert.Same(Friend, announced);

        // A host without a run is back in town, so the friend's run ends too.
        Hero = Spawn(run: null);
        Step();
        Assert.Null(Party.Friend.Run);
        Assert.True(Friend.IsHubMode);
    }

    [Theory]
    [InlineData(12.5f, false, false)]
    [InlineData(13.5f, false, true)]
    [InlineData(13.5f, true, false)]
    public void AFriendIsPulledBackBeforeLeavingThePictureButNotIntoAPit(float distance, bool isHostOverPit, bool isPulled)
    {
        Join();
        EnterRun();
        // The friend is pulled from somewhere between 12.5 and 13.5 units on. With the host over a
        // pit there is no good ground beside them, so nobody is pulled.
        Fake.Register<IDungeonService>().Answers("IsWalkable", !isHostOverPit).Answers("IsHarmful", isHostOverPit);
        Friend!.Teleport(Hero.Position + distance * Vector2.Right);
        Step();

        Assert.Equal(isPulled, Vector2.Distance(Friend.Position, Hero.Position) < 2f);
    }

    /// <summary>With lava all around the host but for one place. None is left while the host wades through it.</summary>
    [Theory]
    [InlineData("is pulled", 0f, 1f, 0f, 1f)]
    [InlineData("is pulled", 0f, 0f, 0f, 0f)]
    [InlineData("is pulled", 3f, 0f, 14f, 0f)]
    [InlineData("comes back", 0f, 1f, 0f, 1f)]
    [InlineData("comes back", 3f, 0f, 3f, 0f)]
    public void AFriendIsNeverSetIntoLava(string how, float safeX, float safeY, float x, float y)
    {
        Join();
        EnterRun();
        var safe = Hero.Position + new Vector2(safeX, safeY);
        // Everything is harmful except within 0.1 of the one safe place, which SafeGroundNear also
        // answers.
        Fake.Register<IDungeonService>().Answers("IsWalkable", true).Answers("SafeGroundNear", safe)
            .Does("IsHarmful", at => Vector2.Distance((Vector2)at[0]!, safe) > 0.1f);
        if (how == "is pulled")
        {
            Friend!.Teleport(Hero.Position + 14f * Vector2.Right);
        }
        else
        {
            SimulatedInput.UnplugPad(Pad);
            Step();
            SimulatedInput.PlugPad("Friend's pad");
        }

        StepSeconds(0.1);

        // A safe place 3 units from the host is too far for a pull, so the friend stays at 14. A
        // friend who comes back has to stand somewhere and is put there all the same.
        Assert.Equal(Hero.Position + new Vector2(x, y), Friend!.Position);
    }

    /// <summary>Mostly they part because one of them holds a way, and that goes on beside the host.</summary>
    [Theory]
    [InlineData(1f, false)]
    [InlineData(-1f, true)]
    public void WhoeverIsPulledBesideLavaSeesItBeforeTheyRunOn(float way, bool runsOn)
    {
        Join();
        EnterRun();
        // The lava begins 1.5 units to the right of the host, so a stick held right leads into it
        // and one held left leads away.
        float shore = Hero.Position.X + 1.5f;
        Fake.Register<IDungeonService>().Answers("IsWalkable", true).Does("IsHarmful", at => ((Vector2)at[0]!).X > shore);
        SimulatedInput.SetStick(Pad, PadStick.Left, new Vector2(way, 0f));
        // The stick is already held when the pull comes, as it would be in play.
        Step(2);
        Friend!.Teleport(Hero.Position + 14f * Vector2.Right);
        Step();
        var spot = Friend.Position;

        StepSeconds(0.9);
        // Towards the lava, the held stick does not count yet after 0.9 s, but it does after 1.3
        // s. Away from it, the friend runs on without that wait.
        Assert.Equal(runsOn, Vector2.Distance(spot, Friend.Position) > 0.5f);
        StepSeconds(0.4);
        Assert.True(Vector2.Distance(spot, Friend.Position) > 0.5f);
    }

    [Fact]
    public void TheFirstPictureOfAFloorShowsBothBesideEachOther()
    {
        Join();
        EnterRun();
        Friend!.Teleport(Hero.Position + 90f * Vector2.Right);
        // Publishing alone must bring the friend over from 90 units. A step later would be too
        // late for the first picture.
        EventBus.Publish(new FloorStartedEvent());

        Assert.InRange(Vector2.Distance(Friend.Position, Hero.Position), 0f, 2f);
    }

    [Fact]
    public void OnlyAClassOfItsOwnGetsTheFriendsExperience()
    {
        var progression = Fake.Register<IProgressionService>().Answers("IsClassUnlocked", true).Answers("SelectedClass", "knight");
        Join();
        Party.ShareXp(40);
        Assert.Equal([Friend!.ClassId, 40L], Assert.Single(progression.CallsOf("AddXp")));

        // Now both play the same class. The second share must add nothing, so the one call from
        // before is still the only one.
        Hero = Spawn(run: null, Friend.ClassId);
        progression.Answers("SelectedClass", Hero.ClassId);
        Step();
        Party.ShareXp(40);
        Assert.Single(progression.CallsOf("AddXp"));
    }

    private sealed class Well : Component, IInteractable
    {
        /// <summary>
        /// Can be used while the member who is acting has a hero, so host and friend are each
        /// judged for themselves.
        /// </summary>
        public bool CanInteract => Party.Acting.Hero.Exists();
        public string Prompt => "Drink";
        public int Priority => 0;
        public bool IsForGood => false;

        public void Interact(IPlayer player) { }
    }
}
