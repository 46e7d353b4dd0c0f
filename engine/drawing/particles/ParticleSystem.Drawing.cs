/*
 * Turns the living particles into quads on the draw list's brush. Size and alpha follow from the
 * share of life that is over, which stays below 1 because ageing drops a particle once its age
 * reaches its life. Draw and ReachOf both go through SizeOf and StreakOf, so a change to either
 * alters the measured bounds along with the picture.
 */
namespace Veyldrift.Engine;

public sealed partial class ParticleSystem
{
    private const float MaxShareOfViewHeight = 0.5f;

    private static readonly Rect s_UnitSquare = new(-Vector2.Half, Vector2.One);

    internal override void Draw(DrawList list)
    {
        var brush = list.Brush;
        if (m_Particles.Count == 0 || !brush.Begin(this) || !(Sprite is null ? brush.SetMaterialPicture() : brush.SetPicture(Sprite)))
            return;

        var (stretch, pixel, maxSize) = (Stretch, 1f / list.PixelsPerUnit, MaxShareOfViewHeight * list.View.Height);
        foreach (ref var particle in Living)
        {
            var color = particle.Color;
            color.A *= AlphaAt(particle.Age / particle.Life);
            if (color.A <= 0f)
                continue;

            // A whole number of screen pixels: a mote would else be now wider and now narrower as it drifts.
            float size = MathF.Max(1f, MathF.Round(MathF.Min(SizeOf(particle), maxSize) / pixel)) * pixel;
            var (heading, length) = stretch is { } streak ? StreakOf(particle, size, streak) : (Vector2.Right, size);
            brush.Add(new Matrix2D(heading * length, heading.Perpendicular * size, particle.Position), s_UnitSquare, color);
        }
    }

    /// <summary>
    /// A particle at rest has no heading, so it takes the world's right; a zero axis would flatten
    /// its quad to nothing. With size 0.5, scales of 2 for length and 0.1 for velocity, and speed
    /// 10, the streak is 1 + 1 = 2 units long.
    /// </summary>
    private static (Vector2 Heading, float Length) StreakOf(in Particle particle, float size, ParticleStretch stretch)
    {
        var velocity = particle.Velocity + particle.Drift;
        var heading = velocity.Normalized;
        return (heading == Vector2.Zero ? Vector2.Right : heading, size * stretch.LengthScale + velocity.Length * stretch.VelocityScale);
    }

    private float SizeOf(in Particle particle) =>
        particle.Size * Maths.Lerp(SizeOverLife.Start, SizeOverLife.End, particle.Age / particle.Life);

    /// <summary>The side of an upright square that holds the particle as it is drawn.</summary>
    private float ReachOf(in Particle particle)
    {
        float size = SizeOf(particle);
        return Stretch is { } stretch ? size + StreakOf(particle, size, stretch).Length : size;
    }

    /// <summary>
    /// Finds the first key at or past the share and blends from the key before it. With keys (0,
    /// 0), (0.2, 1) and (1, 0), a share of 0.6 lies halfway between the last two and gives 0.5.
    /// Past the last key its alpha holds.
    /// </summary>
    private float AlphaAt(float lifeShare)
    {
        if (m_AlphaKeys is not [var before, ..])
            return 1f;

        foreach (var key in m_AlphaKeys)
        {
            if (key.LifeShare >= lifeShare)
                return Maths.Lerp(before.Alpha, key.Alpha, Maths.InverseLerp(before.LifeShare, key.LifeShare, lifeShare));
            before = key;
        }

        return before.Alpha;
    }
}
