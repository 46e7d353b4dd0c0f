namespace Veyldrift.Contracts;

/// <summary>Chips that fly off from a blow or a thing that breaks.</summary>
/// <param name="Ground">The point of the floor under the blow.</param>
/// <param name="Height">How far above it the blow landed.</param>
/// <param name="Direction">The middle of the spread; zero picks any.</param>
/// <param name="Count">How many bits.</param>
/// <param name="A">Each takes one of the two colours.</param>
/// <param name="B">The other colour.</param>
/// <param name="Glows">Sparks instead of chips.</param>
/// <param name="Power">A factor on their speed.</param>
/// <param name="Spread">The whole angle into which they fly, in degrees.</param>
public readonly record struct DebrisThrow(
    Vector2 Ground, float Height, Vector2 Direction, int Count, Color A, Color B, bool Glows = false, float Power = 1f, float Spread = 360f)
{
    /// <summary>Pieces of something great instead of chips.</summary>
    public bool IsLarge { get; init; }
}
