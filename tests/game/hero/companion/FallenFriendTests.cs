/*
 * Checks what happens when one of two local heroes falls: who helps, when a death counts, and what
 * brings the fallen back. The constructor lets the friend join, enters the run and collects each
 * PlayerDiedEvent. Fell strikes a hero down, and the tests then move the helper, take the pad away
 * or publish an event. While help can still come, Party.Own.AwaitsHelp is set for the host and no
 * death is published.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Player;

namespace Veyldrift.Tests;

public sealed class FallenFriendTests : FriendTest
{
    /// <summary>
    /// Holds the deaths that were announced, in order. A fall that still awaits help must not
    /// appear here.
    /// </summary>
    private readonly List<IPlayer> m_Dead = [];

    public FallenFriendTests()
    {
        // Joining comes before the run, since a friend without a seat cannot join in the middle of
        // one.
        Join();
        EnterRun();
        EventBus.Subscribe<PlayerDiedEvent>(death => m_Dead.Add(death.Player));
    }

    [Theory]
    [InlineData("host")]
    [InlineData("friend")]
    public void WhoeverStandsHelpsTheOtherUp(string who)
    {
        var fallen = who == "host" ? Hero : Friend!;
        var helper = who == "host" ? Friend! : Hero;
        Fell(fallen);
        Assert.True(fallen.IsDown);

        // Whatever help these 1.5 s may give is lost in the second spent 3 units away. After that
        // it takes between 1.4 and 1.6 s beside the fallen hero.
        StepSeconds(1.5);
        helper.Teleport(fallen.Position + 3f * Vector2.Right);
        StepSeconds(1);
        helper.Teleport(fallen.Position + Vector2.Right);
        StepSeconds(1.4);
        Assert.True(fallen.IsDown);

        StepSeconds(0.2);
        Assert.True(fallen.IsAlive);
        Assert.Equal(0.4f, fallen.Health.Normalized, 0.01f);
        Assert.False(Party.Own.AwaitsHelp);
        Assert.Empty(m_Dead);
    }

    [Theory]
    [InlineData("host")]
    [InlineData("friend")]
    public void WhoeverFallsAgainNoLongerReadsThatTheyAreUp(string who)
    {
        var fallen = who == "host" ? Hero : Friend!;
        HashSet<object?> toRead = [];
        // The set follows the messages as they are shown and taken back, so it holds what can be
        // read at the moment.
        UI.Does("ShowToast", call => toRead.Add(call[0])).Does("TakeBackToast", call => toRead.Remove(call[0]));
        Fell(fallen);
        EventBus.Publish(new RoomClearedEvent());
        Assert.Equal([Loc.T("ui.coop.revived")], toRead);

        StepSeconds(2);
        Fell(fallen);
        // The earlier good news must be taken back, or it would stand beside the new fall.
        Assert.Equal([Loc.T("ui.coop.down", Party.Of(fallen).Label)], toRead);
    }

    [Theory]
    [InlineData("the friend falls")]
    [InlineData("the friend leaves")]
    [InlineData("the pad stays away")]
    public void WithoutAHelperTheHostDiesOnce(string how)
    {
        Fell(Hero);
        Assert.True(Party.Own.AwaitsHelp);
        Assert.Empty(m_Dead);

        if (how == "the friend falls")
            Fell(Friend!);
        else if (how == "the pad stays away")
            LosePadFor(61);
        else
            Coop.Leave();
        Step(3);

        Assert.False(Party.Own.AwaitsHelp);
        // One entry, and the host's: a friend who falls last announces no death of their own.
        Assert.Equal([Hero], m_Dead);
    }

    [Fact]
    public void AFriendWhoseLineFailsForAMomentStillHelpsTheHostUp()
    {
        Fell(Hero);
        // Five seconds without the pad keep the host waiting for help, where 61 seconds end it.
        LosePadFor(5);
        Assert.True(Party.Own.AwaitsHelp);
        Assert.Empty(m_Dead);

        SimulatedInput.PlugPad("Friend's pad");
        // Within 0.2 s the returning pad has its hero back, without the shoulder buttons.
        StepSeconds(0.2);
        Friend!.Teleport(Hero.Position);
        StepSeconds(2.1);
        Assert.True(Hero.IsAlive);
    }

    /// <summary>A hired sword may have won it.</summary>
    [Fact]
    public void AWonRoomAlsoBringsBackAHostWhoWaitsForTheFriendsReturn()
    {
        Fell(Hero);
        LosePadFor(5);
        EventBus.Publish(new RoomClearedEvent());
        // No step lies between the event and this check, so the host must rise while the event is
        // being published.
        Assert.True(Hero.IsAlive);
        Assert.False(Party.Own.AwaitsHelp);
    }

    [Fact]
    public void ADeathIsNoLongerHeldOnceTheHostStandsOrIsAnotherHero()
    {
        Fell(Hero);
        // The host is revived here without any helper, and the waiting has to end all the same.
        Hero.Health.Revive(1f, 0f);
        Step();
        Assert.False(Party.Own.AwaitsHelp);

        Fell(Hero);
        // Spawning another hero ends the waiting at once, with no step in between.
        Hero = Spawn(run: null);
        Assert.False(Party.Own.AwaitsHelp);
    }

    [Theory]
    [InlineData("room")]
    [InlineData("way on")]
    [InlineData("floor")]
    public void AWonRoomAndTheWayToANewFloorBringBothBack(string news)
    {
        // The host falls in the room case and the friend in the other two. The friend's saved
        // health is therefore 1 in the first and 0.4 in the others.
        Fell(news == "room" ? Hero : Friend!);
        if (news == "room")
            EventBus.Publish(new RoomClearedEvent());
        else if (news == "way on")
            EventBus.Publish(new FloorClearedEvent());
        else
            EventBus.Publish(new FloorStartedEvent());

        Assert.True(Hero.IsAlive && Friend!.IsAlive);
        Assert.False(Party.Own.AwaitsHelp);

        // The run may be saved right after.
        Assert.Equal(news == "room" ? 1f : 0.4f, Friend!.Run!.HpFraction, 0.01f);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void WhoeverFightsOnAloneMayKeepAwayFromTheFallenHost(bool isFight, bool isFetched)
    {
        // The friend stands 14 units away. In a fight they are left there; without one they are
        // fetched to within 2 units of the host.
        Fake.Register<IDungeonService>().Answers("IsWalkable", true).Answers("IsFightAt", isFight);
        Fell(Hero);
        Friend!.Teleport(Hero.Position + 14f * Vector2.Right);
        Step();

        Assert.Equal(isFetched, Vector2.Distance(Friend.Position, Hero.Position) < 2f);
    }

    [Fact]
    public void AFallenFriendDoesNotComeBackWholeWithANewHero()
    {
        Fell(Friend!);
        // Entering again may make both heroes anew, but a friend who was down comes back with 0.4
        // of their health and not all of it.
        EnterRun();

        Assert.Equal(0.4f, Friend!.Health.Normalized, 0.01f);
    }

    private void LosePadFor(double seconds)
    {
        SimulatedInput.UnplugPad(Pad);
        StepSeconds(seconds);
    }

    private void Fell(PlayerController hero)
    {
        // The 0.7 s pass before the blow, so they add to the times a test counts. The step after
        // it lets the fall take effect before a test looks.
        StepSeconds(0.7);
        hero.Health.TakeDamage(Blow(100_000f));
        Step();
    }
}
