using Veyldrift.Contracts;
using Veyldrift.UI;

namespace Veyldrift.Tests;

/// <summary>Stands in for any panel of the hub.</summary>
internal sealed class TestPanel : UIScreen
{
    public static UIScreen Add(UIRect layer, HubPanel panel)
    {
        var root = UIKit.Rect(layer, $"Hub {panel}");
        var screen = root.Add<TestPanel>();
        screen.Init(root);
        root.Active = false;
        return screen;
    }

    protected override void Build() { }
}
