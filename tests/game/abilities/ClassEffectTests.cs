/*
 * Checks class passives, keystones, four-piece sets and similar items by the numbers they change.
 * A test activates an effect with Have, brings about its condition through a strike, a wound, a
 * status, a kill or an event, and compares damage, health or stats. Blows that must not count are
 * mixed in before those that do, so a wrong trigger shifts the result. Lapsing effects are looked
 * at shortly before and shortly after their end.
 */
using Veyldrift.Abilities;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

/// <summary>What passives, keystones and armour sets do, and items like them. The hero has no weapon here, so an effect's damage starts from 6.</summary>
public sealed class ClassEffectTests : EffectTest
{
    /// <summary>
    /// Far below zero, so that crit chance added by an effect still causes no random crit. Tests
    /// that need a crit mark the blow themselves, and that mark alone does not raise the damage.
    /// </summary>
    public ClassEffectTests() => Hero.Stats.SetBase(StatType.CritChance, -10f);

    /// <summary>
    /// A blow of 10 shows the bonus directly: 11.5 is 15% more, 15 is half again. The last case
    /// gives the rime keystone a status it does not care for, and the damage stays at 10.
    /// </summary>
    [Theory]
    [InlineData("set.pyre_sister.4", StatusType.Burn, 11.5f)]
    [InlineData("set.rime_seer.4", StatusType.Chill, 11.5f)]
    [InlineData("keystone.witch.storm", StatusType.Shock, 11.5f)]
    [InlineData("keystone.stalker.venom", StatusType.Poison, 12f)]
    [InlineData("keystone.witch.rime", StatusType.Chill, 12f)]
    [InlineData("keystone.witch.rime", StatusType.Freeze, 15f)]
    [InlineData("keystone.witch.rime", StatusType.Poison, 10f)]
    public void TheAfflictedTakeMore(string key, StatusType status, float damage)
    {
        Have(key);
        var foe = AddFoe(Vector2.One);
        Hit.ApplyStatus(Hero, foe, status, duration: 3f);
        StatusTracker.Note(foe, status, 3f);

        Assert.Equal(damage, Strike(foe), 0.01f);
    }

    [Theory]
    [InlineData("passive.miasma", StatusType.Poison, 5.4f)]
    [InlineData("keystone.witch.pyre", StatusType.Burn, 9f)]
    [InlineData("keystone.witch.rime", StatusType.Chill, 3.6f)]
    public void TheAfflictedBurstWhenTheyDie(string key, StatusType status, float damage)
    {
        // Has to come before Note: the test does not acquire the tracker itself, and a note made
        // while nobody holds it is lost.
        Have(key);
        var beside = AddFoe(new Vector2(1f, 0f));
        // A foe without the status dies first and must leave the bystander at 100. The later
        // bursts are shares of 6, such as 0.9 × 6 = 5.4.
        Kill();
        Play(1f);
        Assert.Equal(100f, beside.Current);

        var foe = AddFoe(Vector2.Zero, health: 1f);
        StatusTracker.Note(foe, status, 3f);
        Strike(foe);
        Play(1f);
        Assert.Equal(100f - damage, beside.Current, 0.01f);
    }

    /// <summary>
    /// Damage over time is neither softened nor does it use up the protection, so the first real
    /// blow is halved and the next is whole.
    /// </summary>
    [Fact]
    public void TheFirstBlowInARoomIsSoftenedAndAShieldSoftensAll()
    {
        Have("passive.bulwark", "keystone.knight.bastion");
        Assert.Equal([10f, 5f, 10f], new[] { Suffer(10f, DamageFlags.DamageOverTime), Suffer(10f), Suffer(10f) }.Select(hit => hit.Total));

        // A second wave belongs to the same room and renews nothing, while a first wave does.
        EventBus.Publish(new WaveStartedEvent(2, 3));
        Assert.Equal(10f, Suffer(10f).Total);
        EventBus.Publish(new WaveStartedEvent(1, 3));
        Hero.Stats.SetBase(StatType.MaxShield, 20f);
        Hero.Health.ResetFull();
        // With the shield up both reductions multiply, 10 × 0.5 × 0.8 = 4, and then the shield's
        // alone leaves 8. It still holds 16 of its 20 after the first blow, so it counts for the
        // second.
        Assert.Equal([4f, 8f], new[] { Suffer(10f), Suffer(10f) }.Select(hit => hit.Total));
    }

