/*
 * Puts a pulsing dot on a tab's corner and shows it while a callback says that something waits.
 * The callback is polled every half second of real time, not each frame.
 */
namespace Veyldrift.UI;

/// <summary>A dot on a tab behind which something waits to be fetched.</summary>
internal sealed class HubWaitingMark : UIComponent
{
    private const float SecondsBetweenLooks = 0.5f;

    private Func<bool> m_IsWaiting = null!;
    private Image m_Dot = null!;
    private Interval m_LookDue = new(SecondsBetweenLooks);

    public static void On(Button tab, Func<bool> isWaiting)
    {
        var mark = tab.Rect.Add<HubWaitingMark>();
        mark.m_IsWaiting = isWaiting;
        mark.m_Dot = CoreWidgets.SpriteImage(tab.Rect, CoreSprites.Circle, UITheme.Ember, "Waits");
        mark.m_Dot.Rect.Place(Anchor.TopRight, new(6f, 6f), new(-4f, -4f));
        CorePulse.Add(mark.m_Dot, speed: 0.9f, alphaMin: 1f, alphaMax: 1f, scaleMin: 0.85f, scaleMax: 1.15f);
    }

    /// <summary>
    /// Makes a look due at once, so a tab that returns does not show an old answer for up to half a
    /// second.
    /// </summary>
    protected override void OnEnabled() => m_LookDue.DueIn(0f);

    protected override void OnTick(float deltaTime)
    {
        if (m_LookDue.Tick(Clock.RealDeltaTime))
            m_Dot.Rect.Active = m_IsWaiting();
    }
}
