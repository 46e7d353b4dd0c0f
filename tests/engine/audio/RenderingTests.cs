/*
 * Follows sound from recipe texts through rendering in slices to what is heard. Some tests load
 * recipes from a temporary resource folder, which holds a faulty one on purpose. Others build
 * clips by hand whose slices are made only when somebody asks for them, and drive Mixer, Playback,
 * ClipSamples or ClipStore directly. That way a test decides how much is rendered at which moment.
 */
using Veyldrift.Engine.Synthesis;

namespace Veyldrift.Engine.Tests;

public sealed class RenderingTests : ListeningTest
{
    /// <summary>
    /// A tenth of a second at 48,000 samples a second.
    /// </summary>
    private const int Slice = 4800;

    /// <summary>
    /// Four beats at tempo 240 take one second, so the opening lasts 1 s and the loop, with its two
    /// patterns, 2 s. The tests count on these lengths.
    /// </summary>
    private const string Music = """
        instrument flute
        triangle env 0.01 0.1 0.8 0.2
        music music.test
        tempo 240
        room 0.3 4000
        volume 0.5
        track tune flute level -6
        pattern rise | c4 e4 g4 c5 |
        take opening
        tune rise
        take loop
        tune rise+2 rise
        """;

    private readonly TempFolder m_Folder;

    public RenderingTests() : this(new TempFolder()) { }

    /// <summary>
    /// The folder must be filled before the base constructor gets its options, and a field cannot
    /// be set so early; hence the detour through a parameter.
    /// </summary>
    private RenderingTests(TempFolder folder) : base(WithRecipes(folder)) => m_Folder = folder;

    public override void Dispose()
    {
        base.Dispose();
        m_Folder.Dispose();
    }

    [Fact]
    public void ClipsKnowTheirFactsBeforeTheirSamplesAndAFaultyRecipeIsLeftOut()
    {
        var sets = SoundRecipes.Load();
        Step();

        Assert.Equal([("sfx.tick", 0.7f, false), ("music.test", 0.5f, true)], sets.Select(set => (set.Key, set.Volume, set.Loop)));
        var clips = sets.SelectMany(set => set.Clips).ToList();
        Assert.Equal(
            [("sfx.tick_1", 0.25f, 1), ("sfx.tick_2", 0.25f, 1), ("music.test_1", 1f, 2), ("music.test_2", 2f, 2)],
            clips.Select(clip => (clip.Name, clip.Seconds, clip.Channels)));
        Assert.All(clips, clip => Assert.Equal(0, clip.Samples?.Ready ?? 0));
        // The fault is in the fifth line of the text that WithRecipes writes, "sin 440". The sound
        // before it in the same text is still loaded.
        Assert.StartsWith("[Audio] sound/test.txt:5: unknown wave", Assert.Single(Errors));
    }

    [Fact]
    public void AChangedRecipeIsReadAgain()
    {
        ExpectFault("unknown wave");
        SoundRecipes.Load();
        m_Folder.Put("sound/test.txt", "sound sfx.tock 0.5\nsine 440");

        Assert.Equal("sfx.tock", SoundRecipes.Load()[0].Key);
    }

    [Fact]
    public void AnOpeningHandsOverToItsLoopAsTheyWereRendered()
    {
        ExpectFault("unknown wave");
        var clips = SoundRecipes.Load()[1].Clips;
        VoiceFor(clips[0]).PlayAt(0);
        var loop = VoiceFor(clips[1]);
        loop.Loop = true;
        loop.PlayAt(clips[0].Seconds);

        Pass(3.2);

        var takes = RecipeBook.Read([("test", Music)]).Music["music.test"].Takes.Select(take => MusicRenderer.Render(take).Right).ToList();
        // In 3.2 s one hears the opening, the whole loop and 0.2 s of its second round. The
        // expected 5 s are longer, and Zip stops at the shorter of the two.
        float[] expected = [.. takes[0], .. takes[1], .. takes[1]];
        Assert.InRange(Right.Zip(expected, (heard, rendered) => MathF.Abs(heard - rendered)).Max(), 0f, Grain);
    }

