using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Net;

namespace Veyldrift.Player;

/// <summary>The second hero's seat, for a friend with a pad of their own or for the online guest. Its timers run on real time.</summary>
public sealed partial class CoopService : Component
{
    private const float MarkAlpha = 0.6f;

    private static CoopService? s_Instance;

    private readonly Subscriptions m_Heard = new();
    private readonly FriendPad m_PadReader = new();
    private Func<PlayerIntent>? m_GuestIntent;

    /// <summary>The device by which the second hero's player is known in a run; none for one without a name.</summary>
    private string? m_Device = FriendSeat.ThisDevice;
    private string? m_ClassId;

    /// <summary>The hero that the online guest has chosen for the town and the next run, and the build of which it has told last.</summary>
    private string? m_ChosenClass;
    private GuestLoadout? m_ToldLoadout;
    private PlayerController? m_Friend;
    private bool m_IsPullPending;

    public static Color HostColor => Party.Own.Color.WithAlpha(MarkAlpha);

    public static Color FriendColor => Party.Friend.Color.WithAlpha(MarkAlpha);

    /// <summary>This device's own hero, whoever acts.</summary>
    public static PlayerController? Host => Party.Own.Hero as PlayerController;

    /// <summary>The second hero.</summary>
    public static PlayerController? Friend => s_Instance.OrNone()?.m_Friend;

    /// <summary>What the second hero's player has in the host's run; none in the town.</summary>
    public static FriendSeat? SeatInRun => s_Instance.OrNone()?.m_Seat;

    /// <summary>A friend on this device plays the second hero, so there is no room for an online guest.</summary>
    public static bool LocalFriendActive => Pad is not null;

    public bool HasFriend => m_Friend.Exists();

    /// <summary>The build of the hero that the online guest plays; none until it has told of it.</summary>
    private GuestLoadout? Loadout => m_ToldLoadout?.ClassId == m_ClassId ? m_ToldLoadout : null;

    /// <summary>The second hero's, of a friend on this device.</summary>
    private static Gamepad? Pad => PlayerDevices.OfFriend;

    private static PlayerFactory? Heroes => GameServices.Get<IPlayerFactory>() as PlayerFactory;

    /// <summary>The second hero's player stops, whoever it is. What they have in a run stays there.</summary>
    public void Leave() => Leave(isLost: false);

    /// <param name="isLost">The friend has not meant to go, and a host who lies there waits for their help.</param>
    private void Leave(bool isLost)
    {
        // Who only looks in meanwhile does not end the wait for somebody else.
        bool isAwaited = IsHostWaiting && (isLost || (m_Help.IsRunning && m_Device != m_Awaited));
        // The host's session tells of a guest by name.
        bool isNews = m_GuestIntent is null && (HasFriend || Pad is not null);
        if (Pad is not null)
            PlayerServices.Tell(PlayerServices.UI, 0, static (ui, _) => ui.AnswerForFriend(), "ui.AnswerForFriend");
        if (isAwaited && isLost)
        {
            m_Help.Start(PlayerDevices.PatienceSeconds);
            m_Awaited = m_Device;
        }
        else if (!isAwaited)
        {
            ReleaseHostDeath();
        }

        DespawnFriend();
        PlayerDevices.Release();
        m_GuestIntent = null;
        m_Device = FriendSeat.ThisDevice;
        m_ToldLoadout = null;
        m_ChosenClass = null;
        Party.Friend.IsOnline = false;
        Party.Friend.Name = Party.Own.Name = null;
        m_OwnName = "";
        m_Seat = null;
        Party.CloseSeat();
        m_LeaveHeld = 0f;
        m_HintedPads.Clear();
        if (Host.OrNone() is { IsHubMode: false })
            m_Hint = null;
        HideMarkers();
        if (isNews)
            Say(Loc.T(isAwaited ? "ui.coop.pad_awaited" : "ui.coop.left"), FriendColor);
    }

    internal static void ResetStatics()
    {
        s_Instance = null;
        LastJoinRestored = false;
    }

    /// <summary>Tells it in the colour of the hero whom it is about.</summary>
    private static void Say(string text, Color color) => Cue.Toast(text, color: color.WithAlpha(1f));

    protected override void OnCreated() => s_Instance = this;

