namespace Veyldrift.FX;

/// <summary>The motes in the air around the camera.</summary>
internal sealed class AmbientController(SceneObject parent)
{
    private SceneObject Parent { get; } = parent;

    public float Budget { get; set; } = 1f;

    public void LateTick() { }
}
