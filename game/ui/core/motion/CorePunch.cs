namespace Veyldrift.UI;

/// <summary>One springy swell of an element: it grows, dips below its size once, and settles.</summary>
public sealed class CorePunch : Component
{
    private const float ShortestSeconds = 0.05f;
    private const float HalfWaves = 2.5f;

    private UIPressFx? m_PressFx;
    private Vector2? m_Base;
    private Countdown m_Left;
    private float m_Amount;

    /// <summary>The element's punch, which it gets on first request.</summary>
    public static CorePunch On(Component element) => element.SceneObject.GetOrAdd<CorePunch>();

    public void Punch(float amount = 0.2f, float duration = 0.28f)
    {
        m_Base ??= Transform.LocalScale;
        m_Amount = amount;
        m_Left.Start(MathF.Max(ShortestSeconds, duration));
    }

    protected override void OnCreated() => m_PressFx = SceneObject.Get<UIPressFx>();

    protected override void OnTick(float deltaTime)
    {
        if (m_Left.IsOver)
            return;

        m_Left.Tick(Clock.RealDeltaTime);
        float calm = 1f - m_Left.Progress;
        Swell(1f + m_Amount * calm * calm * float.SinPi(HalfWaves * m_Left.Progress));
    }

    protected override void OnDisabled()
    {
        m_Left.Stop();
        Swell(1f);
    }

    /// <summary>A control's press effect has the scale in hand, and takes the swell as one more factor.</summary>
    private void Swell(float factor)
    {
        if (m_PressFx.Exists())
            m_PressFx.Swell = factor;
        else if (m_Base is { } scale)
            Transform.LocalScale = scale * factor;
    }
}
