/*
 * Switches the wardrobe panel from skins to pets and back, and compares the names in its cells
 * with those of the content, in order. Each switch is given half a second before the cells are
 * read.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class WardrobePanelTests : HubPanelTest
{
    [Fact]
    public void EachListShowsItsOwnLooksAndNoneOfTheLast()
    {
        Open(HubPanel.Wardrobe);
        var skins = NamesOf(WardrobeLook.SkinsOf(ContentDB.Classes["knight"]));
        var pets = NamesOf(WardrobeLook.Pets());
        Assert.Equal(skins, Shown());
        Press(Loc.T("ui.hub.wardrobe.pets"));
        StepSeconds(0.5);
        Assert.Equal(pets, Shown());
        Press(Loc.T("ui.hub.wardrobe.skins"));
        StepSeconds(0.5);
        Assert.Equal(skins, Shown());
    }

    /// <summary>
    /// Goes through the current language, as the cells do, so both sides are compared as shown
    /// text.
    /// </summary>
    private static IEnumerable<string> NamesOf(IEnumerable<WardrobeLook> looks) => looks.Select(look => Loc.T(look.Def.NameKey));

    private IEnumerable<string> Shown() => ShownIn(Ui, "Look").Select(cell => cell.SceneObject.FindChild("Name")!.Get<CanvasText>()!.Text);
}
