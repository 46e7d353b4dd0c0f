using Veyldrift.Core;

namespace Veyldrift.Gallery;

/// <summary>Photographs a moving scene at regular moments, and at the end shows the photos side by side instead of it.</summary>
internal sealed class FilmStrip : Component
{
    private const int FrameWidth = 2;

    private static readonly Color32 s_Mark = new(255, 40, 40, 255);

    private static FilmStrip? s_Last;

    private readonly List<Sprite> m_Photos = [];
    private Camera m_Camera = null!;
    private Interval m_Shutter;
    private int m_Count;

    /// <summary>The scene still has to play until the last photo is taken.</summary>
    public static bool IsShooting => s_Last.Exists() && s_Last.m_Photos.Count < s_Last.m_Count;

    public int Columns { get; set; } = 4;

    /// <summary>The size of one photo; none takes the whole view.</summary>
    public Vector2Int? Pixels { get; set; }

    /// <summary>Seconds that pass between the last photo of a row and the first of the next, beyond the usual.</summary>
    public float Pause { get; set; }

    /// <summary>Nothing is photographed before this says yes for the first time.</summary>
    public Func<bool>? Begins { get; set; }

    /// <summary>Asked at every photo: yes frames it in red.</summary>
    public Func<bool>? Marks { get; set; }

    /// <summary>Goes on taking photos while a blow holds the game's clock.</summary>
    public bool IsOnRealTime { get; set; }

    /// <summary>Takes --frames N and --every S; with no frames the scene just plays.</summary>
    public static FilmStrip Shoot(Camera camera, SceneOptions options, float every, int frames = 0)
    {
        var strip = new SceneObject("Film strip").Add<FilmStrip>();
        strip.m_Camera = camera;
        strip.m_Count = options.Number("frames", frames);
        strip.m_Shutter = new Interval(options.Number("every", every));
        s_Last = strip;
        return strip;
    }

    public void StartAfter(float seconds) => m_Shutter.DueIn(seconds);

    protected override void OnLateTick(float deltaTime)
    {
        if (m_Photos.Count == 0 && Begins?.Invoke() == false)
            return;
        if (m_Photos.Count == m_Count || !m_Shutter.TickEvenly(IsOnRealTime ? Clock.RealDeltaTime : deltaTime))
            return;

        m_Photos.Add(FloorStage.Photograph(m_Camera, Pixels));
        if (Marks?.Invoke() == true)
            Frame(m_Photos[^1].Texture!);
        if (m_Photos.Count % Columns == 0)
            m_Shutter.DueIn(m_Shutter.Period + Pause);
        if (m_Photos.Count < m_Count)
            return;

        foreach (var root in Scene.Roots.ToArray())
        {
            if (root != SceneObject)
                root.Destroy();
        }
        FloorStage.ShowSheet([.. m_Photos], Columns);
    }

    private static void Frame(Texture photo)
    {
        for (int y = 0; y < photo.Height; y++)
        {
            for (int x = 0; x < photo.Width; x++)
            {
                if (Math.Min(x, photo.Width - 1 - x) < FrameWidth || Math.Min(y, photo.Height - 1 - y) < FrameWidth)
                    photo.SetPixel(x, y, s_Mark);
            }
        }
    }
}
