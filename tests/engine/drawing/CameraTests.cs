/*
 * Checks the camera's size, its conversion between screen and world, the snapping of the drawn
 * picture to whole pixels, and which cameras are main or call the drawing hook. The expected
 * numbers rest on 16 texture pixels to a unit and on a screen of 1280 by 720 unless a test sets
 * another.
 */
namespace Veyldrift.Engine.Tests;

public sealed class CameraTests : DrawingTest
{
    /// <summary>
    /// The reference fits a whole number of times, at least once, and the size is height / (2 * 16
    /// * times). 1920 by 1080 holds 383 by 215 five times: 1080 / 160 = 6.75. 320 by 200 holds none
    /// and counts as one: 200 / 32 = 6.25.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 480, 270, 8.4375f)]
    [InlineData(1920, 1080, 383, 215, 6.75f)]
    [InlineData(1280, 720, 480, 270, 11.25f)]
    [InlineData(1024, 1080, 480, 270, 16.875f)]
    [InlineData(320, 200, 480, 270, 6.25f)]
    public void PixelPerfectSizesTheCameraAtOnce(int width, int height, int referenceWidth, int referenceHeight, float expected)
    {
        var fit = Camera.SceneObject.Add<PixelPerfect>();
        Screen.Size = new Vector2Int(width, height);
        fit.Reference = new Vector2Int(referenceWidth, referenceHeight);

        Assert.Equal(expected, Camera.Size);
    }

    [Fact]
    public void OnceItIsOffTheSizeStaysAndBelongsToTheRig()
    {
        var fit = Camera.SceneObject.Add<PixelPerfect>();
        Camera.Size = 3f;
        fit.Enabled = false;
        // The 3 set while the component was on did not last: 720 / (2 * 16 * 2) = 11.25.
        Assert.Equal(11.25f, Camera.Size);

        Camera.Size = 3f;
        Assert.Equal(3f, Camera.Size);
    }

    [Fact]
    public void ScreenPixelsCountFromTheLowerLeft()
    {
        (Camera.Size, Camera.Transform.Position, Camera.Transform.Z) = (9f, new Vector2(100f, 50f), -10f);

        // Size is half the height, so a unit has 720 / 18 = 40 pixels and the view is 32 by 18
        // units: its corner lies at 100 - 16 and 50 - 9.
        Assert.Equal(new Vector2(84f, 41f), Camera.ScreenToWorld(Vector2.Zero));
        Assert.Equal(new Vector2(680f, 400f), Camera.WorldToScreen(new Vector2(101f, 51f)));
    }

    [Fact]
    public void OnlyThePictureMovesInWholePixels()
    {
        Camera.Size = 9f;
        var start = CameraPainter.DrawnView(Camera);
        for (int step = 1; step < 20; step++)
        {
            Camera.Transform.Position = new Vector2(0.01f * step, 0f);
            // Step 1 moves the camera by 0.4 pixels and the picture by none; step 2 by 0.8 and the
            // picture by one. View keeps the exact place.
            Assert.Equal(MathF.Round(0.4f * step), 40f * (CameraPainter.DrawnView(Camera).X - start.X), 1e-3f);
            Assert.Equal(0.01f * step, Camera.View.Center.X, 1e-5f);
        }
    }

    [Fact]
    public void WhatTheCameraMovesAlongWithKeepsItsPixel()
    {
        Camera.Size = 9f;
        var pixels = new HashSet<int>();
        for (int step = 0; step < 100; step++)
        {
            var walker = new Vector2(0.0137f * step, 3f);
            (Camera.Transform.Position, Camera.Subject) = (walker + new Vector2(0.51f, 0f), walker);

            // A pixel shows the art that lies under its middle.
            pixels.Add(Maths.CeilToInt(40f * (walker.X - CameraPainter.DrawnView(Camera).X) - 0.5f));
        }

        Assert.Single(pixels);
    }

    [Fact]
    public void TheMainCameraIsTheFirstLiveOneOnTheScreen()
    {
        new SceneObject("Portrait").Add<Camera>().Target = new RenderTarget(8, 8);
        Assert.True(Camera.IsMain);

        Camera.Enabled = false;
        Assert.False(Camera.Main.Exists());
        Assert.Equal(2, Camera.All.Length);
    }

    [Fact]
    public void TheHookComesOnceAFrameForEachLiveCameraEvenAfterAFailure()
    {
        new SceneObject("Off").Add<Camera>().Enabled = false;
        List<Camera> heard = [];
        // Added first, so that its exception would keep the second handler from being called if
        // one failure ended the round.
        Camera.BeforeDrawing += _ => throw new InvalidOperationException("broken hook");
        Camera.BeforeDrawing += heard.Add;
        Step(2);

        Assert.Equal([Camera, Camera], heard);
        Assert.Equal(2, Errors.Count());
    }
}
