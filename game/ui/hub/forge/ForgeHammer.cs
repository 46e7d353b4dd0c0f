namespace Veyldrift.UI;

/// <summary>Strikes three times for one upgrade. Only the last blow decides, and pays.</summary>
/// <param name="handle">Stands where the hand holds it. A rotation of 0 lets the head rise straight up.</param>
/// <param name="strike">Hears every blow, and whether it is the last one.</param>
internal sealed class ForgeHammer(UIRect handle, Action<bool> strike)
{
    private const float RestAngle = 15f;
    private const float RaisedAngle = -38f;
    private const float StruckAngle = 72f;
    private const float RaisedAt = 0.62f;
    private const float ReturnSeconds = 0.3f;

    private static readonly float[] s_Blows = [0.16f, 0.34f, 0.56f];

    // Since the first swing began; none while it rests.
    private float? m_Seconds;
    private int m_Struck;

    public bool IsResting => m_Seconds is null;

    public void Start()
    {
        m_Seconds = 0f;
        m_Struck = 0;
    }

    public void Stop()
    {
        m_Seconds = null;
        handle.Rotation = RestAngle;
    }

    /// <summary>True when it has just come to rest.</summary>
    public bool Tick(float deltaTime)
    {
        if (m_Seconds is not { } before)
            return false;

        float seconds = before + deltaTime;
        m_Seconds = seconds;
        if (m_Struck == s_Blows.Length)
            return Return((seconds - s_Blows[^1]) / ReturnSeconds);

        float from = m_Struck == 0 ? 0f : s_Blows[m_Struck - 1];
        Swing(Maths.Clamp01((seconds - from) / (s_Blows[m_Struck] - from)));
        if (seconds >= s_Blows[m_Struck])
            strike(++m_Struck == s_Blows.Length);
        return false;
    }

    /// <summary>Up, slowing down, and then down in one go.</summary>
    private void Swing(float progress)
    {
        float start = m_Struck == 0 ? RestAngle : StruckAngle;
        handle.Rotation = progress < RaisedAt
            ? Maths.Lerp(start, RaisedAngle, EaseOut(progress / RaisedAt))
            : Maths.Lerp(RaisedAngle, StruckAngle, (progress - RaisedAt) / (1f - RaisedAt));
    }

    private bool Return(float progress)
    {
        handle.Rotation = Maths.Lerp(StruckAngle, RestAngle, EaseOut(Maths.Clamp01(progress)));
        if (progress < 1f)
            return false;

        Stop();
        return true;
    }

    private static float EaseOut(float progress) => CoreTween.Evaluate(CoreEase.OutQuad, progress);
}
