using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;

namespace Veyldrift.Player;

// The online guest takes the same place. The host's session calls this side.
public sealed partial class CoopService
{
    private const float HealedByLevelUp = 0.2f;

    /// <summary>Whoever joined last has come back to what they have in this run.</summary>
    public static bool LastJoinRestored { get; private set; }

    public static GuestLoadout? GuestLoadout => s_Instance.OrNone()?.Loadout;

    /// <summary>The class level of the online guest; 0 without one.</summary>
    public static int GuestLevel => GuestLoadout?.Level ?? 0;

    /// <summary>Seats the online guest; false when there is no room, or no hero came of it.</summary>
    public static bool JoinGuest(string? classId, Func<PlayerIntent>? intent, GuestLoadout? loadout, string? deviceId)
    {
        LastJoinRestored = false;
        return intent is not null && Pad is null && s_Instance.OrNone() is { } coop && coop.SeatGuest(classId, intent, loadout, deviceId);
    }

    /// <summary>The guest has gone. What it has in the run waits there for it.</summary>
    /// <param name="takesGold">It has left or lost the line, and was paid half of its gold for that.</param>
    /// <param name="isLost">It has lost the line.</param>
    public static void LeaveGuest(bool takesGold = false, bool isLost = false)
    {
        if (s_Instance.OrNone() is not { m_GuestIntent: not null } coop)
            return;

        if (takesGold && coop.m_Seat is { } seat)
        {
            seat.TakeGoldAlong();

            // A seat without a name is not given back, and in the saved floor that name means the friend at this device.
            if (coop.m_Device is { } device)
                PlayerServices.Tell(PlayerServices.Run, device, static (run, device) => run.NoteGoldTaken(device), "run.NoteGoldTaken");
        }

        coop.Leave(isLost);
    }

    /// <summary>The guest has chosen a class for the next run, whenever that was. In the town it is that hero at once.</summary>
    public static void SetGuestClass(string? classId)
    {
        if (s_Instance.OrNone() is not { m_GuestIntent: not null } coop || !ContentDB.Classes.Has(classId))
            return;

        coop.m_ChosenClass = classId;
        if (classId != coop.m_ClassId && coop.m_Friend.OrNone()?.IsHubMode == true)
            coop.ChangeClass(classId);
    }

    /// <summary>The guest wears something else, has learnt something or has risen a level.</summary>
    public static void UpdateGuestLoadout(GuestLoadout? loadout)
    {
        if (loadout is null || s_Instance.OrNone() is not { m_GuestIntent: not null } coop)
            return;

        bool hasRisen = coop.Loadout?.Level < loadout.Level;
        coop.m_ToldLoadout = loadout;
        Party.Friend.Marks = loadout.Marks;
        if (coop.m_ClassId == loadout.ClassId)
            coop.TakeLoadout(loadout, hasRisen);
    }

    private bool SeatGuest(string? classId, Func<PlayerIntent> intent, GuestLoadout? loadout, string? deviceId)
    {
        if (m_GuestIntent is not null)
            Leave();

        m_GuestIntent = intent;
        PlayerDevices.AwaitNobody();
        m_Device = string.IsNullOrEmpty(deviceId) ? null : deviceId;
        m_OwnName = HeroName.Shortened(NetIdentity.PlayerName);
        Party.Own.Name = NetIdentity.PlayerName;
        Party.Friend.IsOnline = true;
        var kept = Host.OrNone()?.Run?.SeatOf(m_Device);
        LastJoinRestored = kept is not null;

        m_ChosenClass = ContentDB.Classes.Has(classId) ? classId : null;
        m_ToldLoadout = loadout;
        Party.Friend.Marks = loadout?.Marks ?? [];

        // Whoever comes back into a run goes on as the hero that they were there.
        m_ClassId = kept?.Run.Config.ClassId ?? (ContentDB.Classes.TryGet(classId, out var chosen) ? chosen.Id : DefaultClass());
        SpawnFriend();
        if (!HasFriend)
        {
            Leave();
            return false;
        }

        Welcome();
        return true;
    }

    private void TakeLoadout(GuestLoadout loadout, bool hasRisen)
    {
        m_Friend.OrNone()?.TakeBuild(loadout);
        if (hasRisen && m_Friend.OrNone() is { IsAlive: true, IsHubMode: false } friend)
            friend.Health.Heal(HealedByLevelUp * friend.Health.Max);
    }
}
