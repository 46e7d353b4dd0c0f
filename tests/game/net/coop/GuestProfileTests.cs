/*
 * Plays a host that sends thousands of random messages, and checks that the guest's own gear, worn
 * pieces, money, records and one-time marks survive them. FillBags notes the starting gear in
 * m_Own, SaySomething picks each message, and EndRun adds to m_Own what a finished run has
 * brought. When the flood has cut the line, Return joins again. At the end the profile is saved
 * and loaded, so that the comparison sees what was stored.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Meta;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.Game.Tests;

/// <summary>
/// A friend's game can only add. Whatever it says, its guest goes home with all that it came with, and what comes only once may still come.
/// </summary>
public sealed class GuestProfileTests : GuestTest
{
    private const int Messages = 3000;

    private static readonly string[] s_Heroes = ["knight", "ranger", "witch"];

    /// <summary>By its number, each piece of gear that must stay as it is.</summary>
    private readonly Dictionary<long, string> m_Own = [];

    /// <summary>
    /// Marks for things that come once. The host asks for them again and again, and none may be set
    /// in the end, or the guest could no longer earn them itself.
    /// </summary>
    private readonly string[] m_Once;
    /// <summary>
    /// Counts up, so that each piece of gear comes under a key of its own.
    /// </summary>
    private uint m_Key;
    /// <summary>
    /// Grows by 100 with each display message, so that a later one also bears a later host time.
    /// </summary>
    private uint m_HostMs = 1_000_000;

    public GuestProfileTests() => m_Once =
    [
        .. OnceMarks.All, BossContent.BeatenFlag,
        .. ContentDB.Biomes.All.Where(static biome => RiftTuning.IsLifeline(biome.Id)).Select(static rift => RiftTuning.FlagLifelineCleared(rift.Id)),
    ];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void WhateverAHostSaysItsGuestLosesNothing(int seed)
    {
        var random = new Random(seed);
        FillBags();
        var records = new Dictionary<string, long> { ["best_floor"] = 9, ["fastest_win_s"] = 1500, ["daily"] = 30_000 };
        // The profile gets a copy. The local dictionary stays as it was, and is what the end is
        // measured against.
        Profile.Data.Records = new(records);
        Profile.Add(CurrencyType.Gold, 500, "test");
        Profile.Add(CurrencyType.Shards, 500, "test");
        var worn = Worn();
        // A copy as well, since the currencies go on changing. Afterwards each may be higher but
        // not lower.
        var purse = new Dictionary<string, long>(Profile.Data.Currencies);
        var made = new MadeUpMessages(random, CoopMessage.HudSnapshot, CoopMessage.PresentationEvent, CoopMessage.UiRequest, CoopMessage.HeroCmd);

        for (int sent = 0; sent < Messages; sent++)
        {
            SaySomething(random, made);
            // Frames pass only after every twentieth message, so messages pile up in bursts, which
            // may end in a cut connection.
            if (sent % 20 == 0)
                PlayOn(frames: 2);

            // Too much has cut the line, and the guest tries once more.
            if (sent % 20 == 0 && !CoopNetGuest.Active)
                Return();
        }

        CoopNetGuest.Leave();
        StepUntil(static () => State == GameState.Hub);
        // Saving and loading make the checks below look at the stored profile and not at objects
        // left in memory.
        Profile.SaveNow();
        Profile.Load();

        // The checks run together, so one failing seed tells of all that was lost. New records are
        // allowed, hence the filter by the old keys. The range for the bags shows that they have
        // neither been emptied nor grown without end.
        Assert.Multiple(
            () => Assert.Equal(m_Own, m_Own.Keys.ToDictionary(static uid => uid, Describe)),
            () => Assert.Equal(worn, Worn()),
            () => Assert.DoesNotContain(m_Once, Profile.IsMarked),
            () => Assert.All(purse, static had => Assert.InRange(Profile.Data.Currencies[had.Key], had.Value, long.MaxValue)),
            () => Assert.All(s_Heroes, static hero => Assert.InRange(Profile.Data.BagOf(hero).Count, 60, 200)),
            () => Assert.Equal(records, Profile.Data.Records.Where(record => records.ContainsKey(record.Key)).ToDictionary()));
    }

    private void FillBags()
    {
        var inventory = GameServices.Get<IInventoryService>()!;
        // Pieces without a class and without special rules, so that the same list serves all three
        // heroes.
        var plain = ContentDB.Items.All.Where(static item => !ItemMath.IsSpecial(item) && string.IsNullOrEmpty(item.ClassId)).ToArray();
        foreach (string hero in s_Heroes)
        {
            Profile.Data.GetClass(hero).Unlocked = true;
            while (Profile.Data.BagOf(hero).Count < inventory.Capacity)
            {
                int count = m_Own.Count;
                // The running number spreads the kinds: piece 7 has rarity 7 % 5 = 2 and upgrade 7
                // % 4 = 3.
                var item = new ItemInstance { DefId = plain[count % plain.Length].Id, Rarity = (Rarity)(count % 5), ItemLevel = 30, Upgrade = count % 4 };
                inventory.AddFor(hero, item, allowOverflow: true);
                // The description is looked up in the profile, so the piece has to be in a bag
                // first.
                m_Own[item.Uid] = Describe(item.Uid);
            }

            inventory.Equip(hero, Profile.Data.BagOf(hero)[^1].Uid);
        }
    }

    /// <summary>
    /// A piece that has vanished reads "gone", and one with another level reads differently, so
    /// comparing strings finds both kinds of loss.
    /// </summary>
    private static string Describe(long uid) => Profile.Data.FindItem(uid) is { } item ? $"{item.DefId} +{item.Upgrade}" : "gone";

    private static long[] Worn() => [.. s_Heroes.SelectMany(static hero => Profile.Data.GetClass(hero).Equipped.Values)];

    private void SaySomething(Random random, MadeUpMessages made)
    {
        // The ranges are weights out of twelve: gear has four chances, bag operations three, and
        // the others share the rest.
        switch (random.Next(12))
        {
            case < 4:
                Give(random);
                break;
            case < 7:
                Ask(UiKind.BagOperation, body =>
                {
                    body.Byte((byte)random.Next(1, 4));
                    // The upper bound of NextInt64 is exclusive, so the + 1 lets the draw reach
                    // the next number, which no piece has yet. The host thus names the guest's own
                    // pieces as well as one that doesn't exist.
                    NetBagOp.WriteUid(body, random.NextInt64(1, Profile.Data.NextItemUid + 1));
                });
                break;
            case 7:
                Ask(UiKind.Flag, body => body.String(m_Once[random.Next(m_Once.Length)]));
                break;
            case 8:
                EnterRun($"run {random.Next(3)}", (uint)random.Next(1, 4), (uint)random.Next(3));
                break;
            case 9:
                var hud = new GuestHud { InRun = random.Next(4) > 0, Act = 1, Floor = 1, BiomeId = "crypts", ClassId = s_Heroes[random.Next(3)], HostMs = m_HostMs += 100 };
                Say(CoopMessage.HudSnapshot, hud.Write, GuestPeer);
                break;
            // One in four of these ends the run, about 3000 / 48 = 62 times in a test. The other
            // three fall to the case below.
            case 10 when random.Next(4) == 0:
                EndRun(random);
                break;
            case 10:
                Ask(UiKind.Progress, body =>
                {
                    body.Byte((byte)random.Next(1, 14));
                    // The text is a secret's id whichever kind was drawn, so the message often
                    // won't match its kind.
                    body.String(ContentDB.Secrets.All[random.Next(ContentDB.Secrets.All.Count)].Id);
                });
                break;
            default:
                Other.Send(GuestPeer, NetChannel.Reliable, made.Next());
                break;
        }
    }

    private void Give(Random random) => Ask(UiKind.Gear, body =>
    {
        var item = new ItemInstance
        {
            DefId = ContentDB.Items.All[random.Next(ContentDB.Items.All.Count)].Id,
            Rarity = Rarity.Legendary,
            ItemLevel = 107,
            Price = random.Next(4) == 0 ? [random.NextInt64(1, Profile.Data.NextItemUid)] : null,
        };
        body.VarUInt(77);
        body.VarUInt(++m_Key);
        body.String(NetItem.Write(item));
    });

    /// <summary>What the run has brought is the player's own from then on.</summary>
    private void EndRun(Random random)
    {
        // Counted before the message goes out, so that results of earlier runs are skipped below.
        int shown = UI.CallsOf("ShowResults").Count();
        Present(PresentationKind.RunEnded, stamp: 0, body => WriteInstantWin(
            body, random.Next(2) == 0 ? RunMode.Normal : RunMode.Daily, () => (uint)random.Next(40)));
        PlayOn(frames: 3);
        foreach (object?[] results in UI.CallsOf("ShowResults").Skip(shown))
        {
            // Finds that the profile no longer holds are passed over. The others join m_Own, and
            // later messages may not take them.
            foreach (var find in ((RunResult)results[0]!).Items.Where(static find => Profile.Data.FindItem(find.Uid) == find))
                m_Own[find.Uid] = Describe(find.Uid);
        }
    }

    private void Return()
    {
        // The guest has to be at home before the old line is hung up and a new one opened. The
        // welcome then brings it back to the remote state.
        StepUntil(static () => State == GameState.Hub);
        HangUp();
        Join();
        Say(CoopMessage.Welcome, static body => body.String("Kaya"), GuestPeer);
        StepUntil(static () => State == GameState.Remote);
    }
}
