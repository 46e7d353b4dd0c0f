/*
 * Plays the whole game from its startup stages in a simulated 800 by 450 window and checks what a
 * first start shows, plays and saves. The tests advance the hosted game with Step and then read
 * the live objects through FlowRuntime, Profile and Screen. The sound listener and the saved
 * volume must be in place before the first Step, because the title music starts within three
 * frames.
 */
using Veyldrift.Contracts;
using Veyldrift.Flow;
using Veyldrift.Save;

namespace Veyldrift.Tests;

/// <summary>The whole game on an empty data folder, started with a size.</summary>
public sealed class StandInWorldTests() : HostedTest(new HostOptions { Size = new(800, 450), KeepsSize = true }, Startup.Stages)
{
    [Fact]
    public void AFirstStartFadesToAFloorAndKeepsTheIntroAndTheWindowSettingsForLater()
    {
        Step(55);
        Assert.Equal(0f, FlowRuntime.Overlay!.Alpha);
        Assert.NotEmpty(Graphics.ListDraws(FlowRuntime.Camera!.Camera));

        Step(300);
        Assert.Equal((GameState.Title, false), (FlowRuntime.Flow!.State, Profile.Data.HasFlag(GameFlow.IntroFlag)));
        Assert.Equal((800, WindowMode.Windowed, 0), (Screen.Width, Screen.Mode, Profile.Data.Settings.DisplayMode));
        Assert.Equal(0, Allocation.Of(() => Step(60)));
        Assert.Empty(Errors);
    }

    [Fact]
    public void TheTitleMusicGoesFromItsOpeningIntoItsLoopAtTheSavedVolume()
    {
        var voices = new List<SoundVoice>();
        SimulatedSound.Played += (voice, _) => voices.Add(voice);
        Profile.Data.Settings.MusicVolume = 0.5f;
        Step(3);
        Assert.Equal(
            [("music.title_1", false, 0.25f), ("music.title_2", true, 0.25f)],
            voices.Select(voice => (voice.Clip!.Name, voice.Loop, voice.Volume)));

        Step(seconds: 1);
        int leftOfOpening = voices[0].Clip!.SampleCount - voices[0].SamplePosition;
        Step(20, seconds: 1);

        // Both voices start together, yet the loop has to begin on the sample where the opening
        // ends. After 20 more seconds it has therefore played 20 * Rate samples less those the
        // opening still had left.
        Assert.Equal((false, 20 * SoundSystem.Rate - leftOfOpening), (voices[0].IsPlaying, voices[1].SamplePosition));
    }

    [Fact]
    public void TheCameraGlidesFarAndNeverJumps()
    {
        const double FrameSeconds = 0.1;
        Step(2);
        var rig = FlowRuntime.Camera!;
        var start = rig.Center;
        var (longestStep, farthest) = (0f, 0f);

        for (int frame = 0; frame < 4000; frame++)
        {
            var before = rig.Center;
            Step(seconds: FrameSeconds);
            longestStep = MathF.Max(longestStep, Vector2.Distance(before, rig.Center));
            farthest = MathF.Max(farthest, Vector2.Distance(start, rig.Center));
        }

        // The glide lasts 4000 * 0.1 = 400 seconds. Its longest step must come to 1 to 2 cells a
        // second, so a jump fails and so does a standstill.
        Assert.InRange(longestStep / FrameSeconds, 1, 2);
        Assert.True(farthest > 40f, $"It came only {farthest} cells far.");
    }
}
