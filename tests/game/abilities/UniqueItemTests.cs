/*
 * Pins down the numbers and conditions of single unique items and relics. A test equips keys with
 * Have, brings about the trigger by strikes, kills, damage, published events or passing time, and
 * compares health, stats or calls recorded by a fake service. Foes have 100 health unless told
 * otherwise, so what they have left shows the damage an effect added. Most triggers are also tried
 * where they must not work, such as too far away, too late or for the wrong hero.
 */
using Veyldrift.Abilities;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

/// <summary>What unique items and relics do. The hero has no weapon here, so an effect's damage starts from 6.</summary>
public sealed class UniqueItemTests : EffectTest
{
    /// <summary>
    /// Far below zero, so that a bonus from an item does not bring chance crits into the sums.
    /// </summary>
    public UniqueItemTests() => Hero.Stats.SetBase(StatType.CritChance, -10f);

    [Fact]
    public void OfSeveralWardsTheCloakGoesFirstThenTheHelmThenTheShield()
    {
        // Equipped in the reverse of the expected order, so the order of activation cannot be what
        // decides.
        Have("unique.hearthguard_aegis", "rift.glassborn_helm", "unique.cloak_of_shades");
        Play(2.5f);
        // Damage over time goes through and uses up no ward, as the three ignored hits below show.
        Assert.False(Suffer(5f, DamageFlags.DamageOverTime).Ignored);

        var foe = AddFoe(Vector2.Right);
        Assert.True(Suffer(5f).Ignored);
        Assert.True(PlayerStealth.IsActive(Hero));
        Play(1.6f);
        // The cloak only hides the hero. The foe has lost nothing, which sets it apart from the
        // other two wards.
        Assert.Equal(100f, foe.Current);

        Assert.True(Suffer(5f).Ignored);
        Step();
        // The helm answers with 1.2 × 6 = 7.2 damage, which has arrived after one step.
        Assert.Equal(100f - 1.2f * 6f, foe.Current, 0.01f);

        Assert.True(Suffer(5f).Ignored);
        // The shield adds 1.5 × 6 = 9, which makes 2.7 × 6 = 16.2 in all. With the three used up,
        // the next hit gets through.
        Assert.Equal(100f - 2.7f * 6f, foe.Current, 0.01f);
        Assert.False(Suffer(5f).Ignored);

        // Neither a shop nor a fighting room seen before renews the wards; it takes the first
        // visit to a fighting room.
        EventBus.Publish(new RoomEnteredEvent(RoomType.Shop, 1, FirstVisit: true));
        EventBus.Publish(new RoomEnteredEvent(RoomType.Combat, 0, FirstVisit: false));
        Assert.False(Suffer(5f).Ignored);
        EventBus.Publish(new RoomEnteredEvent(RoomType.Combat, 2, FirstVisit: true));
        Assert.True(Suffer(5f).Ignored);
    }

    [Fact]
    public void MarkedPreyTakesMoreAndItsDeathBringsTheSkillBack()
    {
        // The skill is a fake behind its interface, and the detour over object lets the compiler
        // accept the cast.
        var caster = (Fake)(object)Hero.Skill;
        caster.Answers("CooldownRemaining", 8f);
        Have("unique.huntsmans_mark");
        var (prey, other) = (AddFoe(Vector2.One), AddFoe(-Vector2.One));
        Play(1.1f);

        // The first strike sets the mark and still does 10; the second does 10 × 1.35 = 13.5.
        // Another foe is not marked meanwhile.
        Assert.Equal([10f, 13.5f, 10f], new[] { Strike(prey), Strike(prey), Strike(other) });
        Kill();
        Strike(prey, 999f);
        // The death of an unmarked foe called nothing. That of the prey takes 4 seconds off the 8
        // remaining.
        Assert.Equal([4f], caster.CallsOf("ReduceCooldown").Select(call => call[0]));
        Strike(other);
        // A mark would have made this 13.5, so the next foe struck does not become prey right
        // after the last one died.
        Assert.Equal(10f, Strike(other));
    }

