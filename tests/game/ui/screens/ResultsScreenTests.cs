/*
 * Checks the screen after a run: the reveal of its numbers, items, experience and records, how
 * that is skipped, and when the player may leave. The constructor registers a fake progression
 * service and fills a lost run with something for each section. Tests show it through Ui, then
 * step time or press, and read the active texts and the named parts. Leaving is seen only through
 * the callback in Answers, so a press that merely skips must leave that list empty.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class ResultsScreenTests : ScreensTest
{
    /// <summary>
    /// Longer than the whole reveal takes, so everything is out after it.
    /// </summary>
    private const double WholeRevealSeconds = 20;

    private readonly RunResult m_Result;

    public ResultsScreenTests()
    {
        Fake.Register<IProgressionService>().Answers("MaxLevel", 30).Answers("Level", 5).Answers("Xp", 60L).Answers("XpToNext", 100L);
        m_Result = new RunResult
        {
            ClassId = "knight", BiomeId = "crypts", Act = 2, GlobalFloorReached = 5, Kills = 1234, Seconds = 75f, GoldEarned = 900, GoldKept = 450,
            KilledBy = "Osric", DeathTipKey = "ui.run.death_tip.dodge", XpGained = 250, LevelsGained = 2,
            Items = [new() { DefId = ContentDB.Items.All[0].Id }, new() { DefId = "lost_thing", Rarity = Rarity.Mythic }],
            NewRecords = ["best_floor"],
        };
    }

    private IEnumerable<string> Words => AllIn<CanvasText>(Ui.Results).Where(text => text.SceneObject.IsActiveInScene).Select(text => text.Text);

    /// <summary>
    /// The Continue button appears only once the reveal is complete, so its presence marks the end.
    /// </summary>
    private bool MayContinue => ShownIn(Ui.Results, "Continue").Count > 0;

    [Fact]
    public void EverythingIsRevealedInTurnAndThenThePlayerGoesOn()
    {
        Ui.ShowResults(m_Result, Note("on"));
        StepSeconds(1);
        Assert.DoesNotContain("1,234", Words);

        StepSeconds(WholeRevealSeconds);
        // Global floor 5 in act 2 reads as floor 1 of that act, and 75 seconds read as 1:15.
        // Except leaves the expected texts that are missing, so an empty result means all were
        // found.
        Assert.Empty(((string[])["FALLEN", "Act II · Floor 1", "1,234", "1:15", "Osric", "Level 5"]).Except(Words));
        // The gold line starts with the 450 that were kept, not with the 900 that were earned.
        Assert.Contains(Words, static words => words.StartsWith("450 ", StringComparison.Ordinal));
        Assert.All(ShownIn(Ui.Results, "Item").Concat(ShownIn(Ui.Results, "Record")), rect => Assert.Equal(Vector2.One, rect.Scale));
        Assert.Equal(2, Sounds.Count(sound => sound is "sfx.levelup"));

        var button = ShownIn(Ui.Results, "Continue")[0];
        Click(button);
        // The second click on the same button must not call back again.
        Click(button);
        StepSeconds(1);
        Assert.Equal(["on"], Answers);
        Assert.False(Ui.Results.SceneObject.Active);
    }

    [Fact]
    public void WhatTheBagHadNoRoomForComesLastAsShards()
    {
        // An item with a Uid has its place in the bag. The other item keeps the default and is the
        // one marked with a shard, after the kept one.
        m_Result.Items[0].Uid = 7;
        Ui.ShowResults(m_Result, null);
        List<Image> shards = [];
        Ui.Results.SceneObject.GetAllInChildren(shards);
        shards.RemoveAll(static image => image.SceneObject.Name != "Shard");
        Assert.Equal([false, true], shards.Select(image => image.Enabled));
    }

    /// <summary>In the title, the numbers, the items, the experience and the records.</summary>
    [Theory]
    [InlineData(0.1)]
    [InlineData(0.8)]
    [InlineData(2.2)]
    [InlineData(3.5)]
    [InlineData(4.5)]
    [InlineData(5.5)]
    public void TheRevealCanBeSkippedAtAnyMoment(double seconds)
    {
        Ui.ShowResults(m_Result, Note("on"));
        StepSeconds(seconds);
        Assert.False(MayContinue);
        SimulatedInput.Click(new(20f, 20f));
        StepSeconds(0.5);

        Assert.True(MayContinue);
        Assert.Empty(((string[])["1,234", "Osric", "Level 5"]).Except(Words));
        Assert.All(ShownIn(Ui.Results, "Item").Concat(ShownIn(Ui.Results, "Record")), rect => Assert.Equal(Vector2.One, rect.Scale));

        // The first click finished the reveal. This one lies away from the button and must not
        // leave the screen.
        SimulatedInput.Click(new(20f, 20f));
        StepSeconds(1);
        Assert.Empty(Answers);
    }

    [Theory]
    [InlineData(5, true)]
    [InlineData(30, false)]
    public void AHeroOfTheHighestLevelIsToldOfNoExperience(int level, bool isTold)
    {
        // Takes the place of the constructor's fake. At level 30 of 30 the line about experience
        // is left out, although the result still holds 250.
        Fake.Register<IProgressionService>().Answers("MaxLevel", 30).Answers("Level", level).Answers("XpToNext", 100L);
        m_Result.LevelsGained = 0;
        Ui.ShowResults(m_Result, null);
        StepSeconds(1);
        Assert.Equal(isTold, Words.Contains(Loc.T("ui.core.results.xp", "250")));
    }

    [Fact]
    public void APressMeantToSkipDoesNotLeaveTheScreen()
    {
        Ui.ShowResults(m_Result, Note("on"));
        StepSeconds(1);
        // The first tap skips the reveal, and the other two follow too closely to count as a wish
        // to leave.
        for (int press = 0; press < 3; press++)
        {
            SimulatedInput.Tap(Key.Space);
            StepSeconds(0.1);
        }

        Assert.Empty(Answers);
        StepSeconds(0.8);
        // After the quiet spell a tap leaves the screen, and the next one must not call back a
        // second time.
        SimulatedInput.Tap(Key.Space);
        StepSeconds(0.1);
        SimulatedInput.Tap(Key.Space);
        StepSeconds(0.1);
        Assert.Equal(["on"], Answers);
    }

    [Fact]
    public void ADoubleClickOnTheWordsThatOfferToSkipDoesNotLeaveTheScreen()
    {
        Ui.ShowResults(m_Result, Note("on"));
        StepSeconds(1);
        var words = ShownIn(Ui.Results, "Hint")[0];
        // This click skips, the one 0.1 s later is ignored, and the one after another second
        // leaves.
        Click(words);
        StepSeconds(0.1);
        Click(words);
        StepSeconds(1);
        Assert.Empty(Answers);

        Click(words);
        Assert.Equal(["on"], Answers);
    }

    [Fact]
    public void ADroppedResultNeverCallsBackAndTheNextOneStartsClean()
    {
        Ui.ShowResults(m_Result, Note("dropped"));
        StepSeconds(3);
        Ui.Results.PutAway();
        StepSeconds(1);

        // 60 items and 5 records are more than the screen shows: it stops at 48 and 4. They are
        // counted after 0.1 s, so the places exist before they are revealed.
        Ui.ShowResults(new RunResult { Won = true, Items = [.. Enumerable.Repeat(m_Result.Items[0], 60)], NewRecords = ["a", "b", "c", "d", "e"] }, null);
        StepSeconds(0.1);
        Assert.Equal(48, ShownIn(Ui.Results, "Item").Count);
        Assert.Equal(4, ShownIn(Ui.Results, "Record").Count);

        // Shown over the full result without closing it, so leftover items would be found below.
        Ui.ShowResults(new RunResult(), Note("on"));
        StepSeconds(WholeRevealSeconds);
        Assert.Empty(ShownIn(Ui.Results, "Item"));
        Assert.Contains("Nothing but ash.", Words);
        Press("Continue");
        Assert.Equal(["on"], Answers);
    }

    /// <summary>
    /// Each row holds a name for the failure message, a result, and the labels expected after the
    /// five that always stand. "Slain by" needs a killer and a run that was neither won nor
    /// abandoned, so the first two rows name Osric and still expect no such line.
    /// </summary>
    public static TheoryData<string, RunResult, string[]> Endings => new()
    {
        { "won", new() { Won = true, KilledBy = "Osric", GoldEarned = 9, GoldKept = 9 }, [] },
        { "turned back", new() { Abandoned = true, KilledBy = "Osric" }, [] },
        { "killed by nobody", new() { KilledBy = "" }, [] },
        { "killed", new() { KilledBy = "Osric" }, ["Slain by"] },
        { "rich", new() { Won = true, GemsEarned = 1, SecretMinisSlain = 1, Mode = RunMode.Daily }, ["Gems", "Hunters slain", "Daily score"] },
    };

    [Theory]
    [MemberData(nameof(Endings))]
    public void WhatDidNotHappenTakesNoLine(string ending, RunResult result, string[] more)
    {
        Ui.ShowResults(result, null);
        var labels = ShownIn(Ui.Results, "Row").Select(row => Child<CanvasText>(row, "Label").Text);
        // SequenceEqual checks the order too, so an extra, missing or misplaced line fails.
        Assert.True(labels.SequenceEqual(["Floor", "Kills", "Time", "Gold", "Shards", .. more]), ending);
    }

    [Fact]
    public void FailingServicesCostOnlyWhatTheyKnow()
    {
        ExpectFault("IProgressionService xp failed");
        ExpectFault("IInventoryService.Icon failed");
        Fake.Register<IProgressionService>().Fails("Xp");
        Fake.Register<IInventoryService>().Fails("Icon");
        Ui.ShowResults(m_Result, Note("on"));
        StepSeconds(WholeRevealSeconds);

        // Both items keep their places without an icon, and the reveal still reaches Continue
        // without the experience.
        Assert.Equal(2, ShownIn(Ui.Results, "Item").Count);
        Press("Continue");
        Assert.Equal(["on"], Answers);
    }
}
