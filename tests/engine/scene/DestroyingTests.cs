/*
 * Pins down the two stages of destroying. Destroy makes an object count as gone at once for Exists
 * and for searches, while its last hooks and the end of its members wait for the clean-up at the
 * end of the frame. The tests therefore look once right after Destroy and again after Step.
 */
using System.Runtime.CompilerServices;

namespace Veyldrift.Engine.Tests;

public sealed class DestroyingTests : ProbeTest
{
    [Fact]
    public void AListCanBeWalkedWhileItsEntriesLeaveItInTheirLastHook()
    {
        var things = Enumerable.Range(0, 5).Select(ISceneThing (_) => Probed("a").Get<Probe>()!).ToList();
        // The set was filled before the destroying, so finding the things in it later shows that
        // their hash and equality haven't changed.
        var keys = things.ToHashSet();
        // Removing an entry inside the foreach would make the list's enumerator throw. It works
        // because this hook waits for the frame's end, after the loop.
        In("a.destroyed", probe => things.Remove(probe));

        foreach (var thing in things)
        {
            thing.SceneObject.Destroy();
            Assert.False(thing.Exists());
            Assert.Contains(thing, keys);
        }

        Assert.Empty(Scene.Roots.ToArray());
        Assert.False(Scene.Find<Probe>().Exists());
        Step();
        Assert.Empty(things);
        Assert.Empty(Errors);
    }

    [Fact]
    public void TheCleanUpDisablesTheSubtreeThenEndsItAndTakesWhatHooksDestroy()
    {
        var parent = Probed("a");
        Probed("b", parent);
        Probed("never", parent, active: false);
        // It was active first and so got its created hook, which entitles it to destroyed. As it
        // is already asleep by then, no disabled comes. The object named never has not been woken
        // and hears nothing at all.
        var other = Probed("c");
        other.Active = false;
        // Planted in the middle of the clean-up, so the same clean-up has to take in what a hook
        // destroys.
        In("b.destroyed", _ => other.Destroy());
        TakeHooks();

        parent.Destroy();
        parent.Destroy();
        Assert.Equal("", TakeHooks());
        Step();

        Assert.Equal("a.disabled b.disabled a.destroyed b.destroyed c.destroyed", TakeHooks());
    }

    [Fact]
    public void MembersReadAsBeforeUntilTheFrameEndsAndThenThrow()
    {
        var thing = new SceneObject("thing", null, new Vector2(1, 2));
        var place = thing.Transform;
        thing.Destroy();

        // Writes between Destroy and the frame's end are dropped without an error, and reads go on
        // giving the old values.
        place.Position = Vector2.Zero;
        thing.Name = "other";
        Assert.Equal(("thing", new Vector2(1, 2)), (thing.Name, place.Position));

        Step();
        Assert.Throws<DestroyedException>(() => place.Position);
        Assert.Throws<DestroyedException>(() => thing.Active = false);
        Assert.Throws<DestroyedException>(thing.Add<Probe>);
    }

    [Fact]
    public void WhatIsAddedToADestroyedObjectGoesWithIt()
    {
        var thing = new SceneObject("a");
        var moved = new SceneObject("moved");
        thing.Destroy();

        moved.SetParent(thing);

        // Covers three ways of joining: being moved there, added as a component, or created as a
        // child. The probe must not even hear created.
        Assert.All<IDestroyable>([moved, thing.Add<Probe>(), new SceneObject("child", thing)], added => Assert.False(added.Exists()));
        Step();
        Assert.Equal("", TakeHooks());
    }

    [Fact]
    public void WhoeverRemembersADestroyedThingKeepsNothingAroundItAlive()
    {
        var (remembered, neighbour) = DestroyWithNeighbour();
        Step();

        GC.Collect();

        Assert.False(neighbour.IsAlive);
        // Keeps the remembered component reachable during the collection. Without it the neighbour
        // could vanish together with it and the test would prove nothing.
        GC.KeepAlive(remembered);
    }

    [Fact]
    public void ADelayCountsInGameTime()
    {
        var thing = new SceneObject("thing");
        thing.Destroy(0.3f);

        // Ten frames at time scale 0 add nothing to the delay. Of the 0.3 seconds, two frames then
        // use 0.2, and the third ends it.
        Clock.TimeScale = 0f;
        Step(10, 0.1);
        Clock.TimeScale = 1f;
        Step(2, 0.1);
        Assert.True(thing.Exists());

        Step(1, 0.1);
        Assert.False(thing.Exists());
    }

    /// <summary>
    /// Out of line, so that no local for the room or the neighbour remains on the test's stack when
    /// garbage is collected.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static (Component Remembered, WeakReference Neighbour) DestroyWithNeighbour()
    {
        var room = new SceneObject("room");
        var remembered = new SceneObject("remembered", room).Add<SpriteRenderer>();
        var neighbour = new SceneObject("neighbour", room);
        room.Destroy();
        return (remembered, new WeakReference(neighbour));
    }
}
