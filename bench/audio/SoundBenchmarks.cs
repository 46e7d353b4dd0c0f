/*
 * Measures mixing, calls on voices, the wait for the first sounds and the rendering of music, all
 * without a window. Each benchmark makes its own host and keeps it to the end. Mix and Play use
 * noise from Hiss on voices from MakeVoices, while Start and Render work on the game's recipes.
 * Start measures a first load, so its figures need a process that has rendered nothing yet.
 */
using System.Diagnostics;
using Veyldrift.Engine.Synthesis;

namespace Veyldrift.Bench;

internal static class SoundBenchmarks
{
    [Benchmark("sound-mix", "one second of 40 voices with odd pitches, two of them stereo; 2 % of a core is 20 ms")]
    private static void Mix()
    {
        using var host = StartHost();
        SimulatedSound.Mixed += static samples => Measure.Keep(samples[0]);
        // Pitches go from 0.61 to 2.053 at index 39. The voices loop because the clips are short
        // and must sound through all rounds.
        foreach (var (index, voice) in MakeVoices(40).Index())
        {
            (voice.Clip, voice.Loop, voice.Pitch) = (Hiss(channels: index < 2 ? 2 : 1), true, 0.61f + index * 0.037f);
            voice.Play();
        }

        // One step covers a whole second, so 20 ms for it is 2 % of the time it plays.
        Measure.Rounds("a second of 40 voices", () => host.Step(1, 1.0), goalMs: 20, count: 30);
    }

    [Benchmark("sound-play", "60 play calls and 20 changes of volume in one frame, on the main thread")]
    private static void Play()
    {
        using var host = StartHost();
        var voices = MakeVoices(20);
        SoundClip[] clips = [.. Enumerable.Range(0, 7).Select(_ => Hiss(channels: 1))];
        // The step belongs to prepare, so its time is not counted and the figure holds just the
        // calls on the voices.
        Measure.Rounds("60 play calls, 20 volumes", goalMs: 0.2, prepare: () => host.Step(), round: () =>
        {
            // Each of the 20 voices restarts three times a round, with another clip each time:
            // voice 0 gets clips 0, 6 and 5.
            for (int i = 0; i < 60; i++)
            {
                var voice = voices[i % voices.Length];
                voice.Stop();
                (voice.Clip, voice.Pitch, voice.Pan, voice.Volume) = (clips[i % clips.Length], 1f + i / 100f, i / 60f, 0.5f);
                voice.Play();
            }

            // The loop above has set 0.5, so each of these is a real change in every round.
            foreach (var voice in voices)
                voice.Volume = 0.25f;
        });
    }

    [Benchmark("sound-start", "in a fresh process: reading the recipes, the title and a fight asked for at once, all effects")]
    private static void Start()
    {
        using var host = StartHost();
        var watch = Stopwatch.StartNew();
        var sets = SoundRecipes.Load().ToDictionary(set => set.Key);
        Measure.Print("recipes read", watch.Elapsed.TotalMilliseconds, "ms");

        // The watch is not restarted between the waits below, so all three figures count from
        // here.
        watch.Restart();
        var title = SoundSystem.Clips.Ask(sets["music.title"].Clips[0], position: 0);
        var fight = SoundSystem.Clips.Ask(sets["music.crypts.combat"].Clips[0], position: 0);
        SoundSystem.Clips.Queue.HireWorkers(RenderQueue.UsualWorkers);
        // Made into a list once, because the wait below goes through it at each poll.
        var effects = sets.Values.SelectMany(set => set.Clips).Where(clip => !clip.IsMusic).ToList();
        Await("the title can begin", () => title.Ready >= Playback.SamplesToStart, goalMs: 400);
        Await("the fight can begin", () => fight.Ready >= Playback.SamplesToStart, goalMs: 500);
        Await($"{effects.Count} effects are ready", () => effects.TrueForAll(clip => clip.Samples!.IsComplete), goalMs: 2000);
        Measure.Print("their samples", effects.Sum(clip => clip.SampleCount) * sizeof(short) / 1e6, "MB");

        // Sleeps between polls to leave the processor to the rendering. The waits run one after
        // another, so something ready early is printed with the time at which its turn came.
        void Await(string name, Func<bool> isDone, double goalMs)
        {
            while (!isDone())
                Thread.Sleep(1);
            Measure.Print(name, watch.Elapsed.TotalMilliseconds, "ms", goalMs);
        }
    }

    [Benchmark("sound-render", "how fast one core renders the pieces of at least 10 instruments, with echo and room")]
    private static void Render()
    {
        using var host = StartHost();
        var book = RecipeBook.Read(Resources.List("music").Select(name => (name, Resources.ReadText(name) ?? "")));
        // Counts the different tracks among the notes, so a track without notes does not count.
        var takes = book.Music.Values.SelectMany(piece => piece.Takes)
            .Where(take => take.Notes.DistinctBy(note => note.Track).Count() >= 10);
        // Sorted from slow to fast, so index 0 is the slowest and the middle one the median. At
        // least one piece must pass the filter.
        double[] speeds = [.. takes.Select(SpeedOf).Order()];
        Measure.Print($"median of {speeds.Length} pieces", speeds[speeds.Length / 2], "x real time", goal: 60);
        Measure.Print("slowest", speeds[0], "x real time");

        // Seconds of music divided by seconds of work: 60 seconds rendered in half a second give
        // 120. The cast to double keeps the fraction.
        static double SpeedOf(Take take)
        {
            long start = Stopwatch.GetTimestamp();
            Measure.Keep(MusicRenderer.Render(take).Left[0]);
            return (double)take.Length / Block.Rate / Stopwatch.GetElapsedTime(start).TotalSeconds;
        }
    }

    private static Host StartHost() => new(new HostOptions { HasWindow = false });

    private static SoundVoice[] MakeVoices(int count) =>
        [.. Enumerable.Range(0, count).Select(_ => new SceneObject("Voice").Add<SoundVoice>())];

    /// <summary>
    /// Noise between -0.5 and 0.5, as many samples as one second of a single channel has.
    /// </summary>
    private static SoundClip Hiss(int channels) =>
        new("hiss", [.. Enumerable.Range(0, SoundSystem.Rate).Select(_ => Random.Shared.NextSingle() - 0.5f)], SoundSystem.Rate, channels);
}
