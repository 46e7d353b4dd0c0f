/*
 * Checks how a portrait's figure is scaled and placed in its mask, and when a slot carries the
 * rift badge.
 */
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class PortraitTests : KitTest
{
    /// <summary>Ten by twenty pixels in a picture of thirty by thirty, at three screen pixels to the unit.</summary>
    [Fact]
    public void AFigureFillsItsMaskWithWholePixelsAndHangsFromTheTop()
    {
        var texture = new Texture(30, 30, "figure");
        foreach (var (x, y) in new RectInt(4, 5, 10, 20))
            texture.SetPixel(x, y, Color.White);
        // Too faint to count. Otherwise the figure would be 25 rows high and get 3 screen pixels
        // to the texel, not 4, and the image would be 30 units wide.
        texture.SetPixel(0, 0, Color.White.WithAlpha(0.05f));
        var image = CoreWidgets.SpriteImage(Box(28f, 28f), new Sprite(texture), Color.White, "Hero");

        CorePortrait.Fit(image, image.Sprite, new(28f, 28f));

        AssertNear(new(40f, 40f), image.Rect.Size);
        // The figure's middle lies 6 texels left of the texture's: 6 * 4 / 3 = 8 units.
        AssertNear(new(8f, 6f), image.Rect.AnchoredPosition);
    }

    [Fact]
    public void OnlyRiftFindsWearTheBadge()
    {
        var slot = UIKit.CreateSlot(Box(), 32f);
        CoreRiftBadge.Set(slot, false);
        Assert.False(slot.Root.SceneObject.FindChild("RiftBadge").Exists());

        CoreRiftBadge.Set(slot, true);
        Assert.True(slot.Root.SceneObject.FindChild("RiftBadge")!.Active);

        // Once made, the badge is kept and switched off, not destroyed.
        CoreRiftBadge.Set(slot, false);
        Assert.False(slot.Root.SceneObject.FindChild("RiftBadge")!.Active);
    }
}
