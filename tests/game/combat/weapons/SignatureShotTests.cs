/*
 * Checks what signatures make of a shot: bursts that spread, a pull, mines, orbits, delayed blasts
 * and a vortex. Most tests equip a shooting weapon, tap once and wait for the effect before
 * looking at foes or at Flying. PushedBody records knockback instead of moving, so pulls can be
 * measured.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Tests;

public sealed class SignatureShotTests : WeaponTest
{
    [Fact]
    public void WhoeverDiesOfABoneburstBurstsToo()
    {
        AddFoe(new(2f, 0f), health: 1f);
        Health[] ring = [.. Enumerable.Range(0, 12).Select(i => AddFoe(new Vector2(2f, 0f) + Vector2.FromAngle(30f * i) * 2f, health: 1f))];
        // Stands 4.5 from the first foe but 2.5 from the ring's foe at (4, 0), so a burst of the
        // ring can reach it.
        var far = AddFoe(new(6.5f, 0f));
        Equip(new() { Attack = AttackKind.Shoot, Signature = WeaponSignature.Boneburst, Damage = 20f });

        Tap();
        Wait(1f);

        Assert.InRange(ring.Count(foe => !foe.IsAlive), 6, 12);
        Assert.True(far.Current < 100f);
    }

    [Fact]
    public void AHarpoonPullsTheFoeToTheHero()
    {
        var foe = AddFoe(new(6f, 0f));
        var body = foe.SceneObject.Add<PushedBody>();
        // The weapon's own knockback is off, so the push measured is the harpoon's. It is negative
        // because the hero stands to the left.
        Equip(new() { Attack = AttackKind.Shoot, Signature = WeaponSignature.Harpoon, Knockback = 0f });

        Tap();
        Wait(1f);

        Assert.Equal(-28f, body.Push.X, 2f);
    }

    [Fact]
    public void AMineLiesInWait()
    {
        Equip(new() { Attack = AttackKind.Shoot, Signature = WeaponSignature.Mine, ProjectileSpeed = 9f, Range = 4f });
        Tap();
        // An ordinary shot would cover its range of 4 in under half a second. The mine is still
        // there after five, and is used up when a foe comes near.
        Wait(5f);
        var mine = Assert.Single(Flying);

        var foe = AddFoe(mine.Position + new Vector2(0.7f, 0f));
        Wait(0.1f);

        Assert.True(foe.Current < 100f);
        Assert.Empty(Flying);
    }

    [Fact]
    public void ThreeShotsOrbitTheHeroAtOnceApart()
    {
        Equip(new() { Attack = AttackKind.Shoot, Signature = WeaponSignature.Orbit, ProjectileCount = 3 });
        Tap();
        Wait(0.5f);

        var places = Flying.ConvertAll(shot => shot.Position - HeroBody.Chest);
        Assert.Equal(3, places.Count);
        Assert.All(places, place => Assert.Equal(1.45f, place.Length, 0.01f));
        // Three places at equal distance add up to zero only when they are 120 degrees apart.
        Assert.Equal(0f, (places[0] + places[1] + places[2]).Length, 0.05f);
    }

    [Fact]
    public void OrbitingShotsCutAFoeWhoHasComeInsideTheirCircle()
    {
        Equip(new() { Attack = AttackKind.Shoot, Signature = WeaponSignature.Orbit, Damage = 1f });
        Tap();
        Wait(0.5f);

        // At 0.7 from the chest the foe is well inside the orbit of 1.45, where a shot keeping to
        // its circle could pass it by.
        var foe = AddFoe(HeroBody.Chest + new Vector2(0.7f, 0f));
        Wait(1.5f);

        Assert.True(foe.Current < 100f);
    }

    [Theory]
    [InlineData(WeaponSignature.Cluster, 0.6f, 6)]
    [InlineData(WeaponSignature.Singularity, 1.2f, 2)]
    [InlineData(WeaponSignature.Meteor, 0.5f, 2)]
    public void AnExplosiveShotSetsOffItsSignature(WeaponSignature signature, float seconds, int blasts)
    {
        // The fake records the calls, so blasts are counted however little they would hit.
        var area = Fake.Register<IAreaDamage>();
        Equip(new() { Attack = AttackKind.Shoot, Signature = signature, AoeRadius = 1f, Range = 3f });

        Tap();
        Wait(0.45f + seconds);

        Assert.Equal(blasts, area.CallsOf(nameof(IAreaDamage.Explode)).Count());
    }

    [Fact]
    public void AVortexPullsEveryBodyTowardsItself()
    {
        var far = AddFoe(new(3f, 0f)).SceneObject;
        // A further collider on the same body must not bring a second pull, hence the single push
        // expected below.
        far.Add<BoxCollider>();
        var pushed = far.Add<PushedBody>();
        var inside = AddFoe(new(0.2f, 0f)).SceneObject.Add<PushedBody>();

        SignatureBlasts.Singularity(Vector2.Zero, default, Color.White);
        Step();
        Step(seconds: 0.01);

        Assert.Equal((-3.894f, 1), (MathF.Round(pushed.Push.X, 3), pushed.Pushes));
        Assert.Equal(0, inside.Pushes);
    }

    private sealed class PushedBody : Component, IKnockbackable
    {
        public Vector2 Push { get; private set; }

        public int Pushes { get; private set; }

        public void ApplyKnockback(Vector2 impulse)
        {
            // Keeps only the latest impulse; the count reveals whether there were more.
            Push = impulse;
            Pushes++;
        }
    }
}
