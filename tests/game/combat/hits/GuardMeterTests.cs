/*
 * Checks the meter that fills as a foe is hit, breaks when full, rests and then fills again. It is
 * a plain object with no scene: tests feed it with AddHit, pass time with Tick and read its value
 * and phase. AddHit tells when the guard has become full, but the break begins only when
 * BeginBreak is called.
 */
using Veyldrift.Combat;

namespace Veyldrift.Tests;

public sealed class GuardMeterTests
{
    private readonly GuardMeter m_Guard = new();

    public GuardMeterTests() => m_Guard.Configure(GuardKind.Heavy, maxHealth: 1000f);

    /// <summary>
    /// A tick of damage over time gives just 3 of 10 points, even as a melee crit. Hazards and
    /// neutral sources give none.
    /// </summary>
    [Theory]
    [InlineData(Team.Player, DamageFlags.None, false, StatusType.None, 10f)]
    [InlineData(Team.Player, DamageFlags.Melee | DamageFlags.Skill, true, StatusType.None, 20.25f)]
    [InlineData(Team.Player, DamageFlags.Melee | DamageFlags.Explosion, false, StatusType.Burn, 16.5f)]
    [InlineData(Team.Player, DamageFlags.Melee | DamageFlags.DamageOverTime, true, StatusType.None, 3f)]
    [InlineData(Team.Player, DamageFlags.Hazard, false, StatusType.None, 0f)]
    [InlineData(Team.Neutral, DamageFlags.Melee, false, StatusType.None, 0f)]
    public void SomeHitsShakeAGuardHarder(Team source, DamageFlags flags, bool isCrit, StatusType status, float points)
    {
        var hit = new DamageInfo { SourceTeam = source, Flags = flags, IsCrit = isCrit, Status = status, StatusChance = 0.1f };

        m_Guard.AddHit(hit, amount: 10f);

        Assert.Equal(points, m_Guard.Value, 0.001f);
    }

    [Theory]
    [InlineData(GuardKind.Heavy, 3, 5f)]
    [InlineData(GuardKind.MiniBoss, 4, 6f)]
    public void AFullGuardBreaksRestsAndBuildsAnew(GuardKind kind, int hits, float rest)
    {
        m_Guard.Configure(kind, maxHealth: 1000f);
        // One huge hit cannot fill the guard, as each is capped. Only the hit that fills it
        // returns true; the one after it returns false.
        for (int hit = 1; hit <= hits + 1; hit++)
            Assert.Equal(hit == hits, m_Guard.AddHit(default, amount: 9999f));

        // A full guard does not drain while it waits for its break.
        m_Guard.Tick(60f);
        Assert.True(m_Guard.IsFull);

        m_Guard.BeginBreak();
        Assert.False(m_Guard.Tick(1.9f));
        // The break lasts about 2 s, and Tick returns true only on the call that ends it.
        Assert.True(m_Guard.Tick(0.2f));
        Assert.False(m_Guard.Tick(rest - 0.1f));
        // A hit during the rest is lost, so the value is 0 when building starts again.
        Assert.False(m_Guard.AddHit(default, amount: 50f));
        m_Guard.Tick(0.2f);
        Assert.Equal((GuardPhase.Building, 0f), (m_Guard.Phase, m_Guard.Value));
    }

    [Fact]
    public void AGuardRecoversFromTheBlowsOfLongAgo()
    {
        m_Guard.AddHit(default, amount: 60f);
        m_Guard.Tick(1.5f);
        Assert.Equal(60f, m_Guard.Value);

        m_Guard.AddHit(default, amount: 60f);
        m_Guard.Tick(1.5f);
        // 3 s after the first blow nothing has drained, because the second one started the wait
        // anew.
        Assert.Equal(120f, m_Guard.Value);

        m_Guard.Tick(0.25f);
        Assert.Equal(90f, m_Guard.Value);
        m_Guard.Tick(1f);
        // 30 points went in a quarter of a second, so a whole second would take more than the 90
        // left; the value stops at 0.
        Assert.Equal(0f, m_Guard.Value);
    }
}
