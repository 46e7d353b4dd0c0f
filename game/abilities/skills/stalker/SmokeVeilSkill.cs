/*
 * Hides the hero and lays a cloud of smoke round it for the same time. Cast enters stealth and
 * starts a SmokeCloud, a timed action that outlives the cast. Its OnStart spawns the circle and
 * the first puffs, OnTick runs separate clocks for puffs and weakening, and OnEnd lets the circle
 * go.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Gfx;

namespace Veyldrift.Abilities;

/// <summary>A cloud of smoke goes with the hero: no attack finds it in there, and enemies inside grow weak.</summary>
[Skill("stalker.smoke_veil")]
internal sealed class SmokeVeilSkill : ISkillBehaviour
{
    public bool Cast(SkillContext cast)
    {
        // The modifier counts in seconds and is added last: a duration of 2.5 and a modifier of 1
        // give 3.5.
        float seconds = cast.Duration(2.5f) + AbilityMods.Get("smoke.duration");
        PlayerStealth.Enter(cast.Caster, seconds, breakOnAttack: false);
        new SmokeCloud(cast, seconds).Start();
        Cue.Sfx(cast.Sfx("sfx.shadow"), cast.Position, volume: 0.9f);
        Cue.Shake(0.1f);
        return true;
    }

    private sealed class SmokeCloud(SkillContext cast, float duration) : TimedAction(cast.Caster, duration)
    {
        private const float SecondsBetweenPuffs = 0.22f;
        private const float SecondsBetweenPulses = 0.5f;

        private static readonly Vector2 s_OverFeet = new(0f, 0.3f);

        /// <summary>
        /// Read once, so the circle, the puffs and the weakening share one radius for the whole
        /// life of the cloud.
        /// </summary>
        private readonly float m_Radius = cast.Radius(2.5f);
        private readonly StatusSpec m_Status = cast.Status(new(StatusType.Weaken, 1f, 0.3f, 1.5f));
        private Interval m_Puff = new(SecondsBetweenPuffs);
        private Interval m_Pulse = new(SecondsBetweenPulses);
        /// <summary>
        /// Stays null until OnStart, and OnEnd relies on it.
        /// </summary>
        private PooledVisual m_Cloud = null!;

        protected override void OnStart()
        {
            m_Cloud = PooledVisual
                .Spawn(
                    "ui.circle", cast.Position, Palette.Smoke.WithAlpha(0.35f), 2f * m_Radius, DrawLayers.FX, order: 1,
                    CombatMaterials.Unlit)
                .Follow(Player.Transform, s_OverFeet)
                .Pulse(0.04f, 3f);
            Puff(6);
        }

        protected override void OnTick(float deltaTime)
        {
            if (m_Puff.Tick(deltaTime))
                Puff(2);
            // The clock is asked first, so it runs on even when there is no status to apply.
            if (m_Pulse.Tick(deltaTime) && !m_Status.IsNone)
                WeakenAround(cast.Center);
        }

        protected override void OnEnd() => m_Cloud.Timed(0.35f, scaleAtEnd: 1.3f);

        private void Puff(int count)
        {
            for (int puff = 0; puff < count; puff++)
            {
                // Staying within 0.85 of the radius keeps the middle of a puff inside the circle:
                // 2.125 at a radius of 2.5.
                var at = cast.Center + SharedRandom.InsideUnitDisc * (0.85f * m_Radius);
                Cue.Fx("fx.smoke", at, SharedRandom.Range(0f, 360f), SharedRandom.Range(0.9f, 1.4f), Palette.Smoke.WithAlpha(0.85f));
            }
        }

        private void WeakenAround(Vector2 center)
        {
            using var inside = Targets.InRadius(center, m_Radius);
            foreach (var target in inside.Items)
                Hit.ApplyStatus(Player, target, m_Status.Type, m_Status.Power, m_Status.Duration);
        }
    }
}
