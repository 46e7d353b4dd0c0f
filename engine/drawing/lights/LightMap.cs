namespace Veyldrift.Engine;

/// <summary>The sum of all lights over the view, one texel to an art pixel: light has the grain of the art at any window size.</summary>
internal sealed class LightMap
{
    private const float MarginUnits = 1f;

    // The map grows in steps of this many texels and never shrinks, so that a zoom does not make a new one in every frame.
    private const int SizeStep = 64;

    // Lamp colours move a little toward white, so that the colours of what they shine on survive.
    private const float Whitening = 0.1f;

    private const float MinRampUnits = 1e-3f;

    private static readonly PropertyId s_Map = "_LightMap";
    private static readonly PropertyId s_MapRect = "_LightMapRect";
    private static readonly PropertyId s_Area = "_Area";
    private static readonly Material s_PointLight = new(new ShaderProgram("Point light", "point_light") { Passes = Enum.GetNames<Pass>() });

    // Shared by all cameras, because the device keeps its copy of each for as long as it lives.
    private static readonly QuadStream<Vertex> s_Open = new();
    private static readonly QuadStream<Vertex> s_Shadowed = new();
    private static readonly ShadowRings s_Shadows = new();

    private RenderTarget? m_Map;

    private enum Pass { Open, Shadowed }

    public static bool AnyShines(Camera camera)
    {
        foreach (var light in Light.All)
        {
            if (light.IsLive && camera.Sees(light))
                return true;
        }

        return false;
    }

    /// <summary>Draws the map and offers it to all programs, which read it through "world.glsl".</summary>
    public void Paint(GraphicsDevice device, Camera camera, Rect view)
    {
        // Seen from very far, texels smaller than the screen's pixels would be wasted.
        float texelsPerUnit = MathF.Min(Sprite.ArtPixelsPerUnit, camera.PixelsPerUnit);
        var wanted = view.Grown(MarginUnits);
        var corner = Vector2Int.Floor(wanted.Min * texelsPerUnit);
        var used = Vector2Int.Floor(wanted.Size * texelsPerUnit) + new Vector2Int(1, 1);
        var area = new Rect((Vector2)corner / texelsPerUnit, (Vector2)used / texelsPerUnit);

        var size = new Vector2Int(Grow(m_Map?.Width, used.X), Grow(m_Map?.Height, used.Y));
        var map = RenderTarget.Fit(ref m_Map, size, TargetFormat.HalfFloat, TextureFilter.Point);
        map.Clear(Gather(camera, area));
        Graphics.Globals.Set(s_Map, map);
        Graphics.Globals.Set(s_MapRect, new Vector4(area.X, area.Y, texelsPerUnit / size.X, texelsPerUnit / size.Y));

        s_PointLight.Set(s_Area, new Vector4(area.X, area.Y, area.Width, area.Height));
        device.SetViewport(new RectInt(0, 0, used.X, used.Y));
        device.UseTable(s_Shadows.Rows);
        Draw(device, s_Open, Pass.Open);
        Draw(device, s_Shadowed, Pass.Shadowed);
    }

    public void Release() => m_Map?.Destroy();

    private static void Draw(GraphicsDevice device, QuadStream lights, Pass pass)
    {
        if (lights.QuadCount == 0 || !device.Use(s_PointLight, Blend.Add, pass: (int)pass))
            return;

        device.Upload(lights);
        device.Draw(lights, 0, lights.QuadCount);
    }

    private static int Grow(int? present, int needed) => Math.Max(present ?? 0, (needed + SizeStep - 1) / SizeStep * SizeStep);

    /// <summary>Makes a quad of each point light and returns the ambient light.</summary>
    private static Color Gather(Camera camera, Rect area)
    {
        s_Open.Clear();
        s_Shadowed.Clear();
        s_Shadows.Clear();
        Color? ambient = null;
        foreach (var light in Light.All)
        {
            if (!light.IsLive || !camera.Sees(light))
                continue;

            if (light.Type == LightType.Global)
                ambient = ambient.GetValueOrDefault() + LightSpace.ToLight(light.Color) * light.Intensity;
            else if (light is { Type: LightType.Point, Intensity: > 0f, OuterRadius: > 0f })
                AddPoint(light, area);
        }

        return ambient ?? Color.White;
    }

    private static void AddPoint(Light light, Rect area)
    {
        var center = light.Transform.Position;
        float outer = light.OuterRadius;
        if (!area.Grown(outer).Contains(center))
            return;

        var color = LightSpace.ToLight(Color.Lerp(light.Color, Color.White, Whitening)) * light.Intensity;
        float inner = MathF.Min(light.InnerRadius, outer - MinRampUnits);
        bool hasShadows = light is { CastsShadows: true, ShadowStrength: > 0f };
        var shape = new Vector4(inner, 1f / (outer - inner), Maths.Clamp01(light.Falloff), hasShadows ? s_Shadows.Add(center, outer) : 0);

        ReadOnlySpan<Vector2> corners = [new(-outer, -outer), new(-outer, outer), new(outer, outer), new(outer, -outer)];
        var quad = (hasShadows ? s_Shadowed : s_Open).Add();
        for (int i = 0; i < quad.Length; i++)
            quad[i] = new Vertex(center, corners[i], color.WithAlpha(Maths.Clamp01(light.ShadowStrength)), shape);
    }

    /// <param name="Color">With the strength of the shadows as alpha.</param>
    /// <param name="Shape">Inner radius, 1 / (outer - inner), falloff, and the first row of its ring of shadows.</param>
    private readonly record struct Vertex(Vector2 Center, Vector2 Offset, Color Color, Vector4 Shape);
}
