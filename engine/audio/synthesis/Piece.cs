namespace Veyldrift.Engine.Synthesis;

/// <summary>A piece of music: one or more takes that share instruments and patterns.</summary>
internal sealed class Piece
{
    public required string Key { get; init; }
    public float Volume { get; set; } = 1;
    public List<Take> Takes { get; } = [];
}
