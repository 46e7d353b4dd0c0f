/*
 * Checks how a rect's anchors, offsets, pivot, scale and rotation turn into places on the canvas
 * and the screen. Tests build small trees below Root, a canvas that measures 640 by 360 units on
 * the default screen, and compare results in canvas units through OnCanvas. Some step a frame so
 * that resizing or a fitter can take effect; the others read the rects straight after changing
 * them.
 */
namespace Veyldrift.Engine.Tests;

public sealed class RectTests : CanvasTest
{
    /// <summary>
    /// A match of 1 scales by height and 0 by width: 1080 / 360 = 3 leaves 2400 / 3 = 800 units
    /// across, and 1024 / 640 = 1.6 leaves 768 / 1.6 = 480 units upwards.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1f, 3f, 640f, 360f)]
    [InlineData(2400, 1080, 1f, 3f, 800f, 360f)]
    [InlineData(2560, 1600, 0f, 4f, 640f, 400f)]
    [InlineData(1024, 768, 0f, 1.6f, 640f, 480f)]
    public void ACanvasFollowsTheScreenAndItsMatchActsAtOnce(
        int width, int height, float match, float scale, float unitsWide, float unitsHigh)
    {
        var cover = Root.AddChild("Cover").Stretch();
        SimulatedWindow.Resize(width, height);
        Step();
        // Set after the frame and read without another one, so the new scale has to apply
        // immediately.
        Canvas.Match = match;

        Assert.Equal(scale, Canvas.Scale);
        Assert.Equal(new Vector2(unitsWide, unitsHigh), cover.Size);
        AssertNear(new Rect(0f, 0f, width, height), cover.ScreenRect);
    }

    [Fact]
    public void WithoutAReferenceSizeAUnitIsAPixel()
    {
        var canvas = Canvas.Create("Flash", 900);
        Assert.Equal((1f, new Vector2(1280f, 720f), UIRect.ObjectLayer), (canvas.Scale, canvas.Rect.Size, canvas.SceneObject.Layer));
    }

    [Fact]
    public void OffsetsAndSizeDeltaAreTheSameData()
    {
        var rect = Box(Root, 100f, 100f, 200f, 100f).AddChild("Half");
        rect.SetAnchors(new(0.5f, 0f), Vector2.One);
        rect.Pivot = new(0.25f, 1f);
        rect.LowerLeftOffset = new(4f, 2f);
        rect.UpperRightOffset = new(-12f, -6f);

        // The anchors span 200..300 by 100..200 on the canvas. The offsets move the corners to
        // (204, 102) and (288, 194).
        AssertNear(new Rect(204f, 102f, 84f, 92f), OnCanvas(rect));
        // The size delta is the upper offset minus the lower one, -12 - 4 = -16 across. The
        // position is the lower offset plus pivot times delta: 4 - 0.25 * 16 = 0 and 2 - 8 = -6.
        Assert.Equal((new Vector2(-16f, -8f), new Vector2(0f, -6f)), (rect.SizeDelta, rect.AnchoredPosition));

        rect.Parent!.Width = 400f;
        AssertNear(new Rect(304f, 102f, 184f, 92f), OnCanvas(rect));
    }

    [Fact]
    public void PointsAndBoundsPassThroughScalesAndRotations()
    {
        var turned = Box(Root, 100f, 50f, 40f, 10f);
        (turned.Rotation, turned.Scale) = (90f, new(2f, -1f));
        var other = Box(Root, 90f, 40f, 10f, 10f);

        // Scaling (40, 10) gives (80, -10), a quarter turn (10, 80), and the box's place (110,
        // 130), which is (20, 90) from the other box.
        Assert.Equal(new Vector2(20f, 90f), turned.PointIn(other, new(40f, 10f)));
        Assert.Equal(Bounds.FromCorners(new(10f, 10f), new(20f, 90f)), turned.BoundsIn(other));
        Assert.True(turned.Contains(new Vector2(105f, 120f) * Scale));
        // This point is inside the box as it was before turning, so ignoring the rotation would
        // fail here.
        Assert.False(turned.Contains(new Vector2(120f, 55f) * Scale));
    }

    [Fact]
    public void MovingTheTransformMovesTheAnchoredPosition()
    {
        var parent = Box(Root, 0f, 0f, 100f, 100f);
        var coin = Box(parent, 10f, 10f, 4f, 4f);
        coin.Transform.Position = new Vector2(30f, 50f) * Scale;
        // Resizing the parent lays the coin out again, which would undo the move if it had not
        // reached AnchoredPosition.
        parent.Width = 300f;

        Assert.Equal(new Vector2(30f, 50f), coin.AnchoredPosition);
    }

    [Fact]
    public void AReparentedRectKeepsItsAnchorsAndTellsOfItsNewSize()
    {
        var rect = Box(Root, 0f, 0f, 50f, 50f).AddChild("Cover").Stretch(5f);
        var sizes = new List<Vector2>();
        rect.Resized += () => sizes.Add(rect.Size);

        // Moving alone changes no size and must not raise Resized; the one size noted comes from
        // the new parent, 640 - 2 * 5 = 630.
        rect.AnchoredPosition = Vector2.One;
        rect.SceneObject.SetParent(Root.SceneObject);

        Assert.Equal([new Vector2(630f, 350f)], sizes);
        AssertNear(new Rect(6f, 6f, 630f, 350f), OnCanvas(rect));
    }

    [Fact]
    public void ACopyKeepsItsShapeAndItsPartsPointAtEachOther()
    {
        var slider = Plate(Root, 10f, 20f, 100f, 10f).Add<Slider>();
        (slider.Fill, slider.Max, slider.Value) = (slider.Rect.AddChild("Fill"), 8f, 2f);
        var copy = slider.SceneObject.Copy(Root.SceneObject, new Vector2(200f, 20f) * Scale).Get<Slider>()!;
        // The copy now stands at 4 of 8 and fills 50 units. The source keeps 2 of 8, or 25 units,
        // which shows that the copy moves its own Fill.
        copy.Value += 2f;

        AssertNear(new Rect(200f, 20f, 50f, 10f), OnCanvas(copy.Fill!));
        AssertNear(new Rect(10f, 20f, 25f, 10f), OnCanvas(slider.Fill));
    }

    [Theory]
    [InlineData(RatioFit.Inside, 0f, 25f, 100f, 50f)]
    [InlineData(RatioFit.Cover, -50f, 0f, 200f, 100f)]
    public void ARatioFitterFollowsItsParentUntilItIsSwitchedOff(RatioFit mode, float x, float y, float width, float height)
    {
        var parent = Box(Root, 0f, 0f, 300f, 20f);
        var fitter = parent.AddChild("Film").Add<RatioFitter>();
        (fitter.Ratio, fitter.Mode) = (2f, mode);
        Step();
        parent.Size = new(100f, 100f);
        Step();
        AssertNear(new Rect(x, y, width, height), OnCanvas(fitter.Rect));

        // While enabled, the fitter would overwrite the stretch on the next frame.
        fitter.Enabled = false;
        fitter.Rect.Stretch();
        Step();
        Assert.Equal(parent.Size, fitter.Rect.Size);
    }
}
