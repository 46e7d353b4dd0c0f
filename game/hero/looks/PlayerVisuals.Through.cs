using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Player;

// The hero's picture once more, a little fainter and with a clear line round it, before all figures: nobody loses their hero in a crowd.
public sealed partial class PlayerVisuals
{
    private const float ThroughAlpha = 0.85f;
    private const float LineAlpha = 0.95f;

    // Before all figures, and behind the shots.
    private const int ThroughOrder = -1000;

    private readonly SpriteRenderer m_Through;

    private SpriteRenderer NewThrough(SceneObject root)
    {
        var through = NewLitRenderer("Through", root);
        through.Material = m_BodyMaterial.Copy("Hero (through)");
        through.Material.Set(SpriteProperties.OutlineSize, 1f);
        through.SortingLayer = DrawLayers.Projectiles;
        through.SortingOrder = ThroughOrder;
        return through;
    }

    /// <summary>In the colour of the hero's ring.</summary>
    private void ShowThrough(bool isMate)
    {
        m_Through.Enabled = BodyRenderer.Enabled && Visual.Active && !m_Dead;
        if (!m_Through.Enabled)
            return;

        m_Through.Material.Set(SpriteProperties.OutlineColor, HeroColors.Of(isMate).WithAlpha(LineAlpha / ThroughAlpha));
        m_Through.Sprite = BodyRenderer.Sprite;
        m_Through.FlipX = BodyRenderer.FlipX;
        m_Through.Color = BodyRenderer.Color.WithAlpha(ThroughAlpha * BodyRenderer.Color.A);
        m_Through.Transform.Position = BodyRenderer.Transform.Position;
        m_Through.Transform.LocalScale = BodyRenderer.Transform.Scale;
    }
}
