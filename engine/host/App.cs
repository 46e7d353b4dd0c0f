namespace Veyldrift.Engine;

/// <summary>The running program: how it was started, and its end.</summary>
public static partial class App
{
    // Signals set it from a thread of their own.
    private static volatile bool s_WantsToQuit;

    /// <summary>Raised once, before the components hear of the end and before anything is torn down.</summary>
    public static event Action? Quitting;

    public static HostOptions Options { get; private set; } = new();

    public static bool IsDevelopment => Options.IsDevelopment;

    /// <summary>False once the program is quitting.</summary>
    public static bool IsRunning { get; private set; }

    /// <summary>This frame is the last.</summary>
    public static bool WantsToQuit => s_WantsToQuit;

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => s_WantsToQuit = true;

    /// <summary>Gives the window an icon; without a window, nothing happens.</summary>
    public static void ShowIcon(Sprite? picture)
    {
        if (picture.Exists())
            Window.Current?.ShowIcon(picture);
    }

    internal static void Begin(HostOptions options)
    {
        Options = options;
        IsRunning = true;
        s_WantsToQuit = false;
        Quitting = null;
    }

    internal static void AnnounceEnd()
    {
        IsRunning = false;
        Notice.Raise(Quitting);
        Scene.Notify(static component => component.CallQuitting());
    }
}
