/*
 * Checks how much health a boss gets and how the hero's measured damage per second feeds into it.
 * The constructor installs the static meter before any blow falls on the one shared target. Tests
 * then strike it over simulated time and read the meter, or ask for scaled health and fight
 * lengths directly.
 */
using Veyldrift.Bosses;
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Tests;

public sealed class BossHealthTests : BossTest
{
    private readonly Health m_Target;

    public BossHealthTests()
    {
        BossDpsMeter.Install();
        m_Target = new SceneObject("Target").Add<Health>();
        // So much health that no blow here can kill the target and end the measuring.
        m_Target.Setup(Team.Enemy, 1e9f);
    }

    [Fact]
    public void AMiniBossWithoutHealthOfItsOwnHasLessOfIt()
    {
        Assert.Equal(540f * 1.68f, BossBuilder.ScaledHealth(new BossDef { Id = "mini", IsMiniBoss = true }), 0.1f);
        Assert.Equal(1200f * 1.68f, BossBuilder.ScaledHealth(new BossDef { Id = "lord" }), 0.1f);

        FakeHero.SpawnFriend();
        Assert.Equal(1.7f * 1200f * 1.68f, BossBuilder.ScaledHealth(new BossDef { Id = "lord" }), 0.1f);

        Fake.Register<IRunService>().Answers("EnemyHealthMultiplier", 2f);
        Assert.Equal(2f * 1.7f * 1200f * 1.68f, BossBuilder.ScaledHealth(new BossDef { Id = "lord" }), 0.1f);
    }

    /// <summary>One blow into a crowd hits many, but no single target harder than its largest hit.</summary>
    [Fact]
    public void OnlyTheLargestHitOfAFrameCounts()
    {
        // Each round takes 30 + 31 = 61 steps, just over a second at 60 steps a second.
        for (int second = 0; second < 10; second++)
        {
            m_Target.TakeDamage(HitOf(10f));
            m_Target.TakeDamage(HitOf(60f));
            m_Target.TakeDamage(HitOf(25f));
            Step(30);
            m_Target.TakeDamage(HitOf(40f));
            Step(31);
        }

        // 60 from the first frame plus 40 from the later one; adding up all hits would give 135.
        Assert.Equal(100f, BossDpsMeter.SingleTargetDps);
        Assert.Equal(100f, HeroPace.Dps);
    }

    /// <summary>
    /// At 100 damage a second, 1500 health lasts 15 s, and 1.467 stretches that to 22 s. 3000
    /// health already lasts 30 s, so nothing is added; 500 would need 4.4 and is held at 1.8.
    /// </summary>
    [Theory]
    [InlineData(1500f, 1.467f)]
    [InlineData(3000f, 1f)]
    [InlineData(500f,  1.8f)]
    public void AStrongHeroMeetsTougherBosses(float health, float factor)
    {
        Strike(seconds: 7, damage: 100f);

        Assert.Equal(factor, BossDpsMeter.HealthFactor(new BossDef { Id = "lord" }, health, act: 1), 0.001f);
    }

    [Fact]
    public void AFewSecondsSayNothingAndANewRunForgetsAll()
    {
        Strike(seconds: 5, damage: 100f);
        Assert.Equal(0f, BossDpsMeter.SingleTargetDps);

        Strike(seconds: 5, damage: 100f);
        Assert.Equal(100f, BossDpsMeter.SingleTargetDps);

        EventBus.Publish(new RunStartedEvent());
        Assert.Equal(0f, BossDpsMeter.SingleTargetDps);
    }

    /// <summary>
    /// 16.9 is 1.3 times 13, and 40.56 is 1.69 times 24.
    /// </summary>
    [Theory]
    [InlineData("veyl_reaper",      1, 75f)]
    [InlineData("osric",            2, 24f)]
    [InlineData("bone_warden",      7, 13f)]
    [InlineData("unblinking",       5, 16.9f)]
    [InlineData("rift_mirrorborn",  1, 13f)]
    [InlineData("hoard_wyrm",       5, 40.56f)]
    public void HowLongAFightShouldLast(string id, int act, float seconds) =>
        Assert.Equal(seconds, BossDpsMeter.MinimumSeconds(ContentDB.Bosses[id], act), 0.001f);

    /// <summary>
    /// One blow a second, each in a frame of its own, so the meter should read the damage itself.
    /// </summary>
    private void Strike(int seconds, float damage)
    {
        for (; seconds > 0; seconds--)
        {
            m_Target.TakeDamage(HitOf(damage));
            Step(61);
        }
    }
}
