namespace Veyldrift.Engine.Synthesis;

/// <summary>What one word of a pattern begins.</summary>
/// <param name="Start">In beats from the start of the pattern.</param>
internal sealed record Stroke(double Start, Tone[] Tones, float Strength)
{
    public double Length { get; set; }
}
