namespace Veyldrift.Engine.Synthesis;

/// <summary>Reads note names (c4, f#3, bb2; a4 is 440 Hz) and curves of pitches or other values.</summary>
internal static class Pitches
{
    /// <summary>Number of a note, 69 for a4; null if the word is no note name.</summary>
    public static int? Note(string word)
    {
        if (word.Length < 2 || word[0] is < 'a' or > 'g')
            return null;
        int note = "c d ef g a b".IndexOf(word[0]), at = 1;
        if (word[at] is '#' or 'b')
            note += word[at++] == '#' ? 1 : -1;
        return at == word.Length - 1 && char.IsAsciiDigit(word[at]) ? note + 12 * (word[at] - '0' + 1) : null;
    }

    public static float Hertz(int note) => 440 * MathF.Pow(2, (note - 69) / 12f);

    public static bool IsCurve(string word) =>
        word is [>= '0' and <= '9', ..] or ['x', >= '0' and <= '9' or '.', ..] || Note(word.Split('>', '@')[0]) != null;

    /// <summary>Reads 440, x2, d4 or a path such as 400>90@0.2>60; points without a time are spread evenly over the span.</summary>
    public static Curve Curve(Line line, string word, float span)
    {
        string[] parts = word.Split('>');
        var points = new (float Seconds, float Value)[parts.Length];
        bool relative = word.StartsWith('x');
        for (int i = 0; i < parts.Length; i++)
        {
            string[] pair = parts[i].Split('@');
            points[i].Value = Value(line, pair[0]);
            points[i].Seconds = i == 0 ? 0 : pair.Length > 1 ? line.Parse(pair[1], "time") : float.NaN;
        }
        if (parts.Length > 1 && float.IsNaN(points[^1].Seconds))
            points[^1].Seconds = span;
        for (int i = 1; i < points.Length; i++)
        {
            if (!float.IsNaN(points[i].Seconds))
                continue;
            int next = Array.FindIndex(points, i, point => !float.IsNaN(point.Seconds));
            points[i].Seconds = points[i - 1].Seconds + (points[next].Seconds - points[i - 1].Seconds) / (next - i + 1);
        }
        return new Curve(points) { Relative = relative };
    }

    private static float Value(Line line, string word)
    {
        if (Note(word) is { } note)
            return Hertz(note);
        float value = line.Parse(word.TrimStart('x'), "value");
        return value > 0 ? value : throw line.Error($"\"{word}\" should be above 0");
    }
}
