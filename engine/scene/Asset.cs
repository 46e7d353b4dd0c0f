namespace Veyldrift.Engine;

/// <summary>A named thing that lives outside the scene tree and can be shared: a texture, a sprite, a material, a font.</summary>
public abstract class Asset : EngineObject
{
    public string Name { get; set; } = "";

    public override string ToString() => $"{GetType().Name} '{Name}'";

    /// <summary>Gives back what the asset holds, inside the destroying call.</summary>
    protected virtual void OnDestroyed() { }

    internal sealed override void Withdraw()
    {
        MarkDestroyed();
        OnDestroyed();
    }
}