    [Fact]
    public void TheVeylEaterIsFullAfterFiveMeals()
    {
        Have("unique.veyl_eater");
        // An elite is worth 0.1 damage, so the sixth adds nothing to 0.5. The ordinary foe after
        // them does not count either.
        for (int meal = 0; meal < 6; meal++)
            Kill(elite: true);
        Kill(elite: false);
        Assert.Equal(0.5f, Hero.Stats.Get(StatType.Damage), 0.001f);

        EventBus.Publish(new FloorStartedEvent(1, 2, 1, "", IsBossFloor: false, IsRift: false));
        // A new floor takes the bonus and the count, so the next elite starts again from 0.1.
        Assert.Equal(0f, Hero.Stats.Get(StatType.Damage));
        Kill(elite: true);
        Assert.Equal(0.1f, Hero.Stats.Get(StatType.Damage), 0.001f);
    }

    [Theory]
    [InlineData("unique.hollow_crown_band", 25, 0.2f, 10f)]
    [InlineData("rift.crown_of_avarice", 25, 0.3f, 8f)]
    public void GoldMakesStrongForAWhile(string key, int handfuls, float damage, float seconds)
    {
        Have(key);
        for (int handful = 0; handful < handfuls; handful++)
            EventBus.Publish(new LootPickedEvent(LootKind.Gold, 5, null, Rarity.Common, Hero));
        Play(seconds - 0.1f);
        // Gold picked up by the friend must not renew the hero's time. If it did, the bonus would
        // still be there 0.2 seconds later.
        EventBus.Publish(new LootPickedEvent(LootKind.Gold, 5, null, Rarity.Common, FakeHero.SpawnFriend()));
        Assert.Equal(damage, Hero.Stats.Get(StatType.Damage), 0.001f);
        Play(0.2f);
        Assert.Equal(0f, Hero.Stats.Get(StatType.Damage));
    }

    /// <summary>
    /// A kill is worth 3 points, health first: from 50 all of it heals, from 98 two points do and
    /// one goes to the shield, and at full health the shield gets all three.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 53f, 0f)]
    [InlineData(0.98f, 100f, 1f)]
    [InlineData(1f, 100f, 3f)]
    public void AFeastHealsAndTheRestMendsTheShield(float share, float health, float shield)
    {
        Hero.Stats.SetBase(StatType.MaxShield, 20f);
        Hero.Health.SetShare(share);
        Have("unique.gorefeast");
        float before = Hero.Health.Shield;
        Kill();

        Assert.Equal(health, Hero.Health.Current, 0.01f);
        Assert.Equal(shield, Hero.Health.Shield - before, 0.01f);
    }

    [Fact]
    public void EveryThirdHitIsEchoedAndTheEchoIsNotAHitOfItsOwn()
    {
        Have("rift.mirror_of_echoes", "rift.prism_band");
        var (struck, other) = (AddFoe(Vector2.Zero), AddFoe(new Vector2(3f, 0f)));
        for (int blow = 0; blow < 3; blow++)
            Strike(struck);

        // The third hit is echoed onto the other foe for 6. If the echo counted as a hit, it would
        // be the fourth, and the prism would take more from the foes than this.
        Assert.Equal(70f, struck.Current, 0.01f);
        Assert.Equal(94f, other.Current, 0.01f);
    }

