namespace Veyldrift.Dungeon;

/// <summary>A short push of air.</summary>
/// <param name="Place">Its middle, where it stays.</param>
/// <param name="Velocity">Zero for a blast, which only blows outwards.</param>
/// <param name="Radius">In units.</param>
/// <param name="Thin">How much of the fog it takes away.</param>
/// <param name="Drag">How far the air follows the velocity.</param>
/// <param name="Expand">How hard it blows outwards.</param>
/// <param name="Life">Seconds that are left of it.</param>
internal readonly record struct Gust(Vector2 Place, Vector2 Velocity, float Radius, float Thin, float Drag, float Expand, float Life);
