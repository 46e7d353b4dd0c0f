/*
 * Checks a hero that obeys the host's reports about its body and still walks by its own intent.
 * The constructor puts a hero from SpawnGuestOwn in place of the usual one, and the tests call its
 * Host methods as the host's reports would. They show which values are taken over as they come,
 * which only when they differ enough, and which hold for a limited time.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Player;

namespace Veyldrift.Tests;

/// <summary>The online guest's hero on the guest's own device.</summary>
public sealed class GuestOwnTests : HeroTest
{
    public GuestOwnTests() => Hero = Factory.SpawnGuestOwn("knight", Vector2.Zero, Run);

    [Fact]
    public void TheHostHasTheLastWordOnItsBody()
    {
        // A blow struck here changes nothing, since health moves only with the host's report
        // below.
        Hero.Health.TakeDamage(Blow(10f));
        Assert.Equal(Hero.Health.Max, Hero.Health.Current);

        Hero.HostVitals(30f, 80f, 5f, 10f, energy: 50f, maxEnergy: 60f, down: false);
        Assert.Equal((30f, 80f, 5f, 60f), (Hero.Health.Current, Hero.Health.Max, Hero.Health.Shield, Hero.MaxEnergy));

        Intent = new PlayerIntent { Move = Vector2.Right };
        Hero.HostMotion(moveSpeed: 2f, traction: 1f, locked: false);
        StepSeconds(0.5);
        Assert.Equal(2f, Hero.Velocity.X, 0.01f);

        // The intent still says right, so it is the lock alone that brings the hero to a stop.
        Hero.HostMotion(moveSpeed: 2f, traction: 1f, locked: true);
        StepSeconds(0.2);
        Assert.Equal(0f, Hero.Velocity.X, 0.01f);
    }

    [Fact]
    public void WhatItsGearDoesHappensOnTheHost()
    {
        var effects = Fake.Register<IEffectRegistry>().Answers("Has", true).Answers("Activate", Fake.Of<IDisposable>());
        // The constructor's hero was spawned before this fake was registered, so a second one is
        // needed for the fake to see what a spawn activates.
        Factory.SpawnGuestOwn("knight", Vector2.Zero, Run);

        Assert.Empty(effects.CallsOf("Activate"));
    }

    [Theory]
    [InlineData(50f, 48f, 50f)]
    [InlineData(50f, 40f, 40f)]
    [InlineData(50f, 61f, 50f)]
    [InlineData(50f, 63f, 63f)]
    public void EnergyIsCorrectedOnlyWhenItHasStrayed(float own, float hosts, float after)
    {
        Hero.HostVitals(80f, 80f, 0f, 0f, own, maxEnergy: 100f, down: false);
        // Brings the energy to exactly 50 before the report that counts. A report of 48 or 61 is
        // then ignored, and one of 40 or 63 is taken over, so the hero may be further below the
        // host's value than above it.
        Hero.AddEnergy(own - Hero.Energy);
        Hero.HostVitals(80f, 80f, 0f, 0f, hosts, maxEnergy: 100f, down: false);

        Assert.Equal(after, Hero.Energy);
    }

    [Fact]
    public void TheHostLeadsItForAsLongAsItSaysSo()
    {
        Intent = new PlayerIntent { Move = Vector2.Left };
        Hero.HostDrive(new Vector2(2f, 0f));
        // One report leads the hero to 2 against its intent. It then runs out, and by 0.9 s the
        // hero walks left again.
        StepSeconds(0.4);
        Assert.Equal(2f, Hero.Position.X, 0.05f);

        StepSeconds(0.5);
        Assert.True(Hero.Velocity.X < -1f);

        Hero.HostDrive(new Vector2(9f, 0f));
        // Being put elsewhere ends the lead at once, so the hero stays at -4 and does not set out
        // for 9.
        Hero.HostRelocate(new Vector2(-4f, 0f), epoch: 3);
        Assert.Equal((3u, new Vector2(-4f, 0f), false), (Hero.Epoch, Hero.Position, Hero.HostHolds));
    }

    [Fact]
    public void AfterAFallTheWayThatIsStillHeldCountsAMomentLater()
    {
        Intent = new PlayerIntent { Move = Vector2.Left };
        Hero.HostDrive(Vector2.Zero, size: 0.4f);
        Step(2);
        Hero.HostRelocate(Vector2.One, epoch: 3);
        // Left is held all the time. It does nothing for the first 0.3 s after the move, and by
        // 0.8 s it has taken the hero from 1 to below 0.5.
        StepSeconds(0.3);
        Assert.Equal(Vector2.One, Hero.Position);

        StepSeconds(0.5);
        Assert.True(Hero.Position.X < 0.5f);
    }

    [Fact]
    public void ItsSkillShowsTheHostsCooldownAndNeverCasts()
    {
        // The fake would accept the cast, so the empty list shows that the hero did not even ask.
        var skills = Fake.Register<ISkillRegistry>().Answers("Has", true).Answers("Cast", true);
        Press(new PlayerIntent { SkillPressed = true });
        Assert.Empty(skills.CallsOf("Cast"));

        Hero.HostSkill(Hero.Skill.Equipped, cooldown01: 0.5f, remaining: 4f);
        Assert.Equal((0.5f, 4f), (Hero.Skill.Cooldown01, Hero.Skill.CooldownRemaining));

        // A report that is a little late does not make the display jump.
        StepSeconds(0.1);
        // The display has counted from 4 down to 3.9 by itself, and the same 4 reported again must
        // not set it back.
        Hero.HostSkill(Hero.Skill.Equipped, cooldown01: 0.5f, remaining: 4f);
        Assert.Equal(3.9f, Hero.Skill.CooldownRemaining, 0.01f);
    }

    [Fact]
    public void ItHoldsTheWeaponsThatTheHostReports()
    {
        // Slots count from 0, so slot 1 is the second weapon.
        Hero.HostWeapons(ContentDB.Weapons.Get("w_katana"), ContentDB.Weapons.Get("w_rusty_sword"), activeSlot: 1);
        Assert.Equal("w_rusty_sword", Hero.Weapons.Current!.Id);
    }
}
