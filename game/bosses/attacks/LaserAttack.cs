/*
 * Aims at the hero, marks evenly spaced lines and then burns along them while they turn around the
 * boss. Execute keeps the common angle and the timers, and each frame calls Shine for each beam,
 * which measures, draws and, on a damage tick, passes the hit to Burn. The first angle is taken
 * before the windup and used for both marks and beams, so the hero has time to leave the line. The
 * BossBeam objects belong to the boss and are only shown and hidden here.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Burns along marked lines, the first of them on the hero, and then sweeps the beams around.</summary>
internal sealed class LaserAttack : BossAttack
{
    private const int MostBeams = 4;
    private const float LongestBeam = 30f;
    private const float ShortestWindup = 0.45f;
    private const float SweepSeconds = 2.4f;
    private const float StillSeconds = 0.3f;
    private const float GrowSeconds = 0.15f;
    private const float ShrinkSeconds = 0.2f;
    private const float HitSeconds = 0.12f;
    private const float FlashSeconds = 0.18f;
    private const float HeroRadius = 0.32f;

    public override IEnumerator<Wait> Execute(BossController boss, BossAttackDef attack)
    {
        int beams = Math.Clamp(attack.Count, 1, MostBeams);
        float turn = DegreesPerSecond(boss, attack);
        float angle = boss.DirToPlayer.Angle;
        float windup = MathF.Max(ShortestWindup, attack.Telegraph);
        TakeAim(boss, angle);
        yield return boss.Windup(windup, sound: false, MarkBeams(boss, beams, angle));

        boss.Figure.SetAnim(BossAnim.Hold);
        boss.Sfx(KeyOr(attack.SfxKey, SoundOf(boss.Profile.Element)), 1f);
        Cue.Shake(0.25f);
        boss.Figure.SetLightBoost(1.6f, boss.AttackColor);
        boss.Figure.Punch(0.9f, 1.12f);

        const DamageFlags Burning = DamageFlags.Projectile | DamageFlags.NoKnockback;
        // Built once for the whole sweep. Its direction is only that of the first beam at the
        // start; Shine replaces it for each beam.
        var hit = boss.MakeDamage(
            attack.Damage, boss.Profile.Element, Burning, Vector2.FromAngle(angle), knockback: 0f, attack, applyProfileStatus: true);
        var hits = new Interval(HitSeconds);
        var flashes = new Interval(FlashSeconds);
        for (float elapsed = 0f; elapsed < SweepSeconds;)
        {
            float step = boss.ActionSpeed * Clock.DeltaTime;
            elapsed += step;
            // The beams stand on their marks for 0.3 seconds before they turn. At 30 degrees per
            // second the remaining 2.1 seconds sweep about 63 degrees.
            if (elapsed > StillSeconds)
                angle += step * turn;

            // The product of a ramp up over the first 0.15 seconds and a ramp down over the last
            // 0.2, with 1 between them.
            float grown = Maths.Clamp01(elapsed / GrowSeconds) * Maths.Clamp01((SweepSeconds - elapsed) / ShrinkSeconds);
            // Tick comes first so that the interval runs on while the beam is too thin to hurt.
            // Growth passes one half after 0.075 seconds and falls back to it 0.1 seconds before
            // the end.
            bool hitsNow = hits.Tick(step) && grown > 0.5f;
            bool flashesNow = flashes.Tick(step);
            // Beams split the full circle: four stand 90 degrees apart. Only the first two cast
            // light flashes.
            for (int i = 0; i < beams; i++)
                Shine(boss, i, angle + 360f / beams * i, grown, hitsNow ? hit : null, flashesNow && i < 2);
            if (flashesNow)
                Cue.Shake(0.06f);
            yield return Wait.NextFrame;
        }

        for (int i = 0; i < beams; i++)
            boss.Beam(i).Show(false);
        boss.Figure.SetLightBoost(0f);
        boss.Figure.SetAnim(BossAnim.Idle);
    }

    private static string SoundOf(Element element) =>
        element is Element.Shadow or Element.Arcane ? "sfx.shadow" : ElementSounds.Of(element) ?? "sfx.lightning";

    /// <summary>Some content gives whole degrees, some a pace of 6 degrees. It turns either way.</summary>
    private static float DegreesPerSecond(BossController boss, BossAttackDef attack)
    {
        // Values up to 20 count as the pace: 10 turns at 60 degrees per second and 20 at 120, but
        // 21 means just 21 degrees.
        float speed = attack.Speed > 20f ? attack.Speed : 6f * attack.Speed;
        return speed * (boss.Rng.Chance(0.5f) ? -1f : 1f) * (boss.IsEnraged ? 1.15f : 1f) * (1f + 0.5f * boss.Aggression);
    }

    /// <summary>
    /// Facing is locked before the turn to the hero, and the sparkle follows the muzzle through the
    /// windup.
    /// </summary>
    private static void TakeAim(BossController boss, float angle)
    {
        boss.Figure.LockFacing(true);
        boss.Figure.Face(Vector2.FromAngle(angle));
        boss.Sfx("sfx.telegraph", 1f);
        Cue.Fx("fx.sparkle", boss.Center, scale: 1.2f, tint: boss.AttackColor, follow: boss.Muzzle.Transform);
    }

    /// <summary>
    /// Uses the same origin, spacing and wall test as Shine, so the marks lie where the beams
    /// appear. Only half the laser's width is marked.
    /// </summary>
    private static FloorMark[] MarkBeams(BossController boss, int beams, float angle)
    {
        var marks = new FloorMark[beams];
        var origin = boss.ShotOrigin;
        for (int i = 0; i < beams; i++)
        {
            var direction = Vector2.FromAngle(angle + 360f / beams * i);
            float length = boss.WallDistance(origin, direction, LongestBeam, castRadius: 0f);
            marks[i] = new FloorMark(origin, direction, length, 0.5f * boss.Profile.LaserWidth);
        }
        return marks;
    }

    private static void Shine(BossController boss, int index, float angle, float grown, DamageInfo? hit, bool flashes)
    {
        var origin = boss.ShotOrigin;
        var direction = Vector2.FromAngle(angle);
        float width = boss.Profile.LaserWidth;
        // Measured again each frame, as the distance to the wall changes while the beam turns. The
        // same length limits the drawing and the damage.
        float length = boss.WallDistance(origin, direction, LongestBeam, castRadius: 0f);
        var beam = boss.Beam(index);
        beam.Show(true);
        beam.Set(origin, direction, length, width, boss.AttackColor, Clock.Time, grown);
        // Sets the beam's own direction on a copy, so the hit shared by the other beams stays as
        // it was. Burn reads this direction as the line of the beam.
        if (hit is { } burn)
            Burn(burn with { Direction = direction }, origin, length, width / 2f);
        if (flashes)
            Cue.LightFlash(origin + length * direction, boss.AttackColor, intensity: 1.2f, radius: 1.8f, seconds: 0.2f);
    }

    /// <summary>Whoever stands in the beam.</summary>
    private static void Burn(in DamageInfo burn, Vector2 origin, float length, float halfWidth)
    {
        foreach (var hero in Party.Standing)
        {
            var way = BossController.CenterOf(hero) - origin;
            // Splits the way to the hero into a part along the beam and, by the cross product, a
            // part across it; both are distances only because the direction has length 1. The
            // hero's radius widens the beam: at a width of 1, a hero is hit up to 0.5 + 0.32 =
            // 0.82 from its middle.
            float along = Vector2.Dot(way, burn.Direction);
            if (along >= 0f && along <= length && MathF.Abs(Vector2.Cross(burn.Direction, way)) <= halfWidth + HeroRadius)
                hero.Health.TakeDamage(burn);
        }
    }
}
