/*
 * Lays moments of the opening film out as a table: the projector draws each one, and FloorStage
 * pins it up as a sprite.
 */
using Veyldrift.Flow;

namespace Veyldrift.Gallery;

internal static class FilmScenes
{
    private const int Columns = 8;

    [Scene("film", "the opening film, picture by picture: --from S and --every S", Size = "2560x1440")]
    private static void Moments(SceneOptions options)
    {
        var film = FilmScript.Read("intro", Resources.ReadText("film/intro", ".txt")!);
        var projector = new FilmProjector(film);
        // The invariant culture reads "0.5" alike on every machine.
        float from = options.Number("from", 0), every = float.Parse(options.Text("every", "1"), System.Globalization.CultureInfo.InvariantCulture);
        // The 1 counts the picture at the start: 10 seconds at every 1 give 11. More than 64,
        // eight full rows, are not shown.
        int count = Math.Min(64, (int)((film.Length - from) / every) + 1);
        var cell = (Vector2)projector.Picture.Size / Sprite.ArtPixelsPerUnit;
        for (int i = 0; i < count; i++)
        {
            projector.Show(from + (i * every));
            FloorStage.Pin(new Sprite(new Texture(projector.Picture.Width, projector.Picture.Height, projector.Picture.Pixels)), i, Columns, cell);
        }

        FloorStage.LookAtTable(count, Columns, cell);
    }
}
