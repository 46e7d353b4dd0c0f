using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Net;

/// <summary>
/// What this player has in a friend's run. The profile keeps it by the run's own name, so that each thing is paid, counted and lent just
/// once, however often either of the two closes the game in between.
/// </summary>
public sealed class GuestAccount
{
    private const int MostRuns = 8;

    private static readonly TimeSpan s_Patience = TimeSpan.FromDays(7);

    private readonly GuestRunSave m_Kept;

    private GuestAccount(GuestRunSave kept)
    {
        m_Kept = kept;
        Found = [.. FindAll()];
        IsResumed = kept.FloorsEntered > 0;
    }

    /// <summary>The player has been in this run before, and comes back to it.</summary>
    public bool IsResumed { get; }

    /// <summary>The gear that was found and not given away again.</summary>
    public List<ItemInstance> Found { get; }

    /// <summary>How the run stood when the host last told; none before that.</summary>
    public RunResult? Standing => m_Kept.Unpaid?.Result;

    public double Seconds => m_Kept.Seconds;

    private static List<GuestRunSave> Runs => Profile.Data.GuestRuns;

    private static long Now => DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    /// <summary>A game that went down in the middle of a friend's run has paid its player nothing yet.</summary>
    public static void Install() => EventBus.Subscribe<GameStateChangedEvent>(static change =>
    {
        if (change.To is not (GameState.Title or GameState.Hub) || !Profile.IsLoaded)
            return;

        foreach (var run in Runs.Where(static run => run.Unpaid is not null).ToArray())
            new GuestAccount(run).Leave();
        foreach (var run in Runs.Where(static run => run.WaitingGold > 0 && Now >= run.OwedFrom))
            PayOwed(run);
    });

    /// <param name="run">The name that the run has on every day on which it is played.</param>
    internal static GuestAccount Open(string run, int level)
    {
        var kept = Runs.Find(known => known.Run == run) ?? new GuestRunSave { Run = run, StartLevel = level };
        kept.WaitingGold = 0;
        Runs.Remove(kept);
        Runs.Add(kept);
        if (Runs.Count > MostRuns)
        {
            PayOwed(Runs[0]);
            Runs.RemoveAt(0);
        }

        return new GuestAccount(kept);
    }

    /// <summary>Whether the run has brought it, and the player has not improved it since: then it is the player's own for good.</summary>
    internal bool IsLoot(ItemInstance item) => Found.Contains(item) && item.Upgrade <= Profile.Data.RunSmithLevels.GetValueOrDefault(item.Uid);

    internal bool IsOf(string run) => m_Kept.Run == run;

    /// <summary>The host plays this floor. Returns the text that tells this player what becomes of finds and trades, if it is begun anew.</summary>
    internal string? EnterFloor(int floor, int timesContinued)
    {
        bool isOther = (floor, timesContinued) != (m_Kept.FloorsEntered, m_Kept.TimesContinued);
        bool isAnew = isOther && floor <= m_Kept.FloorsEntered;
        bool isTradeUndone = isAnew && UndoFloor();
        if (isOther)
        {
            m_Kept.FloorsEntered = floor;
            m_Kept.TimesContinued = timesContinued;
            m_Kept.FoundBefore = isAnew ? m_Kept.Floor.Finds : [];
            m_Kept.Floor = Profile.NewLedger();
            m_Kept.Floor.Finds.AddRange(m_Kept.FoundBefore);
            m_Kept.LentBefore = new(m_Kept.Lent);
        }

        NoteWorn();
        Lend();
        Profile.MarkDirty();
        return isTradeUndone ? "ui.net.trade_undone" : isAnew && m_Kept.FoundBefore.Count > 0 ? "ui.net.floor_anew" : null;
    }

    /// <summary>
    /// The floor gives again what it gave before it was begun anew: the older piece makes way for the new one. Call it before the new one goes
    /// into the bag. What the player has made its own, or would miss, stays instead and is returned. Bought pieces replace none, for their like
    /// has gone back.
    /// </summary>
    internal ItemInstance? MakeWayFor(ItemInstance find)
    {
        if (find.Price is not null)
            return null;

        var alike = m_Kept.FoundBefore.Select(Profile.Data.FindItem).OfType<ItemInstance>().Where(old => old.Rarity == find.Rarity).ToList();
        var old = alike.Find(old => old.DefId == find.DefId) ?? alike.Find(static old => IsPlain(old) && !IsTouched(old))
            ?? (IsPlain(find) ? alike.FirstOrDefault() : null);
        if (old is null)
            return null;

        m_Kept.FoundBefore.Remove(old.Uid);
        if (IsTouched(old) || (old.DefId != find.DefId && !IsPlain(old)))
            return old;

        TakeAway(old);
        return null;
    }

