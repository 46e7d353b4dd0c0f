/*
 * Runs one or more dashes, each aimed anew, marked on the floor and then driven through the boss's
 * motor. Aim picks the direction and the length of the run, which stay fixed from the windup on,
 * so the hero can step aside. During the dash each frame first hits heroes through Strike and then
 * tests for a wall through IsAtWall. A dash that runs out of time leads to a pause and the next
 * one, while a wall leads to Crash and ends the attack with the remaining dashes unused.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Core;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Runs at the hero and past them, along a marked line. A wall ends the attack and leaves the boss dazed.</summary>
internal sealed class ChargeAttack : BossAttack
{
    private const int MostDashes = 5;
    private const float ShortestWindup = 0.3f;
    private const float LaterWindup = 0.8f;
    private const float PauseSeconds = 0.25f;
    private const float SpareSeconds = 0.15f;
    private const float DustSeconds = 0.12f;
    private const float DazeSeconds = 1f;

    private const float LongestRun = 30f;
    private const float Overrun = 3.5f;
    private const float ShortestRun = 1.2f;
    private const float TouchMargin = 0.25f;
    private const float Knockback = 9f;

    public override bool CanUse(BossController boss, BossAttackDef attack) => !boss.Profile.Rooted;

    public override IEnumerator<Wait> Execute(BossController boss, BossAttackDef attack)
    {
        int dashes = Repeats(boss, attack, MostDashes);
        // The limits apply to the content's value before the bonuses, so the result may exceed 30.
        // A speed of 10 for an enraged boss with an aggression of 0.5 gives 10 * 1.1 * 1.4 = 15.4.
        float speed = Maths.Clamp(attack.Speed, 4f, 30f) * (boss.IsEnraged ? 1.1f : 1f) * (1f + 0.8f * boss.Aggression);
        for (int i = 0; i < dashes && boss.PlayerAlive; i++)
        {
            // The minimum applies before the shortening, so a later windup can be as short as 0.3
            // * 0.8 = 0.24 seconds.
            float windup = MathF.Max(ShortestWindup, attack.Telegraph) * (i == 0 ? 1f : LaterWindup);
            var direction = Aim(boss, out float run, out var way);
            boss.Figure.Face(direction);
            boss.Figure.LockFacing(true);
            boss.Figure.Jitter(windup);
            yield return boss.Windup(windup, sound: true, way);

            boss.Figure.SetAnim(BossAnim.Run, restart: true);
            boss.Sfx("sfx.dash", 1f);
            boss.Figure.Punch(0.85f, 1.15f);
            boss.Motor.BeginCharge();

            // Starts empty for each dash, so a hero hit by the first can be hit again by the
            // second.
            var struck = default(MemberSet);
            var dust = new Interval(DustSeconds);
            // The dash is limited by time, not by distance: a run of 12 at speed 15 gets 0.8 +
            // 0.15 = 0.95 seconds. The time counts down at the boss's action speed, so a boss that
            // is stopped keeps what is left of its dash.
            for (float left = run / speed + SpareSeconds; left > 0f;)
            {
                float step = boss.ActionSpeed * Clock.DeltaTime;
                left -= step;
                boss.Motor.SetDesiredVelocity(boss.ActionSpeed > 0f ? speed * direction : Vector2.Zero);
                Strike(boss, attack, direction, ref struck);
                if (!boss.IsAlive)
                    yield break;

                boss.Flair.OnChargeStep(boss.Position, direction);
                if (dust.Tick(step))
                    Cue.Fx("fx.dust", boss.Position);
                // Looks about one frame's travel ahead. The step counts as at least 1/60 second,
                // so a very short frame or a slowed boss doesn't shrink the reach: at speed 15 it
                // is no less than 0.25 + 0.05 = 0.3.
                if (IsAtWall(boss, direction, MathF.Max(step, 1f / 60f) * speed + 0.05f))
                {
                    boss.Motor.EndCharge();
                    Crash(boss, direction);
                    yield break;
                }

                yield return Wait.NextFrame;
            }

            boss.Motor.EndCharge();
            boss.Figure.SetAnim(BossAnim.Idle);
            yield return boss.Wait(PauseSeconds);
        }
    }

    /// <summary>With a wall or a pit right ahead it runs for the middle of the arena instead.</summary>
    private static Vector2 Aim(BossController boss, out float run, out FloorMark way)
    {
        var from = boss.BodyCenter;
        var direction = CombatUtil.SafeDir(boss.PlayerCenter - from, boss.DirToPlayer);
        float free = boss.Motor.FreeRun(direction, LongestRun);
        // Too little room for a dash. Turning to the arena's center needs a second measurement, as
        // the first belongs to the old direction.
        if (free < ShortestRun)
        {
            direction = CombatUtil.SafeDir(boss.ArenaCenter - from, direction);
            free = boss.Motor.FreeRun(direction, LongestRun);
        }

        float wanted = Vector2.Distance(boss.PlayerCenter, from) + Overrun;
        run = MathF.Min(free, wanted);
        // Run is how far the body's center travels. When a wall limits it, the front of the body
        // reaches one radius further, and the mark must cover that too. With the hero 6 away,
        // wanted is 9.5: a free run of 8 is marked as 8 plus the radius, one of 20 as 9.5.
        float marked = free <= wanted ? run + boss.BodyRadius : run;
        way = new FloorMark(from, direction, marked, 2f * boss.BodyRadius);
        return direction;
    }

    /// <summary>Each hero in its way, once a dash.</summary>
    private static void Strike(BossController boss, BossAttackDef attack, Vector2 direction, ref MemberSet struck)
    {
        foreach (var hero in Party.Standing)
        {
            // The touch test must come first: Add also records the hero, and one recorded without
            // contact could not be hit later in the dash.
            if (!boss.Touches(hero, TouchMargin) || !struck.Add(Party.Of(hero)))
                continue;

            boss.Figure.Strike();
            // Strike changes the pose, so the run has to be set again for the rest of the dash.
            boss.Figure.SetAnim(BossAnim.Run);
            var away = CombatUtil.SafeDir(BossController.CenterOf(hero) - boss.BodyCenter, direction);
            const DamageFlags Ram = DamageFlags.Melee | DamageFlags.Contact;
            var hit = boss.MakeDamage(attack.Damage, Element.Physical, Ram, away, Knockback, attack, applyProfileStatus: true);
            if (!hero.Health.TakeDamage(hit).Ignored)
                Cue.Shake(0.3f);
        }
    }

    /// <summary>The body may also come to rest just short of the wall.</summary>
    private static bool IsAtWall(BossController boss, Vector2 direction, float step) =>
        boss.Motor.ConsumeWallHit() || boss.WallDistance(boss.BodyCenter, direction, step + boss.BodyRadius, 0.85f * boss.BodyRadius) <= step;

    /// <summary>
    /// Plays the impact at the front of the body and asks the brain for a daze. It is only a
    /// request for after the attack, so Execute has to finish right after this call.
    /// </summary>
    private static void Crash(BossController boss, Vector2 direction)
    {
        var point = boss.BodyCenter + boss.BodyRadius * direction;
        Cue.Shake(0.5f);
        boss.Figure.Punch(1.3f, 0.72f);
        boss.Sfx("sfx.boss_slam", 1f);
        Cue.Fx("fx.explosion_small", point, scale: 1.2f);
        Cue.Fx("fx.dust", point, scale: 1.6f);
        BossSvc.Rumble(0.5f, 0.12f);
        boss.Flair.OnWallImpact(point, direction);
        boss.Brain.RequestStunAfterAttack(DazeSeconds);
    }
}
