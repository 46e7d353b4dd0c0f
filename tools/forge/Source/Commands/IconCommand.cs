/*
 * Packs six pictures, made from two frames of the album by whole-number zoom, into one icon file.
 * The header comes first, then an entry for each picture, then the PNG data in the same order as
 * the entries.
 */
namespace Forge;

/// <summary>Writes the game's icon for programs of Windows: one file with a picture for each size.</summary>
static class IconCommand
{
    const int HeaderBytes = 6, EntryBytes = 16;

    public static void Run(string path)
    {
        Canvas small = Album.Game["ui.game_icon_small"].Drawing.Frames[0], large = Album.Game["ui.game_icon"].Drawing.Frames[0];
        Canvas[] pictures = [small, large, small.Zoom(3), large.Zoom(2), large.Zoom(4), large.Zoom(8)];
        // Encoded before anything is written, because each entry states the length and place of
        // data that follows later.
        byte[][] files = [.. pictures.Select(picture => picture.ToPng())];

        using var icon = new BinaryWriter(File.Create(path));
        foreach (int word in new[] { 0, 1, pictures.Length }) icon.Write((ushort)word);
        // Counted from the start of the file: with six pictures the first begins at 6 + 16 * 6 =
        // 102.
        int at = HeaderBytes + EntryBytes * pictures.Length;
        for (int i = 0; i < pictures.Length; i++)
        {
            icon.Write((byte)pictures[i].Width);                     // 256 is written as 0
            icon.Write((byte)pictures[i].Height);
            icon.Write((ushort)0);
            icon.Write((ushort)1);
            icon.Write((ushort)32);
            icon.Write(files[i].Length);
            icon.Write(at);
            at += files[i].Length;
        }
        foreach (byte[] file in files) icon.Write(file);
    }
}
