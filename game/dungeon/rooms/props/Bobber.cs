/*
 * Moves the first child up and down on a sine wave around a point above its resting place, which
 * is read once at the start, so the child must be attached by then.
 */
namespace Veyldrift.Dungeon;

/// <summary>Lets the first child of its object hover.</summary>
public sealed class Bobber : Component
{
    private const float MiddleHeight = 0.1f;
    private const float Swing = 0.08f;
    private const float Speed = 2.4f;

    private Transform? m_Child;
    private Vector2 m_Rest;
    private float m_Phase;

    protected override void OnStart()
    {
        if (SceneObject.Children is [var first, ..])
        {
            m_Child = first.Transform;
            m_Rest = m_Child.LocalPosition;
        }

        // A random phase keeps several bobbers from moving in step.
        m_Phase = SharedRandom.Range(0f, 6f);
    }

    protected override void OnTick(float deltaTime)
    {
        // The height runs from 0.02 to 0.18 above rest, so the child never sinks below it.
        if (m_Child.Exists())
            m_Child.LocalPosition = m_Rest + new Vector2(0f, MiddleHeight + Swing * MathF.Sin(Speed * Clock.Time + m_Phase));
    }
}
