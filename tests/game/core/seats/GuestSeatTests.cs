/*
 * Tests the guest's side of a shared game: the static GuestSeat state, the position of a mirrored
 * foe, and the binding of an effect to a hero. The tests are independent of each other and mostly
 * ask what remains after something is cleared, destroyed or reused.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class GuestSeatTests : GameTest
{
    [Fact]
    public void ClearingAnnouncesTheEmptySeatOnce()
    {
        GuestSeat.Active = GuestSeat.InRun = true;
        GuestSeat.Run = new RunState();
        GuestSeat.Map = Fake.Of<IDungeonService>();
        GuestSeat.Partner = new SceneObject("Host").Transform;
        GuestSeat.Boons["ricochet"] = 2;
        GuestSeat.Foes.Add(new GuestFoe());
        var sawAnything = new List<bool>();
        // Samples the state while the event is raised. A single false therefore proves two things:
        // the fields were emptied before listeners ran, and they ran once.
        GuestSeat.Changed += () => sawAnything.Add(
            GuestSeat.Active || GuestSeat.InRun || GuestSeat.Run is not null || GuestSeat.Map is not null || GuestSeat.Partner.Exists()
            || GuestSeat.Boons.Count + GuestSeat.Foes.Count > 0);

        GuestSeat.Clear();

        Assert.Equal([false], sawAnything);
    }

    [Fact]
    public void AFoeWhoseMirrorIsGoneKeepsOnlyItsOffset()
    {
        var mirror = new SceneObject("Foe", null, new(4f, 2f));
        var foe = new GuestFoe(Node: 7, Offset: new(0f, 0.5f), Radius: 0.3f, mirror.Transform);
        // The mirror's position plus the offset: (4, 2) + (0, 0.5) = (4, 2.5).
        Assert.Equal(new(4f, 2.5f), foe.Centre);

        mirror.Destroy();
        Assert.Equal(new(0f, 0.5f), foe.Centre);
    }

    [Fact]
    public void AReusedEffectIsBoundToItsNewHero()
    {
        var effect = new SceneObject("Effect");
        var second = new SceneObject("Second").Transform;

        // A missing effect must be tolerated without an exception.
        HeroBound.Set(null, second);
        HeroBound.Set(effect, new SceneObject("First").Transform);
        // Binding again updates the existing component, since a second one would break the Single
        // below.
        HeroBound.Set(effect, second);

        Assert.Same(second, Assert.IsType<HeroBound>(Assert.Single(effect.Components.ToArray())).Hero);
    }
}
