namespace Veyldrift.FX;

/// <summary>Moves the main camera itself where no camera rig runs, and leaves it where it found it.</summary>
internal sealed class OwnCameraShake
{
    private Camera? m_Camera;
    private Vector2 m_Offset;

    public void MoveTo(Vector2 offset)
    {
        if (offset == m_Offset)
            return;

        var camera = Camera.Main;
        if (!camera.Exists())
            return;

        if (camera != m_Camera)
            m_Offset = default;
        camera.Transform.Position += offset - m_Offset;
        m_Camera = camera;
        m_Offset = offset;
    }
}