    /// <summary>
    /// The fourth hit sets off the rainbow, at 4 damage a foe: three others lose 12 together, six
    /// lose 16 because only four are struck, and with none around the target takes it.
    /// </summary>
    [Theory]
    [InlineData(0, 4f, 0f)]
    [InlineData(3, 0f, 12f)]
    [InlineData(6, 0f, 16f)]
    public void ARainbowStrikesUpToFourOthersElseItsTarget(int others, float toTarget, float toOthers)
    {
        Have("rift.prism_band");
        var target = AddFoe(Vector2.Zero);
        var around = Enumerable.Range(0, others).Select(number => AddFoe(2f * Vector2.FromAngle(60f * number))).ToArray();
        for (int blow = 0; blow < 4; blow++)
            Strike(target);

        Assert.Equal(60f - toTarget, target.Current, 0.01f);
        Assert.Equal(toOthers, around.Sum(foe => foe.Max - foe.Current), 0.01f);
    }

    [Fact]
    public void HitsCloseAFreshWound()
    {
        Have("rift.sutured_hauberk");
        Suffer(50f);
        Strike(AddFoe(Vector2.One), 40f);
        // A quarter of the 40 dealt comes back, 10 points. The same rate on 400 would fill the
        // hero up, but just 20 more are given, so there is a limit to what can be won back.
        Assert.Equal(60f, Hero.Health.Current, 0.01f);
        Strike(AddFoe(Vector2.One, health: 999f), 400f);
        Assert.Equal(80f, Hero.Health.Current, 0.01f);

        Suffer(20f);
        // After 3.1 seconds the wound is too old, and the strike heals nothing.
        Play(3.1f);
        Strike(AddFoe(Vector2.One), 40f);
        Assert.Equal(60f, Hero.Health.Current, 0.01f);
    }

    [Fact]
    public void OneIsHuggedOnceInAFight()
    {
        var locket = Effects.Activate("rift.hug_locket", Hero);
        Hero.Health.SetShare(0.2f);
        Step(2);
        // The hug gives 15 health on top of 20.
        Assert.Equal(35f, Hero.Health.Current, 0.01f);
        Assert.True(Hero.Health.IsInvulnerable);

        // Taking it off and putting it on again makes no new fight.
        locket.Dispose();
        Have("rift.hug_locket");
        Hero.Health.SetShare(0.2f);
        Play(2f);
        Assert.Equal(20f, Hero.Health.Current, 0.01f);
    }

    /// <summary>
    /// The lantern adds a tenth to near shots, windpiercer three tenths to far ones, both for each
    /// shot. The glasswalkers add 60 percent after a dash, and the first shot uses that up.
    /// </summary>
    [Theory]
    [InlineData("unique.wardens_lantern", 2f, 11f, 11f)]
    [InlineData("unique.wardens_lantern", 5f, 10f, 10f)]
    [InlineData("unique.windpiercer",     2f, 10f, 10f)]
    [InlineData("unique.windpiercer",     9f, 13f, 13f)]
    [InlineData("rift.glasswalkers",      2f, 16f, 10f)]
    public void DistanceOrADashMakesAShotStronger(string key, float distance, float first, float second)
    {
        Have(key);
        EventBus.Publish(new PlayerDashedEvent(Vector2.Right, Hero));
        var foe = AddFoe(new Vector2(distance, 0f));

        Assert.Equal(first, Strike(foe, 10f, DamageFlags.Projectile), 0.1f);
        Assert.Equal(second, Strike(foe, 10f, DamageFlags.Projectile), 0.1f);
    }

    [Theory]
    [InlineData(DamageFlags.Melee, 1)]
    [InlineData(DamageFlags.Projectile, 0)]
    public void OnlyAKillByTheBladeKeepsTheOath(DamageFlags flags, int rewards)
    {
        Have("unique.oathkeeper");
        Strike(AddFoe(Vector2.One, health: 1f), 10f, flags);

        // The reward is a shorter cooldown, seen as one call on the hero's fake skill.
        Assert.Equal(rewards, ((Fake)(object)Hero.Skill).CallsOf("ReduceCooldown").Count());
    }

