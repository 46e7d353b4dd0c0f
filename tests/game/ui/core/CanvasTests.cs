/*
 * Checks how canvases scale to the window, and how pictures, borders, frames and the safe area are
 * fitted. Sizes are in canvas units, and UIKit.CanvasScale says how many screen pixels one unit
 * takes. Tests without a Resize run at three pixels to the unit, which is where fractions such as
 * 37.333 come from. Layout is read after a Resize or a Step, since fits follow changes from frame
 * to frame.
 */
using Veyldrift.Gfx;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class CanvasTests : KitTest
{
    /// <summary>
    /// The scale is the smaller of width / 640 and height / 360, so the other side gains units.
    /// 2400 × 1080 gives 3.75 and 3; at 3 the canvas is 800 × 360.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 2f, 640f, 360f)]
    [InlineData(2400, 1080, 3f, 800f, 360f)]
    [InlineData(2560, 1600, 4f, 640f, 400f)]
    [InlineData(1024, 768, 1.6f, 640f, 480f)]
    public void EveryScreenHoldsTheWholeReferenceSize(int width, int height, float scale, float unitsWide, float unitsHigh)
    {
        // With two canvases open, the version must still rise by one for a resize, not by one for
        // each canvas.
        UIKit.CreateCanvas("Second", 20);
        int version = CanvasAspectGuard.Version;
        Resize(width, height);

        AssertNear(new(unitsWide, unitsHigh), Root.Size);
        AssertNear(Root.Size, UIKit.CreateCanvas("Late", 30).Rect.Size);
        Assert.Equal(scale, UIKit.CanvasScale, Near);
        Assert.Equal(version + 1, CanvasAspectGuard.Version);
    }

    [Fact]
    public void AScreenWithoutSizeHasScaleOne() =>
        Assert.Equal((1f, 1f), (CanvasAspectGuard.ScaleFor(0, 9), CanvasAspectGuard.MatchFor(0, 9)));

    /// <summary>
    /// Box 40 at scale 3 is 120 pixels: a side of 16 fits seven times, 112 pixels or 37.333 units.
    /// At scale 1, 16 of 20 is accepted, but 16 of 22 wastes too much and the picture fills its
    /// box, as does one of 64 that does not fit even once.
    /// </summary>
    [Theory]
    [InlineData(3, 16, 40f, 37.333f, false)]
    [InlineData(1, 64, 20f, 20f, true)]
    [InlineData(1, 16, 20f, 16f, false)]
    [InlineData(1, 16, 22f, 22f, true)]
    public void APictureTakesWholePixelsUnlessThatLeavesTooMuchOfItsBox(int scale, int side, float box, float size, bool fillsBox)
    {
        var image = Picture(Root, side);
        UIKit.PixelFit(image, new(box, box), offset: new(5f, 7f));
        Resize(640 * scale, 360 * scale);

        AssertNear(new(size, size), image.Rect.Size);
        Assert.Equal((fillsBox, new Vector2(5f, 7f)), (image.PreservesAspect, image.Rect.AnchoredPosition));
    }

    [Fact]
    public void AFitFollowsItsParentAndItsSprite()
    {
        var parent = Box(20f, 20f);
        var image = Picture(parent, 16);
        UIKit.PixelFit(image, Vector2.Zero, inset: 2f);
        Step();
        // The inset of 2 on both sides leaves 33 units, or 99 pixels. The side of 16 fits six
        // times, 96 pixels or 32 units; the 10 × 5 sprite below fits nine times, giving 30 × 15.
        parent.Size = new(37f, 60f);
        Step();
        AssertNear(new(32f, 32f), image.Rect.Size);

        image.Sprite = new Sprite(new Texture(10, 5));
        Step();
        AssertNear(new(30f, 15f), image.Rect.Size);
    }

    [Fact]
    public void AFitInPlaceKeepsTheCentre()
    {
        var image = Picture(Root, 16);
        // Taken before the fit, because the image then shrinks from 40 × 50 and must do so around
        // this point.
        var center = image.Rect.Place(Vector2.Up, new(40f, 50f), new(10f, -10f)).ScreenRect.Center;
        UIKit.PixelFitInPlace(image);
        Step(2);

        AssertNear(new(37.333f, 37.333f), image.Rect.Size);
        AssertNear(center, image.Rect.ScreenRect.Center);
    }

    /// <summary>
    /// At three pixels to the unit, 1.5 makes 4.5 pixels and drops to 4, which is 1.333; 0.99 makes
    /// 2.97 and becomes 3. The scales 0.6, 0.2 and -1 come back as given.
    /// </summary>
    [Theory]
    [InlineData(1.5f, 1.333f)]
    [InlineData(0.99f, 1f)]
    [InlineData(0.6f, 0.6f)]
    [InlineData(0.2f, 0.2f)]
    [InlineData(-1f, -1f)]
    public void AScaleSnapsToWholePixelsWhenOneIsNear(float scale, float snapped) =>
        Assert.Equal(snapped, UIKit.SnapPixelScale(scale), Near);

    [Fact]
    public void BordersAreCutToASmallImageAndTheVariantIsShared()
    {
        var source = Art.Sprite("ui.panel");
        var small = UIKit.FitSlice(UIKit.Panel(Root), new(20f, 100f)).Sprite!;

        // The two borders across the width may take 20 units together, so each is cut to 10. The
        // height of 100 has room for 13 and 12, which stay.
        Assert.Equal((new SpriteBorder(10f, 13f, 10f, 12f), source.Rect), (small.Border, small.Rect));
        Assert.EndsWith(" (slice 10,13,10,12)", small.Name);
        Assert.Same(small, UIKit.WithBorder(source, small.Border));
        Assert.Same(source, UIKit.WithBorder(source, source.Border));
        // At 25 × 25 nothing needs cutting, so the sprite itself comes back and no variant is
        // made.
        Assert.Same(source, UIKit.FitSlice(UIKit.Panel(Root), new(25f, 25f)).Sprite);
        Assert.Equal(source.Border, UIKit.BevelSafe(new Sprite(new Texture(96, 96, "rectangle_box"))).Border);
    }

    [Theory]
    [InlineData(30f, 1f)]
    [InlineData(6f, 1.5f)]
    [InlineData(1f, 8f)]
    public void AFrameIsThinnedToFit(float side, float multiplier) =>
        Assert.Equal(multiplier, UIKit.FitFrame(UIKit.Frame(Root, Color.White), side).BorderMultiplier, Near);

    [Fact]
    public void AnImageIsSlicedOnlyIfItsSpriteHasBordersAndMissingArtShows()
    {
        Assert.Equal((ImageType.Sliced, false), Look(UIKit.Image(Root, "ui.button", sliced: true)));
        // Slicing was asked for, but this sprite has no borders to slice by.
        Assert.Equal((ImageType.Simple, false), Look(UIKit.Image(Root, "ui.icon_gem", sliced: true)));
        Assert.Equal((ImageType.Simple, true), Look(UIKit.Image(Root, "ui.button")));
        Assert.Equal(new Vector2(80f, 6f), UIKit.Divider(Root, Color.White).Sprite!.Rect.Size);
        Assert.Same(Art.Placeholder, UIKit.Image(Root, "ui.nothing").Sprite);
        Assert.Null(UIKit.Image(Root, "").Sprite);
        // Only the unknown key warns; the empty one gives no sprite and no message.
        Assert.Equal(["[Art] Missing key: ui.nothing"], Warnings);

        static (ImageType, bool) Look(Image image) => (image.Type, image.PreservesAspect);
    }

    [Fact]
    public void TheSafeAreaIsFollowedAndWhatLiesOutsideIsBlocked()
    {
        var safe = UIKit.SafeArea(Root);
        var outside = CoreSafeAreaComplement.Create(Root, UITheme.Veyl);
        Assert.Empty(AllIn<Image>(outside));

        // On a screen of 2400 × 1080 this leaves 120 pixels on the left and right, 30 at the
        // bottom and none at the top, hence three strips and no fourth.
        SimulatedWindow.SetSafeArea(new Rect(120f, 30f, 2160f, 1050f));
        Resize(2400, 1080);

        AssertNear(new(120f, 30f), safe.ScreenRect.Min);
        AssertNear(new(2280f, 1080f), safe.ScreenRect.Max);
        Assert.Equal(["L", "R", "B"], AllIn<Image>(outside).Select(strip => strip.SceneObject.Name));
        Assert.All(AllIn<Image>(outside), strip => Assert.Equal(UITheme.Veyl, strip.Color));
        // These points lie just outside the safe area and must hit a strip; the one below lies
        // just inside and must hit nothing.
        Assert.All<Vector2>([new(119f, 5f), new(2281f, 1075f), new(900f, 29f)], point => Assert.NotNull(EventSystem.HitAt(point)));
        Assert.Null(EventSystem.HitAt(new(121f, 31f)));
    }

    private static Image Picture(UIRect parent, int side) =>
        CoreWidgets.SpriteImage(parent, new Sprite(new Texture(side, side)), Color.White, "Picture");
}
