using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Monetization;
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class HeraldPanelTests : HubPanelTest
{
    private readonly SeasonPassService m_Pass;
    private readonly MissionService m_Missions;
    private readonly AchievementService m_Achievements;

    public HeraldPanelTests()
    {
        Clock.UtcNow = new DateTimeOffset(2026, 10, 5, 23, 59, 0, TimeSpan.Zero);
        GameServices.Register<IRewardService>(new RewardService());
        var tracker = new ProgressTracker();
        GameServices.Register<ISeasonPassService>(m_Pass = new SeasonPassService());
        GameServices.Register<IMissionService>(m_Missions = new MissionService(tracker));
        GameServices.Register<IAchievementService>(m_Achievements = new AchievementService(tracker, new PlatformGateway(null)));
        var login = new DailyLoginService();
        GameServices.Register<IDailyLoginService>(login);
        new SceneObject("Runtime").Add<MonetizationRuntime>().AddTicker(login.Tick);
    }

    [Fact]
    public void AMissionIsClaimedInItsRow()
    {
        var mission = m_Missions.Daily[0];
        mission.Progress = 1_000_000;
        Open(HubPanel.Missions);
        ClickOn("Claim");
        Assert.True(mission.Claimed);
    }

    [Fact]
    public void TheGiftOfADayIsClaimedOnceAndTheNextAfterMidnight()
    {
        Open(HubPanel.Calendar);
        ClickOn("Claim");
        ClickOn("Claim");
        Assert.Equal(500, Profile.Get(CurrencyType.Gold));

        StepSeconds(61);
        ClickOn("Claim");
        Assert.Equal(50, Profile.Get(CurrencyType.Gems));
    }

    [Fact]
    public void AllReachedTiersAreClaimedAtOnce()
    {
        m_Pass.AddXp(m_Pass.XpForTier(3), "test");
        Open(HubPanel.SeasonPass);
        ClickOn("ClaimAll");
        Assert.Equal([1, 2, 3], Profile.Data.Pass.ClaimedFree);
        Assert.Equal([1, 2, 3], Profile.Data.Pass.ClaimedPremium);
    }

    [Fact]
    public void WhatCanBeClaimedStandsFirst()
    {
        Profile.Data.AddCounter("kills", 1);
        m_Achievements.Reconcile();
        Open(HubPanel.Achievements);
        ClickOn("Claim");
        Assert.True(m_Achievements.IsClaimed(ContentDB.Achievements.Get("first_blood")));
    }

    [Fact]
    public void TheRowThatMovesUpDoesNotSwellInPlaceOfTheClaimedOne()
    {
        Profile.Data.AddCounter("kills", 1);
        m_Achievements.Reconcile();
        Open(HubPanel.Achievements);
        Click(ShownIn(Ui, "Claim")[0]);
        StepSeconds(0.1);
        Assert.Equal(Vector2.One, ShownIn(Ui, "Row")[0].Transform.LocalScale);
    }
}
