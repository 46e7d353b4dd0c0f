/*
 * Builds the goblin's figure and moves it by hand on top of its sprite animation. Dress runs once
 * from Create and fills the renderers and the rest height that Animate relies on. Animate then
 * runs on each tick until the goblin is down, and reads the body's velocity for the facing and
 * m_IsRunning for the bounce. Bolt sets m_Hop to 1, and Animate lets it run out.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// A goblin with a golden rim and a sack on its back.
internal sealed partial class TreasureGoblin
{
    private const float StrideSpeed = 14f;
    private const float StrideHeight = 0.12f;
    private const float HopHeight = 0.3f;
    private const float HopLossPerSecond = 3f;
    private const float SackDistance = 0.5f;
    private const float SackSwayDegrees = 8f;
    private const float TurnSpeed = 0.2f;

    // Brighter than white, so that it blooms.
    private static readonly Color s_Rim = new(1.5f, 1.2f, 0.5f);

    private SpriteAnimator m_Animator = null!;
    private SpriteRenderer m_Figure = null!;
    private SpriteRenderer m_Sack = null!;
    private float m_RestHeight;
    private float m_Hop;

    private void Dress()
    {
        m_Animator = PropFactory.StandingAnim(
            SceneObject, "Visual", "enemy.goblin.idle", fallback: null, Transform.Position, Color.White, shadowWidth: 0.7f);
        m_Figure = m_Animator.Renderer!;
        // Read before the first bounce, as Animate sets the height from this value and not from
        // the last one, which would add up.
        m_RestHeight = m_Figure.Transform.LocalPosition.Y;
        GiveRim();

        m_Sack = PropFactory.Part(m_Figure.SceneObject, "Sack", Art.TrySprite("icon.hue32.item_sack"), m_Figure.SortingLayer, order: -1);
        // The sack is a child of the figure, so the figure's own height is taken off to put it
        // 0.55 above the feet.
        m_Sack.Transform.LocalPosition = new Vector2(-SackDistance, 0.55f - m_RestHeight);

        var glow = new SceneObject("Glow", SceneObject);
        glow.Transform.LocalPosition = new Vector2(0f, 0.6f);
        DungeonLights.Attach(glow, s_Light, intensity: 0.8f, radius: 2.6f, flicker: false);
    }

    private void GiveRim()
    {
        // Without a material that knows both outline properties the goblin simply goes without a
        // rim.
        if (Art.Registry?.FlashMaterial.OrNone() is not { } material
            || !material.Has(SpriteProperties.OutlineColor) || !material.Has(SpriteProperties.OutlineSize))
            return;

        m_Figure.Material = material;
        // The values go into a block for this renderer, so the material itself is not changed.
        var rim = new PropertyBlock();
        rim.Set(SpriteProperties.OutlineColor, s_Rim);
        rim.Set(SpriteProperties.OutlineSize, 1f);
        m_Figure.WriteBlock(rim);
    }

    private void Animate(float deltaTime)
    {
        // Below this sideways speed it keeps its last facing, so it does not flicker when it runs
        // straight up or down.
        if (MathF.Abs(m_Body.Velocity.X) > TurnSpeed)
            m_Figure.FlipX = m_Body.Velocity.X < 0f;

        float stride = m_IsRunning ? MathF.Sin(StrideSpeed * Clock.Time) : 0f;
        // From 1 to 0 in a third of a second.
        m_Hop = Maths.MoveTowards(m_Hop, 0f, HopLossPerSecond * deltaTime);
        var at = m_Figure.Transform.LocalPosition;
        // The absolute value gives two bounces for each full wave. With stride at 1 and hop at 0.5
        // the figure is 0.12 + 0.15 = 0.27 above its rest.
        m_Figure.Transform.LocalPosition = at with { Y = m_RestHeight + StrideHeight * MathF.Abs(stride) + HopHeight * m_Hop };

        // The sack is moved to the side away from the facing, and its sway is mirrored with it.
        float back = m_Figure.FlipX ? 1f : -1f;
        m_Sack.Transform.LocalPosition = m_Sack.Transform.LocalPosition with { X = back * SackDistance };
        m_Sack.Transform.LocalRotation = -back * SackSwayDegrees * stride;
    }
}
