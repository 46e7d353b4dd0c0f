namespace Veyldrift.FX;

/// <summary>Particle systems made in code. What is not set here is the engine's own setting of the same name.</summary>
public static class ParticleKit
{
    private const int MostBlinks = 3;
    private const float AlphaBetweenBlinks = 0.25f;

    /// <summary>A system on a new child object, stopped, that loops and emits nothing until it is given a rate.</summary>
    public static ParticleSystem Create(string name, SceneObject parent, Material material, SortingLayer layer, int order)
    {
        var system = new SceneObject(name, parent).Add<ParticleSystem>();
        system.Material = material;
        system.SortingLayer = layer;
        system.SortingOrder = order;
        return system;
    }

    /// <param name="system">What fades.</param>
    /// <param name="fadeIn">The share of a particle's life in which it appears.</param>
    /// <param name="fadeOut">The share in which it goes.</param>
    /// <param name="peakAlpha">The factor on its alpha in between.</param>
    public static void FadeInOut(ParticleSystem system, float fadeIn, float fadeOut, float peakAlpha) => SetAlpha(
        system,
        new AlphaKey(0f, 0f),
        new AlphaKey(Maths.Clamp(fadeIn, 0.01f, 0.49f), peakAlpha),
        new AlphaKey(Maths.Clamp(1f - fadeOut, 0.51f, 0.99f), peakAlpha),
        new AlphaKey(1f, 0f));

    /// <summary>Lights up one to three times in a particle's life.</summary>
    public static void Twinkle(ParticleSystem system, int blinks)
    {
        int steps = 2 * Maths.Clamp(blinks, 1, MostBlinks);
        var keys = new AlphaKey[steps + 1];
        for (int step = 1; step < steps; step++)
            keys[step] = new AlphaKey(step / (float)steps, step % 2 == 1 ? 1f : AlphaBetweenBlinks);
        keys[steps] = new AlphaKey(1f, 0f);
        SetAlpha(system, keys);
    }

    private static void SetAlpha(ParticleSystem system, params ReadOnlySpan<AlphaKey> keys)
    {
        system.AlphaOverLife.Clear();
        system.AlphaOverLife.AddRange(keys);
    }
}
