namespace Veyldrift.Engine;

/// <summary>Hosts a game: opens the devices, runs the start stages and the frames, and tears all down. Only one lives at a time.</summary>
public sealed class Host : IDisposable
{
    private const double FirstFrameSeconds = 1.0 / 60;

    // A longer gap is a sleeping machine, not a slow frame, and must not count as time played.
    private const double MaxFrameSeconds = 30;

    private static bool s_IsTaken;

    private Window? m_Window;
    private QuitWatch? m_QuitWatch;
    private bool m_IsDisposed;

    /// <exception cref="StartException">There is no window or graphics device, or the data folder is in use.</exception>
    public Host(HostOptions options)
    {
        if (s_IsTaken)
            throw new InvalidOperationException("Only one host can live at a time.");

        try
        {
            Open(options);
        }
        catch
        {
            m_Window?.Dispose();
            Close();
            throw;
        }
    }

    private static void Close()
    {
        Graphics.Close();
        LogOutput.Close();
        DataFolder.Close();
        MainThread.Release();
        s_IsTaken = false;
    }

    private void Open(HostOptions options)
    {
        MainThread.Claim();
        App.Begin(options);
        Log.ResetStatics();
        Clock.ResetStatics();
        Scene.ResetStatics();
        Routines.ResetStatics();
        SharedRandom.Seed(options.Seed);
        App.ResetFocus();
        Screen.ResetStatics();
        Display.ResetStatics();
        Pacing.ResetStatics();
        Device.ResetStatics();
        InputEvents.ResetStatics();

        DataFolder.Open(options.DataFolder);
        LogOutput.Open(options.LogsToConsole);
        Notice.Raise(Preferences.Load);
        Resources.Open(options.ResourceFolder);

        m_Window = options.HasWindow ? new Window(options) : null;

        // Drawing
        Graphics.Open(options.HasWindow);

        // Text
        FontLibrary.ResetStatics();

        // Canvases
        Canvas.ResetStatics();
        UILayout.ResetStatics();
        EventSystem.ResetStatics();
        Selectable.ResetStatics();
        DebugGui.ResetStatics();
        LogConsole.ResetStatics();
        Graphics.DrawingOverlay += new CanvasPainter().Paint;

        // Physics
        Physics.ResetStatics();

        // Sound

        s_IsTaken = true;
    }

    /// <summary>Runs the start stages; a failing entry is logged and the next one runs.</summary>
    public void Start(StartStages stages)
    {
        Action[] entries = [.. stages.First, .. stages.Resets, .. stages.Installs, .. stages.Registrations, .. stages.Boot, .. stages.AfterSceneLoaded];
        foreach (var entry in entries)
            Notice.Raise(entry);
    }

    /// <summary>Runs frames by the real clock until the program is asked to quit, by the game, the player or the system.</summary>
    public void Run(Action? beforeFrame = null)
    {
        m_QuitWatch ??= new QuitWatch();
        for (double last = Clock.ProcessTime - FirstFrameSeconds; !App.WantsToQuit;)
        {
            double now = Clock.ProcessTime;
            Notice.Raise(beforeFrame);

            // The time away is in no frame's time.
            RunFrame(App.IsSuspended || now - last > MaxFrameSeconds ? FirstFrameSeconds : now - last, manual: false);
            last = now;
            if (App.IsSuspended)
                Window.WaitForEvents();
            else
                Pacing.WaitForNextFrame();
        }

        m_QuitWatch.StartCountdown();
    }

    /// <summary>Runs frames of exactly the given length, as fast as they go.</summary>
    public void Step(int frames = 1, double seconds = FirstFrameSeconds)
    {
        for (int i = 0; i < frames; i++)
            RunFrame(seconds, manual: true);
    }

    public void Dispose()
    {
        if (m_IsDisposed)
            return;

        m_IsDisposed = true;
        App.AnnounceEnd();
        Scene.TearDown();
        Preferences.Save();
        m_Window?.Dispose();
        m_QuitWatch?.Dispose();
        Close();
    }

    private void RunFrame(double realSeconds, bool manual)
    {
        // 1. One input state for the whole frame.
        Screen.GrantWish();
        m_Window?.GrantWishes();
        m_Window?.PumpEvents();
        if (App.IsSuspended && App.MustStandStill)
            return;

        InputEvents.BeginFrame();

        // 2. Clocks.
        var (fixedSteps, fixedStep) = Clock.Advance(realSeconds, manual);

        // 3. Notices: size, focus, pause.
        Screen.AnnounceSize();
        App.AnnounceFocusAndPause();
        if (App.IsSuspended)
            return;
        Canvas.FollowScreen();

        // 4. Finished awaits and work from other threads.
        MainThread.RunPosted();
        FontLibrary.Update();

        // 5. Fixed steps.
        for (int i = 0; i < fixedSteps; i++)
        {
            PhysicsStep.ShowBodies(blend: 1f);
            Scene.Run(Phase.FixedTick, fixedStep);
            Notice.Raise(PhysicsStep.Run, fixedStep);
        }

        // 6. Moving bodies take their drawn place.
        PhysicsStep.ShowBodies(Clock.FixedBlend);

        // 7. The interface hears the pointer first, so that buttons reach this frame's ticks.
        Notice.Raise(DebugGui.Run);
        EventSystem.Current?.DeliverInput();

        Scene.Run(Phase.Tick, Clock.DeltaTime);

        // 8. Routines.
        Routines.ResumeAll();

        // 9. Late ticks.
        Scene.Run(Phase.LateTick, Clock.DeltaTime);

        // 10. Clean-up.
        Scene.CleanUp();

        // 11. Layout.
        Notice.Raise(UILayout.Update);

        // 12. The picture.
        Graphics.AnnounceDrawing();
        if (!App.IsMinimized)
        {
            Notice.Raise(Graphics.DrawFrame);
            m_Window?.Show();
        }

        Scene.EndFrame();
    }
}
