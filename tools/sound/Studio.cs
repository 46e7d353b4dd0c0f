/*
 * Loads all recipe files when constructed, narrows them to the keys that contain the given word,
 * and collects complaints for the exit code.
 */
namespace Veyldrift.SoundTool;

/// <summary>The recipes that a command works on, and whether anything was found wrong with them.</summary>
internal sealed class Studio
{
    /// <summary>
    /// These are relative paths, so the tool has to be started in the repository's root.
    /// </summary>
    public static readonly string[] Folders = [Path.Combine("assets", "sound"), Path.Combine("assets", "music")];

    public Studio(string word, bool isAudition)
    {
        // Sorted, because the file system promises no order.
        Files = [.. Folders.SelectMany(folder => Directory.GetFiles(folder, "*.txt", SearchOption.AllDirectories)).Order()];
        var texts = Files.Select(file => (file, File.ReadAllText(file)));
        var book = RecipeBook.Read(isAudition ? Audition.Of(texts) : texts);
        // Errors of the whole book count, even those in recipes that the word leaves out.
        foreach (string error in book.Errors)
            Complain(error);

        // The match is case-sensitive, and an empty word lets every key through.
        Pieces = [.. book.Music.Values.Where(piece => piece.Key.Contains(word))];
        Clips = [.. Pieces.SelectMany(Clip.Of), .. book.Sounds.Values.Where(sound => sound.Key.Contains(word)).SelectMany(Clip.Of)];
        if (Clips.Length == 0)
            Complain($"No key contains \"{word}\".");
    }

    public string[] Files { get; }

    public Piece[] Pieces { get; }

    /// <summary>Music comes first, because it takes longest.</summary>
    public Clip[] Clips { get; }

    public bool HasFaults { get; private set; }

    /// <summary>
    /// May be called from parallel loops: the flag only ever turns from false to true, so the order
    /// of calls does not matter.
    /// </summary>
    public void Complain(string fault)
    {
        Console.Error.WriteLine(fault);
        HasFaults = true;
    }
}
