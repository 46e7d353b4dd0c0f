using Veyldrift.UI;

namespace Veyldrift.Tests;

/// <summary>A test that finds its way through the long list of settings.</summary>
public abstract class SettingsTest(bool isPhone = false) : HubPanelTest(isPhone)
{
    protected UIRect Row(string name) => AllIn<UIRect>(Ui).Find(rect => rect.SceneObject.Name is var row && row.StartsWith("Row ", StringComparison.Ordinal) && row.EndsWith(".settings." + name, StringComparison.Ordinal))!;

    /// <summary>Scrolls to the row and clicks one of the buttons in it.</summary>
    protected void Use(string row, int button = 0)
    {
        var target = AllIn<Button>(Row(row))[button].Rect;
        var scroll = AllIn<ScrollView>(Ui).Find(static scroll => scroll.SceneObject.IsActiveInScene)!;
        scroll.Offset = scroll.Content!.Area.YMax - target.PointIn(scroll.Content, target.Area.Center).Y - scroll.Viewport.Height / 2f;
        Step();
        Click(target);
        StepSeconds(0.3);
    }
}
