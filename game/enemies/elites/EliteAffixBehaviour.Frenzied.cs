/*
 * Enrages a Frenzied elite once its health is at or below half, raising its movement to 1.3 and
 * its attack to 1.6. Tick and OnDamaged both call EnrageIfHurt, so m_Frenzied keeps the change and
 * its effects from repeating until Setup resets it.
 */
using Veyldrift.Localization;

namespace Veyldrift.Enemies;

public sealed partial class EliteAffixBehaviour
{
    private const float FrenzyThreshold = 0.5f;
    private const float FrenzyMove = 1.3f;
    private const float FrenzyAttack = 1.6f;

    private static readonly Color s_FrenzyTint = new(1f, 0.35f, 0.3f);
    private static readonly Color s_FrenzyFlash = new(1f, 0.3f, 0.2f);

    private bool m_Frenzied;

    private void ResetFrenzy() => m_Frenzied = false;

    /// <summary>Once in a life: a heal does not calm it.</summary>
    private void EnrageIfHurt()
    {
        if (m_Frenzied || !E.Health.IsAlive || E.Health.Normalized > FrenzyThreshold)
            return;

        m_Frenzied = true;
        E.SetAffixModifiers(FrenzyMove, FrenzyAttack);
        // The blend would also shift the alpha, so the body's own is put back.
        E.SetTint(Color.Lerp(E.Tint, s_FrenzyTint, 0.4f).WithAlpha(E.Tint.A));
        E.Flash(s_FrenzyFlash, 0.18f);
        E.Punch(-0.15f, 0.3f);
        E.Popup(Loc.T("ui.enemies.enraged"), m_Color, 1.1f);
        E.Sfx("sfx.boss_roar", 0.55f, 0.3f);
        E.ShakeNear(E.Center, 0.15f);
        Cue.LightFlash(E.Center, m_Color, 2f, 3f, 0.25f);
        m_Visuals.Intensity = 1.7f;
    }
}
