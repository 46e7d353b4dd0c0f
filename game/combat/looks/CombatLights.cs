namespace Veyldrift.CombatSystems;

/// <summary>The small lights of shots, beams and charged weapons.</summary>
public static class CombatLights
{
    private const float Falloff = 0.7f;
    private const float SmallestRadius = 0.05f;

    /// <summary>The light is dark and switched off until it is configured and enabled.</summary>
    public static Light? CreatePoint(SceneObject? parent, string name)
    {
        if (!parent.Exists())
            return null;

        var light = new SceneObject(name, parent).Add<Light>();
        light.Falloff = Falloff;
        light.Intensity = 0f;
        light.Enabled = false;
        return light;
    }

    public static void Configure(Light? light, Color color, float intensity, float outerRadius)
    {
        if (!light.Exists())
            return;

        SetColor(light, color);
        light.Intensity = MathF.Max(0f, intensity);
        light.OuterRadius = MathF.Max(SmallestRadius, outerRadius);
        if (light.InnerRadius > light.OuterRadius)
            light.InnerRadius = 0f;
    }

    public static void SetColor(Light? light, Color color)
    {
        if (light.Exists())
            light.Color = color.WithAlpha(1f);
    }
}
