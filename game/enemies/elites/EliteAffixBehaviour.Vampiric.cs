/*
 * Heals a Vampiric elite for the damage it deals. Each hit heals, but m_DrainFx, which the shared
 * Tick runs down, lets the effects play only once in 0.2 seconds.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Enemies;

public sealed partial class EliteAffixBehaviour
{
    private const float HealPerDamage = 2.5f;
    private const float LeastHeal = 0.04f;
    private const float SecondsBetweenDrainFx = 0.2f;

    private Countdown m_DrainFx;

    /// <summary>It has hurt a hero, who lost this much health and shield.</summary>
    public void OnDealtDamage(float dealt)
    {
        if (m_Affix != EliteAffix.Vampiric || dealt <= 0f || !E.Health.IsAlive)
            return;

        // With 100 maximum health, a hit for 1 heals 4, the least amount, and a hit for 10 heals
        // 25.
        E.Health.Heal(MathF.Max(dealt * HealPerDamage, LeastHeal * E.Health.Max));
        if (m_DrainFx.IsRunning)
            return;

        m_DrainFx.Start(SecondsBetweenDrainFx);
        ShowDrain();
    }

    private void ResetDrain() => m_DrainFx.Stop();

    private void ShowDrain()
    {
        E.Flash(m_Color, 0.12f);
        E.Sfx("sfx.heal", 0.45f, 0.25f);
        Cue.Fx("fx.blood", E.Center, tint: m_Color);
        Cue.LightFlash(E.Center, m_Color, 1.2f, 2f, 0.2f);

        var wound = E.Senses.PlayerPos + new Vector2(0f, 0.5f);
        var way = E.Center - wound;
        // Up close the line would be too short to show, and its direction needs a length above
        // zero.
        if (E.Senses.HasPlayer && way.Length > 0.3f)
            Cue.TelegraphLine(wound, way.Normalized, way.Length, 0.06f, 0.18f, m_Color.WithAlpha(0.7f));
    }
}
