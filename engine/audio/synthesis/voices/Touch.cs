namespace Veyldrift.Engine.Synthesis;

/// <summary>How a note or sound is struck.</summary>
/// <param name="Hertz">Pitch of the note; layers with a pitch of their own ignore it.</param>
/// <param name="Hold">Seconds until it is let go; 0 leaves that to each layer.</param>
/// <param name="Strength">0 to 1.</param>
internal readonly record struct Touch(float Hertz, float Hold, float Strength, uint Seed)
{
    /// <summary>Factor on every pitch and cutoff.</summary>
    public float Bend { get; init; } = 1;

    /// <summary>Factor on every time.</summary>
    public float Stretch { get; init; } = 1;

    /// <summary>How freely the layers vary in loudness, 0 to 1.</summary>
    public float Loose { get; init; }

    /// <summary>The pitch comes from this ratio to the note's own, in so many seconds.</summary>
    public (float Ratio, float Seconds) Slide { get; init; }
}
