using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Meta;

// Whose it is, and who may see it. In an online game each player sees only the loot that is theirs.
public abstract partial class PickupBase
{
    private const float DriftSpeed = 9f;

    private static readonly Color s_LocalMateShadow = new(0.4f, 0.88f, 1f);

    private bool m_IsHidden;
    private Color m_ShadowColor = Color.Black;

    /// <summary>It belongs to the companion's seat, else to the host's.</summary>
    public bool IsMates { get; private set; }

    /// <summary>It counts for both heroes: both see it, and either may take it.</summary>
    public virtual bool IsPartys => false;

    /// <summary>Whether the seat that acts now owns it.</summary>
    public bool ActorOwns => IsMates == CoopSeat.CompanionActing;

    /// <summary>The living hero who may take it.</summary>
    protected IPlayer? OwnerHero => Service.OwnerHero(this);

    internal void SetOwner(bool isMates)
    {
        IsMates = isMates && !IsPartys;
        bool isOnline = CoopState.Companion.Exists() && CoopState.CompanionOnline;
        var audience = SceneObject.GetOrAdd<SeatOwned>();
        audience.GuestOnly = isOnline && IsMates;
        audience.HostOnly = isOnline && !IsMates && !IsPartys;
        if (audience.GuestOnly)
            HideFromHost();
        m_ShadowColor = IsMates && !isOnline ? s_LocalMateShadow : Color.Black;
        Draw(deltaTime: 0f);
    }

    /// <summary>What is taken by touch comes the last bit by itself.</summary>
    protected void DriftTo(IPlayer hero, float deltaTime)
    {
        if (LootService.IsWithin(hero, Ground, LootService.PickupRadiusOf(hero)))
            MagnetMove(hero.Position, DriftSpeed, deltaTime);
    }

    /// <summary>The host's camera does not draw the guest's layer, but the guest is sent what is on it.</summary>
    private void HideFromHost()
    {
        m_IsHidden = true;
        Layers.SetBelow(SceneObject, Layers.GuestOnly);
    }

    /// <summary>Must come before the beam goes back to the pool, where anybody's loot may take it next.</summary>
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
        Layers.SetBelow(SceneObject, SceneObject.Layer);
        if (m_Beam.Exists())
        {
            m_Beam.Layer = Layers.Default;
            Layers.SetBelow(m_Beam, Layers.Default);
        }
    }
}
