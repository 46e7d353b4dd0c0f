/*
 * Turns events of the host's game into progress messages for the guest. ListenForDeeds registers
 * the handlers with m_Forwarded, and ListenForDeed lets a notice through only while the guest is
 * in the run and its own hero did the deed. Loot has a handler of its own because its rule is
 * wider.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Net;

// What counts for whoever does it, the guest hears of as its own deed.
public sealed partial class CoopNetHost
{
    private void ListenForDeeds()
    {
        ListenForDeed<ChestOpenedEvent>(notice => SendProgress(ProgressKind.ChestOpened, notice.ChestTier));
        ListenForDeed<PotionUsedEvent>(notice => SendProgress(ProgressKind.PotionUsed, notice.Potion.Id));
        ListenForDeed<SkillUsedEvent>(notice => SendProgress(ProgressKind.SkillUsed, notice.Skill.Id));
        ListenForDeed<FlaskUsedEvent>(notice =>
        {
            // A negative count would turn into a huge one in the cast: -1 would be sent as
            // 4294967295.
            BeginProgress(ProgressKind.FlaskUsed).VarUInt((uint)Math.Max(0, notice.ChargesLeft));
            Send(NetChannel.Reliable);
        });
        ListenForDeed<BulletDeflectedEvent>(_ =>
        {
            BeginProgress(ProgressKind.BulletDeflected);
            Send(NetChannel.Reliable);
        });
        m_Forwarded.Listen<LootPickedEvent>(OnLootPicked);
    }

    private void ListenForDeed<T>(Action<T> tell) where T : struct, IHeroEvent => m_Forwarded.Listen<T>(notice =>
    {
        if (m_GuestInRun && Party.IsGuest(notice.Player))
            tell(notice);
    });

    /// <summary>A sigil is found for both, whoever takes it.</summary>
    private void OnLootPicked(LootPickedEvent notice)
    {
        // Gold that the host's hero picks up is dropped here, for example, while a sigil passes
        // whoever took it.
        if (!m_GuestInRun || !(Party.IsGuest(notice.Player) || notice.Kind == LootKind.Sigil))
            return;

        // The fields have no names on the line, so the reader must take them in just this order.
        var body = BeginProgress(ProgressKind.LootPicked);
        body.Byte((byte)notice.Kind);
        body.VarUInt((uint)Math.Max(0, notice.Amount));
        body.String(notice.Id);
        body.Byte((byte)notice.Rarity);
        Send(NetChannel.Reliable);
    }
}
