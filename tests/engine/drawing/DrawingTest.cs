namespace Veyldrift.Engine.Tests;

/// <summary>A camera at the origin, three sorting layers and a sprite of one unit.</summary>
public abstract class DrawingTest : HostedTest
{
    protected DrawingTest()
    {
        SortingLayers.Register("Back", SortingLayers.DefaultName, "Front");
        Camera = new SceneObject("Camera").Add<Camera>();
    }

    protected Camera Camera { get; }

    protected Sprite Square { get; } = new(new Texture(16, 16));

    /// <summary>The names of the drawn objects from back to front, joined by spaces.</summary>
    protected string Drawn => string.Join(' ', Graphics.ListDraws(Camera).Select(entry => entry.Renderer.SceneObject.Name));

    protected SpriteRenderer Put(string name, float y = 0f, int order = 0, SceneObject? parent = null, string layer = "Default")
    {
        var renderer = new SceneObject(name, parent, new Vector2(0f, y)).Add<SpriteRenderer>();
        (renderer.Sprite, renderer.SortingOrder, renderer.SortingLayer) = (Square, order, SortingLayers.Find(layer));
        return renderer;
    }

    /// <summary>The vertices that the sprite program would get.</summary>
    private protected SpriteVertex[] Vertices()
    {
        var list = new DrawList();
        list.Build(Camera, Camera.View);
        return list.Brush.Quads.Vertices.ToArray();
    }

    protected Bounds[] Quads() => [.. Vertices().Chunk(4).Select(quad => Bounds.Around([.. quad.Select(vertex => vertex.Place.Position)]))];

    protected static void Write(Renderer renderer, PropertyId id, float value)
    {
        var block = new PropertyBlock();
        renderer.ReadBlock(block);
        block.Set(id, value);
        renderer.WriteBlock(block);
    }
}
