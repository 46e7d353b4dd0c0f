namespace Veyldrift.Data;

/// <summary>The particles that drift through a biome.</summary>
public enum AmbientKind
{
    Dust = 0,
    Fireflies = 1,
    Snow = 2,
    Embers = 3,
    Spores = 4,
    Sand = 5,
    Rain = 6,
    Stars = 7,
    Bubbles = 8,
}
