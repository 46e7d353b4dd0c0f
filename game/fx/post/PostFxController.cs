namespace Veyldrift.FX;

/// <summary>Blends the look of the finished picture, and reddens it when the hero is hurt.</summary>
internal sealed class PostFxController
{
    /// <summary>Whether the camera draws the look; else the <see cref="ScreenOverlay"/> has to redden the screen.</summary>
    public bool PostActive => false;

    public float DamageWeight => 0f;

    public float LowHealthWeight => 0f;

    public void Build(SceneObject parent) { }

    public void ApplyQuality(int quality) { }

    public void PulseDamage(float strength) { }

    public void PulseChroma(float intensity, float seconds) { }

    public void Tick(float realDeltaTime) { }

    public void Dispose() { }
}
