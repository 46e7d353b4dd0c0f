namespace Veyldrift.FX;

/// <summary>Flashes the whole screen, above the interface.</summary>
internal sealed class ScreenOverlay
{
    public void Build(SceneObject parent) { }

    public void Flash(Color color, float seconds) { }

    public void ClearFlash() { }

    public void Tick(float damageWeight, float lowHealthWeight, bool drawVignette) { }
}
