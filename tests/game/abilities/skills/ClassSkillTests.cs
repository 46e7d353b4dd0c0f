/*
 * Checks the class skills by casting them in a small simulated fight and reading what changes:
 * health, stats, shots, status effects and the hero's place. A test first sets up its foes, shots
 * or additions, then casts, and mostly steps the time afterwards, because many effects come only
 * with later frames. Damage is measured as a difference of health, through Lost or the private
 * Strike. A cast answers with a bool, by which the tests tell a refused skill from one that ran.
 */
using Veyldrift.Abilities;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class ClassSkillTests : CastTest
{
    public static TheoryData<string> Everyone
    {
        get
        {
            // The test runner reads this list before it constructs a test, so the content has to
            // be loaded here and not in a constructor.
            ContentDB.EnsureInitialized();
            return [.. ContentDB.Skills.All.Select(skill => skill.Id)];
        }
    }

    [Theory]
    [MemberData(nameof(Everyone))]
    public void EverySkillWorksAndLeavesTheHeroAsItWas(string id)
    {
        var foe = AddFoe(new(1.5f, 0f));
        // Taken before the cast, so that the same values can show first that the skill changed
        // something and later that nothing of it stays.
        var before = HeroStats();

        Assert.True(Cast(id, rank: 3));
        StepSeconds(1);
        // Skills work in different ways, so one sign is enough: a hurt foe, a damage filter on the
        // hero or a changed stat.
        Assert.True(Lost(foe) > 0f || Hero.Health.PreDamageFilter is not null || !before.SequenceEqual(HeroStats()));

        // With the second above this makes 26 seconds, by which the skill's effects and objects
        // must have run out.
        StepSeconds(25);
        Assert.Equal(before, HeroStats());
        Assert.Null(Hero.Health.PreDamageFilter);
        Assert.False(Hero.ControlsLocked);
        Assert.Equal(0, AbilityWorld.CountOf<IAbilityWorldObject>());
    }

    [Theory]
    [InlineData("stalker_shadowstep")]
    [InlineData("witch_chain_lightning")]
    public void ASkillThatNeedsATargetIsFreeWithoutOne(string id)
    {
        // There is a foe, but 20 units away, so the refusal comes from the distance and not from
        // an empty world.
        AddFoe(new(20f, 0f));
        Assert.False(Cast(id));
    }

    [Fact]
    public void ARowWithoutItsBehaviourIsNamedOnce()
    {
        var skill = new SkillDef { Id = "sneeze", ClassId = "knight", BehaviourKey = "knight.sneeze" };
        for (int cast = 0; cast < 3; cast++)
            Assert.False(Skills.Cast(skill, 1, Hero, Vector2.Right));
        Assert.Single(Warnings, "[Abilities] No skill behaviour for 'sneeze' (BehaviourKey 'knight.sneeze').");

        // This row gives no BehaviourKey and the cast still succeeds: class and id are enough to
        // find the behaviour.
        AddFoe(Vector2.Right);
        Assert.True(Skills.Cast(new SkillDef { Id = "judgement", ClassId = "knight" }, 1, Hero, Vector2.Right));
    }

    /// <summary>What items and keystones add to a skill.</summary>
    [Theory]
    [InlineData("knight_judgement", "judgement.extra", 2f)]
    [InlineData("knight_shield_bash", "bash.damage", 1f)]
    [InlineData("berserker_whirlwind", "whirlwind.time", 1f)]
    [InlineData("witch_fireball", "fireball.echo", 0.6f)]
    [InlineData("witch_frost_nova", "frostnova.radius", 0.4f)]
    [InlineData("witch_chain_lightning", "chain.targets", 2f)]
    [InlineData("plague_rat_swarm", "rats.extra", 3f)]
    [InlineData("plague_toxic_flask", "flask.duration", 2f)]
    [InlineData("ranger_volley", "volley.arrows", 4f)]
    [InlineData("ranger_snare", "trap.explode", 2f)]
    public void ASkillWithAnAdditionHurtsMore(string id, string addition, float value)
    {
        // Seven columns and five rows, 0.9 apart, from x = 0.8 to 6.2 and y = -1.8 to 1.8, so that
        // a wider or more numerous effect finds more to hit. The large health keeps deaths from
        // capping the measured loss.
        var crowd = new List<Health>();
        for (int place = 0; place < 35; place++)
            crowd.Add(AddFoe(new(0.9f * (place % 7) + 0.8f, 0.9f * (place / 7 - 2)), health: 1e5f));

        float plain = Damage();
        AbilityMods.Add(addition, value);
        Assert.True(Damage() > 1.05f * plain);

        float Damage()
        {
            // Both runs start from the same seed and place, so that the addition is what differs.
            // Losses of the first run stay on the crowd, hence the subtraction.
            SharedRandom.Seed(11);
            Hero.Teleport(Vector2.Zero);
            float before = crowd.Sum(Lost);
            Cast(id);
            StepSeconds(10);
            return crowd.Sum(Lost) - before;
        }
    }

    [Fact]
    public void ASkillGrowsWithItsRankAndTheHerosReach()
    {
        var skill = new SkillDef { Damage = 10f, DamagePerRank = 0.2f, Radius = 2f, Extra = { ["DurationPerRank"] = 0.5f } };
        Hero.Stats.SetMods("small", StatMod.Flat(StatType.AreaSize, -0.8f));
        var cast = new SkillContext(skill, Rank: 3, Hero, Vector2.Right);

        // Rank 3 is two above the first: 10 * (1 + 2 * 0.2) = 14. The 99 is a fallback for rows
        // without a value of their own.
        Assert.Equal(14f, cast.Damage(99f), 0.001f);
        // Half of the row's 2, although the modifier takes 0.8 off the area: the shrinking stops
        // at a half.
        Assert.Equal(1f, cast.Radius(99f), 0.001f);
        // The row has no duration, so the fallback of 4 is the base, and two ranks add 0.5 each.
        Assert.Equal(5f, cast.Duration(4f), 0.001f);
        Assert.Equal(7, cast.Count(7));
    }

    [Fact]
    public void AShieldBashHitsEveryoneOnTheWayOnceAndTurnsTheirShots()
    {
        var near = AddFoe(new(1.5f, 0f));
        var aside = AddFoe(new(2.5f, 3f));
        var shot = FireAtHero(new(2f, 0.5f));
        Cast("knight_shield_bash");
        StepSeconds(0.2);

        Assert.Equal(26f, Lost(near), 0.01f);
        Assert.Equal(0f, Lost(aside));
        Assert.Equal(Team.Player, shot.Team);
    }

    [Theory]
    [InlineData("knight_shield_bash")]
    [InlineData("knight_bulwark")]
    [InlineData("berserker_whirlwind")]
    public void TheShotsThatAFriendTurnsAreTheFriendsDeed(string id)
    {
        var run = new RunState();
        Party.OpenSeat(run);
        var friend = Factory.SpawnFriend("knight", Vector2.Zero, run, static () => default);
        List<IPlayer?> turnedBy = [];
        EventBus.Subscribe<BulletDeflectedEvent>(shot => turnedBy.Add(shot.Player));
        FireAtHero(new(1f, 0.1f));
        // Only the cast itself happens in the friend's name. A shot turned in the steps after this
        // block must still be credited to the friend.
        using (Party.Act(friend))
            Assert.True(Skills.Cast(ContentDB.Skills[id], 1, friend, Vector2.Right));
        StepSeconds(1);

        Assert.NotEmpty(turnedBy);
        Assert.All(turnedBy, hero => Assert.Same(friend, hero));
    }

    [Theory]
    [InlineData(DamageFlags.Projectile, 0f)]
    [InlineData(DamageFlags.Melee, 3f)]
    [InlineData(DamageFlags.DamageOverTime, 6.5f)]
    [InlineData(DamageFlags.Projectile | DamageFlags.Hazard, 5f)]
    [InlineData(DamageFlags.TrueDamage, 10f)]
    public void ABulwarkTakesItsShareOfAHit(DamageFlags flags, float left)
    {
        // A plain projectile is stopped entirely, but one that is also a hazard leaves 5 of 10, so
        // the combination has to be told apart from the single flag. True damage passes whole.
        Cast("knight_bulwark");
        float taken = Hero.Health.TakeDamage(Blow(10f) with { Flags = flags }).Total;

        Assert.Equal(left, taken, 0.01f);
    }

    [Fact]
    public void ABulwarkEndsWithItsHeroWithoutABurst()
    {
        var foe = AddFoe(Vector2.Right);
        Cast("knight_bulwark");
        Hero.Health.Kill();
        StepSeconds(0.1);

        Assert.Equal(0f, Lost(foe));
        Assert.Null(Hero.Health.PreDamageFilter);
    }

    [Fact]
    public void OnlyTheFirstWeaponHitOutOfAShadowRollIsDeadly()
    {
        var foe = AddFoe(new(0f, 9f));
        Cast("ranger_shadow_roll");
        StepSeconds(0.5);
        Assert.True(Hero.Position.X > 3f);
        Assert.True(Hero.Health.TakeDamage(Blow(5f)).Ignored);

        // A skill's hit gets no bonus and does not use it up. The next weapon hit takes it, with
        // three times the damage and a critical on top, and the one after that is plain again.
        Assert.Equal(10f, Strike(foe, DamageFlags.Projectile | DamageFlags.Skill));
        Assert.Equal(10f * 3f * Hero.Stats.Get(StatType.CritDamage), Strike(foe, DamageFlags.Projectile), 0.01f);
        Assert.Equal(10f, Strike(foe, DamageFlags.Projectile));
    }

    [Theory]
    [InlineData("stalker_smoke_veil", true)]
    [InlineData("ranger_shadow_roll", false)]
    public void OnlySmokeHidesWhoAttacks(string id, bool staysHidden)
    {
        Cast(id);
        StepSeconds(0.5);
        Assert.True(PlayerStealth.IsActive(Hero));

        EventBus.Publish(new WeaponFiredEvent(Hero.Weapons.Current!, Vector2.Right, Hero));
        Assert.Equal(staysHidden, PlayerStealth.IsActive(Hero));
    }

    [Fact]
    public void AFrostNovaWipesShotsOutOfTheAir()
    {
        var near = FireAtHero(new(2f, 0f));
        var far = FireAtHero(new(6f, 0f));
        Cast("witch_frost_nova");

        Assert.False(near.Active);
        Assert.True(far.Active);
    }

    [Fact]
    public void AFireballExplodesOnceAndItsSplitsDoNotSplitAgain()
    {
        AbilityMods.Add("fireball.split", 3f);
        var foe = AddFoe(new(3f, 0.6f));
        var beside = AddFoe(new(3f, 1.8f));
        var impacts = new List<SpellImpactEvent>();
        EventBus.Subscribe<SpellImpactEvent>(impacts.Add);
        Cast("witch_fireball");
        StepSeconds(2);

        Assert.Single(impacts);
        Assert.InRange(Lost(beside), 38f, 120f);
        Assert.InRange(Lost(foe), 38f, 120f);
    }

    [Fact]
    public void AShadowstepLandsBehindItsTargetButNeverBeyondAWall()
    {
        var foe = AddFoe(new(4f, 0f));
        Assert.True(Cast("stalker_shadowstep"));
        Assert.Equal(4.9f, Hero.Position.X, 0.05f);
        Assert.Equal(34f * Hero.Stats.Get(StatType.CritDamage), Lost(foe), 0.01f);

        // A wall from north to south, which nobody can go around.
        Fake.Register<IDungeonService>().Does("IsWalkable", arguments => MathF.Floor(((Vector2)arguments[0]!).X) != 2f);
        // Back to the start, so that the blocked column, 2 <= x < 3, lies between the hero and the
        // foe at x = 4. A refused step must leave him there.
        Hero.Teleport(Vector2.Zero);
        Assert.False(Cast("stalker_shadowstep"));
        Assert.Equal(Vector2.Zero, Hero.Position);
    }

    [Fact]
    public void PanaceaHealsAndCleanses()
    {
        var status = GameServices.Get<ICombatComponents>()!.AttachStatus(Hero.SceneObject)!;
        status.ApplyStatus(StatusType.Curse, 0.1f, 9f);
        Hero.Health.SetShare(0.5f);
        Cast("plague_panacea", rank: 3);

        Assert.Equal(0.81f, Hero.Health.Normalized, 0.001f);
        Assert.False(status.HasStatus(StatusType.Curse));
    }

    private float Strike(Health foe, DamageFlags flags)
    {
        float before = foe.Current;
        // The target's multipliers are switched off, so that whatever differs from 10 comes from
        // the attacking hero.
        HitApplier.Apply(
            DamageInfo.Simple(10f, Team.Player, Hero.SceneObject) with { Flags = flags }, foe, applyTargetMultipliers: false, default);
        return before - foe.Current;
    }

    private float[] HeroStats() => [.. Enum.GetValues<StatType>().Select(Hero.Stats.Get)];
}