    /// <summary>Another one of its rarity is as good.</summary>
    private static bool IsPlain(ItemInstance item) => ContentDB.Items.TryGet(item.DefId, out var def) && !ItemMath.IsSpecial(def);

    /// <param name="isInBag">Else the bag was full, and has turned it into shards.</param>
    internal void NoteFind(ItemInstance item, bool isInBag)
    {
        if (!isInBag)
        {
            m_Kept.Floor.Salvaged.Add(new SalvagedItem { Shards = ItemMath.SalvageValue(item) });
            return;
        }

        m_Kept.Floor.Finds.Add(item.Uid);
        m_Kept.Finds.Add(item.Uid);
        Found.Add(item);
    }

    private void TakeAway(ItemInstance find)
    {
        m_Kept.Floor.Finds.Remove(find.Uid);
        m_Kept.Finds.Remove(find.Uid);
        Found.Remove(find);
        Profile.Data.BagOf(Profile.Data.OwnerOf(find.Uid)).Remove(find);
    }

    /// <summary>The player has put something into it, or wears it.</summary>
    private static bool IsTouched(ItemInstance item) =>
        item.Locked || item.Upgrade > 0 || GameServices.Get<IInventoryService>()?.IsEquippedByAnyone(item.Uid) == true;

    internal void NoteTime(float passed) => m_Kept.Seconds += passed;

    internal void NoteXp(uint gained) => m_Kept.Xp += gained;

    /// <summary>The smith's work lasts as long as the run.</summary>
    internal void Reinforce(ItemInstance item)
    {
        m_Kept.Lent[item.Uid] = m_Kept.Lent.GetValueOrDefault(item.Uid) + 1;
        LendTo(item, levels: 1);
    }

    /// <summary>What the run would pay if this player left it now. It is saved with the next coin or kill that counts.</summary>
    internal void NoteStanding(RunSummary standing)
    {
        if (m_Kept.Unpaid is null)
            Profile.MarkDirty();
        m_Kept.Unpaid = new RunAccount { Result = standing.Result, Seat = standing.Seat };
    }

    /// <summary>Whoever leaves gives the run up, but may still come back to it.</summary>
    /// <param name="isHostClosed">The host has left, not this player, whose gold waits in the run.</param>
    internal void Leave(bool isHostClosed = false)
    {
        if (m_Kept.Unpaid is not { } account)
        {
            TakeBackLent();
            return;
        }

        if (isHostClosed)
        {
            int paid = m_Kept.Paid?.Result.GoldKept ?? 0;
            m_Kept.WaitingGold = Math.Max(0, account.Result.GoldKept - paid);
            m_Kept.OwedFrom = Now + (long)s_Patience.TotalSeconds;
            account.Result.GoldKept = Math.Min(account.Result.GoldKept, paid);
        }

        Pay(new RunSummary(account.Result, account.Seat, FellToReaper: false), isOver: false);
    }

    internal void End(RunSummary summary) => Pay(summary, isOver: true);

    private void Pay(RunSummary account, bool isOver)
    {
        var (result, seat, fellToReaper) = account;
        result.XpGained = m_Kept.Xp;
        result.LevelsGained = Math.Max(0, RunPayout.LevelOf(result.ClassId!) - m_Kept.StartLevel);
        result.Items = Found;

        // Out of the profile before anything is paid: no save in between may hold both the debt and the money.
        var paid = m_Kept.Paid;
        m_Kept.Unpaid = null;
        if (isOver)
            Runs.Remove(m_Kept);
        else
            m_Kept.Paid = new RunAccount { Result = PaidWith(result, paid?.Result), Seat = seat };

        TakeBackLent();
        ReaperRule.MetThisRun = fellToReaper;
        ReaperRule.BeatenThisRun = false;
        NetRefs.Try(() => RunPayout.PayPurseAndRecords(seat, result, paid, isFriends: true), "Could not apply the online run's rewards");
        ReaperRule.ResetRun();
        NetRefs.Guard.Safe(() => EventBus.Publish(new RunEndedEvent(result, paid?.Result.GlobalFloorReached ?? 0)), "the end of the guest's run");
        Profile.SaveNow();
    }

    private static void PayOwed(GuestRunSave run)
    {
        if (run.WaitingGold <= 0)
            return;

        int owed = run.WaitingGold;
        run.WaitingGold = 0;
        if (run.Paid is { } paid)
            paid.Result.GoldKept += owed;
        Profile.Add(CurrencyType.Gold, owed, "A friend's run that rests");
        Cue.Toast(Loc.T("ui.net.gold_owed", owed));
    }

