/*
 * Follows the season pass from the gap before a season, through earning and claiming, to the
 * season's end. XP comes from direct grants, ended runs and claimed missions, and lands in the
 * profile's pass data. The base class sets the clock before the season, so a test that needs one
 * calls EnterSeason first.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public class SeasonPassTests : LiveOpsTest
{
    [Fact]
    public void BetweenSeasonsNothingIsGathered()
    {
        Pass.AddXp(1000, "test");
        Assert.Null(Pass.Season);
        Assert.Equal(0, Data.Pass.Xp);
        Assert.False(Pass.CanClaim(1, premium: false));
    }

    [Fact]
    public void BothRewardsOfAReachedTierAreClaimedOnce()
    {
        EnterSeason();
        // Even an abandoned run pays XP. Its 130 reach tier 1 but not tier 2, which is why
        // claiming tier 2 fails below.
        EventBus.Publish(new RunEndedEvent(new RunResult { GlobalFloorReached = 15, Abandoned = true }, FloorsCounted: 2));
        Assert.Equal(130, Pass.Xp);
        Assert.Equal(1, Pass.Tier);
        foreach (bool premium in (bool[])[false, true])
        {
            Assert.False(Pass.Claim(2, premium));
            Assert.True(Pass.Claim(1, premium));
            Assert.False(Pass.Claim(1, premium));
            // The free reward brings 500 gold. The premium one adds 50 gems and leaves the gold as
            // it was.
            Assert.Equal((500, premium ? 50 : 0), (Profile.Get(CurrencyType.Gold), Profile.Get(CurrencyType.Gems)));
        }
    }

    [Fact]
    public void AMissionAdvancesThePass()
    {
        EnterSeason();
        var mission = Offer("d_flask_3");
        mission.Progress = 3;
        Assert.True(Missions.Claim(mission));
        Assert.Equal(20, Pass.Xp);
    }

    [Fact]
    public void TheLastTierIsTheMost()
    {
        EnterSeason();
        int last = Pass.Season!.Tiers[^1].Tier;
        // A huge grant must neither overflow nor run past the end: XP stops at the last tier's
        // threshold, and the many tiers gained share one toast.
        Pass.AddXp(long.MaxValue / 2, "test");
        Assert.Equal(last, Pass.Tier);
        Assert.Equal(Pass.XpForTier(last), Pass.Xp);
        Assert.Single(UI.CallsOf("ShowToast"));
    }

    [Fact]
    public void ANewSeasonStartsFromNothing()
    {
        // Progress stored under another season's id must not count towards the new one.
        Data.Pass.SeasonId = "s0";
        Data.Pass.Xp = 900;
        Data.Pass.ClaimedFree.Add(1);
        EnterSeason();
        Assert.Equal(0, Pass.Xp);
        Assert.Empty(Data.Pass.ClaimedFree);
    }

    [Fact]
    public void AnOpenPanelHearsThatTheSeasonIsOver()
    {
        EnterSeason();
        int changes = 0;
        Pass.Changed += () => changes++;
        PassTime(hours: 24 * 42);
        Assert.Null(Pass.Season);
        // The second read finds the season already ended, so it must not raise Changed again.
        Assert.Null(Pass.Season);
        Assert.Equal(1, changes);
    }

    private void EnterSeason()
    {
        PassTime(hours: 24 * 10);
        Assert.Equal("s1_embers", Pass.Season?.Id);
    }
}
