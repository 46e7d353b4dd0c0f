using System.Globalization;
using System.Runtime.CompilerServices;

namespace Veyldrift.Gfx;

/// <summary>The empty pixel rows under a sprite's feet, so that it can be set down with its feet on the ground, not with its box.</summary>
public static class SpriteFeet
{
    /// <summary>A text with one line for each sprite that has a gap: its <see cref="Key"/>, a tab, the number of rows.</summary>
    public const string ResourceName = "Gfx/sprite_feet";

    private static readonly ConditionalWeakTable<Sprite, StrongBox<int>> s_Known = [];

    private static Dictionary<string, int>? s_Gap;

    public static string Key(Sprite sprite) => $"{(sprite.Texture.Exists() ? sprite.Texture.Name : "")}|{sprite.Name}";

    /// <summary>Bosses ask at every change of their clip, and so each sprite's key is made only once.</summary>
    public static int GapPixels(Sprite? sprite) => sprite.Exists() ? s_Known.GetValue(sprite, static sprite => new(Find(sprite))).Value : 0;

    public static float GapUnits(Sprite? sprite) =>
        sprite.Exists() ? Math.Max(0, GapPixels(sprite)) / Math.Max(1f, sprite.PixelsPerUnit) : 0f;

    internal static void ResetStatics()
    {
        s_Known.Clear();
        s_Gap = null;
    }

    private static int Find(Sprite sprite) => (s_Gap ??= ReadTable()).GetValueOrDefault(Key(sprite));

    private static Dictionary<string, int> ReadTable()
    {
        var gaps = new Dictionary<string, int>();
        foreach (string line in (Resources.Load<string>(ResourceName) ?? "").Split('\n'))
        {
            int tab = line.LastIndexOf('\t');
            if (tab > 0 && int.TryParse(line.AsSpan(tab + 1), CultureInfo.InvariantCulture, out int rows))
                gaps[line[..tab]] = rows;
        }

        return gaps;
    }
}
