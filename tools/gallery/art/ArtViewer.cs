/*
 * Lays out whatever picture or clips a key stands for, as large as the screen allows. Show
 * measures a box for each clip, picks the zoom from the total width and height, and then walks a
 * corner down the picture, placing a label and a row at each step. The corner counts in art
 * pixels, and its y shrinks as the rows go down.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>One row for each clip of a key: on the left it plays, beside it stand its frames.</summary>
internal static class ArtViewer
{
    private const int MaxZoom = 8;
    private const float Gap = 4f;

    [Scene("art", "any picture, clip or figure: --key KEY [--tint RRGGBB] [--light plain|dark|torch] [--zoom N]", Size = "1600x900")]
    private static void Show(SceneOptions options)
    {
        string key = options.Text("key", "enemy.wolf");
        if (!Color.TryParse(options.Text("tint", "ffffff"), out var tint))
            throw new ArgumentException("--tint takes a colour as RRGGBB.");

        var rows = ClipsOf(key).Select(clip => (Clip: clip, Box: ArtStage.BoxAround(clip.Frames))).ToList();
        float width = rows.Max(row => Gap + (Places(row.Clip) * (row.Box.Size.X + Gap)));
        // Labels do not scale evenly with the zoom, so the height must be worked out anew for
        // each: a label line takes 13 art pixels at zoom 1, 5 at zoom 3 and 7 at zoom 4.
        float Height(int zoom) => rows.Sum(row => row.Box.Size.Y + ArtStage.LabelHeightAt(zoom) + Gap);
        bool Fits(int zoom) => width * zoom <= Screen.Width && Height(zoom) * zoom <= Screen.Height;
        int zoom = options.Number("zoom", ArtStage.LargestZoom(MaxZoom, Fits));

        var stage = new ArtStage(zoom);
        // Width starts with a gap and Height ends with one, so the first is added back and the
        // last taken off to centre the content itself.
        var corner = new Vector2(MathF.Floor((stage.Size.X - width) / 2f) + Gap, MathF.Floor((stage.Size.Y + Height(zoom) - Gap) / 2f));
        SetLight(stage, options.Text("light", "plain"), new Vector2(corner.X, stage.Size.Y / 2f));
        foreach (var (clip, box) in rows)
        {
            stage.Label(Describe(clip, box), corner, centered: false);
            // Now the corner is the lower left of the box. Subtracting box.Min below turns it into
            // the pivot: a Min of (-8, -2) moves it 8 right and 2 up.
            corner.Y -= stage.LabelHeight + box.Size.Y;
            ShowRow(clip, corner - box.Min, box.Size.X + Gap, tint);
            corner.Y -= Gap;
        }
    }

    /// <summary>
    /// Tries the key as a whole figure, then as one clip, then as a picture. The result has at
    /// least one clip, on which the Max in Show relies.
    /// </summary>
    private static AnimClip[] ClipsOf(string key)
    {
        if (Rehearsal.ClipsOf(key) is [_, ..] set)
            return set;
        if (Art.Anim(key) is { } clip)
            return [clip];

        var resource = Resources.Load<Sprite>(key);
        return [new AnimClip { Key = key, Frames = [resource.Exists() ? resource : Art.Sprite(key)] }];
    }

    /// <summary>
    /// The playing copy takes a place of its own before the frames; a single frame needs no such
    /// copy.
    /// </summary>
    private static int Places(AnimClip clip) => clip.Frames.Length == 1 ? 1 : 1 + clip.Frames.Length;

    private static string Describe(AnimClip clip, Bounds box) =>
        $"{clip.Key}   {box.Size.X:0} x {box.Size.Y:0}" +
        (clip.Frames.Length == 1 ? "" : $"   {clip.Frames.Length} frames, {clip.Fps} a second, {(clip.Loop ? "loops" : "once")}");

    private static void SetLight(ArtStage stage, string light, Vector2 torch)
    {
        if (light is not ("plain" or "dark" or "torch"))
            throw new ArgumentException("--light takes plain, dark or torch.");

        if (light != "plain")
            stage.LayCrypt();
        if (light == "torch")
            ArtStage.Lamp(torch, Color.FromRgb(0xffb070), intensity: 0.95f, radiusInCells: stage.Size.Y / ArtStage.Cell);
    }

    private static void ShowRow(AnimClip clip, Vector2 first, float step, Color tint)
    {
        for (int place = 0; place < Places(clip); place++)
        {
            // Places 0 and 1 both show frame 0, the first as the actor that will play and the
            // second as a still; place 2 shows frame 1.
            var renderer = ArtStage.Put(clip.Frames[Math.Max(0, place - 1)], first + new Vector2(place * step, 0f));
            renderer.Color = tint;
            ArtStage.BlendAsInGame(renderer, clip.Key);
            if (place == 0)
                Rehearsal.Start(renderer, [clip]);
        }
    }
}
