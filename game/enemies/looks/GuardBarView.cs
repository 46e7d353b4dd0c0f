/*
 * Holds the scene object it is given as its parent; the calls for layout, ticking, hits, breaks
 * and hiding have empty bodies.
 */
using Veyldrift.Combat;

namespace Veyldrift.Enemies;

/// <summary>The segmented stagger bar over a heavy foe.</summary>
public sealed class GuardBarView(SceneObject parent)
{
    public SceneObject Parent => parent;

    public void Layout(int segments, float width, Vector2 localPosition) { }

    public void Tick(GuardMeter meter, float deltaTime, bool visible) { }

    public void OnHit() { }

    public void OnBreak() { }

    public void Hide() { }
}
