/*
 * Checks the shortcuts by which the UI reaches services, CoreRefs and Cue, when a service is
 * missing, fails or belongs to a guest's game. Fakes registered in GameServices play the services,
 * and UseEverything goes through the shortcuts once. The results are read from the values
 * returned, the calls the fakes noted and the messages logged.
 */
using Veyldrift.Contracts;
using Veyldrift.Save;
using Veyldrift.UI;

namespace Veyldrift.Tests;

public sealed class CoreRefsTests : GameTest
{
    [Fact]
    public void WithoutServicesEverythingIsNeutralAndFree()
    {
        // The destroyed hero was put in the Party seat, which must then read as null and not as a
        // dead object.
        FakeHero.SpawnHost().SceneObject.Destroy();

        Assert.Equal(0, Allocation.Of(UseEverything));
        Assert.All<object?>([CoreRefs.RunState, CoreRefs.ActiveBoons, Party.Own.Hero, CoreRefs.Settings, CoreRefs.Dungeon], Assert.Null);
        Assert.Equal([false, false, true], [Profile.IsLoaded, Existence.IsPresent(Party.Acting.Hero), Existence.IsPresent("plain")]);
        Assert.Empty(Warnings);
    }

    [Fact]
    public void AFailingServiceIsLoggedOnceForEachMember()
    {
        Fake.Register<IRunService>().Fails("InRun");
        Fake.Register<IBlessingService>().Fails("Active");
        Fake.Register<ICameraRig>().Fails("Camera");
        Fake.Register<IAudioService>().Fails("PlayUi").Fails("PlaySfx");
        Fake.Register<IHaptics>().Fails("Pulse");
        UseEverything();
        // The second round fails in the same places and must add no warnings.
        UseEverything();

        Assert.Equal(
            [
                "IRunService.InRun", "IRunService.Current", "IBlessingService.Active", "ICameraRig.Camera",
                "sfx.ui", "sfx", "haptics",
            ],
            Warnings.Select(warning => warning.Split(' ')[1]));
        // The failing rig is passed over and the camera found in the scene is used.
        Assert.Same(new SceneObject("Camera").Add<Camera>(), CoreRefs.WorldCamera);
    }

    [Fact]
    public void AFailingCallbackIsLoggedEveryTime()
    {
        CoreRefs.Invoke(null, "none");
        CoreRefs.Invoke(() => throw new InvalidOperationException(), "pick");
        // Both failures carry the name "pick" and both are logged, unlike those of services. The
        // null callback above is skipped silently.
        CoreRefs.Invoke(_ => throw new InvalidOperationException(), 3, "pick");

        Assert.Equal(2, Errors.Count(error => error.StartsWith("[UI] Callback 'pick' threw: ")));
    }

    [Fact]
    public void SoundsGoOutWithoutAPlaceAndOnlyWithAKey()
    {
        var audio = Fake.Register<IAudioService>();
        Cue.UiSound("");
        CoreRefs.PlaySfx(null, 1f);
        CoreRefs.PlaySfx("sfx.coin", 0.5f);

        // One call for three requests: the empty and the null key send nothing.
        Assert.Equal(["sfx.coin", null, 0.5f, 0.05f], Assert.Single(audio.Calls).Arguments);
    }

    [Fact]
    public void AGuestSeesItsSeatInTheHostsRunAndNeverItsOwn()
    {
        var (own, mirrored) = (new RunState(), new RunState());
        Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", own);
        var ownMap = Fake.Register<IDungeonService>();
        Assert.Same(own, CoreRefs.RunState);

        (GuestSeat.Active, GuestSeat.Run) = (true, mirrored);
        // An active guest outside a run sees none, although its own service still answers that it
        // is in one. Its own map stays in use until the seat has one.
        Assert.Equal((false, null, null), (CoreRefs.InRun, CoreRefs.RunState, CoreRefs.ActiveBoons));
        Assert.Same(ownMap, CoreRefs.Dungeon);

        (GuestSeat.InRun, GuestSeat.Map) = (true, Fake.Of<IDungeonService>());
        Assert.Same(mirrored, CoreRefs.RunState);
        Assert.Same(GuestSeat.Boons, CoreRefs.ActiveBoons);
        Assert.Same(GuestSeat.Map, CoreRefs.Dungeon);
    }

    /// <summary>
    /// Reads each property so that its getter runs, and throws the values away.
    /// </summary>
    private static void UseEverything()
    {
        _ = (CoreRefs.InRun, CoreRefs.RunState, CoreRefs.ActiveBoons, CoreRefs.WorldCamera);
        Cue.UiSound("sfx.ui_click");
        CoreRefs.PlaySfx("sfx.coin", 1f);
        Cue.Haptic(1f, 0.1f);
    }
}
