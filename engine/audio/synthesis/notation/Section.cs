namespace Veyldrift.Engine.Synthesis;

/// <summary>One recipe of a file: its first line, such as "sound sfx.hit 0.15", and the lines up to the next one.</summary>
internal sealed record Section(Line Header, List<Line> Lines)
{
    public static List<Section> Split(string file, string text, List<string> errors)
    {
        var sections = new List<Section>();
        int number = 0;
        foreach (string raw in text.Split('\n'))
        {
            if (Line.Of(file, ++number, raw) is not { } line)
                continue;
            if (line.First is "instrument" or "sound" or "music")
                sections.Add(new(line, []));
            else if (sections.Count > 0)
                sections[^1].Lines.Add(line);
            else
                errors.Add(line.Error("a file starts with \"instrument\", \"sound\" or \"music\"").Message);
        }
        return sections;
    }
}
