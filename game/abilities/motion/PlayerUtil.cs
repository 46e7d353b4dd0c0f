using System.Diagnostics.CodeAnalysis;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

internal static class PlayerUtil
{
    private const float ShortestAim = 0.01f;
    private const float SlowestWalk = 0.5f;

    public static bool Alive([NotNullWhen(true)] IPlayer? player) => player.Exists() && player.IsAlive;

    public static Vector2 Center(IPlayer player) => player.Position + HeroBody.Chest;

    /// <summary>Where shots leave the hero: that way from its centre, but never in a wall.</summary>
    public static Vector2 Muzzle(IPlayer player, Vector2 way) => Muzzles.Of(player.SceneObject, Center(player) + way, Team.Player);

    /// <summary>The aim at length 1, or if it has no direction the hero's own.</summary>
    public static Vector2 AimOr(IPlayer player, Vector2 aim) => aim.Length > ShortestAim ? aim.Normalized : player.AimDirection;

    /// <summary>Where the hero is going, or if it stands the aim.</summary>
    public static Vector2 MoveOrAim(IPlayer player, Vector2 aim) =>
        player.Velocity.Length > SlowestWalk ? player.Velocity.Normalized : AimOr(player, aim);
}
