using System.Globalization;

namespace Veyldrift.Gfx;

/// <summary>A line of the forge's list of pictures: frames that lie side by side on a sheet. A clip may go on in further lines.</summary>
/// <param name="Corner">Of the first frame, in pixels from the sheet's upper left.</param>
/// <param name="Fps">0 for a still.</param>
/// <param name="Pivot">In pixels from a frame's lower left.</param>
/// <param name="Finer">How many of its pixels lie on the way of one of the others.</param>
/// <param name="Blow">The frame in which a blow falls; 0 for none.</param>
internal sealed record PictureStrip(
    string Key, string Sheet, Vector2Int Corner, Vector2Int FrameSize, int FrameCount,
    float Fps, bool Loop, Vector2 Pivot, SpriteBorder Border, float Finer, int Blow)
{
    private const int PixelsBetweenFrames = 1;

    /// <summary>Asked of <see cref="Resources"/> by its path, as if it were a file, and not of <see cref="Art"/>.</summary>
    public bool IsResource => Key.Contains('/');

    /// <summary>None if the line is not in the forge's form.</summary>
    public static PictureStrip? Parse(string line)
    {
        if (line.Split('\t', 3) is not [var key, var sheetFile, var rest] ||
            Array.ConvertAll(rest.Split('\t', ' '), ParseNumber) is not
                [>= 0 and var x, >= 0 and var y, >= 1 and var width, >= 1 and var height, >= 1 and var frames, >= 0 and var fps, var loop,
                 var pivotX, var pivotY, >= 0 and var left, >= 0 and var bottom, >= 0 and var right, >= 0 and var top, > 0 and var finer,
                 >= 0 and var blow] ||
            !float.IsFinite(pivotX + pivotY))
            return null;

        return new PictureStrip(
            key, Path.GetFileNameWithoutExtension(sheetFile), new((int)x, (int)y), new((int)width, (int)height), (int)frames,
            fps, loop == 1, new(pivotX, pivotY), new(left, bottom, right, top), finer, (int)blow);
    }

    public Sprite Cut(Texture sheet, int frame, string name)
    {
        var (width, height) = FrameSize;
        var area = new Rect(Corner.X + frame * (width + PixelsBetweenFrames), sheet.Height - Corner.Y - height, width, height);
        return new Sprite(sheet, area, new Vector2(Pivot.X / width, Pivot.Y / height), Finer * Sprite.ArtPixelsPerUnit, Border) { Name = name };
    }

    private static float ParseNumber(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : float.NaN;
}
