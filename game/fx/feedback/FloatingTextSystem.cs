using Veyldrift.Combat;

namespace Veyldrift.FX;

internal sealed class FloatingTextSystem(SceneObject root)
{
    private SceneObject Root { get; } = root;

    public void Number(
        Vector2 position, float amount, bool crit, Element element, bool onPlayer, bool heal, object? key, bool dot, bool shieldOnly) { }

    public void Popup(Vector2 position, string? text, Color color, float scale, object? key = null) { }

    public void Tick(float realDeltaTime) { }

    public void Clear() { }
}