    [Fact]
    public void CalmSharpensTheEyeUntilTheNextWound()
    {
        // Undoes the constructor's value, because here the stat itself is read.
        Hero.Stats.SetBase(StatType.CritChance, 0f);
        Have("passive.hunters_focus");
        Play(2.1f);
        Assert.Equal(0.06f, Hero.Stats.Get(StatType.CritChance), 0.001f);
        // At the pace of the first two seconds 8.1 s would bring 0.24, so 0.15 shows that the
        // growth has a ceiling.
        Play(6f);
        Assert.Equal(0.15f, Hero.Stats.Get(StatType.CritChance), 0.001f);

        Suffer(1f);
        // Less than a second after the wound, so that nothing has grown back yet.
        Play(0.9f);
        Assert.Equal(0f, Hero.Stats.Get(StatType.CritChance));
    }

    /// <summary>
    /// Bloodrage follows the health lost, but not one for one to the end: 20% lost gives 20% more
    /// damage, 80% lost gives 50%. The oathbreaker set jumps instead, from 30% at half health to
    /// 60% at 0.4.
    /// </summary>
    [Theory]
    [InlineData("passive.bloodrage", 0.8f, 12f)]
    [InlineData("passive.bloodrage", 0.2f, 15f)]
    [InlineData("set.oathbreaker.4", 0.5f, 13f)]
    [InlineData("set.oathbreaker.4", 0.4f, 16f)]
    public void WoundsMakeStrong(string key, float health, float damage)
    {
        Have(key);
        Hero.Health.SetShare(health);

        Assert.Equal(damage, Strike(AddFoe(Vector2.One)), 0.01f);
    }

    /// <summary>
    /// The limit itself is excluded: at 0.29 the blow is stronger, at exactly 0.3 it is not.
    /// Projectiles and procs gain nothing even far below it.
    /// </summary>
    [Theory]
    [InlineData(DamageFlags.Melee, 0.29f, 17.25f)]
    [InlineData(DamageFlags.Melee, 0.3f, 10f)]
    [InlineData(DamageFlags.Projectile, 0.1f, 10f)]
    [InlineData(DamageFlags.Melee | AbilityFlags.Proc, 0.1f, 10f)]
    public void OpeningsAreFoundWithTheBladeAlone(DamageFlags flags, float health, float damage)
    {
        Have("keystone.knight.valor");
        var foe = AddFoe(Vector2.One);
        foe.SetShare(health);

        Assert.Equal(damage, Strike(foe, 10f, flags), 0.01f);
    }

    /// <summary>
    /// Distance and crit are both needed. The bonus is 35%, and with either one missing the blow
    /// stays at 10.
    /// </summary>
    [Theory]
    [InlineData(6f, true, 13.5f)]
    [InlineData(6f, false, 10f)]
    [InlineData(3f, true, 10f)]
    public void CriticalShotsAreStrongerFromAfar(float distance, bool isCrit, float damage)
    {
        Have("keystone.ranger.marksman");

        Assert.Equal(damage, Strike(AddFoe(new Vector2(distance, 0f)), Blow(10f, DamageFlags.Projectile) with { IsCrit = isCrit }), 0.01f);
    }

    [Fact]
    public void ADashHidesAndTheShotOutOfHidingIsCritical()
    {
        Have("keystone.ranger.shadow");
        var foe = AddFoe(Vector2.One, health: 1000f);
        Assert.Equal(10f, Strike(foe));

        EventBus.Publish(new PlayerDashedEvent(Vector2.Right, Hero));
        Step();
        Assert.True(Suffer(10f).Ignored);
        EventBus.Publish(new WeaponFiredEvent(null!, Vector2.Right, Hero));
        // The shot ends the hiding, but its bonus must still be there when a projectile arrives
        // later. It holds at 0.5 s and is gone at 0.7 s.
        Play(0.5f);
        Assert.False(PlayerStealth.IsActive(Hero));
        Assert.Equal(18.75f, Strike(foe), 0.01f);
        Play(0.2f);
        Assert.Equal(10f, Strike(foe));
    }

