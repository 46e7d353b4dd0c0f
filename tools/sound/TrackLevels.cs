namespace Veyldrift.SoundTool;

/// <summary>Shows how loud each track is while it plays and where its sound lies, so that a melody can be kept in front.</summary>
internal static class TrackLevels
{
    private const int Moment = Block.Rate / 4;

    // A track counts as playing while it is within 20 dB of its loudest.
    private const double PlayingShare = 0.01;

    public static void Print(Studio studio)
    {
        Console.WriteLine("track, loudness while playing, centre in Hertz, per cent below 120 Hz, to 400, to 1500, to 5000, above");
        foreach (var piece in studio.Pieces)
        {
            foreach (var (index, take) in piece.Takes.Index())
            {
                Console.WriteLine($"{piece.Key}, take {index + 1}");
                var tracks = take.Notes.Select(note => note.Track).Distinct().Order().ToArray();
                foreach (string row in tracks.AsParallel().AsOrdered().Select(track => Row(take, track)))
                    Console.WriteLine(row);
            }
        }
    }

    private static string Row(Take take, int track)
    {
        float[][] channels = Clip.Stereo(take.Solo(track));
        var powers = channels[0].Chunk(Moment)
            .Zip(channels[1].Chunk(Moment), (left, right) => (Measures.Energy(left) + Measures.Energy(right)) / (2 * left.Length))
            .ToList();
        double least = powers.Max() * PlayingShare, playing = powers.Where(power => power >= least).Average();

        var measures = Measures.Of(channels);
        string balance = string.Join(' ', measures.Balance.Select(part => $"{100 * part,3:0}"));
        return $"  {take.Tracks[track].Name,-10}{Measures.Decibels(playing),7:0.0}{measures.Center,7:0}   {balance}";
    }
}
