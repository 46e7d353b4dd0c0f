/*
 * Presses the skill button and checks when a cast happens and what it costs. The skill registry is
 * a fake that accepts casts unless a test says otherwise, and its recorded calls are what Casts
 * counts. Cooldown, energy and events are read from the real hero.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class SkillTests : HeroTest
{
    private static readonly PlayerIntent s_Cast = new() { SkillPressed = true };

    private readonly Fake m_Skills;

    public SkillTests() => m_Skills = Fake.Register<ISkillRegistry>().Answers("Has", true).Answers("Cast", true);

    private SkillDef Skill => Hero.Skill.Equipped!;

    private int Casts => m_Skills.CallsOf("Cast").Count();

    [Fact]
    public void ACastCostsEnergyAndTimeAndIsAnnounced()
    {
        Fake.Register<IProgressionService>().Answers("SkillRank", 3);
        Hero = Spawn(new RunState(), "witch");
        SkillDef? heard = null;
        EventBus.Subscribe<SkillUsedEvent>(use => heard = use.Skill);
        Hero.Stats.SetMods("test", StatMod.Flat(StatType.CooldownReduction, 0.2f), StatMod.Flat(StatType.EnergyCostReduction, 0.25f));
        Press(s_Cast);

        Assert.Equal("witch", Skill.ClassId);
        Assert.Same(Skill, heard);
        // Rank 3 is two ranks above the first, hence twice CooldownPerRank; a reduction of 0.2
        // leaves 0.8 of the result.
        Assert.Equal(0.8f * (1f - 2f * Skill.CooldownPerRank) * Skill.Cooldown, Hero.Skill.CooldownRemaining, 0.02f);
        Assert.Equal(Hero.MaxEnergy - 0.75f * Skill.EnergyCost, Hero.Energy, 0.5f);
    }

    /// <summary>
    /// A press 0.1 seconds early is kept and cast once the skill is ready; one 0.2 seconds early is
    /// lost.
    /// </summary>
    [Theory]
    [InlineData(0.1, 2)]
    [InlineData(0.2, 1)]
    public void APressShortlyBeforeTheSkillIsReadyCastsIt(double early, int casts)
    {
        Press(s_Cast);
        StepSeconds(Skill.Cooldown - early);
        Press(s_Cast);
        Assert.Equal(1, Casts);

        // Fills the energy up, so that a missing second cast is due to the timing.
        Hero.AddEnergy(999f);
        StepSeconds(0.25);
        Assert.Equal(casts, Casts);
    }

    [Fact]
    public void InTheTownAPressOnlySaysThatNothingIsCastThere()
    {
        var fx = Fake.Register<IFxService>();
        // A hero without a run is in town. The popup's text is the second argument of the recorded
        // call.
        Hero = Spawn(run: null);
        Press(s_Cast);

        Assert.Equal(0, Casts);
        Assert.Equal("Not in town", Assert.Single(fx.CallsOf("TextPopup"))[1]);
    }

    [Fact]
    public void ARefusedCastIsFree()
    {
        // The cast is asked for but refused, so neither cooldown nor energy may be charged.
        m_Skills.Answers("Cast", false);
        Press(s_Cast);

        Assert.True(Hero.Skill.Ready);
        Assert.Equal(Hero.MaxEnergy, Hero.Energy);
    }
}