    [Fact]
    public void ADodgeBringsTheSkillBackAndPrimesOneStrike()
    {
        Have("keystone.stalker.shade", "set.gloomscale.4");
        var foe = AddFoe(Vector2.One);
        Hero.Stats.SetBase(StatType.DodgeChance, 1f);
        // Repeats until one blow is really dodged, so that whatever follows rests on a single
        // dodge, however the rolls fall.
        while (!Suffer(1f).Dodged) { }

        Assert.Equal([1.5f], ((Fake)(object)Hero.Skill).CallsOf("ReduceCooldown").Select(call => call[0]));
        // The first strike uses up the bonus of 50%, and the second is plain again.
        Assert.Equal([15f, 10f], new[] { Strike(foe), Strike(foe) });
        Assert.Equal(1.3f * 4.9f, Hero.Stats.Get(StatType.MoveSpeed), 0.01f);
        Play(2.6f);
        Assert.Equal(4.9f, Hero.Stats.Get(StatType.MoveSpeed), 0.01f);
    }

    /// <summary>
    /// The attacker's scene object is passed along so that the effect can find whom to strike. A
    /// hazard from the same distance and a shot from 9 away get no answer.
    /// </summary>
    [Theory]
    [InlineData(3f, DamageFlags.Melee, 96f)]
    [InlineData(3f, DamageFlags.Hazard, 100f)]
    [InlineData(9f, DamageFlags.Projectile, 100f)]
    public void WhoStrikesFromCloseByIsStruckBack(float distance, DamageFlags flags, float healthLeft)
    {
        Have("keystone.berserker.iron");
        var foe = AddFoe(new Vector2(distance, 0f));
        Suffer(10f, flags, foe.SceneObject);

        Assert.Equal(healthLeft, foe.Current, 0.01f);
    }

    [Fact]
    public void OnlyAHeavyBlowCallsTheLight()
    {
        Have("keystone.knight.zeal");
        var foe = AddFoe(Vector2.One);
        Suffer(9f);
        Assert.Equal(100f, foe.Current);

        // The foe loses 18, three times 6. The hero has lost 9 + 20 and stands at 76 rather than
        // 71, so the light also heals 5.
        Suffer(20f);
        Assert.Equal(82f, foe.Current, 0.01f);
        Assert.Equal(76f, Hero.Health.Current, 0.01f);
        Assert.True(Hero.Health.IsInvulnerable);
    }

    [Fact]
    public void EveryFifthWeaponHitThrowsThreeDaggers()
    {
        Have("keystone.stalker.blades");
        var foe = AddFoe(new Vector2(20f, 0f), health: 1000f);
        for (int hit = 0; hit < 4; hit++)
            Strike(foe);
        // A melee hit that belongs to a skill is not a weapon hit, so the count stays at four and
        // nothing flies yet.
        Strike(foe, 10f, DamageFlags.Melee | DamageFlags.Skill);
        Assert.Empty(Flying);

        Strike(foe);
        // The foe stands 20 away along the x axis, so the middle dagger flies at 0 degrees and
        // none has arrived when they are counted.
        Assert.Equal([-26f, 0f, 26f], Flying.Select(dagger => MathF.Round(dagger.Direction.Angle)));
    }

    /// <summary>
    /// Three heals must do nothing: the friend's, the hidden one and the small one of 2. Starting
    /// at a tenth of health leaves room for each to count in full, as a heal at full health would
    /// restore nothing.
    /// </summary>
    [Fact]
    public void OnlyAShownHealingOfItsOwnBurstsOut()
    {
        Have("keystone.plague.remedy");
        var foe = AddFoe(Vector2.One);
        var friend = FakeHero.SpawnFriend();
        friend.Health.SetShare(0.1f);
        friend.Health.Heal(20f);
        Hero.Health.SetShare(0.1f);
        Hero.Health.Heal(20f, showNumber: false);
        Hero.Health.Heal(2f);
        Assert.Equal(100f, foe.Current);

        Hero.Health.Heal(16f);
        Assert.Equal(80f, foe.Current, 0.01f);
    }

