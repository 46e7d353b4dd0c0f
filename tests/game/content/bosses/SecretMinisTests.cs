/*
 * Covers the secret mini-bosses: how a template is scaled to an act, which one a floor picks, when
 * its name is shown and how its hunt dims the hero's light. Build, PickFor, IsHidden and the light
 * methods come from SecretMinis through the static using. The expected numbers are literals, so
 * retuning a template or an act means updating the rows here.
 */
using Veyldrift.Bosses;
using Veyldrift.Data;
using Veyldrift.Save;
using Veyldrift.Stats;
using static Veyldrift.Data.SecretMinis;

namespace Veyldrift.Tests;

public sealed class SecretMinisTests : ContentTest
{
    [Theory]
    //          id             act health gold     xp   phases first hit drop
    [InlineData("old_gullet",  2,  816,   60, 110, 150, 2,     14.1f,    Rarity.Rare)]
    [InlineData("old_gullet",  3,  954,   66, 121, 165, 2,     15.0f,    Rarity.Rare)]
    [InlineData("old_gullet",  4,  1065,  72, 132, 180, 3,     16.0f,    Rarity.Rare)]
    [InlineData("tithe_taker", 5,  1333,  78, 143, 195, 3,     18.0f,    Rarity.Epic)]
    [InlineData("old_gullet",  9,  1507, 102, 187, 240, 3,     18.9f,    Rarity.Epic)]
    public void ACopyIsScaledToTheAct(
        string id, int act, float health, int minGold, int maxGold, int xp, int phases, float hit, Rarity drop)
    {
        var template = Template(id)!;
        var boss = Build(template, act);

        Assert.Equal((health, (minGold, maxGold), xp, drop), (boss.Health, boss.Gold, boss.Xp, boss.GuaranteedDrop));
        // The phase count depends on the act too: old_gullet has two phases in act 3 and three
        // from act 4.
        Assert.Equal((phases, hit), (boss.Phases.Count, boss.Phases[0].Attacks[0].Damage));
        Assert.Equal(template.Phases[1].Attacks[0], boss.Phases[1].Attacks[0]);
        // Phase 1 can be read at any act, because the content check lets only phases from index 2
        // be gated by act.
        Assert.Equal(template.Phases[1].AttackInterval * Pace[Ix(act)], boss.Phases[1].AttackInterval);
    }

    [Theory]
    [InlineData(1, "",                        "")]
    [InlineData(2, "",                        "old_gullet unblinking")]
    [InlineData(7, "mother_hush",             "tithe_taker")]
    [InlineData(8, "mother_hush tithe_taker", "mother_hush tithe_taker")]
    public void AFloorPrefersAHunterThatTheRunHasNotMet(int act, string met, string picked)
    {
        // Thirty seeds let each possible pick turn up. In act 7 a met mother_hush leaves only
        // tithe_taker; in act 8, with both met, both are open again.
        var picks = Enumerable.Range(0, 30).Select(seed => PickFor(act, met.Split(' '), new Rng(seed)));

        Assert.Equal(picked, string.Join(' ', picks.Distinct().Order()));
    }

    [Fact]
    public void ItsNameIsHiddenUntilItHasBeenSlain()
    {
        Assert.True(IsHidden(Template("stillborn")));
        string unknown = BossText.Name(Template("stillborn"));
        Assert.False(Profile.IsLoaded || IsHidden(ContentDB.Bosses["osric"]) || Template("osric") is not null);

        // The kill counter under "boss." and the id is what reveals the name.
        Profile.Data.AddCounter("boss.stillborn", 1);

        Assert.False(IsHidden(Template("stillborn")));
        Assert.NotEqual(unknown, BossText.Name(Template("stillborn")));
    }

    [Theory]
    [InlineData(0f, -0.63f)]
    [InlineData(-0.25f, -0.25f)]
    public void TheHuntDimsALightOnceAndOnlyIfItIsNotDimAlready(float before, float hunted)
    {
        var stats = new StatSheet();
        stats.AddMods("curse", StatMod.Flat(StatType.LightRadius, before));

        // Gloom is applied twice with hush between, yet the total stays at -0.63, so the sources
        // do not add up. A hero already at -0.25 is dimmed no further.
        ApplyHeroLight(stats, GloomSource, GloomLight);
        ApplyHeroLight(stats, HushSource, HushLight);
        ApplyHeroLight(stats, GloomSource, GloomLight);
        Assert.Equal(hunted, stats.Get(StatType.LightRadius), 1e-5f);

        ReleaseHeroLight(stats);
        // Only the hunt's own share is taken away; the light from the "curse" source stays.
        Assert.Equal(before, stats.Get(StatType.LightRadius));
    }
}
