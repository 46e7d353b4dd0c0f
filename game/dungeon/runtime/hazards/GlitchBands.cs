/*
 * Shows a short burst of random bands on a canvas above the rest of the screen. Create builds the
 * canvas, image and small texture once; Flicker then paints a pattern, restarts the age and
 * activates the object. OnTick advances the age and sets the opacity from it, until Show
 * deactivates the object at the end. The dice come from the caller, so the patterns follow from
 * their state.
 */
using Veyldrift.FX;

namespace Veyldrift.Dungeon;

/// <summary>Coloured bands that flicker over the whole screen for a quarter of a second, as strongly as the player wants flashes.</summary>
internal sealed class GlitchBands : Component
{
    private const int OverEverything = 4000;
    private const int Width = 96;
    private const int Height = 54;
    private const int DashPixels = 6;
    /// <summary>
    /// The window opens as the second flash begins, so the pattern changes right after a dark gap.
    /// A long frame that jumps from 0.09 to 0.13 seconds misses it and keeps the first pattern.
    /// </summary>
    private const float RepaintFrom = 0.1f;
    private const float RepaintUntil = 0.12f;

    private static readonly Color32 s_Magenta = new(255, 40, 200, 150);
    private static readonly Color32 s_Cyan = new(40, 230, 255, 140);
    private static readonly Color32 s_White = new(255, 255, 255, 120);

    private readonly Texture m_Texture = new(Width, Height, "glitch_bands");
    private ShowRng m_Rng = null!;
    private TextureImage m_Image = null!;
    private float m_Age;

    public static GlitchBands Create(SceneObject parent, ShowRng rng)
    {
        var canvas = Canvas.Create("RiftGlitchOverlay", OverEverything, parent);
        var bands = canvas.SceneObject.Add<GlitchBands>();
        bands.m_Rng = rng;
        bands.m_Image = new SceneObject("Bands", canvas.SceneObject).Add<TextureImage>();
        bands.m_Image.Rect.Stretch();
        bands.m_Image.Texture = bands.m_Texture;
        return bands;
    }

    public void Flicker()
    {
        m_Age = 0f;
        Paint();
        Show();
        SceneObject.Active = true;
    }

    /// <summary>The bands follow real time, or they would stay over whatever pauses the game.</summary>
    protected override void OnTick(float deltaTime)
    {
        m_Age += Clock.RealDeltaTime;
        if (m_Age is > RepaintFrom and < RepaintUntil)
            Paint();
        Show();
    }

    protected override void OnDestroyed() => m_Texture.Destroy();

    /// <summary>
    /// Three flashes, each weaker than the last, with gaps of 0.04 seconds. The last step ends at
    /// 0.26, which must match the limit in Show.
    /// </summary>
    private static float AlphaAt(float age) => age switch
    {
        < 0.06f => 0.55f,
        < 0.1f  => 0f,
        < 0.16f => 0.4f,
        < 0.2f  => 0f,
        < 0.26f => 0.25f,
        _       => 0f,
    };

    private void Show()
    {
        m_Image.Color = Color.White.WithAlpha(AlphaAt(m_Age) * FxSettings.FlashScale);
        if (m_Age >= 0.26f)
            SceneObject.Active = false;
    }

    private void Paint()
    {
        var pixels = m_Texture.Edit();
        pixels.Clear();
        // Four to eight bands; nine if the dice give exactly 1.
        for (int bands = 4 + (int)(5f * m_Rng.Next()); bands > 0; bands--)
            PaintBand(pixels);
    }

    private void PaintBand(Span<Color32> pixels)
    {
        int top = (int)(Height * m_Rng.Next());
        // With dice of 0.5 and 0.5, top is 27 and bottom 29, which makes two rows. If top comes
        // out as Height, the limit leaves no rows, so nothing is written past the texture.
        int bottom = Math.Min(Height, top + 1 + (int)(3f * m_Rng.Next()));
        var color = m_Rng.Next() switch { < 0.4f => s_Magenta, < 0.8f => s_Cyan, _ => s_White };
        int left = (int)(Width / 2f * m_Rng.Next());
        int right = Math.Min(Width, left + (int)((0.3f + 0.7f * m_Rng.Next()) * Width));
        bool isDashed = m_Rng.Next() < 0.5f;
        for (int y = top; y < bottom; y++)
        {
            for (int x = left; x < right; x++)
            {
                // Dashes count from the texture's edge and not from the band's, so columns 6 to 11
                // and 18 to 23 are filled and the dashes of different bands line up.
                if (!isDashed || x / DashPixels % 2 == 1)
                    pixels[y * Width + x] = color;
            }
        }
    }
}
