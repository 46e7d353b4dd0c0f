using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>
/// How the ring of a <see cref="RingEvent"/> is drawn: line, glow and light have the hero's colour, since it is safe inside, and a dark
/// veil covers all that lies outside. Line and glow end at the room's walls, or they would show in the corridors behind its gates.
/// </summary>
internal sealed class RingLook
{
    private const int Points = 72;
    private const float VeilRadius = 40f;
    private const float GlowWidth = 0.6f;
    private const float LightIntensity = 0.7f;

    // Dark rather than red, so that warnings still tell out there.
    private static readonly Color s_NearVeil = new(0.03f, 0.01f, 0.05f, 0.66f);
    private static readonly Color s_FarVeil = s_NearVeil.WithAlpha(0.82f);

    private readonly SceneObject m_Root;
    private readonly Vector2 m_Center;
    private readonly Rect m_Room;
    private readonly Mesh m_Glow;
    private readonly SpriteRenderer m_Core;
    private readonly Mesh m_Veil;
    private Light? m_Light;
    private float m_Radius;

    // The points of a band's inner edge come first, then those of its outer edge.
    private readonly Vector2[] m_Circle = new Vector2[2 * Points];
    private readonly Color[] m_Colors = new Color[2 * Points];

    public RingLook(SceneObject parent, Vector2 center, Rect room)
    {
        m_Root = new SceneObject("Ring", parent, Vector2.Zero);
        (m_Center, m_Room) = (center, room);
        m_Glow = AddBand("RingGlow", PropFactory.Additive, DrawLayers.Shadows, order: 24);
        m_Core = PropFactory.Part(m_Root, "RingCore", null, DrawLayers.Shadows, order: 25, PropFactory.Additive);
        m_Core.Transform.Position = center;
        m_Veil = AddBand("RingDanger", PropFactory.Unlit, DrawLayers.FloorDecal, order: 20);
        Draw(VeilRadius, ring: 0f, veil: 0f);
    }

    /// <param name="ring">The opacity of the line.</param>
    /// <param name="veil">How dark it is outside, from 0 to 1.</param>
    public void Draw(float radius, float ring, float veil)
    {
        if (radius != m_Radius)
            DrawCore(radius);
        m_Core.Color = HeroColors.Alone.WithAlpha(ring);

        Trace(radius - GlowWidth / 2f, radius + GlowWidth / 2f);
        for (int i = 0; i < m_Circle.Length; i++)
            m_Colors[i] = HeroColors.Alone.WithAlpha(m_Room.Contains(m_Circle[i]) ? 0.3f * ring : 0f);
        m_Glow.Positions = m_Circle;
        m_Glow.Colors = m_Colors;

        Trace(radius, VeilRadius);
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

    private void Trace(float innerRadius, float outerRadius)
    {
        for (int i = 0; i < Points; i++)
        {
            var direction = Vector2.FromAngle(360f / Points * i);
            m_Circle[i] = m_Center + innerRadius * direction;
            m_Circle[Points + i] = m_Center + outerRadius * direction;
        }
    }

    private Mesh AddBand(string name, Material? material, SortingLayer layer, int order)
    {
        var band = new SceneObject(name, m_Root).Add<MeshRenderer>();
        (band.Material, band.SortingLayer, band.SortingOrder) = (material, layer, order);
        return band.Mesh = new Mesh { Name = name, Triangles = Triangles() };
    }

    private void DrawCore(float radius)
    {
        m_Radius = radius;
        var whole = RoundShapes.Ring(radius);
        float scale = RoundShapes.Scale(whole, radius), pixels = whole.PixelsPerUnit / scale;
        m_Core.Transform.LocalScale = scale * Vector2.One;

        var middle = whole.Pivot * whole.Rect.Size;
        var min = Vector2.Max(Vector2.Zero, middle + pixels * (m_Room.Min - m_Center));
        var max = Vector2.Min(whole.Rect.Size, middle + pixels * (m_Room.Max - m_Center));
        var part = Rect.FromCorners(min, max);
        m_Core.Sprite = part.Size == whole.Rect.Size ? whole : new Sprite(whole.Texture, part, (middle - min) / part.Size, whole.PixelsPerUnit);
    }
}
