using Veyldrift.Data;

namespace Veyldrift.Save;

/// <summary>One rolled weapon.</summary>
public sealed class WeaponInstance
{
    /// <summary>The <see cref="SourceUid"/> of a class's signature weapon.</summary>
    public const long StartingMarker = -1;

    public string? DefId;
    public Rarity Rarity;
    public int ItemLevel = 1;
    public List<AffixRoll> Affixes = [];
    public string? OptionKey;
    public long SourceUid;
    public int Upgrade;

    private WeaponDef? m_Resolved;

    /// <summary>Older saves mark a signature weapon with a positive uid.</summary>
    public bool IsSignature => SourceUid != 0;

    /// <summary>The weapon with this roll applied. Call <see cref="Invalidate"/> after changing the roll.</summary>
    public WeaponDef? Resolved => m_Resolved ??= WeaponRolls.Resolve(this);

    public void Invalidate() => m_Resolved = null;
}
