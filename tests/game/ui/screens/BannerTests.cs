/*
 * Checks the notices that appear over the game: floor names, new levels, toasts, lessons and the
 * loading screen. Most tests show a notice through Ui, step the simulated time and then read its
 * texts, area or visibility. The time steps add up over a test, so changing one shifts the checks
 * after it. New levels get the most attention, because they are held back by the pause menu, a
 * camera focus or a fight, and are added up or told in turn when several come at once.
 */
using Veyldrift.Contracts;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class BannerTests : ScreensTest
{
    [Fact]
    public void AFloorsNameFitsStaysForItsTimeAndLetsThePlayerPlayOn()
    {
        Ui.ShowFloorBanner("Crypts", "Act I");
        float usual = TitleWidth();
        Ui.ShowFloorBanner("The Observatory of the Fallen Seraphim", null);
        // The long name may be drawn wider than the short one, but no wider than 560.
        Assert.InRange(TitleWidth(), usual, 560f);
        // Nothing under the middle of the screen may catch the pointer, or the banner would
        // swallow the player's clicks.
        Assert.False(EventSystem.HitAt(Root.ScreenRect.Center).Exists());

        // TitleWidth has already used one second of the second banner. It is thus still up after
        // 3.5 seconds and gone after 4.5.
        StepSeconds(2.5);
        Assert.True(Ui.FloorBanner.IsVisible);
        StepSeconds(1);
        Assert.False(Ui.FloorBanner.SceneObject.Active);

        float TitleWidth()
        {
            StepSeconds(1);
            return Child<CanvasText>(Child<UIRect>(Ui.FloorBanner, "Block"), "Title").DrawnArea.Width;
        }
    }

    [Fact]
    public void ASecondLevelInTimeKeepsTheBannerUp()
    {
        // The knight has 2 points and the ranger none. The banner must still say "+1" for the
        // knight's single level, so it tells the gain and not the total, and for the ranger it
        // leaves the line out.
        Fake.Register<IProgressionService>().Does("SkillPoints", call => (string)call[0]! == "knight" ? 2 : 0);
        Ui.ShowLevelUp("knight", 12);
        StepSeconds(2);
        Assert.Contains("Level 12", Words());
        Assert.Contains("+1 skill point.", Words());

        Ui.ShowLevelUp("ranger", 13);
        StepSeconds(2);
        // The second level comes 2 seconds after the first and starts the time again: the banner
        // is still up 2 seconds later and gone after 3. Distinct is needed because a text may be
        // drawn more than once.
        Assert.Equal(["LEVEL UP!", "Level 13"], Words().Distinct());
        StepSeconds(1);
        Assert.False(Ui.LevelUpBanner.SceneObject.Active);
    }

    /// <summary>They wait behind the pause menu, as they do behind a fight.</summary>
    [Theory]
    [InlineData(4, new[] { 1 }, "+1 skill point.")]
    [InlineData(4, new[] { 2 }, "+2 skill points.")]
    [InlineData(4, new[] { 1, 1 }, "+2 skill points.")]
    [InlineData(8, new[] { 1, 2 }, "+4 skill points.")]
    public void AllPointsAreCountedOfLevelsThatAreToldAtOnce(int level, int[] rises, string words)
    {
        // None of the expected gains is 9, so a banner that showed the points in hand would fail.
        Fake.Register<IProgressionService>().Answers("SkillPoints", 9);
        Ui.ShowPause(true);
        Step(3);
        // The new level is worked out before the call, and the rise is passed beside it. From 8
        // with rises of 1 and 2 the calls say level 9 and level 11; these three levels bring 4
        // points, so points cannot simply be counted as levels.
        foreach (int levels in rises)
            Ui.ShowLevelUp("knight", level += levels, levels);
        Ui.ShowPause(false);
        StepSeconds(1);
        Assert.Contains(words, Words());
    }

    [Fact]
    public void OfTwoHeroesWhoRiseTogetherOneIsToldAfterTheOther()
    {
        FakeHero.SpawnHost(new(-4f, 0f));
        FakeHero.SpawnFriend(new(4f, 0f));
        using (Party.Act(Party.Own))
            Ui.ShowLevelUp("knight", 12);
        using (Party.Act(Party.Friend))
            Ui.ShowLevelUp("ranger", 3);
        // One second in, the host's level is shown; at four seconds the friend's has taken its
        // place, and at eight both are over.
        StepSeconds(1);
        Assert.Contains(AllIn<CanvasText>(Ui.LevelUpBanner), text => text.Text == "Level 12");
        StepSeconds(3);
        Assert.Contains(AllIn<CanvasText>(Ui.LevelUpBanner), text => text.Text == "Level 3");
        StepSeconds(4);
        Assert.False(Ui.LevelUpBanner.IsVisible);
    }

    [Theory]
    [InlineData(800f)]
    [InlineData(500f)]
    [InlineData(200f)]
    public void OfTwoHeroesTheNewLevelOfOneLiesNeitherOverANoticeNorOverTheHero(float height)
    {
        // The camera has to exist first, because the heroes are placed by screen position through
        // it.
        var camera = new SceneObject("Camera").Add<Camera>();
        FakeHero.SpawnHost(camera.ScreenToWorld(new(300f, height)));
        FakeHero.SpawnFriend(camera.ScreenToWorld(new(900f, 200f)));
        const string Notice = "You have grown stronger. Your skill point keeps until somebody can teach you.";
        Ui.ShowToast(Notice);
        using (Party.Act(Party.Own))
            Ui.ShowLevelUp("knight", 12);
        StepSeconds(1);

        // The toast is found by its full text, so its place on the screen can be compared with the
        // title of the banner.
        var notice = AllIn<CanvasText>(Ui).Find(static text => text.Text == Notice)!.Rect.ScreenRect;
        Assert.False(Child<UIRect>(Child<UIRect>(Ui.LevelUpBanner, "Block"), "Title").ScreenRect.Overlaps(notice));
        Assert.False(Ui.LevelUpBanner.Area.Contains(new Vector2(300f, height + 40f)));
    }

    [Theory]
    [InlineData(880f, true)]
    [InlineData(300f, false)]
    public void OneOfTwoHeroesWhoWalksBehindANoticeIsSeenThroughIt(float height, bool isClear)
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        FakeHero.SpawnHost(camera.ScreenToWorld(new(960f, 200f)));
        FakeHero.SpawnFriend(camera.ScreenToWorld(new(960f, height)));
        Ui.ShowToast("Found");
        StepSeconds(1);
        // The friend stands at the same width in both rows and only the height differs: 880 lies
        // behind the notice, 300 does not. An alpha under 0.9 counts as see-through.
        Assert.Equal(isClear, Child<FadeGroup>(AllIn<CoreToastQueue>(Ui)[0], "Plate").Alpha < 0.9f);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ANewLevelDoesNotLieOverTheNameOfAFloor(bool levelFirst)
    {
        // Both orders are tried, since whichever banner comes second has to respect the one
        // already there.
        if (levelFirst)
            Ui.ShowLevelUp("knight", 12);
        Ui.ShowFloorBanner("The Sunken Crypts", "Act I");
        if (!levelFirst)
            Ui.ShowLevelUp("knight", 12);
        StepSeconds(1);

        var floor = Child<UIRect>(Ui.FloorBanner, "Block").ScreenRect;
        Assert.False(Child<UIRect>(Ui.LevelUpBanner, "Block").ScreenRect.Overlaps(floor));
    }

    [Fact]
    public void ANewLevelIsToldWhenNothingLiesOverTheWorld()
    {
        Ui.ShowPause(true);
        Step(3);
        Ui.ShowLevelUp("knight", 12);
        StepSeconds(1);
        Assert.False(Ui.LevelUpBanner.IsVisible);

        Ui.ShowPause(false);
        StepSeconds(1);
        Assert.True(Ui.LevelUpBanner.IsVisible);
        Ui.ShowPause(true);
        Step(3);
        // A banner that is already up goes away within three frames when the menu opens again,
        // faster than its normal time would allow.
        Assert.False(Ui.LevelUpBanner.SceneObject.Active);
    }

    [Fact]
    public void ANewLevelWaitsForTheEndOfALord()
    {
        // While the camera rig reports a focus the level is kept back, and it appears within three
        // frames of the focus ending.
        var camera = Fake.Register<ICameraRig>().Answers("IsFocusing", true);
        Ui.ShowLevelUp("knight", 12);
        StepSeconds(1);
        Assert.False(Ui.LevelUpBanner.IsVisible);

        camera.Answers("IsFocusing", false);
        Step(3);
        Assert.True(Ui.LevelUpBanner.IsVisible);
    }

    [Theory]
    [InlineData("host")]
    [InlineData("friend at this screen")]
    [InlineData("online guest")]
    public void ANewLevelWaitsForTheEndOfAFight(string whoFights)
    {
        bool isGuest = whoFights == "online guest";
        bool isFight = false;
        var host = FakeHero.SpawnHost(new(-4f, 0f));
        var fighter = whoFights == "friend at this screen" ? FakeHero.SpawnFriend(new(4f, 0f)) : host;
        // For players at this screen a fight is looked up by position, so only the fighter's place
        // reports one. In the friend's row the host gets the level and the friend fights, which
        // must hold it back just the same. For an online guest this lookup stays false, and
        // GuestSeat.IsFighting alone has to do it.
        Fake.Register<IDungeonService>().Does("IsFightAt", call => isFight && !isGuest && (Vector2)call[0]! == fighter.Position);
        GuestSeat.Active = GuestSeat.InRun = isGuest;
        var words = Fake.Register<IFxService>();

        Fight(true);
        using (Party.Act(Party.Own))
            Ui.ShowLevelUp("knight", 3);
        StepSeconds(4);
        Assert.False(Ui.LevelUpBanner.IsVisible);
        // The level is not kept secret during the fight: a small text popup tells it at once, and
        // the banner follows later.
        Assert.Contains(words.CallsOf("TextPopup"), call => call.Contains("Level 3"));

        Fight(false);
        StepSeconds(0.5);
        Assert.True(Ui.LevelUpBanner.IsVisible);

        // The next room's foes are not hidden either.
        Fight(true);
        StepSeconds(1);
        Assert.False(Ui.LevelUpBanner.IsVisible);

        void Fight(bool on)
        {
            isFight = on;
            GuestSeat.IsFighting = on && isGuest;
        }
    }

    [Fact]
    public void ALessonStaysUntilItIsDoneAndMakesRoomForOtherNotices()
    {
        bool isDone = false;
        Ui.Teach(new Lesson("Move", Icon: null, () => isDone, IsDeed: true));
        // Eight seconds is longer than the toast below lasts, so the lesson is not simply running
        // out its time.
        StepSeconds(8);
        Assert.Equal("Move", Told());
        Ui.ShowToast("Found");
        StepSeconds(1);
        Assert.Equal("Found", Told());
        StepSeconds(4);
        // The lesson gives way to the toast and returns by itself, as its condition is still
        // unmet.
        Assert.Equal("Move", Told());

        isDone = true;
        StepSeconds(4);
        Assert.Null(Told());

        // The "or" belongs to the pattern, so the check for being active covers both words. The
        // result is null when neither is on screen.
        string? Told() => AllIn<CanvasText>(Ui).Find(text => text.SceneObject.IsActiveInScene && text.Text is "Move" or "Found").OrNone()?.Text;
    }

    [Fact]
    public void TheLoadingScreenGoesOnToAnotherTipAndKeepsOneThatItWasGiven()
    {
        Ui.ShowLoading(true, "A tip of my own");
        // Asking for the loading screen again without a tip must not replace the one it was given.
        Ui.ShowLoading(true);
        Assert.Equal("A tip of my own", Tip());

        HashSet<string> seen = [];
        for (int round = 0; round < 4; round++)
        {
            // Add returns false for a tip seen before, so four rounds of 5.7 seconds must show
            // four different tips, the given one being the first.
            Assert.True(seen.Add(Tip()));
            StepSeconds(5.7);
        }

        Ui.ShowLoading(false);
        StepSeconds(0.5);
        Assert.False(Ui.Loading.SceneObject.Active);

        string Tip() => AllIn<CanvasText>(Ui.Loading).Find(text => text.Style == TextStyle.Italic)!.Text;
    }

    /// <summary>
    /// Looks the texts up anew each time it is read and leaves out inactive ones, such as the line
    /// for points when there are none.
    /// </summary>
    private IEnumerable<string> Words() =>
        AllIn<CanvasText>(Ui.LevelUpBanner).Where(text => text.SceneObject.IsActiveInScene).Select(text => text.Text);
}
