using Veyldrift.Gfx;

namespace Veyldrift.Bosses;

/// <summary>The pair of wings on the wyrm's shoulders: folded in its sleep, beating heavily once it is awake.</summary>
internal sealed class WyrmWings
{
    private const float FoldedAngle = -38f;
    private const float AwakeAngle = -12f;
    private const float AwakeSwing = 16f;
    private const float UpstrokeShare = 0.62f;

    private static readonly Vector2 s_Shoulder = new(0.62f, 1f);

    // The joint lies on the left edge of the picture, whose pivot is at its foot.
    private static readonly Vector2 s_FromJoint = new(1.3125f, -1.09375f);

    private readonly WyrmPiece m_Shoulders;
    private float m_Phase;

    public WyrmWings(WyrmPiece shoulders, Color glow)
    {
        m_Shoulders = shoulders;
        Right = AddWing("WingR", side: 1f, glow);
        Left = AddWing("WingL", side: -1f, glow);
    }

    public SpriteRenderer Right { get; }

    public SpriteRenderer Left { get; }

    /// <summary>-1 with the wings down, 1 with the wings up.</summary>
    public float Beat { get; private set; }

    /// <param name="awake">0 asleep, 1 awake.</param>
    /// <param name="takeoff">0 on the ground, 1 once it flies away.</param>
    public void Tick(float deltaTime, float awake, float takeoff)
    {
        m_Phase = Maths.Repeat(m_Phase + (3.2f + 1.1f * takeoff) * deltaTime, MathF.Tau);
        Beat = HeavyBeat(m_Phase / MathF.Tau);
        float angle = Maths.Lerp(FoldedAngle, AwakeSwing * (1f + takeoff) * Beat + AwakeAngle, awake);
        float width = 0.55f + 0.45f * awake;
        float height = awake > 0f ? width * (0.86f + 0.14f * Beat) : width;
        Pose(Right, 1f, angle, width, height);
        Pose(Left, -1f, angle, width, height);
    }

    /// <summary>A slow stroke up and a fast one down.</summary>
    private static float HeavyBeat(float share) => share < UpstrokeShare
        ? 2f * Maths.SmoothStep(share / UpstrokeShare) - 1f
        : 1f - 2f * Maths.SmoothStep((share - UpstrokeShare) / (1f - UpstrokeShare));

    private SpriteRenderer AddWing(string name, float side, Color glow)
    {
        var wing = new SceneObject(name, m_Shoulders.Picture.SceneObject);
        wing.Transform.LocalPosition = s_Shoulder * new Vector2(side, 1f);
        var picture = WyrmLook.Add(wing, "Art", Art.Sprite("boss.qo.dragon_blue_wing"), order: -1, glow);
        picture.Transform.LocalPosition = s_FromJoint;
        return picture;
    }

    private void Pose(SpriteRenderer picture, float side, float angle, float width, float height)
    {
        var joint = picture.SceneObject.Parent!.Transform;
        joint.LocalRotation = side * angle;
        joint.LocalScale = new Vector2(side * width, height);
        picture.Color = m_Shoulders.Picture.Color;
    }
}
