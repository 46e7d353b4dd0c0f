/*
 * Prints, for each take of each piece, one row per bar with the pitches that sound in it and the
 * pairs that clash. The public Print walks the takes and hands each to the private one, which
 * turns the notes into Sung records measured in beats and then picks those that overlap each bar.
 * Only tracks with a layer whose pitch follows the note take part.
 */
namespace Veyldrift.SoundTool;

/// <summary>Shows a composer who cannot listen which notes meet in every bar, and which rub against each other.</summary>
internal static class Harmony
{
    private const double LongEnough = 0.45;   // beats; shorter rubs are passing notes

    private static readonly string[] s_Names = ["c", "c#", "d", "eb", "e", "f", "f#", "g", "ab", "a", "bb", "b"];

    public static void Print(Studio studio)
    {
        foreach (var piece in studio.Pieces)
            foreach (var take in piece.Takes)
            {
                Console.WriteLine($"{piece.Key}, {take.Length / (double)Block.Rate:0.0} s");
                Print(take);
            }
    }

    private static void Print(Take take)
    {
        var notes = take.Notes.Where(note => FollowsNotes(take.Tracks[note.Track])).Select(note =>
        {
            // The start snaps to the nearest quarter beat, so 2.1 becomes 2; the length is added
            // to it unrounded.
            double start = Math.Round(note.Start / take.BlocksPerBeat * 4) / 4;
            double beats = note.Hold / Block.Seconds / take.BlocksPerBeat;
            return new Sung(take.Tracks[note.Track].Name, note.Pitch, start, start + beats);
        }).ToList();
        // The margin of 0.01 beats keeps a rounding error from adding an empty bar at the end.
        for (double bar = 0; bar * take.Metre < take.Blocks / take.BlocksPerBeat - 0.01; bar++)
        {
            double start = bar * take.Metre, end = start + take.Metre;
            var here = notes.Where(note => note.Start < end - 0.01 && note.End > start + 0.01).ToList();
            // A remainder of 1 or 11 catches semitones and major sevenths in any octave, such as
            // 13 semitones. A rub is listed in the bar where its later note begins, so one held
            // over the bar line is not reported again.
            var rubs = from low in here
                       from high in here
                       where high.Pitch > low.Pitch && (high.Pitch - low.Pitch) % 12 is 1 or 11
                       let together = Math.Min(low.End, high.End) - Math.Max(low.Start, high.Start)
                       where together > LongEnough && Math.Max(low.Start, high.Start) >= start
                       select $"{low} / {high} for {together:0.#}";
            var pitches = here.Select(note => note.Pitch).Distinct().Order().Select(Name);
            Console.WriteLine($"{bar + 1,4}  {string.Join(' ', pitches),-52} {string.Join("; ", rubs.Distinct())}");
        }
    }

    private static bool FollowsNotes(Track track) => track.Layers.Any(layer => layer.Pitched && layer.Pitch.Relative);

    /// <summary>
    /// Pitch 60 has remainder 0 and octave 5 - 1, which gives "c4".
    /// </summary>
    private static string Name(int pitch) => s_Names[pitch % 12] + (pitch / 12 - 1);

    private sealed record Sung(string Track, int Pitch, double Start, double End)
    {
        public override string ToString() => $"{Name(Pitch)} {Track}";
    }
}
