using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>
/// How the ring of a <see cref="RingEvent"/> is drawn: line, glow and light have the hero's colour, since it is safe inside, and a dark
/// veil covers all that lies outside.
/// </summary>
internal sealed class RingLook
{
    private const int Points = 72;
    private const float VeilRadius = 40f;
    private const float LightIntensity = 0.7f;

    // Dark rather than red, so that warnings still tell out there.
    private static readonly Color s_NearVeil = new(0.03f, 0.01f, 0.05f, 0.66f);
    private static readonly Color s_FarVeil = s_NearVeil.WithAlpha(0.82f);

    private readonly SceneObject m_Root;
    private readonly Vector2 m_Center;
    private readonly LineRenderer m_Glow;
    private readonly SpriteRenderer m_Core;
    private readonly Mesh m_Veil;
    private Light? m_Light;

    // The points of the ring come first, then those of the veil's outer edge.
    private readonly Vector2[] m_Circle = new Vector2[2 * Points];
    private readonly Color[] m_Colors = new Color[2 * Points];

    public RingLook(SceneObject parent, Vector2 center)
    {
        m_Root = new SceneObject("Ring", parent, Vector2.Zero);
        m_Center = center;
        m_Glow = AddGlow();
        m_Core = PropFactory.Part(m_Root, "RingCore", RoundShapes.Ring(VeilRadius), DrawLayers.Shadows, order: 25, PropFactory.Additive);
        m_Core.Transform.Position = center;
        m_Veil = new Mesh { Name = "ring_veil", Triangles = Triangles() };
        var veil = new SceneObject("RingDanger", m_Root).Add<MeshRenderer>();
        veil.Mesh = m_Veil;
        veil.Material = PropFactory.Unlit;
        veil.SortingLayer = DrawLayers.FloorDecal;
        veil.SortingOrder = 20;
        Draw(VeilRadius, ring: 0f, veil: 0f);
    }

    /// <param name="ring">The opacity of the line.</param>
    /// <param name="veil">How dark it is outside, from 0 to 1.</param>
    public void Draw(float radius, float ring, float veil)
    {
        for (int i = 0; i < Points; i++)
        {
            var direction = Vector2.FromAngle(360f / Points * i);
            m_Circle[i] = m_Center + radius * direction;
            m_Circle[Points + i] = m_Center + VeilRadius * direction;
        }

        m_Core.Sprite = RoundShapes.Ring(radius);
        m_Core.Transform.LocalScale = Vector2.One * RoundShapes.Scale(m_Core.Sprite, radius);
        m_Core.Color = HeroColors.Alone.WithAlpha(ring);
        m_Glow.SetPoints(m_Circle.AsSpan(0, Points));
        m_Glow.StartColor = m_Glow.EndColor = HeroColors.Alone.WithAlpha(0.3f * ring);

        Array.Fill(m_Colors, s_NearVeil.WithAlpha(s_NearVeil.A * veil), 0, Points);
        Array.Fill(m_Colors, s_FarVeil.WithAlpha(s_FarVeil.A * veil), Points, Points);
        m_Veil.Positions = m_Circle;
        m_Veil.Colors = m_Colors;
        if (m_Light.Exists())
            m_Light.Intensity = LightIntensity * ring;
    }

    /// <summary>Lets the safe place inside the ring glow.</summary>
    public void LightUp(float radius)
    {
        var holder = new SceneObject("RingLight", m_Root, m_Center);
        m_Light = DungeonLights.CreateLocal(holder, HeroColors.Alone, LightIntensity, radius, flicker: false).Get<Light>();
    }

    public void Destroy() => m_Root.Destroy();

    private static int[] Triangles()
    {
        var triangles = new List<int>(6 * Points);
        for (int i = 0; i < Points; i++)
        {
            int next = (i + 1) % Points;
            triangles.AddRange([i, Points + i, next, next, Points + i, Points + next]);
        }

        return [.. triangles];
    }

    private LineRenderer AddGlow()
    {
        var line = new SceneObject("RingGlow", m_Root).Add<LineRenderer>();
        line.IsClosed = true;
        line.StartWidth = line.EndWidth = 0.6f;
        line.Material = PropFactory.Additive;
        line.SortingLayer = DrawLayers.Shadows;
        line.SortingOrder = 24;
        return line;
    }
}
