/*
 * Checks that shots begin close enough to the shooter to hit something that touches the hero. The
 * first test goes through all weapons that are not lobbed; for each of eight directions Hits
 * places a target, fires and tells whether its health fell, and the misses are reported together.
 * The second test fires nothing and only asks Muzzles where a shot would begin on a guest's
 * screen.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Tests;

/// <summary>Whoever shoots hits also the foe or the crate right before them.</summary>
public sealed class CloseFoeTests : HeroTest
{
    /// <summary>
    /// Distance between the middles of hero and target. With the target's radius of 0.3 its rim is
    /// 0.33 from the hero's middle.
    /// </summary>
    private const float Touching = 0.63f;

    [Theory]
    [InlineData(Layers.Enemy, Team.Enemy)]
    [InlineData(Layers.Destructible, Team.Neutral)]
    public void EveryWeaponThatIsNotThrownHitsWhatTouchesTheHero(int layer, Team team)
    {
        GameServices.Register<IProjectileService>(new SceneObject("[Projectiles]").Add<ProjectileService>());
        GameServices.Register<IAreaDamage>(new SceneObject("[AreaDamage]").Add<AreaDamageService>());
        GameServices.Register<IWeaponFactory>(new WeaponFactory());
        List<string> missed = [];
        foreach (var weapon in ContentDB.Weapons.All.Where(static weapon => weapon.Attack != AttackKind.Lob))
        {
            Hero.Weapons.SetSlot(Hero.Weapons.ActiveSlot, weapon);
            for (int angle = 0; angle < 360; angle += 45)
            {
                if (!Hits(Vector2.FromAngle(angle), layer, team))
                    missed.Add($"{weapon.Id} at {angle} degrees");
            }
        }

        Assert.True(missed.Count == 0, string.Join("\n", missed));
    }

    [Fact]
    public void AGuestsOwnShotsBeginBeforeTheHostsFoes()
    {
        // This object has no collider, so only its entry in GuestSeat.Foes can tell that a foe
        // stands here.
        var foe = new SceneObject("Picture", null, HeroBody.Middle + new Vector2(Touching, 0f));
        GuestSeat.Active = true;
        GuestSeat.Foes.Add(new GuestFoe(Node: 7, Vector2.Zero, Radius: 0.3f, foe.Transform));

        var muzzle = Muzzles.Of(Hero.SceneObject, HeroBody.Middle + Vector2.Right, Team.Player);

        // The muzzle was asked for 1 to the right, beyond the foe, and must be pulled back to the
        // foe's near rim at 0.63 - 0.3 = 0.33.
        Assert.Equal(Touching - 0.3f, muzzle.X, 0.01f);
    }

    private bool Hits(Vector2 way, int layer, Team team)
    {
        Hero.Teleport(Vector2.Zero);
        var foe = AddSolid<CircleCollider>(layer, HeroBody.Middle + Touching * way, static body => body.Radius = 0.3f).Add<Health>();
        // Far more health than a shot takes, so the target outlives the attack and its health can
        // be read afterwards.
        foe.Setup(team, 1000f);
        Hero.AddEnergy(1000f);
        Step(30);

        // A mouse that points at the foe's middle; a drawn bow is let go.
        Intent = new() { Aim = (foe.Transform.Position - Hero.HandPosition).Normalized, AimActive = true, Fire = true, FirePressed = true };
        Step();
        // The press lasts one step and the hold 60 more. After the release, 150 steps leave time
        // for charged or slow shots to arrive.
        Intent = Intent with { FirePressed = false };
        Step(60);
        Intent = Intent with { Fire = false };
        Step(150);
        bool isHurt = foe.Current < foe.Max;
        // The target goes and 30 idle steps follow, so that this attack does not run into the next
        // direction.
        foe.SceneObject.Destroy();
        Intent = default;
        Step(30);
        return isHurt;
    }
}
