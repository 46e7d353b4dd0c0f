using Veyldrift.Combat;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>Builds what furnishes dungeon and hub, so that every prop stands, sorts, casts its shadow and blocks in the same way.</summary>
public static class PropFactory
{
    private const float ShadowAlpha = 0.38f;
    private const float ShadowFlatness = 0.6f;
    private const float ShadowLift = 0.05f;
    private const float SlowestLoop = 0.86f;
    private const float FastestLoop = 1.14f;
    private const int CircleOrder = 12;
    private const string RuneKey = "fx.fenwy_traps.magictrap_level_1";
    private const float LeastFootprintWidth = 0.5f;
    private const float LeastFootprintDepth = 0.55f;
    private const float MostFootprintDepth = 1.8f;

    public static Material? Lit => Art.Registry?.SpriteLitMaterial;

    public static Material? Unlit => Art.Registry?.SpriteUnlitMaterial;

    public static Material? Additive => Art.Registry?.GlowMaterial;

    /// <summary>A prop that sorts among the figures by its feet. The renderer hangs below its <see cref="RootOf">root</see>.</summary>
    public static SpriteRenderer Standing(
        SceneObject? parent, string name, Sprite? sprite, Vector2 feet, Color tint, float shadowWidth = 0f, bool flipX = false)
    {
        var root = new SceneObject(name, parent, feet);
        root.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;
        var renderer = Flat(root, "Sprite", sprite, feet, tint, DrawLayers.Entities, order: 0);
        renderer.FlipX = flipX;
        AlignBottom(renderer);
        if (shadowWidth > 0f)
            Shadow(root, shadowWidth);
        return renderer;
    }

    public static SpriteAnimator StandingAnim(
        SceneObject? parent, string name, string? animKey, Sprite? fallback, Vector2 feet, Color tint,
        float shadowWidth = 0f, bool flipX = false) =>
        Animate(Standing(parent, name, FirstSprite(animKey, fallback), feet, tint, shadowWidth, flipX), animKey);

    /// <summary>Lit, unless another material is given.</summary>
    public static SpriteRenderer Flat(
        SceneObject? parent, string name, Sprite? sprite, Vector2 center, Color tint, SortingLayer sortingLayer, int order,
        Material? material = null)
    {
        var renderer = new SceneObject(name, parent, center).Add<SpriteRenderer>();
        renderer.Sprite = sprite;
        renderer.Color = tint;
        renderer.SortingLayer = sortingLayer;
        renderer.SortingOrder = order;
        renderer.Material = material.Exists() ? material : Lit;
        return renderer;
    }

    /// <summary>A piece of something larger: a flat sprite in its own colours, at its parent's place.</summary>
    public static SpriteRenderer Part(
        SceneObject parent, string name, Sprite? sprite, SortingLayer sortingLayer, int order = 0, Material? material = null) =>
        Flat(parent, name, sprite, parent.Transform.Position, Color.White, sortingLayer, order, material);

    public static SpriteAnimator FlatAnim(
        SceneObject? parent, string name, string? animKey, Sprite? fallback, Vector2 center, Color tint,
        SortingLayer sortingLayer, int order, Material? material = null) =>
        Animate(Flat(parent, name, FirstSprite(animKey, fallback), center, tint, sortingLayer, order, material), animKey);

    /// <summary>A glowing circle on the floor, under what matters in a room.</summary>
    public static SpriteRenderer Circle(SceneObject parent, Vector2 center, Color color, Vector2 scale)
    {
        var circle = Flat(parent, "Circle", ProceduralArt.RitualCircle, center, color, DrawLayers.FloorDecal, CircleOrder, Additive);
        circle.Transform.LocalScale = scale;
        return circle;
    }

    /// <summary>A glowing rune that turns on the floor, a step below the <see cref="Circle"/>.</summary>
    public static void Rune(SceneObject parent, Vector2 center, Color color, float scale)
    {
        var rune = FlatAnim(
            parent, "Rune", RuneKey, ProceduralArt.RitualCircle, center, color, DrawLayers.FloorDecal, CircleOrder - 1, Additive);
        rune.Transform.LocalScale = Vector2.One * scale;
    }

