/*
 * Speeds the elite up once its health is at half or below. The tick and each report of damage run
 * the same check, and m_IsFrenzied lets it pass once, so the speed, tint and cues are applied a
 * single time.
 */
using Veyldrift.Contracts;
using Veyldrift.Localization;

namespace Veyldrift.Enemies;

/// <summary>Half dead, it loses all restraint.</summary>
[Affix(EliteAffix.Frenzied)]
internal sealed class FrenziedAffix : EliteAffixBehaviour
{
    private const float Threshold = 0.5f;
    private const float MoveSpeed = 1.3f;
    private const float AttackSpeed = 1.6f;

    private static readonly Color s_Tint = new(1f, 0.35f, 0.3f);
    private static readonly Color s_Flash = new(1f, 0.3f, 0.2f);

    private bool m_IsFrenzied;

    public override string NameKey => "ui.enemies.affix.frenzied";

    public override Color Color => new(1f, 0.28f, 0.1f);

    /// <summary>
    /// Also catches health that drops without a call to OnDamaged.
    /// </summary>
    protected override void OnTick(float deltaTime) => EnrageIfHurt();

    protected override void OnHurt() => EnrageIfHurt();

    /// <summary>Once in a life: a heal does not calm it.</summary>
    private void EnrageIfHurt()
    {
        // Exactly half is enough. A blow that kills outright sets off nothing.
        if (m_IsFrenzied || !E.Health.IsAlive || E.Health.Normalized > Threshold)
            return;

        m_IsFrenzied = true;
        E.SetAffixModifiers(MoveSpeed, AttackSpeed);
        // Goes 40% of the way to red and keeps the present alpha.
        E.SetTint(Color.Lerp(E.Tint, s_Tint, 0.4f).WithAlpha(E.Tint.A));
        E.Flash(s_Flash, 0.18f);
        E.Punch(-0.15f, 0.3f);
        E.Popup(Loc.T("ui.enemies.enraged"), Color, 1.1f);
        E.Sfx("sfx.boss_roar", 0.55f, 0.3f);
        E.ShakeNear(E.Center, 0.15f);
        Cue.LightFlash(E.Center, Color, 2f, 3f, 0.25f);
        Marks.Intensity = 1.7f;
    }
}
