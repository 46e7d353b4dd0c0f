using System.Diagnostics.CodeAnalysis;
using Veyldrift.Net;

namespace Veyldrift.Contracts;

/// <summary>
/// The companion's seat. Inside an <see cref="Act"/> scope for the companion, <see cref="PlayerRef.Current"/>, the seat's own services
/// and the current run state all answer for it, so no other code has to hand a seat around.
/// </summary>
public static class CoopSeat
{
    private static readonly Dictionary<Type, object> s_Services = [];

    private static int s_Scopes;

    public static event Action? SeatOpened;

    /// <summary>Raised while <see cref="CompanionRun"/> still holds the closing seat's run.</summary>
    public static event Action? SeatClosed;

    public static event Action<IPlayer>? CompanionSpawned;

    /// <summary>Experience that the host gained and the companion shares.</summary>
    public static event Action<long>? PartyXp;

    /// <summary>A profile flag that the run revealed and the companion's profile should record too.</summary>
    public static event Action<string>? FlagShared;

    /// <summary>The friend at this device has chosen a hero in the town.</summary>
    public static event Action<string>? ClassChosen;

    /// <summary>The companion's own run state, while its seat is open.</summary>
    public static RunState? CompanionRun { get; private set; }

    /// <summary>Whose action is being handled. What waits for an answer keeps this, and gives it to <see cref="Act(Seat)"/> then.</summary>
    public static Seat Acting { get; private set; }

    /// <summary>The online guest's screen, while one is joined.</summary>
    public static IRemoteUI? RemoteUI { get; set; }

    /// <summary>Something is done by or for one of the heroes, and not just by the game, as when a room pays.</summary>
    public static bool IsAnyoneActing => s_Scopes > 0;

    public static bool CompanionActing => Acting == Seat.Companion;

    public static bool GuestActing => CompanionActing && CoopState.CompanionOnline;

    /// <summary>Somebody plays the companion, whose hero may just be about to be made anew.</summary>
    private static bool IsCompanionSeated => CompanionRun is not null || CoopState.Companion.Exists();

    public static bool IsCompanion([NotNullWhen(true)] IPlayer? hero) => hero.Exists() && ReferenceEquals(hero, CoopState.Companion);

    /// <summary>The hero of an online guest, whose profile is on another device.</summary>
    public static bool IsGuest([NotNullWhen(true)] IPlayer? hero) => CoopState.CompanionOnline && IsCompanion(hero);

    public static IPlayer? HeroOf(Seat seat) => seat == Seat.Companion ? CoopState.Companion : PlayerRef.Host;

    /// <summary>The other hero of the party; none for a hero who plays alone.</summary>
    public static IPlayer? FriendOf(IPlayer? hero) => IsCompanion(hero) ? PlayerRef.Host : CoopState.Companion;

    /// <summary>In which everything is drawn that belongs to one of the two players.</summary>
    public static Color ColorOf(Seat seat) => seat == Seat.Companion ? new Color(0.4f, 0.88f, 1f) : new Color(1f, 0.72f, 0.3f);

    public static void OpenSeat(RunState? run)
    {
        if (run is null || run == CompanionRun)
            return;

        CloseSeat();
        CompanionRun = run;
        SeatOpened.Deliver();
    }

    public static void CloseSeat()
    {
        if (CompanionRun is null)
            return;

        SeatClosed.Deliver();
        CompanionRun = null;
    }

    public static void RaisePartyXp(long raw)
    {
        if (raw > 0 && CoopState.Companion.Exists())
            PartyXp.Deliver(raw);
    }

    public static void ShareFlag(string? flag)
    {
        if (!string.IsNullOrEmpty(flag) && CoopState.Companion.Exists())
            FlagShared.Deliver(flag);
    }

    public static void ChooseClass(string classId) => ClassChosen.Deliver(classId);

    public static void RaiseCompanionSpawned(IPlayer? companion)
    {
        if (companion.Exists() && CompanionRun is not null)
            CompanionSpawned.Deliver(companion);
    }

    /// <summary>Gives the seat a service of its own; none takes it away again.</summary>
    public static void SetCompanionService<T>(T? service) where T : class
    {
        if (service is null)
            s_Services.Remove(typeof(T));
        else
            s_Services[typeof(T)] = service;
    }

    public static T? CompanionService<T>() where T : class => (T?)s_Services.GetValueOrDefault(typeof(T));

    public static bool TryActingService(Type type, [NotNullWhen(true)] out object? service)
    {
        service = null;
        return CompanionActing && s_Services.TryGetValue(type, out service);
    }

    /// <summary>Lets the seat act until the scope is disposed. For a companion who has left, the host does.</summary>
    public static Scope Act(Seat seat)
    {
        var scope = new Scope(Acting);
        Acting = IsCompanionSeated ? seat : Seat.Host;
        s_Scopes++;
        return scope;
    }

    /// <summary>Lets the seat of a hero act who does something right now. Anyone but the companion, or nobody, stands for the host.</summary>
    public static Scope Act(IPlayer? player) => Act(IsCompanion(player) ? Seat.Companion : Seat.Host);

    /// <summary>
    /// For news of this device's profile, whichever hero has brought them about: until the scope is disposed the host acts, and the
    /// online guest hears nothing of it.
    /// </summary>
    public static HostAloneScope HostAlone() => new(Act(Seat.Host), NetHooks.Silence());

    /// <summary>
    /// Lets the seat act that keeps the keys, shards and gems that the acting one finds: two players at one device have them together, and an
    /// online guest has its own. Gold and gear are each hero's.
    /// </summary>
    public static Scope ActForFinds() => GuestActing ? default : Act(Seat.Host);

    /// <summary>Makes a callback run in the seat that acts now, so that an answer reaches the player who was asked.</summary>
    [return: NotNullIfNotNull(nameof(action))]
    public static Action? Wrap(Action? action)
    {
        if (action is null || !IsAnyoneActing)
            return action;

        var asked = Acting;
        return () =>
        {
            using (Act(asked))
                action();
        };
    }

    /// <inheritdoc cref="Wrap(Action?)"/>
    [return: NotNullIfNotNull(nameof(action))]
    public static Action<T>? Wrap<T>(Action<T>? action)
    {
        if (action is null || !IsAnyoneActing)
            return action;

        var asked = Acting;
        return answer =>
        {
            using (Act(asked))
                action(answer);
        };
    }

    internal static void ResetStatics()
    {
        s_Services.Clear();
        CompanionRun = null;
        Acting = Seat.Host;
        s_Scopes = 0;
        RemoteUI = null;
        SeatOpened = SeatClosed = null;
        CompanionSpawned = null;
        PartyXp = null;
        FlagShared = null;
        ClassChosen = null;
    }

    public readonly struct HostAloneScope(Scope seat, NetHooks.SilenceScope silence) : IDisposable
    {
        public void Dispose()
        {
            silence.Dispose();
            seat.Dispose();
        }
    }

    /// <summary>Gives the turn back to whoever had it before.</summary>
    public readonly struct Scope : IDisposable
    {
        private readonly Seat m_Previous;
        private readonly bool m_IsOpen;

        internal Scope(Seat previous)
        {
            m_Previous = previous;
            m_IsOpen = true;
        }

        public void Dispose()
        {
            if (!m_IsOpen)
                return;

            Acting = m_Previous;
            s_Scopes--;
        }
    }
}