    [Fact]
    public void ABrokenShieldBurstsAndReturnsInPart()
    {
        Hero.Stats.SetBase(StatType.MaxShield, 50f);
        // Without natural regeneration, whatever shield comes back is the set's doing.
        Hero.Stats.SetBase(StatType.ShieldRegenPerSec, 0f);
        Hero.Health.ResetFull();
        Have("set.vigil.4");
        var foe = AddFoe(Vector2.One);
        Suffer(50f);
        Assert.Equal(88f, foe.Current, 0.01f);

        Play(3f);
        // 40% of the 50. The second break follows too soon and brings neither a shield nor another
        // burst, so the foe stays at 88.
        Assert.Equal(20f, Hero.Health.Shield, 0.5f);
        Suffer(30f);
        Play(3f);
        Assert.Equal(0f, Hero.Health.Shield);
        Assert.Equal(88f, foe.Current, 0.01f);
    }

    [Fact]
    public void TheThirdCritSendsARavenThatMarksItsVictim()
    {
        Have("set.raven_stalker.4");
        var foe = AddFoe(new Vector2(3f, 0f), health: 1000f);
        // The three crits themselves deal a plain 10, since the mark arrives only with the raven,
        // some time later.
        for (int crit = 0; crit < 3; crit++)
            Assert.Equal(10f, Strike(foe, Blow(10f) with { IsCrit = true }));

        Play(1f);
        Assert.Equal(12f, Strike(foe), 0.01f);

        // The next enemy takes over the body.
        Strike(foe, 9999f);
        // The same Health object is set up anew for another enemy, and the mark worth 20% must not
        // pass to it.
        foe.Setup(Team.Enemy, maxHealth: 100f);
        Assert.Equal(10f, Strike(foe), 0.01f);
    }

    [Theory]
    [InlineData("set.bloodforged.4", 8, 0.36f, 5f)]
    [InlineData("set.beaked_mourner.4", 12, 0.2f, 8f)]
    public void WoundsAndDeathsAddUpAndLapseTogether(string key, int count, float damage, float seconds)
    {
        Have(key);
        // Every round brings both a wound and a nearby death, so the same loop serves the set that
        // counts wounds and the one that counts deaths.
        for (int number = 0; number < count; number++)
        {
            Suffer(1f);
            Kill(at: new Vector2(3f, 0f));
        }
        Kill(at: new Vector2(7f, 0f));

        Play(seconds - 0.1f);
        // The whole bonus is still there 0.1 s before the end and nothing is left 0.1 s after it,
        // so the stacks do not run out one by one.
        Assert.Equal(damage, Hero.Stats.Get(StatType.Damage), 0.001f);
        Play(0.2f);
        Assert.Equal(0f, Hero.Stats.Get(StatType.Damage));
    }

    [Theory]
    [InlineData("boon.hearthsurge", StatType.Damage, 4f)]
    [InlineData("keystone.berserker.fury", StatType.AttackSpeed, 5f)]
    public void WhatASkillOrAKillBringsLapses(string key, StatType stat, float seconds)
    {
        // Some stats do not start at zero, so the comparison is with the value before the effect.
        float before = Hero.Stats.Get(stat);
        Have(key);
        EventBus.Publish(new SkillUsedEvent(new SkillDef(), Hero));
        Kill();

        Play(seconds - 0.1f);
        Assert.True(Hero.Stats.Get(stat) > before);
        Play(0.2f);
        Assert.Equal(before, Hero.Stats.Get(stat));
    }

    /// <summary>
    /// The set heals for a poisoned victim alone, so the same kill with a burn leaves 50. The other
    /// effects ask for no status.
    /// </summary>
    [Theory]
    [InlineData("boon.vampiric", StatusType.None, 51f)]
    [InlineData("keystone.berserker.blood", StatusType.None, 52f)]
    [InlineData("set.venomkiss.4", StatusType.Poison, 52f)]
    [InlineData("set.venomkiss.4", StatusType.Burn, 50f)]
    public void AKillHeals(string key, StatusType status, float health)
    {
        Have(key);
        Hero.Health.SetShare(0.5f);
        var foe = AddFoe(Vector2.One, health: 1f);
        StatusTracker.Note(foe, status, 3f);
        Strike(foe);

        Assert.Equal(health, Hero.Health.Current, 0.01f);
    }

