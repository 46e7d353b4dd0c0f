/*
 * Starts one delayed blast after another around the hero and lets each fall on its own timer. New
 * drops are still being placed when the first ones land, so a separate routine times the boss's
 * strike pose to the first landing. Target reads the hero's position anew for each drop, and the
 * rain follows a moving hero.
 */
using Veyldrift.Combat;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Lets blasts fall on the hero, where the hero runs to, and all around.</summary>
internal sealed class RainAttack : BossAttack
{
    private const int UsualDrops = 8;
    private const int MostAskedFor = 24;
    private const int MostDrops = 30;
    private const float Spread = 4f;
    private const float WindupSeconds = 0.35f;
    private const float ShortestDelay = 0.6f;
    private const float BetweenSeconds = 0.12f;
    private const float Knockback = 4f;

    public override IEnumerator<Wait> Execute(BossController boss, BossAttackDef attack)
    {
        // A count of 0 or 1 means the usual 8.
        int asked = attack.Count < 2 ? UsualDrops : Math.Min(attack.Count, MostAskedFor);
        // The cap applies after the bonus: at an aggression of 0.5, 8 become 12, and 24 would
        // become 36 but stop at 30.
        int drops = Math.Min(MostDrops, Maths.RoundToInt((1f + boss.Aggression) * asked));
        float radius = Maths.Clamp(attack.Radius, 0.6f, 3f);
        float delay = MathF.Max(ShortestDelay, attack.Telegraph);
        string fxKey = KeyOr(attack.FxKey, boss.Profile.BlastFx);
        yield return boss.Windup(WindupSeconds, sound: true);

        boss.Sfx(KeyOr(attack.SfxKey, "sfx.boss_roar"), 0.7f);
        boss.Figure.Punch(1.15f, 0.85f);
        boss.Figure.SetLightBoost(1f, boss.AttackColor);
        boss.Figure.LiftFor(delay);
        // Has to start before the loop, whose own waits would otherwise hold up the pose.
        boss.StartRoutine(StrikeAsItLands(boss, delay));
        for (int i = 0; i < drops; i++)
        {
            var center = boss.ClampToArena(Target(boss, i, delay), 0.5f * radius);
            var hit = boss.MakeDamage(
                attack.Damage, boss.Profile.Element, DamageFlags.Explosion, Vector2.Down, Knockback, attack, applyProfileStatus: true);
            boss.DelayedBlast(center, radius, delay, hit, boss.AttackColor, fxKey);
            boss.Flair.OnRainDrop(center, radius, delay);
            yield return boss.Wait(BetweenSeconds);
        }

        boss.Figure.SetLightBoost(0f);
        boss.Figure.SetAnim(BossAnim.Idle);
        // Shorter than a blast's delay, so the last drops can still be falling when the attack is
        // over.
        yield return boss.Wait(0.5f * delay);
    }

    /// <summary>Blasts fall on game time, also on that of a slowed boss.</summary>
    private static IEnumerator<Wait> StrikeAsItLands(BossController boss, float delay)
    {
        yield return Wait.Seconds(delay);
        boss.Figure.Strike(untilNext: BetweenSeconds);
    }

    /// <summary>
    /// Drop 0 falls on the hero, and drops 1, 4 and 7 fall where the hero will be after the delay
    /// at the present velocity. The rest scatter within 4 units: drop 3 also has remainder 0, but
    /// fails the index test and takes the last case.
    /// </summary>
    private static Vector2 Target(BossController boss, int index, float delay) => boss.PlayerPosition + (index % 3) switch
    {
        0 when index == 0 => Vector2.Zero,
        1                 => delay * boss.PlayerVelocity,
        _                 => Spread * boss.Rng.InsideUnitCircle(),
    };
}
