namespace Veyldrift.Engine;

/// <summary>Game time, which is scaled and can stand still, and real time; all but the process clock are constant within a frame.</summary>
public static class Clock
{
    /// <summary>Seconds by which a moment may be missed and still count as reached, since sums of frame times are never exact.</summary>
    internal const double Slack = 1e-6;

    private const float MaxTimeScale = 100f;
    private const float DefaultFixedStep = 0.02f;

    // A stall must not throw shots through walls.
    private const double MaxGameFrameSeconds = 0.25;
    private const int MaxFixedStepsPerFrame = 25;

    private static long s_StartedAt = App.Options.Time.GetTimestamp();
    private static DateTimeOffset? s_UtcAtStart;
    private static double s_FixedTime;
    private static double s_FrameFixedStep;

    /// <summary>0 during the start stages, 1 in the first frame.</summary>
    public static int Frame { get; private set; }

    public static float DeltaTime { get; private set; }

    public static float Time => (float)PreciseTime;

    public static double PreciseTime { get; private set; }

    /// <summary>The true wall time since the last frame, neither smoothed nor cut.</summary>
    public static float RealDeltaTime { get; private set; }

    public static float RealTime => (float)PreciseRealTime;

    public static double PreciseRealTime { get; private set; }

    /// <summary>Wall time since the start, right now; any thread may read it.</summary>
    public static double ProcessTime => App.Options.Time.GetElapsedTime(s_StartedAt).TotalSeconds;

    /// <summary>The date and time of day. Once a test or a tool has set it, it moves with the frames' real time alone.</summary>
    public static DateTimeOffset UtcNow
    {
        get => s_UtcAtStart?.AddSeconds(PreciseRealTime) ?? DateTimeOffset.UtcNow;
        set => s_UtcAtStart = value.AddSeconds(-PreciseRealTime);
    }

    /// <summary>The length of a frame under a manual clock, else 0.</summary>
    public static float CaptureStep { get; private set; }

    /// <summary>0 to 100; counts from the next frame. NaN is refused.</summary>
    public static float TimeScale
    {
        get;
        set => field = float.IsNaN(value) ? field : Maths.Clamp(value, 0f, MaxTimeScale);
    } = 1f;

    /// <summary>Seconds of game time between fixed ticks; counts from the next frame.</summary>
    public static float FixedStep
    {
        get;
        set => field = value > 0f ? value : throw new ArgumentOutOfRangeException(nameof(value));
    } = DefaultFixedStep;

    /// <summary>How far the frame lies between the last fixed step and the next, 0..1.</summary>
    internal static float FixedBlend => Maths.Clamp01((float)((PreciseTime - s_FixedTime) / s_FrameFixedStep));

    internal static void ResetStatics()
    {
        s_StartedAt = App.Options.Time.GetTimestamp();
        s_UtcAtStart = null;
        Frame = 0;
        DeltaTime = RealDeltaTime = CaptureStep = 0f;
        PreciseTime = PreciseRealTime = s_FixedTime = 0;
        TimeScale = 1f;
        s_FrameFixedStep = FixedStep = DefaultFixedStep;
    }

    /// <summary>Begins a frame and tells how many fixed steps of which length are due in it.</summary>
    internal static (int Count, float Length) Advance(double realSeconds, bool manual)
    {
        double gameSeconds = (manual ? realSeconds : Math.Min(realSeconds, MaxGameFrameSeconds)) * TimeScale;
        Frame++;
        CaptureStep = manual ? (float)realSeconds : 0f;
        RealDeltaTime = (float)realSeconds;
        PreciseRealTime += realSeconds;
        DeltaTime = (float)gameSeconds;
        PreciseTime += gameSeconds;

        s_FrameFixedStep = FixedStep;
        int due = gameSeconds > 0 ? (int)((PreciseTime - s_FixedTime + Slack) / s_FrameFixedStep) : 0;
        s_FixedTime += due * s_FrameFixedStep;
        return (manual ? due : Math.Min(due, MaxFixedStepsPerFrame), FixedStep);
    }
}
