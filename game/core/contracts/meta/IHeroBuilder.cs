using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Contracts;

/// <summary>Turns a class's lasting progress into what its hero starts with.</summary>
public interface IHeroBuilder
{
    /// <summary>A new sheet with class, level, skill tree, gear, sets, pet and flask, each under a source of its own.</summary>
    StatSheet BuildStats(string? classId);

    WeaponDef? SignatureWeapon(string? classId);

    /// <summary>The effect keys of the passive, the keystones, the set bonuses and the unique items.</summary>
    IReadOnlyList<string> StartingEffects(string? classId);
}
