/*
 * Covers three helpers that place sprites: the table of gaps under the feet, the size and hold
 * distance of weapons, and the layering of labels over their carriers. Each test builds its own
 * sprites or objects and needs no shipped art.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Tests;

public sealed class SpriteMetricsTests : GameTest
{
    /// <summary>
    /// The name runs from the bar to the last tab, so it may hold a tab itself. The last readable
    /// row wins, and rows without a number or a tab are skipped. Units are pixels / 16, as in 3 /
    /// 16 = 0.1875, but a negative gap counts as 0 units.
    /// </summary>
    [Theory]
    [InlineData("|wolf\t3\r\n", "wolf", 3, 0.1875f)]
    [InlineData("|wolf\t3\n|wolf\t4\n|wolf\tfive\n|wolf 6", "wolf", 4, 0.25f)]
    [InlineData("|grey\twolf\t8", "grey\twolf", 8, 0.5f)]
    [InlineData("|wolf\t-2", "wolf", -2, 0f)]
    [InlineData("foes|wolf\t3\n\t3", "wolf", 0, 0f)]
    public void TheFeetTableIsReadLineByLine(string table, string name, int pixels, float units)
    {
        Resources.AddSource(SpriteFeet.ResourceName, () => table);
        var sprite = new Sprite(null, new Rect(0, 0, 16, 16), Vector2.Half) { Name = name };

        Assert.Equal((pixels, units), (SpriteFeet.GapPixels(sprite), SpriteFeet.GapUnits(sprite)));
    }

    /// <summary>
    /// The hold distance is the half length plus 0.2, but at least the 0.45 passed in: the lance
    /// gives 0.675 + 0.2 = 0.875, the last row stays at 0.45. Sword and axe are equal in size and
    /// differ through the drawn angle of their key.
    /// </summary>
    [Theory]
    [InlineData("weapon.lance", 2f, 1f, 0.675f, 0.675f, 0.875f)]
    [InlineData("weapon.totem", 2f, 3f, 1f, 1f, 1.2f)]
    [InlineData("weapon.sword", 1f, 1f, 1f, 0.5f, 0.7f)]
    [InlineData("weapon.sw.axe_01", 1f, 1f, 1f, 0.7f, 0.9f)]
    [InlineData(null, 0.4f, 0.2f, 1f, 0.2f, 0.45f)]
    public void WeaponsAreSizedByTheirSprite(string? key, float width, float height, float scale, float halfLength, float hold)
    {
        var sprite = new Sprite(null, new Rect(0, 0, width, height), Vector2.Half, pixelsPerUnit: 1f);
        float angle = WeaponSizing.DrawnAngle(key);

        Assert.Equal(scale, WeaponSizing.BaseScale(sprite), 1e-5f);
        Assert.Equal(halfLength, WeaponSizing.HalfLength(sprite, angle), 1e-5f);
        Assert.Equal(hold, WeaponSizing.HoldDistance(0.45f, sprite, angle), 1e-5f);
    }

    [Fact]
    public void ALiftedLabelLeavesItsCarriersGroup()
    {
        var carrier = new SceneObject("Foe");
        carrier.Add<SortingGroup>();
        var label = new SceneObject("Name", carrier).Add<SpriteRenderer>();
        WorldLayering.LiftToWorldUI(label.SceneObject, 4);
        // A second lift must update the group that the first one made.
        WorldLayering.LiftToWorldUI(label.SceneObject, 9);

        var group = label.SceneObject.Get<SortingGroup>()!;
        Assert.Equal(("WorldUI", 9, true), (group.SortingLayer.Name, group.SortingOrder, group.SortsAtRoot));
        Assert.Equal(("WorldUI", 9), (label.SortingLayer.Name, label.SortingOrder));
    }
}
