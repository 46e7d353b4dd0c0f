namespace Veyldrift.FX;

/// <summary>Reads style and colour out of the words of an effect's key. In both tables the first row that fits wins.</summary>
internal static class FxKeyWords
{
    private static readonly (BurstStyle Style, string[] Words)[] s_ByWord =
    [
        (BurstStyle.CritSpark, ["crit"]),
        (BurstStyle.Explosion, ["explosion", "blast"]),
        (BurstStyle.Puff,      ["death", "smoke", "puff"]),
        (BurstStyle.Rise,      ["levelup"]),
        (BurstStyle.Heal,      ["heal", "holy"]),
        (BurstStyle.Sparkle,   ["sparkle", "coin", "pickup"]),
        (BurstStyle.Dust,      ["dust"]),
        (BurstStyle.Shards,    ["shield", "ice", "deflect"]),
        (BurstStyle.Blood,     ["blood"]),
        (BurstStyle.Ring,      ["spawn", "portal"]),
        (BurstStyle.Element,   ["fire", "poison", "lightning", "shadow"]),
    ];

    private static readonly (string Word, Color Color)[] s_Colors =
    [
        ("fire",      new(1f,    0.5f,  0.15f)),
        ("ice",       new(0.55f, 0.88f, 1f)),
        ("poison",    new(0.5f,  1f,    0.3f)),
        ("lightning", new(1f,    0.95f, 0.45f)),
        ("shadow",    new(0.6f,  0.35f, 1f)),
        ("holy",      new(1f,    0.9f,  0.6f)),
        ("coin",      new(1f,    0.82f, 0.3f)),
    ];

    private static readonly Color s_Cloud = Color.White.WithAlpha(0.7f);

    public static BurstStyle StyleOf(string key)
    {
        foreach (var (style, words) in s_ByWord)
        {
            foreach (string word in words)
            {
                if (key.Contains(word, StringComparison.Ordinal))
                    return style;
            }
        }

        return BurstStyle.Spark;
    }

    public static Color ColorOf(string key, BurstStyle style)
    {
        foreach (var (word, color) in s_Colors)
        {
            if (key.Contains(word, StringComparison.Ordinal))
                return color;
        }

        return style switch
        {
            BurstStyle.CritSpark => new(1f,    0.9f,  0.4f),
            BurstStyle.Explosion => new(1f,    0.55f, 0.2f),
            BurstStyle.Puff      => new(0.55f, 0.52f, 0.58f, 0.85f),
            BurstStyle.Heal      => new(0.45f, 1f,    0.5f),
            BurstStyle.Dust      => new(0.62f, 0.56f, 0.5f,  0.75f),
            BurstStyle.Shards    => new(0.7f,  0.85f, 1f),
            BurstStyle.Blood     => new(0.6f,  0.05f, 0.08f),
            BurstStyle.Rise      => new(1f,    0.85f, 0.4f),
            BurstStyle.Ring      => new(0.7f,  0.45f, 1f),
            _                    => Color.White,
        };
    }

    /// <summary>
    /// The common effects, "fx.fire" and its like, are drawn white for the colour of their occasion. Without one, fire is orange and a
    /// heal is green. What belongs to a set comes in its own colours, and who stands in a cloud is seen through it.
    /// </summary>
    public static Color UsualTintOf(string key)
    {
        var style = StyleOf(key);
        if (style is BurstStyle.Puff or BurstStyle.Dust)
            return s_Cloud;

        bool belongsToSet = key.IndexOf('.') != key.LastIndexOf('.');
        return belongsToSet ? Color.White : ColorOf(key, style);
    }

    /// <summary>A white tint keeps the colour. Smoke, dust and blood are shaded by any other; the rest take it over.</summary>
    public static Color Tinted(Color color, BurstStyle style, Color tint)
    {
        float alpha = color.A * tint.A;
        if (MathF.Min(tint.R, MathF.Min(tint.G, tint.B)) > 0.97f)
            return color.WithAlpha(alpha);

        return (style is BurstStyle.Puff or BurstStyle.Dust or BurstStyle.Blood ? color * tint : tint).WithAlpha(alpha);
    }
}
