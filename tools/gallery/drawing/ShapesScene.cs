/*
 * Shows the ways of drawing other than a plain sprite, each by a helper that builds its own
 * objects around a given place and labels them. Build sets the camera and the grade and spreads
 * the samples over two rows. The helpers keep no shared state, but Watch films what Mask has
 * built, so the places handed to those two belong together.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

internal static class ShapesScene
{
    private const int RingPoints = 72;
    private const int StripePixels = 8;

    [Scene("shapes", "sliced, tiled and masked sprites, lines, a mesh, and a second camera's picture as a sprite")]
    private static void Build()
    {
        Stage.Camera(Vector2.Zero, 320, 180).ClearColor = Color.FromRgb(0x24222f);
        Stage.Grade();
        Stretch("sliced", Art.Sprite("ui.button_primary"), SpriteDrawMode.Sliced, new Vector2(-6.5f, 3.5f));
        Stretch("tiled", Stripes(), SpriteDrawMode.Tiled, new Vector2(-1f, 3.5f));
        Mask(new Vector2(5.5f, 2.5f));
        Lines(new Vector2(-6f, -2f));
        Fan(new Vector2(0f, -2f));
        // The watched point is the middle of the stripes, which Mask puts one unit above its own
        // place of (5.5, 2.5). Move the mask and this point has to follow.
        Watch(new Vector2(5.5f, 3.5f), new Vector2(6f, -2f));
    }

    private static void Stretch(string name, Sprite sprite, SpriteDrawMode mode, Vector2 place)
    {
        var renderer = Stage.Put(sprite, place, DrawLayers.Entities);
        (renderer.DrawMode, renderer.Size) = (mode, new Vector2(4.25f, 1.75f));
        Stage.Label(name, place + Vector2.Down * 1.25f);
    }

    private static Sprite Stripes()
    {
        var texture = new Texture(StripePixels, StripePixels);
        // With i = 8y + x the sum modulo 8 equals (x + y) % 8, which gives diagonal stripes: x =
        // 1, y = 1 is i = 9, (9 + 1) % 8 = 2, so the first colour. The pattern repeats after 8
        // pixels both ways, so tiled copies join without a break.
        for (int i = 0; i < StripePixels * StripePixels; i++)
            texture.Edit()[i] = Color.FromRgb((i + i / StripePixels) % StripePixels < StripePixels / 2 ? 0xe8b030u : 0x302018u);
        return new Sprite(texture);
    }

    private static void Mask(Vector2 place)
    {
        // The group is the parent of both the mask and the stripes, and the stripes take part
        // through IsMasked.
        var group = Stage.Group("Masked", place).SceneObject;
        new SceneObject("Mask", group).Add<SpriteMask>().Sprite = Art.Sprite("enemy.big_demon.idle");
        var stripes = Stage.Put(Stripes(), place + Vector2.Up, DrawLayers.Entities, parent: group);
        (stripes.DrawMode, stripes.Size, stripes.IsMasked) = (SpriteDrawMode.Tiled, new Vector2(4f, 4f), true);
        Stage.Label("masked", place + Vector2.Down * 0.25f);
    }

    private static void Lines(Vector2 place)
    {
        var ring = Line(0.125f, 0.125f, new Color(2f, 0.5f, 0.3f), new Color(2f, 0.5f, 0.3f));
        ring.IsClosed = true;
        // The points go in steps of 5 degrees and stop at 355, because IsClosed joins the last to
        // the first. A point at 360 would double the first.
        ring.SetPoints([.. Enumerable.Range(0, RingPoints).Select(i => place + Vector2.FromAngle(360f * i / RingPoints) * 2f)]);

        var arc = Line(0.4f, 0.08f, new Color(0.7f, 0.9f, 2f), new Color(0.4f, 0.3f, 1f, 0.4f));
        arc.CapVertices = 3;
        // Six points zigzag from x = -1.35 to 1.4, with y switching between -0.5 and 0.5, so the
        // line has sharp bends to show.
        arc.SetPoints([.. Enumerable.Range(0, 6).Select(i => place + new Vector2(0.55f * i - 1.35f, i % 2 - 0.5f))]);
        Stage.Label("lines", place + Vector2.Down * 2.25f);
    }

    private static LineRenderer Line(float startWidth, float endWidth, Color start, Color end)
    {
        var line = new SceneObject("Line").Add<LineRenderer>();
        (line.StartWidth, line.EndWidth, line.StartColor, line.EndColor, line.Material) = (startWidth, endWidth, start, end, Stage.Unlit);
        return line;
    }

    private static void Fan(Vector2 place)
    {
        const int Corners = 6;
        var corners = Enumerable.Range(0, Corners);
        // The rim corners have the indices 0 to 5 and the middle comes last, at index 6, which is
        // Corners. Each triangle is the middle and two neighbours, and the modulo closes the fan:
        // i = 5 gives [6, 5, 0]. Colors must keep the order of Positions; the clear middle makes
        // the hues fade inwards.
        new SceneObject("Fan", null, place).Add<MeshRenderer>().Mesh = new Mesh
        {
            Positions = [.. corners.Select(i => Vector2.FromAngle(360f * i / Corners) * 2f), Vector2.Zero],
            Colors = [.. corners.Select(i => Color.FromHsv((float)i / Corners, 0.8f, 0.9f)), Color.Clear],
            Triangles = [.. corners.SelectMany(i => (int[])[Corners, i, (i + 1) % Corners])],
        };
        Stage.Label("mesh", place + Vector2.Down * 2.25f);
    }

    private static void Watch(Vector2 watched, Vector2 place)
    {
        // The camera draws into a texture of its own, which the sprite below then shows. The low
        // Order matters because the picture has to be filled before the main camera draws that
        // sprite.
        var camera = new SceneObject("Second camera", null, watched).Add<Camera>();
        (camera.Target, camera.Size, camera.Order) = (new RenderTarget(64, 64), 2f, -1);
        (camera.ClearColor, camera.UsesPostProcessing) = (Color.FromRgb(0x305060), false);
        Stage.Put(new Sprite(camera.Target), place, DrawLayers.Entities);
        Stage.Label("render target", place + Vector2.Down * 2.25f);
    }
}
