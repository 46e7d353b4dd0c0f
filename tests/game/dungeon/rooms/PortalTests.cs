/*
 * Takes a single portal at the origin through forming, use and folding by teleporting heroes and
 * stepping frames. Make creates it, Open also brings the host to it and waits until it has formed,
 * and Use interacts in the name of one hero and lets half a second's worth of frames follow.
 * Successful uses land in m_Uses, while questions and messages are read from the UI fakes, whose
 * recorded callbacks the tests call to give an answer.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class PortalTests : GameTest
{
    private readonly FakeHero m_Hero;
    private readonly SceneObject m_Room;
    /// <summary>
    /// Holds the hero acting when the portal was used, who need not be the one who pressed: if the
    /// host agrees to a guest's request, the host is listed.
    /// </summary>
    private readonly List<IPlayer?> m_Uses = [];

    public PortalTests()
    {
        m_Room = new SceneObject("Room");
        // Far enough away that a new portal stays closed until a test moves the host.
        m_Hero = FakeHero.SpawnHost(new(20f, 0f));
    }

    [Fact]
    public void ItOpensForWhoeverComesAndFoldsWhenAllHaveLeft()
    {
        // The limit for opening lies between x 5.4 and 5.6, the one for folding between 7.4 and
        // 7.6. The gap keeps a portal from opening and closing in turn for a hero who stands at
        // its edge.
        var portal = Make();
        Assert.False(portal.IsOpen);

        Stand(new(5.4f, 0.4f));
        Assert.False(portal.Interactable.CanInteract, "it is still forming");
        Step(60);
        Assert.True(portal.IsOpen && portal.Interactable.CanInteract);

        Stand(new(7.4f, 0.4f), frames: 60);
        Assert.True(portal.IsOpen);
        Stand(new(7.6f, 0.4f));
        Assert.False(portal.IsOpen || portal.Interactable.CanInteract);
        // Closer than the folding limit but not yet within the opening one, so even 120 frames
        // leave it closed.
        Stand(new(5.6f, 0.4f), frames: 120);
        Assert.False(portal.IsOpen);
    }

    [Fact]
    public void OneThatAppearsWaitsForTheFirstHero()
    {
        var portal = Make(appear: true);
        // Nobody is near, yet it stays open. It may fold after a hero has come close and left
        // again, for which one frame nearby is enough.
        Step(120);
        Assert.True(portal.IsOpen);

        Stand(new(2f, 0f));
        Stand(new(20f, 0f), frames: 2);
        Assert.False(portal.IsOpen);
    }

    [Fact]
    public void WhoeverDeclinesToLeaveSomethingBehindIsAskedAgainAndSoIsAFriend()
    {
        var ui = Fake.Register<IUIService>();
        var friend = FakeHero.SpawnFriend();
        var portal = Open(() => m_Uses.Add(Party.Acting.Hero));
        portal.Question = () => new("title", "body", "confirm");
        Use(portal, m_Hero);
        Use(portal, friend);
        // Asking does not use the portal up: host, friend and host again make three questions and
        // no use.
        Use(portal, m_Hero);
        Assert.Empty(m_Uses);

        // In a ShowConfirm call argument 3 is the callback for yes and argument 4 the one for no.
        // Below, the friend's yes counts as the use and calls off the questions still open.
        var questions = ui.CallsOf("ShowConfirm").ToArray();
        Assert.Equal(3, questions.Length);
        ((Action)questions[1][3]!)();
        Assert.Single(m_Uses);
        Assert.Single(ui.CallsOf("CancelConfirms"));
    }

    [Fact]
    public void AGuestIsNoLongerAskedAboutWhatTheHostHasTakenMeanwhile()
    {
        Fake.Register<IUIService>();
        var guest = Fake.Of<IGuestUI>();
        Party.Friend.Screen = guest;
        bool isChestClosed = true;
        string? whose = "Ann";
        var portal = Open(() => m_Uses.Add(Party.Acting.Hero));
        // The delegate reads both locals whenever it is called, so changing them later changes the
        // question while the guest is reading. A new MoreKey calls it off, a new owner does not.
        portal.Question = () => new("title", "captive", "confirm", MoreKey: isChestClosed ? "chest" : null, whose);
        Use(portal, FakeHero.SpawnFriend());

        // Whose loot lies there may change while they read.
        whose = null;
        Step();
        Assert.Empty(((Fake)(object)guest).CallsOf("CallOffQuestions"));

        isChestClosed = false;
        Step();
        Assert.NotEmpty(((Fake)(object)guest).CallsOf("CallOffQuestions"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatIsLostForBothIsAskedOfTheHostWhateverTheGuestSays(bool isAgreed)
    {
        var ui = Fake.Register<IUIService>();
        Party.Friend.IsOnline = true;
        var guest = FakeHero.SpawnFriend();
        var portal = Open(() => m_Uses.Add(Party.Acting.Hero));
        portal.Question = () => new("title", "body", "confirm");
        // Both heroes stand at the portal, so nobody has to be waited for and the answers alone
        // decide.
        guest.Teleport(m_Hero.Position);
        Use(portal, guest);
        ((Action)ui.CallsOf("ShowConfirm").Single()[3]!)();
        Assert.Empty(m_Uses);

        // The guest's yes merely passes the question on to the host, whose answer is final.
        var hosts = ui.CallsOf("ShowConfirm").Last();
        Assert.Equal(2, ui.CallsOf("ShowConfirm").Count());
        ((Action)hosts[isAgreed ? 3 : 4]!)();
        Assert.Equal(isAgreed ? [m_Hero] : [], m_Uses);
    }

    [Fact]
    public void OnlyAUseThatFailsOrIsMeantToBeRepeatedLeavesItUsable()
    {
        bool isBroken = true;
        // The exception is thrown before Add runs, so a failed use leaves the list empty. It must
        // also leave the portal usable, which the next use proves.
        var portal = Open(() => m_Uses.Add(isBroken ? throw new InvalidOperationException("closed road") : Party.Acting.Hero));

        Use(portal, m_Hero);
        Assert.Single(Warnings, warning => warning.Contains("portal.use"));

        isBroken = false;
        Use(portal, m_Hero);
        Use(portal, m_Hero);
        Assert.Single(m_Uses);

        portal.Reusable = true;
        Use(portal, m_Hero);
        Assert.Equal(2, m_Uses.Count);
    }

    //                      at the hub's gate, who uses it, where the other stands
    [Theory]
    [InlineData(false, false, 5f,  true,  null,                                           null)]
    [InlineData(false, false, 6f,  false, "Waiting for your partner to reach the gate.", "Your partner is waiting at the gate.")]
    [InlineData(false, true,  6f,  false, "Waiting for your partner to reach the gate.", "Your partner is waiting at the gate.")]
    [InlineData(true,  false, 60f, true,  null,                                           null)]
    [InlineData(true,  true,  1f,  false, "The host starts the run here.",               "Your partner is ready at the gate.")]
    public void AnOnlinePartyGoesTogether(
        bool hostStarts, bool isFriendUser, float otherAt, bool mayGo, string? userReads, string? otherReads)
    {
        var ui = Fake.Register<IUIService>();
        var guest = Fake.Of<IGuestUI>();
        Party.Friend.Screen = guest;
        Party.Friend.IsOnline = true;
        var friend = FakeHero.SpawnFriend();
        var portal = Open(() => m_Uses.Add(Party.Acting.Hero));
        portal.HostStarts = hostStarts;
        var (user, other) = isFriendUser ? (friend, m_Hero) : (m_Hero, friend);
        other.Teleport(new(otherAt, 0f));

        Use(portal, user);
        // A second try tells the user again, but the partner is not told twice.
        if (!mayGo)
            Use(portal, user);

        Assert.Equal(mayGo ? [m_Hero] : [], m_Uses);
        var (userScreen, otherScreen) = isFriendUser ? ((Fake)guest, ui) : (ui, (Fake)guest);
        Assert.Equal(mayGo ? [] : [userReads, userReads], userScreen.CallsOf("ShowToast").Select(call => call[0]));
        Assert.Equal(mayGo ? [] : [otherReads], otherScreen.CallsOf("ShowToast").Select(call => call[0]));

        // A dead partner is no longer waited for, so the rows with a distance of 6 now go through.
        // At a gate where the host starts, the guest still cannot, even with the host dead.
        other.Health.Kill();
        Use(portal, user);
        Assert.Equal(mayGo || !hostStarts, m_Uses.Count > 0);
    }

    [Fact]
    public void NobodyWaitsForAPartnerWhoHasLeftTheKeyboardWithAScreenOpen()
    {
        Party.Friend.IsOnline = true;
        var friend = FakeHero.SpawnFriend(new(60f, 0f));
        var portal = Open(() => m_Uses.Add(Party.Acting.Hero));
        BusyHero.Set(friend, true);
        Use(portal, m_Hero);
        Assert.Empty(m_Uses);

        // The partner is far away with a screen open: right away this blocks the use, after 31
        // more seconds it no longer does.
        StepSeconds(31);
        Use(portal, m_Hero);
        Assert.Single(m_Uses);
    }

    [Fact]
    public void WhatOneWithoutANameOffersStandsOverIt() =>
        Assert.True(Make().Interactable.NameHeight >= Art.Sprite("prop.portal").Bounds.Max.Y);

    [Fact]
    public void AStripIsCutAtItsGap()
    {
        var sheet = new Texture(200, 10, "strip");
        // Frames are 10 wide, so those at 0, 10 and 20 touch, and the next starts at 50 instead of
        // 30. That gap splits the strip into three frames for Spin and two for Form; Fold is Form
        // reversed.
        Sprite[] frames = [.. new[] { 0, 10, 20, 50, 60 }.Select(x => new Sprite(sheet, new Rect(x, 0f, 10f, 10f), Vector2.Half))];

        var cut = PortalClips.Cut(new AnimClip { Key = "gate", Frames = frames, Fps = 0f });
        var plain = PortalClips.Cut(new AnimClip { Key = "gate", Frames = frames[..3], Fps = 7f });

        Assert.Equal(frames[..3], cut.Spin!.Frames);
        Assert.Equal(frames[3..], cut.Form!.Frames);
        Assert.Equal([frames[4], frames[3]], cut.Fold!.Frames);
        // A rate of 0 is replaced by 10 for spinning, while forming and folding run once at 12.
        // The strip without a gap keeps its own rate of 7 and has no Form.
        Assert.Equal((10f, 12f, 12f, false), (cut.Spin.Fps, cut.Form.Fps, cut.Fold.Fps, cut.Form.Loop || cut.Fold.Loop));
        Assert.Equal(7f, plain.Spin!.Fps);
        Assert.Null(plain.Form);
    }

    private Portal Make(bool appear = false, Action? onUse = null) =>
        Portal.Create(m_Room, Vector2.Zero, Color.White, "ui.dungeon.prompt.descend", onUse, appear);

    /// <summary>An open portal, with the heroes beside it.</summary>
    private Portal Open(Action onUse)
    {
        var portal = Make(onUse: onUse);
        Stand(Vector2.Zero, frames: 60);
        return portal;
    }

    private void Stand(Vector2 at, int frames = 1)
    {
        m_Hero.Teleport(at);
        // The portal notices who is near as frames pass, so moving the hero is not enough by
        // itself.
        Step(frames);
    }

    private void Use(Portal portal, IPlayer user)
    {
        // Interact is called without asking CanInteract, so a spent portal has to refuse by
        // itself. The frames run after the acting scope has ended.
        using (Party.Act(user))
            portal.Interactable.Interact(user);
        Step(30);
    }
}
