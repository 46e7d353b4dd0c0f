using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.CombatSystems;

/// <summary>Shots and effects take no light from the room: they are drawn as they are, or added to the picture.</summary>
public static class CombatMaterials
{
    private const float BrightestEdge = 1.2f;

    private static Material? s_OwnUnlit;
    private static Material? s_Hostile;

    public static Material Unlit =>
        (Art.Registry?.SpriteUnlitMaterial).OrNone()
        ?? s_OwnUnlit.OrNone()
        ?? (s_OwnUnlit = new Material(Shaders.SpriteUnlit, "Combat_SpriteUnlit (runtime)"));

    /// <summary>What hurts the heroes has a line in danger's red around its own shape, whatever it is made of.</summary>
    public static Material Hostile => s_Hostile.OrNone() ?? (s_Hostile = NewHostile());

    public static Material Additive => (Art.Registry?.SpriteAdditiveMaterial).OrNone() ?? Unlit;

    /// <summary>Without it glows cover what lies under them, and so are drawn fainter.</summary>
    public static bool HasAdditive => (Art.Registry?.SpriteAdditiveMaterial).Exists();

    public static void Apply(SpriteRenderer? renderer, Material? material)
    {
        if (renderer.Exists() && material.Exists())
            renderer.Material = material;
    }

    /// <summary>A renderer on a new child object, switched off until it has something to show.</summary>
    public static SpriteRenderer NewRenderer(
        SceneObject parent, string name, Sprite? sprite, Material material, SortingLayer layer, int order = 0)
    {
        var renderer = new SceneObject(name, parent).Add<SpriteRenderer>();
        renderer.Sprite = sprite;
        renderer.Material = material;
        renderer.SortingLayer = layer;
        renderer.SortingOrder = order;
        renderer.Enabled = false;
        return renderer;
    }

    /// <summary>A stopped emitter of glowing dots on a new child object.</summary>
    public static ParticleSystem NewMotes(SceneObject parent, string name, SortingLayer layer, int order, int most)
    {
        var motes = new SceneObject(name, parent).Add<ParticleSystem>();
        motes.Sprite = ProceduralSprites.Dot;
        motes.Material = Additive;
        motes.SortingLayer = layer;
        motes.SortingOrder = order;
        motes.MaxParticles = most;
        return motes;
    }

    internal static void ResetStatics() => s_OwnUnlit = s_Hostile = null;

    private static Material NewHostile()
    {
        var material = Unlit.Copy("Combat_Hostile (runtime)");
        material.Set(SpriteProperties.OutlineSize, 1f);
        material.Set(SpriteProperties.OutlineColor, Danger.Red.Scaled(BrightestEdge));
        return material;
    }
}
