/*
 * Fixes the numbers on which runs are built: seeds, floor numbering, difficulty, weighted picks
 * and the daily challenge. The tests call RunMath directly and need no running game. Floors are
 * counted in two ways, by a number from 0 through the whole run and by a place within the act, and
 * the tables tie the two together.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Run;

namespace Veyldrift.Tests;

public sealed class RunMathTests
{
    // Saved runs and daily runs are rebuilt from these.
    [Fact]
    public void SeedsNeverChange()
    {
        // When one of these fails, restore the function and not the number, or existing seeds lead
        // to other floors.
        Assert.Equal(1446643516, RunMath.Mix(0, 0));
        Assert.Equal(595686265, RunMath.FloorSeed(12345, 0));
        Assert.Equal(0x1A47E90B, RunMath.Hash("abc"));
        Assert.Equal(0, RunMath.Hash(""));
    }

    /// <summary>
    /// The place in the act counts from 1, so act 2, floor 1 is 4 + 0 = 4. A boss takes the act's
    /// last number, as in act 1, where floor 3 becomes 3 and not 2. Act 0 is read as act 1, and
    /// floor 20 of act 8 is held at 28 + 8 = 36.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false, 0)]
    [InlineData(1, 3, true, 3)]
    [InlineData(2, 1, false, 4)]
    [InlineData(7, 4, true, 27)]
    [InlineData(8, 1, false, 28)]
    [InlineData(8, 3, true, 30)]
    [InlineData(8, 20, false, 36)]
    public void EveryActHasItsFloorNumbers(int act, int floorInAct, bool bossFloor, int globalFloor) =>
        Assert.Equal(globalFloor, RunMath.GlobalFloorOf(act, floorInAct, bossFloor));

    /// <summary>
    /// Here the index counts from 0: 7 is 4 + 3, so act 2, index 3. Negative numbers are read as 0.
    /// Act 8 has no upper end, so 100 gives 100 - 28 = 72.
    /// </summary>
    [Theory]
    [InlineData(-5, 1, 0)]
    [InlineData(7, 2, 3)]
    [InlineData(27, 7, 3)]
    [InlineData(30, 8, 2)]
    [InlineData(100, 8, 72)]
    public void AFloorNumberLeadsBackToItsAct(int globalFloor, int act, int index) =>
        Assert.Equal((act, index), (RunMath.ActOfGlobalFloor(globalFloor), RunMath.FloorIndexInAct(globalFloor)));

    /// <summary>
    /// Two regular floors put the boss third. Zero means the act's own default, which is longer in
    /// act 7 than in act 3, and 12 is cut to 8, so the boss is never later than ninth.
    /// </summary>
    [Theory]
    [InlineData(0, 7, 4)]
    [InlineData(0, 3, 3)]
    [InlineData(2, 7, 3)]
    [InlineData(12, 1, 9)]
    public void TheBossWaitsAfterTheRegularFloors(int floorsBeforeBoss, int act, int index) =>
        Assert.Equal(index, RunMath.BossFloorIndex(new BiomeDef { FloorsBeforeBoss = floorsBeforeBoss }, act));

    /// <summary>
    /// Depth and gloom multiply: at floor 3 health is 1.66, and tier 10 makes it 1.66 × 2.5 = 4.15.
    /// In the last row the floor is raised to 0 and the tier cut to 10.
    /// </summary>
    [Theory]
    [InlineData(0, 0, RunMode.Normal, 1f, 1.35f, 1)]
    [InlineData(0, 0, RunMode.Tutorial, 0.8f, 0.945f, 1)]
    [InlineData(3, 0, RunMode.Normal, 1.66f, 1.836f, 7)]
    [InlineData(3, 10, RunMode.Normal, 4.15f, 3.672f, 37)]
    [InlineData(-3, 12, RunMode.Normal, 2.5f, 2.7f, 31)]
    public void FoesAndGearGrowWithDepthAndGloom(int floor, int tier, RunMode mode, float health, float damage, int itemLevel)
    {
        Assert.Equal(health, RunMath.EnemyHealthMultiplier(floor, tier, mode), 1e-5f);
        Assert.Equal(damage, RunMath.EnemyDamageMultiplier(floor, tier, mode), 1e-5f);
        Assert.Equal(itemLevel, RunMath.ItemLevel(floor, tier));
    }

    [Fact]
    public void AWeightedPickPassesOverWhatHasNoWeight()
    {
        Assert.Equal(-1, RunMath.WeightedIndex(new Rng(1), [0f, -2f, 0f]));
        Assert.Equal(-1, RunMath.WeightedIndex(null, [1f]));
        // Only index 1 has a positive weight, so no seed may pick another.
        Assert.All(Enumerable.Range(0, 50), seed => Assert.Equal(1, RunMath.WeightedIndex(new Rng(seed), [0f, 5f, -1f])));

        // Weights of 3 to 1 should give about 750 of 1000. The seeds are fixed, so the count is
        // the same on each run.
        int firsts = Enumerable.Range(0, 1000).Count(seed => RunMath.WeightedIndex(new Rng(seed), [3f, 1f]) == 0);
        Assert.InRange(firsts, 700, 800);
    }

    [Fact]
    public void AFastWinWithoutARevivePaysInTheDailyScore()
    {
        var run = new RunState { GlobalFloor = 3, ElapsedSeconds = 1500.9f };
        Assert.Equal(10400, RunMath.DailyScore(run, won: true));

        run.ReviveUsed = true;
        (run.Kills, run.EliteKills, run.BossKills, run.RoomsCleared) = (3, 2, 1, 4);
        // Floor 3 is the fourth floor and gives 4000. Then come 10 a kill, 60 an elite, 750 a boss
        // and 25 a room, with nothing for time.
        Assert.Equal(4000 + 30 + 120 + 750 + 100, RunMath.DailyScore(run, won: false));
    }

    [Fact]
    public void EveryDayHasAPlayableChallenge() => Assert.All(Enumerable.Range(20000, 2000), day =>
    {
        Assert.NotEqual(0, RunMath.DailySeed(day));
        Assert.InRange(RunMath.DailyGloomTier(day), 2, 6);
    });
}
