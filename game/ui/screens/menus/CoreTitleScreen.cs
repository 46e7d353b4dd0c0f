namespace Veyldrift.UI;

/// <summary>The first screen. Until it is drawn, the game starts at once.</summary>
public sealed class CoreTitleScreen : CoreView
{
    public void Present(Action? onStart) => CoreRefs.Invoke(onStart, "Title.onStart");

    /// <summary>Leaves the title without starting the game.</summary>
    public void Dismiss() => HideView();

    protected override void Build() { }
}
