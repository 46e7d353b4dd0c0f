/*
 * Turns events of the host's run into progress messages for the guest. HookPresentation calls
 * HookProgress to subscribe, and clearing m_Forwarded ends the subscriptions. Run progress is sent
 * only while m_GuestInRun holds, whereas flags, experience and bag operations go through SendUi
 * and need only a guest that has joined.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Net;

// What the guest has a part in, for its own profile. Every fight of the run counts, whichever hero won it.
public sealed partial class CoopNetHost
{
    private void HookProgress()
    {
        m_Forwarded.Listen<RunEndedEvent>(OnRunEnded);
        m_Forwarded.Listen<FloorStartedEvent>(OnFloorStarted);
        m_Forwarded.Listen<EnemyKilledEvent>(OnEnemyKilled);
        m_Forwarded.Listen<BossDefeatedEvent>(OnBossDefeated);
        m_Forwarded.Listen<RoomClearedEvent>(OnRoomCleared);
        m_Forwarded.Listen<FloorClearedEvent>(notice => SendProgress(ProgressKind.FloorCleared, notice.BiomeId));
        m_Forwarded.Listen<SecretFoundEvent>(OnSecretFound);
        ListenForDeeds();
        Party.FlagShared += OnFlagShared;
        // FlagShared is a plain event that m_Forwarded does not track, so its removal is
        // registered here; otherwise hooking again would send each flag twice.
        m_Forwarded.AtEnd(() => Party.FlagShared -= OnFlagShared);
    }

    private void OnFloorStarted(FloorStartedEvent notice)
    {
        // This comes before the check of the run, because the journey is the host's own state and
        // ends with or without a guest.
        m_Journeying = false;
        // Present fills and sends the shared writer itself, so it has to be done before
        // BeginProgress starts the next message in it.
        Present(new FloorStartedCue());
        if (!m_GuestInRun)
            return;

        var body = BeginProgress(ProgressKind.FloorStarted);
        // A floor of -1 would become 4294967295 as an unsigned number, so it is sent as 0.
        body.VarUInt((uint)Math.Max(0, notice.GlobalFloor));
        body.String(notice.BiomeId);
        Send(NetChannel.Reliable);
    }

    /// <summary>Bosses count when they are defeated, not here.</summary>
    private void OnEnemyKilled(EnemyKilledEvent notice)
    {
        if (!m_GuestInRun || notice.IsBoss || notice.Boss is not null || notice.Def is null)
            return;

        var body = BeginProgress(ProgressKind.EnemyKilled);
        body.String(notice.Def.Id);
        body.Bool(notice.IsElite);
        Send(NetChannel.Reliable);
    }

    private void OnBossDefeated(BossDefeatedEvent notice)
    {
        if (!m_GuestInRun)
            return;

        var body = BeginProgress(ProgressKind.BossDefeated);
        body.String(notice.Boss.Id);
        body.Bool(notice.NoHitOfFriend);
        Send(NetChannel.Reliable);
    }

    private void OnRoomCleared(RoomClearedEvent notice)
    {
        if (!m_GuestInRun)
            return;

        var body = BeginProgress(ProgressKind.RoomCleared);
        body.Byte((byte)notice.Type);
        body.Bool(notice.NoHitOfFriend);
        Send(NetChannel.Reliable);
    }

    private void OnSecretFound(SecretFoundEvent notice)
    {
        if (!string.IsNullOrEmpty(notice.SecretId))
            SendProgress(ProgressKind.SecretFound, notice.SecretId);
    }

    private void OnFlagShared(string flag) => SendUi(UiKind.Flag, body => body.String(flag));

    private void SendXp(long raw)
    {
        // An amount above 4294967295 is sent as just that, since a plain cast would wrap it to a
        // small one.
        if (raw > 0)
            SendUi(UiKind.Experience, body => body.VarUInt((uint)Math.Min(raw, uint.MaxValue)));
    }

    private void SendBagOp(byte operation, long uid) => SendUi(UiKind.BagOperation, body =>
    {
        body.Byte(operation);
        NetBagOp.WriteUid(body, uid);
    });

    private void SendProgress(ProgressKind kind, string id)
    {
        if (!m_GuestInRun)
            return;

        BeginProgress(kind).String(id);
        Send(NetChannel.Reliable);
    }

    /// <summary>
    /// Three bytes lead the message: UiRequest, Progress and the kind. The caller adds the rest and
    /// sends it.
    /// </summary>
    private NetWriter BeginProgress(ProgressKind kind)
    {
        var body = BeginUi(UiKind.Progress);
        body.Byte((byte)kind);
        return body;
    }
}
