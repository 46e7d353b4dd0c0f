/*
 * Finds the figures by their idle clips, shelves them by height and lets each act through its
 * clips. Show tries out zooms by shelving the figures again for each, then spreads the shelves
 * over the picture, and Fill places actors and names from left to right. The descending order by
 * height must survive the shelving, because Height trusts the first figure of a shelf to be the
 * tallest.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>Every figure of the game on shelves, the tallest on top, each living and dying by its own clock.</summary>
internal static class FigureWall
{
    private const int MaxZoom = 6;
    private const float Gap = 2f;
    private const float MaxLeadSeconds = 4f;
    private const string IdleSuffix = ".idle";

    [Scene("figures", "all figures walk, attack and die: [--only TEXT] [--light plain|dark]", Size = "1920x1080", Time = 1f)]
    private static void Show(SceneOptions options)
    {
        string only = options.Text("only", "");
        // The idle clip gives the figure its name: enemy.wolf.idle leads to the set enemy.wolf and
        // the label wolf. The box spans the frames of the whole set, so a wide attack has its room
        // from the start.
        var figures = (
            from clip in Art.Registry?.Anims ?? []
            where clip.Key.EndsWith(IdleSuffix) && clip.Key.Contains(only)
            let set = clip.Key[..^IdleSuffix.Length]
            let clips = Rehearsal.ClipsOf(set)
            let box = ArtStage.BoxAround(clips.SelectMany(each => each.Frames))
            orderby box.Max.Y descending
            select new Figure(set[(set.LastIndexOf('.') + 1)..], clips, box)).ToList();

        // A new zoom changes both the shelf length and the label widths, so the figures are
        // shelved afresh for every try.
        int zoom = ArtStage.LargestZoom(MaxZoom, zoom => Shelve(figures, zoom).Sum(shelf => Height(shelf, zoom)) * zoom <= Screen.Height);
        var stage = new ArtStage(zoom);
        if (options.Text("light", "plain") == "dark")
            stage.LayCrypt();

        var shelves = Shelve(figures, zoom);
        // Spare height is shared out above, between and below the shelves: 60 spare pixels and
        // four shelves give five strips of 12.
        float air = MathF.Floor((stage.Size.Y - shelves.Sum(shelf => Height(shelf, zoom))) / (shelves.Count + 1));
        float bottom = MathF.Floor(stage.Size.Y);
        foreach (var shelf in shelves)
        {
            bottom -= air + Height(shelf, zoom);
            Fill(stage, shelf, bottom + stage.LabelHeight + Depth(shelf), zoom);
        }
    }

    private static List<List<Figure>> Shelve(List<Figure> figures, int zoom) =>
        Shelves.Fill(figures, Screen.Width / zoom, figure => Width(figure, zoom));

    private static void Fill(ArtStage stage, List<Figure> shelf, float ground, int zoom)
    {
        float left = (stage.Size.X - shelf.Sum(figure => Width(figure, zoom))) / 2f;
        foreach (var figure in shelf)
        {
            float middle = left + Width(figure, zoom) / 2f;
            // Centres the box, not the pivot, in the figure's place; rounding down keeps the pivot
            // on a whole art pixel.
            var actor = ArtStage.Put(figure.Clips[0].Frames[0], new Vector2(MathF.Floor(middle - figure.Box.Center.X), ground));
            // A random lead of up to four seconds is skipped at the start, so that the figures do
            // not move in step.
            Rehearsal.Start(actor, figure.Clips, SharedRandom.Range(0f, MaxLeadSeconds));
            stage.Label(figure.Name, new Vector2(MathF.Floor(middle), ground - Depth(shelf)));
            left += Width(figure, zoom);
        }
    }

    /// <summary>
    /// The wider of figure and name counts. At zoom 1 the name wolf with its blank needs 32.5, so a
    /// box of 20 still takes 34.5 with the gap.
    /// </summary>
    private static float Width(Figure figure, int zoom) =>
        Math.Max(figure.Box.Size.X, ArtStage.LabelWidthAt(zoom, figure.Name + " ")) + Gap;

    private static float Height(List<Figure> shelf, int zoom) =>
        MathF.Ceiling(shelf[0].Box.Max.Y) + Depth(shelf) + ArtStage.LabelHeightAt(zoom);

    /// <summary>The room between feet and labels, into which blows reach and flyers fall.</summary>
    private static float Depth(List<Figure> shelf) => MathF.Ceiling(shelf.Max(figure => -figure.Box.Min.Y));

    private sealed record Figure(string Name, AnimClip[] Clips, Bounds Box);
}
