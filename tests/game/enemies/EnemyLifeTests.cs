/*
 * Checks what an enemy is given when it is spawned (health, damage, speed, guard) and that a body
 * taken from the pool again starts out like a new one. The two larger tests rest on StateOf, which
 * writes an enemy's fields, visible sprites and health into a list of strings, so that two enemies
 * can be compared by the difference of their lists. Both seed SharedRandom with the same number
 * right before a spawn, since different rolls would otherwise show up as differences between the
 * lists.
 */
using System.Reflection;
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;

namespace Veyldrift.Tests;

public sealed class EnemyLifeTests : EnemyTest
{
    /// <summary>They are written anew whenever they begin to count.</summary>
    private static readonly string[] s_Dormant =
    [
        "Generation", "BrokenOff", "m_RawDamage", "m_Fade", "m_FaceDir", "m_Strike",
    ];

    /// <summary>
    /// The content is loaded here because xUnit reads theory data before it constructs the test
    /// class, so nothing from the base constructor has run yet. DistinctBy keeps the first row of
    /// an archetype.
    /// </summary>
    public static TheoryData<string> OneOfEachArchetype
    {
        get
        {
            ContentDB.EnsureInitialized();
            return [.. ContentDB.Enemies.All.DistinctBy(def => def.Archetype).Select(def => def.Id)];
        }
    }

    [Fact]
    public void HealthGrowsWithRunPartyRiftGloomAndRank()
    {
        var plain = new EnemyDef { Id = "plain", Health = 20f };
        var rift = new EnemyDef { Id = "rift", Health = 20f, RiftScaled = true };
        var shielded = new EnemySpawnOptions { Elite = true, Affix = EliteAffix.Shielded };
        var run = new RunState { Act = 5, Config = { GloomTier = 4 } };
        float HealthOf(EnemyDef def, EnemySpawnOptions options = default) => Spawn(def, options).Health.Max;

        // No run is registered yet, so the row's own 20 stands. Below it, 0.5 is raised to 1, the
        // least health a body may have.
        Assert.Equal(20f, HealthOf(plain));
        Assert.Equal(1f, HealthOf(new EnemyDef { Id = "weak", Health = 0.5f }));
        Run(run);
        // The shielded elite has 3.75 times the row's health, 20 × 3.75 = 75, and a shield of 45%
        // of that maximum, 0.45 × 75 = 33.75.
        Assert.Equal(75f, HealthOf(plain, shielded));
        Assert.Equal(33.75f, Spawn(plain, shielded).Health.Shield);

        Run(run, health: 1.5f, damage: 2f);
        Assert.Equal(20f * 1.5f * RiftTuning.BandHpOf(5), HealthOf(rift), 0.001f);
        // A multiplier in the options takes the place of the run's 1.5 and of the rift's band for
        // health, so 20 × 2 = 40. Damage is still scaled by both, as the next line shows.
        Assert.Equal(40f, HealthOf(rift, new() { HealthMultiplier = 2f }));
        Assert.Equal(2f * RiftTuning.BandDamageOf(5), Spawn(rift, new() { HealthMultiplier = 2f }).DamageMul);
        FakeHero.SpawnFriend();
        // A second hero brings a factor of 1.6, so 20 × 1.5 × 1.6 = 48. Act 5 and gloom tier 4 add
        // nothing to the health of a plain enemy that is neither elite nor scaled by the rift.
        Assert.Equal(20f * 1.5f * 1.6f, HealthOf(plain), 0.001f);
        Assert.Equal(2f, Spawn(plain).DamageMul);
    }

    [Theory]
    [InlineData(2, 2f)]
    [InlineData(3, 2.3f)]
    public void FromTheThirdTierOfGloomOnEnemiesAreFaster(int gloom, float speed)
    {
        Run(new RunState { Config = { GloomTier = gloom } });
        // From tier 3 on the speed is multiplied by 1.15, 2 × 1.15 = 2.3, while tier 2 leaves it
        // at 2.
        Assert.Equal(speed, Spawn(new EnemyDef { Id = "hurried", Archetype = EnemyArchetype.Turret, MoveSpeed = 2f }).Motor.MoveSpeed, 0.001f);
    }

    [Fact]
    public void HeavyAndEliteEnemiesHaveAGuard()
    {
        GuardKind KindOf(EnemyTier tier, bool elite) => Spawn(new EnemyDef { Id = "x", Tier = tier }, new() { Elite = elite }).Guard.Kind;

        Assert.Equal(GuardKind.None, KindOf(EnemyTier.Regular, elite: false));
        Assert.Equal(GuardKind.Heavy, KindOf(EnemyTier.Heavy, elite: false));
        Assert.Equal(GuardKind.Elite, KindOf(EnemyTier.Heavy, elite: true));
        // Elite goes before Heavy in the choice of guard, but a mini-boss gets none even when the
        // options ask for an elite.
        Assert.Equal(GuardKind.None, KindOf(EnemyTier.MiniBoss, elite: true));
    }

