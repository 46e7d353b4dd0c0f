using Veyldrift.CombatSystems;
using Veyldrift.Gfx;
using Veyldrift.Player;

namespace Veyldrift.Net;

/// <summary>The ring under an online guest's own hero, and the name over it.</summary>
public sealed class GuestOwnMarker : Component
{
    private const int RingOrder = 30;
    private const int NameOrder = 9;
    private const float NameSize = 2.8f;
    private const float NameHeight = 1f;
    private const float NameAlpha = 0.85f;
    private const float DownAlpha = 0.2f;

    private static readonly Vector2 s_RingPlace = new(0f, 0.05f);
    private static readonly Vector2 s_RingSize = new(0.95f, 0.4275f);

    private SpriteRenderer m_Ring = null!;
    private HeroName m_Name = null!;
    private PlayerController m_Hero = null!;
    private string m_Label = "";

    /// <summary>The second player's colour, on both screens.</summary>
    public static Color MateColor { get; } = new(0.4f, 0.88f, 1f, 0.6f);

    public static void Attach(PlayerController? hero, string? name)
    {
        if (!hero.Exists())
            return;

        var marker = hero.SceneObject.GetOrAdd<GuestOwnMarker>();
        marker.m_Hero = hero;
        marker.SetName(name);
    }

    public void SetName(string? name) => m_Label = HeroName.Shortened(name);

    protected override void OnCreated()
    {
        var ring = new SceneObject("GuestRing", SceneObject);
        ring.Transform.LocalPosition = s_RingPlace;
        ring.Transform.LocalScale = s_RingSize;
        m_Ring = ring.Add<SpriteRenderer>();
        m_Ring.Sprite = ProceduralSprites.Ring;
        m_Ring.SortingLayer = DrawLayers.FloorDecal;
        m_Ring.SortingOrder = RingOrder;
        m_Name = new HeroName("GuestName", SceneObject, NameSize, NameOrder);
    }

    protected override void OnLateTick(float deltaTime)
    {
        if (!m_Hero.Exists())
            return;

        m_Ring.Enabled = m_Name.Enabled = !m_Hero.LooksFalling;
        if (!m_Ring.Enabled)
            return;

        m_Ring.Color = m_Hero.Health.IsAlive ? MateColor : MateColor.WithAlpha(DownAlpha);
        m_Name.Show(m_Label, MateColor.WithAlpha(NameAlpha));
        m_Name.SceneObject.Transform.Position = m_Hero.Center + NameHeight * Vector2.Up;
    }
}
