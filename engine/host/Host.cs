using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>Hosts a game: opens the devices, runs the start stages and the frames, and tears all down. Only one lives at a time.</summary>
public sealed partial class Host : IDisposable
{
    private const double FirstFrameSeconds = 1.0 / 60;

    private Window? m_Window;
    private QuitWatch? m_QuitWatch;
    private bool m_IsDisposed;

    /// <exception cref="StartException">There is no window or graphics device, or the data folder is in use.</exception>
    public Host(HostOptions options)
    {
        if (IsLiving)
            throw new InvalidOperationException("Only one host can live at a time.");

        IsLiving = true;
        try
        {
            Open(options);
        }
        catch
        {
            Close();
            throw;
        }
    }

    internal static bool IsLiving { get; private set; }

    private static string? ProgramVersion => typeof(Host).Assembly.GetName().Version?.ToString(3);

    /// <summary>Runs the start stages; a failing entry is logged and the next one runs.</summary>
    public void Start(StartStages stages)
    {
        Action[][] groups =
        [
            stages.First, stages.Resets, stages.Installs, stages.Registrations, stages.Boot,
            [Scene.AnnounceLoaded], stages.AfterSceneLoaded,
        ];
        foreach (var entry in groups.SelectMany(group => group))
            Notice.Raise(entry);
    }

    /// <summary>Runs frames by the real clock until the program is asked to quit, by the game, the player or the system.</summary>
    public void Run(Action? beforeFrame = null)
    {
        m_QuitWatch ??= new QuitWatch();
        StartSound();
        var timer = new FrameTimer(FirstFrameSeconds);
        m_Window?.WhileHeld = () => RunHeldFrame(timer.Lap() ?? FirstFrameSeconds);
        while (!App.WantsToQuit)
        {
            double? seconds = timer.Lap();
            App.ReportSleep(seconds is null);
            Notice.Raise(beforeFrame);

            // The time away is in no frame's time.
            RunFrame(App.IsSuspended ? FirstFrameSeconds : seconds ?? FirstFrameSeconds, manual: false, draws: true);
            if (App.IsSuspended)
                Window.WaitForEvents();
            else
                Pacing.WaitForNextFrame();
        }

        m_Window?.WhileHeld = null;
        m_QuitWatch.StartCountdown();
    }

    /// <summary>Runs frames of exactly the given length, as fast as they go; undrawn, they go faster, and pictures can be taken all the same.</summary>
    public void Step(int frames = 1, double seconds = FirstFrameSeconds, bool draws = true)
    {
        for (int i = 0; i < frames; i++)
            RunFrame(seconds, manual: true, draws);
    }

    public void Dispose()
    {
        if (m_IsDisposed)
            return;

        m_IsDisposed = true;
        App.AnnounceEnd();
        Guard(Scene.TearDown);
        Preferences.Save();
        Close();
    }

    private static void ResetHostStatics(HostOptions options)
    {
        App.Begin(options);
        App.ResetFocus();
        Log.ResetStatics();
        Clock.ResetStatics();
        Scene.ResetStatics();
        Routines.ResetStatics();
        SharedRandom.Seed(options.Seed);
        Screen.ResetStatics();
        Display.ResetStatics();
        Pacing.ResetStatics();
        Device.ResetStatics();
        InputEvents.ResetStatics();
    }

    private static void StartSound()
    {
        if (App.Options.HasWindow)
            SoundDevices.Connect();
        SoundSystem.RunByRealClock(App.Options.HasWindow ? SoundDevices.OpenGameOutput : null);
    }

    private void Open(HostOptions options)
    {
        MainThread.Claim();
        ResetHostStatics(options);

        DataFolder.Open(options.DataFolder);
        LogOutput.Open(options.LogsToConsole);
        if (options.HasWindow)
            Log.Info($"[App] {options.Title} {ProgramVersion} on {RuntimeInformation.OSDescription}, {RuntimeInformation.RuntimeIdentifier}");
        Notice.Raise(Preferences.Load);
        Resources.Open(options.ResourceFolder);

        OpenGraphics(options);
        FontLibrary.ResetStatics();

        Canvas.ResetStatics();
        UILayout.ResetStatics();
        EventSystem.ResetStatics();
        Selectable.ResetStatics();
        ScrollView.ResetStatics();
        DebugGui.ResetStatics();
        LogConsole.ResetStatics();
        Graphics.DrawingOverlay += new CanvasPainter().Paint;

        Physics.ResetStatics();
        SoundSystem.ResetStatics();
    }

    private void OpenGraphics(HostOptions options)
    {
        try
        {
            m_Window = options.HasWindow ? new Window(options) : null;
            Graphics.Open(options.HasWindow);
        }
        catch (Exception exception) when (options.HasWindow)
        {
            throw new StartException(ExitCode.CannotStart, $"The game needs a screen and OpenGL 3.3.\n{exception.Message}", exception);
        }
    }

    /// <summary>Also bears a host that opened only in part.</summary>
    private void Close()
    {
        SoundSystem.Close();
        Graphics.Close();
        m_Window?.Dispose();
        m_QuitWatch?.Dispose();
        LogOutput.Close();
        DataFolder.Close();
        MainThread.Release();
        IsLiving = false;
    }
}
