/*
 * Rebuilds a finished scene from values read off its renderers and lights, then compares the
 * pictures before and after. Build furnishes a DarkRoom with extra cases and calls ReplaceScene,
 * which copies each renderer and light under m_Root and switches the original off. Place makes the
 * copied objects, ParentFor rebuilds the sorting groups, and the Copy overloads carry the values
 * over. Once makes sure that assets shared in the original are shared in the copy too.
 */
using System.Runtime.InteropServices;

namespace Veyldrift.Gallery;

/// <summary>Like the co-op mirror, it reads a scene through its public values alone and builds it again, flat, from new assets.</summary>
internal sealed class MirrorScene
{
    /// <summary>
    /// Inactive until ReplaceScene has finished, so the copies come to life together and complete.
    /// </summary>
    private readonly SceneObject m_Root = new("Copy") { Active = false };
    private readonly Dictionary<Asset, Asset> m_Assets = [];
    private readonly Dictionary<SortingGroup, SceneObject> m_Groups = [];

    [Scene("mirror", "a busy room, read value by value and built again; checks that both pictures are the same")]
    private static void Build()
    {
        var room = new DarkRoom();
        // ReplaceScene copies no shadow settings of a light, so the pictures could not match with
        // shadows on.
        room.Aura.CastsShadows = false;
        var figure = Stage.Group("Figure", new Vector2(17f, 8f)).SceneObject;
        // Dissolve is set on this one renderer and not on its material, so the copy gets it only
        // through the property block.
        Stage.Put("enemy.big_demon.idle", figure.Transform.Position, figure).Write(block => block.Set(SpriteProperties.Dissolve, 0.3f));
        Stage.Put("weapon.knight_sword", new Vector2(18f, 9f), figure).Transform.Rotation = 90f;
        // Turns over what already hangs on the figure, which gives its parts a negative world
        // scale that the copy has to reproduce.
        figure.Transform.LocalScale = new Vector2(-1f, 1f);
        Stage.Label("Big <color=#ff6040>Demon</color>", new Vector2(17f, 12f));
        AddSign(figure);

        // Copied into an array, so the first picture's bytes are kept and can be paired with the
        // second's.
        byte[] before = MemoryMarshal.AsBytes(Graphics.ReadPicture().Pixels).ToArray();
        new MirrorScene().ReplaceScene();
        byte[] after = MemoryMarshal.AsBytes(Graphics.ReadPicture().Pixels).ToArray();

        // A filtered texture that lies elsewhere in the atlas may round the other way.
        int largest = before.Zip(after, (a, b) => Math.Abs(a - b)).Max();
        Stage.Check(largest <= 1, "the picture of the rebuilt scene is the same, to 1 of 255");
    }

    /// <summary>Wrapped, outlined, turned, and mirrored with the figure in whose group it sorts.</summary>
    private static void AddSign(SceneObject figure)
    {
        var sign = new SceneObject("Sign", figure, new Vector2(20f, 8f)).Add<WorldText>();
        (sign.Text, sign.Font, sign.Style, sign.BoxSize) = ("Beware of the mimic", FontLibrary.Title, TextStyle.Bold, new Vector2(4f, 2f));
        (sign.AutoSizes, sign.OutlineWidth, sign.Transform.Rotation, sign.Renderer.SortingOrder) = (true, 0.2f, 10f, 1);
    }

    private static void CopyValues(ShaderProgram program, Func<PropertyId, bool> isSet, Action<PropertyId> copy)
    {
        foreach (var property in program.Properties)
        {
            // Every kind but textures travels as a vector. Values that were not set are left out,
            // so the copy keeps the defaults of its program there.
            if (property.Kind != PropertyKind.Texture && isSet(property.Id))
                copy(property.Id);
        }
    }

    private void ReplaceScene()
    {
        List<Renderer> renderers = [];
        Renderer.FindAll(renderers);
        // In order of Id, so the copies are created in the same sequence as the originals.
        foreach (var renderer in renderers.OrderBy(renderer => renderer.Id))
        {
            Copy(renderer);
            // Comes after Copy, because Place reads Enabled from the original; the other way round
            // every copy would be switched off.
            renderer.Enabled = false;
        }

        // Works on an array, because the loop adds lights and disables others. Global lights are
        // neither copied nor disabled, so the ambient light goes on serving the new scene.
        foreach (var light in Light.All.ToArray().Where(light => light.Type != LightType.Global))
        {
            // Takes over Enabled before the original is switched off below.
            var copy = Place<Light>(light, m_Root);
            (copy.Color, copy.Intensity, copy.Falloff) = (light.Color, light.Intensity, light.Falloff);
            (copy.InnerRadius, copy.OuterRadius, light.Enabled) = (light.InnerRadius, light.OuterRadius, false);
        }

        m_Root.Active = true;
    }

    private static T Place<T>(Component original, SceneObject parent) where T : Component, new()
    {
        var copy = new SceneObject(typeof(T).Name, parent, original.Transform.Position).Add<T>();
        copy.Enabled = original.Enabled;
        // World rotation and scale go into the local ones, which is right only while no parent has
        // any of its own. A group therefore keeps the defaults: with the figure's scale of -1 on
        // its group, a child's world scale of -1 would be applied on top and the mirroring would
        // cancel out.
        if (copy is not SortingGroup)
            (copy.Transform.LocalRotation, copy.Transform.LocalScale) = (original.Transform.Rotation, original.Transform.Scale);
        return copy;
    }

