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

    /// <summary>Whoever stays away for longer has gone home, and somebody else may take the pad up.</summary>
    private const double PatienceSeconds = 60;

    private Gamepad? m_JoinPad;
    private float m_JoinHeld;
    private float m_LeaveHeld;
    /// <summary>How to join, as this visit to the town has told it.</summary>
    private string? m_Hint;

    /// <summary>The friend's pad has been unplugged or has run out of power, and these were left.</summary>
    private (string Name, Gamepad[] Others, double Until)? m_AwaitedPad;

    /// <summary>In a run, only whoever has had a part in it from the town on. In somebody else's game there is no third place.</summary>
    private static bool MayFriendJoin => !CoopNetGuest.Active && !CoopNetGuest.JoiningCode && Host.OrNone() is { IsAlive: true } host &&
        (host.IsHubMode || host.Run?.SeatOf(FriendSeat.ThisDevice) is not null);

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

    private void TickJoining()
    {
        CoopInput.FreePad = null;

        // When the host's own has gone as well, nobody can tell whose comes back.
        if (Clock.PreciseRealTime > m_AwaitedPad?.Until || CoopInput.LastHostPad is { IsConnected: false })
            m_AwaitedPad = null;
        if (!MayFriendJoin)
        {
            m_JoinHeld = 0f;
            return;
        }

        if (FindAwaitedPad() is { } back)
        {
            Join(back);
            return;
        }

        CoopInput.FreePad = FindFreePad();
        if (m_Hint is null && (CoopInput.FreePad is not null || (Host!.IsHubMode && Gamepads.All.Length > 1)))
        {
            m_Hint = PadWords.Of("ui.coop.hint", CoopInput.FreePad ?? Gamepads.All[^1]);
            Say(m_Hint, MateColor);
        }

        var asking = FindAskingPad();
        m_JoinHeld = asking is not null && asking == m_JoinPad ? m_JoinHeld + Clock.RealDeltaTime : 0f;
        m_JoinPad = asking;
        if (asking is null || m_JoinHeld < JoinHold)
            return;

        m_JoinPad = null;
        m_JoinHeld = 0f;
        Join(asking);
    }

    /// <summary>Plugged in again, a pad is a new one. It needs no button to be known.</summary>
    private void AwaitPad(Gamepad lost) => m_AwaitedPad = (lost.Name, Gamepads.All.ToArray(), Clock.PreciseRealTime + PatienceSeconds);

    private Gamepad? FindAwaitedPad()
    {
        if (m_AwaitedPad is not var (name, others, _))
            return null;

        foreach (var pad in Gamepads.All)
        {
            if (pad.Name == name && !others.Contains(pad))
                return pad;
        }

        return null;
    }

    /// <summary>It may be the only one, when the host plays with the keys.</summary>
    private Gamepad? FindFreePad()
    {
        foreach (var pad in Gamepads.All)
        {
            if (MayJoin(pad))
                return pad;
        }

        return null;
    }

    private Gamepad? FindAskingPad()
    {
        foreach (var pad in Gamepads.All)
        {
            if (pad.IsHeld(PadButton.LeftShoulder) && pad.IsHeld(PadButton.RightShoulder) && (MayJoin(pad) || m_Devices.HasCompany(pad)))
                return pad;
        }

        return null;
    }

    /// <summary>The host's own pad may only join once the host plays with something else.</summary>
    private bool MayJoin(Gamepad pad) => pad != CoopInput.LastHostPad || m_Devices.IsPutDown(pad);

    private void Join(Gamepad pad)
    {
        CoopInput.Seat(pad, hosts: m_Devices.LatestBesides(pad));
        m_Pad = pad;
        if (m_AwaitedPad is null || m_ClassId is null)
            m_ClassId = DefaultClass();
        m_AwaitedPad = null;
        SpawnMate();
        if (HasMate)
            Welcome();
        else
            Leave();
    }

    private void Welcome()
    {
        Cue.Sfx("sfx.revive", m_Mate!.Position, 0.8f, pitchVariance: 0f);

        // How to join need not be told any longer.
        PlayerServices.Tell(PlayerServices.UI, m_Hint, static (ui, notice) => ui.TakeBackToast(notice), "ui.TakeBackToast");

        // The host's session greets a guest by name.
        if (!Party.Friend.IsOnline)
            Say(Loc.T("ui.coop.joined"), MateColor);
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
        if (m_Pad is not null && classId != m_ClassId)
            TakeClass(classId);
    }

    private void TakeClass(string classId)
    {
        ChangeClass(classId);
        Say(Loc.T("ui.coop.class", Loc.T(ContentDB.Classes[classId].NameKey)), MateColor);
    }

    /// <summary>A new hero stands where the old one stood.</summary>
    private void ChangeClass(string classId)
    {
        var spot = m_Mate.OrNone()?.Position ?? Host.OrNone()?.Position ?? Vector2.Zero;
        m_ClassId = classId;
        SpawnMate(spot);
        if (HasMate)
            Cue.Fx("fx.smoke", spot, scale: 0.9f);
    }
}
