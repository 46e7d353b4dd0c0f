/*
 * Collects the chords, patterns and tracks a piece defines, so that TakeReader can look them up by
 * name and copy or convert the timing and mix settings into each finished take.
 */
namespace Veyldrift.Engine.Synthesis;

/// <summary>What all takes of a piece share.</summary>
internal sealed class Score
{
    public Dictionary<string, int[]> Chords { get; } = [];
    public Dictionary<string, Pattern> Patterns { get; } = [];
    public List<Track> Tracks { get; } = [];

    public float Tempo { get; set; } = 100;
    public float Metre { get; set; } = 4;
    public float Gain { get; set; } = 1;
    public float Swing { get; set; }
    public float LooseTime { get; set; } = 0.008f;
    public float LooseStrength { get; set; } = 0.1f;
    public (float Seconds, float Bright) Room { get; set; } = (2.5f, 4000);
    /// <summary>
    /// Counted in beats so it follows the tempo; TakeReader.Finish makes seconds of it, 0.75 beats
    /// at tempo 100 being 0.45 s.
    /// </summary>
    public (float Beats, float Again) Echo { get; set; } = (0.75f, 0.35f);
}
