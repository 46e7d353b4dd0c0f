using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>What a run has brought. Until it is drawn, the game goes on at once.</summary>
public sealed class CoreResultsScreen : CoreView
{
    public void Present(RunResult result, Action? onContinue) => CoreRefs.Invoke(onContinue, "Results.onContinue");

    /// <summary>Drops the result without calling back.</summary>
    public void Cancel() => HideImmediate();

    protected override void Build() { }
}
