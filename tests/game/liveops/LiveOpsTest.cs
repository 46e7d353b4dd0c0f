using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Monetization;
using Veyldrift.Save;

namespace Veyldrift.Tests;

/// <summary>The live operations with a new player's profile and the real services that pay rewards, at a time set by hand.</summary>
public abstract class LiveOpsTest : ContentTest
{
    protected static readonly DateTimeOffset Monday = new(2026, 9, 21, 12, 0, 0, TimeSpan.Zero);

    // Only a development build is signed in to the store account that stands in for a real one.
    protected LiveOpsTest() : base(new HostOptions { IsDevelopment = true })
    {
        Clock.UtcNow = Monday;
        Profile.Load();
        GameServices.Register<IProgressionService>(new ProgressionService());
        GameServices.Register<IInventoryService>(new InventoryService());
        GameServices.Register<IRewardService>(new RewardService());
        UI = Fake.Register<IUIService>();

        Tracker = new ProgressTracker();
        Pass = new SeasonPassService();
        GameServices.Register<ISeasonPassService>(Pass);
        Missions = new MissionService(Tracker);
        Platform = new PlatformGateway(new MockPlatformService());
        Achievements = new AchievementService(Tracker, Platform);
    }

    protected Fake UI { get; }
    protected ProgressTracker Tracker { get; }
    protected SeasonPassService Pass { get; }
    protected MissionService Missions { get; }
    protected PlatformGateway Platform { get; }
    protected AchievementService Achievements { get; }

    protected static SaveData Data => Profile.Data;

    protected static void PassTime(double hours) => Clock.UtcNow += TimeSpan.FromHours(hours);

    protected static AchievementDef Achievement(string id) => ContentDB.Achievements.Get(id)!;

    /// <summary>Replaces today's missions by the one.</summary>
    protected MissionState Offer(string missionId)
    {
        Assert.NotEmpty(Missions.Daily);
        var mission = new MissionState { MissionId = missionId };
        Data.Daily.DailyMissions = [mission];
        Profile.ReplaceWith(Data);
        return Assert.Single(Missions.Daily);
    }
}
