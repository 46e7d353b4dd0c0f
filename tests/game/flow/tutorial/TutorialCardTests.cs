/*
 * Checks the tutorial cards and the library of topics already seen. The service pauses the game
 * and takes input from the world while anything is open, and gives both back when the last layer
 * closes. Tests open a card or the library, press simulated keys or buttons, and read the page
 * counter from the scene. A shared check confirms that play has fully resumed, and seen topics are
 * kept as flags in the profile.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Player;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class TutorialCardTests : FlowTest
{
    private readonly TutorialService m_Tutorials;
    private int m_Closed;

    public TutorialCardTests() =>
        GameServices.Register<ITutorials>(m_Tutorials = new SceneObject("Tutorials").Add<TutorialService>());

    [Fact]
    public void ATopicIsReadPageByPageOnceAndTheGameWaits()
    {
        Assert.True(m_Tutorials.ShowOnce("heroes", () => m_Closed++));
        Assert.True(Time.IsPaused);
        Assert.False(IsInWorld);
        // A second topic is refused while a card is open, and its flag stays clear so it can be
        // shown another time.
        Assert.False(m_Tutorials.ShowOnce("energy"));
        Assert.False(Profile.Data.HasFlag(TutorialBook.Flag("energy")));

        // The press that opened the card may still be held or repeated, and must not turn its first page.
        StepSeconds(0.5);
        Press(Key.Space);
        Assert.Equal("1 / 2", Text("Counter"));

        // Together with the half second above this passes the guard time; elsewhere 0.9 s is
        // waited in one go.
        StepSeconds(0.4);
        Press(Key.Space);
        Assert.Equal("2 / 2", Text("Counter"));
        Press(Key.A);
        Assert.Equal("1 / 2", Text("Counter"));
        Press(Key.Right);
        // A press beyond the last page closes the card and runs the follow-up once.
        Press(Key.E);

        Assert.Equal(1, m_Closed);
        AssertPlaying();
        Assert.False(m_Tutorials.ShowOnce("heroes", () => m_Closed++));
    }

    [Theory]
    [InlineData(false, "1 / 2")]
    [InlineData(true, "2 / 2")]
    public void AFriendsDashTurnsThePagesOfItsOwnCardOnly(bool isFriends, string page)
    {
        var pad = SimulatedInput.PlugPad("Friend's pad");
        PlayerDevices.Seat(pad);
        FakeHero.SpawnFriend();
        // Whoever acts while the card is opened owns it, and only that player's device turns its
        // pages.
        using (Party.Act(isFriends ? Party.Friend : Party.Own))
            m_Tutorials.ShowOnce("heroes");
        StepSeconds(0.9);
        SimulatedInput.Tap(pad, PadButton.South);
        Step();
        Assert.Equal(page, Text("Counter"));

        // Nor do the host's keys turn the friend's.
        Press(Key.D);
        // Both rows end on page two for different reasons: the host's own card turns from one to
        // two, while the friend's is there already and would have closed had the key counted.
        Assert.Equal("2 / 2", Text("Counter"));
    }

    [Fact]
    public void TheLibraryListsWhatWasSeenAndACardLeadsBackToIt()
    {
        m_Tutorials.ShowLibrary();
        Assert.Empty(Topics());
        Assert.True(Find("Empty").Active);
        Assert.True(m_Tutorials.CloseTop());
        AssertPlaying();

        Profile.Data.SetFlag(TutorialBook.Flag("energy"));
        Profile.Data.SetFlag(TutorialBook.Flag("merchant"));
        m_Tutorials.ShowLibrary();
        Assert.Equal(2, Topics().Count);
        Assert.False(Find("Empty").Active);

        Topics()[0].Click();
        Assert.True(m_Tutorials.CardOpen);
        Assert.Equal("1 / 1", Text("Counter"));
        // A card opened from the list closes back to the list, with the game still paused. Only
        // the second close resumes play.
        m_Tutorials.CloseTop();
        Assert.True(m_Tutorials.IsOpen);
        Assert.False(m_Tutorials.CardOpen);
        Assert.True(Time.IsPaused);
        m_Tutorials.CloseTop();
        AssertPlaying();
    }

    [Fact]
    public void ACardOverTheLibraryLeavesNothingOpenBehindIt()
    {
        m_Tutorials.ShowLibrary();
        // A card shown by the game, not picked from the list, replaces the library, so one close
        // ends everything.
        Assert.True(m_Tutorials.ShowOnce("tailor"));
        m_Tutorials.CloseTop();
        AssertPlaying();
    }

    [Fact]
    public void ABrokenFollowUpStillClosesTheCard()
    {
        ExpectFault("broken panel");
        // The follow-up throws while the card is closing. The pause and the input hold must be
        // released all the same, or the player would be stuck.
        m_Tutorials.ShowOnce("tailor", () => throw new InvalidOperationException("broken panel"));
        m_Tutorials.CloseTop();

        Assert.False(m_Tutorials.IsOpen);
        Assert.False(Time.IsPaused);
        Assert.True(IsInWorld);
    }

    [Fact]
    public void EnergyIsExplainedWhenTheFightIsOver()
    {
        bool inRun = false;
        int foes = 2;
        Runs.Does("InRun", _ => inRun);
        Fake.Register<IEnemyService>().Does("AliveCountingForRoom", _ => foes);
        // The loot event below names the own hero, so one has to exist.
        FakeHero.SpawnHost(default);

        // Energy picked up outside a run is not remembered: entering a run with no foes afterwards
        // still shows nothing.
        PickEnergy();
        StepSeconds(1);
        inRun = true;
        foes = 0;
        StepSeconds(1);
        Assert.False(m_Tutorials.IsOpen);

        foes = 2;
        PickEnergy();
        StepSeconds(1);
        Assert.False(m_Tutorials.IsOpen);
        // The pickup made during the fight was kept waiting, and the card follows within 0.6 s of
        // the last foe.
        foes = 0;
        StepSeconds(0.6);
        Assert.True(m_Tutorials.CardOpen);
    }

    private static void PickEnergy() => EventBus.Publish(new LootPickedEvent(LootKind.Energy, 5, null, Rarity.Common, Party.Own.Hero));

    private void AssertPlaying()
    {
        Assert.False(m_Tutorials.IsOpen);
        Assert.False(Time.IsPaused);
        Assert.True(IsInWorld);
        // The root must be inactive too, since an empty but active layer would pass the other
        // checks.
        Assert.False(m_Tutorials.SceneObject.FindChild("[Tutorials]")!.Active);
    }

    private void Press(Key key)
    {
        // Holding for one frame and releasing for another makes repeated presses of a key count
        // separately.
        SimulatedInput.SetKey(key, true);
        Step();
        SimulatedInput.SetKey(key, false);
        Step();
    }

    private List<Button> Topics()
    {
        var buttons = new List<Button>();
        // Inactive buttons are not asked for, so only topics on show are counted, unlike the
        // lookup below, which must also find hidden parts.
        m_Tutorials.SceneObject.GetAllInChildren(buttons);
        return [.. buttons.Where(button => button.SceneObject.Name == "Topic")];
    }

    private UIRect Find(string name)
    {
        var rects = new List<UIRect>();
        m_Tutorials.SceneObject.GetAllInChildren(rects, includeInactive: true);
        return rects.First(rect => rect.SceneObject.Name == name);
    }

    private string Text(string name) => Find(name).Get<CanvasText>()!.Text;
}
