/*
 * Checks blasts, lasting zones and delayed blasts of the real area damage service against real
 * colliders. Tests place targets around the origin, set off an area, let time pass with Play where
 * it needs any, and read the health that is left. Targets start at 100 health, so the missing part
 * is the damage taken.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class AreaDamageTests : ShotTest
{
    private readonly AreaDamageService m_Areas;

    public AreaDamageTests() => m_Areas = new SceneObject("[AreaDamage]").Add<AreaDamageService>();

    [Fact]
    public void ABlastHitsEveryFoeOnceAndWeakensTowardsItsRim()
    {
        var near = AddFoe(new(0.5f, 0f));
        // A second collider on the same foe, which must not earn it a second hit.
        near.SceneObject.Add<BoxCollider>();
        var atRim = AddFoe(new(0f, 2f), layer: Layers.Flying);
        var friend = AddFoe(new(-0.5f, 0f), layer: Layers.Player);
        near.Damaged += (hit, _) => Assert.Equal((Vector2.Right, true), (hit.Direction, hit.Has(DamageFlags.Explosion)));

        int landed = m_Areas.Explode(Vector2.Zero, 2f, DamageInfo.Simple(40f, Team.Player), falloff: true);

        Assert.Equal(2, landed);
        // Damage falls off evenly to half at the rim. At 0.5 of 2 units, 40 * (1 - 0.5 * 0.25) =
        // 35 is lost; at the rim it is 20. The friend keeps all 100.
        Assert.Equal([65f, 80f, 100f], new[] { near, atRim, friend }.Select(target => target.Current));
    }

    [Fact]
    public void ABlastThatSetsOffAnotherStillHitsAllItsTargets()
    {
        Health[] foes = [AddFoe(new(1f, 0f)), AddFoe(new(2f, 0f)), AddFoe(new(3f, 0f))];
        foes[0].Damaged += (hit, _) =>
        {
            // The inner blast deals just 1, so this condition stops it from setting off yet
            // another without end.
            if (hit.Amount > 1f)
                m_Areas.Explode(Vector2.Zero, 4f, DamageInfo.Simple(1f, Team.Player));
        };

        m_Areas.Explode(Vector2.Zero, 4f, DamageInfo.Simple(10f, Team.Player));

        // 10 from the outer blast and 1 from the inner. The inner one runs while the outer is
        // still going through its targets, and must not disturb that list.
        Assert.All(foes, foe => Assert.Equal(89f, foe.Current));
    }

    /// <summary>In a corner, a lord's pools all come down on the same spot.</summary>
    [Theory]
    [InlineData(Team.Enemy, 98f)]
    [InlineData(Team.Player, 92f)]
    public void PoolsOfOneFoeThatLieUponEachOtherHurtLikeOne(Team team, float left)
    {
        var victim = AddFoe(Vector2.Zero, layer: team == Team.Enemy ? Layers.Player : Layers.Enemy);
        victim.Team = team == Team.Enemy ? Team.Player : Team.Enemy;
        for (int i = 0; i < 4; i++)
            m_Areas.SpawnZone(0.3f * i * Vector2.Right, 1.6f, 6f, DamageInfo.Simple(1f, team), 0.5f, Color.Clear);

        Play(1f);

        Assert.Equal(left, victim.Current);
    }

    /// <summary>
    /// 1.3 s at an interval of 1 s still gives two ticks, so the first comes well before a whole
    /// interval has passed. An interval of 0.01 s gives 5 ticks in half a second, as one of 0.1 s
    /// would.
    /// </summary>
    [Theory]
    [InlineData(3f, 0.5f, 6)]
    [InlineData(1.3f, 1f, 2)]
    [InlineData(0.5f, 0.01f, 5)]
    public void AZoneHurtsTheGroundedOnItsTicksUntilItEnds(float duration, float interval, int ticks)
    {
        var grounded = AddFoe(Vector2.Zero);
        var flying = AddFoe(Vector2.Zero, layer: Layers.Flying);

        var zone = m_Areas.SpawnZone(Vector2.Zero, 1f, duration, DamageInfo.Simple(1f, Team.Player), interval, Color.Clear)!;
        Play(duration + 1f);

        Assert.Equal((100f - ticks, 100f), (grounded.Current, flying.Current));
        Assert.False(zone.Active);
        // An ended zone is used again for the next one, so a reference kept beyond its end may
        // come to stand for another zone.
        Assert.Same(zone, m_Areas.SpawnZone(Vector2.Zero, 1f, duration, default, interval, Color.Clear));
    }

    [Fact]
    public void AClearedFloorCallsOffWhatIsStillToCome()
    {
        var hero = AddFoe(Vector2.Zero, layer: Layers.Player);
        var blow = DamageInfo.Simple(1f, Team.Enemy);
        m_Areas.DelayedBlast(Vector2.Zero, 1f, delay: 0.5f, blow, Color.Clear);
        Play(0.45f);
        Assert.Equal(100f, hero.Current);
        Play(0.1f);
        Assert.Equal(99f, hero.Current);

        m_Areas.DelayedBlast(Vector2.Zero, 1f, delay: 0.5f, blow, Color.Clear);
        m_Areas.SpawnZone(Vector2.Zero, 1f, 5f, blow, 1f, Color.Clear);
        // Published before any step, so neither the blast nor the zone has had time to hurt.
        EventBus.Publish(new FloorClearedEvent());
        Play(1f);

        Assert.Equal(99f, hero.Current);
    }
}
