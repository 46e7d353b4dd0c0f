using System.Globalization;

namespace Veyldrift.Player;

/// <summary>
/// Where a hero's body parts lie in its pictures, and in which shades they are painted. Rows count from the top of the first idle
/// picture, in which the whole layout is measured.
/// </summary>
internal sealed partial class BodyLayout
{
    private static Dictionary<string, BodyLayout>? s_BySpriteSet;

    private readonly Dictionary<char, Color32> m_Colors = new() { ['#'] = GearFrame.Outline };
    private readonly Dictionary<Color32, Shade> m_Shades = [];
    private readonly Dictionary<string, Vector2Int> m_Anchors = [];
    private readonly List<Rule> m_Rules = [];

    private BodyLayout(string palette, string zones, string anchors)
    {
        foreach (string[] entry in Split(palette))
        {
            Color32 color = Color.FromRgb(uint.Parse(entry[1], NumberStyles.HexNumber));
            m_Colors[entry[0][0]] = color;
            m_Shades[color] = ShadeOf(entry[2][0]);
        }

        foreach (string[] entry in Split(zones))
            m_Rules.Add(new Rule((BodyZone)entry[0][0], Band.Parse(entry[1]), Band.Parse(entry[2]), ReadColors(entry[3..])));

        foreach (string[] entry in Split(anchors))
        {
            if (entry[0] == "cape")
                CapeTop = int.Parse(entry[1]);
            else
                m_Anchors[entry[0]] = new Vector2Int(int.Parse(entry[1]), int.Parse(entry[2]));
        }
    }

    /// <summary>The colours that the hero is drawn in.</summary>
    public IReadOnlyCollection<Color32> Palette => m_Colors.Values;

    /// <summary>The row from which a cape hangs; none for a hero who cannot wear one.</summary>
    public int? CapeTop { get; }

    /// <summary>None for a sprite set on which no gear can be painted.</summary>
    public static BodyLayout? Find(string? spriteSet) => (s_BySpriteSet ??= ReadAll()).GetValueOrDefault(spriteSet ?? "");

    /// <summary>Where an ornament or a piece of armour sits; none if the hero has no place for it.</summary>
    public Vector2Int? Anchor(string name) => m_Anchors.TryGetValue(name, out var point) ? point : null;

    /// <summary>What a pixel of this colour is at a place of the first idle picture. The first rule that fits decides.</summary>
    public (BodyZone Zone, Shade Shade) ZoneOf(Color32 color, int x, int y)
    {
        foreach (var rule in m_Rules)
        {
            if (rule.Rows.Holds(y) && rule.Columns.Holds(x) && rule.Colors.TryGetValue(color, out var shade))
                return (rule.Zone, shade);
        }

        return default;
    }

    private static IEnumerable<string[]> Split(string entries) => entries.Split('|').Select(entry => entry.Split(' '));

    private static Shade ShadeOf(char mark) => mark switch
    {
        'x' => Shade.Accent,
        'X' => Shade.AccentDark,
        _ => (Shade)(mark - '0'),
    };

    /// <summary>Letters take the shades of the palette; "A=2" gives one letter a shade of its own.</summary>
    private Dictionary<Color32, Shade> ReadColors(string[] tokens)
    {
        var shades = new Dictionary<Color32, Shade>();
        foreach (string token in tokens)
        {
            if (token is [var letter, '=', var mark])
            {
                shades.TryAdd(m_Colors[letter], ShadeOf(mark));
                continue;
            }

            foreach (char plain in token)
                shades.TryAdd(m_Colors[plain], m_Shades.GetValueOrDefault(m_Colors[plain], Shade.Mid));
        }

        return shades;
    }

    private sealed record Rule(BodyZone Zone, Band Rows, Band Columns, Dictionary<Color32, Shade> Colors);

    /// <summary>Rows or columns, both ends included.</summary>
    private readonly record struct Band(int First, int Last)
    {
        /// <summary>"3", "3-5", or "*" for all.</summary>
        public static Band Parse(string text) => text.Split('-') switch
        {
            ["*"] => new(0, int.MaxValue),
            [var first, var last] => new(int.Parse(first), int.Parse(last)),
            var only => new(int.Parse(only[0]), int.Parse(only[0])),
        };

        public bool Holds(int value) => value >= First && value <= Last;
    }
}
