/*
 * Takes objects out of the Pool and puts them back, and checks who is reused, where it ends up and
 * what its listeners hear. Spawn copies a template or wakes a parked instance and calls OnSpawned;
 * Despawn calls OnDespawned and parks the instance under the pool's root. The nested Listener
 * records both calls and can release a second object from within the first release, which tests
 * the pool while it is at work.
 */
namespace Veyldrift.Tests;

public sealed class PoolTests : GameTest
{
    private readonly SceneObject m_Template;

    public PoolTests()
    {
        // The template itself is active but its holder is not, so it rests while its copies come
        // out active.
        m_Template = new SceneObject("Coin", new SceneObject("Templates") { Active = false });
        m_Template.Add<Listener>();
    }

    [Fact]
    public void InstancesComeBackInReverseOrderAndTakeTheirNewPlace()
    {
        var (first, second) = (Spawn(), Spawn());
        Assert.NotSame(first, second);
        Pool.Despawn(first);
        Pool.Despawn(second);
        Assert.Equal((false, "[Pool]"), (first.Active, first.Parent!.Name));

        var parent = new SceneObject("Room", null, new Vector2(10f, 0f));
        parent.Transform.LocalScale = new Vector2(2f, 2f);
        // The instance parked last is taken first.
        Assert.Same(second, Pool.Spawn(m_Template, new Vector2(3f, 4f), 90f, parent));
        Assert.Equal((true, parent), (second.IsActiveInScene, second.Parent));
        // The position is in world space and the scale is the template's again, though the parent
        // is moved and doubled.
        Assert.Equal((new Vector2(3f, 4f), Vector2.One), (second.Transform.Position, second.Transform.LocalScale));
        Assert.Equal(90f, second.Transform.Rotation, 0.001f);
        Assert.Same(first, Spawn());
    }

    [Fact]
    public void ListenersHearEveryTripOnceAlsoOnInactiveChildren()
    {
        new SceneObject("Glint", m_Template) { Active = false }.Add<Listener>();
        var coin = Spawn();
        Pool.Despawn(coin);
        // Releasing twice must not park the coin twice, or the two calls below would hand out the
        // same object.
        Pool.Despawn(coin);

        Assert.Same(coin, Spawn());
        Assert.NotSame(coin, Spawn());
        Assert.Equal(["out", "back", "out"], coin.Get<Listener>()!.Heard);
        Assert.Equal(["out", "back", "out"], coin.FindChild("Glint")!.Get<Listener>()!.Heard);
    }

    [Fact]
    public void AListenerMayReleaseAnotherInstance()
    {
        // Added before the first spawn, so that each copy carries two listeners.
        var later = m_Template.Add<Listener>();
        var (coin, beam) = (Spawn(), Spawn());
        // The first listener now releases the beam while the coin is still telling its own, and
        // the second one must still be told.
        coin.Get<Listener>()!.Attached = beam;
        Pool.Despawn(coin);

        var listeners = new List<Listener>();
        coin.GetAll(listeners);
        Assert.False(beam.Active);
        Assert.Equal([["out", "back"], ["out", "back"]], listeners.Select(listener => listener.Heard));
        Assert.Empty(later.Heard);
    }

    [Fact]
    public void AChildThatItsHolderReleasesHearsOfItOnlyOnce()
    {
        var (coin, beam) = (Spawn(), Spawn());
        // The beam is reached twice, as a child of the coin and through the listener, but may hear
        // of its release once.
        beam.SetParent(coin);
        coin.Get<Listener>()!.Attached = beam;
        Pool.Despawn(coin);

        Assert.Equal(["out", "back"], beam.Get<Listener>()!.Heard);
    }

    [Fact]
    public void WhatThePoolDidNotMakeIsDestroyed()
    {
        // A copy of a pooled instance is a stranger too, although it looks just like one.
        SceneObject[] strangers = [new("Ware"), Spawn().Copy(null, Vector2.Zero)];
        foreach (var stranger in strangers)
            Pool.Despawn(stranger);

        Assert.DoesNotContain(strangers, stranger => stranger.Exists());
    }

    [Fact]
    public void DestroyedInstancesAndMissingTemplatesArePassedOver()
    {
        var coin = Spawn();
        Pool.Despawn(coin);
        // Takes the parked coin along, so the pool has to skip it and make a new root for later
        // releases.
        Pool.Root.Destroy();
        Step(2);

        var fresh = Spawn();
        Assert.NotSame(coin, fresh);
        Pool.Despawn(coin);
        Pool.Despawn(fresh);
        Assert.Same(Pool.Root, fresh.Parent);
        m_Template.Destroy();
        Assert.False(Pool.Spawn(m_Template, Vector2.Zero).Exists());
    }

    [Fact]
    public void ACopyOfAnInactiveTemplateWaitsForItsUser()
    {
        m_Template.Active = false;
        var coin = Spawn();

        // The copy keeps the template's own active flag, so the user has to switch it on, yet its
        // listeners have already been told.
        Assert.False(coin.Active);
        Assert.Equal(["out"], coin.Get<Listener>()!.Heard);
    }

    [Fact]
    public void NothingGoesBackWhileTheGameQuits()
    {
        var coin = Spawn();
        // Fetched beforehand, so that the check does not have to ask the coin after the host is
        // gone.
        var heard = coin.Get<Listener>()!.Heard;
        App.Quitting += () => Pool.Despawn(coin);
        Host.Dispose();

        Assert.Equal(["out"], heard);
    }

    private SceneObject Spawn() => Pool.Spawn(m_Template, Vector2.Zero)!;

    private sealed class Listener : Component, IPoolable
    {
        public List<string> Heard { get; } = [];

        public SceneObject? Attached { get; set; }

        public void OnSpawned() => Heard.Add("out");

        public void OnDespawned()
        {
            Heard.Add("back");
            // Most listeners have nothing attached, so this also relies on Despawn accepting null.
            Pool.Despawn(Attached);
        }
    }
}