    /// <summary>
    /// Finds the copy of the nearest sorting group around an object, or the root if there is none.
    /// Copies are kept in m_Groups, so all renderers of one group end up under the same object.
    /// </summary>
    private SceneObject ParentFor(SceneObject? original)
    {
        var group = SortingGroup.Around(original);
        if (!group.Exists())
            return m_Root;
        if (m_Groups.TryGetValue(group, out var known))
            return known;

        // Goes on from the group's parent, since a search from the group itself would find it
        // again. Nested groups are thus copied from the outside in.
        var copy = Place<SortingGroup>(group, ParentFor(group.SceneObject.Parent));
        (copy.SortingLayer, copy.SortingOrder) = (group.SortingLayer, group.SortingOrder);
        return m_Groups[group] = copy.SceneObject;
    }

    private void Copy(Renderer original)
    {
        var parent = ParentFor(original.SceneObject);
        Renderer copy = original switch
        {
            SpriteRenderer sprite => Copy(sprite, Place<SpriteRenderer>(original, parent)),
            TileLayer tiles => Copy(tiles, Place<TileLayer>(original, parent)),
            MeshRenderer mesh => Copy(mesh, Place<MeshRenderer>(original, parent)),
            _ => Copy(original.SceneObject.Get<WorldText>()!, Place<WorldText>(original, parent)),
        };
        (copy.SortingLayer, copy.SortingOrder) = (SortingLayers.At(original.SortingLayer.Value), original.SortingOrder);
        copy.Material = Copy(original.Material);

        var block = new PropertyBlock();
        // Values set on this renderer alone lie in its block and not in the material, so they are
        // copied separately.
        original.ReadBlock(block);
        copy.Write(values => CopyValues(original.Material.Program, block.IsSet, id => values.Set(id, block.GetVector(id))));
    }

    private SpriteRenderer Copy(SpriteRenderer original, SpriteRenderer copy)
    {
        (copy.Sprite, copy.Color, copy.FlipX, copy.FlipY) = (Copy(original.Sprite), original.Color, original.FlipX, original.FlipY);
        (copy.DrawMode, copy.Size, copy.TileMode) = (original.DrawMode, original.Size, original.TileMode);
        return copy;
    }

    private TileLayer Copy(TileLayer original, TileLayer copy)
    {
        (copy.Tint, copy.Anchor) = (original.Tint, original.Anchor);
        foreach (var cell in original.OccupiedCells)
        {
            var tile = original.GetTile(cell);
            if (!tile.Exists())
                continue;

            // The new tile holds nothing but the sprite. Colour and matrix are set per cell
            // afterwards, which is why overrides have to be allowed.
            copy.SetTile(cell, new Tile(Copy(tile.Sprite)) { AllowsOverrides = true });
            copy.SetColor(cell, original.GetColor(cell));
            copy.SetMatrix(cell, original.GetMatrix(cell));
        }

        return copy;
    }

    private static MeshRenderer Copy(MeshRenderer original, MeshRenderer copy)
    {
        // Mesh copies do not go through Once, so each renderer gets its own.
        copy.Mesh = original.Mesh!.Copy();
        return copy;
    }

    private static Renderer Copy(WorldText original, WorldText copy)
    {
        (copy.Text, copy.Color, copy.Size) = (original.Text, original.Color, original.Size);
        // The font is looked up by name and shared with the original rather than rebuilt.
        copy.Font = FontLibrary.Find(original.Font.Name)!;
        (copy.Alignment, copy.Style, copy.Wraps) = (original.Alignment, original.Style, original.Wraps);
        (copy.AutoSizes, copy.MinSize, copy.MaxSize) = (original.AutoSizes, original.MinSize, original.MaxSize);
        (copy.BoxSize, copy.Pivot) = (original.BoxSize, original.Pivot);
        return copy.Renderer;
    }

    private Material Copy(Material original) => Once(original, () =>
    {
        // The program is found again by name, and the set values and keywords are then put on the
        // fresh material.
        var copy = new Material(ShaderProgram.Find(original.Program.Name)!, original.Name);
        CopyValues(original.Program, original.Has, id => copy.Set(id, original.GetVector(id)));
        foreach (string keyword in original.Keywords)
            copy.SetKeyword(keyword, true);
        return copy;
    });

    private Sprite? Copy(Sprite? original) => !original.Exists() ? null
        : Once(original, () => new Sprite(Copy(original.Texture!), original.Rect, original.Pivot, original.PixelsPerUnit, original.Border));

    private Texture Copy(Texture original) => Once(original, () =>
    {
        // Goes through PNG bytes, so the pixels arrive as in a file. Filter and wrap are no part
        // of a PNG and are set by hand.
        var copy = Texture.FromPng(original.ToPng().Span, original.Name)!;
        (copy.Filter, copy.Wrap) = (original.Filter, original.Wrap);
        return copy;
    });

    /// <summary>
    /// Returns the copy already made for this asset, or makes and remembers it. The cast holds
    /// because each original is stored with a copy of its own type.
    /// </summary>
    private T Once<T>(T original, Func<T> copy) where T : Asset =>
        (T)(m_Assets.TryGetValue(original, out var known) ? known : m_Assets[original] = copy());
}