    /// <summary>Some do so only now and then, hence the many hits.</summary>
    [Theory]
    [InlineData("passive.venom_blood",      DamageFlags.Melee,      true,  StatusType.Poison, true)]
    [InlineData("passive.venom_blood",      DamageFlags.Melee,      false, StatusType.Poison, false)]
    [InlineData("unique.nightfang",         DamageFlags.Melee,      true,  StatusType.Bleed,  true)]
    [InlineData("unique.nightfang",         DamageFlags.Melee,      false, StatusType.Bleed,  false)]
    [InlineData("unique.titans_grip",       DamageFlags.Melee,      false, StatusType.Stun,   true)]
    [InlineData("unique.titans_grip",       DamageFlags.Projectile, false, StatusType.Stun,   false)]
    [InlineData("set.thornweave.4",         DamageFlags.Projectile, false, StatusType.Stun,   true)]
    [InlineData("set.thornweave.4",         DamageFlags.Melee,      false, StatusType.Stun,   false)]
    [InlineData("unique.frostfang_circlet", DamageFlags.Melee,      false, StatusType.Freeze, false)]   // nobody is chilled here
    public void OnlyTheRightHitsAfflict(string key, DamageFlags flags, bool isCrit, StatusType status, bool happens)
    {
        Have(key);
        var foe = AddFoe(Vector2.One, health: 1e6f);
        var ailments = new CombatComponents().AttachStatus(foe.SceneObject)!;
        bool hasHappened = false;
        for (int hit = 0; hit < 80; hit++)
        {
            Strike(foe, Blow(1f, flags) with { IsCrit = isCrit });
            // Looked at after every blow, because a short status may have run out before the last
            // one.
            hasHappened |= ailments.HasStatus(status);
            Play(0.1f);
        }

        Assert.Equal(happens, hasHappened);
    }

    /// <summary>
    /// Uses the real area service in place of a fake, since damage must actually land. The friend
    /// goes first: after the hero's own turn the foe is hurt and the check for 100 would prove
    /// nothing.
    /// </summary>
    [Theory]
    [InlineData("passive.ember_soul")]
    [InlineData("unique.philosophers_vial")]
    public void TheFriendsSpellsAndFlasksAreTheFriendsAlone(string key)
    {
        GameServices.Register<IAreaDamage>(new SceneObject("[Areas]").Add<AreaDamageService>());
        Have(key);
        var foe = AddFoe(Vector2.One);
        SpellAndFlask(FakeHero.SpawnFriend());
        Assert.Equal(100f, foe.Current);
        SpellAndFlask(Hero);
        Assert.True(foe.Current < 100f);

        void SpellAndFlask(IPlayer hero)
        {
            EventBus.Publish(new SpellImpactEvent(hero, Vector2.One, Element.Fire, Radius: 2f));
            EventBus.Publish(new FlaskUsedEvent(0, hero));
            Play(1f);
        }
    }

    [Fact]
    public void TheEighthBlowShakesTheGround()
    {
        Have("set.mountain_king.4");
        var (foe, beside) = (AddFoe(Vector2.Zero, health: 1000f), AddFoe(Vector2.One));
        for (int blow = 0; blow < 16; blow++)
        {
            Strike(foe);
            // The whole-number division is the count of finished eights: 0 up to the seventh blow,
            // 1 from the eighth, 2 at the sixteenth. Each costs the bystander 9.
            Assert.Equal(100f - 9f * ((blow + 1) / 8), beside.Current, 0.01f);
        }
    }

    /// <summary>
    /// Small moves of 0.1 come to 3.9 and leave two pools. The jump of 10 in between is far longer
    /// than the whole walk and would show as extra pools if it counted as steps.
    /// </summary>
    [Fact]
    public void PoisonIsLeftAtEveryStepButNotOnAJump()
    {
        var areas = Fake.Register<IAreaDamage>();
        Have("set.miasma_weaver.4");
        for (int frame = 0; frame < 40; frame++)
        {
            Step();
            Hero.Teleport(Hero.Position + new Vector2(frame == 20 ? 10f : 0.1f, 0f));
        }

        Assert.Equal(2, areas.CallsOf("SpawnZone").Count());
    }
}