    /// <summary>
    /// Music without a start time waits however late its samples are, and then begins at its start.
    /// With a time it joins where it would have been: 0.2 s late and 0.1 s more give 0.3. Another
    /// sound still begins after 0.08 s, but after 0.12 s it is given up, which a null position
    /// stands for.
    /// </summary>
    [Theory]
    [InlineData(true, false, 0.05, 0.1f)]
    [InlineData(true, false, 1.00, 0.1f)]
    [InlineData(true, true, 0.20, 0.3f)]
    [InlineData(false, false, 0.08, 0.1f)]
    [InlineData(false, false, 0.12, null)]
    public void AVoiceWaitsForItsSamples(bool isMusic, bool isTimed, double lateBy, float? position)
    {
        var clip = Slow("late", slices: 10, isMusic);
        var (mixer, playback, samples) = (new Mixer(), new Playback { Volume = 1f, Pitch = 1f }, new ClipSamples(clip));
        playback.Reset(VoiceFor(null), clip, samples, position: 0, startAt: isTimed ? 0 : null);
        mixer.Add(playback);

        // Two slices are less than must be in hand.
        samples.RenderSlice();
        samples.RenderSlice();
        Assert.Equal(0f, Mix(lateBy).Max());
        while (!samples.IsComplete)
            samples.RenderSlice();

        Assert.Equal(position is null ? 0f : 0.5f, Mix(0.1)[^1], Grain);
        Assert.Equal(position, playback.IsOver ? null : MathF.Round((float)playback.Position / Rate, 2));

        float[] Mix(double seconds)
        {
            // Only whole blocks can be mixed, with two floats for each sample, so the position is
            // rounded before it is compared.
            var output = new float[Block.Count(seconds) * 2 * Block.Size];
            mixer.Mix(output);
            return output;
        }
    }

    [Fact]
    public void OneWorkerServesWhoeverHasLeastInHandAndPreparedClipsLast()
    {
        var (store, order) = (new ClipStore(), new List<string>());
        store.Prepare(Slow("prepared", slices: 1, isMusic: false, order));
        store.Ask(Slow("fresh", slices: 2, isMusic: true, order), position: 0);
        // In hand is what is rendered less the position. This clip starts at -4801 and goes first;
        // one slice makes it -1, still behind fresh with 0, and the second 4799. Fresh then gets
        // to 4800, so this one is next by a single sample. That is why the position is Slice + 1.
        store.Ask(Slow("resumed", slices: 3, isMusic: true, order), position: Slice + 1);

        // Hired only when all three are queued, or the order would depend on timing.
        store.Queue.HireWorkers(1);

        Assert.True(SpinWait.SpinUntil(() => store.Queue.IsIdle, TimeSpan.FromSeconds(20)));
        Assert.Equal(["resumed", "resumed", "fresh", "resumed", "fresh", "prepared"], order);
    }

    [Fact]
    public void MusicUnusedForLongestLosesItsSamplesAndGetsThemBack()
    {
        const int BytesEach = Slice * 2 * sizeof(short);
        var store = new ClipStore(musicBudgetBytes: 3 * BytesEach);
        var clips = Enumerable.Range(0, 4).Select(_ => Slow("piece", slices: 1, isMusic: true)).ToArray();
        // Never released, so this clip keeps its samples although it is the oldest. Clip 1 is used
        // again after clip 2, which makes clip 2 the one to go when clip 3 needs room. Asking for
        // clip 2 later costs clip 1 its samples.
        store.Ask(clips[0], position: 0);
        foreach (int index in (int[])[1, 2, 1, 3])
            store.Release(store.Ask(clips[index], position: 0));

        Assert.Equal([true, true, false, true], clips.Select(clip => clip.Samples is not null));
        Assert.Equal(3 * BytesEach, store.MusicBytes);

        var again = store.Ask(clips[2], position: 0);
        store.Queue.RenderWhatIsDue();
        Assert.True(again.IsComplete);
        Assert.Null(clips[1].Samples);
    }

    [Fact]
    public void ARendererThatFailsLeavesSilenceAndOneLine()
    {
        // Select is lazy, so the exception comes when the first slice is fetched and not when the
        // clip is made.
        var failing = Enumerable.Range(0, 2).Select<int, float[][]>(_ => throw new InvalidOperationException());
        var voice = VoiceFor(new SoundClip("broken", Slice, isMusic: true, failing));
        voice.Play();

        Pass(0.2);

        Assert.False(voice.IsPlaying);
        Assert.Contains("'broken' could not be rendered", Assert.Single(Errors));
    }

    private static HostOptions WithRecipes(TempFolder folder)
    {
        folder.Put("sound/test.txt", "sound sfx.tick 0.25 takes 2\nvolume 0.7\nwhite env 0 0.1\nsound sfx.faulty 1\nsin 440");
        folder.Put("music/test.txt", Music);
        return new HostOptions { ResourceFolder = folder.Location };
    }

    /// <summary>
    /// A slice is made when the sequence is advanced, and notes the clip's name then, so the list
    /// shows the order of rendering. Music gets two channels, other sounds one.
    /// </summary>
    private static SoundClip Slow(string name, int slices, bool isMusic, List<string>? order = null) =>
        new(name, slices * Slice, isMusic, Enumerable.Range(0, slices).Select(_ =>
        {
            order?.Add(name);
            return Enumerable.Repeat(Enumerable.Repeat(0.5f, Slice).ToArray(), isMusic ? 2 : 1).ToArray();
        }));
}
