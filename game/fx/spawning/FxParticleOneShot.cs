/*
 * Replays a pooled object made of one or more particle systems. OnCreated gathers the systems and
 * remembers their colours, which must happen before Play paints and restarts them. OnTick then
 * stops the loops in time and despawns the object once nothing lives, while OnLateTick keeps it
 * beside its body.
 */
using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>Plays a template of particles once, in its own colours or tinted, and goes back to the pool with the last of them.</summary>
internal sealed class FxParticleOneShot : Component
{
    private const float MostSeconds = 8f;
    /// <summary>
    /// Nothing is despawned before this age, so a system that has not yet emitted is not taken for
    /// a finished one.
    /// </summary>
    private const float LeastSeconds = 0.05f;
    private const float ShortestLoop = 0.25f;
    private const float LongestLoop = 4f;

    private readonly List<ParticleSystem> m_Systems = [];
    /// <summary>
    /// Shares its index with m_Systems. Destroyed systems are skipped and never removed, or the
    /// colours would slip to the wrong system.
    /// </summary>
    private readonly List<(Between<Color> Color, Color[] Gradient)> m_OwnColors = [];
    private Leash m_Leash;
    private float m_Age;
    private float m_StopAt;

    public bool HasSystems => m_Systems.Count > 0;

    public void Play(in FxRequest request)
    {
        m_Age = 0f;
        m_StopAt = ShortestLoop;
        m_Leash = new Leash(request.Follow, request.Position);
        float scale = request.Scale > 0f ? Maths.Clamp(request.Scale, FxSpriteOneShot.LeastScale, FxSpriteOneShot.MostScale) : 1f;
        Transform.LocalScale = Vector2.One * scale;

        for (int index = 0; index < m_Systems.Count; index++)
        {
            var system = m_Systems[index];
            if (!system.Exists())
                continue;

            // The longest loop decides for all: loops of 1 and 6 seconds stop at 4, the upper
            // limit. Systems that don't loop have no say.
            if (system.Loops)
                m_StopAt = MathF.Max(m_StopAt, Maths.Clamp(system.Duration, ShortestLoop, LongestLoop));
            Paint(system, m_OwnColors[index], request.Tint);
            // Particles left from the previous use would otherwise show up in this one.
            system.Clear();
            system.Play();
        }
    }

    protected override void OnCreated()
    {
        SceneObject.GetAllInChildren(m_Systems, includeInactive: true);
        foreach (var system in m_Systems)
        {
            // The gradient is copied because Paint empties the system's own list.
            m_OwnColors.Add((system.StartColor, [.. system.StartGradient]));
            system.PlaysWhenEnabled = false;
            if (system.SortingLayer == DrawLayers.Default)
                system.SortingLayer = DrawLayers.FX;
        }
    }

    protected override void OnTick(float deltaTime)
    {
        m_Age += deltaTime;
        if (m_Age >= m_StopAt)
            StopEmitting(loopsOnly: true);
        // After 8 seconds the object goes back even if particles still live.
        if (m_Age >= LeastSeconds && (m_Age >= MostSeconds || !IsAlive()))
            Pool.Despawn(SceneObject);
    }

    protected override void OnLateTick(float deltaTime)
    {
        // True just once, when the body is gone. Every system then stops, looping or not, and
        // OnTick still does the despawning.
        bool hasLostBody = m_Leash.Pull(Transform);
        if (hasLostBody)
            StopEmitting(loopsOnly: false);
    }

    /// <summary>
    /// Starts from the remembered colours, not the current ones, so tints of earlier uses don't add
    /// up.
    /// </summary>
    private static void Paint(ParticleSystem system, (Between<Color> Color, Color[] Gradient) own, Color? tint)
    {
        system.StartGradient.Clear();
        if (tint is { } color)
        {
            // A gradient gives way to the plain tint; otherwise both ends of the colour range are
            // multiplied by it.
            system.StartColor = own.Gradient.Length > 0 ? color : new Between<Color>(own.Color.From * color, own.Color.To * color);
            return;
        }

        system.StartColor = own.Color;
        system.StartGradient.AddRange(own.Gradient);
    }

    private bool IsAlive()
    {
        foreach (var system in m_Systems)
        {
            if (system.Exists() && system.IsAlive())
                return true;
        }

        return false;
    }

    private void StopEmitting(bool loopsOnly)
    {
        foreach (var system in m_Systems)
        {
            if (system.Exists() && (system.Loops || !loopsOnly))
                system.Stop();
        }
    }
}
