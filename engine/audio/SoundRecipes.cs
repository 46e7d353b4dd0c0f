using Veyldrift.Engine.Synthesis;

namespace Veyldrift.Engine;

/// <summary>Makes clips from the text recipes among the resources. Their samples are rendered later, in the background.</summary>
public static class SoundRecipes
{
    private const string Ending = ".txt";

    // An eighth of a second: so long a worker stays with one piece before it looks for something more urgent.
    private const int SliceSamples = 96 * Block.Size;

    private static readonly string[] s_Folders = ["sound", "music"];

    // Outlives the host: tests start hundreds, and understanding the same texts again would cost each a tenth of a second.
    private static (string Name, string Text)[] s_LastTexts = [];
    private static Task<RecipeBook>? s_LastBook;

    /// <summary>Does most of the next <see cref="Load"/> in the background, beside the rest of the start; not without a window.</summary>
    public static void ReadAhead()
    {
        if (App.Options.HasWindow)
            ReadBook();
    }

    /// <summary>Makes new clips from the recipes as they are now. A faulty one is logged with its file and line, and left out.</summary>
    public static List<SoundSet> Load()
    {
        var book = ReadBook().Result;
        foreach (string error in book.Errors)
            Log.Error($"[Audio] {error}");

        List<SoundSet> effects = [.. book.Sounds.Values.Select(MakeSet)];
        foreach (var clip in effects.SelectMany(set => set.Clips))
            SoundSystem.Clips.Prepare(clip);
        return [.. effects, .. book.Music.Values.Select(MakeSet)];
    }

    internal static string NameOf(string key, int take, int takes) => takes > 1 ? $"{key}_{take + 1}" : key;

    private static Task<RecipeBook> ReadBook()
    {
        (string, string)[] texts =
        [
            .. from folder in s_Folders
               from name in Resources.List(folder, Ending)
               select (name + Ending, Resources.ReadText(name, Ending) ?? ""),
        ];
        if (s_LastBook is null || !texts.SequenceEqual(s_LastTexts))
            (s_LastTexts, s_LastBook) = (texts, Task.Run(() => RecipeBook.Read(texts)));
        return s_LastBook;
    }

    private static SoundSet MakeSet(Sound sound)
    {
        var clips = Enumerable.Range(0, sound.Takes)
            .Select(take => new SoundClip(NameOf(sound.Key, take, sound.Takes), sound.Length, isMusic: false, Render(sound, take)));
        return new SoundSet(sound.Key, [.. clips], sound.Volume, Loop: false);
    }

    private static SoundSet MakeSet(Piece piece)
    {
        var clips = piece.Takes
            .Select((take, index) => new SoundClip(NameOf(piece.Key, index, piece.Takes.Count), take.Length, isMusic: true, Render(take)));
        return new SoundSet(piece.Key, [.. clips], piece.Volume, piece.Takes.Exists(take => take.Loop));
    }

    private static IEnumerable<float[][]> Render(Sound sound, int take)
    {
        yield return [sound.Render(take)];
    }

    private static IEnumerable<float[][]> Render(Take take)
    {
        var renderer = new MusicRenderer(take);
        float[][] slice = [new float[SliceSamples], new float[SliceSamples]];
        for (int done = 0; done < take.Length; done += SliceSamples)
        {
            renderer.Read(slice[0], slice[1]);
            yield return slice;
        }
    }
}
