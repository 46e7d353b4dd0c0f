using System.Diagnostics.CodeAnalysis;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

internal static class PlayerUtil
{
    private const float ShortestAim = 0.01f;
    private const float SlowestWalk = 0.5f;

    /// <summary>From the feet to the centre of the hero.</summary>
    public static readonly Vector2 CenterOffset = new(0f, 0.6f);

    public static bool Alive([NotNullWhen(true)] IPlayer? player) => player.Exists() && player.IsAlive;

    public static Vector2 Center(IPlayer player) => player.Position + CenterOffset;

    /// <summary>The aim at length 1, or if it has no direction the hero's own.</summary>
    public static Vector2 AimOr(IPlayer player, Vector2 aim) => aim.Length > ShortestAim ? aim.Normalized : player.AimDirection;

    /// <summary>Where the hero is going, or if it stands the aim.</summary>
    public static Vector2 MoveOrAim(IPlayer player, Vector2 aim) =>
        player.Velocity.Length > SlowestWalk ? player.Velocity.Normalized : AimOr(player, aim);
}
