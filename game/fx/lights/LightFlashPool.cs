namespace Veyldrift.FX;

/// <summary>Short flashes of light, of which only so many shine at once.</summary>
internal sealed class LightFlashPool(SceneObject root)
{
    private SceneObject Root { get; } = root;

    public int Budget { get; set; } = 16;

    public void Flash(Vector2 position, Color color, float intensity, float radius, float seconds) { }

    public void Tick() { }

    public void Clear() { }
}
