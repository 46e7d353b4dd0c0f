/*
 * Holds the commands that turn clips into figures, files and pictures. Check and Render both go
 * through MeasureAll, which renders all clips in parallel, measures them and passes faults to the
 * Studio. Sheets leaves the work to ClipPicture, and Speed times the music renderer itself.
 */
using System.Collections.Concurrent;
using System.Diagnostics;

namespace Veyldrift.SoundTool;

/// <summary>The commands that render whole clips.</summary>
internal static class Reports
{
    private const int ClipsPerSheet = 20;

    public static void Check(Studio studio)
    {
        var measures = MeasureAll(studio, keep: null);
        // With no clips at all, DefaultIfEmpty supplies a 0, where Max alone would throw.
        Console.WriteLine(
            $"{measures.Length} clips, {measures.Sum(clip => clip.Seconds):0} s of sound; " +
            $"highest peak {measures.Select(clip => clip.Peak).DefaultIfEmpty().Max():0.00}, " +
            $"largest seam jump {measures.Select(clip => clip.Seam).DefaultIfEmpty().Max():0.0000}");
    }

    public static void Render(Studio studio, string folder)
    {
        // This callback runs on several threads at once, so it may touch only files named after
        // its own clip.
        var measures = MeasureAll(studio, (clip, channels) =>
        {
            WavFile.Write(Path.Combine(folder, clip.Name + ".wav"), channels);
            ClipPicture.Single(clip.Name, channels).Save(Path.Combine(folder, clip.Name + ".png"));
        });

        // Row i belongs to clip i because MeasureAll keeps the order of studio.Clips. The empty
        // last entry ends the table with a line break.
        string table = string.Join('\n', [Measures.Header, .. studio.Clips.Select((clip, i) => measures[i].Row(clip)), ""]);
        File.WriteAllText(Path.Combine(folder, "table.tsv"), table);
        Console.Write(table);
    }

    public static void Sheets(Studio studio, string folder)
    {
        // Pages are numbered from 1: 45 first takes give sheets 1 to 3, with 20, 20 and 5 clips.
        foreach (var (number, page) in studio.Clips.Where(clip => clip.Take == 0).Chunk(ClipsPerSheet).Index())
            ClipPicture.Sheet(page).Save(Path.Combine(folder, $"sheet_{number + 1}.png"));
    }

    public static void Speed(Studio studio)
    {
        // Dividing and multiplying again rounds the length down to whole blocks.
        var firstSound = new float[Playback.SamplesToStart / Block.Size * Block.Size];
        // Takes run one after another, so that they don't compete for the processor and spoil each
        // other's times.
        foreach (var piece in studio.Pieces)
        {
            foreach (var (index, take) in piece.Takes.Index())
            {
                var watch = Stopwatch.StartNew();
                MusicRenderer.Render(take);
                double speed = (double)take.Length / Block.Rate / watch.Elapsed.TotalSeconds;

                watch.Restart();
                // A new renderer is made inside the timed stretch, so the delay includes setting
                // it up. The spread creates a second buffer of the same length.
                new MusicRenderer(take).Read(firstSound, [.. firstSound]);
                string name = SoundRecipes.NameOf(piece.Key, index, piece.Takes.Count);
                Console.WriteLine($"{name,-30}{speed,5:0} x real time, starts after {watch.ElapsedMilliseconds} ms");
            }
        }
    }

    private static Measures[] MeasureAll(Studio studio, Action<Clip, float[][]>? keep)
    {
        var measures = new Measures[studio.Clips.Length];
        // Clips are handed out as threads become free, not in fixed shares, since music takes much
        // longer than a short sound.
        var oneByOne = Partitioner.Create(studio.Clips, loadBalance: true);
        Parallel.ForEach(oneByOne, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, (clip, _, index) =>
        {
            float[][] channels = clip.Render();
            // Storing by index keeps the order of the clips, whichever thread finishes first.
            measures[index] = Measures.Of(channels, clip.Loop);
            // Comes before the test for faults, so a faulty clip is still written and can be
            // examined.
            keep?.Invoke(clip, channels);
            if (measures[index].Fault is { } fault)
                studio.Complain($"{clip.Name}: {fault}");
        });
        return measures;
    }
}
