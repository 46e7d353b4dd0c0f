/*
 * Checks the GameServices registry, which maps a service type to one instance. A lookup first
 * considers the services the friend brought along, if the friend is acting, and otherwise uses the
 * shared registration. Fakes stand for most services; Rumble is a real component, because a test
 * needs one that can be destroyed.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class GameServicesTests : GameTest
{
    [Fact]
    public void TheLatestRegistrationServesAndOnlyUnderItsOwnType()
    {
        var second = new SceneObject("Second").Add<Rumble>();
        GameServices.Register(Fake.Of<IHaptics>());
        // The type argument is the key. Left out, it would be inferred as Rumble, and the lookup
        // by IHaptics would still find the fake.
        GameServices.Register<IHaptics>(second);

        Assert.Same(second, GameServices.Get<IHaptics>());
        Assert.Null(GameServices.Get<Rumble>());

        GameServices.Unregister<IHaptics>();
        // Unregistering twice must do no harm.
        GameServices.Unregister<IHaptics>();
        Assert.Null(GameServices.Get<IHaptics>());
    }

    [Fact]
    public void RegisteringNothingIsRefusedAndChangesNothing()
    {
        var haptics = Fake.Register<IHaptics>();

        Assert.Throws<ArgumentNullException>("service", () => GameServices.Register<IHaptics>(null!));
        Assert.Same(haptics, GameServices.Get<IHaptics>());
    }

    [Fact]
    public void ADestroyedServiceIsNotHandedOut()
    {
        var rumble = new SceneObject("Rumble").Add<Rumble>();
        GameServices.Register<IHaptics>(rumble);

        // The registration itself is left in place, so the lookup has to notice that the component
        // is gone.
        rumble.SceneObject.Destroy();

        Assert.Null(GameServices.Get<IHaptics>());
    }

    [Fact]
    public void TheFriendsLookUpsReachItsOwnServicesWhileItActs()
    {
        var shared = Fake.Register<IBlessingService>();
        var run = Fake.Register<IRunService>();
        var own = Fake.Of<IBlessingService>();
        Party.Friend.Serve(own);

        using (Party.Act(FakeHero.SpawnFriend()))
        {
            Assert.Same(own, GameServices.Get<IBlessingService>());
            // The friend has no run service of its own, so the shared one answers.
            Assert.Same(run, GameServices.Get<IRunService>());
        }

        Assert.Same(shared, GameServices.Get<IBlessingService>());
        Assert.Same(own, Party.Friend.Service<IBlessingService>());

        // Serving null takes the friend's own service away, and the shared one is visible again in
        // its turn.
        Party.Friend.Serve<IBlessingService>(null);
        using (Party.Act(Party.Friend.Hero))
            Assert.Same(shared, GameServices.Get<IBlessingService>());
    }

    private sealed class Rumble : Component, IHaptics
    {
        public void Pulse(float strength01, float seconds) { }
    }
}
