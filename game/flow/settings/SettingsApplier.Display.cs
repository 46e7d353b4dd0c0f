using Veyldrift.Save;

namespace Veyldrift.Flow;

// The system grants a window late, differently or not at all, and the player can change it behind the game's back.
public static partial class SettingsApplier
{
    private const float RequestTimeoutSeconds = 3f;

    // A window that comes back from the background takes a moment to find its mode again.
    private const float FocusSettleSeconds = 1f;

    /// <summary>The window modes, in the order of the setting's values.</summary>
    private static readonly WindowMode[] s_Modes = [WindowMode.FullScreenWindow, WindowMode.Windowed, WindowMode.ExclusiveFullScreen];

    private static (WindowMode Mode, Vector2Int Size)? s_Requested;
    private static double? s_PendingSince;
    private static double s_LastUnfocused;

    /// <summary>A maximised window counts as a window.</summary>
    private static WindowMode CurrentDisplayMode => Screen.Mode == WindowMode.Maximized ? WindowMode.Windowed : Screen.Mode;

    public static Vector2Int NativeResolution() => Display.NativeSize is { X: > 0, Y: > 0 } native ? native : Screen.Size;

    public static void TickDesktop()
    {
        VSyncGuard.Tick();
        if (s_Requested is not { } requested || !Profile.IsLoaded)
            return;

        if (!App.HasFocus)
            s_LastUnfocused = Clock.PreciseRealTime;
        if (Clock.PreciseRealTime - s_LastUnfocused < FocusSettleSeconds)
            return;

        FollowUpRequest();
        if (s_PendingSince is null && CurrentDisplayMode != requested.Mode)
            AdoptDisplayMode(SafeSettings());
    }

    private static void ApplyDesktopDisplay(SettingsSave settings)
    {
        Pacing.VerticalSync = settings.VSync && !VSyncGuard.Tripped;
        Pacing.TargetFrameRate = !settings.VSync ? settings.FpsCap : VSyncGuard.Tripped ? VSyncGuard.FallbackCap : Pacing.Unlimited;
        if (App.Options.KeepsSize)
            return;

        var mode = (uint)settings.DisplayMode < s_Modes.Length ? s_Modes[settings.DisplayMode] : WindowMode.FullScreenWindow;
        RequestWindow(mode, DesktopSize(settings, mode));
    }

    private static Vector2Int DesktopSize(SettingsSave settings, WindowMode mode)
    {
        var native = NativeResolution();
        var chosen = new Vector2Int(settings.ResolutionWidth, settings.ResolutionHeight);
        var size = Screen.IsPossible(chosen) ? chosen : native;
        return mode == WindowMode.Windowed ? Desktop.Current(native).FitWindow(size) : size;
    }

    private static void RequestWindow(WindowMode mode, Vector2Int size)
    {
        bool isRepeat = s_Requested == (mode, size);

        // A window that the player has dragged to another size keeps it, until another size is chosen.
        bool isShown = CurrentDisplayMode == mode && (Screen.Size == size || (mode == WindowMode.Windowed && isRepeat));
        s_Requested = (mode, size);
        if (s_PendingSince is null ? isShown : isRepeat)
            return;

        s_PendingSince = Clock.PreciseRealTime;
        Screen.Request(size.X, size.Y, mode);
    }

    private static void FollowUpRequest()
    {
        if (s_PendingSince is not { } since)
            return;

        bool isGranted = s_Requested == (CurrentDisplayMode, Screen.Size);
        if (isGranted || Clock.PreciseRealTime - since >= RequestTimeoutSeconds)
            s_PendingSince = null;
        if (isGranted && CurrentDisplayMode == WindowMode.Windowed)
            KeepWindowInWorkArea();
    }

    private static void KeepWindowInWorkArea()
    {
        if (Desktop.Current(NativeResolution()).BetterPlace(Screen.WindowPosition, Screen.Size) is { } place)
            Screen.WindowPosition = place;
    }

    /// <summary>The mode was changed from outside, as by Alt+Enter: the setting follows the window.</summary>
    private static void AdoptDisplayMode(SettingsSave settings)
    {
        s_Requested = (CurrentDisplayMode, Vector2Int.Zero);
        int observed = Array.IndexOf(s_Modes, CurrentDisplayMode);
        if (settings.DisplayMode != observed)
        {
            settings.DisplayMode = observed;
            Profile.MarkDirty();
        }

        ApplyDesktopDisplay(settings);
    }
}
