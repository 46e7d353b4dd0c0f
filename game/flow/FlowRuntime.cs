namespace Veyldrift.Flow;

/// <summary>The flow's own services, for those who need more of them than their contracts offer. Filled once, at start-up.</summary>
public static class FlowRuntime
{
    public static TimeService? Time { get; internal set; }

    public static CameraRig? Camera { get; internal set; }

    public static FlowOverlay? Overlay { get; internal set; }

    public static GameFlow? Flow { get; internal set; }

    public static TutorialDirector? Tutorial { get; internal set; }

    public static CinematicDirector? Cinematics { get; internal set; }

    /// <summary>None in a release build.</summary>
    public static DebugTools? Debug { get; internal set; }

    internal static void ResetStatics()
    {
        Time = null;
        Camera = null;
        Overlay = null;
        Flow = null;
        Tutorial = null;
        Cinematics = null;
        Debug = null;
    }
}
