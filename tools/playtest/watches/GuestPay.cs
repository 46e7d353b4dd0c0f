using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Playtest;

/// <summary>
/// What a run owes its online guest as the host counts it, and what the guest's own profile gets. Each player writes down its side, and
/// whoever has started the two compares.
/// </summary>
internal sealed class GuestPay : Watch
{
    public const string Mark = "The guest's pay: ";

    private const string PayoutReason = "run_loot";
    private const string Gold = "gold";
    private const string Shards = "shards";
    private const string Gems = "gems";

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
            if (GuestSeat.Active)
                Write(m_Paid.GetValueOrDefault(Gold), m_Paid.GetValueOrDefault(Shards), m_Paid.GetValueOrDefault(Gems), end.Result.XpGained);
            else if (Party.Friend.Run is { } seat && Party.Friend.IsOnline)
                Write(end.Result.Won ? seat.Gold : seat.Gold / 2, seat.Shards, seat.Gems, m_Experience);
            m_Paid.Clear();
        });
    }

    private static void Write(long gold, long shards, long gems, long experience) =>
        Console.WriteLine($"{Mark}{gold} gold, {shards} shards, {gems} gems, {experience} experience");

    private void ShareExperience(long gained) => m_Experience += gained;
}
