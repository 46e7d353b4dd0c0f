/*
 * Checks that vertical sync really paces the frames, and puts a frame cap in its place when it
 * does not. Tick passes usable frames to Feed, which gathers about a second of them into a Window
 * and gives a full one to Judge. Two bad windows in a row lead to Trip, which holds until
 * ResetStatics. SettingsApplier reads Tripped and FallbackCap when it applies the display
 * settings, so the cap survives a change of settings.
 */
namespace Veyldrift.Flow;

/// <summary>Some drivers accept vertical sync and then ignore it. This notices, and caps the frame rate for the session.</summary>
public static class VSyncGuard
{
    private const double WindowSeconds = 1;
    private const double HitchSeconds = 0.1;
    private const double MaxFramesPerRefresh = 1.5;
    private const double MaxClockDrift = 0.08;
    private const int StrikesToTrip = 2;
    private const int GoodWindowsToReport = 5;
    private const int UsualCap = 60;
    private const int LowestCap = 30;
    private const int HighestCap = 240;

    private static Window? s_Window;
    private static int s_Strikes;
    private static int s_Good;
    private static bool s_Reported;

    public static bool Tripped { get; private set; }

    public static int FallbackCap { get; private set; } = UsualCap;

    /// <summary>Under a manual clock frames have nothing to do with the wall's time.</summary>
    internal static void Tick()
    {
        // Such frames would spoil the measurement, so the part-filled window is dropped. Strikes
        // already counted stay.
        if (Tripped || !Pacing.VerticalSync || !App.HasFocus || Clock.CaptureStep > 0f)
            s_Window = null;
        else
            Feed(Clock.ProcessTime, Clock.RealDeltaTime, Display.RefreshRate);
    }

    /// <summary>One frame, by the wall's clock and the game's. A refresh rate of 1 or less is unknown.</summary>
    internal static void Feed(double now, double gameDelta, double refreshRate)
    {
        // The first frame only marks the start: its delta belongs to time before the window.
        var window = s_Window?.With(now, gameDelta) ?? new Window(now, now);
        bool isComplete = window.Span >= WindowSeconds;
        s_Window = isComplete ? new Window(now, now) : window;
        // A window with a hitch is not judged, so it neither adds a strike nor clears one.
        if (isComplete && !window.Hitched)
            Judge(window, refreshRate > 1 ? refreshRate : 0);
    }

    internal static void ResetStatics() =>
        (s_Window, s_Strikes, s_Good, s_Reported, Tripped, FallbackCap) = (null, 0, 0, false, false, UsualCap);

    private static void Judge(Window window, double refreshRate)
    {
        // At 60 Hz, more than 90 fps is bad, and so is a game clock at 0.9 of real time. With the
        // rate unknown (0), only the clock is tested.
        bool isBad = (refreshRate > 0 && window.Fps > refreshRate * MaxFramesPerRefresh) || Math.Abs(window.ClockRatio - 1) > MaxClockDrift;
        (s_Strikes, s_Good) = isBad ? (s_Strikes + 1, 0) : (0, s_Good + 1);
        if (s_Strikes >= StrikesToTrip)
        {
            Trip(window, refreshRate);
        }
        else if (s_Good >= GoodWindowsToReport && !s_Reported)
        {
            s_Reported = true;
            Log.Info($"[Display] VSync paces frames ({window.Describe(refreshRate)}).");
        }
    }

    private static void Trip(Window window, double refreshRate)
    {
        Tripped = true;
        // 144 Hz gives 144, 360 Hz gives 240 and 24 Hz gives 30.
        FallbackCap = refreshRate > 0 ? Maths.Clamp((int)Math.Round(refreshRate), LowestCap, HighestCap) : UsualCap;
        (Pacing.VerticalSync, Pacing.TargetFrameRate) = (false, FallbackCap);
        Log.Info($"[Display] VSync is not pacing frames on this PC ({window.Describe(refreshRate)}): " +
                 $"frame cap {FallbackCap} instead for this session.");
    }

    /// <summary>About a second of frames.</summary>
    private readonly record struct Window(double Start, double End, int Frames = 0, double GameTime = 0, bool Hitched = false)
    {
        public double Span => End - Start;

        /// <summary>
        /// Span is 0 in a new window, so the ratios mean something only once Feed finds it
        /// complete.
        /// </summary>
        public double Fps => Frames / Span;

        public double ClockRatio => GameTime / Span;

        /// <summary>
        /// End is still the previous frame's time here, so the difference is this frame's length.
        /// One long frame marks the whole window.
        /// </summary>
        public Window With(double now, double gameDelta) =>
            new(Start, now, Frames + 1, GameTime + gameDelta, Hitched || now - End > HitchSeconds);

        public string Describe(double refreshRate) =>
            FormattableString.Invariant($"game clock x{ClockRatio:0.00}, {Fps:0} fps on a {refreshRate:0.#} Hz display");
    }
}
