namespace Veyldrift.Engine;

/// <summary>The world is lit and blended in the squares of display values; "light_space.glsl" says the same to the programs.</summary>
internal static class LightSpace
{
    public static Color ToLight(Color color) => new(ToLight(color.R), ToLight(color.G), ToLight(color.B), color.A);

    private static float ToLight(float value) => value * Maths.Clamp01(value);
}
