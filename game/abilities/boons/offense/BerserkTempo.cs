using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>Each kill quickens the hero's attacks, as long as the next one follows soon.</summary>
[Effect("boon.berserk_tempo")]
internal sealed class BerserkTempo : EffectBase
{
    private const int MostKills = 10;
    private const float SpeedPerKill = 0.04f;
    private const float SecondsToNextKill = 4f;

    private Countdown m_Rush;
    private int m_Kills;

    protected override void OnActivate()
    {
        OnKill(_ => Quicken());
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (!m_Rush.Tick(deltaTime))
            return;

        m_Kills = 0;
        ClearBuff();
    }

    private void Quicken()
    {
        if (!Alive)
            return;

        m_Rush.Start(SecondsToNextKill);
        if (m_Kills == MostKills)
            return;

        m_Kills++;
        SetBuff(StatBonus.Of(StatType.AttackSpeed, m_Kills * SpeedPerKill * StackScale));
    }
}
