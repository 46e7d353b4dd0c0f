namespace Veyldrift.FX;

/// <summary>A pooled light that somebody carries.</summary>
internal sealed class AttachedLightFx : Component
{
    public void Configure(Color color, float intensity, float radius, bool flicker) { }
}
