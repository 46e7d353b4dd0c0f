namespace Veyldrift.Enemies;

/// <summary>Rolled for each enemy, so that two of a kind do not move as one.</summary>
public enum Temper : byte
{
    Steady,

    /// <summary>Faster, and closer to the hero.</summary>
    Bold,

    /// <summary>Slower and farther off; it runs away once, when it is badly hurt.</summary>
    Cautious,

    /// <summary>Comes in from the side.</summary>
    Flanker,

    /// <summary>Waits for the hero to come near, then rushes.</summary>
    Ambusher,
}
