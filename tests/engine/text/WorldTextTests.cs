/*
 * Checks world-space text: its measured area, its listing by FindAll and the copying of its
 * settings and renderer. The tests start from Plate, whose two letters stand on the object's
 * origin.
 */
namespace Veyldrift.Engine.Tests;

public sealed class WorldTextTests : TextTest
{
    [Fact]
    public void ItStandsInItsRectangleInWorldUnitsAndFollowsItsObject()
    {
        var plate = Plate();
        plate.Transform.Position = new(30f, 40f);
        plate.Transform.LocalScale = new(2f, 2f);

        // Two letters are 5 + 6 = 11 font pixels, here 1.1 units, centred on the pivot. The
        // object's scale of 2 stays out of DrawnArea but lifts the centre of the bounds to 40 + 2
        // * 0.5 = 41.
        Assert.Equal(new Rect(-0.55f, 0f, 1.1f, 1f), Rounded(plate.DrawnArea));
        Assert.Equal(new Vector2(30f, 41f), plate.Renderer.Bounds.Center);

        // The line of 1.1 no longer fits a width of 1, so it wraps.
        plate.BoxSize = new(1f, 3f);
        Assert.Equal("H|H", Shown(plate));
    }

    [Fact]
    public void WorldTextsAreListedWhileTheirObjectIsActiveAndCanvasTextsNever()
    {
        WorldText shown = Plate(), disabled = Plate(), inactive = Plate(), destroyed = Plate();
        Make("canvas");
        disabled.Enabled = false;
        inactive.SceneObject.Active = false;
        destroyed.Destroy();

        List<WorldText> found = [];
        WorldText.FindAll(found);

        // Sorting by Id keeps the test independent of the order in which FindAll reports.
        Assert.Equal([shown, disabled], found.OrderBy(text => text.Id));
    }

    [Fact]
    public void ACopyHasTheSameSettingsAndOneRenderer()
    {
        var plate = Plate();
        (plate.Font, plate.Renderer.SortingOrder) = (FontLibrary.Numbers, 7);

        var copy = plate.SceneObject.Copy(null, Vector2.Zero).Get<WorldText>()!;

        List<Renderer> renderers = [];
        copy.SceneObject.GetAll(renderers);
        Assert.Equal([copy.Renderer], renderers);
        Assert.Equal((plate.DrawnArea, 7, FontLibrary.Numbers.Material), (copy.DrawnArea, copy.Renderer.SortingOrder, copy.Material));
    }

    private static WorldText Plate()
    {
        var plate = new SceneObject("Plate").Add<WorldText>();
        (plate.Text, plate.Alignment, plate.BoxSize, plate.Pivot) = ("HH", TextAlignment.Bottom, new(10f, 1.6f), new(0.5f, 0f));
        return plate;
    }
}
