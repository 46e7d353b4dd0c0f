using static SDL.SDL3;

namespace Veyldrift.Engine;

/// <summary>How fast frames follow each other; with both limits on, the slower one rules.</summary>
public static class Pacing
{
    public const int Unlimited = -1;

    private const int MinimizedFrameRate = 60;

    // A sleep may last this much longer than asked for, so the end of a wait is spun.
    private const double SpinSeconds = 0.001;

    // Small delays are made up for, so that the rate holds over a second; after a stall no frames are rushed.
    private const double MaxArrearsSeconds = 0.02;

    private static double s_FrameDueAt;

    /// <summary>Frames a second; anything below 1 means <see cref="Unlimited"/>.</summary>
    public static int TargetFrameRate
    {
        get;
        set => field = value < 1 ? Unlimited : value;
    } = Unlimited;

    public static bool VerticalSync { get; set; }

    internal static void ResetStatics()
    {
        TargetFrameRate = Unlimited;
        VerticalSync = false;
        s_FrameDueAt = 0;
    }

    internal static void WaitForNextFrame()
    {
        int rate = App.IsMinimized && TargetFrameRate is Unlimited or > MinimizedFrameRate ? MinimizedFrameRate : TargetFrameRate;
        if (rate == Unlimited)
            return;

        double now = Clock.ProcessTime;
        s_FrameDueAt += 1.0 / rate;
        if (s_FrameDueAt < now - MaxArrearsSeconds)
            s_FrameDueAt = now;

        // The runtime's own sleep is as coarse as 15 ms on some systems.
        if (s_FrameDueAt - now > SpinSeconds)
            SDL_DelayNS((ulong)((s_FrameDueAt - now - SpinSeconds) * SDL_NS_PER_SECOND));
        while (Clock.ProcessTime < s_FrameDueAt)
            Thread.SpinWait(16);
    }
}
