/*
 * Delivers one or more blows, each aimed anew at the hero. Execute fixes the center before the
 * windup and marks it, then may lunge, and passes that same center to Strike, so the blast lands
 * on the mark wherever the hero and the boss are by then. The radius decides the form: from 2.8
 * on, the center is the boss's own position and there is no lunge.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Strikes the ground towards the hero with a short lunge; a wide slam goes off around the boss itself.</summary>
internal sealed class SlamAttack : BossAttack
{
    private const int MostHits = 5;
    private const float SmallestRadius = 0.8f;
    private const float LargestRadius = 5f;
    private const float WideRadius = 2.8f;
    private const float ShortestWindup = 0.3f;
    private const float LaterWindup = 0.75f;
    private const float BetweenSeconds = 0.18f;
    private const float AfterSeconds = 0.3f;

    private const float ShortestLunge = 0.5f;
    private const float LongestLunge = 1.2f;
    private const float LungeSeconds = 0.08f;
    private const float Knockback = 7f;

    public override IEnumerator<Wait> Execute(BossController boss, BossAttackDef attack)
    {
        int hits = Math.Clamp(attack.Count, 1, MostHits);
        float radius = Maths.Clamp(attack.Radius, SmallestRadius, LargestRadius);
        for (int i = 0; i < hits; i++)
        {
            var from = boss.Position;
            float distance = Vector2.Distance(boss.PlayerPosition, from);
            // Dividing by a distance near zero would give no usable direction, so a boss on top of
            // the hero strikes the way it faces.
            var direction = distance > 0.01f ? (boss.PlayerPosition - from) / distance : new Vector2(boss.Figure.FacingSign, 0f);
            // A small slam reaches the hero only up to a limit that grows with its radius: at
            // radius 2 it is 0.7 * 2 + 1.4 = 2.8, so a hero 5 units away is out of its reach.
            float reach = radius < WideRadius ? MathF.Min(distance, 0.7f * radius + 1.4f) : 0f;
            var center = boss.ClampToArena(from + reach * direction, 0.3f);

            // Later windups are cut to 75% after the minimum, so the shortest is 0.225 seconds.
            float windup = MathF.Max(ShortestWindup, attack.Telegraph) * (i == 0 ? 1f : LaterWindup);
            boss.Figure.Face(direction);
            boss.Figure.LockFacing(true);
            yield return boss.Windup(windup, sound: true, FloorMark.Circle(center, radius));

            // Half the reach, up to 1.2 units: a reach of 2 lunges 1 unit, one of 2.8 lunges 1.2.
            var target = from + MathF.Min(0.5f * reach, LongestLunge) * direction;
            // The lunge is only movement. A rooted boss, a blocked spot or a very short reach
            // skips it, and the blow falls just the same.
            if (reach > ShortestLunge && !boss.Profile.Rooted && boss.IsFree(target, 0.8f * boss.BodyRadius))
            {
                for (float elapsed = 0f; elapsed < LungeSeconds;)
                {
                    elapsed += Clock.DeltaTime;
                    boss.PlaceAt(Vector2.Lerp(from, target, elapsed / LungeSeconds));
                    yield return Wait.NextFrame;
                }
            }

            Strike(boss, attack, center, radius, direction);
            yield return boss.Wait(i < hits - 1 ? BetweenSeconds : AfterSeconds);
        }
    }

    /// <summary>
    /// Uses the same radius limit as Execute, so a blast around the boss gets the large effect and
    /// the stronger shake, and one in front gets the slam effect.
    /// </summary>
    private static void Strike(BossController boss, BossAttackDef attack, Vector2 center, float radius, Vector2 direction)
    {
        boss.Figure.Strike();
        bool isWide = radius >= WideRadius;
        var profile = boss.Profile;
        const DamageFlags Blow = DamageFlags.Melee | DamageFlags.Explosion;
        var hit = boss.MakeDamage(attack.Damage, profile.Element, Blow, direction, Knockback, attack, applyProfileStatus: true);
        boss.Explode(center, radius, hit, KeyOr(attack.FxKey, isWide ? profile.BlastFx : profile.SlamFx));

        Cue.Fx("fx.dust", center, scale: 0.9f * radius);
        Cue.LightFlash(center, boss.AttackColor, intensity: 1.3f, radius: 2f * radius, seconds: 0.2f);
        Cue.Shake(isWide ? 0.5f : 0.35f);
        BossSvc.Rumble(0.4f, 0.08f);
        boss.Figure.Punch(1.22f, 0.8f);
        boss.Sfx(KeyOr(attack.SfxKey, "sfx.boss_slam"), 1f);
        // The blast comes before this, and a boss that is dead by now shows no flair.
        if (boss.IsAlive)
            boss.Flair.OnSlam(center, radius);
    }
}
