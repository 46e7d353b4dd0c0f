using Veyldrift.CombatSystems;
using Veyldrift.Gfx;

namespace Veyldrift.Bosses;

/// <summary>One plate of the wyrm's back, or the end of its tail, over its shadow.</summary>
internal sealed class WyrmPiece
{
    /// <summary>The height of a plate's middle over the ground.</summary>
    public const float Middle = 1.265625f;

    private const float WidthOfShadow = 0.8f;
    private const float TailBeyondMiddle = 0.7f;

    private readonly SceneObject m_Root;
    private readonly SpriteRenderer m_Shadow;
    private readonly Vector2 m_Size;

    public WyrmPiece(SceneObject body, string key, Color glow)
    {
        m_Root = new SceneObject("Part", body);
        m_Root.Add<SortingGroup>().SortingLayer = DrawLayers.Entities;

        var sprite = Art.Sprite(key);
        m_Size = WyrmLook.Scale * sprite.Bounds.Size;
        Picture = WyrmLook.Add(m_Root, "Visual", sprite, order: 0, glow);
        m_Shadow = CombatMaterials.NewRenderer(body, "Shadow", BossSprites.Shadow, CombatMaterials.Unlit, DrawLayers.Shadows);
        m_Shadow.Enabled = true;
    }

    public SpriteRenderer Picture { get; }

    /// <param name="feet">The ground below it.</param>
    /// <param name="sortY">How far back it is drawn, at least as far as it stands.</param>
    /// <param name="pointing">Where the tail points; none for a plate, which always stands upright.</param>
    public void Place(Vector2 feet, float sortY, in WyrmPose pose, Vector2? pointing)
    {
        m_Root.Transform.Position = new Vector2(feet.X, sortY);
        var local = new Vector2(0f, pose.Height - (sortY - feet.Y));
        var visual = Picture.Transform;
        visual.LocalScale = WyrmLook.Scale * pose.Size * new Vector2(1f, pose.Breath);
        if (pointing is { } direction)
        {
            // Its picture hangs from the middle of the last plate.
            visual.LocalRotation = QuarterTurn(direction);
            local += new Vector2(0f, Middle) + TailBeyondMiddle * pose.Size * m_Size.Y * Vector2.Down.Rotated(visual.LocalRotation);
        }

        visual.LocalPosition = local;
        Picture.Color = Color.White.WithAlpha(pose.Alpha);

        float nearness = 1f / (1f + 0.25f * pose.Height);
        m_Shadow.Transform.Position = feet + new Vector2(0f, 0.05f);
        m_Shadow.Transform.LocalScale = Vector2.One * (nearness * m_Size.X * WidthOfShadow / 2f);
        m_Shadow.Color = Color.Black.WithAlpha(pose.Alpha * nearness * pose.ShadowAlpha);
    }

    /// <summary>The turn from straight down.</summary>
    private static float QuarterTurn(Vector2 direction)
    {
        if (MathF.Abs(direction.X) > MathF.Abs(direction.Y))
            return direction.X > 0f ? 90f : -90f;
        return direction.Y > 0f ? 180f : 0f;
    }
}
