using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>The few things from which the scenes in the world are built. Places are in units.</summary>
internal static class Stage
{
    private const int RoundPixels = 32;
    private const float LampFalloff = 0.65f;

    public static Material Unlit => Art.Registry!.SpriteUnlitMaterial!;

    public static Material Additive => Art.Registry!.SpriteAdditiveMaterial!;

    /// <summary>A pixel-perfect camera that shows at least so many art pixels.</summary>
    public static Camera Camera(Vector2 center, int width = 480, int height = 270)
    {
        var camera = new SceneObject("Camera", null, center).Add<Camera>();
        camera.SceneObject.Add<PixelPerfect>().Reference = new Vector2Int(width, height);
        return camera;
    }

    /// <summary>The look with which the game starts.</summary>
    public static void Grade() => Graphics.PostProcessing = new PostProcessing
    {
        BloomIntensity = 0.8f,
        Contrast = 8f,
        Saturation = -10f,
        VignetteIntensity = 0.3f,
        VignetteColor = new Color(0.02f, 0.01f, 0.04f),
        HasGrain = true,
    };

    /// <summary>A picture of the game among the figures; a clip plays.</summary>
    public static SpriteRenderer Put(string key, Vector2 place, SceneObject? parent = null)
    {
        var renderer = Put(Art.Sprite(key), place, DrawLayers.Entities, parent: parent);
        if (Art.HasAnim(key))
            renderer.SceneObject.Add<SpriteAnimator>().Play(key);
        return renderer;
    }

    public static SpriteRenderer Put(Sprite sprite, Vector2 place, SortingLayer layer, int order = 0, SceneObject? parent = null)
    {
        var renderer = new SceneObject(sprite.Name, parent, place).Add<SpriteRenderer>();
        (renderer.Sprite, renderer.SortingLayer, renderer.SortingOrder) = (sprite, layer, order);
        return renderer;
    }

    public static SortingGroup Group(string name, Vector2 place)
    {
        var group = new SceneObject(name, null, place).Add<SortingGroup>();
        group.SortingLayer = DrawLayers.Entities;
        return group;
    }

    public static TileLayer Tiles(string name, SortingLayer layer, int order = 0)
    {
        var tiles = new SceneObject(name).Add<TileLayer>();
        (tiles.SortingLayer, tiles.SortingOrder) = (layer, order);
        return tiles;
    }

    public static Light Lamp(Vector2 place, Color color, float intensity, float radius, SceneObject? parent = null)
    {
        var light = new SceneObject("Lamp", parent, place).Add<Light>();
        (light.Color, light.Intensity, light.OuterRadius, light.Falloff) = (color, intensity, radius, LampFalloff);
        return light;
    }

    public static void Ambient(Color color, float intensity) => Lamp(Vector2.Zero, color, intensity, 0f).Type = LightType.Global;

    /// <summary>Centred, hanging from the place.</summary>
    public static void Label(string words, Vector2 place, float size = 3.125f)
    {
        var label = new SceneObject("Label", null, place).Add<WorldText>();
        (label.Text, label.Size, label.Color, label.Wraps) = (words, size, Color.FromRgb(0xd8d0c4), false);
        (label.Pivot, label.Alignment, label.Renderer.SortingLayer) = (new Vector2(0.5f, 1f), TextAlignment.Top, DrawLayers.WorldUI);
    }

    /// <summary>Changes some values of the renderer's block and leaves the others.</summary>
    public static void Write(this Renderer renderer, Action<PropertyBlock> change)
    {
        var block = new PropertyBlock();
        renderer.ReadBlock(block);
        change(block);
        renderer.WriteBlock(block);
    }

    public static void Outline(this Renderer renderer, Color color) => renderer.Write(block =>
    {
        block.Set(SpriteProperties.OutlineColor, color);
        block.Set(SpriteProperties.OutlineSize, 1f);
    });

    /// <summary>A soft white spot, one unit across.</summary>
    public static Sprite Glow() => new(
        Round(TextureFilter.Bilinear, distance => MathF.Pow(Maths.Clamp01(1f - distance), 3f)), pixelsPerUnit: RoundPixels);

    /// <summary>White, with an alpha that goes by the distance from the middle; the rim lies at 1.</summary>
    public static Texture Round(TextureFilter filter, Func<float, float> alphaAt)
    {
        var texture = new Texture(RoundPixels, RoundPixels, "Round") { Filter = filter };
        foreach (var (x, y) in new RectInt(0, 0, RoundPixels, RoundPixels))
        {
            float distance = 2f * (new Vector2(x + 0.5f, y + 0.5f) / RoundPixels - Vector2.Half).Length;
            texture.SetPixel(x, y, Color.White.WithAlpha(alphaAt(distance)));
        }

        return texture;
    }

    /// <summary>Ends the gallery with an error unless the claim holds.</summary>
    public static void Check(bool holds, string claim)
    {
        if (!holds)
            throw new InvalidOperationException($"It is not so that {claim}.");
        Console.WriteLine($"Checked: {claim}.");
    }
}
