/*
 * Runs bullet patterns through a PatternService and checks the shots they produce, read back
 * through Flying. Patterns without telegraph or volley interval go through the private Run, which
 * also requires that the pattern is over when the call returns, so those tests need no stepping.
 * The tests of timing and ownership call the service directly and move time on with Play. Context
 * aims at a point straight above the origin, so an aimed shot flies at 90 degrees.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Tests;

public sealed class PatternTests : ShotTest
{
    private readonly PatternService m_Patterns;

    public PatternTests() => m_Patterns = new SceneObject("[Patterns]").Add<PatternService>();

    /// <summary>
    /// Worked rows: Aimed lays 3 shots across 40 degrees, so 20 apart. Spread puts 5 shots 15
    /// apart, but 12 shots span 120 degrees, 120 / 11 = 10.9 apart. The second Radial volley is
    /// turned by 10, so 180 becomes 190, which reads as -170. Spiral turns by 12 even with a
    /// rotation of 0, and the second Ring volley by half a step, 45. The second Wave volley has its
    /// middle at 90 + 30, half the spread.
    /// </summary>
    [Theory]
    [InlineData(PatternKind.Aimed,  3, 0,   0,  1, "90 90 90")]
    [InlineData(PatternKind.Aimed,  3, 40,  0,  1, "70 90 110")]
    [InlineData(PatternKind.Spread, 5, 0,   0,  1, "60 75 90 105 120")]
    [InlineData(PatternKind.Spread, 12, 0,  0,  1, "30 41 52 63 74 85 95 106 117 128 139 150")]
    [InlineData(PatternKind.Radial, 4, 0,   10, 2, "-170 -90 -80 0 10 90 100 180")]
    [InlineData(PatternKind.Spiral, 2, 0,   0,  2, "-90 -78 90 102")]
    [InlineData(PatternKind.Wave,   3, 60,  90, 2, "82 90 98 112 120 128")]
    [InlineData(PatternKind.Ring,   4, 0,   0,  2, "-135 -90 -45 0 45 90 135 180")]
    [InlineData(PatternKind.Line,   3, 0,   0,  1, "90 90 90")]
    public void EveryKindLaysOutItsShots(PatternKind kind, int count, float spread, float turn, int volleys, string angles)
    {
        Run(new()
        {
            Kind = kind, Count = count, SpreadDeg = spread, RotationPerVolley = turn,
            Volleys = volleys, VolleyInterval = 0f, Telegraph = 0f,
        });

        Assert.Equal(angles, string.Join(' ', Flying.Select(shot => Maths.RoundToInt(shot.Direction.Angle)).Order()));
        // Three shots at 90 degrees pass the check above even if they lie on top of each other, so
        // each must also differ from the others in position, direction or speed.
        Assert.Equal(count * volleys, Flying.Select(shot => (shot.Position, shot.Direction, shot.Spec.Speed)).Distinct().Count());
    }

    [Theory]
    [InlineData(PatternKind.Burst, 0f, 5f, 0.9f, 1.1f)]
    [InlineData(PatternKind.RandomSpray, 60f, 30f, 0.7f, 1.15f)]
    public void ScatteredShotsStayInTheirBounds(PatternKind kind, float spread, float aside, float slowest, float fastest)
    {
        Run(new() { Kind = kind, Count = 200, SpreadDeg = spread, Speed = 10f, Telegraph = 0f });

        Assert.All(Flying, shot => Assert.InRange(shot.Direction.Angle, 90f - aside - 0.01f, 90f + aside + 0.01f));
        Assert.All(Flying, shot => Assert.InRange(shot.Spec.Speed, 10f * slowest, 10f * fastest));
        // Guards against a pattern that hardly scatters: of 200 shots at least one must pass 94
        // degrees for Burst and 114 for RandomSpray.
        Assert.True(Flying.Max(shot => shot.Direction.Angle) > 90f + 0.8f * aside);
    }

    [Fact]
    public void ARingLeavesOneWayOutForAllItsVolleys()
    {
        Run(new() { Kind = PatternKind.Ring, Count = 36, SpreadDeg = 60f, Volleys = 4, VolleyInterval = 0f, Telegraph = 0f });

        var angles = Flying.Select(shot => shot.Direction.Angle).Order().ToList();
        // The first angle plus 360 closes the circle, so a gap across the -180/180 seam is
        // measured too. Volleys with gaps at different places would fill each other's, and the
        // widest would drop below 60.
        Assert.InRange(angles.Zip([.. angles.Skip(1), angles[0] + 360f], (a, b) => b - a).Max(), 60f, 70f);
    }

    [Fact]
    public void VolleysFollowTheTelegraphAndEachOther()
    {
        // With these numbers the volleys are due at about 0.35, 0.5 and 0.65 seconds. The Play
        // calls add up to 0.3, 0.4, the reported Duration, and 0.1 beyond it; the pattern must
        // still run at the third point and be over at the last.
        var pattern = new BulletPatternDef { Telegraph = 0.35f, Volleys = 3, VolleyInterval = 0.15f, Speed = 0.1f };
        int handle = m_Patterns.Run(pattern, Context());

        Play(0.3f);
        Assert.Empty(Flying);
        Play(0.1f);
        Assert.Single(Flying);
        Play(m_Patterns.Duration(pattern) - 0.4f);
        Assert.True(m_Patterns.IsRunning(handle));
        Play(0.1f);
        Assert.Equal(3, Flying.Count);
        Assert.False(m_Patterns.IsRunning(handle));
    }

    [Fact]
    public void APatternEndsWithItsOwner()
    {
        var pattern = new BulletPatternDef { Telegraph = 0.1f };
        Health[] owners = [AddFoe(default), AddFoe(default), AddFoe(default), AddFoe(default), AddFoe(default), AddFoe(default)];
        var status = owners[5].SceneObject.Add<StatusController>();
        foreach (var owner in owners)
            m_Patterns.Run(pattern, Context() with { Owner = owner.SceneObject });

        // All of this happens inside the 0.1 second telegraph, before a shot is due. Five owners
        // drop out, each in another way: killed, destroyed, inactive, stopped and stunned. Only
        // owner 4 is left to fire, and Source proves whose shot it is.
        owners[0].Kill();
        owners[1].SceneObject.Destroy();
        owners[2].SceneObject.Active = false;
        m_Patterns.StopAll(owners[3].SceneObject);
        status.ApplyStatus(StatusType.Stun, power: 0f, duration: 1f);
        Play(0.3f);

        Assert.Equal(owners[4].SceneObject, Assert.Single(Flying).Source);
    }

    [Fact]
    public void OnlyABossesShotsGrowWithTheRun()
    {
        var boss = new SceneObject("Boss");
        Fake.Register<IBossService>().Answers(nameof(IBossService.Active), BossOn(boss));
        Fake.Register<IRunService>().Answers(nameof(IRunService.InRun), true).Answers(nameof(IRunService.EnemyDamageMultiplier), 2f);

        var pattern = new BulletPatternDef { Damage = 1.5f, Telegraph = 0f };
        // The owner is a child of the boss, not the boss itself, so the link has to be found
        // through the parent. It gets 10 * 1.5 * 2 = 30; the minion has no such parent and stays
        // at 15.
        Run(pattern, Context() with { Owner = new SceneObject("Hand", boss), BaseDamage = 10f });
        Run(pattern, Context() with { Owner = new SceneObject("Minion"), BaseDamage = 10f });

        Assert.Equal([30f, 15f], Flying.Select(shot => shot.Spec.Damage.Amount));
    }

    private static PatternContext Context() => new() { AimAt = () => new(0f, 50f), Team = Team.Enemy };

    private static IBoss BossOn(SceneObject body)
    {
        // The object from Fake.Of is an IBoss and a Fake at once; its answers are set through the
        // latter.
        var boss = Fake.Of<IBoss>();
        ((Fake)(object)boss).Answers(nameof(IBoss.SceneObject), body);
        return boss;
    }

    /// <summary>For patterns that fire all their volleys at once.</summary>
    private void Run(BulletPatternDef pattern, PatternContext? context = null) =>
        Assert.False(m_Patterns.IsRunning(m_Patterns.Run(pattern, context ?? Context())));
}
