/*
 * Sets out traps, pools, rats and chained lightning, mostly straight through their own types with
 * round numbers, and steps the time to see when they strike and when they go. AbilityWorld is
 * asked how many of a type are still there.
 */
using Veyldrift.Abilities;
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

/// <summary>What skills leave behind: traps, pools, rats and lightning on its way.</summary>
public sealed class LeftInTheWorldTests : CastTest
{
    [Fact]
    public void ATrapWaitsUntilItIsArmedAndHitsAllAround()
    {
        var inside = AddFoe(new(0.5f, 0f));
        // Its centre lies 0.1 outside the radius of 1.5. It is hit all the same, because its body
        // reaches in.
        var atRim = AddFoe(new(1.6f, 0f));
        SnareTrap.Place(Hero, Vector2.Zero, new(Radius: 1.5f, Damage: 10f));
        StepSeconds(0.25);
        Assert.Equal(0f, Lost(inside));

        StepSeconds(0.2);
        Assert.Equal(10f, Lost(inside), 0.01f);
        Assert.Equal(10f, Lost(atRim), 0.01f);
        StepSeconds(2);
        Assert.Equal(10f, Lost(inside), 0.01f);
    }

    [Theory]
    [InlineData(3, 3)]
    [InlineData(0, 1)]
    public void TheOldestTrapMakesRoomForANewOne(int allowed, int lying)
    {
        for (int trap = 0; trap < 5; trap++)
            SnareTrap.Place(Hero, new(trap, 0f), new(1f, 10f) { MaxTraps = allowed });

        Assert.Equal(lying, AbilityWorld.CountOf<SnareTrap>());
        // The traps were laid at x = 0 to 4, so the oldest one's x tells how many are gone: with
        // three allowed, 0 and 1 go and 2 is the oldest. A limit of 0 still leaves one.
        Assert.Equal(5 - lying, AbilityWorld.Oldest<SnareTrap>()!.Transform.Position.X);
    }

    [Fact]
    public void AMasterOfTrapsHasFiveInsteadOfThree()
    {
        AbilityMods.Add("trap.max", 2f);
        for (int trap = 0; trap < 7; trap++)
        {
            Cast("ranger_snare");
            StepSeconds(0.5);
        }

        Assert.Equal(5, AbilityWorld.CountOf<SnareTrap>());
    }

    [Fact]
    public void AFlaskLeavesAPoolForWhoeverComesLater()
    {
        Cast("plague_toxic_flask");
        StepSeconds(1.5);
        var latecomer = AddFoe(new(4.5f, 0f));
        StepSeconds(1);
        Assert.True(Lost(latecomer) > 0f);
    }

    [Fact]
    public void RatsHuntAndBiteUntilTheirTimeIsUp()
    {
        var foe = AddFoe(new(3f, 0f));
        RatMinion.Spawn(Hero, Vector2.Zero, new(Life: 3f, BiteDamage: 4f, BiteInterval: 0.5f, Speed: 6f) { ExplodeOnExpire = true });
        StepSeconds(2.9);
        // Four to six bites of 4.
        Assert.InRange(Lost(foe), 16f, 24f);
        float bitten = Lost(foe);

        StepSeconds(0.2);
        // The explosion at the end of its life does one and a half bites: 1.5 * 4 = 6.
        Assert.Equal(bitten + 6f, Lost(foe), 0.01f);
        Assert.Equal(0, AbilityWorld.CountOf<RatMinion>());
    }

    [Fact]
    public void ThereAreNeverTooManyRatsAndANewFloorHasNone()
    {
        for (int rat = 0; rat < 20; rat++)
            RatMinion.Spawn(Hero, Vector2.Zero, new(9f, 4f, 0.5f, 6f));
        Assert.Equal(16, AbilityWorld.CountOf<RatMinion>());

        EventBus.Publish(new GameStateChangedEvent());
        Assert.Equal(0, AbilityWorld.CountOf<RatMinion>());
    }

    [Fact]
    public void LightningLeapsToTheNearestThatItHasNotStruck()
    {
        var foes = new[] { AddFoe(new(2f, 0f)), AddFoe(new(5f, 0f)), AddFoe(new(3.5f, 0f)), AddFoe(new(12f, 0f)) };
        ChainLightning.Cast(Hero, Vector2.Zero, foes[0], new(Damage: 10f, Targets: 9) { Falloff = 0.5f });
        Assert.Equal(10f, Lost(foes[0]), 0.01f);

        StepSeconds(1);
        // From x = 2 it leaps to 3.5 and then to 5, halved each time: 10, 5, 2.5. The foe at 12 is
        // another 7 away and stays unhurt, though targets are left.
        Assert.Equal([10f, 2.5f, 5f, 0f], foes.Select(Lost));
    }
}
