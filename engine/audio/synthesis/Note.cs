namespace Veyldrift.Engine.Synthesis;

/// <summary>One note of a take, as it is played.</summary>
/// <param name="Start">Block in which the note begins.</param>
/// <param name="Hold">Seconds until it is let go.</param>
/// <param name="SlideFrom">Pitch of the note before as a ratio to this one, 1 without a slide.</param>
internal readonly record struct Note(int Start, int Track, int Pitch, float Hold, float Strength, float SlideFrom, uint Seed)
{
    public float Hertz => Pitches.Hertz(Pitch);
}
