/*
 * Performs a series of leaps, each with a crouch, a flight to a fixed target and a blast on
 * landing. The target is chosen at takeoff and marked for as long as the flight lasts, so the
 * warning ends as the boss comes down. TakeOff and Land belong together: the first makes the boss
 * airborne and turns contact off, the second undoes both.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Leaps to where the hero is heading, and lands with a blast.</summary>
internal sealed class JumpAttack : BossAttack
{
    private const int MostLeaps = 4;
    private const float ShortestWindup = 0.2f;
    private const float LaterWindup = 0.6f;
    private const float ShortestFlight = 0.4f;
    private const float LongestLookAhead = 0.35f;
    private const float AfterSeconds = 0.35f;
    private const float HighJump = 5f;
    private const float Knockback = 8f;

    public override bool CanUse(BossController boss, BossAttackDef attack) => !boss.Profile.Rooted;

    public override IEnumerator<Wait> Execute(BossController boss, BossAttackDef attack)
    {
        int leaps = Repeats(boss, attack, MostLeaps);
        float radius = Maths.Clamp(attack.Radius, 1f, 5f);
        float seconds = MathF.Max(ShortestFlight, boss.Profile.JumpAirTime);
        float height = MathF.Max(1f, boss.Profile.JumpHeight);
        for (int i = 0; i < leaps && boss.PlayerAlive; i++)
        {
            boss.Figure.SetAnim(BossAnim.Lift);
            boss.Figure.Punch(1.25f, 0.72f);
            boss.Sfx("sfx.telegraph", 0.7f);
            // Here the minimum applies after the shortening, so no windup is below 0.2: a
            // telegraph of 0.5 gives 0.5 seconds and then 0.3, one of 0.3 gives 0.3 and then 0.2.
            yield return boss.Wait(MathF.Max(ShortestWindup, attack.Telegraph * (i == 0 ? 1f : LaterWindup)));

            var from = boss.Position;
            // Leads the hero by 30% of the flight time, but by at most 0.35 seconds: a flight of 1
            // second leads by 0.3, one of 2 seconds by 0.35. A hero who keeps running can thus
            // outrun the landing point.
            var ahead = MathF.Min(0.3f * seconds, LongestLookAhead) * boss.PlayerVelocity;
            var target = boss.FindFreePoint(boss.PlayerPosition + ahead, boss.BodyRadius, 2f);
            TakeOff(boss);
            FloorMark.Circle(target, radius).Show(boss, seconds);
            for (float elapsed = 0f; elapsed < seconds;)
            {
                elapsed += FlightStep(boss);
                float flown = Maths.Clamp01(elapsed / seconds);
                // Goes from the fixed start to the fixed target by the share of time flown, so the
                // flight takes the same time over any distance.
                boss.PlaceAt(Vector2.Lerp(from, target, Maths.SmoothStep(flown)));
                // A parabola that is zero at both ends and reaches the full height halfway: 4 *
                // 0.5 * 0.5 = 1.
                boss.Figure.Height = 4f * height * flown * (1f - flown);
                yield return Wait.NextFrame;
            }

            Land(boss, attack, target, radius);
            Cue.Shake(height >= HighJump ? 0.6f : 0.45f);
            yield return boss.Wait(AfterSeconds);
        }
    }

    /// <summary>
    /// Contact stays off until Land, so the body doesn't hurt heroes it passes over.
    /// </summary>
    private static void TakeOff(BossController boss)
    {
        boss.SetAirborne(true);
        boss.ContactEnabled = false;
        boss.Sfx("sfx.dash", 1f);
        Cue.Fx("fx.dust", boss.Position, scale: MathF.Max(1.2f, 2f * boss.BodyRadius));
        boss.Figure.Punch(0.8f, 1.3f);
    }

    /// <summary>
    /// Puts the boss on the exact target and back on the ground before the blast goes off, so the
    /// blast meets a boss that is already in its normal state.
    /// </summary>
    private static void Land(BossController boss, BossAttackDef attack, Vector2 target, float radius)
    {
        boss.PlaceAt(target);
        boss.SetAirborne(false);
        boss.ContactEnabled = true;
        if (boss.Profile.LandsFlat)
            boss.Figure.SetAnim(BossAnim.Idle);
        else
            boss.Figure.Strike();
        var hit = boss.MakeDamage(
            attack.Damage, boss.Profile.Element, DamageFlags.Explosion, Vector2.Down, Knockback, attack, applyProfileStatus: true);
        boss.Explode(target, radius, hit, KeyOr(attack.FxKey, boss.Profile.BlastFx));

        Cue.Fx("fx.dust", target, scale: radius);
        Cue.LightFlash(target, boss.AttackColor, intensity: 1.5f, radius: 2.2f * radius, seconds: 0.25f);
        BossSvc.Rumble(0.6f, 0.12f);
        boss.Figure.Punch(1.35f, 0.68f);
        boss.Sfx(KeyOr(attack.SfxKey, "sfx.boss_slam"), 1f);
        // The boss may be dead once the blast has gone off, and then the landing flair is left
        // out.
        if (boss.IsAlive)
            boss.Flair.OnLanded(target, radius);
    }
}
