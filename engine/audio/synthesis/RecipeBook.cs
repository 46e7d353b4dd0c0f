namespace Veyldrift.Engine.Synthesis;

/// <summary>All recipes of the game. A faulty recipe is left out and named in the errors; the others still sound.</summary>
internal sealed class RecipeBook
{
    private readonly Dictionary<string, Sound> m_Sounds = [];
    private readonly Dictionary<string, Piece> m_Music = [];
    private readonly List<string> m_Errors = [];

    public IReadOnlyDictionary<string, Sound> Sounds => m_Sounds;
    public IReadOnlyDictionary<string, Piece> Music => m_Music;

    /// <summary>Each with file and line.</summary>
    public IReadOnlyList<string> Errors => m_Errors;

    /// <summary>Reads recipe files, in any order; music finds its instruments in all of them.</summary>
    public static RecipeBook Read(IEnumerable<(string Name, string Text)> files)
    {
        var book = new RecipeBook();
        var instruments = new Dictionary<string, Layer[]>();
        var sections = files.SelectMany(file => Section.Split(file.Name, file.Text, book.m_Errors)).ToList();
        foreach (var section in sections.OrderBy(section => section.Header.First == "instrument" ? 0 : 1))
        {
            try
            {
                string kind = section.Header.Word("kind"), name = section.Header.Word("name");
                bool added = kind switch
                {
                    "instrument" => instruments.TryAdd(name, ReadInstrument(section)),
                    "sound" => book.m_Sounds.TryAdd(name, SoundReader.Read(name, section)),
                    _ => book.m_Music.TryAdd(name, new PieceReader(name, instruments).Read(section)),
                };
                if (!added)
                    throw section.Header.Error($"there are two recipes for \"{name}\"");
            }
            catch (RecipeException fault)
            {
                book.m_Errors.Add(fault.Message);
            }
        }
        return book;
    }

    private static Layer[] ReadInstrument(Section section) => section.Lines.Count > 0
        ? [.. section.Lines.Select(line => LayerReader.Read(line, length: 0))]
        : throw section.Header.Error("an instrument has at least one layer");
}
