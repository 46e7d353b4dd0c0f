namespace Veyldrift.Abilities;

/// <summary>An effect with a charge, which returns some time after it was spent. The hero's feet glow while it is there.</summary>
internal abstract class ChargedEffect(Color glow, float glowSize, float secondsToFirst) : EffectBase
{
    private readonly ReadyGlow m_Glow = new(glow, glowSize);
    private Countdown m_Return = new(secondsToFirst);
    private bool m_IsReady;

    protected override void OnActivate()
    {
        m_Return.Extend(UsedUp.SecondsLeft(Player, Key));
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        m_Return.Tick(deltaTime);
        if (m_IsReady || m_Return.IsRunning || !Alive)
            return;

        m_IsReady = true;
        m_Glow.Show(Player);
    }

    protected override void OnDispose() => m_Glow.Hide();

    /// <summary>False while there is no charge.</summary>
    protected bool TrySpend(float secondsToNext)
    {
        if (!m_IsReady || !Alive)
            return false;

        m_IsReady = false;
        m_Return.Start(secondsToNext);
        UsedUp.Note(Player, Key, secondsToNext);
        m_Glow.Burst();
        return true;
    }
}
