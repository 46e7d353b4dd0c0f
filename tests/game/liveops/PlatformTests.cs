/*
 * Exercises the platform gateway between the game's services and a store provider. Fakes count
 * what reaches the provider, while the mock provider serves the cloud saves. Sign-in is the hinge:
 * it answers the waiting callers, sends unlocks that were held back and makes the cloud save
 * service compare its copy with the local profile.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Monetization;
using Veyldrift.Save;
using Veyldrift.Services;

namespace Veyldrift.Tests;

public class PlatformTests : LiveOpsTest
{
    [Fact]
    public void RequestsShareOneSignInAndOneFailureStopsNobody()
    {
        Action<bool>? answer = null;
        // The provider's callback is kept instead of answered, so the second request arrives while
        // the first is still open.
        var provider = Fake.Register<IPlatformService>().Does("SignIn", call => answer = (Action<bool>)call[1]!);
        var gateway = new PlatformGateway(GameServices.Get<IPlatformService>());
        List<string> heard = [];
        gateway.SignedIn += () => heard.Add("signed in");
        gateway.SignIn(silent: true, _ => throw new InvalidOperationException("broken panel"));
        gateway.SignIn(silent: false, succeeded => heard.Add($"second {succeeded}"));
        answer!(true);

        Assert.Single(provider.CallsOf("SignIn"));
        // The event comes before the callbacks, and the first caller's exception ends up as a
        // logged error without silencing the second.
        Assert.Equal(["signed in", "second True"], heard);
        Assert.Contains("broken panel", Assert.Single(Errors));
    }

    /// <summary>
    /// A refused score never reaches the provider. The limits are inclusive where a pair shows it:
    /// floor 32 is reported and 33 is not.
    /// </summary>
    [Theory]
    [InlineData("best_floor", 32, 1)]
    [InlineData("best_floor", 33, 0)]
    [InlineData("fastest_win", 239_999, 0)]
    [InlineData("highest_gloom", 11, 0)]
    [InlineData("daily", 999_999, 1)]
    [InlineData("daily", -1, 0)]
    public void NoBoardShowsAnImpossibleScore(string board, long score, int reports)
    {
        var provider = Fake.Register<IPlatformService>();
        new PlatformGateway(GameServices.Get<IPlatformService>()).ReportScore(board, score);
        Assert.Equal(reports, provider.CallsOf("ReportScore").Count());
    }

    [Fact]
    public void AnUnlockWithoutAnAccountIsReportedAtTheNextSignIn()
    {
        var provider = Fake.Register<IPlatformService>();
        Platform.SetInner(GameServices.Get<IPlatformService>());
        EventBus.Publish(new EnemyKilledEvent(ContentDB.Enemies.All[0], null, default, IsElite: false, IsBoss: false, null));
        Assert.Empty(provider.CallsOf("UnlockAchievement"));

        provider.Answers("IsSignedIn", true).Does("SignIn", call =>
        {
            ((Action<bool>)call[1]!)(true);
            return null;
        });
        // The kill above unlocked the achievement while nobody was signed in; this sign-in
        // delivers it.
        Platform.SignIn(silent: true, null);
        Assert.Equal("ach_first_blood", Assert.Single(provider.CallsOf("UnlockAchievement"))[0]);
    }

    [Fact]
    public void ACloudCopyThatIsAheadIsThePlayersChoice()
    {
        GameServices.Register<IPlatformService>(Platform);
        Platform.SignIn(silent: true, null);
        // The epoch matches the local one, so the much longer play time is what puts this copy
        // ahead.
        var cloud = new SaveData { PlayerId = "other", ProgressEpoch = Profile.CurrentEpoch, TotalPlaySeconds = 360_000 };
        Platform.SaveToCloud(SaveFormat.Pack(cloud), "test", null);
        // A fresh provider makes the next sign-in a new one, and the copy saved through the first
        // provider is still found.
        Platform.SetInner(new MockPlatformService());

        _ = new CloudSaveService(Platform);
        Platform.SignIn(silent: true, null);
        var question = Assert.Single(UI.CallsOf("ShowConfirm"));
        Assert.NotEqual("other", Data.PlayerId);
        ((Action)question[3]!)();
        Assert.Equal("other", Data.PlayerId);
    }

    [Fact]
    public void ACloudCopyThatIsBehindIsReplaced()
    {
        _ = new CloudSaveService(Platform);
        // The local profile is now ahead, so sign-in uploads it without asking.
        Data.TotalPlaySeconds = 5000;
        Platform.SignIn(silent: true, null);
        Assert.Empty(UI.CallsOf("ShowConfirm"));
        Platform.LoadFromCloud((_, bytes) => Assert.Equal(5000, Profile.ParseCloud(bytes!)!.TotalPlaySeconds));
    }
}
