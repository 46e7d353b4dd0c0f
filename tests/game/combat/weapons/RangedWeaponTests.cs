/*
 * Checks weapons that shoot, draw, burn, throw and lob. Each test equips a definition that sets
 * only what matters to it, plays the input with Tap, Hold and Wait, and then looks at the shots in
 * Flying, at the damage to foes or at the events raised. Many expected counts follow from the
 * attack rate and the time held. The last test checks that steady fire allocates nothing.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Data;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class RangedWeaponTests : WeaponTest
{
    /// <summary>
    /// A count of 0 still fires one shot, and 30 is cut to 24. Without a spread of its own the fan
    /// opens 10 degrees per gap, so five shots span 40, but never more than 70. A given spread is
    /// used as it is.
    /// </summary>
    [Theory]
    [InlineData(0,  0f,  1,  0f)]
    [InlineData(5,  0f,  5,  40f)]
    [InlineData(9,  0f,  9,  70f)]
    [InlineData(3,  25f, 3,  25f)]
    [InlineData(30, 0f,  24, 70f)]
    [InlineData(2,  10f, 2,  10f)]
    public void AWeaponFiresAnEvenFanWithOneShotWhereItAims(int wished, float spread, int count, float width)
    {
        Equip(new() { Attack = AttackKind.Shoot, ProjectileCount = wished, Spread = spread });

        Tap();

        var angles = Flying.Select(shot => Maths.DeltaAngle(0f, shot.Direction.Angle)).Order().ToList();
        Assert.Equal(count, angles.Count);
        Assert.Equal(width, angles[^1] - angles[0], 1f);
        // One shot must go where the hero aims even when the count is even: two shots 10 degrees
        // apart cannot lie evenly to both sides.
        Assert.Contains(angles, angle => MathF.Abs(angle) < 1f);
    }

    /// <summary>As "Split Shot" and the witch's "Forked Bolts" do it.</summary>
    [Theory]
    [InlineData(AttackKind.Shoot,     1, 1)]
    [InlineData(AttackKind.Shoot,     3, 2)]
    [InlineData(AttackKind.Charge,    2, 1)]
    [InlineData(AttackKind.Boomerang, 1, 1)]
    public void ExtraShotsHitWhatTheAimedOneHitsFromAfar(AttackKind attack, int own, int extra)
    {
        // Measured without extra shots first, so the second run has to add exactly as many hits as
        // there are extras. At 9 units, shots that fan out would miss.
        int plain = Hits();
        Hero.Stats.SetBase(StatType.ExtraProjectiles, extra);
        Assert.Equal(plain + extra, Hits());

        int Hits()
        {
            var foe = AddFoe(new(9f, 0f), health: 1e6f);
            int hits = 0;
            foe.Damaged += (_, _) => hits++;
            Equip(new() { Attack = attack, ProjectileCount = own, Range = 12f, ProjectileSpeed = 20f });
            Tap();
            Wait(0.8f);
            // The foe and the shots left over must go, or they would distort the count of the next
            // run.
            foe.SceneObject.Destroy();
            Shots.ClearTeam(Combat.Team.Player, withFx: false);
            return hits;
        }
    }

    [Theory]
    [InlineData(WeaponSignature.None,   4)]
    [InlineData(WeaponSignature.Burst,  9)]
    [InlineData(WeaponSignature.SpinUp, 4)]
    [InlineData(WeaponSignature.Echo,   5)]
    public void SignaturesChangeTheRhythm(WeaponSignature signature, int shots)
    {
        // Four shots a second give 4 in 0.94 s, at 0, 0.25, 0.5 and 0.75. The range of 99 keeps
        // them all in flight to be counted. An echo adds one shot.
        Equip(new() { Attack = AttackKind.Shoot, Signature = signature, AttacksPerSecond = 4f, Range = 99f });

        Hold(0.94f);

        Assert.Equal(shots, Flying.Count);
    }

    /// <summary>
    /// Speed grows evenly with the draw, from 0.75 over 1.05 to 1.35. Damage grows late: half a
    /// draw gives 0.8375, far below the middle between 0.45 and 2.5. Only the full draw pierces.
    /// </summary>
    [Theory]
    [InlineData(0f,   0.45f,   0.75f, 0)]
    [InlineData(0.5f, 0.8375f, 1.05f, 0)]
    [InlineData(2f,   2.5f,    1.35f, 1)]
    public void ADrawnBowShootsHarder(float held, float damage, float speed, int pierce)
    {
        var bow = Equip(new() { Attack = AttackKind.Charge, ChargeTime = 1f, Damage = 10f, ProjectileSpeed = 10f });
        if (held > 0f)
            Hold(held);
        // Holding for longer than ChargeTime brings nothing more: the charge stops at 1.
        Assert.Equal(MathF.Min(1f, held), bow.Charge01, 0.001f);

        Tap();

        var arrow = Assert.Single(Flying).Spec;
        // Crits are left to chance in this class, so the expected damage takes a crit of 1.5 into
        // account.
        float crit = arrow.Damage.IsCrit ? 1.5f : 1f;
        Assert.Equal(10f * damage * crit, arrow.Damage.Amount, 0.01f);
        Assert.Equal(10f * speed, arrow.Speed, 0.01f);
        Assert.Equal(pierce, arrow.Pierce);
    }

    [Theory]
    [InlineData(WeaponSignature.Volley, 3)]
    [InlineData(WeaponSignature.Nova, 13)]
    [InlineData(WeaponSignature.Railgun, 0)]
    public void AFullDrawBringsOutTheSignature(WeaponSignature signature, int shots)
    {
        var (near, far, behindWall) = (AddFoe(new(2f, 0f)), AddFoe(new(5f, 0f)), AddFoe(new(9f, 0f)));
        AddWall(7f, -1f, 1f, 2f);
        Equip(new() { Attack = AttackKind.Charge, ChargeTime = 0.2f, Signature = signature });

        Hold(0.3f);
        Tap();

        Assert.Equal(shots, Flying.Count);
        // The railgun leaves no shot in flight. It strikes at once through both foes and ends at
        // the wall.
        if (signature == WeaponSignature.Railgun)
            Assert.Equal((true, true, false), (near.Current < 100f, far.Current < 100f, behindWall.Current < 100f));
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 2)]
    public void ABeamBurnsTheNearestFoesAtItsRate(int pierce, int struck)
    {
        // The nearest foe is not the first in the list, so the beam has to choose by distance. Its
        // additional collider must not make it count twice, neither in hits nor towards the
        // pierce.
        Health[] foes = [AddFoe(new(4f, 0f)), AddFoe(new(2f, 0f)), AddFoe(new(6f, 0f))];
        foes[1].SceneObject.Add<BoxCollider>();
        int hits = 0;
        foes[1].Damaged += (_, _) => hits++;
        Equip(new() { Attack = AttackKind.Beam, AttacksPerSecond = 4f, Pierce = pierce });

        Hold(0.98f);

        Assert.Equal(4, hits);
        Assert.Equal(struck, foes.Count(foe => foe.Current < 100f));
    }

    [Fact]
    public void ABeamEndsWithTheEnergy()
    {
        var foe = AddFoe(new(2f, 0f));
        int hits = 0;
        int begun = 0;
        foe.Damaged += (_, _) => hits++;
        EventBus.Subscribe<Contracts.WeaponFiredEvent>(_ => begun++);
        Hero.Energy = 2.5f;
        Equip(new() { Attack = AttackKind.Beam, AttacksPerSecond = 10f, EnergyCost = 1f });

        // An energy of 2.5 pays for two ticks at 1 each, and the half left over buys nothing.
        Hold(0.5f);
        Assert.Equal(2, hits);

        Hero.Energy = 100f;
        // Refilled energy does not bring the beam back at once. It resumes only after a pause,
        // though the attack is held all the while.
        Hold(0.1f);
        Assert.Equal(2, hits);
        Hold(0.3f);
        Assert.True(hits > 2);

        Wait(0.5f);
        Hero.Energy = 0.5f;
        begun = 0;
        // With less energy than one tick costs, the beam may not even start, so no
        // WeaponFiredEvent is raised.
        Hold(1f);
        Assert.Equal(0, begun);
    }

    [Fact]
    public void OneBoomerangIsOutAtATimeAndTheHandIsEmptyMeanwhile()
    {
        Equip(new() { Attack = AttackKind.Boomerang, AttacksPerSecond = 20f, Range = 3f, SpriteKey = "proj.throwing_axe", Pierce = 99 });
        int throws = 0;
        EventBus.Subscribe<Contracts.WeaponFiredEvent>(_ => throws++);

        // The rate alone would allow about six throws in this time. The weapon on its way blocks
        // the next one and hides the sprite in the hand until it is back.
        Hold(0.3f);
        Assert.Equal((1, false), (throws, Held.Enabled));

        Wait(1f);
        Assert.True(Held.Enabled);
        Assert.Empty(Flying);
        Hold(0.1f);
        Assert.Equal(2, throws);
    }

    [Theory]
    [InlineData(false, 9f, 0f, 9f, 0f)]    // the target of the aim assist, a little out of range
    [InlineData(false, 10f, 0f, 8f, 0f)]   // too far: straight ahead
    [InlineData(false, 0f, 5f, 0f, 5f)]
    [InlineData(true, 0f, 5f, 0f, 5f)]
    [InlineData(true, 0f, 12f, 0f, 8f)]    // as far towards the cursor as it can
    public void ALobFliesToTheCursorOrTheAimTarget(bool hasCursor, float x, float y, float landsX, float landsY)
    {
        // Each row sets either the cursor or the aim target, so the other cannot decide the
        // landing point.
        if (hasCursor)
            Hero.Cursor = new(x, y);
        else
            Hero.AimTarget = new SceneObject("Target", null, new(x, y)).Transform;
        Equip(new() { Attack = AttackKind.Lob, Range = 8f });

        Tap();

        Assert.Equal(new Vector2(landsX, landsY), Assert.Single(Flying).Spec.LobTarget);
    }

    /// <summary>
    /// Fire leaves one zone whether or not the weapon has zone damage, and never two. Meteor leaves
    /// three of its own, so with fire there are four.
    /// </summary>
    [Theory]
    [InlineData(Element.Fire, WeaponSignature.None, 0f, 1)]
    [InlineData(Element.Fire, WeaponSignature.None, 1f, 1)]
    [InlineData(Element.Physical, WeaponSignature.None, 0f, 0)]
    [InlineData(Element.Physical, WeaponSignature.Meteor, 0f, 3)]
    [InlineData(Element.Fire, WeaponSignature.Meteor, 0f, 4)]
    public void WhatAFlaskLeavesBehind(Element element, WeaponSignature signature, float zone, int zones)
    {
        Equip(new()
        {
            Attack = AttackKind.Lob, Element = element, Signature = signature, AoeRadius = 1f, ZoneDamage = zone, ZoneDuration = 2f,
        });

        Tap();
        Wait(1.5f);

        // Zones are the children of the area damage service. Inactive ones are no longer burning
        // and do not count.
        var areas = Scene.Find<AreaDamageService>()!.SceneObject.Children.ToArray();
        Assert.Equal(zones, areas.Count(area => area.Active));
    }

    [Theory]
    [InlineData(WeaponSignature.Mine)]
    [InlineData(WeaponSignature.Cluster)]
    [InlineData(WeaponSignature.Meteor)]
    public void FiringAllocatesNothing(WeaponSignature signature)
    {
        // With a signature and a zone, every shot tells two listeners where it ends.
        Equip(new()
        {
            Attack = AttackKind.Shoot, AttacksPerSecond = 30f, ProjectileCount = 5, Range = 3f,
            Signature = signature, ZoneDamage = 1f, ZoneDuration = 1f,
        });
        // The long hold brings the weapon into a steady state first, so that what is allocated
        // only once stays out of the measurement.
        Hold(9f);

        Assert.Equal(0, Allocation.Of(() => Hold(0.1f)));
    }
}
