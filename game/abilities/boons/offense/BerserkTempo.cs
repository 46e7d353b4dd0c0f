using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>Each kill quickens the hero's attacks, as long as the next one follows soon.</summary>
[Effect("boon.berserk_tempo")]
internal sealed class BerserkTempo : EffectBase
{
    private const float SpeedPerKill = 0.04f;

    private Streak m_Kills = new(most: 10, seconds: 4f);

    protected override void OnActivate()
    {
        OnKill(_ => Quicken());
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Kills.Tick(deltaTime))
            ClearBuff();
    }

    private void Quicken()
    {
        if (Alive && m_Kills.Grow())
            SetBuff(StatBonus.Of(StatType.AttackSpeed, m_Kills.Count * SpeedPerKill * StackScale));
    }
}
