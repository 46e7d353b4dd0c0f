using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;

namespace Veyldrift.Player;

// The online guest takes the same seat. The host's session calls this side; one that drops out finds its seat again, for half its gold.
public sealed partial class CoopService
{
    private const float GoldLostByLeaving = 0.5f;
    private const float HealedByLevelUp = 0.2f;

    private static Parked? s_Parked;

    /// <summary>The last <see cref="JoinRemote"/> brought a parked seat back.</summary>
    public static bool LastJoinRestored { get; set; }

    /// <summary>The online guest's name.</summary>
    public static string? CompanionName { get => CoopState.CompanionName; set => CoopState.CompanionName = value; }

    public static RemoteLoadout? CompanionLoadout => s_Instance.OrNone() is { m_Remote: not null } coop ? coop.m_RemoteLoadout : null;

    /// <summary>The class level of the online guest; 0 without one.</summary>
    public static int RemoteLevel => CompanionLoadout?.Level ?? 0;

    /// <summary>Seats the online guest; false when there is no room, or no hero came of it.</summary>
    public static bool JoinRemote(string? classId, Func<PlayerIntent>? intent, RemoteLoadout? loadout, string? deviceId)
    {
        LastJoinRestored = false;
        return intent is not null && s_Instance.OrNone() is { m_Pad: null } coop && coop.SeatGuest(classId, intent, loadout, deviceId);
    }

    /// <summary>Keeps the guest's seat for its return to this very run. Call it before <see cref="LeaveRemote"/>.</summary>
    public static void ParkRemote(string? deviceId)
    {
        if (CompanionSeat() is not { } seat || string.IsNullOrEmpty(deviceId) || Host.OrNone()?.Run is not { } run)
            return;

        if (Companion.OrNone() is { } mate)
            PlayerServices.Try(mate, static mate => mate.WriteRunVitals(), "coop.park");
        int gold = Math.Max(0, seat.Gold);
        seat.Gold = gold - (int)(gold * GoldLostByLeaving);
        s_Parked = new Parked(seat, run, deviceId);
    }

    public static void LeaveRemote()
    {
        if (s_Instance.OrNone() is { m_Remote: not null } coop)
            coop.Leave();
    }

    public static void ResetParked()
    {
        s_Parked = null;
        LastJoinRestored = false;
    }

    /// <summary>The guest has chosen another class, which it may only do in the town.</summary>
    public static void SetRemoteClass(string? classId)
    {
        if (s_Instance.OrNone() is { m_Remote: not null } coop && coop.m_Mate.OrNone()?.IsHubMode == true &&
            classId != coop.m_ClassId && ContentDB.Classes.Has(classId))
        {
            coop.ChangeClass(classId);
        }
    }

    /// <summary>The guest wears something else, has learnt something or has risen a level.</summary>
    public static void UpdateRemoteLoadout(RemoteLoadout? loadout)
    {
        if (loadout is not null && s_Instance.OrNone() is { m_Remote: not null } coop && coop.m_ClassId == loadout.ClassId)
            coop.TakeLoadout(loadout);
    }

    private static RunState? CompanionSeat() => s_Instance.OrNone() is { m_Remote: not null } ? CoopSeat.CompanionRun : null;

    private bool SeatGuest(string? classId, Func<PlayerIntent> intent, RemoteLoadout? loadout, string? deviceId)
    {
        if (m_Remote is not null)
            Leave();

        m_Remote = intent;
        m_OwnName = HeroName.Shortened(NetIdentity.PlayerName);
        CoopState.CompanionOnline = true;
        m_ClassId = ContentDB.Classes.TryGet(classId, out var chosen) ? chosen.Id : DefaultClass();
        m_RemoteLoadout = loadout?.ClassId == m_ClassId ? loadout : null;
        LastJoinRestored = Unpark(deviceId);
        SpawnMate();
        if (!HasMate)
        {
            m_Remote = null;
            m_RemoteLoadout = null;
            CoopState.CompanionOnline = false;
            return false;
        }

        Welcome();
        return true;
    }

    private bool Unpark(string? deviceId)
    {
        var parked = s_Parked;
        s_Parked = null;
        if (parked is null || parked.DeviceId != deviceId || Host.OrNone()?.Run != parked.Run || parked.Seat.Config.ClassId != m_ClassId)
            return false;

        CoopSeat.OpenSeat(parked.Seat);
        m_IsSeatFresh = false;
        return true;
    }

    private void TakeLoadout(RemoteLoadout loadout)
    {
        bool hasRisen = m_RemoteLoadout?.Level < loadout.Level;
        m_RemoteLoadout = loadout;
        m_Mate.OrNone()?.TakeBuild(loadout);
        if (hasRisen && m_Mate.OrNone() is { IsAlive: true, IsHubMode: false } mate)
            mate.Health.Heal(HealedByLevelUp * mate.Health.Max);
    }

    /// <summary>The seat of a guest who dropped out, and the host's run in which it did.</summary>
    private sealed record Parked(RunState Seat, RunState Run, string DeviceId);
}
