/*
 * Describes one option row and decides which weapons may carry it. The figures are plain data that
 * start out neutral, factors at 1 and additions at 0, so a row names only what it changes, and
 * Fits combines Kinds with Requires to accept or refuse a weapon.
 */
namespace Veyldrift.Data;

/// <summary>A named twist that a dropped weapon can carry: "Bouncing", "Rapid", "Quaking".</summary>
public sealed class WeaponOptionDef : Def
{
    public override string Prefix => "wopt";

    /// <summary>Empty means every kind.</summary>
    public IReadOnlyList<AttackKind> Kinds { get; init; } = [];

    public float Weight { get; init; } = 1f;
    public Func<WeaponDef, bool>? Requires { get; init; }

    public float DamageMult { get; init; } = 1f;
    public float RateMult { get; init; } = 1f;
    public float KnockbackMult { get; init; } = 1f;
    public float ArcMult { get; init; } = 1f;
    public float RangeMult { get; init; } = 1f;
    public float AoeMult { get; init; } = 1f;

    public int AddProjectiles { get; init; }
    public int AddPierce { get; init; }
    public int AddBounce { get; init; }
    public bool GrantDeflect { get; init; }
    public bool EndsAtFirstHit { get; init; }

    // The weapon keeps its own value where that is higher.
    public float MinHoming { get; init; }
    public float MinAoe { get; init; }
    public float ShockwaveRadius { get; init; }
    public float WaveDamage { get; init; }
    public int SplitCount { get; init; }
    public int ChainCount { get; init; }
    public float Lifesteal { get; init; }

    /// <summary>
    /// Null fits nothing. Requires runs last, so a row's test sees only weapons of its own Kinds,
    /// never null.
    /// </summary>
    public bool Fits(WeaponDef? weapon) =>
        weapon is not null && (Kinds.Count == 0 || Kinds.Contains(weapon.Attack)) && (Requires is null || Requires(weapon));
}
