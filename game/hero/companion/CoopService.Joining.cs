using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Net;

namespace Veyldrift.Player;

// A friend joins in the town: both shoulder buttons of a second pad, held for a moment. Whoever has a part in a run finds it in the same way.
public sealed partial class CoopService
{
    private const float JoinHold = 0.6f;
    private const float LeaveHold = 1.5f;

    private Gamepad? m_JoinPad;
    private float m_JoinHeld;
    private float m_LeaveHeld;

    /// <summary>How to join, as this visit to the town has told it.</summary>
    private string? m_Hint;

    /// <summary>Which hero the friend plays, as they have last read it.</summary>
    private string? m_ClassNotice;

    /// <summary>Whoever holds the buttons in vain has been told why.</summary>
    private bool m_HasToldWhy;

    /// <summary>Whose holders have read in this run how to take the friend's seat again.</summary>
    private readonly HashSet<Gamepad> m_HintedPads = [];

    /// <summary>So long a host who lies there may still be helped by a friend whose pad or line is gone.</summary>
    private Countdown m_Help;

    /// <summary>The device of that friend.</summary>
    private string? m_Awaited;

    /// <summary>In a run, only whoever has had a part in it from the town on. In somebody else's game there is no third place.</summary>
    private static bool MayFriendJoin => IsHostUp && (Host!.IsHubMode || Host.Run?.SeatOf(FriendSeat.ThisDevice) is not null);

    /// <summary>Somebody plays here who may have a friend beside them.</summary>
    private static bool IsHostUp =>
        !CoopNetGuest.Active && !CoopNetGuest.JoiningCode && Host.OrNone() is { } host && (host.IsAlive || IsHostWaiting);

    /// <summary>The first unlocked class that the host does not play.</summary>
    private static string? DefaultClass()
    {
        string? hosts = Host.OrNone()?.ClassId;
        foreach (var hero in ContentDB.Classes.All)
        {
            if (hero.Id != hosts && IsUnlocked(hero.Id))
                return hero.Id;
        }

        return hosts;
    }

    private static bool IsUnlocked(string classId) => PlayerServices.Progression is not { } progression ||
        PlayerServices.Ask((progression, classId), static it => it.progression.IsClassUnlocked(it.classId), "progression.IsClassUnlocked", false);

    private FriendsPlace FindPlace() =>
        Pad is not null ? FriendsPlace.Taken
        : m_GuestIntent is null && MayFriendJoin ? FriendsPlace.Open
        : FriendsPlace.Closed;

    private void TickAlone()
    {
        if (!PlayerServices.IsPaused)
            m_Help.Tick(Clock.RealDeltaTime);
        if (IsHostWaiting && m_Help.IsOver)
            ReleaseHostDeath();
        if (PlayerDevices.FriendsPlace != FriendsPlace.Open)
            return;

        if (PlayerDevices.FindReturned() is { } back)
            Join(back);
        else
            TellHowToJoin();
    }

    /// <summary>Whoever holds both shoulder buttons joins, or reads why not.</summary>
    private void TickAsking()
    {
        var asking = IsHostUp || CoopNetGuest.Active ? PlayerDevices.FindAsking() : null;
        m_JoinHeld = asking is not null && asking == m_JoinPad ? m_JoinHeld + Clock.RealDeltaTime : 0f;
        m_JoinPad = asking;
        if (asking is null)
            EndAsking();
        if (asking is null || m_JoinHeld < JoinHold)
            return;

        if (PlayerDevices.FriendsPlace == FriendsPlace.Open && PlayerDevices.MayJoin(asking))
            Join(asking);
        else if (!m_HasToldWhy && !PlayerDevices.IsKnown(asking) && WhyNot(asking) is { } key)
        {
            m_HasToldWhy = true;
            Say(Loc.T(key), FriendColor);
        }
    }

