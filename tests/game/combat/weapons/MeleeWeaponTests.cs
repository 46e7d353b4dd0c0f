/*
 * Checks melee attacks: combo finishers, arcs and walls, slams, signatures, the timing of presses
 * and energy. Tests build a weapon with Blade, equip it and drive it with Tap, Hold and Wait. Foes
 * made by AddTarget record their hits in m_Hits, those from AddFoe are judged by their health.
 * Blade's 10 damage and two attacks a second make the expected numbers easy to read: 13.5 is a
 * factor of 1.35, and blows start half a second apart.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class MeleeWeaponTests : WeaponTest
{
    private readonly List<DamageInfo> m_Hits = [];

    /// <summary>
    /// Chance crits would multiply the damage at random and break the exact numbers below.
    /// </summary>
    public MeleeWeaponTests() => Hero.Stats.SetBase(StatType.CritChance, 0f);

    private IEnumerable<float> Damage => m_Hits.Select(hit => hit.Amount);

    [Fact]
    public void TheThirdQuickSwingIsTheFinisher()
    {
        AddTarget(new(1f, 0f));
        Equip(Blade(AttackKind.Swing));

        // Four swings start in 1.9 s, at 0, 0.5, 1 and 1.5, and the third is the finisher. The
        // rest then starts the count anew. Without that, the last of the two later swings would be
        // the third again and deal 13.5.
        Hold(1.9f);
        Wait(1f);
        Hold(1f);

        Assert.Equal([10f, 10f, 13.5f, 10f, 10f, 10f], Damage);
    }

    [Fact]
    public void ASwingHitsWhatStandsInItsArcAndInSight()
    {
        Health[] inArc = [AddFoe(new(1.5f, 0f)), AddFoe(new(1f, 1f)), AddFoe(new(0f, -0.6f), layer: Layers.Flying)];
        // One stands behind, one too far away, and the last is within the arc but hidden by the
        // wall.
        Health[] outside = [AddFoe(new(-1.5f, 0f)), AddFoe(new(3f, 0f)), AddFoe(new(1.1f, -1.1f))];
        AddWall(0.6f, -0.8f, 1f, 0.1f);
        Equip(Blade(AttackKind.Swing));

        Tap();
        Wait(0.5f);

        Assert.All(inArc, foe => Assert.Equal(90f, foe.Current));
        Assert.All(outside, foe => Assert.Equal(100f, foe.Current));
    }

    [Fact]
    public void AnAxeRendsItsTargetAndCleavesOnFromAKill()
    {
        AddTarget(new(1f, 0f), health: 70f);
        var neighbour = AddFoe(new(3.3f, 0f));
        Equip(Blade(AttackKind.Swing, archetype: WeaponArchetype.Axe));

        // Six swings. Each hit on the same target adds a tenth, up to 1.4, and the third and sixth
        // are finishers. The first five take 64.2 of the 70 health, so the sixth kills and cleaves
        // on to the neighbour for 0.6 of a finisher, 8.1, without the added tenths.
        Hold(2.9f);

        Assert.Equal([10f, 11f, 12f * 1.35f, 13f, 14f, 14f * 1.35f], Damage);
        Assert.Equal(100f - 0.6f * 1.35f * 10f, neighbour.Current, 0.001f);
    }

    [Fact]
    public void EveryThirdThrustSweeps()
    {
        var beside = AddFoe(new(0.5f, 1.4f));
        AddTarget(new(1.5f, 0f));
        Equip(Blade(AttackKind.Thrust, WeaponSignature.Sweep));

        // Two thrusts, at 0 and 0.5 s, pass the foe at the side. The third, a second in, sweeps
        // and reaches it, but deals no finisher's bonus.
        Hold(0.9f);
        Assert.Equal(100f, beside.Current);
        Hold(0.5f);

        Assert.Equal(90f, beside.Current);
        Assert.Equal([10f, 10f, 10f], Damage);
    }

    [Fact]
    public void OnlyTheTipOfALashCracks()
    {
        AddTarget(new(0.8f, 0f));
        AddTarget(new(1.8f, 0f));
        Equip(Blade(AttackKind.Thrust, WeaponSignature.Lash));

        Tap();
        Wait(0.3f);

        // The near target takes a weakened 5.5. The far one takes 12.5 as a sure crit of 1.5,
        // since the chance of a crit is 0 here.
        Assert.Equal([(5.5f, false), (12.5f * 1.5f, true)], m_Hits.Select(hit => (hit.Amount, hit.IsCrit)));
    }

    [Fact]
    public void ASlamLandsAfterItsWindupAndRunsOnToTheWall()
    {
        Health[] foes = [AddFoe(new(1.6f, 0f)), AddFoe(new(3.4f, 0f)), AddFoe(new(7f, 0f))];
        AddWall(5f, -1f, 1f, 2f);
        Equip(Blade(AttackKind.Slam, WeaponSignature.Fissure, rate: 1f));

        Tap();
        // Still in the windup, so nobody may be hurt yet. Afterwards the nearest foe takes the
        // full 10, the next one 7 from the fissure, and the one behind the wall nothing.
        Wait(0.36f);
        Assert.All(foes, foe => Assert.Equal(100f, foe.Current));
        Wait(0.5f);

        Assert.Equal([90f, 93f, 100f], foes.Select(foe => foe.Current));
    }

    [Fact]
    public void ASlamHitsAFoeAtArmsLengthAndThrowsItAway()
    {
        AddTarget(new(0.35f, 0f));
        var weapon = Blade(AttackKind.Slam);
        (weapon.Range, weapon.AoeRadius) = (2f, 1.3f);
        Equip(weapon);

        Tap();
        Wait(1f);

        // The push must lead away from the hero. Taken from a centre beyond the foe, it would
        // point left and pull the foe in.
        Assert.Equal(Vector2.Right, Assert.Single(m_Hits).Direction);
    }

    [Fact]
    public void ASlamCanLeaveTheGroundBurning()
    {
        var weapon = Blade(AttackKind.Slam);
        (weapon.ZoneDamage, weapon.ZoneDuration) = (0.5f, 2f);
        Equip(weapon);
        Tap();
        Wait(1f);

        // Added after the blow has landed, so only the burning ground can hurt it: 0.5 of the
        // weapon's 10 damage is 5.
        var latecomer = AddFoe(new(1f, 0f));
        Wait(0.5f);

        Assert.Equal(95f, latecomer.Current);
    }

    /// <summary>A wall stops it 1 unit away.</summary>
    [Fact]
    public void ASlamHitsAllThatItsCircleCovers()
    {
        AddWall(1.25f, -3f, 1f, 6f);
        // Around the point (1, 0) the foe 2.2 away is still hit despite the radius of 2, while the
        // one 2.4 away is not.
        var (inside, outside) = (AddFoe(new(1f, 2.2f)), AddFoe(new(1f, -2.4f)));
        var weapon = Blade(AttackKind.Slam);
        weapon.AoeRadius = 2f;
        Equip(weapon);
        Tap();
        Wait(1f);

        Assert.Equal((90f, 100f), (inside.Current, outside.Current));
    }

    /// <summary>
    /// The target has 100 health, so health is also a percentage. Execute needs less than 35: 34.9
    /// gives 17.5, and exactly 35 gives the plain 10. Ambush asks for full health, and 99 is
    /// already too little.
    /// </summary>
    [Theory]
    [InlineData(WeaponSignature.Execute, 34.9f, StatusType.None,   17.5f)]
    [InlineData(WeaponSignature.Execute, 35f,   StatusType.None,   10f)]
    [InlineData(WeaponSignature.Ambush,  100f,  StatusType.None,   15f)]
    [InlineData(WeaponSignature.Ambush,  99f,   StatusType.None,   10f)]
    [InlineData(WeaponSignature.Exploit, 100f,  StatusType.Freeze, 14f)]
    [InlineData(WeaponSignature.Exploit, 100f,  StatusType.Stun,   10f)]
    [InlineData(WeaponSignature.Crush,   100f,  StatusType.Stun,   15f)]
    [InlineData(WeaponSignature.Shatter, 100f,  StatusType.Chill,  16f)]
    [InlineData(WeaponSignature.DrawCut, 100f,  StatusType.None,   22.5f)]
    public void ASignatureHitsSomeTargetsHarder(WeaponSignature signature, float health, StatusType status, float damage)
    {
        var target = AddTarget(new(1f, 0f));
        target.TakeDamage(DamageInfo.Simple(100f - health, Team.Player));
        target.SceneObject.Add<Suffering>().ApplyStatus(status, 0f, 0f);
        // The damage that brings the target to its starting health is recorded too and must not
        // count as the weapon's.
        m_Hits.Clear();
        var weapon = Blade(AttackKind.Swing, signature);
        weapon.Status = StatusType.Chill;
        Equip(weapon);

        Tap();
        Wait(0.3f);

        Assert.Equal(damage, m_Hits[0].Amount, 0.001f);
        // Shatter strikes a second time in the same blow, hence two hits.
        Assert.Equal(signature == WeaponSignature.Shatter ? 2 : 1, m_Hits.Count);
    }

    [Fact]
    public void OnlyTheFirstBlowAfterARestIsADrawCut()
    {
        AddTarget(new(1f, 0f));
        Equip(Blade(AttackKind.Thrust, WeaponSignature.DrawCut));

        Hold(0.9f);

        Assert.Equal([22.5f, 10f], Damage);
    }

    [Fact]
    public void MomentumBuildsUpWhileHitsLand()
    {
        AddTarget(new(1f, 0f), health: 1e6f);
        Equip(Blade(AttackKind.Swing, WeaponSignature.Momentum));
        // Builds the momentum up first. At the base rate the 5 s that follow would hold 10 swings;
        // 13 show the gain.
        Hold(4f);
        m_Hits.Clear();

        Hold(5f);

        Assert.Equal(13, m_Hits.Count);
    }

    [Theory]
    [InlineData(0.1f, 2)]
    [InlineData(0.15f, 1)]
    public void APressCountsForAMoment(float tooEarly, int attacks)
    {
        AddTarget(new(1f, 0f));
        Equip(Blade(AttackKind.Thrust));

        // A rested weapon is ready again a twentieth of a second sooner.
        Tap();
        // The weapon is ready 0.45 s after the first blow. A press 0.1 s before that is remembered
        // and strikes as soon as it can; one 0.15 s before is lost.
        Wait(0.45f - tooEarly);
        Tap();
        Wait(0.4f);

        Assert.Equal(attacks, m_Hits.Count);
    }

    [Fact]
    public void WithoutEnergyThereIsNoBlow()
    {
        AddTarget(new(1f, 0f));
        var weapon = Blade(AttackKind.Swing);
        weapon.EnergyCost = 2f;
        // Enough for one blow at a cost of 2. The remaining 1 does not pay for a second, and it
        // must stay untouched.
        Hero.Energy = 3f;
        Equip(weapon);

        Hold(2f);

        Assert.Single(m_Hits);
        Assert.Equal(1f, Hero.Energy);
    }

    /// <summary>A thorn, a burst or a boon can strike in the middle of a blow.</summary>
    [Theory]
    [InlineData(AttackKind.Swing)]
    [InlineData(AttackKind.Thrust)]
    [InlineData(AttackKind.Slam)]
    public void ABlowSetOffInsideABlowDisturbsNeither(AttackKind kind)
    {
        Health[] foes = [AddFoe(new(1f, 0f)), AddFoe(new(1.2f, 0.2f)), AddFoe(new(1.2f, -0.2f))];
        // The inner blow hits empty ground far away. If it shared its working state with the outer
        // one, the foes not yet struck would be missed or struck twice.
        foes[0].Damaged += (_, _) => MeleeHits.Circle(new(50f, 0f), 1f, Team.Player, null);
        Equip(Blade(kind));

        Tap();
        Wait(0.5f);

        Assert.All(foes, foe => Assert.Equal(90f, foe.Current));
    }

    [Fact]
    public void TheShotsInItsWayAreTurnedBack()
    {
        var weapon = Blade(AttackKind.Swing);
        weapon.CanDeflect = true;
        Equip(weapon);
        // The slow enemy bolt is still close when the swing meets it. Turned back, it changes both
        // its side and its direction.
        Shots.Fire(Bolt(speed: 1f, team: Team.Enemy) with { Origin = new(1f, 0f), Direction = Vector2.Left, Deflectable = true });

        Tap();
        Wait(0.1f);

        Assert.Equal((Team.Player, true), (Flying[0].Team, Flying[0].Direction.X > 0f));
    }

    [Fact]
    public void StrikingAllocatesNothing()
    {
        AddTarget(new(1f, 0f), health: 1e9f);
        var weapon = Blade(AttackKind.Swing, WeaponSignature.Quake, archetype: WeaponArchetype.Axe, rate: 20f);
        weapon.ShockwaveRadius = 1f;
        weapon.WaveDamage = 0.1f;
        Equip(weapon);
        // Recording a hit must not make the list grow during the measurement, or the test would
        // blame the weapon. The long hold before it lets the fight's own buffers reach their size.
        m_Hits.EnsureCapacity(10_000);
        Hold(5f);

        Assert.Equal(0, Allocation.Of(() => Hold(0.5f)));
    }

    private static WeaponDef Blade(
        AttackKind kind, WeaponSignature signature = WeaponSignature.None, float rate = 2f, WeaponArchetype archetype = WeaponArchetype.Sword) =>
        new() { Attack = kind, Signature = signature, Archetype = archetype, Damage = 10f, AttacksPerSecond = rate };

    private Health AddTarget(Vector2 at, float health = 100f)
    {
        var target = AddFoe(at, health);
        target.Damaged += (hit, _) => m_Hits.Add(hit);
        return target;
    }

    /// <summary>
    /// Remembers only the last status applied, and without an end. Its multipliers are all 1, so
    /// any extra damage in a test comes from the weapon's signature.
    /// </summary>
    private sealed class Suffering : Component, IStatusReceiver
    {
        private StatusType m_Status;

        public float SpeedMultiplier => 1f;
        public bool IsDisabled => false;
        public float IncomingDamageMultiplier => 1f;
        public float OutgoingDamageMultiplier => 1f;

        public void ApplyStatus(StatusType type, float power, float duration, SceneObject? source = null) => m_Status = type;

        public bool HasStatus(StatusType type) => m_Status == type;

        public void ClearStatus(StatusType type) => m_Status = StatusType.None;

        public void ClearFrom(SceneObject source) { }
    }
}
