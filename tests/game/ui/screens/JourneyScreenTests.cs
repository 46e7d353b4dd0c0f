/*
 * Checks the screen that carries the hero from one act to the next: its texts, its timing,
 * skipping it and dropping it. The constructor prepares a journey from the crypts to the first
 * biome of act 2, and each test shows it through Ui with a callback that notes the arrival. Title
 * and Subtitle read what is on screen at that moment, so they change during the journey.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class JourneyScreenTests : ScreensTest
{
    private readonly ActJourney m_Journey;

    public JourneyScreenTests()
    {
        ContentDB.EnsureInitialized();
        m_Journey = new ActJourney
        {
            FromAct = 1, FromBiome = ContentDB.Biomes["crypts"], ToBiome = ContentDB.Biomes.All.First(biome => biome.Act == 2), Floors = 5, NextFloors = 2,
        };
    }

    private string Title => ShownIn(Ui.Journey, "Title")[0].Get<CanvasText>()!.Text;

    private string Subtitle => ShownIn(Ui.Journey, "Subtitle")[0].Get<CanvasText>()!.Text;

    [Fact]
    public void TheRunGoesOnOnceTheHeroHasArrived()
    {
        Ui.ShowActJourney(m_Journey, Note("arrived"));
        Assert.Equal("ACT I CLEARED", Title);
        StepSeconds(5);
        Assert.Empty(Answers);

        // Arrival falls between 5 s and 5.6 s, and the texts then speak of the new act.
        StepSeconds(0.6);
        Assert.Equal(["arrived"], Answers);
        Assert.Equal(CoreText.Upper(CoreText.Name(m_Journey.ToBiome)), Title);
        Assert.Equal("Act II", Subtitle);

        StepSeconds(1);
        Assert.True(Ui.Journey.IsVisible);
        // The screen stays up after the arrival, covering the wait until the new floor starts.
        EventBus.Publish(default(FloorStartedEvent));
        Assert.False(Ui.Journey.SceneObject.Active);
    }

    [Fact]
    public void ItNamesWhoFellAndNotWhoseHallItWas()
    {
        m_Journey.Fallen = ContentDB.Bosses["veyl_reaper"];
        Ui.ShowActJourney(m_Journey, null);
        Assert.Equal("The Veyl Reaper has fallen", Subtitle);
    }

    [Fact]
    public void ItCanBeSkippedOnceItHasBegun()
    {
        Ui.ShowActJourney(m_Journey, Note("arrived"));
        StepSeconds(0.3);
        SimulatedInput.Click(new(20f, 20f));
        StepSeconds(0.3);
        Assert.Empty(Answers);

        SimulatedInput.Click(new(20f, 20f));
        SimulatedInput.Tap(Key.Space);
        // Only 4.6 s have passed by the end of this wait, so the arrival is due to the click at
        // 0.6 s. No floor starts here, and the screen still goes away by itself.
        StepSeconds(4);
        Assert.Equal(["arrived"], Answers);
        StepSeconds(1);
        Assert.False(Ui.Journey.SceneObject.Active);
    }

    [Fact]
    public void AnotherJourneyOrAnEndOfTheRunDropsIt()
    {
        Ui.ShowActJourney(m_Journey, Note("dropped"));
        StepSeconds(3);
        Ui.ShowActJourney(m_Journey, Note("arrived"));
        StepSeconds(6);
        Assert.Equal(["arrived"], Answers);

        Ui.ShowActJourney(m_Journey, Note("closed"));
        Ui.CloseActJourney();
        StepSeconds(6);
        Assert.Equal(["arrived"], Answers);
    }
}
