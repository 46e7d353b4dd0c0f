namespace Veyldrift.Engine.Synthesis;

/// <summary>One playable version of a piece, ready to be rendered.</summary>
internal sealed class Take
{
    public bool Loop { get; init; }

    /// <summary>Samples per channel at 48,000 Hz.</summary>
    public int Length => Blocks * Block.Size;

    public int Blocks { get; init; }

    public bool Opening { get; init; }

    /// <summary>The loop that an opening hands over to: the last bar of the opening turns into the last bar of the loop.</summary>
    public Take? Into { get; set; }

    public double BlocksPerBeat { get; init; }
    public double Metre { get; init; }
    public int Bar => (int)Math.Round(BlocksPerBeat * Metre);
    public float Gain { get; init; }
    public (float Seconds, float Bright) Room { get; init; }
    public (float Seconds, float Again) Echo { get; init; }
    public Track[] Tracks { get; init; } = [];

    /// <summary>All notes in the order in which they start.</summary>
    public Note[] Notes { get; set; } = [];

    /// <summary>The same take with only one of its tracks sounding.</summary>
    public Take Solo(int track)
    {
        var solo = (Take)MemberwiseClone();
        solo.Notes = [.. Notes.Where(note => note.Track == track)];
        solo.Into = null;
        return solo;
    }
}
