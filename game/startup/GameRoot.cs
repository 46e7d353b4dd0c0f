using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Core;

/// <summary>The root of the running game: its creation boots everything, and from then on it keeps the profile saved.</summary>
public sealed class GameRoot : Component
{
    private const int BootFrameRate = 60;

    private SaveData? m_PlayTimeFor;
    private long m_PlayTimeBase;
    private double m_PlayTimeAccum;
    private bool m_IsToldOfFailure;

    public static GameRoot? Instance { get; private set; }

    /// <summary>Every service is installed. It stays false when one of them has failed.</summary>
    public static bool IsBooted { get; private set; }

    internal IEnumerable<InstallStep> Installs { get; set; } = ServiceTable.InOrder;

    /// <summary>A new child with the component, whose created and enabled hooks have run; their failure is thrown.</summary>
    public T CreateServiceObject<T>(string name) where T : Component, new() => new SceneObject(name, SceneObject).Add<T>();

    internal static void AutoCreate()
    {
        if (!Instance.Exists())
            new SceneObject("[GameRoot]").Add<GameRoot>();
    }

    internal static void ResetStatics()
    {
        Instance = null;
        IsBooted = false;
    }

    protected override void OnCreated()
    {
        if (Instance.Exists())
        {
            SceneObject.Destroy();
            return;
        }

        Instance = this;
        try
        {
            Boot();
        }
        catch (Exception exception)
        {
            // Handed on, it would take the root off its object, and nobody would save the profile any more.
            Log.Exception(exception);
        }
    }

    protected override void OnTick(float deltaTime)
    {
        Profile.Tick();
        TellIfSavingFails();
        if (Profile.IsLoaded)
            CountPlayTime(Profile.Data);
    }

    protected override void OnPaused(bool paused)
    {
        if (paused)
            Profile.SaveNow();
    }

    protected override void OnQuitting() => Profile.SaveNow();

    private static void StartFlow()
    {
        if (FlowRuntime.Flow.Exists())
            FlowRuntime.Flow.Begin();
        else
            Log.Error("[Flow] GameFlow missing at StartFlow; InstallCore did not run.");
    }

    private void Boot()
    {
        Pacing.TargetFrameRate = BootFrameRate;
        Pacing.VerticalSync = false;
        Display.KeepAwake = false;

        Profile.Load();
        ContentDB.EnsureInitialized();
        foreach (var install in Installs)
            install(this);

        IsBooted = true;
        StartFlow();
    }

    /// <summary>Whoever plays on must know that the evening may be lost, and when it no longer is.</summary>
    private void TellIfSavingFails()
    {
        if (Profile.IsSaveFailing == m_IsToldOfFailure || FlowRuntime.Flow.OrNone() is not { State: not GameState.Boot })
            return;

        m_IsToldOfFailure = Profile.IsSaveFailing;
        Cue.Tell(Loc.T(m_IsToldOfFailure ? "msg.flow.save_failed" : "msg.flow.save_works"));
    }

    /// <summary>Play time alone does not make the profile dirty: it reaches the disk with the next save.</summary>
    private void CountPlayTime(SaveData data)
    {
        if (m_PlayTimeFor != data)
            (m_PlayTimeFor, m_PlayTimeBase, m_PlayTimeAccum) = (data, data.TotalPlaySeconds, 0);

        m_PlayTimeAccum += Clock.RealDeltaTime;
        data.TotalPlaySeconds = m_PlayTimeBase + (long)m_PlayTimeAccum;
    }
}
