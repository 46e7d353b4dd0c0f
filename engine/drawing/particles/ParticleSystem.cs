using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>Emits, moves and draws particles on game time. It is made stopped, sorts as one thing, and rests while off.</summary>
[TemplateSettings]
[TickOrder(LateTick = int.MaxValue)]
public sealed partial class ParticleSystem : Renderer
{
    private const float OffScreenUnits = 2f;

    private readonly List<Particle> m_Particles = [];
    private bool m_IsEmitting;
    private bool m_OwesPrewarm;
    private float m_MissedSeconds;
    private Bounds m_ParticleBounds;

    public ReadOnlySpan<Particle> Particles => CollectionsMarshal.AsSpan(Read(m_Particles));

    /// <summary>Around the emitter and all particles.</summary>
    public override Bounds Bounds
    {
        get
        {
            var emitter = Transform.WorldMatrix.Enclose(Shape.Bounds);
            return m_Particles.Count == 0 ? emitter : emitter.Union(m_ParticleBounds);
        }
    }

    private Span<Particle> Living => CollectionsMarshal.AsSpan(m_Particles);

    /// <summary>Starts a cycle, unless it is emitting already.</summary>
    public void Play(bool withChildren = false) => Tell(withChildren, static system => system.StartEmitting());

    /// <summary>Stops emitting; the living particles finish.</summary>
    public void Stop(bool withChildren = false) => Tell(withChildren, static system => system.m_IsEmitting = system.m_OwesPrewarm = false);

    public void Clear(bool withChildren = false) => Tell(withChildren, static system => system.m_Particles.Clear());

    /// <summary>From <see cref="Play"/> until it is stopped or its only cycle is over.</summary>
    public bool IsPlaying(bool withChildren = false) => Ask(withChildren, static system => system.m_IsEmitting);

    /// <summary>Whether it has particles or is still to emit some.</summary>
    public bool IsAlive(bool withChildren = false) =>
        Ask(withChildren, static system => system.m_Particles.Count > 0 || system is { m_IsEmitting: true, Rate: > 0f });

    /// <summary>Adds one particle, playing or not. The values hold in the world, whatever the object's place and scale.</summary>
    public void Emit(Vector2 position, Vector2 velocity, float size, float life, Color32 color)
    {
        if (!CanWrite || !TryAdd(position, velocity, size, life, color))
            return;

        var spot = new Bounds(position, Vector2.One * ReachOf(Living[^1]));
        Reshape(ref m_ParticleBounds, m_Particles.Count == 1 ? spot : m_ParticleBounds.Union(spot));
    }

    protected override void OnEnabled()
    {
        if (PlaysWhenEnabled)
            StartEmitting();
    }

    // Last in the frame, when emitters, fields and the camera have found their places.
    protected override void OnLateTick(float deltaTime)
    {
        if (!m_IsEmitting && m_Particles.Count == 0)
        {
            m_MissedSeconds = 0f;
            return;
        }

        float seconds = deltaTime * SimulationSpeed;
        if (!RunsOffScreen && IsOffScreen())
        {
            m_MissedSeconds += seconds;
            return;
        }

        seconds += m_OwesPrewarm ? Duration : MathF.Min(m_MissedSeconds, Duration);
        (m_MissedSeconds, m_OwesPrewarm) = (0f, false);
        if (seconds > 0f)
            Simulate(seconds);
    }

    private static void TellAll(SceneObject root, Action<ParticleSystem> order) => AnyBelow(root, order, static (system, order) =>
    {
        order(system);
        return false;
    });

    private static bool AnyBelow<TState>(SceneObject root, TState state, Func<ParticleSystem, TState, bool> holds)
    {
        foreach (var component in root.Components)
        {
            if (component is ParticleSystem system && holds(system, state))
                return true;
        }

        foreach (var child in root.Children)
        {
            if (AnyBelow(child, state, holds))
                return true;
        }

        return false;
    }

    private void Tell(bool withChildren, Action<ParticleSystem> order)
    {
        if (!CanWrite)
            return;

        if (withChildren)
            TellAll(Owner, order);
        else
            order(this);
    }

    private bool Ask(bool withChildren, Func<ParticleSystem, bool> question) =>
        withChildren ? AnyBelow(SceneObject, question, static (system, question) => question(system)) : question(Read(this));

    private void StartEmitting()
    {
        if (m_IsEmitting)
            return;

        m_IsEmitting = true;
        m_OwesPrewarm = Prewarms && Loops && m_Particles.Count == 0;
        m_EmittingSeconds = m_OwedParticles = 0f;
    }

    /// <summary>Without any camera nothing counts as off screen.</summary>
    private bool IsOffScreen()
    {
        var (bounds, anyCamera) = (Bounds, false);
        foreach (var camera in Camera.All)
        {
            if (!camera.IsLive)
                continue;

            anyCamera = true;
            var near = camera.View.Grown(OffScreenUnits);
            if (bounds.Intersects(new Bounds(near.Center, near.Size)))
                return false;
        }

        return anyCamera;
    }
}
