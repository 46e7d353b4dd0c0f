/*
 * Turns the lines of a script into actions sorted by time and plays them against a clock that the
 * caller supplies. The constructor converts names and numbers at once and stores each event as a
 * delegate, so that PlayUntil has just to dequeue and call. Pads are looked up later, when their
 * event plays, because that lookup plugs them in. Playing uses up the queue, so an instance serves
 * one run.
 */
namespace Veyldrift.Launcher;

/// <summary>Plays a file of timed keys, mouse and pads, one event a line; the README shows the notation.</summary>
internal sealed class InputScript
{
    private readonly Queue<(double Time, Action Play)> m_Events;
    private readonly List<Gamepad> m_Pads = [];

    /// <summary>Reads all lines at once, so that a slip in the last one stops the start and not the run.</summary>
    public InputScript(string name, IEnumerable<string> lines)
    {
        var events = new List<(double Time, Action Play)>();
        foreach (var (index, line) in lines.Index())
        {
            // Runs of blanks count as one separator, so a "text" event whose words are joined
            // again has single spaces between them.
            string[] words = line.Split([' ', '\t'], StringSplitOptions.RemoveEmptyEntries);
            try
            {
                // Blank lines and those that begin with '#' are skipped but still counted, so that
                // the number in a message fits the file. For "1.5 mouse wheel 2", time is "1.5"
                // and rest holds the other three words.
                if (words is [var time, .. var rest] && !time.StartsWith('#'))
                    events.Add((Number(time), ParseEvent(rest)));
            }
            catch (FormatException exception)
            {
                throw new StartException(ExitCode.BadOptions, $"{name}, line {index + 1}: {exception.Message}", exception);
            }
        }

        // The sort is stable: events of the same time keep the order of their lines, so a "down"
        // written before an "up" also plays first.
        m_Events = new(events.OrderBy(entry => entry.Time));
    }

    public static InputScript Load(string path)
    {
        // A slip in a line leaves the constructor as a StartException already and passes the
        // filter below unchanged.
        try
        {
            return new InputScript(path, File.ReadAllLines(path));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            throw new StartException(ExitCode.BadOptions, $"The input file '{path}' cannot be read. {exception.Message}", exception);
        }
    }

    /// <summary>Plays one moment at most, so that after a slow frame the game still sees each by itself. Call it between frames.</summary>
    public void PlayUntil(double seconds)
    {
        // With events at 1, 1 and 1.2 and seconds at 5, this call plays the two at 1 and the next
        // call the one at 1.2.
        if (!m_Events.TryPeek(out var first) || first.Time > seconds)
            return;

        while (m_Events.TryPeek(out var next) && next.Time == first.Time)
            m_Events.Dequeue().Play();
    }

    private static float Number(string text) => StartOptions.ParseNumber(text);

    /// <summary>
    /// The test for a letter is needed because Enum.TryParse also takes numbers, even those that no
    /// member has. Splitting has removed empty words, so name[0] exists.
    /// </summary>
    private static T Member<T>(string name) where T : struct, Enum =>
        char.IsLetter(name[0]) && Enum.TryParse(name, ignoreCase: true, out T member)
            ? member
            : throw new FormatException($"'{name}' is none of {string.Join(", ", Enum.GetNames<T>())}.");

    private static bool IsDown(string word) =>
        word is "down" or "up" ? word == "down" : throw new FormatException($"'{word}' is neither down nor up.");

    /// <summary>
    /// The value is worked out when the script is read; just the call waits for its time.
    /// </summary>
    private static Action Call<T>(Action<T> play, T value) => () => play(value);

    private static Action Call<T1, T2>(Action<T1, T2> play, T1 first, T2 second) => () => play(first, second);

    /// <summary>
    /// The first fitting arm wins, so "wheel" must stand before the arm for buttons: "mouse wheel
    /// 2" has three words and would fit there too, then fail as an unknown button.
    /// </summary>
    private Action ParseEvent(string[] words) => words switch
    {
        ["key", var key, var state] => Call(SimulatedInput.SetKey, Member<Key>(key), IsDown(state)),
        ["text", _, ..] => Call(SimulatedInput.Type, string.Join(' ', words[1..])),
        ["mouse", "move", var x, var y] => Call(SimulatedInput.MoveMouse, new Vector2(Number(x), Number(y))),
        ["mouse", "wheel", var notches] => Call(SimulatedInput.TurnWheel, Number(notches)),
        ["mouse", var button, var state] => Call(SimulatedInput.SetMouseButton, Member<MouseButton>(button), IsDown(state)),
        ["pad1" or "pad2", var button, var state] => Call(SetPadButton(words[0]), Member<PadButton>(button), IsDown(state)),
        ["pad1" or "pad2", var stick, var x, var y] => Call(SetStick(words[0]), Member<PadStick>(stick), new Vector2(Number(x), Number(y))),
        ["picture", _, ..] => Call(Graphics.SavePicture, string.Join(' ', words[1..])),
        _ => throw new FormatException($"'{string.Join(' ', words)}' is no event."),
    };

    /// <summary>
    /// Pad(pad) stands inside the lambda, so it runs when the event plays and reading a script
    /// plugs in nothing.
    /// </summary>
    private Action<PadButton, bool> SetPadButton(string pad) => (button, down) => SimulatedInput.SetPadButton(Pad(pad), button, down);

    private Action<PadStick, Vector2> SetStick(string pad) => (stick, tilt) => SimulatedInput.SetStick(Pad(pad), stick, tilt);

    /// <summary>A pad is plugged in at its first event, and the second never before the first.</summary>
    private Gamepad Pad(string name)
    {
        // If pad2 acts first, the loop plugs in two pads and returns the second; the first waits
        // at index 0 for pad1.
        int index = name == "pad1" ? 0 : 1;
        while (m_Pads.Count <= index)
            m_Pads.Add(SimulatedInput.PlugPad());
        return m_Pads[index];
    }
}