    /// <summary>
    /// The crit itself does 10 in both rows. Poison adds 18, three times the base of 6, which
    /// leaves 72.
    /// </summary>
    [Theory]
    [InlineData(StatusType.Poison, 72f)]
    [InlineData(StatusType.Burn, 90f)]
    public void AKissIsDeadlyOnlyToThePoisoned(StatusType status, float healthLeft)
    {
        Have("unique.widows_kiss");
        var foe = AddFoe(Vector2.One);
        StatusTracker.Note(foe, status, 3f);
        Strike(foe, Blow(10f) with { IsCrit = true });
        Step();

        Assert.Equal(healthLeft, foe.Current, 0.01f);
    }

    [Fact]
    public void TheEmberHeartGlowsOnlyNearDeath()
    {
        Have("unique.ember_heart");
        var foe = AddFoe(Vector2.One);
        // The low health comes first, so that the second round shows the bonus being taken away
        // again.
        foreach (var (health, damage, healing) in new[] { (0.2f, 13f, 2f), (0.4f, 10f, 0f) })
        {
            Hero.Health.SetShare(health);
            Step();
            Assert.Equal((damage, healing), (Strike(foe), Hero.Stats.Get(StatType.HealthRegenPerSec)));
        }
    }

    [Fact]
    public void AStarFallsOnTheToughestFoe()
    {
        Have("rift.starchart");
        // The toughest stands in the middle of the list, so taking the first or last foe would
        // fail. It loses 2.2 × 6 = 13.2.
        Health[] foes = [AddFoe(new(3f, 0f)), AddFoe(new(-3f, 0f), health: 200f), AddFoe(new(0f, 3f))];
        Play(2.5f);

        Assert.Equal([100f, 186.8f, 100f], foes.Select(foe => MathF.Round(foe.Current, 2)));
    }

    [Fact]
    public void AStillHeartBeatsOnlyInAFight()
    {
        Have("rift.still_heart");
        Hero.Health.SetShare(0.5f);
        Play(5f);
        Assert.Equal(50f, Hero.Health.Current);

        AddFoe(new Vector2(5f, 0f));
        // With a foe 5 away, 4.5 seconds bring 2 health, while the 5 seconds alone before brought
        // none.
        Play(4.5f);
        Assert.Equal(52f, Hero.Health.Current, 0.01f);
    }

    [Fact]
    public void WhoTurnsToGoldLeavesCoinsOnce()
    {
        var loot = Fake.Register<ILootService>();
        Have("rift.midas_grips");
        var foe = AddFoe(Vector2.One, health: 1e6f);
        // Turning to gold is a matter of chance, hence up to 500 strikes on a foe that outlives
        // them. A golden foe takes 10 × 1.3 = 13, which gives it away.
        Assert.Contains(13f, Enumerable.Range(0, 500).Select(_ => MathF.Round(Strike(foe), 2)));
        Assert.Empty(loot.Calls);

        IPlayer? owner = null;
        // Notes who acts at the moment of the drop. The friend acts while the time passes, yet the
        // coins must fall in the name of the hero whose relic it is.
        loot.Does("Drop", _ => owner = Party.Acting.Hero);
        using (Party.Act(FakeHero.SpawnFriend()))
            Play(2.1f);
        Assert.Equal([new DropSpec(PickupKind.Gold, 3, Burst: true)], loot.CallsOf("Drop").Select(call => call[1]));
        Assert.Same(Hero, owner);
    }

    [Fact]
    public void EveryFifthKillBreaksTheGround()
    {
        Have("rift.magma_band");
        var beside = AddFoe(new Vector2(1f, 0f), health: 1000f);
        for (int kill = 0; kill < 4; kill++)
            Kill();
        Play(0.2f);
        // Four kills do nothing, even with time for a burst to arrive. The fifth takes 1.5 × 6 = 9
        // from the foe standing 1 away.
        Assert.Equal(1000f, beside.Current);

        Kill();
        Play(0.2f);
        Assert.Equal(991f, beside.Current, 0.01f);
    }
}
