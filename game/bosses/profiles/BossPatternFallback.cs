/*
 * Fires a pattern's bullets volley by volley from the middle of the boss. Run starts Emit as a
 * routine on the boss and returns at once with the time to wait, so the shots fall while the
 * caller waits. For each bullet Emit asks AngleOf for the direction and SpeedFactor for the pace,
 * both chosen by the pattern's kind. Volley and bullet counts below one are treated as one.
 */
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Plays a bullet pattern in a simple way, for a game without the pattern service.</summary>
internal static class BossPatternFallback
{
    private const float SecondsWithoutShots = 0.3f;

    /// <summary>Tells how many seconds the boss should wait for it.</summary>
    public static float Run(BossController boss, BulletPatternDef pattern, float raw)
    {
        // Nothing could be fired, so no routine is started and the boss pauses only briefly
        // instead of sitting through the whole pattern.
        if (BossSvc.Projectiles is null)
            return SecondsWithoutShots;

        boss.StartRoutine(Emit(boss, pattern, raw));
        // Mirrors the waits in Emit, including the one after the last volley. With a telegraph of
        // 0.4 and four volleys 0.25 apart it gives 0.4 + 4 * 0.25 = 1.4 seconds. The lower bounds
        // keep the wait above zero even for a pattern whose times are all zero.
        return MathF.Max(0.1f, pattern.Telegraph + MathF.Max(0.01f, pattern.VolleyInterval) * Math.Max(1, pattern.Volleys));
    }

    private static IEnumerator<Wait> Emit(BossController boss, BulletPatternDef pattern, float raw)
    {
        yield return Wait.Seconds(pattern.Telegraph);
        // Read once after the telegraph, so a change of the boss's pattern speed during the
        // volleys has no effect on this run.
        float pace = boss.PatternSpeed;
        // Life is checked before each volley, the first included: a boss who dies during the
        // telegraph or between volleys fires no more.
        for (int volley = 0; volley < Math.Max(1, pattern.Volleys) && boss.IsAlive; volley++)
        {
            // Taken anew for each volley, so the pattern follows the player, while all bullets of
            // one volley share the same aim.
            float aim = boss.DirToPlayer.Angle;
            for (int bullet = 0; bullet < Math.Max(1, pattern.Count); bullet++)
            {
                var direction = Vector2.FromAngle(AngleOf(pattern, volley, bullet, aim));
                float speed = pattern.Speed * pace * SpeedFactor(pattern.Kind, bullet);
                // Only the first bullet of a volley asks for a light, so a dense ring does not
                // bring one for each bullet.
                boss.Fire(
                    boss.Center, direction, speed, pattern.ProjectileKey, pattern.Color, pattern.Damage * raw,
                    lifetime: pattern.Lifetime, scale: pattern.Scale, light: bullet == 0);
            }

            yield return Wait.Seconds(pattern.VolleyInterval);
        }
    }

    /// <summary>
    /// The direction of one bullet in degrees. The aim counts for every kind but the full circles.
    /// </summary>
    private static float AngleOf(BulletPatternDef pattern, int volley, int bullet, float aim)
    {
        // The same lower bound as in Emit's loop, which also keeps the divisions below from
        // dividing by zero.
        int count = Math.Max(1, pattern.Count);
        float spread = pattern.SpreadDeg;
        switch (pattern.Kind)
        {
            case PatternKind.Radial or PatternKind.Spiral or PatternKind.Ring:
                // Spaces the bullets evenly around the circle and turns each volley further. With
                // 8 bullets and 10 degrees per volley, bullet 1 of volley 2 flies at 45 + 20 = 65
                // degrees.
                return bullet * 360f / count + volley * pattern.RotationPerVolley;

            case PatternKind.RandomSpray:
                // The spread is the full width, so 30 means up to 15 degrees to either side.
                // Without a spread the bullets go in all directions.
                return aim + SharedRandom.Range(-0.5f, 0.5f) * (spread > 0f ? spread : 360f);

            case PatternKind.Spread or PatternKind.Wave:
                // A wave is a fan that sways by up to 0.15 of its spread: with 60 degrees that is
                // 9 to either side. It starts at 0 in volley 0 and reaches about 8.8 in volley 2.
                float swing = pattern.Kind == PatternKind.Wave ? 0.15f * spread * MathF.Sin(0.9f * volley) : 0f;
                return aim + swing + CombatSystems.CombatUtil.FanAngle(bullet, count, spread);

            case PatternKind.Line:
                // All bullets take the same way; SpeedFactor draws them apart into a line.
                return aim;

            default:
                // Centred on the aim, with at least 4 degrees between neighbours. Five bullets
                // with a spread of 40 stand 8 apart, at -16, -8, 0, 8 and 16; an even number
                // leaves the aim itself free.
                return aim + (bullet - (count - 1) / 2f) * MathF.Max(4f, spread / count);
        }
    }

    /// <summary>
    /// In a line each bullet is 0.15 faster than the one before, so bullet 3 flies at 1.45 times
    /// the speed. A spray draws a new factor for each bullet, which breaks up its front.
    /// </summary>
    private static float SpeedFactor(PatternKind kind, int bullet) => kind switch
    {
        PatternKind.Line        => 1f + 0.15f * bullet,
        PatternKind.RandomSpray => SharedRandom.Range(0.75f, 1.2f),
        _                       => 1f,
    };
}
