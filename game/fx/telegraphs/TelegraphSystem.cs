namespace Veyldrift.FX;

internal sealed class TelegraphSystem(SceneObject root)
{
    private SceneObject Root { get; } = root;

    public SceneObject? Circle(Vector2 center, float radius, float duration, Color color) => null;

    public SceneObject? Line(Vector2 from, Vector2 direction, float length, float width, float duration, Color color) => null;

    public void Prewarm(int circles, int lines) { }

    public void ClearAll() { }
}
