/*
 * Gives panels their shared reactions: a question, a refusal, a celebration and delayed actions.
 * The overlay and the effects are made on first use under the panel's root, and made again if they
 * no longer exist. Defer only notes an action with its due time; OnTick calls RunDeferred to carry
 * it out, and OnClose empties the list.
 */
using Veyldrift.Contracts;

namespace Veyldrift.UI;

// How a panel asks, rewards and refuses.
public abstract partial class HubPanelBase
{
    private const int Sparks = 96;
    private const int FloatingTexts = 8;

    private HubOverlay? m_Overlay;
    private HubBurst? m_Burst;
    private HubFloatText? m_Floaters;

    /// <summary>
    /// Reading this creates the box. Code that only wants to know about an existing one, such as
    /// IsPersonal and OnClose, reads the field instead.
    /// </summary>
    protected HubOverlay Overlay => m_Overlay.Exists() ? m_Overlay : m_Overlay = HubOverlay.Create(Root);

    protected HubBurst Burst => m_Burst.Exists() ? m_Burst : m_Burst = HubBurst.Create(Root, Sparks);

    protected HubFloatText Floaters => m_Floaters.Exists() ? m_Floaters : m_Floaters = HubFloatText.Create(Root, FloatingTexts);

    /// <summary>Shakes the control and says why not.</summary>
    protected static void Deny(UIRect? at, string? reason = null)
    {
        if (at.Exists())
            HubShake.On(at).Shake(amplitude: 3f, duration: 0.25f);
        if (string.IsNullOrEmpty(reason))
            Cue.UiSound("sfx.ui_error");
        else
            HubUI.Error(reason);
    }

    /// <summary>Runs the action after some real time, unless the panel is closed before.</summary>
    protected void Defer(Action? action, float delay = 0f)
    {
        if (action is not null)
            m_Deferred.Add((Clock.PreciseRealTime + MathF.Max(0f, delay), action));
    }

    protected void Confirm(string? title, string? body, string? confirmText, Action onConfirm, bool danger = false)
    {
        // The service's dialog comes first, and it is not told about danger. The panel's own box,
        // which is, steps in when there is no service or the call does not report success.
        if (GameServices.Get<IUIService>() is { } ui && UIService.Safe(() => ui.ShowConfirm(title, body, confirmText, onConfirm), "ShowConfirm"))
            return;

        Overlay.ShowConfirm(title, body, confirmText, onConfirm, danger);
    }

    protected void Celebrate(UIRect? at, string? text, Color color, int sparks)
    {
        if (!at.Exists())
            return;

        Burst.EmitAt(at, color, sparks, speed: 110f, gravity: -240f);
        if (!string.IsNullOrEmpty(text))
            Floaters.ShowAt(at, text, color, size: 12f, rise: 28f);
        CorePunch.On(at).Punch(0.2f, HubUI.PunchSeconds);
    }

    /// <summary>In the order in which they were deferred; what an action defers to now runs in the same frame.</summary>
    private void RunDeferred()
    {
        double now = Clock.PreciseRealTime;
        // The index moves only past entries that wait. With A due, B waiting and C due, A goes, B
        // slides to 0 and is passed, and C runs at 1.
        for (int i = 0; i < m_Deferred.Count;)
        {
            var (at, action) = m_Deferred[i];
            if (at > now)
            {
                i++;
                continue;
            }

            // Removed before it runs, since an action may close the panel and so clear the list;
            // removing afterwards would then hit a wrong or missing entry.
            m_Deferred.RemoveAt(i);
            s_Guard.Safe(action, $"{PanelId} deferred action");
        }
    }
}
