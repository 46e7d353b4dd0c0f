/*
 * Moves one piece of debris over a flat floor with a height kept apart, which Place adds to the
 * upward axis only when drawing. DebrisSystem starts a piece with Throw and then drives it with
 * Tick; it ends by making its object inactive. Throw sets the whole state anew, so a used piece
 * can be thrown again.
 */
using Veyldrift.Gfx;

namespace Veyldrift.FX;

/// <summary>
/// One chip or spark. It flies over a point of the floor at a height of its own: a chip bounces once and stays lying, a spark burns out
/// in the air.
/// </summary>
internal sealed class DebrisBit : Component
{
    private const float Gravity = 36f;
    private const float SparkGravity = 9f;
    private const float SpeedKeptInBounce = 0.32f;
    private const float WayKeptInBounce = 0.45f;
    /// <summary>
    /// A chip that comes down no faster than this lies still at once.
    /// </summary>
    private const float SlowestBounce = 2.5f;
    private const float ChipFadeSeconds = 0.45f;
    private const float SparkFadeShare = 0.6f;
    private const int FlyingOrder = 5;

    // A piece turns over so often in the air, by whole quarters, which keep its pixels square.
    private const float TurnsPerSecond = 9f;

    private SpriteRenderer m_Renderer = null!;
    private Vector2 m_Ground;
    private Vector2 m_Velocity;
    private float m_Height;
    private float m_Rise;
    private float m_Age;
    private float m_Life;
    private Color m_Color;
    private bool m_IsSpark;
    private bool m_IsLarge;
    private bool m_HasBounced;

    /// <summary>
    /// Also read by DebrisSystem, which gives up lying pieces first when it is over budget.
    /// </summary>
    public bool HasLanded { get; private set; }

    /// <summary>Velocities are in units a second.</summary>
    public void Throw(Vector2 ground, float height, Vector2 velocity, float rise, Color color, bool isSpark, bool isLarge)
    {
        m_Ground = ground;
        m_Height = height;
        m_Velocity = velocity;
        m_Rise = rise;
        m_Color = color;
        m_IsSpark = isSpark;
        m_IsLarge = isLarge;
        m_HasBounced = HasLanded = false;
        m_Age = 0f;
        // Sparks last 0.25 to 0.5 seconds, small chips 1.4 to 2.6 and large pieces 4.2 to 7.8.
        m_Life = isSpark ? SharedRandom.Range(0.25f, 0.5f) : SharedRandom.Range(1.4f, 2.6f) * (isLarge ? 3f : 1f);

        m_Renderer.Sprite = isLarge ? DebrisSprites.AnyPiece
            : SharedRandom.Value < (isSpark ? 0.35f : 0.45f) ? DebrisSprites.Chip : DebrisSprites.Dot;
        m_Renderer.Material = isSpark ? FxMaterials.Additive : FxMaterials.Lit;
        m_Renderer.SortingLayer = DrawLayers.FX;
        m_Renderer.SortingOrder = FlyingOrder;
        m_Renderer.Color = color;
        SceneObject.Active = true;
        Place();
    }

    public void Tick(float deltaTime)
    {
        m_Age += deltaTime;
        if (m_Age >= m_Life)
        {
            SceneObject.Active = false;
            return;
        }

        // A landed piece no longer moves but goes on ageing, so it still fades.
        if (!HasLanded)
            Fly(deltaTime);
        // A spark of 0.5 seconds fades through its last 0.3, a chip through its last 0.45. Before
        // that the clamp holds full colour.
        float fadeSeconds = m_IsSpark ? SparkFadeShare * m_Life : ChipFadeSeconds;
        m_Renderer.Color = m_Color.WithAlpha(m_Color.A * Maths.Clamp01((m_Life - m_Age) / fadeSeconds));
    }

    protected override void OnCreated() => m_Renderer = SceneObject.Add<SpriteRenderer>();

    private void Fly(float deltaTime)
    {
        m_Ground += m_Velocity * deltaTime;
        // In a step of 0.02 seconds a spark keeps 93 percent of its speed. The lower limit of 0
        // stops a long frame from turning the piece back.
        m_Velocity *= MathF.Max(0f, 1f - (m_IsSpark ? 3.5f : 0.6f) * deltaTime);
        m_Rise -= (m_IsSpark ? SparkGravity : Gravity) * deltaTime;
        m_Height += m_Rise * deltaTime;
        if (m_Height <= 0f && !m_IsSpark)
            TouchGround();
        Place();
    }

    /// <summary>
    /// A chip falling at 10 goes up again at 3.2 with 0.45 of its way; the second touch lands it
    /// whatever its speed.
    /// </summary>
    private void TouchGround()
    {
        m_Height = 0f;
        if (m_Rise < -SlowestBounce && !m_HasBounced)
        {
            m_HasBounced = true;
            m_Rise *= -SpeedKeptInBounce;
            m_Velocity *= WayKeptInBounce;
            return;
        }

        HasLanded = true;
        // From the flying layer down to the floor, so that the piece no longer covers what stands
        // there.
        m_Renderer.SortingLayer = DrawLayers.FloorDecal;
        m_Renderer.SortingOrder = DebrisSystem.LyingOrder;
    }

    private void Place()
    {
        Transform.Position = PixelGrid.Nearest(m_Ground + Vector2.Up * m_Height);
        // The cast drops the fraction: at an age of 0.25 seconds, 2.25 becomes 2 and the piece
        // stands at 180 degrees.
        Transform.LocalRotation = m_IsLarge ? 90f * (int)(TurnsPerSecond * m_Age) : 0f;
    }
}
