/*
 * Plays voices on the simulated device and compares the samples heard, or the state of the voice,
 * with values worked out by hand. Steady clips make the volume readable from a single sample, and
 * sines show seams and jumps. Time passes only through Step and Pass, so positions can be checked
 * to the sample.
 */
namespace Veyldrift.Engine.Tests;

public sealed class SoundVoiceTests : ListeningTest
{
    [Fact]
    public void TwoTimedHalvesGiveTheUncutSine()
    {
        // Sample numbers on the audio clock: the first half begins at 1001, the second at 1001 +
        // 4321 = 5322. A gap or overlap of one sample would shift the rest of the sine and show in
        // the comparison.
        const int Start = 1001, Cut = 4321;
        float[] sine = Sine(440, 9000);
        VoiceFor(new SoundClip("first", sine.AsSpan(..Cut), Rate)).PlayAt((double)Start / Rate);
        var second = VoiceFor(new SoundClip("second", sine.AsSpan(Cut..), Rate));
        second.PlayAt((double)(Start + Cut) / Rate);
        // A voice counts as playing while it still waits for its start.
        Assert.True(second.IsPlaying);

        Step(15);

        // The steps must yield at least 1001 + 9000 + 500 = 10,501 samples, or the index runs past
        // what was heard.
        float[] expected = [.. new float[Start], .. sine, .. new float[500]], heard = Left;
        Assert.All(expected.Index(), sample => Assert.Equal(sample.Item, heard[sample.Index], Grain));
        Assert.False(second.IsPlaying);
    }

    [Theory]
    [InlineData(48_000, 1f)]
    [InlineData(22_050, 1f)]
    [InlineData(8_000, 0.3f)]
    [InlineData(48_000, 2.71f)]
    public void ALoopHasNoSeamAtAnyRateAndPitch(int rate, float pitch)
    {
        // A fiftieth of a second holds exactly three waves of 150 Hz, at 8,000 a second in 160
        // samples. The end thus meets the beginning, and a seam can only come from the playback.
        var voice = VoiceFor(new SoundClip("hum", Sine(150, rate / 50, rate: rate), rate));
        (voice.Loop, voice.Pitch) = (true, pitch);
        voice.PlayAt(0);

        Pass(0.3);

        float[] heard = Left, expected = Sine(150 * pitch, heard.Length);
        Assert.All(heard.Index(), sample => Assert.Equal(expected[sample.Index], sample.Item, 0.0002f));
    }

    [Fact]
    public void StolenVoicesAreCutWithoutAJump()
    {
        var voices = Enumerable.Range(0, 20).Select(_ => VoiceFor(null)).ToArray();
        var clips = Enumerable.Range(0, 25).Select(i => new SoundClip("tone", Sine(60 + 7 * i, Rate, size: 0.2f), Rate)).ToArray();

        // In the second round the voices that are cut are in full sound.
        for (int round = 0; round < 2; round++)
        {
            foreach (var (index, clip) in clips.Index())
            {
                // With 25 clips for 20 voices, clips 20 to 24 go to voices 0 to 4, which were
                // started in this same frame. Voices 5 to 19 keep theirs, which gives the order
                // checked below.
                var voice = voices[index % voices.Length];
                voice.Stop();
                voice.Clip = clip;
                voice.Play();
            }

            Step(7);
        }

        Assert.Equal([.. clips[20..], .. clips[5..20]], voices.Select(voice => voice.Clip));
        // The last twenty tones together can change by about 0.085 from one sample to the next, so
        // 0.1 leaves little for a cut. The lower bound makes sure that something was heard.
        Assert.InRange(LargestJump(Left), 0.001f, 0.1f);
    }

    /// <summary>
    /// Both plays come before the only step, so the second clip must be heard alone from the first
    /// sample on.
    /// </summary>
    [Fact]
    public void APlayThatIsStolenInItsOwnFrameIsNeverHeard()
    {
        var voice = VoiceFor(Steady(0.5f));
        voice.Play();
        voice.Clip = Steady(0.1f);
        voice.Play();

        Step();

        Assert.All(Left, sample => Assert.Equal(0.1f, sample, Grain));
    }

    [Fact]
    public void PositionAndPlayingAgreeAtEveryStep()
    {
        var voice = VoiceFor(Steady(0.5f, seconds: 2f));
        Assert.Equal((2f, 96_000, 1), (voice.Clip!.Seconds, voice.Clip.SampleCount, voice.Clip.Channels));

        After(voice.Play, 0.4, playing: true, position: 0.4f);
        Assert.Equal(19_200, voice.SamplePosition);
        After(voice.Pause, 0.4, playing: false, position: 0.4f);
        After(() => voice.Position = 1.2f, 0.4, playing: false, position: 1.2f);
        After(voice.Resume, 0.4, playing: true, position: 1.6f);
        After(() => voice.Position = 0.2f, 0.4, playing: true, position: 0.6f);
        After(voice.Stop, 0.4, playing: false, position: 0f);
        voice.Pitch = 0.5f;
        // At half pitch the 2 s clip takes 4 s: after 3.96 s it is at 1.98, and the next 0.04 s
        // end it and set the position back to 0.
        After(voice.Play, 3.96, playing: true, position: 1.98f);
        Pass(0.04);
        Assert.Equal((false, 0f), (voice.IsPlaying, voice.Position));
        // A position set while the voice is stopped is where Play begins: 1 + 0.4 * 0.5 = 1.2.
        voice.Position = 1f;
        After(voice.Play, 0.4, playing: true, position: 1.2f);

        void After(Action call, double seconds, bool playing, float position)
        {
            call();
            Assert.Equal(playing, voice.IsPlaying);
            Pass(seconds);
            Assert.Equal(playing, voice.IsPlaying);
            Assert.Equal(position, voice.Position, 0.0001f);
        }
    }

