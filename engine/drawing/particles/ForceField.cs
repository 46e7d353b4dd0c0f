namespace Veyldrift.Engine;

/// <summary>Pulls, pushes and slows the particles of the systems that list it: fully at its object, not at all at its range.</summary>
[TemplateSettings]
public sealed class ForceField : Component
{
    /// <summary>Units a second squared for a <see cref="Gravity"/> of 1.</summary>
    public const float GravityUnit = 30f;

    public float Range { get => Read(field); set => field = CanWrite ? value : field; } = 1f;

    /// <summary>Toward the middle; negative drives particles away.</summary>
    public float Gravity { get => Read(field); set => field = CanWrite ? value : field; }

    /// <summary>The rate at which particles lose their own velocity, per second.</summary>
    public float Drag { get => Read(field); set => field = CanWrite ? value : field; }

    internal void ActOn(Span<Particle> particles, float strength, float step)
    {
        var center = Transform.Position;
        float range = Range, pull = GravityUnit * Gravity * strength * step, drag = Drag * step;
        foreach (ref var particle in particles)
        {
            var toCenter = center - particle.Position;
            float distance = toCenter.Length;
            if (distance >= range)
                continue;

            float share = 1f - distance / range;
            particle.Velocity = (particle.Velocity + toCenter.Normalized * (pull * share)) * MathF.Exp(-drag * share);
        }
    }
}
