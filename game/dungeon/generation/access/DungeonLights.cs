namespace Veyldrift.Dungeon;

/// <summary>The lights of torches and other fixtures: pooled ones from the effects service, else plain ones of their own.</summary>
public static class DungeonLights
{
    private const float SmallestRadius = 0.5f;
    private const float CoreShare = 0.15f;
    private const float Falloff = 0.65f;
    private const float RadiusShareInTheDark = 0.7f;

    /// <summary>Where the pooled lights of the current level are noted, so that it can <see cref="Release"/> them.</summary>
    public static List<SceneObject>? Sink { get; set; }

    public static SceneObject? Attach(SceneObject? parent, Color color, float intensity, float radius, bool flicker)
    {
        if (!parent.Exists())
            return null;

        SceneObject? pooled = null;
        DRefs.Try(() => pooled = DRefs.Fx?.AttachLight(parent, color, intensity, radius, flicker), "fx.AttachLight");
        if (!pooled.Exists())
            return CreateLocal(parent, color, intensity, radius, flicker);

        Sink?.Add(pooled);
        return pooled;
    }

    /// <summary>A light that lives and dies with its parent.</summary>
    public static SceneObject CreateLocal(SceneObject parent, Color color, float intensity, float radius, bool flicker)
    {
        var holder = new SceneObject("Light", parent);
        var light = holder.Add<Light>();
        light.Color = color;
        light.Intensity = intensity;
        light.OuterRadius = MathF.Max(radius, SmallestRadius);
        light.InnerRadius = MathF.Max(radius * CoreShare, 0f);
        light.Falloff = Falloff;
        if (flicker)
            holder.Add<LocalLightFlicker>().Init(light, intensity, radius);
        return holder;
    }

    /// <summary>Keep the result: a light that cannot fade where it is gets replaced by another.</summary>
    public static SceneObject? Dim(SceneObject? light, float factor)
    {
        if (!light.Exists())
            return null;

        var flicker = light.Get<LocalLightFlicker>();
        if (flicker.Exists())
        {
            flicker.Scale = factor;
            return light;
        }

        var (source, parent) = (Find(light), light.Parent);
        if (!source.Exists() || !parent.Exists())
            return light;

        var (color, intensity) = (source.Color, source.Intensity * factor);
        float radius = MathF.Max(SmallestRadius, source.OuterRadius * Maths.Lerp(RadiusShareInTheDark, 1f, factor));
        Sink?.Remove(light);
        DRefs.Try(light, Pool.Despawn, "lights.dim");
        return Attach(parent, color, intensity, radius, flicker: true);
    }

    public static Light? Find(SceneObject? light) => light.Exists() ? light.GetInChildren<Light>(includeInactive: true) : null;

    /// <summary>Hands a level's lights back to the pool and empties their list.</summary>
    public static void Release(List<SceneObject>? lights)
    {
        if (lights is null)
            return;

        foreach (var light in lights.Where(light => light.Exists()))
            DRefs.Try(light, Pool.Despawn, "lights.release");
        lights.Clear();
        if (Sink == lights)
            Sink = null;
    }

    internal static void ResetStatics() => Sink = null;
}
