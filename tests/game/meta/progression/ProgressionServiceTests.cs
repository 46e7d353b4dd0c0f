/*
 * Tests experience, the buying of classes and the skill tree against a loaded profile and the real
 * content. The service is made after the profile is loaded and then registered, so other code can
 * reach it. Most tests bring the profile to a certain amount of money, experience or ranks, call
 * the service and compare the books afterwards. Two tests add a run with two heroes, to see levels
 * reach their stats at once.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;
using Veyldrift.Save;
using Veyldrift.Stats;

namespace Veyldrift.Game.Tests;

public sealed class ProgressionServiceTests : ContentTest
{
    private readonly ProgressionService m_Progression;

    public ProgressionServiceTests()
    {
        Profile.Load();
        m_Progression = new ProgressionService();
        GameServices.Register<IProgressionService>(m_Progression);
    }

    [Fact]
    public void ExperienceRaisesLevelsOneByOneUpToTheLast()
    {
        var levels = new List<int>();
        EventBus.Subscribe<LevelUpEvent>(up => levels.Add(up.NewLevel));

        // 3000 experience pays for five levels and leaves 592, so those five cost 2408 together.
        // Each level is announced by itself, even when one gift brings several.
        Assert.Equal(5, m_Progression.AddXp("knight", 3000));
        Assert.Equal([2, 3, 4, 5, 6], levels);
        Assert.Equal(592, m_Progression.Xp("knight"));

        m_Progression.AddXp("knight", 10_000_000);
        // At level 30 what is left over is dropped to 0 and not saved up. The 32 skill points are
        // three more than the 29 levels gained.
        Assert.Equal((30, 0L, 32), (m_Progression.Level("knight"), m_Progression.Xp("knight"), m_Progression.SkillPoints("knight")));
        // A negative amount raises no level.
        Assert.Equal(0, m_Progression.AddXp("knight", -5));
    }

    [Fact]
    public void InARunBothHeroesOfOneClassGrow()
    {
        Fake.Register<IRunService>().Answers(nameof(IRunService.InRun), true).Answers(nameof(IRunService.HostRun), new RunState());
        var (host, friend) = (FakeHero.SpawnHost(), FakeHero.SpawnFriend());
        // Both heroes share the class whose level rises. Only the host acts, yet the friend has to
        // get the same new stats.
        host.Class = friend.Class = ContentDB.Classes["knight"];
        using (Party.Act(host))
            m_Progression.AddXp("knight", 3000);

        Assert.Equal(host.Stats.Get(StatType.MaxHealth), friend.Stats.Get(StatType.MaxHealth));
        Assert.True(friend.Stats.HasSource("meta.levelup"));
    }

    [Fact]
    public void WhoeverRisesALevelWhileDownHasGrownWhenHelpedUp()
    {
        Fake.Register<IRunService>().Answers(nameof(IRunService.InRun), true).Answers(nameof(IRunService.HostRun), new RunState());
        var host = FakeHero.SpawnHost();
        FakeHero.SpawnFriend().ClassId = "ranger";
        host.Class = ContentDB.Classes["knight"];
        // The host is down before the experience comes. The growth must be written to their stats
        // anyway, as nothing later in the test would make up for it.
        host.Health.Kill();
        using (Party.Act(host))
            m_Progression.AddXp("knight", 3000);

        Assert.False(host.IsAlive);
        Assert.True(host.Stats.HasSource("meta.levelup"));
    }

    [Theory]
    [InlineData("ranger", false, "gold", 2000)]
    [InlineData("ranger", true, "gems", 150)]
    [InlineData("berserker", true, "gems", 600)]
    public void AClassIsBoughtOnceForItsPrice(string classId, bool useGems, string currency, int price)
    {
        // Adds the difference, which may be negative, so the balance is exactly one short of the
        // price whatever the profile began with.
        Profile.Add(currency, price - 1 - Profile.Get(currency), "test");
        Assert.False(m_Progression.TryUnlockClass(classId, useGems));
        Assert.Equal(price - 1, Profile.Get(currency));

        Profile.Add(currency, 1, "test");
        Assert.True(m_Progression.TryUnlockClass(classId, useGems));
        // A class that is already owned answers true again without charging, which is why the
        // balance is 0 and not below, and why true does not mean that something was paid.
        Assert.True(m_Progression.TryUnlockClass(classId, useGems));
        Assert.Equal(0, Profile.Get(currency));
    }

    [Fact]
    public void ASecretOpensItsClassAndALockedOneCannotBeChosen()
    {
        // Choosing a locked class does not throw; the former choice simply stays. Gems cannot open
        // this one either.
        m_Progression.SelectedClass = "plague";
        Assert.Equal("knight", m_Progression.SelectedClass);
        Assert.False(m_Progression.TryUnlockClass("plague", useGems: true));

        Profile.Data.SetFlag("secret.beaked_mask");
        EventBus.Publish(new SecretFoundEvent("beaked_mask"));
        m_Progression.SelectedClass = "plague";
        Assert.Equal("plague", m_Progression.SelectedClass);
    }

    [Fact]
    public void TheTreeKeepsItsBooksAndTheFirstRespecIsFree()
    {
        m_Progression.AddXp("knight", 200_000);
        int points = m_Progression.SkillPoints("knight");
        // Takes the first node that can be ranked until there is none. Each rank uses up points,
        // which is what ends the loop.
        while (m_Progression.NodesOf("knight").FirstOrDefault(node => m_Progression.CanRankNode("knight", node.Id, out _)) is { } open)
            Assert.True(m_Progression.RankNode("knight", open.Id));

        var ranked = Profile.Data.GetClass("knight").NodeRanks;
        // Points spent and points left must add up to what there was. A node whose cost is below 1
        // counts as costing 1.
        Assert.Equal(points, ranked.Sum(rank => rank.Value * Math.Max(1, ContentDB.Nodes[rank.Key].CostPerRank)) + m_Progression.SkillPoints("knight"));
        Assert.All(ranked, rank => Assert.InRange(rank.Value, 1, ContentDB.Nodes[rank.Key].MaxRank));

        Assert.True(m_Progression.Respec("knight"));
        Assert.Equal(points, m_Progression.SkillPoints("knight"));
        Assert.Equal(500, m_Progression.RespecCost("knight"));

        // One rank is bought so that there is something to lose. With 499 gold against a cost of
        // 500 the respec is refused and that rank remains.
        m_Progression.RankNode("knight", m_Progression.NodesOf("knight")[0].Id);
        Profile.Add("gold", 499 - Profile.Get("gold"), "test");
        Assert.False(m_Progression.Respec("knight"));
        // This is still the dictionary fetched before the first respec, so the check relies on the
        // service emptying it in place and not putting a new one there.
        Assert.Single(ranked);
    }

    [Fact]
    public void TheTreeOpensSkillsToChooseAndStrengthensThem()
    {
        // Without its node the skill cannot be chosen, and the knight keeps the shield bash.
        m_Progression.EquipSkill("knight", "knight_judgement");
        Assert.Equal("knight_shield_bash", m_Progression.EquippedSkill("knight")?.Id);

        Profile.Data.GetClass("knight").NodeRanks = new() { ["knight_b1_bash_up"] = 2, ["knight_b2_judgement"] = 1 };
        m_Progression.EquipSkill("knight", "knight_judgement");
        Assert.Equal("knight_judgement", m_Progression.EquippedSkill("knight")?.Id);
        // The bash is there from the start, so two ranks in its node make 3. Judgement is opened
        // by its node, so the first rank there makes 1.
        Assert.Equal((3, 1), (m_Progression.SkillRank("knight", "knight_shield_bash"), m_Progression.SkillRank("knight", "knight_judgement")));
    }

    [Fact]
    public void AKeystoneWantsTheNodeBeforeIt()
    {
        // So much experience makes sure that a lack of points is not why a node is refused.
        m_Progression.AddXp("knight", 10_000_000);
        var branch = m_Progression.NodesOf("knight").Take(8).ToList();
        Profile.Data.GetClass("knight").NodeRanks = branch.Take(6).ToDictionary(node => node.Id, node => node.MaxRank);

        // Six nodes are full, but the seventh is not ranked, so the eighth must wait. One rank in
        // the seventh then opens it.
        Assert.False(m_Progression.RankNode("knight", branch[7].Id));
        Assert.True(m_Progression.RankNode("knight", branch[6].Id));
        Assert.True(m_Progression.RankNode("knight", branch[7].Id));
    }
}
