namespace Veyldrift.UI;

public sealed class CoreFloorBanner : CoreView
{
    public void Present(string? title, string? subtitle) { }

    protected override void Build() { }
}
