namespace Veyldrift.UI;

public sealed class CoreLoadingScreen : CoreView
{
    public void Present(string? tip) { }

    public void Hide() { }

    protected override void Build() { }
}
