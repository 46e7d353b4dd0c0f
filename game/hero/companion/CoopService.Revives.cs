using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Net;

namespace Veyldrift.Player;

// While one hero stands, the other can be helped up, and the run goes on.
public sealed partial class CoopService
{
    private const float ReviveSeconds = 2f;
    private const float ReviveRange = 1.6f;
    private const float RevivedHealth = 0.4f;
    private const float SafeSecondsAfterRevive = 2f;

    private float m_HostRevive;
    private float m_FriendRevive;
    private string m_HeldKiller = "";
    private bool m_HasFriendFallen;

    private static bool IsHostWaiting => Party.Own.AwaitsHelp && Host.OrNone()?.IsDown == true;

    /// <summary>True when the host's death waits, since the second hero still stands and may help.</summary>
    public static bool TryHoldHostDeath(PlayerController host, string killer)
    {
        if (host.IsHubMode || host.IsFriend || s_Instance.OrNone() is not { } coop || coop.m_Friend.OrNone()?.IsAlive != true)
            return false;

        coop.m_HeldKiller = killer;
        coop.m_HostRevive = 0f;
        coop.m_Help.Stop();
        Party.Own.AwaitsHelp = true;
        SayFallen(host, helper: coop.m_Friend, HostColor);
        return true;
    }

    /// <summary>Nobody is left to help: the host's hero dies after all.</summary>
    private void ReleaseHostDeath()
    {
        if (!Party.Own.AwaitsHelp)
            return;

        Party.Own.AwaitsHelp = false;
        Host.OrNone()?.ReportDeath(m_HeldKiller);
    }

    private static float Progress(float progress, PlayerController helper, PlayerController fallen, float realDelta)
    {
        bool helps = helper.IsAlive && Vector2.Distance(helper.Position, fallen.Position) <= ReviveRange;
        return MathF.Max(0f, progress + (helps ? realDelta : -realDelta) / ReviveSeconds);
    }

    /// <summary>Whoever shares the screen reads the same. Online, each reads what there is to do.</summary>
    private static void SayFallen(PlayerController fallen, PlayerController? helper, Color color)
    {
        // It may still wait to be read since the last time.
        TakeBack(Loc.T("ui.coop.revived"));
        string text = Loc.T("ui.coop.down", NameOf(fallen));
        if (!Party.Friend.IsOnline)
        {
            Say(text, color);
            return;
        }

        Cue.TellTo(helper, text, color.WithAlpha(1f));

        // A fallen guest's display says so for as long as it lies.
        if (!fallen.IsFriend)
            Cue.TellTo(fallen, Loc.T("ui.net.down"), color.WithAlpha(1f));
    }

    private static string NameOf(PlayerController hero) => Party.Of(hero).Label;

    private void TickRevives(float realDelta)
    {
        if (Host.OrNone() is not { } host || m_Friend.OrNone() is not { } friend || PlayerServices.IsPaused)
            return;

        // Something else may have raised the host.
        if (!host.IsDown)
            Party.Own.AwaitsHelp = false;
        if (friend.IsDown && IsHostWaiting)
        {
            ReleaseHostDeath();
            return;
        }

        m_HostRevive = IsHostWaiting ? Progress(m_HostRevive, friend, host, realDelta) : 0f;
        m_FriendRevive = friend.IsDown ? Progress(m_FriendRevive, host, friend, realDelta) : 0f;
        if (friend.IsDown && !m_HasFriendFallen && host.IsAlive)
            SayFallen(friend, helper: host, FriendColor);
        m_HasFriendFallen = friend.IsDown;

        if (m_FriendRevive >= 1f)
            Revive(friend);
        if (m_HostRevive >= 1f)
            Revive(host);
    }

    /// <summary>A won room and a new floor bring everyone back.</summary>
    private void ReviveFallen()
    {
        if (m_Friend.OrNone() is { IsDown: true } friend)
            Revive(friend);
        if (IsHostWaiting)
            Revive(Host!);
    }

    private void Revive(PlayerController hero)
    {
        bool isHost = !hero.IsFriend;
        if (isHost)
            Party.Own.AwaitsHelp = false;
        hero.Health.Revive(RevivedHealth, SafeSecondsAfterRevive);
        if (isHost)
            m_HostRevive = 0f;
        else
            m_FriendRevive = 0f;
        TakeBack(Loc.T("ui.coop.down", NameOf(hero)));
        Cue.TellTo(hero, Loc.T("ui.coop.revived"), (isHost ? HostColor : FriendColor).WithAlpha(1f));
    }
}
