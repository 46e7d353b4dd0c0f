using Veyldrift.Contracts;

namespace Veyldrift.Flow;

/// <summary>What the flow asks of the cinematics: the intro at the first start, the ending after a won run, and the back key.</summary>
public interface ICinematicDirector : ISceneThing
{
    bool Playing { get; }

    /// <summary>The callback hears whether the intro was played through. A held black stays until <see cref="ReleaseBlack"/>.</summary>
    IEnumerator<Wait> PlayIntro(bool holdBlack, Action<bool>? done);

    void ReleaseBlack(float delay);

    bool ShouldPlayEnding(RunResult result, out bool trueEnding);

    /// <summary>Runs on the director's own object, and returns to the hub by itself.</summary>
    void StartEpilogue(bool trueEnding, bool fromResults);

    void Skip();
}
