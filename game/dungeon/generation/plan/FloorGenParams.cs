using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>All that a floor's layout depends on.</summary>
public record struct FloorGenParams
{
    public int Seed;

    /// <summary>1 to 8.</summary>
    public int Act;

    /// <summary>Counted from 1.</summary>
    public int FloorInAct;

    /// <summary>Counted from 0 over all acts.</summary>
    public int GlobalFloor;

    public bool BossFloor;
    public RunMode Mode;

    /// <summary>Places the secret room without a draw, if secrets are allowed and there is room.</summary>
    public bool ForceSecret;

    public bool AllowSecret;
    public float SecretChance;
    public float ChallengeChance;
    public bool Rift;
    public float HazardIntensityBonus;

    /// <summary>The wyrm's lair has been seen on an earlier floor, and no longer comes for certain.</summary>
    public bool WyrmKnown;

    /// <summary>The wyrm may hunt on this floor.</summary>
    public bool WyrmHuntDue;
}
