/*
 * Takes an order word apart from its end: first strength, then repeats, then semitones, and what
 * remains is the name. In the example this gives 0.3 to 1, 4 times, 12 up, "flame".
 */
namespace Veyldrift.Engine.Synthesis;

/// <summary>One word of an order list: a name, moved by semitones, repeated, and played at a strength that may grow or fade.</summary>
/// <example>flame+12*4:0.3>1</example>
internal readonly record struct Order(string Name, int Move, int Times, float From, float To)
{
    public static Order Read(Line line, string word)
    {
        string rest = word;
        float from = 1, to = 1;
        if (Cut(ref rest, ':') is { } strength)
        {
            string[] both = strength.Split('>');
            from = line.Parse(both[0], "strength");
            to = both.Length > 1 ? line.Parse(both[1], "strength") : from;
        }
        // Fractions are cut off and the count is clamped, so *0 still plays once.
        int times = Cut(ref rest, '*') is { } count ? Math.Clamp((int)line.Parse(count, "number of repeats"), 1, 999) : 1;
        int move = 0;
        // A lone dash stays a name, and so does a sign in first place. The sign is parsed with its
        // number, which makes -5 a move down.
        if (rest != "-" && rest.IndexOfAny(['+', '-']) is > 0 and int at)
        {
            move = (int)line.Parse(rest[at..], "semitones");
            rest = rest[..at];
        }
        return new(rest, move, times, from, to);
    }

    private static string? Cut(ref string text, char at)
    {
        int place = text.IndexOf(at);
        if (place < 0)
            return null;
        string after = text[(place + 1)..];
        text = text[..place];
        return after;
    }
}
