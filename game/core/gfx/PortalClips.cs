namespace Veyldrift.Gfx;

/// <summary>How a portal's frame turns, opens and folds. A portal that was drawn without an opening has only the first.</summary>
public sealed record PortalClips(AnimClip? Spin, AnimClip? Form = null, AnimClip? Fold = null)
{
    private const float FormFps = 12f;
    private const float UsualSpinFps = 10f;

    // In frame widths, from one left edge to the next.
    private const float WidestStep = 1.5f;

    /// <summary>All frames stand side by side in one strip: those that loop, a wide gap, and those in which the portal opens.</summary>
    public static PortalClips Cut(AnimClip? strip)
    {
        if (strip is not { Frames: { Length: > 0 } frames })
            return new PortalClips(Spin: null);

        float spinFps = strip.Fps > 0f ? strip.Fps : UsualSpinFps;
        int spinning = 1;
        while (spinning < frames.Length && !IsGapBetween(frames[spinning - 1], frames[spinning]))
            spinning++;

        var spin = new AnimClip { Key = strip.Key + ".spin", Frames = frames[..spinning], Fps = spinFps };
        var opening = frames[spinning..];
        return opening.Length == 0 ? new PortalClips(spin) : new PortalClips(
            spin,
            new AnimClip { Key = strip.Key + ".form", Frames = opening, Fps = FormFps, Loop = false },
            new AnimClip { Key = strip.Key + ".fold", Frames = [.. opening.Reverse()], Fps = FormFps, Loop = false });
    }

    private static bool IsGapBetween(Sprite frame, Sprite next) => next.Rect.X - frame.Rect.X > WidestStep * frame.Rect.Width;
}
