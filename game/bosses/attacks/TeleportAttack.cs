/*
 * Fades the boss out, moves it while it can't be seen, and fades it in again. The destination is
 * chosen after the fade-out, from where the hero is at that moment. The boss stays hidden from
 * before the first fade until the second is complete, and only then can the optional bullet
 * pattern begin. Vanish runs once at the old place and once at the new one, and relies on the
 * boss's current position for both.
 */
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Fades away and comes back at a distance from the hero, perhaps with a bullet pattern.</summary>
internal sealed class TeleportAttack : BossAttack
{
    private const float FadeOutSeconds = 0.3f;
    private const float FadeInSeconds = 0.22f;
    private const float HiddenSeconds = 0.2f;
    private const float PatternWindup = 0.2f;
    private const float ShortestPause = 0.2f;

    private const int Directions = 12;
    private const float GoodEnough = 0.4f;

    public override IEnumerator<Wait> Execute(BossController boss, BossAttackDef attack)
    {
        var from = boss.Position;
        boss.Figure.SetAnim(BossAnim.Lift);
        Vanish(boss);
        boss.Figure.Punch(0.8f, 1.25f);
        boss.SetHidden(true);
        for (float elapsed = 0f; elapsed < FadeOutSeconds;)
        {
            elapsed += FlightStep(boss);
            // Scales the boss's base alpha, so a boss that is normally translucent fades from and
            // back to its own value.
            boss.Figure.Alpha = boss.BaseAlpha * (1f - Maths.Clamp01(elapsed / FadeOutSeconds));
            yield return Wait.NextFrame;
        }

        boss.Figure.Alpha = 0f;
        var target = PickDestination(boss, Maths.Clamp(attack.Radius, 1.8f, 12f));
        boss.PlaceAt(target);
        // Half the telegraph is added to the time out of sight: a telegraph of 1 gives 0.2 + 0.5 =
        // 0.7 seconds. A negative one adds nothing.
        yield return boss.Wait(HiddenSeconds + 0.5f * MathF.Max(0f, attack.Telegraph));

        // Has to come after PlaceAt, so that the puff and the flash show the hero where the boss
        // will appear.
        Vanish(boss);
        boss.Figure.SetAnim(BossAnim.Idle);
        Cue.LightFlash(boss.Center, boss.AttackColor, intensity: 1.4f, radius: 3.5f, seconds: 0.25f);
        for (float elapsed = 0f; elapsed < FadeInSeconds;)
        {
            elapsed += FlightStep(boss);
            boss.Figure.Alpha = boss.BaseAlpha * Maths.Clamp01(elapsed / FadeInSeconds);
            yield return Wait.NextFrame;
        }

        boss.Figure.Alpha = boss.BaseAlpha;
        boss.SetHidden(false);
        boss.Figure.Punch(1.2f, 0.85f);
        boss.Flair.OnTeleported(from, target);
        if (string.IsNullOrEmpty(attack.PatternId))
            yield break;

        // This short windup is the warning for the pattern, as the telegraph was already used for
        // the time out of sight.
        yield return boss.Windup(PatternWindup, sound: false);
        float seconds = boss.RunPattern(boss.ResolvePattern(attack.PatternId), attack);
        boss.Sfx("sfx.enemy_shoot", 0.9f);
        yield return boss.Wait(MathF.Max(ShortestPause, seconds));
    }

    /// <summary>The same puff hides how it goes and how it comes.</summary>
    private static void Vanish(BossController boss)
    {
        boss.Sfx("sfx.shadow", 0.9f);
        Cue.Fx(boss.Profile.SpawnFx, boss.Center, scale: MathF.Max(1f, 1.2f * boss.CenterHeight));
    }

    /// <summary>A free point about that far from the hero, not at the arena's edge and not too far from where the boss is.</summary>
    private static Vector2 PickDestination(BossController boss, float distance)
    {
        var hero = boss.PlayerPosition;
        float radius = boss.BodyRadius;
        float start = boss.Rng.Range(0f, 360f);
        Vector2? best = null;
        float lowest = float.MaxValue;
        // Tries up to 12 directions, 30 degrees apart from a random start, and takes the first
        // point that scores below 0.4, or else the best one found.
        for (int i = 0; i < Directions && lowest >= GoodEnough; i++)
        {
            var offset = (distance + boss.Rng.Range(-0.6f, 0.6f)) * Vector2.FromAngle(start + 360f / Directions * i);
            // Clamping can pull a point closer to the hero than asked for, which is why the score
            // measures the distance again.
            var point = boss.ClampToArena(hero + offset, radius + 0.5f);
            if (!boss.IsFree(point, 0.9f * radius))
                continue;

            // Lower is better. Nearness to the edge weighs most, then the error in distance, then
            // the square of the way from the boss: 5 units cost 0.05, but 15 cost 0.45 and are
            // never good enough by themselves.
            float score = 3f * boss.EdgeFactor(point) + MathF.Abs(Vector2.Distance(point, hero) - distance)
                + 0.002f * (point - boss.Position).LengthSquared;
            if (score >= lowest)
                continue;

            lowest = score;
            best = point;
        }

        // Without a free point in the whole circle, the boss goes to a spot near the middle of the
        // arena, whatever its distance from the hero.
        return best ?? boss.FindFreePoint(boss.ArenaCenter, radius, 3f);
    }
}
