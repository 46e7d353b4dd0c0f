/*
 * Checks the small animations of the kit by stepping frames and reading scale, colour and position
 * from the animated objects. The particle fields are also measured for allocations once they are
 * running.
 */
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class MotionTests : KitTest
{
    [Fact]
    public void APunchSwellsDipsAndSettles()
    {
        var rect = Box();
        rect.Scale = new(2f, 2f);
        // The swing fades with the square of the time left. At 0.2 s it is 0.2 * 0.8² = 0.128, so
        // 2 becomes 2.256; at 0.6 s it is 0.2 * 0.4² = 0.032 the other way, so 1.936. In between
        // it passes through the resting size.
        CorePunch.On(rect).Punch(0.2f, 1f);

        Assert.Equal([2.256f, 2f, 1.936f, 2f, 2f], Enumerable.Range(0, 5).Select(_ =>
        {
            Step(seconds: 0.2);
            return MathF.Round(rect.Scale.X, 3);
        }));
    }

    [Fact]
    public void AControlThatIsPunchedByItsOwnPressComesBackToItsSize()
    {
        var button = UIKit.Button(Box(), "Go", null);
        // The press effect and the punch both work on the button's scale. A punch that took the
        // scale it finds for the resting size would drift with each press.
        button.Clicked += () => CorePunch.On(button).Punch(0.5f, 0.3f);
        for (int press = 0; press < 3; press++)
        {
            SimulatedInput.MoveMouse(button.Rect.ScreenRect.Center);
            Step(2);
            Click(button.Rect);
            Step(3);
        }

        // The pointer leaves first, so that no hover effect remains in the final size.
        SimulatedInput.MoveMouse(Vector2.Zero);
        Step(60);
        AssertNear(Vector2.One, button.Rect.Scale);
    }

    [Fact]
    public void APulseKeepsTheColourThatItsOwnerGaveIt()
    {
        var image = CoreWidgets.Solid(Box(), UITheme.Gold);
        CorePulse.Add(image, speed: 1f, alphaMin: 0.5f, alphaMax: 1f).SetBaseColor(UITheme.Bad.WithAlpha(0.8f));
        var alphas = new List<float>();
        for (int frame = 0; frame < 60; frame++)
        {
            Step();
            alphas.Add(image.Color.A);
        }

        Assert.Equal(UITheme.Bad.R, image.Color.R);
        // The pulse multiplies the owner's alpha: 0.8 * 0.5 = 0.4 and 0.8 * 1 = 0.8.
        Assert.Equal(0.4f, alphas.Min(), 0.01f);
        Assert.Equal(0.8f, alphas.Max(), 0.01f);
    }

    [Fact]
    public void SparksFlyApartAndAreGone()
    {
        var burst = CoreSparkleBurst.Create(Root, count: 12);
        var sparks = AllIn<Image>(burst);
        // The images exist before the burst is played and are merely disabled, so "gone" means
        // disabled again, not destroyed.
        Assert.DoesNotContain(sparks, spark => spark.Enabled);

        burst.Play(UITheme.Gold);
        Step(10);
        Assert.True(sparks.Max(spark => spark.Rect.AnchoredPosition.Length) > 8f);
        Step(60);
        Assert.DoesNotContain(sparks, spark => spark.Enabled);
    }

    [Fact]
    public void FieldsOfEmbersMoveWithoutGarbage()
    {
        CoreEmberField.Create(Root, count: 20);
        CoreSparkField.Create(Root, embers: 40, ash: 10, bokeh: 4);
        // Lets the fields get going, so that their start is not measured.
        Step(120);

        Assert.Equal(0, Allocation.Of(() => Step(60)));
    }
}
