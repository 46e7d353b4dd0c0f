using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Meta;

// Whose it is, and who may see it. In an online game each player sees only the loot that is theirs.
public abstract partial class PickupBase
{
    private static readonly Color s_LocalMateShadow = new(0.4f, 0.88f, 1f);

    private bool m_IsMates;
    private bool m_IsHidden;
    private Color m_ShadowColor = Color.Black;

    /// <summary>The companion, for what belongs to the second seat.</summary>
    public IPlayer? Owner => m_IsMates ? CoopState.Companion : null;

    /// <summary>It belongs to the companion's seat.</summary>
    public bool HasOwner => m_IsMates;

    /// <summary>Whether the seat that acts now owns it.</summary>
    public bool ActorOwns => m_IsMates == CoopSeat.CompanionActing;

    /// <summary>The living hero who may take it.</summary>
    protected IPlayer? OwnerHero => Service.OwnerHero(this);

    protected float OwnerPickupRadius => LootService.PickupRadiusOf(OwnerHero);

    /// <summary>Gives it to the companion or, with none, to the host.</summary>
    internal void SetOwner(IPlayer? companion)
    {
        m_IsMates = companion.Exists();
        bool isOnline = CoopState.Companion.Exists() && CoopState.CompanionOnline;
        var audience = SceneObject.GetOrAdd<SeatOwned>();
        audience.GuestOnly = isOnline && m_IsMates;
        audience.HostOnly = isOnline && !m_IsMates;
        if (audience.GuestOnly)
            HideFromHost();
        m_ShadowColor = m_IsMates && !isOnline ? s_LocalMateShadow : Color.Black;
        Draw(deltaTime: 0f);
    }

    protected IPlayer? PlayerNear(float radius) => LootService.HeroWithin(OwnerHero, Ground, radius);

    private static void SetLayerBelow(SceneObject parent, int layer)
    {
        foreach (var child in parent.Children)
        {
            child.Layer = layer;
            SetLayerBelow(child, layer);
        }
    }

    /// <summary>The host's camera does not draw the guest's layer, but the guest is sent what is on it.</summary>
    private void HideFromHost()
    {
        m_IsHidden = true;
        SetLayerBelow(SceneObject, Layers.GuestOnly);
    }

    /// <summary>Before the beam goes back, for that may stand on anybody's loot next.</summary>
    private void ShowToEveryone()
    {
        if (SceneObject.Get<SeatOwned>().OrNone() is { } audience)
        {
            audience.GuestOnly = false;
            audience.HostOnly = false;
        }

        if (!m_IsHidden)
            return;

        m_IsHidden = false;
        SetLayerBelow(SceneObject, SceneObject.Layer);
        if (m_Beam.Exists())
        {
            m_Beam.Layer = Layers.Default;
            SetLayerBelow(m_Beam, Layers.Default);
        }
    }
}