    [Fact]
    public void NoChangeClicks()
    {
        var clip = Steady(0.4f);
        var voice = VoiceFor(clip);
        voice.Loop = true;
        (Action Change, float Left, float Right)[] changes =
        [
            (voice.Play,                                 0.4f, 0.4f),
            (() => voice.Volume = 2f,                    0.8f, 0.8f),
            (() => voice.Volume = float.NaN,             0.8f, 0.8f),
            (() => voice.Pan = 0.75f,                    0.2f, 0.8f),
            (() => voice.Pan = -5f,                      0.8f, 0f),
            (voice.Pause,                                0f,   0f),
            (voice.Resume,                               0.8f, 0f),
            (() => voice.Position = 1f,                  0.8f, 0f),
            (() => voice.SceneObject.Active = false,     0f,   0f),
            (() => voice.SceneObject.Active = true,      0f,   0f),
            (voice.Play,                                 0.8f, 0f),
            (clip.Destroy,                               0f,   0f),
        ];

        // The changes build on each other, so their order matters. Volume NaN leaves the 2 in
        // force, pan 0.75 leaves the left side a quarter of 0.8, and pan -5 counts as -1. A voice
        // whose object was inactive stays silent until Play is called again. Each change must have
        // settled within 12 ms.
        foreach (var (change, left, right) in changes)
        {
            change();
            Pass(0.012);
            Assert.Equal(left, Left[^1], 0.001f);
            Assert.Equal(right, Right[^1], 0.001f);
        }

        // The leading zero makes the step from silence to the first sample count too. With at most
        // 0.004 a sample, going from 0.8 to silence takes 200 samples or more.
        Assert.InRange(MathF.Max(LargestJump([0f, .. Left]), LargestJump([0f, .. Right])), 0f, 0.004f);
        Assert.False(voice.IsPlaying);
    }

    [Fact]
    public void AllOf64VoicesAreMixedAndTheLimiterHoldsTheirSum()
    {
        var clip = Steady(0.01f);
        var voices = Enumerable.Range(0, 64).Select(_ => VoiceFor(clip)).ToList();
        voices.ForEach(voice => voice.Play());
        Pass(0.05);
        Assert.Equal(0.64f, Left[^1], 0.002f);

        voices.ForEach(voice => voice.Volume = SoundVoice.MaxVolume);
        Pass(0.05);
        voices.ForEach(voice => voice.Volume = 1f);
        // Gives the limiter time to let go, so that the sum of 64 * 0.01 comes back unreduced. The
        // ceiling checked below is -1 dB, about 0.891.
        Pass(0.6);

        Assert.InRange(Left.Max(), 0.85f, MathF.Pow(10, -1 / 20f));
        Assert.Equal(0.64f, Left[^1], 0.002f);
    }

    [Fact]
    public void OneShotsOverlapAndKeepTheirPitch()
    {
        var (voice, clip) = (VoiceFor(null), Steady(0.2f, seconds: 0.2f));
        voice.PlayOnce(clip);
        voice.Pitch = 2f;
        voice.PlayOnce(clip, volume: 0.5f);

        Pass(0.3);

        float[] heard = Left;
        // The first shot keeps pitch 1 and lasts 9,600 samples at 0.2; the second, at pitch 2,
        // lasts 4,800 at 0.1. At 4,700 both sound, at 9,500 only the first, at 9,700 neither.
        Assert.Equal([0.3f, 0.2f, 0f], new[] { 4700, 9500, 9700 }.Select(at => MathF.Round(heard[at], 3)));
        Assert.False(voice.IsPlaying);
    }

    [Fact]
    public void StereoClipsKeepTheirSides()
    {
        VoiceFor(new SoundClip("sides", [0.1f, -0.2f, 0.3f, -0.4f], Rate, channels: 2)).Play();

        Step();

        Assert.Equal([0.1f, 0.3f, 0f, -0.2f, -0.4f, 0f], Left[..3].Concat(Right[..3]).Select(sample => MathF.Round(sample, 3)));
    }

    [Fact]
    public void SoundIgnoresTheTimeScaleAndStandsStillWithTheLoop()
    {
        var voice = VoiceFor(Steady(0.1f));
        voice.Play();
        Clock.TimeScale = 0f;
        Pass(0.4);

        SimulatedWindow.SetMinimized(true);
        Step(30);
        // Thirty steps while minimized move neither the audio clock nor the voice, though a time
        // scale of 0 did not hold them before.
        Assert.Equal((0.4, 0.4f), (SoundSystem.Time, voice.Position));

        SimulatedWindow.SetMinimized(false);
        Pass(0.4);
        Assert.Equal((0.8, 0.8f), (SoundSystem.Time, voice.Position));
    }

    [Fact]
    public void AMissingClipIsSilentAndNotAskedFor()
    {
        var (voice, clip, asked) = (VoiceFor(null), Steady(0.1f), new List<SoundClip>());
        SimulatedSound.Played += (_, played) => asked.Add(played);

        voice.Play();
        voice.PlayOnce(null);
        Assert.False(voice.IsPlaying);
        voice.PlayOnce(clip);

        // Only the real clip raises Played; the two calls without a clip leave neither an event
        // nor a line in the log.
        Assert.Equal([clip], asked);
        Assert.Empty(Logged);
    }
}
