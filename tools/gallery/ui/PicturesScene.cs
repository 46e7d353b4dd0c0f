/*
 * Fills a grid of twelve captioned cells, each showing one way to draw an image. Build hands every
 * cell a helper or lambda, and the local function Cell creates the frame and caption and passes in
 * an empty stage of 136 × 80 units. The helpers place their pictures by numbers that assume this
 * stage size, and do not depend on each other. Painting is looked up again at each use.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

internal static class PicturesScene
{
    private const string Icon = "icon.hue32.shield_gold";

    private static Sprite? Painting => Resources.Load<Sprite>("Tutorials/abbess_1");

    [Scene("ui-pictures", "what images can do: shapes, mirrors, nested clips and fades, texture rectangles, the two cinematic blends")]
    private static void Build()
    {
        // Four cells with gaps take 624 of the page's 640 units, so twelve cells make three rows,
        // 340 units high.
        var grid = Sketch.NewPage().Add<GridGroup>();
        (grid.Cell, grid.Spacing, grid.Alignment) = (new(150f, 108f), new(8f, 8f), TextAnchor.MiddleCenter);

        Cell("aspect kept about the pivot", AddAspects);
        Cell("mirrored and turned", AddMirrors);
        Cell("borders that do not fit", AddSqueezedBorders);
        Cell("sectors of a square", AddSectors);
        Cell("nested clips, turned child", AddClips);
        Cell("nested fade groups", AddFades);
        Cell("repeating texture rectangle", AddRepeats);
        Cell("a camera's render target", AddRenderTarget);
        Cell("plain", stage => stage.Picture(Painting));
        Cell("blend: brighten", stage => AddBlend(stage, BlendFactor.DestinationColor, BlendFactor.One, Color.White));
        Cell("blend: premultiplied", stage => AddBlend(stage, BlendFactor.One, BlendFactor.OneMinusSourceAlpha, Sketch.Violet));
        Cell("smooth beside sharp", AddFilters);

        void Cell(string caption, Action<UIRect> fill)
        {
            var cell = grid.Rect.Picture("ui.panel_dark").Rect;
            cell.Caption(caption, TextAlignment.Midline).Rect.At(0f, 92f, 150f, 12f);
            fill(cell.AddChild("Stage").At(7f, 7f, 136f, 80f));
        }
    }

    private static void AddAspects(UIRect stage)
    {
        for (int i = 0; i < 3; i++)
        {
            var icon = stage.Picture("ui.border", Sketch.DimInk).Rect.At(8f + 44f * i, 4f, 32f, 72f).Picture(Icon);
            (icon.PreservesAspect, icon.Rect.Pivot) = (true, new Vector2(0.5f, i / 2f));
        }
    }

    private static void AddMirrors(UIRect stage)
    {
        (Vector2 Scale, float Rotation)[] poses = [(Vector2.One, 0f), (new(-1f, 1f), 0f), (new(1f, -1f), 0f), (Vector2.One, 30f)];
        for (int i = 0; i < poses.Length; i++)
        {
            var boot = stage.Picture("icon.teskel.boots_01b").Rect.Place(Vector2.Half, new(32f, 32f), new(33f * i - 50f, 0f));
            (boot.Scale, boot.Rotation) = poses[i];
        }
    }

    private static void AddSqueezedBorders(UIRect stage)
    {
        stage.Picture("ui.panel").Rect.At(4f, 10f, 60f, 60f);
        // At 12.5 units, this panel in width and the next in height leave little room for two
        // opposite borders.
        stage.Picture("ui.panel").Rect.At(72f, 10f, 12.5f, 60f);
        stage.Picture("ui.panel").Rect.At(92f, 34f, 40f, 12.5f);
    }

    private static void AddSectors(UIRect stage)
    {
        // Eight icons in two rows of four: i = 5 lands at x 35, y 41. The dark sector over each
        // grows from 0.05 to 0.925 of the square.
        for (int i = 0; i < 8; i++)
        {
            var shade = stage.Picture("icon.496.s_fire03").Rect.At(1f + 34f * (i % 4), 7f + 34f * (i / 4), 32f, 32f).Picture("ui.white");
            (shade.Color, shade.Type, shade.FillAmount) = (Color.Black.WithAlpha(0.7f), ImageType.FilledClockwise, 0.05f + 0.125f * i);
        }
    }

    private static void AddClips(UIRect stage)
    {
        var outer = stage.Solid(Sketch.Frost.WithAlpha(0.25f)).Rect.At(8f, 8f, 100f, 52f).Add<RectClip>().Rect;
        // Reaches beyond the outer clip: of its 120 × 70 units just 76 × 42 lie inside, and the
        // turned icon is limited by both clips.
        var inner = outer.Solid(Sketch.Ember.WithAlpha(0.25f)).Rect.At(24f, 10f, 120f, 70f).Add<RectClip>().Rect;
        inner.Picture(Icon).Rect.Place(Vector2.Up, new(96f, 96f), new(38f, -22f), Vector2.Half).Rotation = -22f;
    }

    private static void AddFades(UIRect stage)
    {
        var parent = stage.AddChild("Start").At(-36f, 28f, 40f, 24f);
        for (int i = 0; i < 3; i++)
        {
            // Each button becomes the parent of the next, so the fades add up: alphas 1, 0.5 and
            // 0.5 multiply to 1, 0.5 and 0.25. The start at -36 puts the first button at 6.
            parent = parent.Button("Fade").Rect.At(42f, 0f, 40f, 24f);
            parent.Add<FadeGroup>().Alpha = i == 0 ? 1f : 0.5f;
        }
    }

    private static void AddRepeats(UIRect stage)
    {
        var sprite = Art.Sprite("ui.icon_star");
        var image = stage.Add<TextureImage>();
        // Repeating works on a whole texture, so the sprite's pixels are copied into one of their
        // own.
        image.Texture = new Texture((int)sprite.Rect.Width, (int)sprite.Rect.Height, sprite.GetPixels()) { Wrap = TextureWrap.Repeat };
        // The size counts repeats: a sprite 16 pixels wide would give 136 / 16 = 8.5 across,
        // starting from its middle.
        image.TextureRect = new Rect(Vector2.Half, stage.Size / sprite.Rect.Size);
    }

    private static void AddRenderTarget(UIRect stage)
    {
        // The target has half the stage's size, so one of its pixels covers 2 × 2 units.
        var camera = new SceneObject("Camera", null, Vector2.Up * 0.8f).Add<Camera>();
        (camera.Target, camera.Size, camera.ClearColor) = (new RenderTarget(68, 40), 1.25f, Color.FromRgb(0x2A2636));
        // The knight stands in the world, not on the canvas; the cell shows it only through the
        // camera's target.
        ArtStage.Put("hero.knight_m.idle", Vector2.Zero);
        stage.Add<TextureImage>().Texture = camera.Target;
    }

    /// <summary>
    /// The factors weigh the glow and the painting beneath it. The brighten cell computes glow ×
    /// painting + painting, so black changes nothing and full white doubles the painting.
    /// </summary>
    private static void AddBlend(UIRect stage, BlendFactor source, BlendFactor destination, Color color)
    {
        var material = new Material(Shaders.CineUIBlend);
        material.Set("_SrcBlend", (float)source);
        material.Set("_DstBlend", (float)destination);

        var glow = Sketch.Glow();
        // Copies alpha into all channels, so alpha 128 becomes (128, 128, 128, 128). Both blends
        // need colour that fades to black at the rim, since neither multiplies the source by its
        // alpha. The ref variable writes straight into the texture's pixels.
        foreach (ref var pixel in glow.Texture!.Edit())
            pixel = new Color32(pixel.A, pixel.A, pixel.A, pixel.A);
        stage.Picture(Painting).Rect.Picture(glow, color).Material = material;
    }

    private static void AddFilters(UIRect stage)
    {
        var sharp = Art.Sprite(Icon);
        // The filter belongs to the texture, so the smooth version gets a copy and the sharp
        // sprite keeps its own setting.
        var smooth = new Texture((int)sharp.Rect.Width, (int)sharp.Rect.Height, sharp.GetPixels()) { Filter = TextureFilter.Bilinear };
        stage.Picture(new Sprite(smooth)).Rect.At(2f, 8f, 64f, 64f);
        stage.Picture(sharp).Rect.At(70f, 8f, 64f, 64f);
    }
}
