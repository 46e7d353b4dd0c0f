/*
 * Draws a ring and a name for the hero given to Attach, and moves the name along in each late tick
 * for as long as that hero exists.
 */
using Veyldrift.Contracts;
using Veyldrift.Player;

namespace Veyldrift.Net;

/// <summary>The ring under an online guest's own hero, and the name over it, as the host sees them too.</summary>
public sealed class GuestOwnMarker : Component
{
    private const float NameHeight = 1f;

    private FeetRing m_Ring = null!;
    private HeroName m_Name = null!;
    private PlayerController m_Hero = null!;
    private string m_Label = "";

    public static void Attach(PlayerController hero, string? name)
    {
        // Attaching again to the same hero reuses its marker and only replaces the label.
        var marker = hero.SceneObject.GetOrAdd<GuestOwnMarker>();
        marker.m_Hero = hero;
        marker.m_Label = HeroName.Shortened(name);
    }

    protected override void OnCreated()
    {
        m_Ring = new FeetRing("GuestRing", SceneObject);
        m_Name = new HeroName("GuestName", SceneObject);
    }

    protected override void OnLateTick(float deltaTime)
    {
        if (!m_Hero.Exists())
            return;

        m_Ring.Show(m_Hero, CoopService.FriendColor);
        // The name is hidden while the hero looks to be falling or a cinematic plays; the ring is
        // shown regardless.
        m_Name.Enabled = !m_Hero.LooksFalling && !CinematicState.Playing;
        m_Name.Show(m_Label, CoopService.FriendColor.WithAlpha(1f));
        m_Name.SceneObject.Transform.Position = m_Hero.Center + NameHeight * Vector2.Up;
    }
}
