/*
 * Reads the text of a film line by line into one Film. Each line gets a reader of its own, whose
 * first word picks the instruction and whose remaining words are taken one after the other by
 * Word, Number, Point and To. The order of lines matters, because a layer belongs to the last shot
 * above it. A line that does not fit stops the reading with its number in the message.
 */
using System.Globalization;

namespace Veyldrift.Flow;

/// <summary>What happens in a film, and when. The form of the file is described at its head.</summary>
internal sealed class FilmScript
{
    private readonly string[] m_Words;
    private int m_Next;

    /// <summary>
    /// Everything after '#' is a remark, and extra spaces do not count.
    /// </summary>
    private FilmScript(string line) => m_Words = line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private bool HasMore => m_Next < m_Words.Length;

    /// <exception cref="FormatException">The file is faulty; the message names the line.</exception>
    public static Film Read(string name, string text)
    {
        var film = new Film();
        // Line endings are made alike first, or a carriage return would cling to the last word of
        // a line.
        foreach (var (index, line) in text.ReplaceLineEndings("\n").Split('\n').Index())
        {
            try
            {
                new FilmScript(line).ReadInto(film);
            }
            catch (Exception exception) when (exception is FormatException or ArgumentOutOfRangeException)
            {
                throw new FormatException($"{name}, line {index + 1}: {exception.Message}", exception);
            }
        }

        return film;
    }

    private void ReadInto(Film film)
    {
        // Blank lines and pure remarks are allowed.
        if (!HasMore)
            return;

        string first = Word();
        switch (first)
        {
            case "film":
                film.Length = Number();
                break;
            case "shot":
                film.Shots.Add(ReadShot());
                break;
            case "flash":
                // Arguments are evaluated from left to right, so the calls take the words in the
                // order written: "flash 5 0.4" starts at 5 and lasts 0.4. The other instructions
                // rely on this too.
                film.Flashes.Add((Number(), Number()));
                break;
            case "shake":
                film.Shakes.Add((Number(), Number(), Number()));
                break;
            case "spark":
                film.Sparks.Add((Number(), Number(), Point(), To().Point()));
                break;
            // A line that starts with a whole number is a layer. Before the first shot it has
            // nowhere to go and is refused below.
            case var _ when int.TryParse(first, out int layer) && film.Shots.Count > 0:
                film.Shots[^1].Layers.Add(ReadLayer(layer));
                break;
            default:
                throw new FormatException($"'{first}' is no instruction.");
        }

        // Catches surplus words after instructions of fixed length, such as "film 60 2".
        if (HasMore)
            throw new FormatException($"'{m_Words[m_Next]}' was not expected.");
    }

    private FilmShot ReadShot()
    {
        // Start, end and scene are required and come first; the fades may follow in either order,
        // as in "shot 4 10 gate out 0.5 in 1". If one is repeated, the last counts.
        var shot = new FilmShot(Number(), Number(), Word());
        while (HasMore)
        {
            switch (Word())
            {
                case "in": shot.FadeIn = Number(); break;
                case "out": shot.FadeOut = Number(); break;
                case var word: throw new FormatException($"A shot has no '{word}'.");
            }
        }

        return shot;
    }

    private FilmLayer ReadLayer(int number)
    {
        var layer = new FilmLayer(number);
        while (HasMore)
        {
            switch (Word())
            {
                case "move": layer.Move = (Point(), To().Point()); break;
                case "zoom": layer.Zoom = (Number(), To().Number()); break;
                case "rise": layer.Rise = (Number(), Number()); break;
                case "fall": layer.Fall = (Number(), Number()); break;
                case "sway": layer.Sway = (Point(), Number()); break;
                case "flicker": layer.Flicker = Number(); break;
                case var word: throw new FormatException($"A layer has no '{word}'.");
            }
        }

        return layer;
    }

    private string Word() => HasMore ? m_Words[m_Next++] : throw new FormatException("The line ends too soon.");

    /// <summary>
    /// The invariant culture reads "1.5" alike on machines that write decimals with a comma.
    /// </summary>
    private float Number() => float.Parse(Word(), NumberStyles.Float, CultureInfo.InvariantCulture);

    private Vector2 Point() => new(Number(), Number());

    /// <summary>
    /// Returns the reader so that the value after "to" can be read in the same expression.
    /// </summary>
    private FilmScript To() => Word() == "to" ? this : throw new FormatException("Here 'to' was expected.");
}
