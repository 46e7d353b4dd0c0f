namespace Veyldrift.FX;

/// <summary>What the pool copies loot beams and attached lights from.</summary>
internal sealed class FxTemplates(SceneObject parent)
{
    private SceneObject Parent { get; } = parent;

    public SceneObject? LootBeam => null;

    public SceneObject? AttachedLight => null;
}
