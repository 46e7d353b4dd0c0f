using Veyldrift.Core;

namespace Veyldrift.Gallery;

/// <summary>Photographs a moving scene at regular moments, and at the end shows the photos side by side instead of it.</summary>
internal sealed class FilmStrip : Component
{
    private const int Columns = 4;

    private readonly List<Sprite> m_Photos = [];
    private Camera m_Camera = null!;
    private Interval m_Shutter;
    private int m_Count;

    /// <summary>Takes --frames N and --every S; with no frames the scene just plays.</summary>
    public static void Shoot(Camera camera, SceneOptions options, float every)
    {
        var strip = new SceneObject("Film strip").Add<FilmStrip>();
        strip.m_Camera = camera;
        strip.m_Count = options.Number("frames", 0);
        strip.m_Shutter = new Interval(options.Number("every", every));
    }

    protected override void OnLateTick(float deltaTime)
    {
        if (m_Photos.Count == m_Count || !m_Shutter.TickEvenly(deltaTime))
            return;

        m_Photos.Add(FloorStage.Photograph(m_Camera));
        if (m_Photos.Count < m_Count)
            return;

        foreach (var root in Scene.Roots.ToArray())
        {
            if (root != SceneObject)
                root.Destroy();
        }
        FloorStage.ShowSheet([.. m_Photos], Columns);
    }
}
