/*
 * Exercises Health as the place where hits, heals, regeneration and death meet. The constructor
 * sets up one target with 100 health and 10 shield and writes its events, along with those on the
 * EventBus, into a single list, so their order across both can be compared. Most tests then call
 * Bind, which replaces these values by a StatSheet without shield, and send hits built by Hit.
 * Body stands in for the movement and status side of the target and remembers what Health passes
 * on to it.
 */
using Veyldrift.Combat;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class HealthTests : GameTest
{
    private readonly List<string> m_Heard = [];
    private readonly Body m_Body;
    private readonly Health m_Health;

    public HealthTests()
    {
        m_Body = new SceneObject("Target").Add<Body>();
        m_Health = m_Body.SceneObject.Add<Health>();
        m_Health.Setup(Team.Enemy, maxHealth: 100f, maxShield: 10f);
        m_Health.ShieldBroken += () => m_Heard.Add("broken");
        m_Health.Changed += () => m_Heard.Add("changed");
        m_Health.Damaged += (_, _) => m_Heard.Add("damaged");
        m_Health.Died += _ => m_Heard.Add("died");
        m_Health.Healed += amount => m_Heard.Add($"healed:{amount}");
        // A dodge travels on the same bus event as damage and is told apart by its result.
        EventBus.Subscribe<DamageTakenEvent>(hit => m_Heard.Add(hit.Result.Dodged ? "bus.dodged" : "bus.damage"));
        EventBus.Subscribe<EntityDiedEvent>(_ => m_Heard.Add("bus.died"));
        EventBus.Subscribe<HealedEvent>(_ => m_Heard.Add("bus.healed"));
    }

    private string Heard => string.Join(' ', m_Heard);

    /// <summary>
    /// A hit of 0.2 is raised to 0.5. One of 30 breaks the shield of 10 and takes 20 health, while
    /// true damage leaves the shield alone and takes all 30. Zero and NaN are ignored without an
    /// event.
    /// </summary>
    [Theory]
    [InlineData(0.2f, DamageFlags.None, 0f, 0.5f, "changed damaged bus.damage")]
    [InlineData(30f, DamageFlags.None, 20f, 10f, "broken changed damaged bus.damage")]
    [InlineData(30f, DamageFlags.TrueDamage, 30f, 0f, "changed damaged bus.damage")]
    [InlineData(110f, DamageFlags.None, 100f, 10f, "broken changed damaged bus.damage died bus.died")]
    [InlineData(0f, DamageFlags.None, 0f, 0f, "")]
    [InlineData(float.NaN, DamageFlags.None, 0f, 0f, "")]
    public void AHitTakesTheShieldFirstAndIsAnnouncedInOrder(float amount, DamageFlags flags, float health, float shield, string heard)
    {
        var result = m_Health.TakeDamage(Hit(amount) with { Flags = flags });

        // The setup has 100 health, so a row that takes 100 is the killing one, and a row without
        // events is the ignored one.
        Assert.Equal(new DamageResult(health, shield, Killed: health == 100f, Dodged: false, Ignored: heard == ""), result);
        Assert.Equal((100f - health, 10f - shield, heard), (m_Health.Current, m_Health.Shield, Heard));
    }

    [Theory]
    [InlineData(Team.Enemy, Team.Enemy, true)]
    [InlineData(Team.Player, Team.Player, true)]
    [InlineData(Team.Neutral, Team.Player, false)]
    [InlineData(Team.Neutral, Team.Neutral, false)]
    public void OnlyNeutralThingsAreHurtByTheirOwnSide(Team source, Team target, bool ignored)
    {
        m_Health.Team = target;

        Assert.Equal(ignored, m_Health.TakeDamage(DamageInfo.Simple(5f, source)).Ignored);
    }

    [Fact]
    public void TrueDamagePassesEveryDefenceButNotTheMultipliers()
    {
        Bind((StatType.DodgeChance, 1f), (StatType.DamageReduction, 0.5f));
        // The locks are a count, and one is enough to ward off ordinary hits.
        m_Health.InvulnerableLocks++;
        m_Health.VulnerabilityMultiplier = 2f;
        m_Body.IncomingDamageMultiplier = 1.25f;

        Assert.True(m_Health.TakeDamage(Hit(8f)).Ignored);
        // Dodge, reduction and the lock are skipped, but both multipliers count: 8 * 2 * 1.25 =
        // 20.
        Assert.Equal(20f, m_Health.TakeDamage(Hit(8f) with { Flags = DamageFlags.TrueDamage }).HealthDamage);

        m_Health.Kill();
        Assert.False(m_Health.IsAlive);
    }

    [Fact]
    public void TheFilterRewritesOrSwallowsAHit()
    {
        Bind((StatType.DamageReduction, 0.5f));
        m_Health.PreDamageFilter = hit => hit with { Amount = hit.Amount - 4f, Flags = DamageFlags.TrueDamage };

        // The filter leaves 4 - 4 = 0, which counts as no hit.
        Assert.True(m_Health.TakeDamage(Hit(4f)).Ignored);
        // The flag set by the filter does not lift the reduction: 12 - 4 = 8 is remembered as the
        // last hit, and half of it is dealt.
        Assert.Equal((4f, 8f), (m_Health.TakeDamage(Hit(12f)).Total, m_Health.LastHit.Amount));
    }

    [Fact]
    public void ADodgedHitIsOnlyAnnouncedOnTheBus()
    {
        Bind((StatType.DodgeChance, 0.25f));
        int dodged = 0;

        for (int hit = 0; hit < 200; hit++)
        {
            // Restores the health first, or the undodged hits would add up to a death; the list is
            // cleared afterwards so that it holds the events of this hit alone.
            m_Health.ResetFull();
            m_Heard.Clear();
            if (!m_Health.TakeDamage(Hit(5f)).Dodged)
                continue;

            dodged++;
            Assert.Equal(("bus.dodged", 100f), (Heard, m_Health.Current));
        }

        // About 50 of 200 are expected with a deviation near 6, so these bounds lie more than
        // three deviations away and chance rarely fails the test.
        Assert.InRange(dodged, 30, 70);
    }

    /// <summary>
    /// The direction has length 8 but the push is 3, so just its heading counts. A hit that the
    /// shield absorbs entirely still burns and pushes.
    /// </summary>
    [Theory]
    [InlineData(5f, DamageFlags.None, StatusType.Burn, 3f)]
    [InlineData(5f, DamageFlags.NoKnockback, StatusType.Burn, 0f)]
    [InlineData(500f, DamageFlags.None, StatusType.None, 3f)]
    public void AKillingHitPushesButInflictsNothing(float amount, DamageFlags flags, StatusType status, float push)
    {
        m_Health.TakeDamage(Hit(amount) with
        {
            Flags = flags, Status = StatusType.Burn, StatusChance = 1f, Knockback = 3f, Direction = new(0f, 8f),
        });

        Assert.Equal((status, new Vector2(0f, push)), (m_Body.Status, m_Body.Push));
    }

    /// <summary>
    /// The rows are a plain hit, a dodged one and one that the filter reduces to nothing: each of
    /// them opens the safe moment, damage over time does not.
    /// </summary>
    [Theory]
    [InlineData(0f, 1f)]
    [InlineData(1f, 1f)]
    [InlineData(0f, 0f)]
    public void AHeroIsSafeForAMomentAfterAHitButNotAfterATick(float dodge, float passes)
    {
        m_Health.BindStats(Bind((StatType.DodgeChance, dodge)), invulnerabilityOnHit: 0.5f);
        m_Health.PreDamageFilter = hit => hit with { Amount = passes * hit.Amount };

        m_Health.TakeDamage(Hit(1f) with { Flags = DamageFlags.DamageOverTime });
        Assert.False(m_Health.IsInvulnerable);
        m_Health.TakeDamage(Hit(1f));
        // 0.4 seconds lie within the window of 0.5, and the next two steps reach 0.6.
        Step(4, 0.1);
        Assert.True(m_Health.IsInvulnerable);
        Step(2, 0.1);
        Assert.False(m_Health.IsInvulnerable);
    }

    /// <summary>
    /// Half as much again is received, so 10 heals 15. Of the 20 lost, 5 are left for the second
    /// heal and nothing for the third, which stays silent. The bus hears of a heal if it is to show
    /// a number.
    /// </summary>
    [Fact]
    public void AHealReportsWhatItRestoredAndSparesTheDead()
    {
        Bind((StatType.HealingReceived, 0.5f));
        m_Health.TakeDamage(Hit(20f));
        m_Heard.Clear();

        m_Health.Heal(10f, showNumber: false);
        m_Health.Heal(10f, showNumber: true);
        m_Health.Heal(10f, showNumber: true);
        Assert.Equal("changed healed:15 changed healed:5 bus.healed", Heard);

        m_Health.Kill();
        m_Health.Heal(10f);
        Assert.False(m_Health.IsAlive);
    }

    /// <summary>
    /// A fraction of 0 still leaves 1 health, and one above 1 is capped at the maximum.
    /// </summary>
    [Theory]
    [InlineData(0f, 2f, 1f)]
    [InlineData(5f, 0f, 100f)]
    public void ARevivedBodyHasSomeHealthAndAllItsShield(float fraction, float seconds, float expected)
    {
        m_Health.TakeDamage(Hit(500f));

        m_Health.Revive(fraction, seconds);

        Assert.Equal((expected, 10f, seconds > 0f), (m_Health.Current, m_Health.Shield, m_Health.IsInvulnerable));
    }

    [Fact]
    public void TheShieldWaitsAfterAHitWhileHealthReturnsAtOnce()
    {
        Bind((StatType.MaxShield, 10f), (StatType.ShieldRegenDelay, 2f), (StatType.ShieldRegenPerSec, 4f),
            (StatType.HealthRegenPerSec, 2f));
        m_Health.TakeDamage(Hit(30f));

        // 1.875 seconds bring back 3.75 of the 20 health lost, while the shield still waits. An
        // eighth of a second is exact in binary, so the sums can be compared without a tolerance.
        Step(15, 0.125);
        Assert.Equal((83.75f, 0f), (m_Health.Current, m_Health.Shield));
        // The delay ends with the first of these eight steps, and that step already counts: 8 *
        // 0.125 * 4 = 4 shield.
        Step(8, 0.125);
        Assert.Equal((85.75f, 4f), (m_Health.Current, m_Health.Shield));
        Assert.DoesNotContain("healed", Heard);
    }

    /// <summary>
    /// At 50 of 100, a maximum of 120 adds its gain of 20 to the current health. A lower maximum
    /// takes nothing until it falls below the current value, as 40 does.
    /// </summary>
    [Theory]
    [InlineData(120f, 70f)]
    [InlineData(80f, 50f)]
    [InlineData(40f, 40f)]
    public void HealthFollowsItsMaximum(float newMax, float expected)
    {
        var stats = Bind();
        m_Health.TakeDamage(Hit(50f));

        stats.SetBase(StatType.MaxHealth, newMax);

        Assert.Equal(expected, m_Health.Current);
    }

    [Fact]
    public void ADroppedSheetIsNoLongerHeard()
    {
        var stats = Bind();
        // Setting up anew must let go of the bound sheet, or the change below would raise the
        // maximum to 200.
        m_Health.Setup(Team.Enemy, 30f);
        m_Heard.Clear();

        stats.SetBase(StatType.MaxHealth, 200f);

        Assert.Equal((30f, ""), (m_Health.Max, Heard));
    }

    [Fact]
    public void AMirrorObeysOnlyTheHost()
    {
        Bind((StatType.MaxShield, 10f), (StatType.HealthRegenPerSec, 5f));
        m_Heard.Clear();

        // The result is what was lost since the last state: 40 health and 6 shield. Repeating the
        // same state loses nothing and raises no second event.
        Assert.Equal(46f, m_Health.SetMirrored(60f, 150f, 9f, 4f));
        Assert.Equal(0f, m_Health.SetMirrored(60f, 150f, 9f, 4f));
        m_Health.Kill();
        m_Health.Heal(10f);
        Step(10);

        Assert.Equal((60f, 150f, 4f, "changed"), (m_Health.Current, m_Health.Max, m_Health.Shield, Heard));
    }

    private static DamageInfo Hit(float amount) => DamageInfo.Simple(amount, Team.Player);

    /// <summary>
    /// Binds a new sheet and returns it, so that tests can change it later. The defaults come
    /// first, so a caller's value replaces them. Without shield a hit goes straight to health, and
    /// with no safe moment after a hit the next one lands at once.
    /// </summary>
    private StatSheet Bind(params (StatType Stat, float Value)[] bases)
    {
        var stats = new StatSheet();
        stats.SetBase(StatType.MaxHealth, 100f);
        stats.SetBase(StatType.MaxShield, 0f);
        foreach (var (stat, value) in bases)
            stats.SetBase(stat, value);
        m_Health.BindStats(stats, invulnerabilityOnHit: 0f);
        return stats;
    }

    /// <summary>
    /// Keeps the last status and the last push; its multipliers are neutral unless a test sets the
    /// incoming one.
    /// </summary>
    private sealed class Body : Component, IStatusReceiver, IKnockbackable
    {
        public StatusType Status { get; private set; }
        public Vector2 Push { get; private set; }
        public float SpeedMultiplier => 1f;
        public bool IsDisabled => false;
        public float IncomingDamageMultiplier { get; set; } = 1f;
        public float OutgoingDamageMultiplier => 1f;

        public void ApplyStatus(StatusType type, float power, float duration, SceneObject? source) => Status = type;

        public bool HasStatus(StatusType type) => Status == type;

        public void ClearStatus(StatusType type) => Status = StatusType.None;

        public void ClearFrom(SceneObject source) { }

        public void ApplyKnockback(Vector2 impulse) => Push = impulse;
    }
}
