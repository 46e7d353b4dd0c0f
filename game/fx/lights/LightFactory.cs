/*
 * Creates point lights and sets their radii, with floors that keep the starting intensity from
 * being negative and the outer radius at 0.05 or more.
 */
namespace Veyldrift.FX;

/// <summary>The point lights of all effects.</summary>
internal static class LightFactory
{
    private const float Falloff = 0.65f;
    private const float SmallestRadius = 0.05f;

    public static Light CreatePoint(string name, SceneObject parent, Color color, float intensity, float radius)
    {
        var light = new SceneObject(name, parent).Add<Light>();
        light.Color = color;
        light.Falloff = Falloff;
        light.Intensity = MathF.Max(0f, intensity);
        SetRadius(light, radius);
        return light;
    }

    public static void SetRadius(Light light, float radius)
    {
        light.OuterRadius = MathF.Max(radius, SmallestRadius);
        // The inner radius must not exceed the outer: shrinking a light to 0.5 when its inner
        // radius is 1 resets the inner one to 0.
        if (light.InnerRadius > light.OuterRadius)
            light.InnerRadius = 0f;
    }
}
