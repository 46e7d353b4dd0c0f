using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

/// <summary>A test that uses a panel of the town as a player does, with the real profile, bag and progress behind it.</summary>
public abstract class HubPanelTest : ScreensTest
{
    private const double SettleSeconds = 0.4;

    protected HubPanelTest(bool isPhone = false) : base(isPhone)
    {
        ContentDB.EnsureInitialized();
        Profile.Load();
        Inventory = new InventoryService();
        GameServices.Register<IInventoryService>(Inventory);
        GameServices.Register<IProgressionService>(new ProgressionService());
    }

    protected InventoryService Inventory { get; }

    protected void Open(HubPanel panel)
    {
        Ui.OpenHubPanel(panel);
        StepSeconds(SettleSeconds);
    }

    protected ItemInstance Give(string id, Rarity rarity = Rarity.Common, int upgrade = 0)
    {
        Inventory.AddUnchecked(new ItemInstance { DefId = id, Rarity = rarity, Upgrade = upgrade });
        return Inventory.Items[^1];
    }

    protected bool Shows(string text) =>
        AllIn<CanvasText>(Ui).Exists(label => label.Rect.SceneObject.IsActiveInScene && label.Text.Contains(text, StringComparison.Ordinal));

    /// <summary>Says yes to the question on the screen.</summary>
    protected void Agree()
    {
        Click(ShownIn(Ui, "Confirm")[^1]);
        StepSeconds(SettleSeconds);
    }

    /// <summary>Clicks the first thing of that name that can be seen, and waits until what it opens takes an answer.</summary>
    protected void ClickOn(string name)
    {
        var found = ShownIn(Ui, name);
        Assert.True(found.Count > 0, $"'{name}' is not to be seen.");
        Click(found[0]);
        StepSeconds(SettleSeconds);
    }
}