    public static SpriteRenderer OnWall(
        SceneObject? parent, string name, Sprite? sprite, Vector2Int cell, Color tint, int orderOffset = 0) =>
        Flat(parent, name, sprite, CellGrid.CellCenter(cell), tint, DrawLayers.Entities, DungeonPainter.WallDecorOrder + orderOffset);

    public static SpriteRenderer Shadow(SceneObject parent, float width, float alpha = ShadowAlpha)
    {
        var shade = Color.Black.WithAlpha(alpha);
        var shadow = Flat(parent, "Shadow", ProceduralSprites.SoftBlob, default, shade, DrawLayers.Shadows, order: 0);
        shadow.Transform.LocalPosition = new Vector2(0f, ShadowLift);
        shadow.Transform.LocalScale = new Vector2(width, width * ShadowFlatness);
        return shadow;
    }

    /// <summary>Moves the renderer so that the middle of its sprite's lowest visible row lies on its parent's origin.</summary>
    public static void AlignBottom(SpriteRenderer? renderer)
    {
        if (!renderer.Exists() || !renderer.Sprite.Exists())
            return;

        var bounds = renderer.Sprite.Bounds;
        float middle = renderer.FlipX ? -bounds.Center.X : bounds.Center.X;
        renderer.Transform.LocalPosition = -new Vector2(middle, bounds.Min.Y + OpaqueBottomPad(renderer.Sprite));
    }

    /// <summary>The empty units under the sprite's feet.</summary>
    public static float OpaqueBottomPad(Sprite? sprite) => SpriteFeet.GapUnits(sprite);

    public static BoxCollider Blocker(SceneObject root, Vector2 size, Vector2 offset, int layer = Layers.Walls)
    {
        var box = new SceneObject("Collider", root) { Layer = layer }.Add<BoxCollider>();
        (box.Size, box.Offset) = (size, offset);
        return box;
    }

    /// <summary>Blocks where a prop meets the floor: nearly all of a wide one, a strip at the base of a narrow one.</summary>
    public static BoxCollider? FootprintBlocker(SceneObject? root, Sprite? sprite, float narrowMax = 0.95f)
    {
        if (!root.Exists())
            return null;
        if (!sprite.Exists())
            return Blocker(root, new Vector2(0.9f, 0.5f), new Vector2(0f, 0.25f));
        if (IsWide(sprite))
            return Blocker(root, WideFootprint(sprite), new Vector2(0f, WideFootprint(sprite).Y / 2f));

        float width = Maths.Clamp(0.75f * sprite.Bounds.Size.X, LeastFootprintWidth, narrowMax);
        return Blocker(root, new Vector2(width, LeastFootprintDepth), new Vector2(0f, 0.28f));
    }

    public static bool IsWide(Sprite? sprite) => sprite.Exists() && sprite.Bounds.Size.X >= MathF.Max(1.3f, 0.9f * sprite.Bounds.Size.Y);

    /// <summary>The prop that a standing sprite belongs to; for a flat sprite, the parent it was made under.</summary>
    public static SceneObject? RootOf(Component? part)
    {
        if (!part.Exists())
            return null;
        return part.SceneObject.Parent.Exists() ? part.SceneObject.Parent : part.SceneObject;
    }

    /// <summary>Loops get a pace of their own, so that a row of torches does not flicker in step.</summary>
    public static void PlayDesynced(SpriteAnimator animator, AnimClip? clip)
    {
        if (clip is null)
            return;

        animator.Play(clip, restart: true);
        animator.Speed = clip.Loop ? Rng.Shared.Range(SlowestLoop, FastestLoop) : 1f;
    }

    internal static Vector2 WideFootprint(Sprite sprite) =>
        new(0.88f * sprite.Bounds.Size.X, Maths.Clamp(0.62f * sprite.Bounds.Size.Y, LeastFootprintDepth, MostFootprintDepth));

    private static Sprite? FirstSprite(string? animKey, Sprite? fallback) =>
        Art.Anim(animKey)?.Frames is [var first, ..] ? first : fallback.Exists() ? fallback : Art.TrySprite(animKey);

    private static SpriteAnimator Animate(SpriteRenderer renderer, string? animKey)
    {
        var animator = renderer.SceneObject.Add<SpriteAnimator>();
        PlayDesynced(animator, Art.Anim(animKey));
        return animator;
    }
}
