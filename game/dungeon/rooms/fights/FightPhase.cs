namespace Veyldrift.Dungeon;

/// <summary>How far a fight has come.</summary>
public enum FightPhase
{
    /// <summary>Nobody has set it off yet.</summary>
    Idle,

    /// <summary>The doors are shut, and the first wave is on its way.</summary>
    Opening,

    Fighting,

    BetweenWaves,

    /// <summary>The room holds an encounter of its own instead of waves.</summary>
    Special,

    Finished,
}
