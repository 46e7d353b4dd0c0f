namespace Veyldrift.Engine;

public sealed partial class Host
{
    private static void RunFrame(double realSeconds, bool manual, bool draws)
    {
        Notice.Raise(HearSystem, !manual);
        PlayFrame(realSeconds, manual, draws);
    }

    /// <summary>A frame from inside the system's own loop, in which no events may be fetched.</summary>
    private static void RunHeldFrame(double realSeconds) => PlayFrame(realSeconds, manual: false, draws: true);

    private static void PlayFrame(double realSeconds, bool manual, bool draws)
    {
        if (App.IsSuspended && App.MustStandStill)
            return;

        // One input state and one time for the whole frame. One that only tells of the pause has no ticks, so its input waits.
        if (!App.MustStandStill)
            Guard(InputEvents.BeginFrame);
        var (fixedSteps, fixedStep) = Clock.Advance(realSeconds, manual);

        Guard(Canvas.FollowScreen);
        Guard(Screen.AnnounceSize);
        Guard(App.AnnounceFocusAndPause);
        if (App.IsSuspended)
            return;

        Notice.Raise(SoundSystem.Update, realSeconds);
        Guard(MainThread.RunPosted);
        Guard(FontLibrary.Update);

        for (int i = 0; i < fixedSteps; i++)
            RunFixedStep(fixedStep);
        Guard(static () => PhysicsStep.ShowBodies(Clock.FixedBlend));

        // The interface hears the pointer first, so that buttons reach this frame's ticks.
        Guard(DebugGui.Run);
        Guard(static () => EventSystem.Current?.DeliverInput());

        Scene.Run(Phase.Tick, Clock.DeltaTime);
        Routines.ResumeAll();
        Scene.Run(Phase.LateTick, Clock.DeltaTime);
        Guard(Scene.CleanUp);

        Guard(UILayout.Update);
        Guard(Graphics.AnnounceDrawing);
        if (draws && !App.IsMinimized)
        {
            Guard(Graphics.DrawFrame);
            Window.Current?.Show();
        }

        Scene.EndFrame();
    }

    private static void HearSystem(bool hearsPlayer)
    {
        Screen.GrantWish();
        Window.Current?.GrantWishes();
        Window.Current?.PumpEvents(hearsPlayer);
    }

    private static void RunFixedStep(float step)
    {
        Guard(static () => PhysicsStep.ShowBodies(blend: 1f));
        Scene.Run(Phase.FixedTick, step);
        Notice.Raise(PhysicsStep.Run, step);
    }

    /// <summary>A step that fails is logged, and the frame goes on with the next.</summary>
    private static void Guard(Action step) => Notice.Raise(step);
}