    /// <summary>Fights and dies as an elite in every way it can, and is then compared value by value with a body that never lived.</summary>
    [Theory]
    [MemberData(nameof(OneOfEachArchetype))]
    public void ABodyFromThePoolKeepsNothingOfItsFormerLife(string id)
    {
        Dungeon(Room(default, 20), Room(default, 20));
        var used = Spawn(id, new() { Elite = true, PlaySpawnFx = true, DropsLoot = true });
        StepSeconds(2);
        // The hit is measured by health and shield together, so that archetypes with very
        // different health are hurt in like proportion. The knockback leaves traces in the motor
        // as well.
        used.Health.TakeDamage(HitOf(0.7f * (used.Health.Max + used.Health.Shield)) with { Knockback = 9f, Direction = Vector2.Up });
        used.SetTint(Color.Black);
        StepSeconds(3);
        used.SetHidden(true);
        used.Motor.SetFreezePosition(true);
        Service.KillAll(silent: false);
        // The wait has to outlast both the death and the time for which a dead body is held back
        // from reuse; otherwise the loop below would not get it again.
        StepSeconds(9);
        Assert.True(used.IsReleased);

        // A second service has a pool of its own, so its first body cannot be the used one.
        var other = new SceneObject("Other").Add<EnemyService>();
        var fresh = SpawnBy(other);
        EnemyController again;
        // Spawns until the used body comes round. The cap of 50 ends the loop if it does not, and
        // the test then fails at Assert.Same instead of hanging.
        do
            again = SpawnBy(Service);
        while (again != used && Service.AliveControllers.Count < 50);

        Assert.Same(used, again);
        // Except is a one-way set difference: it lists what the reused body has and the fresh one
        // lacks, so a leftover shows up in the failure message by its field name.
        Assert.Equal([], StateOf(again).Except(StateOf(fresh)));
        StepSeconds(1);
        Assert.True(again.IsLiving);

        EnemyController SpawnBy(EnemyService service)
        {
            SharedRandom.Seed(3);
            return service.SpawnInternal(Def(id), new(1f, 1f), default, SpawnVariant.Default)!;
        }
    }

    /// <summary>Each is halved in turn, which an enemy that never asks for it would not notice.</summary>
    [Fact]
    public void EveryHabitOfARowIsOneThatItsEnemyKnows()
    {
        foreach (var def in ContentDB.Enemies.All)
        {
            // ToList copies the habits, because the loop writes to the same table it would
            // otherwise be enumerating.
            foreach (var (habit, value) in def.Extra.ToList())
            {
                var usual = StateOfNew(def);
                def.Extra[habit] = value / 2f;
                var changed = StateOfNew(def);
                // The row is shared content, so its value is put back before the assertion, which
                // may throw. A habit of 0 would fail here, since half of it is 0 again.
                def.Extra[habit] = value;
                Assert.True(changed.Except(usual).Any(), $"{def.Id} does not know the habit '{habit}'.");
            }
        }

        List<string> StateOfNew(EnemyDef def)
        {
            SharedRandom.Seed(3);
            return StateOf(Service.SpawnInternal(def, new(1f, 1f), default, SpawnVariant.Default)!);
        }
    }

    /// <summary>
    /// Fields of reference types are left out, as they differ between two bodies by nature. What
    /// matters of the sprites and the health is added by hand.
    /// </summary>
    private static List<string> StateOf(EnemyController enemy)
    {
        var state = new List<string>();
        Note(enemy, typeof(EnemyController));
        Note(enemy.Motor, typeof(EnemyMotor));
        // Reflection does not return the private fields of base classes, so the brain's types are
        // walked one by one up to object.
        for (var type = enemy.Brain.GetType(); type != typeof(object); type = type!.BaseType)
            Note(enemy.Brain, type!);
        for (var parts = new Stack<SceneObject>([enemy.SceneObject]); parts.TryPop(out var part);)
        {
            var renderer = part.Get<SpriteRenderer>();
            // A sprite left on a disabled renderer cannot be seen and does not count as a
            // difference.
            if (renderer.Exists() && renderer.IsActiveAndEnabled)
            {
                state.Add($"{part.Name} at {part.Transform.Position}, {part.Transform.Scale}, layer {part.Layer}");
                state.Add($"{part.Name} shows {renderer.Sprite} {renderer.Color} {renderer.FlipX} {renderer.Material} {renderer.HasBlock}");
            }

            foreach (var child in part.Children)
                parts.Push(child);
        }

        state.Add($"{enemy.Health.Current} {enemy.Health.Shield} {enemy.Health.IsElite} {enemy.Health.IsInvulnerable} {enemy.Health.VulnerabilityMultiplier}");
        return state;

        void Note(object owner, Type type)
        {
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                // Names are matched by a part, so "Generation" also covers the backing field of an
                // auto-property. A Countdown is noted by the time it has left.
                if (field.FieldType.IsValueType && !s_Dormant.Any(field.Name.Contains))
                    state.Add($"{field.Name} {(field.GetValue(owner) is Countdown time ? time.Left : field.GetValue(owner))}");
            }
        }
    }
}
