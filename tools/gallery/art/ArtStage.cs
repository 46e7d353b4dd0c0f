using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>What the scenes about the game's art stand on. It counts in art pixels from the lower left corner of the picture.</summary>
internal sealed class ArtStage
{
    public const float Cell = Sprite.ArtPixelsPerUnit;

    private const float FontPixelsPerEm = 10f;
    private const float FontPixelsPerLine = 13f;
    private const float FontPixelsPerLetter = 6.5f;
    private const float TextSizePerUnit = 10f;
    private const int FloorVariants = 8;

    private static readonly Color s_Ground = Color.FromRgb(0x2a2636);
    private static readonly Color s_LabelColor = Color.FromRgb(0xe8e0d0);
    private static readonly Color s_CryptAmbient = Color.FromRgb(0x7d89b8);
    private static readonly string[] s_EffectsThatCover = ["smoke", "dust", "blood", "death_puff", "poison", "shadow"];

    private readonly int m_Zoom;

    /// <param name="zoom">Screen pixels along one art pixel.</param>
    public ArtStage(int zoom, Color? ground = null)
    {
        m_Zoom = zoom;
        Size = new Vector2(Screen.Width, Screen.Height) / zoom;
        var camera = new SceneObject("Camera", null, Size / Cell / 2f).Add<Camera>();
        camera.Size = Size.Y / Cell / 2f;
        camera.ClearColor = ground ?? s_Ground;
    }

    public Vector2 Size { get; }

    /// <summary>The height of a line of labels.</summary>
    public float LabelHeight => LabelHeightAt(m_Zoom);

    public static float LabelHeightAt(int zoom) => MathF.Ceiling(FontPixelsPerLine * LabelZoom(zoom) / zoom);

    public static float LabelWidthAt(int zoom, string words) => words.Length * FontPixelsPerLetter * LabelZoom(zoom) / zoom;

    /// <summary>The largest zoom at which the content fits into the picture; 1 if it never does.</summary>
    public static int LargestZoom(int limit, Func<int, bool> fits) => Enumerable.Range(1, limit).LastOrDefault(fits, 1);

    /// <summary>The box around all these frames, in art pixels from their pivot.</summary>
    public static Bounds BoxAround(IEnumerable<Sprite> frames) =>
        frames.Select(frame => new Bounds(frame.Bounds.Center * Cell, frame.Bounds.Size * Cell)).Aggregate((a, b) => a.Union(b));

    /// <summary>Stands at the point with its pivot; a clip plays.</summary>
    public static SpriteRenderer Put(string key, Vector2 point) => Stage.Put(key, point / Cell);

    public static SpriteRenderer Put(Sprite sprite, Vector2 point) => Stage.Put(sprite, point / Cell, DrawLayers.Entities);

    /// <summary>Most effects are light, which is added to the picture.</summary>
    public static void BlendAsInGame(SpriteRenderer renderer, string key)
    {
        if (key.StartsWith("fx.") && !s_EffectsThatCover.Any(key.Contains))
            renderer.Material = Art.Registry?.SpriteAdditiveMaterial;
    }

    public static void Lamp(Vector2 point, Color color, float intensity, float radiusInCells) =>
        Stage.Lamp(point / Cell, color, intensity, radiusInCells);

    /// <summary>The floor and the gloom of the Sunken Crypts.</summary>
    public void LayCrypt()
    {
        for (float y = Cell / 2f; y < Size.Y + Cell; y += Cell)
        {
            for (float x = Cell / 2f; x < Size.X + Cell; x += Cell)
            {
                int variant = 1 + (int)(FloorVariants * MathF.Pow(SharedRandom.Value, 5f));
                Put(Art.Sprite($"tile.kit_crypts.floor_{variant}"), new Vector2(x, y)).SortingLayer = DrawLayers.Floor;
            }
        }

        Stage.Ambient(s_CryptAmbient, 0.42f);
    }

    /// <summary>Hangs from the point, and starts there or is centred on it.</summary>
    public void Label(string words, Vector2 point, bool centered = true)
    {
        var label = new SceneObject("Label", null, point / Cell).Add<WorldText>();
        (label.Text, label.Color, label.Wraps) = (words, s_LabelColor, false);
        label.Size = FontPixelsPerEm * LabelZoom(m_Zoom) / m_Zoom / Cell * TextSizePerUnit;
        label.Pivot = new Vector2(centered ? 0.5f : 0f, 1f);
        label.Alignment = centered ? TextAlignment.Top : TextAlignment.TopLeft;
        label.Renderer.SortingLayer = DrawLayers.WorldUI;
    }

    private static int LabelZoom(int zoom) => zoom > 3 ? 2 : 1;
}
