namespace Veyldrift.Contracts;

public interface ICinematics
{
    bool HasIntro { get; }

    /// <summary>An ending plays in the hub, and needs it at rest with a hero in it.</summary>
    bool CanRewatchEnding { get; }

    bool SeenEnding(bool trueEnding);

    /// <summary>Plays the intro or an ending again.</summary>
    void Rewatch(bool ending, bool trueEnding);
}
