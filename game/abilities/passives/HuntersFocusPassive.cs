/*
 * Counts the seconds since the hero was last hurt and turns each full one into a step of critical
 * chance, up to five. The tick raises the steps, and damage sets time, steps, buff and glow back
 * together.
 */
using Veyldrift.Combat;
using Veyldrift.Stats;

namespace Veyldrift.Abilities;

/// <summary>With every second in which nothing hurts the ranger, more of the shots are critical.</summary>
[Effect("passive.hunters_focus")]
internal sealed class HuntersFocusPassive : EffectBase
{
    private const int MostSteps = 5;
    private const float CritPerStep = 0.03f;

    private static readonly Vector2 s_Eye = new(0.25f, 0.35f);

    private float m_CalmSeconds;
    private int m_Steps;

    protected override void OnActivate()
    {
        OnPlayerDamaged(LoseFocus);
        EnableTick();
    }

    protected override void OnTick(float deltaTime)
    {
        if (!Alive)
            return;

        m_CalmSeconds += deltaTime;
        // The cast cuts off fractions: 3.9 seconds are 3 steps, or 0.09 at a stack scale of 1.
        int steps = Math.Min(MostSteps, (int)m_CalmSeconds);
        // The buff is set only when a step is gained, and the show at the fifth comes once for
        // each calm spell.
        if (steps == m_Steps)
            return;

        m_Steps = steps;
        SetBuff(StatMod.Flat(StatType.CritChance, steps * CritPerStep * StackScale));
        if (steps == MostSteps)
            ShowFocus();
    }

    private void LoseFocus(DamageInfo hit, DamageResult result)
    {
        // A hit that did nothing in total does not break the focus.
        if (result.Total <= 0f)
            return;

        m_CalmSeconds = 0f;
        // Has to match the cleared buff, or the next tick would compare with steps that are no
        // longer in force.
        m_Steps = 0;
        ClearBuff();
        GoDark();
    }

    private void ShowFocus()
    {
        Popup("msg.abilities.focused", Palette.Gold, scale: 0.8f);
        Cue.Fx("fx.sparkle", Center + s_Eye, scale: 0.9f, tint: Palette.Gold);
        Cue.Sfx("sfx.skill", Player.Position, volume: 0.35f);
        Shine(Palette.Gold, intensity: 0.5f, radius: 1.6f);
    }
}
