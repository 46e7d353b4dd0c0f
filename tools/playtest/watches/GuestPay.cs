using Veyldrift.Contracts;
using Veyldrift.Player;
using Veyldrift.Save;

namespace Veyldrift.Playtest;

/// <summary>
/// What a run owes its online guest as the host counts it, and what the guest's own profile gets, on leaving or losing the run in between, too.
/// Each player writes down its side, and whoever has started the two compares.
/// </summary>
internal sealed class GuestPay : Watch
{
    public const string Mark = "The guest's pay: ";

    private const string PayoutReason = "run_loot";

    private readonly Dictionary<string, long> m_Paid = [];
    private long m_Experience;

    public GuestPay(Session session) : base(session)
    {
        Party.XpShared += ShareExperience;
        Heard.AtEnd(() => Party.XpShared -= ShareExperience);
        Heard.Listen<RunStartedEvent>(_ => m_Experience = 0);
        Heard.Listen<CurrencyChangedEvent>(change =>
        {
            if (change.Reason == PayoutReason)
                m_Paid[change.Currency] = m_Paid.GetValueOrDefault(change.Currency) + change.Delta;
        });
        Heard.Listen<RunEndedEvent>(end =>
        {
            if (session.IsGuests)
                Write(m_Paid.GetValueOrDefault("gold"), m_Paid.GetValueOrDefault("shards"), m_Paid.GetValueOrDefault("gems"), end.Result.XpGained);
            else if (Party.Friend.IsOnline && CoopService.SeatInRun is { GoldEarned: var gold, Run: var seat })
                Write(end.Result.Won ? gold : gold / 2, seat.Shards, seat.Gems, m_Experience);
            m_Paid.Clear();
        });
    }

    private static void Write(long gold, long shards, long gems, long experience) =>
        Console.WriteLine($"{Mark}{gold} gold, {shards} shards, {gems} gems, {experience} experience");

    private void ShareExperience(long gained) => m_Experience += gained;
}
