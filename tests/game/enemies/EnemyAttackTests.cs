/*
 * Checks how enemies hurt heroes by touch, blow and shot, how they aim, and what their halves
 * inherit when they split. Most tests spawn an enemy from a definition made on the spot, so that
 * its numbers are known, while others pick a fitting row from the content database. Hits on the
 * hero are collected in m_Hits through the Damaged event, and shots are read from the calls to a
 * fake projectile or pattern service.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;

namespace Veyldrift.Tests;

public sealed class EnemyAttackTests : EnemyTest
{
    private readonly List<DamageInfo> m_Hits = [];

    public EnemyAttackTests() => Hero.Health.Damaged += (info, _) => m_Hits.Add(info);

    [Fact]
    public void ItsTouchHurtsAgainAndAgainAndItsBlowOnce()
    {
        var enemy = Spawn(new EnemyDef { Id = "toad", Archetype = EnemyArchetype.Turret, MoveSpeed = 0f, ContactDamage = 3f, AttackDamage = 2f });
        Hero.Teleport(new(0.5f, 0f));
        // Standing in reach for 1.55 seconds brings three touches of 3 each, pointing from the
        // enemy towards the hero on its right.
        StepSeconds(1.55);
        Assert.Equal(3, m_Hits.Count);
        Assert.All(m_Hits, hit => Assert.Equal((3f, DamageFlags.Melee | DamageFlags.Contact, Vector2.Right), (hit.Amount, hit.Flags, hit.Direction)));

        m_Hits.Clear();
        // The second argument is not the damage: the blow deals 6 here with 6f and also in the
        // next test with 0f. The single hit expected below also means that no touch lands during
        // these 0.4 seconds.
        enemy.BeginStrike(2f, 6f);
        StepSeconds(0.4);
        var blow = Assert.Single(m_Hits);
        Assert.Equal(6f, blow.Amount);
        Assert.Equal(DamageFlags.Melee, blow.Flags);
    }

    [Fact]
    public void ItsTouchAndItsBlowMeetEachHeroWhomTheyReach()
    {
        var enemy = Spawn(new EnemyDef { Id = "toad", Archetype = EnemyArchetype.Turret, MoveSpeed = 0f, ContactDamage = 3f, AttackDamage = 2f });
        var friend = FakeHero.SpawnFriend(new(-0.5f, 0f));
        List<float> friends = [];
        friend.Health.Damaged += (info, _) => friends.Add(info.Amount);
        Hero.Teleport(new(0.5f, 0f));
        StepSeconds(0.5);
        enemy.BeginStrike(2f, 0f);
        StepSeconds(0.1);

        // One touch, then one blow, in this order and for both heroes: reaching one of them must
        // not use up the attack for the other.
        Assert.Equal([3f, 6f], m_Hits.Select(hit => hit.Amount));
        Assert.Equal([3f, 6f], friends);
    }

    [Fact]
    public void ABlockedBlowIsSpent()
    {
        int blocked = 0;
        // The filter sees a hit before it is dealt. Setting the amount to 0 blocks the blow, and
        // the count shows how often the enemy tried.
        Hero.Health.PreDamageFilter = hit =>
        {
            blocked++;
            return hit with { Amount = 0f };
        };
        // Without contact damage only the blow can reach the filter. The strike has a whole second
        // near the hero and still may hit just once.
        var enemy = Spawn(new EnemyDef { Id = "toad", Archetype = EnemyArchetype.Turret, MoveSpeed = 0f, ContactDamage = 0f, AttackDamage = 2f });
        StepSeconds(1);
        Hero.Teleport(new(0.5f, 0f));
        enemy.BeginStrike(1f, 0f);
        StepSeconds(1);

        Assert.Equal(1, blocked);
    }

    [Fact]
    public void ItAimsAheadOfARunningHeroAndMoreSoInHarderActs()
    {
        Hero.Velocity = new(0f, 4f);
        var exact = Spawn(new EnemyDef { Id = "exact", Extra = { ["aim_lead"] = 0f } });
        var clever = Spawn(new EnemyDef { Id = "clever" });
        // The act is raised between the spawns: clever keeps the lead it got before, and only
        // cruel is spawned under act 8.
        Run(new RunState { Act = 8 });
        var cruel = Spawn(new EnemyDef { Id = "cruel" });
        Step();

        Assert.Equal(0.3f, exact.AimAtPlayer().Y, 0.001f);
        // The aim is 0.3 above the hero's position, plus the hero's speed times half the time a
        // shot at speed 6 would need. At a distance of 5 that is 0.3 + 4 * 0.5 * 5 / 6, about
        // 1.97.
        Assert.Equal(0.3f + 4f * 0.5f * Vector2.Distance(clever.Center, new(5f, 0.3f)) / 6f, clever.AimAtPlayer().Y, 0.02f);
        Assert.True(cruel.AimAtPlayer().Y > clever.AimAtPlayer().Y);
    }

    [Fact]
    public void WithoutItsPatternItFiresAFanOfSingleBullets()
    {
        var shots = Fake.Register<IProjectileService>();
        var enemy = Spawn(new EnemyDef { Id = "lost", PatternId = "no_such", AttackDamage = 4f, Extra = { ["extra_bullets"] = 2f } }, new() { DamageMultiplier = 1.5f });
        Step();
        // An unknown pattern id does not stop the attack: FirePattern warns once, fires the fan
        // itself and returns a short fixed time.
        Assert.Equal(0.15f, enemy.FirePattern());

        var fired = shots.CallsOf("Fire").Select(call => (ProjectileSpec)call[0]!).ToList();
        var aim = Hero.Position + new Vector2(0f, 0.3f) - enemy.Center;
        // Two extra bullets make three, 14 degrees apart, with the middle one on the aim. The
        // damage of 6 is the attack of 4 times the multiplier of 1.5.
        Assert.Equal([-14f, 0f, 14f], fired.Select(shot => MathF.Round(Maths.DeltaAngle(aim.Angle, shot.Direction.Angle), 2)));
        Assert.All(fired, shot => Assert.Equal((7f, 6f, true), (shot.Speed, shot.Damage.Amount, shot.Deflectable)));
        Assert.Contains("unknown pattern 'no_such'", Assert.Single(Warnings, text => text.Contains("[Enemies]")));
    }

    [Fact]
    public void ItsPatternPlaysWithoutASecondTelegraph()
    {
        var patterns = Fake.Register<IPatternService>().Answers("Run", 1).Answers("Duration", 0.7f);
        // Needs a pattern with a telegraph of its own, or the zero expected below would prove
        // nothing.
        var def = ContentDB.Enemies.All.First(def => ContentDB.Patterns.Has(def.PatternId) && ContentDB.Patterns[def.PatternId].Telegraph > 0f);
        var enemy = Spawn(def);
        enemy.LockAim(new(1f, 2f));
        Assert.Equal(0.7f, enemy.FirePattern(lockAim: true));

        var call = patterns.CallsOf("Run").Single();
        // The pattern service gets the pattern with its telegraph set to 0 and its count
        // unchanged, and the aim is the locked point instead of the hero.
        Assert.Equal(0f, ((BulletPatternDef)call[0]!).Telegraph);
        Assert.Equal(ContentDB.Patterns[def.PatternId!].Count, ((BulletPatternDef)call[0]!).Count);
        Assert.Equal(new Vector2(1f, 2f), ((PatternContext)call[1]!).AimAt!());
        // When Run answers 0, FirePattern returns 0 as well, although Duration would still answer
        // 0.7.
        patterns.Answers("Run", 0);
        Assert.Equal(0f, enemy.FirePattern());
    }

    [Fact]
    public void AWeakenedEnemysBlowsAndShotsAreWeakToo()
    {
        // Has to be registered before the spawn, as the enemy's Status is used below.
        GameServices.Register<ICombatComponents>(new CombatSystems.CombatComponents());
        var patterns = Fake.Register<IPatternService>().Answers("Run", 1);
        var enemy = Spawn("grave_skull", new() { DamageMultiplier = 3f });
        enemy.FirePattern();
        enemy.Status!.ApplyStatus(StatusType.Weaken, 0.5f, 4f);
        enemy.FirePattern();

        float attack = enemy.Def.AttackDamage;
        // Weaken with 0.5 halves the damage when the shot is fired: 3 times the attack before, 1.5
        // times after. Blows made by MakeDamage follow the same rule.
        Assert.Equal([3f * attack, 1.5f * attack], patterns.CallsOf("Run").Select(call => ((PatternContext)call[1]!).BaseDamage));
        Assert.Equal(1.5f * attack, enemy.MakeDamage(attack, Vector2.Right, 0f, DamageFlags.Melee).Amount);
    }

    [Fact]
    public void ItsBlowsAndShotsMayPoisonOrBurnAsItsRowSays()
    {
        var patterns = Fake.Register<IPatternService>();
        var def = ContentDB.Enemies.All.First(static def => def.StatusChance > 0f && ContentDB.Patterns.Has(def.PatternId));
        var enemy = Spawn(def);
        enemy.FirePattern();

        var shot = (PatternContext)patterns.CallsOf("Run").Single()[1]!;
        var blow = enemy.MakeDamage(5f, Vector2.Right, 0f, DamageFlags.Melee);
        Assert.Equal((def.Status, def.StatusChance), (shot.Status, shot.StatusChance));
        Assert.Equal((def.Status, def.StatusChance), (blow.Status, blow.StatusChance));
    }

    [Fact]
    public void ItsHalvesInheritItsScalingAndBurstOutOfIt()
    {
        var parent = Spawn(new EnemyDef { Id = "jelly", Health = 10f }, new() { HealthMultiplier = 2f, DamageMultiplier = 3f, CountsForRoom = true });
        StepSeconds(0.3);
        parent.SpawnSplits(parent.Def, 3, 0.5f, 0.4f, 1, dropsLoot: false);
        Assert.Equal(4, Service.AliveCountingForRoom);
        // The parent was spawned first and is still alive, so it heads the list and is skipped. It
        // is also the fourth of those who count for the room.
        var halves = Service.AliveControllers.Skip(1).ToList();
        // Health is 10 * 2 * 0.4 = 8, from the parent's scaled health and the share given to
        // SpawnSplits. The damage multiplier of 3 is passed on unchanged.
        Assert.All(halves, half => Assert.Equal((8f, 3f, 0.5f, 1), (half.Health.Max, half.DamageMul, half.ScaleMul, half.Variant.Generation)));
        StepSeconds(0.2);
        Assert.All(halves, half => Assert.InRange(Vector2.Distance(half.Pos, parent.Pos), 0.4f, 2f));
        Assert.All(halves, half => Assert.True(half.Senses.Aggro));
    }

    [Fact]
    public void ItsHalvesDoNotHurtAtOnceWhoeverHasCutItInTwo()
    {
        var parent = Spawn(new EnemyDef { Id = "jelly", ContactDamage = 3f });
        // With the parent's own touch switched off, any hit on the hero standing next to it could
        // only come from the halves.
        parent.ContactEnabled = false;
        Hero.Teleport(new(0.5f, 0f));
        StepSeconds(0.3);

        parent.SpawnSplits(parent.Def, 6, 1f, 1f, 1, dropsLoot: false);
        StepSeconds(0.5);

        Assert.Empty(m_Hits);
    }
}
