/*
 * Shows and sounds the moment a slam lands. Land calls ShowImpact last, once the hits are dealt;
 * it reads the point and radius that StartSlam fixed and changes neither.
 */
using Veyldrift.Combat;

namespace Veyldrift.CombatSystems;

public sealed partial class SlamWeapon
{
    private const int Puffs = 4;

    private static readonly Color s_Dust = new(0.78f, 0.7f, 0.58f);
    private static readonly Color s_Grit = new(0.86f, 0.8f, 0.7f, 0.55f);

    private Color DustColor => Def.Element == Element.Physical ? s_Dust : Color.Lerp(s_Dust, Glow, 0.55f);

    private void ShowImpact()
    {
        ShowDust();
        CombatFx.Shockwave(m_Point, m_Radius, DustColor.WithAlpha(0.85f), duration: 0.3f);
        CombatFx.Sparks(m_Point, DustColor, count: 10, speed: 3.2f, duration: 0.4f);
        // Both number and speed follow the radius: 1.1 gives 10 + 7 sparks at speed 3.52.
        CombatFx.Sparks(m_Point, s_Grit, 10 + Maths.RoundToInt(6f * m_Radius), 3.2f * m_Radius, duration: 0.45f);
        Cue.Shake(Maths.Clamp(0.22f + 0.05f * m_Radius, 0.2f, 0.4f));
        if (Def.Element != Element.Physical)
            Cue.LightFlash(m_Point, Glow, intensity: 1.3f, radius: 2.2f * m_Radius, seconds: 0.15f);

        // The weapon's own sound replaces the slam, and the sound for its element is played over
        // either.
        CombatAudio.Play(string.IsNullOrEmpty(Def.SfxKey) ? "sfx.boss_slam" : Def.SfxKey, m_Point, volume: 0.9f, minInterval: 0.05f);
        CombatAudio.Play(ElementSounds.Of(Def.Element), m_Point, volume: 0.6f, minInterval: 0.08f);
    }

    /// <summary>A puff in the middle and four around it.</summary>
    private void ShowDust()
    {
        // If the dust picture does not appear, one soft pop stands in for it and the ring of puffs
        // is skipped.
        if (!Cue.Fx("fx.dust", m_Point, scale: Maths.Clamp(m_Radius / 0.6f, 0.7f, 1f), tint: DustColor).Exists())
        {
            CombatFx.Pop(m_Point, DustColor.WithAlpha(0.6f), 0.5f * m_Radius, 2f * m_Radius, duration: 0.25f, additive: false);
            return;
        }

        for (int puff = 0; puff < Puffs; puff++)
        {
            // The puffs sit at 0, 90, 180 and 270 degrees, each off by up to 25, so two neighbours
            // stay at least 40 apart.
            float angle = puff * 360f / Puffs + SharedRandom.Range(-25f, 25f);
            var at = m_Point + Vector2.FromAngle(angle) * (0.75f * m_Radius);
            Cue.Fx("fx.dust", at, angle, Maths.Clamp(m_Radius / 1.2f, 0.5f, 0.8f), DustColor);
        }
    }
}
