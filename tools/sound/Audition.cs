/*
 * Appends to each file that defines instruments one short piece of music for each of them, and
 * leaves out files that define none.
 */
namespace Veyldrift.SoundTool;

/// <summary>Replaces all music and sounds by a short trial of every instrument.</summary>
internal static class Audition
{
    public static IEnumerable<(string Name, string Text)> Of(IEnumerable<(string Name, string Text)> files)
    {
        foreach (var (file, text) in files)
        {
            var headers = Section.Split(file, text, errors: []).Select(section => section.Header);
            var instruments = headers.Where(header => header.Word("kind") == "instrument").Select(header => header.Peek).ToList();
            if (instruments.Count > 0)
                yield return (file, text + string.Concat(instruments.Select(TrialOf)));
        }
    }

    /// <summary>
    /// The empty first line is needed: the text ends without a line break, so only this one parts
    /// "it notes" from the next trial's heading.
    /// </summary>
    private static string TrialOf(string instrument) => $"""

        music bank.{instrument}
        tempo 60
        gain -14
        room 1.5 4000
        loose 0 0
        track it {instrument}
        pattern notes | d2 . - - | d3 . - - | d4 . - - | d5 . - - |
        take once
        it notes
        """;
}
