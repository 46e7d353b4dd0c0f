using System.Globalization;

namespace Veyldrift.Engine.Synthesis;

/// <summary>The words of one recipe line, read from left to right.</summary>
internal sealed class Line(string file, int number, string[] words)
{
    private int m_Next;

    public static Line? Of(string file, int number, string text)
    {
        var words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        int comment = Array.FindIndex(words, word => word[0] == '#');
        if (comment >= 0)
            words = words[..comment];
        return words.Length > 0 ? new Line(file, number, words) : null;
    }

    public string First => words[0];
    public bool More => m_Next < words.Length;
    public string Peek => More ? words[m_Next] : "";

    public RecipeException Error(string message) => new($"{file}:{number}: {message}");

    public string Word(string what) => More ? words[m_Next++] : throw Error($"{what} is missing after \"{words[^1]}\"");

    /// <summary>A word left over is a slip, such as a setting that lost its line break.</summary>
    public void End()
    {
        if (More)
            throw Error($"\"{Peek}\" is one word too many");
    }

    public float Number(string what, float least = float.MinValue, float most = float.MaxValue)
    {
        float value = Parse(Word(what), what);
        return value >= least && value <= most ? value : throw Error($"{what} should be from {least} to {most}, not {value}");
    }

    /// <summary>A number if the next word is one.</summary>
    public float? MaybeNumber() => TryParse(Peek, out float value) ? Take(value) : null;

    /// <summary>Decibels as a factor.</summary>
    public float Level(string what = "level") => MathF.Pow(10, Number(what) / 20);

    public float Parse(string word, string what) =>
        TryParse(word, out float value) ? value : throw Error($"{what} should be a number, not \"{word}\"");

    /// <summary>A plain number or a fraction such as 3/4.</summary>
    public static bool TryParse(string word, out float value)
    {
        int slash = word.IndexOf('/');
        if (slash > 0 && TryParse(word[..slash], out float above) && TryParse(word[(slash + 1)..], out float below) && below != 0)
        {
            value = above / below;
            return true;
        }
        return float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && float.IsFinite(value);
    }

    private float Take(float value)
    {
        m_Next++;
        return value;
    }
}
