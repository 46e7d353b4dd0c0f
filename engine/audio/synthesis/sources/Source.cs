namespace Veyldrift.Engine.Synthesis;

/// <summary>Makes the raw tone or noise of a layer, before envelope and filters.</summary>
internal abstract class Source
{
    /// <param name="step">Pitch as turns per sample.</param>
    /// <param name="strength">How hard the note is struck, 0 to 1.</param>
    public abstract void Start(float step, float strength, uint seed);

    /// <summary>Writes the next block while the pitch moves from one value to another (turns per sample).</summary>
    public abstract void Fill(Span<float> block, float from, float to);
}