    /// <summary>All that has been paid for the run once the result is. A floor that was begun anew may have brought more before.</summary>
    private static RunResult PaidWith(RunResult result, RunResult? before) => new()
    {
        Abandoned = result.Abandoned,
        ClassId = result.ClassId,
        Mode = result.Mode,
        GlobalFloorReached = Math.Max(result.GlobalFloorReached, before?.GlobalFloorReached ?? 0),
        Kills = result.Kills,
        EliteKills = result.EliteKills,
        BossKills = result.BossKills,
        Seconds = result.Seconds,
        GoldKept = Math.Max(result.GoldKept, before?.GoldKept ?? 0),
        ShardsKept = Math.Max(result.ShardsKept, before?.ShardsKept ?? 0),
        GemsEarned = Math.Max(result.GemsEarned, before?.GemsEarned ?? 0),
    };

    private IEnumerable<ItemInstance> FindAll() => m_Kept.Finds.Select(Profile.Data.FindItem).OfType<ItemInstance>();

    /// <summary>Returns whether it has undone a trade or a sale.</summary>
    private bool UndoFloor()
    {
        TakeBackLent();
        m_Kept.Lent = new(m_Kept.LentBefore);

        // What was sold comes back first: it may have been bought there, and then it goes, too.
        Profile.UndoFriendsFloor(m_Kept.Floor);
        bool isTradeUndone = UndoTrades();
        Found.Clear();
        Found.AddRange(FindAll());
        return isTradeUndone || m_Kept.Floor.Salvaged.Exists(static sale => sale.Item is { } sold && Profile.Data.FindItem(sold.Uid) is not null);
    }

    /// <summary>
    /// What was bought or traded for goes, worn or not, for its price comes back. But a piece that the player has forged at home stays, and the
    /// trade stands. Returns whether any was undone.
    /// </summary>
    private bool UndoTrades()
    {
        bool isAnyUndone = false;
        foreach (var piece in m_Kept.Floor.Finds.Select(Profile.Data.FindItem).OfType<ItemInstance>().ToArray())
        {
            if (piece.Price is not { } price)
                continue;

            if (piece.Upgrade == 0)
            {
                PutOnWhatWasWornBefore(piece);
                TakeAway(piece);
                isAnyUndone = true;
                continue;
            }

            // The host says what the price was, so only what was really given on that floor can be lost by it.
            foreach (var sale in m_Kept.Floor.Salvaged)
            {
                if (sale.Item is { } given && price.Contains(given.Uid))
                    TakeAway(given);
            }

            m_Kept.Floor.Finds.Remove(piece.Uid);
            piece.Price = null;
        }

        return isAnyUndone;
    }

    /// <summary>Whoever comes back to a floor may wear other gear by then. What the floor itself has brought was not worn before.</summary>
    private void NoteWorn()
    {
        foreach (var (classId, worn) in Profile.NewLedger().Worn)
        {
            var before = m_Kept.Floor.Worn.GetValueOrDefault(classId) ?? (m_Kept.Floor.Worn[classId] = []);
            foreach (var (slot, uid) in worn.Where(piece => !m_Kept.Floor.Finds.Contains(piece.Value)))
                before[slot] = uid;
        }
    }

    private void PutOnWhatWasWornBefore(ItemInstance piece)
    {
        if (GameServices.Get<IInventoryService>() is not { } inventory || !inventory.TryGetWearer(piece.Uid, out string? classId, out var slot))
            return;

        var worn = Profile.Data.GetClass(classId).Equipped;
        worn.Remove(slot);
        if (m_Kept.Floor.Worn.GetValueOrDefault(classId)?.TryGetValue(slot, out long before) == true)
            worn[slot] = before;
    }

    private void Lend()
    {
        if (m_Kept.IsLent)
            return;

        foreach (var (uid, levels) in m_Kept.Lent)
        {
            if (Profile.Data.FindItem(uid) is { } item)
                LendTo(item, levels);
        }

        m_Kept.IsLent = true;
    }

    /// <summary>The profile counts what is lent, in case the account itself is lost.</summary>
    private static void LendTo(ItemInstance item, int levels)
    {
        var lent = Profile.Data.RunSmithLevels;
        levels = Math.Min(levels, ItemMath.MaxUpgrade - item.Upgrade);
        item.Upgrade += levels;
        lent[item.Uid] = lent.GetValueOrDefault(item.Uid) + levels;
    }

    private void TakeBackLent()
    {
        m_Kept.IsLent = false;
        NetRefs.Try(RunService.RevertSmithLevels, "smith levels");
    }
}
