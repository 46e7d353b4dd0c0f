/*
 * Claims missions, daily gifts, pass tiers and achievements through the herald's panels, with the
 * real services behind them. The constructor sets the clock and registers the services before a
 * panel can ask for them; missions and achievements share one progress tracker. Tests then write
 * progress straight into the services or the profile, open a panel, claim, and read the result.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Monetization;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class HeraldPanelTests : HubPanelTest
{
    private readonly SeasonPassService m_Pass;
    private readonly MissionService m_Missions;
    private readonly AchievementService m_Achievements;

    public HeraldPanelTests()
    {
        // One minute before midnight UTC, so that a test can reach the next day by stepping 61
        // seconds.
        Clock.UtcNow = new DateTimeOffset(2026, 10, 5, 23, 59, 0, TimeSpan.Zero);
        GameServices.Register<IRewardService>(new RewardService());
        var tracker = new ProgressTracker();
        GameServices.Register<ISeasonPassService>(m_Pass = new SeasonPassService());
        GameServices.Register<IMissionService>(m_Missions = new MissionService(tracker));
        GameServices.Register<IAchievementService>(m_Achievements = new AchievementService(tracker, new PlatformGateway(null)));
        var login = new DailyLoginService();
        GameServices.Register<IDailyLoginService>(login);
        // The login service gets its time from this runtime object, whose ticker calls Tick.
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
        // The weekly missions must stand in the same panel, each under its name.
        Assert.All(m_Missions.Weekly, weekly => Assert.True(Shows(CoreText.Name(m_Missions.Def(weekly)))));
    }

    [Fact]
    public void TheGiftOfADayIsClaimedOnceAndTheNextAfterMidnight()
    {
        Open(HubPanel.Calendar);
        Assert.Equal(1, HeraldNews.All);
        Assert.False(Shows("Next in"));
        ClickOn("Claim");
        // The button is still shown after the claim, or ClickOn would fail, but the second click
        // must add nothing to the 500 gold.
        ClickOn("Claim");
        Assert.Equal(500, Profile.Get(CurrencyType.Gold));
        Assert.Equal(0, HeraldNews.All);
        Assert.True(Shows("Next in"));

        // The clock passes midnight while the panel stays open, and the next gift, 50 gems, must
        // become claimable without opening it again.
        StepSeconds(61);
        ClickOn("Claim");
        Assert.Equal(50, Profile.Get(CurrencyType.Gems));
    }

    [Fact]
    public void AllReachedTiersAreClaimedAtOnce()
    {
        m_Pass.AddXp(m_Pass.XpForTier(3), "test");
        // One tier is claimed beforehand, so exactly one check mark shows, and claiming all must
        // not enter tier 1 twice.
        m_Pass.Claim(1, premium: false);
        Open(HubPanel.SeasonPass);
        var claimed = AllIn<Image>(Ui).Single(static image => image.Enabled && image.SceneObject.Name == "Check");
        Assert.Equal("Free", claimed.SceneObject.Parent!.Name);
        ClickOn("ClaimAll");
        Assert.Equal([1, 2, 3], Profile.Data.Pass.ClaimedFree);
        Assert.Equal([1, 2, 3], Profile.Data.Pass.ClaimedPremium);
    }

    [Fact]
    public void WhatCanBeClaimedStandsFirst()
    {
        Profile.Data.AddCounter("kills", 1);
        // The counter was written directly, so the achievements are brought up to date before the
        // panel sorts its rows.
        m_Achievements.Reconcile();
        Open(HubPanel.Achievements);
        // ClickOn takes the first button of that name, so this passes only if the finished deed
        // leads the claimable rows.
        ClickOn("Claim");
        Assert.True(m_Achievements.IsClaimed(ContentDB.Achievements.Get("first_blood")));
    }

    [Fact]
    public void ASecretDeedIsNamedOnceItIsDone()
    {
        string name = CoreText.Name(ContentDB.Achievements["nhalgor"]);
        Open(HubPanel.Achievements);
        Assert.False(Shows(name));

        Profile.Data.AddCounter("boss.nhalgor", 1);
        m_Achievements.Reconcile();
        // The panel is open all the while, and the name must appear in it without a new visit.
        StepSeconds(0.2);
        Assert.True(Shows(name));
    }

    [Fact]
    public void TheRowThatMovesUpDoesNotSwellInPlaceOfTheClaimedOne()
    {
        Profile.Data.AddCounter("kills", 1);
        m_Achievements.Reconcile();
        Open(HubPanel.Achievements);
        // Click is used because ClickOn would wait 0.4 seconds, and the scale has to be read while
        // the claimed row could still be swelling.
        Click(ShownIn(Ui, "Claim")[0]);
        StepSeconds(0.1);
        Assert.Equal(Vector2.One, ShownIn(Ui, "Row")[0].Transform.LocalScale);
    }
}
