using Veyldrift.Contracts;
using Veyldrift.Gfx;

namespace Veyldrift.Abilities;

/// <summary>The glow under a hero whose effect is ready to go off.</summary>
/// <param name="size">Of the disc, in units.</param>
internal sealed class ReadyGlow(Color color, float size)
{
    private PooledVisual? m_Disc;

    public bool IsVisible => m_Disc.OrNone()?.InUse == true;

    public void Show(IPlayer player)
    {
        if (IsVisible || !player.Exists())
            return;

        m_Disc = PooledVisual.Spawn("ui.circle", player.Position, color.WithAlpha(0.22f), size, DrawLayers.FloorDecal, order: 2)
            .Follow(player.SceneObject.Transform, new Vector2(0f, 0.05f))
            .Pulse(0.1f, 5f);
        Cue.Fx("fx.sparkle", PlayerUtil.Center(player), scale: 0.8f, tint: color);
    }

    /// <summary>The effect has gone off.</summary>
    public void Burst()
    {
        if (IsVisible)
            m_Disc!.Timed(0.2f, scaleAtEnd: 1.8f);
        m_Disc = null;
    }

    public void Hide()
    {
        if (IsVisible)
            m_Disc!.Release();
        m_Disc = null;
    }
}
