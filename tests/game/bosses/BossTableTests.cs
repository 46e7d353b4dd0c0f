/*
 * Checks the rules that turn a boss's data row into a fight: phases, flair, profile, attack
 * patterns, summoned helpers, damage and the camera's look at its death. Most tests call the
 * static builders and lookups directly, on real content or on small definitions made here. Only
 * the guardian test spawns a boss, since its damage scale is read from the controller.
 */
using Veyldrift.Bosses;
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Tests;

public sealed class BossTableTests : BossTest
{
    [Fact]
    public void PhasesAreSortedAndNeverBeginTogether()
    {
        // The thresholds come unsorted and with 0.5 twice. The second 0.5 is moved down to 0.3, so
        // that each phase has a stretch of health of its own; tier 7 does not yet add a phase.
        var phases = BossRuntimePhase.Build(Def(0.5f, 1f, 0.5f), gloomTier: 7);

        Assert.Equal([1f, 0.5f, 0.3f], phases.Select(phase => phase.Threshold));
    }

    [Fact]
    public void TheDeepestGloomAddsAPhase()
    {
        // Tier 8 is the first to add a phase, as tier 7 in the test above adds none. The extra one
        // is derived from the last: it begins at 0.45 of its threshold, attacks at 0.75 of its
        // interval and shares the very same attack list.
        var phases = BossRuntimePhase.Build(ContentDB.Bosses["osric"], gloomTier: 8);

        var (last, extra) = (phases[^2], phases[^1]);
        Assert.Equal(4, phases.Count);
        Assert.True(extra.IsExtra);
        Assert.Equal(0.45f * last.Threshold, extra.Threshold);
        Assert.Equal(0.75f * last.AttackInterval, extra.AttackInterval);
        Assert.Same(last.Attacks, extra.Attacks);
    }

    /// <summary>
    /// The definitions carry no phases, so the defaults step in: three for a boss, two for a mini
    /// boss, whether or not the id is known to the content.
    /// </summary>
    [Theory]
    [InlineData("osric",   false, 3)]
    [InlineData("nobody",  false, 3)]
    [InlineData("vesk",    true,  2)]
    [InlineData("nothing", true,  2)]
    public void ARowWithoutPhasesIsFoughtByItsKind(string id, bool isMini, int count)
    {
        var phases = BossRuntimePhase.Build(new BossDef { Id = id, IsMiniBoss = isMini }, gloomTier: 0);

        Assert.Equal(count, phases.Count);
        Assert.All(phases, phase => Assert.NotEmpty(phase.Attacks));
        // Line keys count from one, so the phase at index 1 has the key that ends in 2.
        Assert.Equal($"ui.bosses.line.{id}.2", phases[1].LineKey);
    }

    [Fact]
    public void EveryFlairBelongsToABossOfTheGame()
    {
        Assert.All(FlairRegistry.Bosses, id => Assert.True(ContentDB.Bosses.Has(id), id));

        // Looks from the other side: a flair class that nobody registered makes the counts differ.
        // Only direct subclasses of BossFlair are counted, so one that derives from another flair
        // would be missed here.
        var flairs = typeof(BossFlair).Assembly.GetTypes().Where(type => type.BaseType == typeof(BossFlair) && type != typeof(NeutralFlair));
        Assert.Equal(flairs.Count(), FlairRegistry.Bosses.Count());
    }

    [Theory]
    [InlineData("ll_star_eater", "frost",  Element.Ice,      true)]
    [InlineData("Osric",         "crypts", Element.Shadow,   false)]
    [InlineData("bog_king",      "mire",   Element.Physical, false)]
    public void ABossTakesAfterItsBiomeUnlessItHasARow(string id, string biome, Element element, bool floats)
    {
        var profile = BossProfile.For(id, biome);

        Assert.Equal(element, profile.Element);
        Assert.Equal(floats, profile.Floating);
    }

    [Fact]
    public void EveryPatternIsFoundOrReplacedByThatOfTheElement()
    {
        var profile = BossProfile.For("vharzul", "cinder");

        // Four ways to a pattern: from the content, from the boss patterns by name, by element
        // when the name is unknown, and the same generic one for null. The last check compares
        // references, so Generic must hand out one instance for equal profiles.
        Assert.Same(ContentDB.Patterns["boss_spiral"], BossPatterns.Resolve("boss_spiral", profile));
        Assert.Equal(12, BossPatterns.Resolve("boss_vesk_ring", profile).Count);
        Assert.Equal("boss_generic_Fire", BossPatterns.Resolve("no such pattern", profile).Id);
        Assert.Same(BossPatterns.Generic(profile), BossPatterns.Resolve(null, profile));
    }

    /// <summary>
    /// A wish replaces the favourites altogether. Without one the favourites come in a fixed order,
    /// which the comparison checks too.
    /// </summary>
    [Theory]
    [InlineData("osric",       "imp", "imp")]
    [InlineData("osric",       null,   "skeleton", "tiny_zombie")]
    [InlineData("rotfather",   null,   "tiny_slug", "slug")]
    public void ABossCallsWhomItIsToldOrItsFavourites(string bossId, string? wish, params string[] expected)
    {
        var boss = ContentDB.Bosses[bossId];

        var candidates = BossSummons.Candidates(boss, BossProfile.For(boss.Id, boss.BiomeId), wish);

        Assert.Equal(expected, candidates.Select(enemy => enemy.Id));
    }

    [Fact]
    public void EveryBossHasSomebodyToCall()
    {
        foreach (var boss in ContentDB.Bosses.All)
            Assert.NotEmpty(BossSummons.Candidates(boss, BossProfile.For(boss.Id, boss.BiomeId), null));
    }

    /// <summary>
    /// 4 counts as a multiple and becomes 4 * 7 = 28, while 5 is already taken as plain points.
    /// </summary>
    [Theory]
    [InlineData(4f, 28f)]
    [InlineData(5f, 5f)]
    [InlineData(0f, 0f)]
    public void SmallDamagesAreMultiples(float raw, float points) => Assert.Equal(points, BossTuning.BaseDamage(raw));

    [Theory]
    [InlineData("rift_mirrorborn", 1, 0.8f)]
    [InlineData("rift_mirrorborn", 8, 1.18f)]
    [InlineData("osric",           8, 1f)]
    public void AGuardianHitsAsHardAsTheActOfItsRiftAllows(string id, int act, float factor)
    {
        // The run must be in place before the boss is spawned, so that its act can shape the
        // damage scale.
        Fake.Register<IRunService>().Answers("InRun", true).Answers("HostRun", new RunState { Act = act });
        var boss = ContentDB.Bosses[id];

        Assert.Equal(factor * boss.DamageScale, Spawn(boss).DamageScale, 0.001f);
    }

    [Fact]
    public void TheCameraLooksAtADyingBossButKeepsTheHeroInView()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Size = 5f;

        var near = BossTuning.DeathFocusPoint(camera, new(2f, 0f), Vector2.Zero);
        var far = BossTuning.DeathFocusPoint(camera, new(20f, 0f), Vector2.Zero);

        Assert.Equal(new Vector2(2f, 0f), near);
        // The focus is held back to 0.8 of the half width of the view, less 1.5 units. At 16:9
        // that is 0.8 * 5 * 1.78 - 1.5, about 5.6, so a boss at 2 is looked at directly and one at
        // 20 is not.
        Assert.Equal(0.8f * 5f * camera.Aspect - 1.5f, far.X, 0.001f);
    }
}
