/*
 * Exercises the static Profile: currency changes, record keeping, cloud copies and progress
 * resets. Tests write straight into Profile.Data, call one operation, then compare the balance,
 * the counters and the published events. Because Profile and EventBus are static, the constructor
 * subscribes before a test body runs, so that each change made there is collected.
 */
using System.IO.Compression;
using System.Text;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class ProfileTests : GameTest
{
    private readonly List<CurrencyChangedEvent> m_Changes = [];

    public ProfileTests() => EventBus.Subscribe<CurrencyChangedEvent>(m_Changes.Add);

    [Theory]
    [InlineData(0, 20, 0)]
    [InlineData(30, 50, 30)]
    [InlineData(-50, 0, 0)]
    public void AddingNeverGoesBelowZeroAndCountsEarnings(long amount, long balance, long earned)
    {
        Profile.Data.Currencies["gold"] = 20;
        Profile.Add(CurrencyType.Gold, amount, "chest");

        Assert.Equal((balance, earned), (Profile.Get("gold"), Profile.Data.Counter("earned.gold")));
        // The event carries the requested amount, not the part applied: taking 50 from 20 leaves 0
        // but reports -50. A zero amount publishes nothing.
        Assert.Equal(amount == 0 ? [] : [new CurrencyChangedEvent("gold", balance, amount, "chest")], m_Changes);
    }

    [Theory]
    [InlineData(100, true, 100)]
    [InlineData(101, false, 0)]
    [InlineData(-5, true, 0)]
    public void SpendingTakesAllOrNothing(long price, bool paid, long spent)
    {
        Profile.Data.Currencies["gems"] = 100;

        Assert.Equal(paid, Profile.TrySpend(CurrencyType.Gems, price, "shop"));
        // A negative price counts as paid yet moves nothing: -5 leaves 100 gems and a spent
        // counter of 0.
        Assert.Equal((100 - spent, spent), (Profile.Get("gems"), Profile.Data.Counter("spent.gems")));
        Assert.Equal(spent == 0 ? [] : [-spent], m_Changes.Select(change => change.Delta));
    }

    [Theory]
    [InlineData("fastest_win_s", 999, true)]
    [InlineData("fastest_win_s", 1001, false)]
    [InlineData("best_floor", 1001, true)]
    [InlineData("best_floor", 1000, false)]
    public void OnlyABetterRecordIsKept(string key, long value, bool kept)
    {
        // The key decides the direction: fewer seconds win for fastest_win_s, a higher floor wins
        // for best_floor, and an equal value is refused.
        Assert.True(Profile.Data.SubmitRecord(key, 1000));
        Assert.Equal((kept, kept ? value : 1000), (Profile.Data.SubmitRecord(key, value), Profile.Data.Record(key)));
    }

    [Fact]
    public void ACloudCopyCarriesTheProgressAndLeavesTheSettings()
    {
        var data = Profile.Data;
        var knight = data.GetClass(null);
        (data.TotalPlaySeconds, knight.Level, knight.RunsCompleted, data.Counters["runs"]) = (3725, 5, 2, 4);
        knight.Items.AddRange(Enumerable.Range(1, 7).Select(uid => new ItemInstance { Uid = uid, Affixes = [new("a_crit", 0.1f)] }));
        var cloud = Profile.ParseCloud(Profile.ExportForCloud());
        // Changed after the export, so the 0.1 expected below can come only from the local
        // settings, not from the copy.
        data.Settings.MusicVolume = 0.1f;
        int loads = 0;
        Profile.Loaded += () => loads++;

        Profile.ReplaceWith(cloud);

        Assert.Same(cloud, Profile.Data);
        Assert.Equal((709, 0.1f, 1), (Profile.ProgressScore(Profile.Data), Profile.Data.Settings.MusicVolume, loads));
        Assert.Equal(("knight", new AffixRoll("a_crit", 0.1f)), (Profile.Data.OwnerOf(7), Profile.Data.FindItem(7)!.Affixes[0]));
    }

    [Fact]
    public void WhatIsNoCloudCopyIsRefused()
    {
        using var bomb = new MemoryStream();
        // The gzip stream must be closed before the bytes are read, or its last block is missing.
        // The content is valid JSON padded with spaces to 65 MiB, so its size is what sets it
        // apart.
        using (var gzip = new GZipStream(bomb, CompressionLevel.Fastest))
            gzip.Write(Encoding.ASCII.GetBytes("{}".PadRight(65 << 20)));

        Assert.Null(Profile.ParseCloud(bomb.ToArray()));
        Assert.Null(Profile.ParseCloud(SaveFormat.Seal(Profile.Data)));
    }

    [Fact]
    public void AResetKeepsTheVolumesAlsoAfterARestart()
    {
        Profile.Add("gold", 5, "test");
        Profile.Data.Settings.MusicVolume = 0.2f;

        Profile.ResetProgress();
        // Loading again replaces the data in memory, so the assertion sees what the reset stored.
        Profile.Load();

        Assert.Equal((0, 0.2f), (Profile.Get("gold"), Profile.Data.Settings.MusicVolume));
    }
}
