using Veyldrift.Gfx;

namespace Veyldrift.Tests;

/// <summary>Blows, numbers and flames show on a figure's body, also in a frame that has room for a lifted weapon.</summary>
internal static class BodyCheck
{
    /// <summary>The frames of the lifted pose in which the body seems to be elsewhere than when it stands, or than it is drawn.</summary>
    public static IEnumerable<string> FramesBesideBody(SpriteAnimator figure, AnimClip? attack)
    {
        var picture = figure.Renderer!;
        var standing = BodyBox.Of(picture);
        foreach (var frame in attack?.Lift.Frames ?? [])
        {
            picture.Sprite = frame;
            if (BodyBox.Of(picture) != standing || !IsDrawnAt(frame, picture.Transform.ToLocal(standing.Center)))
                yield return frame.Name;
        }
    }

    private static bool IsDrawnAt(Sprite frame, Vector2 point)
    {
        var pixel = (point - frame.Bounds.Min) * frame.PixelsPerUnit;
        return frame.GetPixels()[(int)pixel.X + (int)pixel.Y * (int)frame.Rect.Width].A > 0;
    }
}