    protected override void OnEnabled()
    {
        m_Heard.Listen<PlayerSpawnedEvent>(OnHostSpawned);
        m_Heard.Listen<FloorStartedEvent>(OnFloorStarted);
        m_Heard.Listen<FloorClearedEvent>(OnFloorCleared);
        m_Heard.Listen<RoomClearedEvent>(OnRoomCleared);
        Party.XpShared += OnPartyXp;
        m_Heard.AtEnd(() => Party.XpShared -= OnPartyXp);
        Party.ClassChosen += OnClassChosen;
        m_Heard.AtEnd(() => Party.ClassChosen -= OnClassChosen);
    }

    protected override void OnDisabled() => m_Heard.Clear();

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(s_Instance, this))
            s_Instance = null;
    }

    protected override void OnTick(float deltaTime) => PlayerServices.Try(this, static coop => coop.TickSeat(), "coop.update");

    protected override void OnLateTick(float deltaTime) => PlayerServices.Try(this, static coop => coop.ShowMarkers(), "coop.markers");

    private void TickSeat()
    {
        PlayerDevices.Look();
        if (Pad is { IsConnected: false })
            Leave(isLost: true);

        PlayerDevices.FriendsPlace = FindPlace();
        if (Pad is null)
            TickAsking();
        if (Pad is null && m_GuestIntent is null)
        {
            TickAlone();
            return;
        }

        EnsureFriend();
        if (!HasFriend)
            return;

        if (Pad is { } pad)
            TickPad(pad);
        if (!HasFriend)
            return;

        if (m_IsPullPending)
            PullFriend(quiet: true);
        if (m_Seat is { } seat && Host.OrNone()?.Run is { } run)
        {
            Follow(seat.Run, run);
            seat.Seconds += Clock.RealDeltaTime;
        }

        if (Pad is not null)
            TickLeash();
        TickRevives(Clock.RealDeltaTime);
    }

    private PlayerIntent ReadIntent() => m_GuestIntent is { } guest ? guest() : m_PadReader.Read(Pad, inTown: m_Friend.OrNone()?.IsHubMode == true);

    /// <summary>What the pad does besides steering its hero.</summary>
    private void TickPad(Gamepad pad)
    {
        m_LeaveHeld = pad.IsHeld(PadButton.Select) ? m_LeaveHeld + Clock.RealDeltaTime : 0f;
        if (m_LeaveHeld >= LeaveHold)
        {
            Leave();
            return;
        }

        if (pad.WasPressed(PadButton.North) && m_Friend!.IsHubMode && InputFocus.HeroesHear)
            CycleClass();
    }

    /// <summary>The town's hero does not walk into a run, nor the run's into the town.</summary>
    private void EnsureFriend()
    {
        if (!HasFriend || (Host.OrNone() is { } host && host.IsHubMode != m_Friend!.IsHubMode))
            SpawnFriend();
    }

    /// <summary>The new hero may stand in another world, so a friend's hero is made anew beside it. The guest's moves on.</summary>
    private void OnHostSpawned(PlayerSpawnedEvent _)
    {
        Party.Own.AwaitsHelp = false;
        if (Pad is not null)
            DespawnFriend();
    }

    /// <summary>The run is saved right after this, and what its friend has must be in it.</summary>
    private void OnFloorStarted(FloorStartedEvent _)
    {
        if (Pad is not null || m_GuestIntent is not null)
            EnsureFriend();

        // Whoever shares the screen comes at once, or the picture would swing to where they stood.
        if (Pad is not null)
            PullFriend(quiet: true);
        m_IsPullPending = HasFriend;
        ReviveFallen();
        m_Friend.OrNone()?.WriteRunVitals();
    }

    /// <summary>At the end of an act the run is saved right after this, too, and whoever is carried along must not be near death in it.</summary>
    private void OnFloorCleared(FloorClearedEvent _)
    {
        ReviveFallen();
        m_Friend.OrNone()?.WriteRunVitals();
    }

    private void OnRoomCleared(RoomClearedEvent _) => ReviveFallen();

    /// <summary>A friend's hero earns and grows like the host's. The host's own class has had its share already.</summary>
    private void OnPartyXp(long raw)
    {
        if (Pad is null || !HasFriend || m_ClassId == Host.OrNone()?.ClassId)
            return;

        using var seat = Party.Act(Party.Friend);
        PlayerServices.Tell(PlayerServices.Progression, (m_ClassId, raw), static (classes, it) => classes.AddXp(it.m_ClassId, it.raw), "coop.xp");
    }
}
