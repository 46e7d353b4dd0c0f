/*
 * Boots GameRoot objects with small install tables and checks what is then registered, logged and
 * saved. Boot hands over the table and starts the root; the tests read the outcome from static
 * state in GameServices, GameRoot, Pacing and Profile. The types nested at the end supply a
 * component service, a plain one and a component that throws while it is created.
 */
using Veyldrift.Save;

namespace Veyldrift.Tests;

public sealed class GameRootTests : GameTest
{
    private interface IFirst;

    private interface ISecond;

    // Most of these boot with a table of their own, which has no flow.
    public GameRootTests() => ExpectFault("GameFlow missing");

    [Fact]
    public void ServicesAreInstalledInOrderOnALoadedProfile()
    {
        Service? kept = null;
        // Look runs as a row of the table, so its second entry shows the state inside the boot:
        // IFirst is registered, but IsBooted is still false.
        var seen = new List<(bool Profile, bool Booted, bool First)>();
        void Look() => seen.Add((Profile.IsLoaded, GameRoot.IsBooted, GameServices.Get<IFirst>() is not null));
        // Set to true first, so that the false read below must come from the boot.
        Pacing.VerticalSync = true;

        var root = Boot(
            Install.Call(Look),
            Install.Child<Service, IFirst>("First", service => kept = service),
            Install.Plain<PlainService, ISecond>(),
            Install.Call(Look));

        Assert.Equal([(true, false, false), (true, false, true)], seen);
        Assert.Equal((true, 60, false), (GameRoot.IsBooted, Pacing.TargetFrameRate, Pacing.VerticalSync));
        Assert.Same(root.SceneObject.FindChild("First")!.Get<Service>(), kept);
        Assert.Same(kept, GameServices.Get<IFirst>());
        Assert.IsType<PlainService>(GameServices.Get<ISecond>());
    }

    [Fact]
    public void AFailureInsideAGuardCostsOnlyTheRestOfThatGuard()
    {
        var root = Boot(
            Install.Guarded("[FX] Sound failed: ", Install.Child<Broken, IFirst>("Sound"), Install.Child<Service>("Music")),
            Install.Plain<PlainService, ISecond>());

        Assert.StartsWith("[FX] Sound failed: System.InvalidOperationException: no device", Errors.First());
        Assert.Equal(["[Flow] GameFlow missing at StartFlow; InstallCore did not run."], Errors.Skip(1));
        Assert.Null(GameServices.Get<IFirst>());
        Assert.False(root.SceneObject.FindChild("Music").Exists());
        Assert.NotNull(GameServices.Get<ISecond>());
        Assert.True(GameRoot.IsBooted);
    }

    [Fact]
    public void AnyOtherFailureEndsTheBootButTheRootGoesOnSaving()
    {
        // Broken stands outside a guard here, so the PlainService row after it is not reached.
        Boot(Install.Child<Broken>("Flow"), Install.Plain<PlainService, ISecond>());
        Step();

        Assert.Contains("no device", Assert.Single(Errors));
        Assert.Null(GameServices.Get<ISecond>());
        Assert.False(GameRoot.IsBooted);
        Profile.FinishWriting();
        Assert.True(DataFolder.Has(SaveFiles.Main));
    }

    [Fact]
    public void ASecondRootEndsItselfWithoutBooting()
    {
        var first = Boot();
        var second = Boot(Install.Plain<PlainService, ISecond>());
        GameRoot.AutoCreate();

        Assert.False(second.Exists());
        Assert.Same(first, GameRoot.Instance);
        Assert.Null(GameServices.Get<ISecond>());
        // A count of 1 shows that neither the second root nor AutoCreate counted another session.
        Assert.Equal(1, Profile.Data.SessionCount);
    }

    [Fact]
    public void PlayTimeCountsRealSecondsOnTheCurrentRecord()
    {
        Boot();
        var old = Profile.Data;
        old.TotalPlaySeconds = 100;
        Clock.TimeScale = 0f;
        // 107 steps of 0.1 make 10.7 seconds, of which 10 are counted. The 0.7 kept back and the
        // 0.4 below make 1.1, which gives one more.
        Step(107, 0.1);
        Assert.Equal(110, old.TotalPlaySeconds);
        Step(1, 0.4);
        Assert.Equal(111, old.TotalPlaySeconds);

        Profile.ResetProgress();
        // With the 0.1 left over, 2.95 would make 3. The new record gets 2, so the fraction does
        // not pass from one record to the next.
        Step(1, 2.95);
        Assert.Equal((111, 2), (old.TotalPlaySeconds, Profile.Data.TotalPlaySeconds));
    }

    [Fact]
    public void PlayTimeStillGrowsInAVeryLongSession()
    {
        Boot();
        Clock.TimeScale = 0f;
        // This makes 100 000 seconds. Near that number a float moves in steps of about 0.008, so a
        // float total would swallow each 0.002 below instead of gaining 2.
        Step(4000, 25);
        Step(1100, 0.002);

        Assert.Equal(100_002, Profile.Data.TotalPlaySeconds);
    }

    [Fact]
    public void PausingAndQuittingSaveAtOnceAndResumingDoesNot()
    {
        Boot();
        Step();
        long SavedAfter(Action happening)
        {
            Profile.Data.LastSavedUtc = 0;
            happening();
            return Profile.Data.LastSavedUtc;
        }

        Assert.NotEqual(0, SavedAfter(() => Minimize(true)));
        Assert.Equal(0, SavedAfter(() => Minimize(false)));
        Assert.NotEqual(0, SavedAfter(Host.Dispose));
    }

    private static GameRoot Boot(params InstallStep[] installs)
    {
        // The holder is inactive until Installs is set, because activating it is what starts the
        // boot. The boot is over when Boot returns: the tests read its results without a step.
        var holder = new SceneObject("[GameRoot]") { Active = false };
        var root = holder.Add<GameRoot>();
        root.Installs = installs;
        holder.Active = true;
        return root;
    }

    private void Minimize(bool minimized)
    {
        SimulatedWindow.SetMinimized(minimized);
        Step();
    }

    private sealed class Service : Component, IFirst;

    private sealed class PlainService : ISecond;

    private sealed class Broken : Component, IFirst
    {
        protected override void OnCreated() => throw new InvalidOperationException("no device");
    }
}
