/*
 * Turns a streak of kills into attack and move speed. Each kill that grows the streak sets the
 * buff anew from the whole count, and the tick lets the streak run down. When the tick reports its
 * end, buff and glow go together.
 */
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>With every kill the berserker strikes and runs faster, as long as the next one follows soon.</summary>
[Effect("keystone.berserker.fury")]
internal sealed class Rampage : EffectBase
{
    private const int MostKills = 10;
    private const float AttackSpeedPerKill = 0.04f;
    private const float MoveSpeedPerKill = 0.02f;

    private Streak m_Kills = new(MostKills, seconds: 5f);

    protected override void OnActivate()
    {
        OnKill(_ =>
        {
            // Alive is tested first, so a kill that comes after the hero's death does not touch
            // the streak.
            if (Alive && m_Kills.Grow())
                Quicken();
        });
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (!m_Kills.Tick(deltaTime))
            return;

        ClearBuff();
        GoDark();
    }

    private void Quicken()
    {
        // At a stack scale of 1, four kills give 0.16 attack speed and 0.08 move speed.
        float scale = m_Kills.Count * StackScale;
        SetBuff(StatBonus.Of(StatType.AttackSpeed, AttackSpeedPerKill * scale), StatBonus.Of(StatType.MoveSpeed, MoveSpeedPerKill * scale));
        if (m_Kills.Count < MostKills)
            return;

        Popup("msg.abilities.rampage", Palette.Blood, scale: 1.1f);
        Cue.Sfx("sfx.boss_roar", Player.Position, volume: 0.35f);
        Cue.Shake(0.2f);
        Shine(Palette.Ember, intensity: 1f, radius: 2.6f, flicker: true);
    }
}
