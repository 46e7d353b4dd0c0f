namespace Veyldrift.Contracts;

/// <summary>Somebody whose own time can run slower than the game's, and so do the warnings of its attacks.</summary>
public interface IPaced : ISceneThing
{
    /// <summary>How fast it runs now; 0 while it stands still.</summary>
    float Pace { get; }

    /// <summary>Counts the attacks that it has broken off: their warnings are void, and go at once.</summary>
    int BrokenOff { get; }
}
