namespace Veyldrift.Engine;

public static partial class App
{
    private static bool s_AnnouncedFocus;
    private static bool s_HasSlept;

    /// <summary>Raised with <see cref="IsSuspended"/>, for what runs on a thread of its own, such as sound.</summary>
    internal static event Action<bool>? SuspendedChanged;

    /// <summary>True from the start until the system says otherwise.</summary>
    public static bool HasFocus { get; private set; }

    /// <summary>While this is on, minimising the window does not stop the loop, only the drawing.</summary>
    public static bool RunsInBackground { get; set; }

    internal static bool IsMinimized { get; private set; }

    /// <summary>The components have heard "paused": no tick runs and no time passes until the window returns.</summary>
    internal static bool IsSuspended { get; private set; }

    internal static bool MustStandStill => s_HasSlept || (IsMinimized && !RunsInBackground);

    internal static void ReportFocus(bool focused)
    {
        HasFocus = focused;
        if (!focused)
            InputEvents.ReleaseAll();
    }

    internal static void ReportMinimized(bool minimized) => IsMinimized = minimized;

    /// <summary>Desktops do not tell us that they go to sleep, so the pause is announced on waking and ends a frame later.</summary>
    internal static void ReportSleep(bool hasSlept) => s_HasSlept = hasSlept;

    internal static void ResetFocus()
    {
        HasFocus = s_AnnouncedFocus = true;
        RunsInBackground = IsMinimized = IsSuspended = s_HasSlept = false;
        SuspendedChanged = null;
    }

    internal static void AnnounceFocusAndPause()
    {
        if (HasFocus != s_AnnouncedFocus)
        {
            s_AnnouncedFocus = HasFocus;
            Scene.Notify(static component => component.CallFocus(s_AnnouncedFocus));
        }

        if (MustStandStill == IsSuspended)
            return;

        IsSuspended = MustStandStill;
        Notice.Raise(SuspendedChanged, IsSuspended);
        Scene.Notify(static component => component.CallPaused(IsSuspended));
    }
}
