using Veyldrift.Combat;

namespace Veyldrift.Abilities;

/// <summary>A kill of the heroes.</summary>
/// <param name="Position">The middle of the slain body.</param>
/// <param name="Info">The killing hit.</param>
/// <param name="Distance">From the effect's hero.</param>
internal readonly record struct KillInfo(Health Target, Vector2 Position, DamageInfo Info, float Distance)
{
    public bool IsElite => Target.IsElite;

    public bool IsBoss => Target.IsBoss;
}
