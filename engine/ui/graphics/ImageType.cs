namespace Veyldrift.Engine;

/// <summary>How an <see cref="Image"/> lays its sprite over its rect.</summary>
public enum ImageType
{
    Simple,

    /// <summary>The sprite's borders keep their size; edges and middle stretch.</summary>
    Sliced,

    /// <summary>Shows the fill amount from the left.</summary>
    FilledHorizontal,

    /// <summary>Shows the fill amount from the bottom.</summary>
    FilledVertical,

    /// <summary>Shows the fill amount as a sector that starts at the top.</summary>
    FilledClockwise,

    FilledCounterClockwise,
}
