namespace Veyldrift.Engine;

/// <summary>The running program: how it was started, and its end.</summary>
public static partial class App
{
    /// <summary>Raised once, before the components hear of the end and before anything is torn down.</summary>
    public static event Action? Quitting;

    public static HostOptions Options { get; private set; } = new();

    public static bool IsDevelopment => Options.IsDevelopment;

    /// <summary>False once the program is quitting.</summary>
    public static bool IsRunning { get; private set; }

    internal static bool WantsToQuit { get; private set; }

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => WantsToQuit = true;

    internal static void Begin(HostOptions options)
    {
        Options = options;
        IsRunning = true;
        WantsToQuit = false;
        Quitting = null;
    }

    internal static void AnnounceEnd()
    {
        IsRunning = false;
        Notice.Raise(Quitting);
        Scene.Notify(static component => component.CallQuitting());
    }
}
