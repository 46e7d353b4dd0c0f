using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Player;

namespace Veyldrift.Net;

// How a guest comes in and goes.
public sealed partial class CoopNetHost
{
    /// <summary>The device of the guest, by which one who comes back is known.</summary>
    private string m_GuestDevice = "";

    /// <summary>The guest's bag as the host's rooms see it.</summary>
    private GuestBag? m_Bag;

    private void OnHello()
    {
        var hello = Hello.Read(m_In);
        string? refusal =
            !hello.Fits ? "ui.net.refused_version" :
            m_PasswordRefusal ??
            (CoopService.LocalFriendActive ? "ui.net.refused_local_p2" :
            !CoopService.JoinGuest(hello.ClassId, ReadIntent, hello.Loadout, hello.DeviceId) ? "ui.net.refused_moment" : null);
        if (refusal is null)
        {
            Admit(hello);
            return;
        }

        Begin(CoopMessage.Refused).String(refusal);
        Send(NetChannel.Reliable);
        Log.Info($"[Net] Refused {NetIdentity.Clean(hello.PlayerName)}: {refusal}");
    }

    private void Admit(Hello hello)
    {
        m_Joined = true;
        m_GuestLink!.Admit(m_Guest);
        m_GuestDevice = hello.DeviceId;
        TakeParkedGear();
        GuestName = NetIdentity.Clean(hello.PlayerName) ?? Loc.T("ui.coop.p2");
        Party.Friend.Name = GuestName;
        ResetIntents();
        Begin(CoopMessage.Welcome).String(NetIdentity.PlayerName);
        Send(NetChannel.Reliable);

        HookPresentation(true);
        Loc.Remember = true;
        Loc.NoteName(NetIdentity.PlayerName);
        Loc.NoteName(GuestName);
        Party.Friend.Screen = this;
        Party.XpShared -= SendXp;
        Party.XpShared += SendXp;
        m_Bag = new GuestBag(SendBagOp);
        Party.Friend.Serve<IInventoryService>(m_Bag);

        m_Capture.ForgetAssets();
        ForgetPuppet();
        StartFeed();
        OnlineLobby.SetFull(true);
        WatchRun();
        ShareVoiceChannel();
        NetHooks.Unforwarded(() => Toast(Loc.T("ui.net.guest_joined", GuestName)));
        Log.Info($"[Net] {GuestName} joined as {NetIdentity.Clean(hello.ClassId)}.");
    }

    private void ShareVoiceChannel()
    {
        string channel = OnlineVoice.NewChannel();
        Begin(CoopMessage.VoiceChannel).String(channel);
        Send(NetChannel.Reliable);
        OnlineVoice.Join(channel, NetIdentity.PlayerName);
    }

    /// <summary>Leaves nothing of the guest behind but what it needs if it comes back.</summary>
    /// <param name="isHostsDoing">The guest does not pay for a game that its host has closed, and the host needs no word about it.</param>
    /// <param name="isLost">The line has failed, and the guest may come back to help the host up.</param>
    private void DropGuest(bool isHostsDoing, bool isLost = false)
    {
        if (m_Guest == NoPeer)
            return;

        bool wasJoined = m_Joined;
        m_Joined = false;
        ForgetNewHero();
        m_Guest = NoPeer;
        m_GuestLink = null;
        if (!wasJoined)
            return;

        HookPresentation(false);
        Loc.Remember = false;
        ForgetPuppet();
        StopFeed();
        ParkGear();

        // What the game asks next must still find nobody here, or it would ask the host.
        ResolveAllPending();
        Party.XpShared -= SendXp;
        if (Party.Friend.Screen == this)
            Party.Friend.Screen = null;
        if (Party.Friend.Service<IInventoryService>() == m_Bag)
            Party.Friend.Serve<IInventoryService>(null);
        m_Bag = null;

        CoopService.LeaveGuest(takesGold: !isHostsDoing, isLost);
        OnlineVoice.Leave();
        OnlineLobby.SetFull(false);
        if (!isHostsDoing)
            Toast(Loc.T(isLost && Party.Own.AwaitsHelp ? "ui.net.guest_awaited" : "ui.net.guest_left", GuestName));
    }
}
