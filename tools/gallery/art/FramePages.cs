/*
 * Prints the frames of the chosen clips as a paged contact sheet. Strips cuts the clips into runs
 * of frames, and Shelves.Fill is used twice, first to set strips on shelves and then to set
 * shelves on pages. Show draws only the page asked for, from the top down, and Lay puts the frames
 * of a strip on their common pivot line.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>All frames of all clips side by side, page after page. A line runs through their pivots, with a notch below each.</summary>
internal static class FramePages
{
    private const float FrameGap = 1f;
    private const float ClipGap = 5f;
    private const float NotchHeight = 2f;

    private static readonly Color s_GroundThatShowsOutlines = Color.FromRgb(0x4d4860);
    private static readonly Color s_LineColor = Color.FromRgb(0x6f9fac);

    [Scene("frames", "all frames on their foot line: [--only TEXT,TEXT] [--page N] [--zoom N]", Size = "1600x900")]
    private static void Show(SceneOptions options)
    {
        int zoom = options.Number("zoom", 3);
        var stage = new ArtStage(zoom, s_GroundThatShowsOutlines);
        float WidthOf(Strip strip) => Math.Max(strip.Width, ArtStage.LabelWidthAt(zoom, strip.Name)) + ClipGap;
        float HeightOf(List<Strip> shelf) => Above(shelf) + Below(shelf) + stage.LabelHeight;

        var shelves = Shelves.Fill(Strips(options.Text("only", "").Split(','), stage.Size.X), stage.Size.X, WidthOf);
        // One label height is kept back for the page number, which is drawn at the top before the
        // shelves.
        var pages = Shelves.Fill(shelves, stage.Size.Y - stage.LabelHeight, HeightOf);
        int page = options.Number("page", 1);
        // Pages count from 1. If no clip matches there are 0 pages, and any number ends here
        // before the list is indexed.
        if (page < 1 || page > pages.Count)
            throw new ArgumentException($"--page: there are {pages.Count} pages of such clips.");

        float top = MathF.Floor(stage.Size.Y);
        stage.Label($"page {page} of {pages.Count}", new Vector2(FrameGap, top), centered: false);
        top -= stage.LabelHeight;
        foreach (var shelf in pages[page - 1])
        {
            // The pivot line lies below the top by the highest reach on the shelf, so the tallest
            // frame just fits under it.
            var foot = new Vector2(FrameGap, top - Above(shelf));
            foreach (var strip in shelf)
            {
                Lay(strip, foot);
                stage.Label(strip.Name, foot - new Vector2(0f, Below(shelf)), centered: false);
                foot.X += MathF.Floor(WidthOf(strip));
            }

            top -= HeightOf(shelf);
        }
    }

    /// <summary>One strip a clip, or several for a clip that is wider than the page.</summary>
    private static IEnumerable<Strip> Strips(string[] only, float pageWidth) =>
        from clip in Art.Registry?.Anims ?? []
        where only.Any(clip.Key.Contains)
        orderby clip.Key[..clip.Key.LastIndexOf('.')], Rehearsal.PlaceInLife(clip)
        let box = ArtStage.BoxAround(clip.Frames)
        from frames in clip.Frames.Chunk(Math.Max(1, (int)((pageWidth - ClipGap) / (box.Size.X + FrameGap))))
        select new Strip(clip.Key, frames, box);

    private static float Above(List<Strip> shelf) => MathF.Ceiling(shelf.Max(strip => strip.Box.Max.Y));

    /// <summary>
    /// Never less than the notch, so that labels stay clear of it even where no frame reaches below
    /// its pivot.
    /// </summary>
    private static float Below(List<Strip> shelf) => MathF.Ceiling(Math.Max(NotchHeight, shelf.Max(strip => -strip.Box.Min.Y)));

    private static void Lay(Strip strip, Vector2 start)
    {
        Mark(start, strip.Width, 1f);
        // Moves from the strip's left edge to the first pivot: a Min.X of -8 puts it 8 pixels to
        // the right.
        var pivot = start with { X = start.X - strip.Box.Min.X };
        foreach (var frame in strip.Frames)
        {
            Mark(pivot, 1f, NotchHeight);
            ArtStage.BlendAsInGame(ArtStage.Put(frame, pivot), strip.Key);
            pivot.X += strip.Box.Size.X + FrameGap;
        }
    }

    private static void Mark(Vector2 upperLeft, float width, float height)
    {
        // The pivot at the upper left makes the mark grow right and down from its point. It goes
        // to the floor layer, while the frames stay among the entities.
        var mark = ArtStage.Put(new Sprite(Texture.White, Vector2.Up), upperLeft);
        (mark.Color, mark.SortingLayer) = (s_LineColor, DrawLayers.Floor);
        mark.Transform.LocalScale = new Vector2(width, height);
    }

    /// <summary>
    /// Box belongs to the whole clip even when Frames is only a part of it, so the strips of one
    /// clip keep the same step.
    /// </summary>
    private sealed record Strip(string Key, Sprite[] Frames, Bounds Box)
    {
        /// <summary>
        /// Drops the first part of the key: enemy.wolf.run becomes wolf.run. Without a dot, IndexOf
        /// gives -1 and the whole key stays.
        /// </summary>
        public string Name => Key[(Key.IndexOf('.') + 1)..];

        public float Width => Frames.Length * (Box.Size.X + FrameGap);
    }
}