    /// <summary>None for whoever seems to be alone, and only holds the buttons of their own pad.</summary>
    private string? WhyNot(Gamepad asking)
    {
        if (PlayerDevices.FriendsPlace == FriendsPlace.Open)
        {
            // A run in which a friend has a part may have been continued by that friend.
            return PlayerDevices.HasUsedOther(asking) || !Host!.IsHubMode ? "ui.coop.join_beside" : null;
        }

        if (!PlayerDevices.MayJoin(asking))
            return null;

        return m_GuestIntent is not null || CoopNetGuest.Active ? "ui.coop.join_full" : "ui.coop.join_in_town";
    }

    /// <summary>Nobody is to go on holding the buttons after letting go, or after joining.</summary>
    private void EndAsking()
    {
        if (m_HasToldWhy)
            TakeBack(Loc.T("ui.coop.join_beside"));
        m_HasToldWhy = false;
    }

    private static void TakeBack(string? notice) =>
        PlayerServices.Tell(PlayerServices.UI, notice, static (ui, notice) => ui.TakeBackToast(notice), "ui.TakeBackToast");

    private void TellHowToJoin()
    {
        if (FindUntoldPad() is not { } pad)
            return;

        m_Hint = PadWords.Of("ui.coop.hint", pad);
        Say(m_Hint, FriendColor);
    }

    /// <summary>In a run each pad that nobody has taken up may be that of the friend who is coming back.</summary>
    private Gamepad? FindUntoldPad()
    {
        if (Host!.IsHubMode && m_Hint is not null)
            return null;

        foreach (var pad in Gamepads.All)
        {
            if (PlayerDevices.IsSpare(pad) && (Host.IsHubMode || m_HintedPads.Add(pad)))
                return pad;
        }

        return Host.IsHubMode && Gamepads.All.Length > 1 ? Gamepads.All[^1] : null;
    }

    private void Join(Gamepad pad)
    {
        // Whoever comes back plays the same hero.
        if (!PlayerDevices.IsFriendAwaited || m_ClassId is null)
            m_ClassId = DefaultClass();
        m_JoinPad = null;
        EndAsking();
        PlayerDevices.Seat(pad);
        SpawnFriend();
        if (HasFriend)
            Welcome();
        else
            Leave();
    }

    private void Welcome()
    {
        Cue.Sfx("sfx.revive", m_Friend!.Position, 0.8f, pitchVariance: 0f);

        // How to join need not be told any longer.
        TakeBack(m_Hint);

        // The host's session greets a guest by name.
        if (!Party.Friend.IsOnline)
            Say(Loc.T("ui.coop.joined"), FriendColor);
    }

    /// <summary>Takes the next unlocked class of the table, which may be the same one again.</summary>
    private void CycleClass()
    {
        var classes = ContentDB.Classes.All;
        int current = 0;
        while (current < classes.Count - 1 && classes[current].Id != m_ClassId)
            current++;

        for (int step = 1; step <= classes.Count; step++)
        {
            var next = classes[(current + step) % classes.Count];
            if (!IsUnlocked(next.Id))
                continue;

            TakeClass(next.Id);
            return;
        }
    }

    private void OnClassChosen(string classId)
    {
        if (Pad is not null && classId != m_ClassId)
            TakeClass(classId);
    }

    private void TakeClass(string classId)
    {
        ChangeClass(classId);

        // Whoever tries on several in a row reads the name of the last.
        TakeBack(m_ClassNotice);
        m_ClassNotice = Loc.T("ui.coop.class", Loc.T(ContentDB.Classes[classId].NameKey));
        Say(m_ClassNotice, FriendColor);
    }

    /// <summary>A new hero stands where the old one stood.</summary>
    private void ChangeClass(string classId)
    {
        var spot = m_Friend.OrNone()?.Position ?? Host.OrNone()?.Position ?? Vector2.Zero;
        m_ClassId = classId;
        SpawnFriend(spot);
        if (HasFriend)
            Cue.Fx("fx.smoke", spot, scale: 0.9f);
    }
}
