namespace Veyldrift.Player;

/// <summary>What a hero does in a frame, as far as it shows. Speeds are in units a second.</summary>
/// <param name="MoveSpeed">The hero's full walking speed.</param>
/// <param name="LookDirection">Decides which way the body faces.</param>
/// <param name="IsMate">It is the second player's hero.</param>
public readonly record struct VisualFrame(
    Vector2 Velocity, float MoveSpeed, Vector2 LookDirection, bool Dashing, float LightRadiusMultiplier, bool IsFriend = false);
