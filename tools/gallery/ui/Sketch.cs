using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>Short ways to put plain engine parts on a canvas, for the interface scenes. Places count from the upper left.</summary>
internal static class Sketch
{
    public static readonly Color Ink = Color.FromRgb(0xE8E0D0);
    public static readonly Color DimInk = Color.FromRgb(0x968E84);
    public static readonly Color Ember = Color.FromRgb(0xFF9438);
    public static readonly Color Gold = Color.FromRgb(0xFFCE54);
    public static readonly Color Blood = Color.FromRgb(0xD63038);
    public static readonly Color Frost = Color.FromRgb(0x4AA3FF);
    public static readonly Color Violet = Color.FromRgb(0xBA78FF);

    private static readonly Vector2 s_Reference = new(640f, 360f);
    private static readonly Color s_Night = Color.FromRgb(0x14111C);

    /// <summary>A dark canvas that always holds the reference size.</summary>
    public static Canvas NewCanvas()
    {
        EventSystem.Ensure();
        var canvas = Canvas.Create("Canvas", 10, referenceSize: s_Reference, catchesPointer: true);
        canvas.Rect.Solid(s_Night);
        canvas.Rect.Resized += ChooseMatch;
        ChooseMatch();
        return canvas;

        void ChooseMatch() => canvas.Match = Screen.Width * s_Reference.Y < Screen.Height * s_Reference.X ? 0f : 1f;
    }

    /// <summary>A rect of the reference size in the middle of a new canvas.</summary>
    public static UIRect NewPage() => NewCanvas().Rect.AddChild("Page").Place(Vector2.Half, s_Reference);

    public static UIRect At(this UIRect rect, float x, float y, float width, float height) =>
        rect.Place(Vector2.Up, new(width, height), new(x, -y));

    public static Image Solid(this UIRect parent, Color color) => parent.Picture((Sprite?)null, color);

    /// <summary>Stretched over the parent; sliced if the sprite has borders.</summary>
    public static Image Picture(this UIRect parent, string key, Color? color = null) => parent.Picture(Art.Sprite(key), color);

    public static Image Picture(this UIRect parent, Sprite? sprite, Color? color = null)
    {
        var image = parent.AddChild("Picture").Stretch().Add<Image>();
        (image.Sprite, image.Color) = (sprite, color ?? Color.White);
        image.Type = sprite.Exists() && sprite.Border != default ? ImageType.Sliced : ImageType.Simple;
        return image;
    }

    public static CanvasText Words(
        this UIRect parent, string words, Color? color = null, TextAlignment alignment = TextAlignment.MidlineLeft)
    {
        var text = parent.AddChild("Words").Stretch().Add<CanvasText>();
        (text.Text, text.Color, text.Alignment) = (words, color ?? Ink, alignment);
        return text;
    }

    /// <summary>A small, dim line of text.</summary>
    public static CanvasText Caption(this UIRect parent, string words, TextAlignment alignment = TextAlignment.MidlineLeft)
    {
        var text = parent.Words(words, DimInk, alignment);
        text.Size = 8f;
        return text;
    }

    public static UIRect Panel(this UIRect parent, string heading, float x, float y, float width, float height)
    {
        var panel = parent.Picture("ui.panel").Rect.At(x, y, width, height);
        var title = panel.Words(heading, Gold, TextAlignment.Midline);
        (title.Font, title.Size) = (FontLibrary.Title, 8f);
        title.Rect.At(0f, 10f, width, 12f);
        return panel;
    }

    public static Button Button(this UIRect parent, string label, Color? tint = null)
    {
        var plate = parent.Picture("ui.button", tint).Rect;
        plate.Words(label, alignment: TextAlignment.Midline);
        return plate.Add<Button>();
    }

    /// <summary>A list in a dark frame, whose rows are as high as they ask.</summary>
    public static ScrollView List(this UIRect parent, float x, float y, float width, float height, float spacing = 1f)
    {
        var frame = parent.Picture("ui.panel_dark").Rect.At(x, y, width, height);
        var list = ScrollView.Create(frame.AddChild("List").Stretch(3f));
        var column = list.Content!.Add<VerticalGroup>();
        (column.Spacing, column.Padding) = (spacing, 1f);
        (column.ControlsWidth, column.ExpandsWidth, column.ControlsHeight) = (true, true, true);
        return list;
    }

    /// <summary>A white spot that fades towards its rim.</summary>
    public static Sprite Glow() => new(Stage.Round(TextureFilter.Bilinear, distance => Maths.SmoothStep(1f - distance)));

    public static Sprite Ring() => new(Stage.Round(TextureFilter.Point, distance => distance is > 0.65f and < 1f ? 1f : 0f));

    /// <summary>Runs the action in every frame, with the seconds since the start.</summary>
    public static void Animate(this UIRect rect, Action<float> frame) => rect.Add<Stagehand>().Frame = frame;

    public static void Play(this UIRect rect, IEnumerator<Wait> script) => rect.Add<Stagehand>().StartRoutine(script);

    private sealed class Stagehand : Component
    {
        public Action<float>? Frame { get; set; }

        protected override void OnTick(float deltaTime) => Frame?.Invoke(Clock.RealTime);
    }
}
