namespace Veyldrift.FX;

/// <summary>Fades the light that lies over the whole scene.</summary>
internal sealed class LightingController(SceneObject root)
{
    private SceneObject Root { get; } = root;

    public void EnsureGlobalLight() { }

    public void SetAmbient(Color color, float intensity, float seconds) { }

    public void Tick(float realDeltaTime) { }
}
