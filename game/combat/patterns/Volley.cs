/*
 * Lays out the shots of one volley by the pattern's kind. `Fire` works out the angles and picks a
 * helper, and the helpers all end in `Shoot`, which sends a changed copy of the shared shot to the
 * service. `aim` is taken anew for each volley, while `start` and `gap` stay the same for the
 * whole run. The caller sees to it that `count` is at least 1, which the divisions by it rely on.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

/// <summary>The shots of one volley and the ways to lay them out. Angles are in degrees.</summary>
internal readonly struct Volley(ProjectileService service, ProjectileSpec shot, int count, float aim)
{
    private const float WidestUnasked = 120f;
    private const float UsualSpiralTurn = 12f;
    private const float UsualWaveTurn = 25f;
    private const float UsualSway = 30f;
    private const float GapInLine = 0.45f;

    /// <param name="number">Counts the volleys of the pattern from 0.</param>
    /// <param name="start">Where the pattern aimed when it began.</param>
    /// <param name="gap">The middle of the gap that a ring leaves open, for the hero to slip through.</param>
    public void Fire(BulletPatternDef pattern, int number, float start, float gap)
    {
        float spread = pattern.SpreadDeg;
        float turn = pattern.RotationPerVolley;
        switch (pattern.Kind)
        {
            // Without a width to fan over, the shots follow each other along the aim.
            case PatternKind.Aimed when spread <= 0f || count < 2:
                FireStream();
                break;

            case PatternKind.Aimed:
                FireFan(aim, spread);
                break;

            case PatternKind.Spread:
                // Without a given spread the fan widens by 15 degrees per further shot: 5 shots
                // span 60 degrees, 9 or more span 120.
                FireFan(aim, Or(spread, MathF.Min(WidestUnasked, 15f * (count - 1))));
                break;

            case PatternKind.Radial:
                // Follows the aim from volley to volley, whereas the spiral turns from the fixed
                // start.
                FireCircle(aim + turn * number);
                break;

            case PatternKind.Spiral:
                FireCircle(start + (turn != 0f ? turn : UsualSpiralTurn) * number);
                break;

            case PatternKind.Burst:
                Scatter(Or(spread, 10f), slowest: 0.9f, fastest: 1.1f);
                break;

            case PatternKind.RandomSpray:
                Scatter(Or(spread, 360f), slowest: 0.7f, fastest: 1.15f);
                break;

            case PatternKind.Wave:
                // The sine of the phase swings the whole fan about the aim, by half the spread to
                // either side. The fan itself is 8 degrees wide per further shot, so 4 shots span
                // 24.
                float phase = (turn != 0f ? turn : UsualWaveTurn) * number;
                FireFan(aim + Or(spread / 2f, UsualSway) * Vector2.FromAngle(phase).Y, 8f * (count - 1));
                break;

            case PatternKind.Ring:
                // Odd volleys are turned by half a step, 15 degrees for 12 shots, so they fill the
                // spaces of the even ones. The spread here is the width of the gap.
                FireRing(turn * number + (number % 2 == 1 ? 180f / count : 0f), gap, spread);
                break;

            case PatternKind.Line:
                FireLine();
                break;
        }
    }

    private static float Or(float given, float usual) => given > 0f ? given : usual;

    /// <summary>
    /// An offset origin is sent through `Muzzles.Of` again, because the shift could put it inside a
    /// wall.
    /// </summary>
    private void Shoot(float angle, float pace = 1f, Vector2 offset = default) => service.Fire(shot with
    {
        Origin = offset == Vector2.Zero ? shot.Origin : Muzzles.Of(shot.Damage.Source, shot.Origin + offset, shot.Damage.SourceTeam),
        Direction = Vector2.FromAngle(angle),
        Speed = shot.Speed * pace,
    });

    /// <summary>One behind the other: each shot is a little slower than the last.</summary>
    private void FireStream()
    {
        // Paces run 1, 0.9, 0.8 and so on; from the seventh shot on they stay at 0.4.
        for (int i = 0; i < count; i++)
            Shoot(aim, pace: MathF.Max(0.4f, 1f - 0.1f * i));
    }

    private void FireFan(float middle, float width)
    {
        for (int i = 0; i < count; i++)
            Shoot(middle + CombatUtil.FanAngle(i, count, width));
    }

    private void FireCircle(float from)
    {
        // Dividing by `count`, not by `count - 1`, keeps the last shot off the first.
        for (int i = 0; i < count; i++)
            Shoot(from + 360f * i / count);
    }

    private void Scatter(float width, float slowest, float fastest)
    {
        for (int i = 0; i < count; i++)
            Shoot(aim + width * (SharedRandom.Value - 0.5f), pace: SharedRandom.Range(slowest, fastest));
    }

    private void FireRing(float from, float gap, float gapWidth)
    {
        for (int i = 0; i < count; i++)
        {
            float angle = from + 360f * i / count;
            // `DeltaAngle` lets the gap reach across 0 degrees. With 12 shots from 0, a gap at 90
            // and a width of 60, just the shot at 90 is left out, as those at 60 and 120 lie on
            // the edge.
            if (gapWidth <= 0f || MathF.Abs(Maths.DeltaAngle(angle, gap)) >= gapWidth / 2f)
                Shoot(angle, offset: Vector2.FromAngle(angle) * (0.5f * shot.Scale + 0.4f));
        }
    }

    private void FireLine()
    {
        var aside = Vector2.FromAngle(aim).Perpendicular;
        // Centred on the origin: 4 shots stand at -0.675, -0.225, 0.225 and 0.675.
        for (int i = 0; i < count; i++)
            Shoot(aim, offset: aside * (GapInLine * (i - (count - 1) / 2f)));
    }
}
