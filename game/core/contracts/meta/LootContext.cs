using Veyldrift.Data;

namespace Veyldrift.Contracts;

/// <summary>The circumstances of one roll for gear.</summary>
public struct LootContext
{
    /// <summary>None lets every class's gear drop.</summary>
    public string? ClassId;
    public int ItemLevel;
    public float MagicFind;
    public Rarity MinRarity;
    public int Act;
    public bool FromBoss;

    /// <summary>Lets the items linked to that boss drop.</summary>
    public string? BossId;
    public bool SetsAllowed;

    /// <summary>None means the shared generator.</summary>
    public Rng? Rng;
}
