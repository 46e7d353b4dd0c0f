using Veyldrift.Contracts;

namespace Veyldrift.Abilities;

/// <summary>The numbers from which effects work out theirs.</summary>
internal static class Power
{
    private const float AtStart = 6f;
    private const float PerFloor = 1.5f;
    private const int FewShots = 3;
    private const float PerFurtherStack = 0.75f;

    /// <summary>The floors behind the hero in this run.</summary>
    public static int GlobalFloor =>
        Party.Run is { } run ? Math.Max(0, run.GlobalFloor) : 0;

    /// <summary>The weapon's damage, twice that for a weapon of many small shots, but at least what fits the depth of the run.</summary>
    public static float Weapon(IPlayer? player)
    {
        float atDepth = AtStart + PerFloor * GlobalFloor;
        return player.Exists() && player.Weapons.Current is { } weapon
            ? MathF.Max(atDepth, weapon.Damage * (weapon.ProjectileCount > FewShots ? 2f : 1f))
            : atDepth;
    }

    public static float StackScale(int stacks) => 1f + PerFurtherStack * Math.Max(0, stacks - 1);
}
