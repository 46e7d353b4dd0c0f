/*
 * Checks who gets the credit when a hit is applied: whose stats, damage modifiers and landed
 * events take part, and in whose seat the party acts meanwhile. Listening prepares a hero who
 * doubles his hits and writes his name to a shared list when one lands, and Strike sends a hit of
 * 10 at the shared boss. The order of names in the list is the order of events. Thorns and the
 * limit on hit effects are checked too.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class HitApplierTests : GameTest
{
    private readonly List<string> m_Heard = [];
    private readonly Health m_Boss;

    public HitApplierTests()
    {
        m_Boss = new SceneObject("Boss").Add<Health>();
        m_Boss.Setup(Team.Enemy, 1000f, boss: true);
    }

    [Fact]
    public void OnlyTheHerosOwnHitsRunThroughTheHerosEffects()
    {
        var hero = Listening(FakeHero.SpawnHost(), "host");

        // 10 * 1.5 against a boss * 2 from the hero's modifier. The hit without a source still
        // gets the boss bonus, 15, but neither the doubling nor the landed event.
        Assert.Equal(30f, Strike(hero.SceneObject, DamageFlags.Melee).HealthDamage);
        Assert.Equal(15f, Strike(null, DamageFlags.DamageOverTime).HealthDamage);
        Assert.Equal("host", string.Join(' ', m_Heard));
    }

    [Fact]
    public void TheFriendsHitsAreTheFriends()
    {
        Listening(FakeHero.SpawnHost(), "host");
        var friend = Listening(FakeHero.SpawnFriend(), "mate");
        // Runs in the middle of the hit, which shows that the friend is the acting hero by then
        // and that his landed event follows later.
        m_Boss.Damaged += (_, _) => m_Heard.Add(ReferenceEquals(Party.Acting.Hero, friend) ? "in its seat" : "in the host's");

        Strike(friend.SceneObject, DamageFlags.Melee);

        Assert.Equal("in its seat mate", string.Join(' ', m_Heard));
        // The seat is given back once the hit is done.
        Assert.False(Party.Friend.IsActing);
    }

    [Fact]
    public void AHostsHitIsTheHostsEvenWhileTheFriendActs()
    {
        var host = Listening(FakeHero.SpawnHost(), "host");
        using (Party.Act(FakeHero.SpawnFriend()))
        {
            Strike(host.SceneObject, DamageFlags.Melee);
            // The hit borrowed the seat for the host and must return it to the friend, whose scope
            // is still open.
            Assert.True(Party.Friend.IsActing);
        }

        Assert.Equal("host", string.Join(' ', m_Heard));
    }

    [Theory]
    [InlineData(DamageFlags.Melee, 993f)]
    [InlineData(DamageFlags.Contact, 993f)]
    [InlineData(DamageFlags.Projectile, 1000f)]
    public void ThornsReachOnlyWhoComesClose(DamageFlags flags, float healthLeft)
    {
        // The boss is named as the source, since that is whom the thorns strike: 1000 - 7 = 993.
        var blow = DamageInfo.Simple(1f, Team.Enemy, m_Boss.SceneObject) with { Flags = flags };
        HitApplier.StrikeBack(FakeHero.SpawnHost(), blow, damage: 7f);

        Assert.Equal(healthLeft, m_Boss.Current);
    }

    [Fact]
    public void AFrameShowsTenHitsAtMost()
    {
        var fx = Fake.Register<IFxService>();
        for (int hit = 0; hit < 12; hit++)
            Strike(null, DamageFlags.Melee);
        // The limit is on effects, not on damage: all 13 hits cost the boss 10 each. No hero is
        // present, so there is no bonus either.
        Assert.Equal(10, fx.CallsOf(nameof(IFxService.Spawn)).Count());

        // A new frame starts the count of effects again.
        Step();
        Strike(null, DamageFlags.Melee);
        Assert.Equal(11, fx.CallsOf(nameof(IFxService.Spawn)).Count());
        Assert.Equal(1000f - 13 * 10f, m_Boss.Current);
    }

    /// <summary>Doubles its hits, and half as much again against bosses.</summary>
    private FakeHero Listening(FakeHero hero, string name)
    {
        hero.Stats.SetBase(StatType.BossDamage, 0.5f);
        hero.OutgoingDamageModifiers += (hit, _) => hit with { Amount = 2f * hit.Amount };
        hero.HitLanded += (_, _, _) => m_Heard.Add(name);
        return hero;
    }

    private DamageResult Strike(SceneObject? source, DamageFlags flags) => HitApplier.Apply(
        DamageInfo.Simple(10f, Team.Player, source) with { Flags = flags }, m_Boss, applyTargetMultipliers: true, Vector2.Zero);
}
