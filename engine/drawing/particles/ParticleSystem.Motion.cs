/*
 * Advances the particles by a span of time, cut into equal short steps. Each step ages,
 * accelerates and moves the living ones, then emits new ones, which therefore first move in the
 * following step. Bounds are measured once, after the last step. Living is fetched anew in each
 * stage, since its span does not follow a list whose count changes.
 */
using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

public sealed partial class ParticleSystem
{
    private const float EarthGravity = 9.81f;
    private const float DampingsPerSecond = 30f;

    // Longer spans are cut into steps, so that a prewarmed system holds particles of every age.
    private const float MaxStepSeconds = 1f / 20;

    /// <summary>
    /// Grows with each simulated step and is not reset by a new cycle, so the noise scrolls on
    /// without a jump.
    /// </summary>
    private double m_Seconds;
    private float m_EmittingSeconds;
    /// <summary>
    /// The fraction of a particle left over from earlier steps.
    /// </summary>
    private float m_OwedParticles;

    private static float Pick(Between<float> range) => SharedRandom.Range(range.From, range.To);

    private static Color Pick(Between<Color> range) => Color.Lerp(range.From, range.To, SharedRandom.Value);

    private void Simulate(float seconds)
    {
        // A span of 0.12 s gives 2.4, so three steps of 0.04 s. The caller passes only spans above
        // 0, so there is at least one.
        int steps = Maths.CeilToInt(seconds / MaxStepSeconds);
        for (int i = 0; i < steps; i++)
        {
            float step = seconds / steps;
            m_Seconds += step;
            Age(step);
            Accelerate(step);
            Move(step);
            if (m_IsEmitting)
                EmitDue(step);
        }

        MeasureParticles();
    }

    /// <summary>Keeps the order, so that overlapping particles never change places in the picture.</summary>
    private void Age(float step)
    {
        var particles = Living;
        int survivors = 0;
        foreach (ref var particle in particles)
        {
            particle.Age += step;
            // Survivors close up in place: the write index never passes the one being read, so
            // nothing unread is overwritten.
            if (particle.Age < particle.Life)
                particles[survivors++] = particle;
        }

        CollectionsMarshal.SetCount(m_Particles, survivors);
    }

    private void Accelerate(float step)
    {
        var fall = Vector2.Down * (Gravity * EarthGravity * step);
        // The power makes the loss independent of step length: damping 0.1 keeps 0.9 over a
        // thirtieth of a second, whether in one step or two.
        float kept = MathF.Pow(1f - Maths.Clamp01(Damping), DampingsPerSecond * step);
        foreach (ref var particle in Living)
            particle.Velocity = (particle.Velocity + fall) * kept;

        if (!FeelsFields)
            return;

        foreach (var field in m_Fields)
        {
            if (field.IsLive)
                field.ActOn(Living, FieldStrength, step);
        }
    }

    private void Move(float step)
    {
        var noise = Noise;
        foreach (ref var particle in Living)
        {
            var breeze = noise.Strength == 0f ? Vector2.Zero : noise.At(particle.Position, m_Seconds);
            particle.Position += (particle.Velocity + particle.Drift + breeze) * step;
        }
    }

    private void EmitDue(float step)
    {
        // The last step is cut to what remains of the cycle: at 4.98 s of 5, a step of 0.05 s
        // emits for only 0.02 s.
        if (!Loops && m_EmittingSeconds + step >= Duration)
            (step, m_IsEmitting) = (Duration - m_EmittingSeconds, false);

        m_EmittingSeconds += step;
        m_OwedParticles += MathF.Max(0f, Rate * step);
        // At 50 a second, a step of 0.05 s owes 2.5: two are born and 0.5 is carried over. Whole
        // particles that find no room are forgotten, so a full system does not burst once places
        // fall free.
        int due = (int)MathF.Min(m_OwedParticles, MaxParticles - m_Particles.Count);
        m_OwedParticles %= 1f;
        for (int i = 0; i < due; i++)
            EmitFromShape();
    }

    private void EmitFromShape()
    {
        ref readonly var world = ref Transform.WorldMatrix;
        var (point, direction) = Shape.Pick();
        // A size has no direction, so under uneven scale it follows the longer axis.
        float size = Pick(StartSize) * MathF.Max(world.AxisX.Length, world.AxisY.Length);
        TryAdd(world.Point(point), world.Direction(direction) * Pick(StartSpeed), size, Pick(StartLife), Pick(StartColor));
    }

    private bool TryAdd(Vector2 position, Vector2 velocity, float size, float life, Color color)
    {
        // Both Emit and the emitter pass through here. Refusing a life of 0 keeps the division of
        // age by life valid everywhere else.
        if (m_Particles.Count >= MaxParticles || life <= 0f)
            return false;

        // All the room at once: a list that grew by itself would allocate now and then for many seconds.
        m_Particles.EnsureCapacity(MaxParticles);
        var (from, to) = Drift;
        var drift = new Vector2(SharedRandom.Range(from.X, to.X), SharedRandom.Range(from.Y, to.Y));
        m_Particles.Add(new Particle { Position = position, Velocity = velocity, Drift = drift, Size = size, Color = color, Life = life });
        return true;
    }

    private void MeasureParticles()
    {
        // Old bounds may stay when nothing lives, because Bounds ignores them then.
        if (Living is not [var first, ..])
            return;

        var (min, max, reach) = (first.Position, first.Position, 0f);
        foreach (ref var particle in Living)
        {
            (min, max) = (Vector2.Min(min, particle.Position), Vector2.Max(max, particle.Position));
            reach = MathF.Max(reach, ReachOf(particle));
        }

        // Reach is a full side, so half falls on either end: centres at x 0 and 4 with reach 1
        // give -0.5 to 4.5.
        Reshape(ref m_ParticleBounds, new Bounds((min + max) / 2f, max - min + Vector2.One * reach));
    }
}
