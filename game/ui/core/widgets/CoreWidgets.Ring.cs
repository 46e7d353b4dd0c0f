namespace Veyldrift.UI;

public static partial class CoreWidgets
{
    private static readonly Color s_CooldownColor = new(0.02f, 0.01f, 0.04f, 0.72f);

    /// <summary>A full gauge in the middle of its parent, filled from the top.</summary>
    public static Ring CreateRing(UIRect parent, float size, Color back, Color fill, bool clockwise = true, string name = "Ring")
    {
        var root = UIKit.PlaceSquare(parent.AddChild(name), size);
        var ring = new Ring(root, UIKit.Picture(root, CoreSprites.Ring, back, "Back"), UIKit.Picture(root, CoreSprites.Ring, fill, "Fill"));
        ring.Fill.Type = clockwise ? ImageType.FilledClockwise : ImageType.FilledCounterClockwise;
        return ring;
    }

    /// <summary>A dark disc in the middle of its parent; its fill amount is to be the share of the cooldown that is left.</summary>
    public static Image CooldownShade(UIRect parent, float size)
    {
        var shade = UIKit.Picture(parent, CoreSprites.Circle, s_CooldownColor, "Cooldown");
        shade.Type = ImageType.FilledCounterClockwise;
        shade.FillAmount = 0f;
        UIKit.PlaceSquare(shade.Rect, size);
        return shade;
    }

    public sealed record Ring(UIRect Root, Image Back, Image Fill)
    {
        private const float SmallestStep = 0.004f;

        /// <summary>A change too small to be seen is passed over, but empty and full are always exact.</summary>
        public void Set(float value01)
        {
            if (value01 is <= 0f or >= 1f || MathF.Abs(value01 - Fill.FillAmount) >= SmallestStep)
                Fill.FillAmount = value01;
        }
    }
}
