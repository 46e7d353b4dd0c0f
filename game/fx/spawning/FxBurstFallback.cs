namespace Veyldrift.FX;

internal sealed class FxBurstFallback(SceneObject root)
{
    private SceneObject Root { get; } = root;

    public float Budget { get; set; } = 1f;
}
