/*
 * Checks the lookups behind an act: which biomes it offers, what replaces an unknown or missing
 * one, and the banner text. They are called directly on the loaded content, without starting a
 * run.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Run;

namespace Veyldrift.Tests;

public sealed class RunBiomesTests : GameTest
{
    public RunBiomesTests() => ContentDB.EnsureInitialized();

    /// <summary>
    /// A max of 0 sets no limit. Once the party has seen both biomes of act 1 they are offered
    /// again, while act 9 has none to offer.
    /// </summary>
    [Theory]
    [InlineData(1, "crypts", 1, "sewers")]
    [InlineData(1, "crypts sewers", 0, "crypts sewers")]
    [InlineData(8, "", 0, "hollow")]
    [InlineData(9, "", 0, "")]
    public void AnActOffersWhatThePartyHasNotSeen(int act, string visited, int max, string expected)
    {
        var options = RunBiomes.OptionsForAct(act, visited.Split(' '), new Rng(1), max);

        Assert.Equal(expected, string.Join(' ', options.Select(biome => biome.Id)));
    }

    [Fact]
    public void AnUnknownBiomeGetsAStandIn()
    {
        Assert.Equal("frost", RunBiomes.ResolveOrFallback("frost", 1).Id);
        Assert.Equal("trench", RunBiomes.ResolveOrFallback(null, 7).Id);

        // The replacement keeps the id and act it was asked for and is remembered, so asking again
        // returns the same object.
        var gone = RunBiomes.ResolveOrFallback("gone", 7);
        Assert.Equal(("gone", 7, 3, "music.crypts"), (gone.Id, gone.Act, gone.FloorsBeforeBoss, gone.MusicKey));
        Assert.Same(gone, RunBiomes.ResolveOrFallback("gone", 7));
        Assert.Equal("crypts", Assert.Single(RunBiomes.NextActChoices(9, [], null)).Id);
    }

    /// <summary>
    /// A boss's name takes the place of the floor number, and act 11 is written in digits where 2
    /// and 3 are Roman.
    /// </summary>
    [Theory]
    [InlineData(RunMode.Normal, 2, false, false, "Act II — Floor 2")]
    [InlineData(RunMode.Normal, 2, true, false, "Act II — Mother Blightroot")]
    [InlineData(RunMode.Daily, 11, false, false, "Daily Challenge: Act 11 — Floor 2")]
    [InlineData(RunMode.Normal, 3, false, true, "Act III — Beyond the Rift")]
    [InlineData(RunMode.Tutorial, 1, false, false, "The First Waking")]
    public void TheBannerSaysWhereThePartyIs(RunMode mode, int act, bool isBossFloor, bool isRift, string text)
    {
        var run = new RunState { Act = act, FloorInAct = 2, Config = { Mode = mode } };
        run.RiftStage = isRift ? RiftStage.Inside : RiftStage.Done;

        Assert.Equal(text, RunText.FloorSubtitle(run, ContentDB.Biomes.Get(isRift ? "rift_veil" : "wood"), isBossFloor));
    }
}
