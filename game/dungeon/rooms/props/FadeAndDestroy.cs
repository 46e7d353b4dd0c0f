/*
 * Begin notes the sprites below the object and their colours; after the delay, each tick lowers
 * their alpha, and the object is destroyed when the fade ends.
 */
namespace Veyldrift.Dungeon;

/// <summary>Lets a thing fade away after a while.</summary>
public sealed class FadeAndDestroy : Component
{
    private const float ShortestFade = 0.05f;

    private readonly List<SpriteRenderer> m_Renderers = [];
    private Color[] m_Colors = [];
    private Countdown m_Delay;
    private Countdown m_Fade;

    public void Begin(float delay, float duration)
    {
        SceneObject.GetAllInChildren(m_Renderers, includeInactive: true);
        m_Colors = [.. m_Renderers.Select(renderer => renderer.Color)];
        m_Delay.Start(delay);
        // The minimum turns a duration of zero or less into a very short fade.
        m_Fade.Start(MathF.Max(ShortestFade, duration));
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Delay.IsRunning)
        {
            // Nameplates fade by themselves, so the name is only told to leave, once, as the delay
            // ends.
            if (m_Delay.Tick(deltaTime) && SceneObject.GetInChildren<Nameplate>().OrNone() is { } name)
                name.IsLeaving = true;
            return;
        }

        bool isGone = m_Fade.Tick(deltaTime);
        for (int i = 0; i < m_Colors.Length; i++)
        {
            // Scales the alpha noted at the start, so a half-clear shadow of 0.5 is at 0.25
            // halfway. A renderer may have been destroyed meanwhile.
            if (m_Renderers[i].Exists())
                m_Renderers[i].Color = m_Colors[i].WithAlpha(m_Colors[i].A * (1f - m_Fade.Progress));
        }

        if (isGone)
            SceneObject.Destroy();
    }
}
