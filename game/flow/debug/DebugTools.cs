/*
 * Owns the panel and decides when it shows. OnCreated adds the overlay, binds it and hides it;
 * OnTick then toggles it by key or touch. While this component is enabled it hears of spawned
 * heroes, so that god mode can follow them. The class's other methods share its Run, its Toast and
 * the Reason given for changes to the profile.
 */
using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Flow;

/// <summary>What testers can do to the game, by the panel that the backquote key or four fingers open. Release builds have neither.</summary>
public sealed partial class DebugTools : Component
{
    private const string Reason = "debug";
    private const int FingersToToggle = 4;
    private const float ResetArmedSeconds = 3f;

    private readonly Subscriptions m_Heard = new();
    private DebugOverlayGUI m_Gui = null!;
    /// <summary>
    /// The count of the previous tick, needed to see the moment when the fourth finger lands.
    /// </summary>
    private int m_LastTouchCount;
    private double m_ResetArmedUntil = -1;

    public bool Visible => m_Gui.Exists() && m_Gui.Enabled;

    /// <summary>
    /// Compares with a deadline, so the arming runs out by itself; -1 means not armed.
    /// </summary>
    public bool ResetArmed => Clock.PreciseRealTime < m_ResetArmedUntil;

    private static RunState? Run => Party.Own.Run;

    public static void Toast(string text)
    {
        Log.Info("[Debug] " + text);
        Cue.Toast(text);
    }

    public void SetVisible(bool visible)
    {
        m_Gui.Enabled = visible;
        // Opening and closing both disarm, so a first press can't carry over to a panel opened
        // again.
        m_ResetArmedUntil = -1;
    }

    /// <summary>The first press arms it, and only a second one soon after resets.</summary>
    public void ResetProfile()
    {
        // Pressed at second 10, it is armed until 13: a press at 12 resets, while one at 14 only
        // arms it anew.
        if (!ResetArmed)
        {
            m_ResetArmedUntil = Clock.PreciseRealTime + ResetArmedSeconds;
            return;
        }

        m_ResetArmedUntil = -1;
        SetGodMode(false);
        Profile.ResetProgress();
        Toast("Profile reset");
        GoToTitle();
    }

    public void GoToHub() => FlowRuntime.Flow.OrNone()?.GoToHub();

    public void GoToTitle() => FlowRuntime.Flow.OrNone()?.GoToTitle();

    public void SetTimeScale(float scale) => FlowRuntime.Time.OrNone()?.DebugScale = scale;

    public void ToggleFps()
    {
        if (FlowRuntime.Overlay.Exists())
            FlowRuntime.Overlay.Fps.DebugForced = !FlowRuntime.Overlay.Fps.DebugForced;
    }

    protected override void OnCreated()
    {
        m_Gui = SceneObject.Add<DebugOverlayGUI>();
        m_Gui.Bind(this);
        m_Gui.Enabled = false;
    }

    /// <summary>
    /// Paired with the Clear in OnDisabled, so enabling again does not leave two listeners.
    /// </summary>
    protected override void OnEnabled() => m_Heard.Listen<PlayerSpawnedEvent>(OnHeroSpawned);

    protected override void OnDisabled() => m_Heard.Clear();

    protected override void OnTick(float deltaTime)
    {
        int touches = 0;
        foreach (var touch in TouchScreen.Touches)
            touches += touch.Ended ? 0 : 1;

        // Fingers that stay down toggle only once.
        bool fourthCame = touches >= FingersToToggle && m_LastTouchCount < FingersToToggle;
        // Going from 3 to 4 fingers toggles, 4 to 5 does not, and dropping to 3 and back to 4
        // toggles again.
        m_LastTouchCount = touches;
        if (fourthCame || Keyboard.WasPressed(Key.Backquote))
            SetVisible(!Visible);
    }
}
