namespace Veyldrift.Run;

public enum RunPhase
{
    /// <summary>No run, or one that was suspended or whose results have been left.</summary>
    Idle,

    /// <summary>The first floor is being built.</summary>
    Loading,
    Playing,

    /// <summary>On the way to the next floor, or in the moments between a boss's fall and the next choice.</summary>
    Transition,

    /// <summary>A question about the way on holds the run.</summary>
    Choosing,
    Dead,

    /// <summary>The results are up.</summary>
    Finished,
}
