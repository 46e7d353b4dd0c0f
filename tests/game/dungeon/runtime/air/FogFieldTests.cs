/*
 * Checks what stirs the fog: short gusts from dashes, blows and blasts, and the heroes' own
 * movement. Gusts are kept only while somebody holds a share taken with Acquire, and they age when
 * Gather is called. Gather also compares each hero's place with the one it saw before, so the
 * movement tests depend on the order of their calls.
 */
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;

namespace Veyldrift.Tests;

public sealed class FogFieldTests : GameTest
{
    private static readonly Rect s_Area = new(-10f, -10f, 20f, 20f);

    private readonly FakeHero m_Hero;

    public FogFieldTests() => m_Hero = FakeHero.SpawnHost();

    private static FogMovers Movers => FogField.Movers;

    [Fact]
    public void BlowsDashesAndBlastsAreGustsWhileSomebodyHoldsAShare()
    {
        EventBus.Publish(new PlayerDashedEvent(Vector2.Right, m_Hero));
        Assert.True(Movers.Gusts.IsEmpty);

        FogField.Acquire();
        FogField.Acquire();
        // Shares are counted: after two Acquires and one Release, one is left and gusts are still
        // taken in.
        FogField.Release();
        EventBus.Publish(new PlayerDashedEvent(Vector2.Right, m_Hero));
        EventBus.Publish(new WeaponFiredEvent(new WeaponDef { Attack = AttackKind.Thrust, Range = 4f }, Vector2.Up, Party.Own.Hero!));
        CombatFx.Shockwave(Vector2.One, radius: 0.04f, Color.White, duration: 1f);
        CombatFx.Shockwave(Vector2.One, radius: 10f, Color.White, duration: 1f);

        // Four events but three gusts, in the order they came: dash, thrust, large blast. The
        // blast of radius 0.04 is too small to count.
        Assert.Equal(3, Movers.Gusts.Length);
        Assert.Equal(new Vector2(16f, 0f), Movers.Gusts[0].Velocity);
        Assert.Equal(2.45f, Movers.Gusts[1].Place.Y, 3);
        Assert.Equal(14f, Movers.Gusts[1].Velocity.Y, 3);
        Assert.Equal(5f, Movers.Gusts[2].Radius);
        Assert.Equal(2.8f, Movers.Gusts[2].Expand, 3);

        for (int i = 0; i < 16; i++)
            FogField.Burst(Vector2.Zero, radius: 1f);
        // Three gusts and 16 bursts would make 19, but the list stops at 16 and begins with a
        // burst, so the older ones gave way.
        Assert.Equal(16, Movers.Gusts.Length);
        Assert.Equal(1f, Movers.Gusts[0].Radius);

        Movers.Gather(s_Area, seconds: 0.2f);
        // A Gather of 0.2 seconds outlasts these bursts and empties the list.
        Assert.True(Movers.Gusts.IsEmpty);

        FogField.Release();
        // One Release more than there are shares; bursts are still ignored afterwards.
        FogField.Release();
        FogField.Burst(Vector2.Zero, radius: 1f);
        Assert.True(Movers.Gusts.IsEmpty);
    }

    [Fact]
    public void AHeroPushesTheAirAsFastAsItWalks()
    {
        Assert.Equal(0f, SpeedAt(0f));
        // Moving 0.1 in 0.02 seconds is a speed of 5. The value goes halfway to it on each call: 0
        // to 2.5, then to 3.75.
        Assert.Equal(2.5f, SpeedAt(0.1f), 3);
        Assert.Equal(3.75f, SpeedAt(0.2f), 3);
    }

    [Fact]
    public void WhoWasOutOfSightOrWasPutElsewhereStirsNoAirOnTheWay()
    {
        SpeedAt(0f);
        SpeedAt(0.2f);
        // 100 lies outside the area, so the hero isn't gathered at all. Back at 0.3 it starts from
        // 0, as if seen for the first time.
        Assert.Equal(0f, SpeedAt(100f));
        Assert.Equal(0, Movers.Count);
        Assert.Equal(0f, SpeedAt(0.3f));

        // From 0.3 to 6 in one call would be a speed of 285, so it is taken as a teleport and not
        // as walking.
        Assert.Equal(0f, SpeedAt(6f));
    }

    private float SpeedAt(float x)
    {
        m_Hero.Teleport(new Vector2(x, 0f));
        Movers.Gather(s_Area, seconds: 0.02f);
        // Z holds the speed. A 0 can mean a hero standing still or no hero gathered, which is why
        // the test above also checks Count.
        return Movers.Count > 0 ? Movers.Places[0].Z : 0f;
    }
}
