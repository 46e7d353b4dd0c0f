namespace Veyldrift.FX;

internal sealed class FxSpawner(SceneObject root)
{
    public FxBurstFallback Bursts { get; } = new(root);

    public SceneObject? Spawn(string key, Vector2 position, float rotation, float scale, Color? tint, Transform? follow) => null;

    public void Prewarm(int sprites) { }

    public void ClearAll() { }
}
