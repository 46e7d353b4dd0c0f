namespace Veyldrift.Bosses;

/// <summary>One laser beam, drawn.</summary>
internal sealed class BossBeam : Component
{
    public static BossBeam Create(SceneObject parent, int index) => throw new NotImplementedException();

    public void Show(bool on) => throw new NotImplementedException();

    /// <param name="charge01">How far the beam has grown.</param>
    public void Set(Vector2 origin, Vector2 dir, float length, float width, Color color, float time, float charge01) =>
        throw new NotImplementedException();
}
