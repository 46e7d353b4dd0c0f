/*
 * Draws the three small pictures of the spark field in code, pixel by pixel, instead of loading
 * them. Each property draws its picture on first use and keeps it in a static field, so all spark
 * fields share it, and draws it anew if the kept sprite no longer exists. ResetStatics forgets all
 * three.
 */
namespace Veyldrift.UI;

public sealed partial class CoreSparkField
{
    private static Sprite? s_Ember;
    private static Sprite? s_Tail;
    private static Sprite? s_Dot;

    /// <summary>A white-yellow core in an orange halo.</summary>
    private static Sprite EmberSprite => s_Ember.Exists() ? s_Ember : s_Ember = Draw("ui_ember", 24, 24, static (point, _) =>
    {
        float core = 1f - SmoothBetween(0.12f, 0.30f, point.Length);
        // Reaches 0 at distance 1, which leaves the corners of the square transparent.
        float halo = 0.55f * MathF.Pow(Maths.Clamp01(1f - point.Length), 2.4f);
        return new Color(1f, 0.52f + 0.45f * core, 0.16f + 0.7f * core, MathF.Max(core, halo));
    });

    /// <summary>Brightest at the top, where the ember is.</summary>
    private static Sprite TailSprite => s_Tail.Exists() ? s_Tail : s_Tail = Draw("ui_ember_tail", 8, 32, static (point, height) =>
    {
        float alpha = MathF.Pow(height, 1.6f) * (0.6f + 0.4f * height) * MathF.Pow(Maths.Clamp01(1f - MathF.Abs(point.X)), 1.6f);
        return new Color(1f, 0.42f + 0.44f * height, 0.12f + 0.5f * height, alpha);
    });

    /// <summary>
    /// White, so that the image's colour alone decides how the ash looks.
    /// </summary>
    private static Sprite DotSprite => s_Dot.Exists() ? s_Dot : s_Dot = Draw("ui_spark_dot", 8, 8, static (point, _) =>
        Color.White.WithAlpha(MathF.Pow(Maths.Clamp01(1f - point.Length), 2f)));

    internal static void ResetStatics()
    {
        s_Ember = null;
        s_Tail = null;
        s_Dot = null;
    }

    /// <param name="colorAt">Takes the point, from -1 to 1 on both axes, and the height, from 0 to 1.</param>
    private static Sprite Draw(string name, int width, int height, Func<Vector2, float, Color> colorAt)
    {
        var texture = new Texture(width, height, name) { Filter = TextureFilter.Bilinear };
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
            {
                // The half takes the middle of the pixel and keeps the picture symmetric: at width
                // 8, the first and last pixels lie at -0.875 and 0.875.
                var share = new Vector2((x + 0.5f) / width, (y + 0.5f) / height);
                texture.SetPixel(x, y, colorAt(share * 2f - Vector2.One, share.Y));
            }
        }

        return new Sprite(texture) { Name = name };
    }

    /// <summary>
    /// The bounds must differ, since their distance is the divisor.
    /// </summary>
    private static float SmoothBetween(float from, float to, float value) => Maths.SmoothStep((value - from) / (to - from));
}
