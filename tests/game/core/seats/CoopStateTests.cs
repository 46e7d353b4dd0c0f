/*
 * Covers two answers of CoopState: how much stronger fights get with a companion, and which living
 * hero is nearest to a point. The constructor puts the host at x = -1 and the companion at x = 1,
 * so a test can choose the nearer one by x alone.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class CoopStateTests : GameTest
{
    private readonly FakeHero m_Host;
    private readonly FakeHero m_Companion;

    public CoopStateTests()
    {
        m_Host = FakeHero.SpawnHost(new(-1f, 0f));
        m_Companion = FakeHero.SpawnCompanion(new(1f, 0f));
    }

    private static (int, float, float, float) Party =>
        (CoopState.PartySize, CoopState.EnemyHealthFactor, CoopState.BossHealthFactor, CoopState.WaveCountFactor);

    [Fact]
    public void ACompanionMakesFightsHarderUntilItIsGone()
    {
        // Death alone doesn't shrink the party; the factors fall back to 1 when the hero's object
        // is destroyed.
        m_Companion.Health.Kill();
        Assert.Equal((2, 1.6f, 1.7f, 1.2f), Party);

        m_Companion.SceneObject.Destroy();
        Assert.Equal((1, 1f, 1f, 1f), Party);
    }

    /// <summary>
    /// At x = 0 both are equally far and the host wins; at 0.1 the companion is nearer, 0.9 against
    /// 1.1 along x.
    /// </summary>
    [Theory]
    [InlineData(true, true, 0f, "Host")]
    [InlineData(true, true, 0.1f, "Companion")]
    [InlineData(true, false, 1f, "Host")]
    [InlineData(false, true, -1f, "Companion")]
    [InlineData(false, false, 0f, null)]
    public void TheNearestLivingHeroIsFound(bool hostLives, bool companionLives, float x, string? expected)
    {
        if (!hostLives)
            m_Host.Health.Kill();
        if (!companionLives)
            m_Companion.Health.Kill();

        var nearest = CoopState.NearestAlive(new(x, 3f));

        Assert.Equal(expected, nearest.Exists() ? nearest.SceneObject.Name : null);
    }

    [Fact]
    public void AHeroThatFailsToAnswerCountsAsDead()
    {
        var broken = Fake.Of<IPlayer>();
        ((Fake)broken).Fails(nameof(IPlayer.IsAlive));
        CoopState.Companion = broken;

        Assert.All([0f, 9f], x => Assert.Same(m_Host, CoopState.NearestAlive(new(x, 0f))));
        // Two lookups hit the failing hero, but it is logged once.
        Assert.Single(Warnings);
    }
}
