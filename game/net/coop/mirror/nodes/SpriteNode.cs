/*
 * Shows one of the host's sprites. ReadContent only notes the reference and asks the assets for
 * the sprite, which comes back through Take, at once or when it has arrived. The other readers set
 * the look on the renderer directly.
 */
namespace Veyldrift.Net.Mirror;

internal sealed class SpriteNode : DrawnNode
{
    private readonly SpriteRenderer m_Renderer;

    public SpriteNode(SceneObject sceneObject) : this(sceneObject, sceneObject.Add<SpriteRenderer>()) { }

    private SpriteNode(SceneObject sceneObject, SpriteRenderer renderer) : base(sceneObject, renderer) => m_Renderer = renderer;

    public uint SpriteReference { get; private set; }

    public override void ReadContent(NetReader reader)
    {
        // This must be set before the call, since ShowSprite looks the sprite up by it.
        SpriteReference = reader.VarUInt();
        Assets.ShowSprite(this);
    }

    protected override float Paint => m_Renderer.Sprite.Exists() ? OnScreen(m_Renderer.Bounds.Size) : 0f;

    public void Take(Sprite? sprite)
    {
        m_Renderer.Sprite = sprite;
        // Paint measures the bounds of the new sprite, so this has to follow the assignment.
        FitIn();
    }

    public override void ReadColor(NetReader reader) => m_Renderer.Color = reader.Color32();

    public override void Show(NodeFlags flags)
    {
        base.Show(flags);
        m_Renderer.FlipX = (flags & NodeFlags.FlipX) != 0;
        m_Renderer.FlipY = (flags & NodeFlags.FlipY) != 0;
    }

    public override void ReadShape(NetReader reader)
    {
        m_Renderer.DrawMode = (SpriteDrawMode)reader.Choice((int)SpriteDrawMode.Tiled);
        // No size or tile mode travels for a simple sprite.
        if (m_Renderer.DrawMode == SpriteDrawMode.Simple)
            return;

        m_Renderer.Size = reader.Vec2();
        m_Renderer.TileMode = (SpriteTileMode)reader.Choice((int)SpriteTileMode.Adaptive);
    }
}
