namespace Veyldrift.Data;

/// <summary>What opens a hero class.</summary>
/// <param name="Amount">A price or a level.</param>
/// <param name="RefId">A class, an achievement or a profile flag, depending on the kind.</param>
public readonly record struct UnlockDef(UnlockKind Kind, int Amount = 0, string? RefId = null)
{
    public static UnlockDef Free => new(UnlockKind.Free);
}
