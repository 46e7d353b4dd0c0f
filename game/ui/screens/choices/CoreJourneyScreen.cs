using Veyldrift.Contracts;

namespace Veyldrift.UI;

/// <summary>The road between two acts. Until it is drawn, the run goes on at once.</summary>
public sealed class CoreJourneyScreen : CoreView
{
    public void Present(ActJourney journey, Action? onDone) => CoreRefs.Invoke(onDone, "ActJourney.onDone");

    /// <summary>Drops the scene without calling back.</summary>
    public void Close() => HideImmediate();

    public void Cancel() => Close();

    protected override void Build() { }
}
