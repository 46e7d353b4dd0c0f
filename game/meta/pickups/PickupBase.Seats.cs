using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Meta;

// Whose it is, and who may see it. In an online game each player sees only the loot that is theirs.
public abstract partial class PickupBase
{
    private const float DriftSpeed = 9f;

    private const float AskingRadius = 0.9f;

    // Whoever has stood so near for so long has seen what it is.
    private const float SeenRadius = 1.7f;
    private const float SeenSeconds = 1f;

    /// <summary>What its owner has in the run, for the friend's loot. Whoever sits there later is somebody else.</summary>
    private RunState? m_FriendsRun;

    private float m_SecondsSeen;
    private bool m_IsHidden;
    private LootMark? m_Mark;

    /// <summary>It belongs to the friend's seat, else to the host's.</summary>
    public bool IsFriends { get; private set; }

    /// <summary>It counts for both heroes: both see it, and either may take it.</summary>
    public virtual bool IsPartys => false;

    /// <summary>Two players at one screen see whose it is.</summary>
    protected virtual bool IsMarked => false;

    /// <summary>A friend plays at this device, with whom the host shares the profile that keeps what they find.</summary>
    protected static bool IsFriendHere => Party.IsPair && !Party.Friend.IsOnline;

    /// <summary>Whether the seat that acts now owns it.</summary>
    public bool ActorOwns => IsFriends == Party.Friend.IsActing && IsOwnerHere;

    /// <summary>False while the friend is away whose it is.</summary>
    internal bool IsOwnerHere => !IsFriends || (Party.IsPair && m_FriendsRun == Party.Friend.Run);

    /// <summary>Its owner would not take it.</summary>
    protected virtual bool IsDeclined => false;

    /// <summary>Its owner has stood before it for a moment. Whoever has not taken by then what waits for a press leaves it on purpose.</summary>
    protected bool IsLeft => m_SecondsSeen >= SeenSeconds;

    private bool IsOwnerNear => OwnerHero.OrNone() is { } hero && LootService.IsWithin(hero, Ground, SeenRadius);

    /// <summary>It lies there for the member, who would take it, and who may only be looking for a battery.</summary>
    internal bool IsMissedBy(Member member) =>
        !IsDeclined && (IsPartys || IsFriends == (member == Party.Friend))
        && ((IsOwnerHere && member.Hero.Exists()) || (IsFriends && PlayerDevices.IsFriendAwaited));

    /// <summary>The living hero who may take it.</summary>
    protected IPlayer? OwnerHero => Service.OwnerHero(this);

    internal void SetOwner(bool isFriends)
    {
        IsFriends = isFriends && !IsPartys;
        m_FriendsRun = IsFriends ? Party.Friend.Run : null;
        m_SecondsSeen = 0f;
        bool isOnline = Party.IsPair && Party.Friend.IsOnline;
        var audience = SceneObject.GetOrAdd<SeatOwned>();
        audience.GuestOnly = isOnline && IsFriends;
        audience.HostOnly = isOnline && !IsFriends && !IsPartys;
        if (audience.GuestOnly)
            HideFromHost();
        Draw(deltaTime: 0f);
    }

    /// <summary>Its owner has just put it down.</summary>
    internal void NoteSeen() => m_SecondsSeen = SeenSeconds;

    /// <summary>To be called every frame by what answers with <see cref="IsLeft"/>.</summary>
    protected void NoteOwner(float deltaTime)
    {
        if (!Airborne && IsOwnerNear)
            m_SecondsSeen += deltaTime;
    }

    /// <summary>What is taken by touch comes the last bit by itself.</summary>
    protected void DriftTo(IPlayer hero, float deltaTime)
    {
        if (LootService.IsWithin(hero, Ground, LootService.PickupRadiusOf(hero)))
            MagnetMove(hero.Position, DriftSpeed, deltaTime);
    }

    private void ShowMark()
    {
        // Another guest sees nothing of what the last one has left.
        if (m_IsHidden)
            SceneObject.Get<SeatOwned>()!.HostOnly = !IsOwnerHere;
        bool isAwaitingFriend = !m_IsHidden && !IsOwnerHere;
        if (!IsMarked || Airborne || !(IsFriendHere || isAwaitingFriend))
        {
            m_Mark?.Hide();
            return;
        }

        var owner = IsFriends ? Party.Friend : Party.Own;
        var other = (IsFriends ? Party.Own : Party.Friend).Hero;
        (m_Mark ??= new LootMark(SceneObject)).Show(owner, isAsked: other.Exists() && other.IsAlive && LootService.IsWithin(other, Ground, AskingRadius));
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
