namespace Veyldrift.Engine.Synthesis;

/// <summary>One instrument with its place in the mix.</summary>
internal sealed record Track(string Name, Layer[] Layers)
{
    /// <summary>Seconds that a note goes on after it was let go.</summary>
    public float Ring { get; } = Layers.Max(layer => layer.At + layer.Release);

    public float Gain { get; set; } = 1;
    public float Pan { get; set; }
    public float Room { get; set; }
    public float Echo { get; set; }
    public float Short { get; set; } = 1;
    public float Slide { get; set; }
}
