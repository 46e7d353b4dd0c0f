using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Save;

namespace Veyldrift.Playtest;

/// <summary>Gold that comes from nowhere, and a payout that does not add up.</summary>
internal sealed class PurseWatch : Watch
{
    private const string PayoutReason = "run_loot";

    private readonly List<ItemInstance> m_Bag = [];
    private RunState? m_Run;
    private int m_Gold;
    private int m_Found;
    private long m_Paid;
    private long m_PaidBefore;

    public PurseWatch(Session session) : base(session)
    {
        // A guest's game that was killed pays on its next start what it still owes, and comes back to the same run.
        if (session.IsGuests)
            m_PaidBefore = Profile.Data.GuestRuns.LastOrDefault()?.Paid?.Result.GoldKept ?? 0;
        Heard.Listen<LootPickedEvent>(loot => m_Found += loot.Kind == LootKind.Gold ? loot.Amount : 0);
        Heard.Listen<CurrencyChangedEvent>(change =>
        {
            if (change.Reason == PayoutReason && change.Currency == CurrencyIds.Of(CurrencyType.Gold))
                m_Paid += change.Delta;
        });
        Heard.Listen<RunEndedEvent>(end => CheckPayout(end.Result));
    }

    private static RunState? Run =>
        GuestSeat.InRun ? GuestSeat.Run : GameServices.Get<IRunService>() is { InRun: true } service ? service.HostRun : null;

    /// <summary>The play itself has given or taken.</summary>
    public void Recount() => m_Gold = Run?.Gold ?? 0;

    public override void Look()
    {
        var run = Run;
        if (run is not null && run == m_Run && !GuestSeat.InRun && run.Gold > m_Gold + m_Found && run.Gold > m_Gold + m_Found + PriceOfSold(run))
            Report($"The run's gold rose from {m_Gold} to {run.Gold}, though only {m_Found} were found");

        m_Bag.Clear();
        m_Bag.AddRange(run is null ? [] : LootOf(run));
        m_Run = run;
        m_Gold = run?.Gold ?? 0;
        m_Found = 0;
        m_Paid = 0;
    }

    /// <summary>A smith on the way buys loot of the run, and pays the host for what a friend at the same device sells.</summary>
    private int PriceOfSold(RunState run) => m_Bag.Except(LootOf(run)).Sum(RoomKit.SellValue);

    private static IEnumerable<ItemInstance> LootOf(RunState run) => run.LootBag.Concat(Party.Friend.Run?.LootBag ?? []);

    private void CheckPayout(RunResult result)
    {
        int kept = result.Won ? m_Gold + m_Found : (m_Gold + m_Found) / 2;

        // The run of an online guest, and what it has found there, are the host's to know. One that was cut off in a death is paid by the
        // next start, and nobody has seen its purse.
        if ((result.GoldKept > kept && m_Run is not null && !GuestSeat.Active) || m_Paid != Math.Max(0, result.GoldKept - m_PaidBefore))
            Report($"The run had {m_Gold + m_Found} gold, the results keep {result.GoldKept}, and {m_Paid} were paid");

        // Whoever leaves a friend's run may come back to it, and is paid each coin once.
        m_PaidBefore = Session.IsGuests && result.Abandoned ? Math.Max(m_PaidBefore, result.GoldKept) : 0;

        // Whatever a bag could not take was turned into shards. Each hero of this device has one.
        int lost = result.Items.Count(item => Profile.Data.FindItem(item.Uid) is null
            && Profile.Data.BagOf(ItemMath.KeeperOf(item, FinderOf(item) ?? result.ClassId!)).Count < Profile.Data.InventoryCapacity);
        if (lost > 0)
            Report($"Of {result.Items.Count} items, {lost} are lost, though their bag is not full");
    }

    private string? FinderOf(ItemInstance item) => m_Run?.RunsOfDevice.FirstOrDefault(seat => seat.LootBag.Contains(item))?.Config.ClassId;
}
