/*
 * Flips a sprite so that it looks at the nearest hero, checking at intervals of real time instead
 * of each frame. Add attaches it to the renderer's own object, from which distances are measured.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>Turns a figure towards the nearest hero. Its picture faces right.</summary>
public sealed class NpcFacing : Component
{
    public const float UsualRange = 4.5f;

    private const float SecondsBetweenLooks = 0.2f;
    private const float TooCloseToTell = 0.2f;

    private SpriteRenderer? m_Renderer;
    private float m_Range;
    private Interval m_LookDue = new(SecondsBetweenLooks);

    /// <summary>
    /// Returns null without a renderer, so callers can pass on a picture that failed to load.
    /// </summary>
    public static NpcFacing? Add(SpriteRenderer? renderer, float range = UsualRange)
    {
        if (!renderer.Exists())
            return null;

        var facing = renderer.SceneObject.Add<NpcFacing>();
        facing.m_Renderer = renderer;
        facing.m_Range = range;
        return facing;
    }

    protected override void OnTick(float deltaTime)
    {
        if (!m_LookDue.Tick(Clock.RealDeltaTime) || !m_Renderer.Exists())
            return;

        var hero = Party.Nearest(Transform.Position).OrNone() ?? Party.Own.Hero;
        if (!hero.Exists())
            return;

        var toHero = hero.Position - Transform.Position;
        // Within 0.2 sideways the figure keeps its side, or it would flicker as a hero passes
        // above or below. Beyond the range it also stays: 4 left and 3 down is 5 away, more than
        // 4.5.
        if (MathF.Abs(toHero.X) >= TooCloseToTell && toHero.Length <= m_Range)
            m_Renderer.FlipX = toHero.X < 0f;
    }
}
