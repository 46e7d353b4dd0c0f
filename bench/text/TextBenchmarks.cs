/*
 * Measures text in three ways: a long rich text on a canvas, numbers in the world that change all
 * the time, and the making of glyph fields. Each benchmark starts a windowless host, builds its
 * texts once or anew in the prepare step, and hands the work to Measure.Rounds. The rounds ask for
 * layout, quads or fields directly where a whole host step would add other work.
 */
namespace Veyldrift.Bench;

internal static class TextBenchmarks
{
    [Benchmark("text-credits", "15,000 characters in a scroll list: first layout, and scrolling")]
    private static void Credits()
    {
        using var host = NewHost();
        var view = Canvas.Create("Canvas", 0, referenceSize: new(640f, 360f)).Rect.AddChild("View").Place(Vector2.Half, new(400f, 300f));
        view.Add<RectClip>();
        const string Paragraph = "<b>The candles</b> burn but give no light, and <color=#FF9438>nobody</color> knows who lit them. ";
        // The division gives 220 paragraphs. Each shows 67 characters without its tags, so about
        // 14,700 are visible.
        string credits = string.Concat(Enumerable.Repeat(Paragraph, 15_000 / 68));
        var batch = new CanvasBatch();
        CanvasText? text = null;

        Measure.Rounds("first layout", goalMs: 15, count: 30, prepare: Clear, round: () =>
        {
            text = view.AddChild("Credits").Place(new(0.5f, 1f), new(400f, 0f)).Add<CanvasText>();
            (text.Text, text.Size, text.Rect.Add<ContentFitter>().FitsHeight) = (credits, 8f, true);
            // Layout is run directly instead of through a host step, so that the round holds
            // little beyond making the text, laying it out and gathering it.
            UILayout.Update();
            batch.Gather();
        });
        // The last round's text is still there, since Clear comes only before a build; the
        // scrolling below moves that same text.
        Measure.Print("characters", text!.CharacterCount, "");
        Measure.Rounds("scrolling", goalMs: 0.3, round: () =>
        {
            // Only the position changes, never the words. It wraps at 1,000 units, after some
            // 1,430 rounds, and so stays in range however many rounds there are.
            text.Rect.AnchoredPosition = new(0f, (text.Rect.AnchoredPosition.Y + 0.7f) % 1000f);
            host.Step();
            batch.Gather();
        });

        void Clear()
        {
            // Before the first build there is no text yet. The step afterwards lets the removal be
            // dealt with outside the measured build.
            if (text.Exists())
                text.SceneObject.Destroy();
            host.Step();
        }
    }

    [Benchmark("text-numbers", "100 outlined world numbers rewritten in a frame")]
    private static void Numbers()
    {
        using var host = NewHost();
        // A copy, so that the outline does not get into the material that the font itself holds.
        // All 100 numbers share this one.
        var outlined = FontLibrary.Numbers.Material.Copy();
        outlined.Set(TextEffects.OutlineWidth, 0.28f);
        var numbers = Enumerable.Range(0, 100).Select(_ => new SceneObject("Number").Add<WorldText>()).ToList();
        foreach (var number in numbers)
            (number.Font, number.Material, number.Size, number.Alignment) = (FontLibrary.Numbers, outlined, 5f, TextAlignment.Center);

        int damage = 0;
        Measure.Rounds("rewrite", goalMs: 0.5, round: () =>
        {
            foreach (var number in numbers)
            {
                // Each number moves on by 100 x 37 = 3,700 a round, modulo 10,000: the first shows
                // 37, then 3737, 7437 and 1137. So none is ever given the value it already has.
                number.SetNumber(damage = (damage + 37) % 10_000);
                // The host is not stepped here, so the bounds and quads are asked for just to have
                // their work done; the results are dropped.
                _ = number.Renderer.Bounds;
                number.Quads(0f);
            }
        });
    }

    [Benchmark("text-fields", "The distance fields of all pixel fonts, and of 300 Chinese glyphs, on all cores")]
    private static void Fields()
    {
        // Unlike NewHost, this host is given the system's font folders, where the search for a
        // Chinese font looks.
        using var host = new Host(new HostOptions { HasWindow = false, FontFolders = FontFolders.OfSystem() });
        string[] faces = ["main", "small", "numbers", "title"];
        // Glyphs that occur more than once are reduced to one, so that no two threads make the
        // field of the same glyph.
        Glyph[] pixelGlyphs = [.. faces.SelectMany(name => FontLibrary.LoadFace(name).Glyphs.Values).Distinct()];
        Measure.Rounds("pixel fonts", () => Parallel.ForEach(pixelGlyphs, glyph => glyph.MakeField()), goalMs: 150, count: 20);

        // Steps of 67 spread the characters from U+4E00 to U+9C41, inside the block of common
        // Chinese characters.
        string chinese = string.Concat(Enumerable.Range(0, 300).Select(index => (char)('一' + 67 * index)));
        Measure.Rounds("font search", Search, count: 5);
        Console.WriteLine($"font: {FontLibrary.Chinese.Status} {FontLibrary.Chinese.FoundName}");
        if (FontLibrary.Chinese.Status == SystemFontStatus.Found)
            Measure.Rounds("300 Chinese glyphs", MakeGlyphs, goalMs: 50, count: 10, prepare: Search);

        void Search()
        {
            FontLibrary.Chinese.Search("zh", chinese);
            // The search has to be over before the status is read or glyphs are resolved, and its
            // whole duration belongs to the round.
            FontLibrary.Chinese.WaitForSearch();
        }

        // ToArray resolves all characters on the calling thread first; only the reading of the
        // fields is spread over the cores.
        void MakeGlyphs() =>
            Parallel.ForEach(chinese.Select(character => FontLibrary.Main.Resolve(character, 10f)).ToArray(), glyph => _ = glyph.Field);
    }

    private static Host NewHost() => new(new HostOptions { HasWindow = false });
}
