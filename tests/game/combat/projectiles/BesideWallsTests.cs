/*
 * Presses a shooter against each of four walls around the origin, lets it shoot along the wall
 * both ways and away from it, and requires a shot to get clear of its start. The constructor
 * builds the walls and registers the services that shooting needs. Aims gives the twelve pairs of
 * side and direction, each test places its shooter and fires, and Expect steps the game until a
 * shot is far enough or the case counts as lost. Losses gather in m_Lost and are asserted only at
 * the end of a test, so one run names all failing cases.
 */
using Veyldrift.Abilities;
using Veyldrift.Bosses;
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Enemies;

namespace Veyldrift.Tests;

/// <summary>Whoever leans on a wall can still shoot along it and away from it, at each of the four sides of a room.</summary>
public sealed class BesideWallsTests : HeroTest
{
    private const float ToWall = 8f;
    /// <summary>
    /// How far a shot must be from its start to count as flown; one that ends in the wall beside
    /// the shooter does not get there.
    /// </summary>
    private const float Flown = 1.2f;

    private static readonly Vector2[] s_Sides = [Vector2.Up, Vector2.Right, Vector2.Down, Vector2.Left];

    private readonly ProjectileService m_Shots;
    private readonly List<string> m_Lost = [];

    public BesideWallsTests()
    {
        m_Shots = new SceneObject("[Projectiles]").Add<ProjectileService>();
        GameServices.Register<IProjectileService>(m_Shots);
        GameServices.Register<IPatternService>(new SceneObject("[Patterns]").Add<PatternService>());
        GameServices.Register<IWeaponFactory>(new WeaponFactory());
        // A wall is 4 thick with its middle 10 from the origin, so its inner face lies at 10 - 2 =
        // 8, which is ToWall. At a length of 30 the walls overlap in the corners and leave no
        // opening.
        foreach (var side in s_Sides)
            AddWall((ToWall + 2f) * side, Vector2.Abs(side) * 4f + Vector2.Abs(side.Perpendicular) * 30f);
    }

    [Fact]
    public void EveryWeaponShoots()
    {
        foreach (var weapon in ContentDB.Weapons.All)
        {
            // A weapon without a shooting attack still takes part if it sends out a wave. The rest
            // would be reported as lost for never having fired.
            if (weapon.Attack is not (AttackKind.Shoot or AttackKind.Charge or AttackKind.Boomerang) && weapon.WaveDamage <= 0.01f)
                continue;

            Hero.Weapons.SetSlot(Hero.Weapons.ActiveSlot, WeaponRolls.Ensure(weapon));
            foreach (var (side, aim) in Aims())
            {
                Lean(side);
                // Refilled for each case, so that no shot fails for lack of energy.
                Hero.AddEnergy(1000f);
                Intent = new() { Aim = aim, AimActive = true };
                // A hundred steps of aiming without fire separate two shots. The trigger is then
                // held for three steps and released, because a charged weapon shoots on release.
                Step(100);
                Intent = Intent with { Fire = true, FirePressed = true };
                Step(3);
                Intent = Intent with { Fire = false, FirePressed = false };
                Expect(weapon.Id, side, aim, Team.Player, Hero.HandPosition);
            }
        }
        Assert.True(m_Lost.Count == 0, string.Join("\n", m_Lost));
    }

    [Fact]
    public void EverySkillShoots()
    {
        var skills = new SkillRegistry();
        foreach (string id in new[] { "ranger.volley", "witch.fireball", "stalker.fan_of_knives" })
        {
            // First throws when no skill has the key, so a renamed key fails the test instead of
            // being passed over.
            var skill = ContentDB.Skills.All.First(skill => skill.BehaviourKey == id);
            foreach (var (side, aim) in Aims())
            {
                Lean(side);
                skills.Cast(skill, 1, Hero, aim);
                Expect(id, side, aim, Team.Player, Hero.HandPosition);
            }
        }
        Assert.True(m_Lost.Count == 0, string.Join("\n", m_Lost));
    }

    [Fact]
    public void EveryFoeShoots()
    {
        var enemies = new SceneObject("Enemies").Add<EnemyService>();
        // Foes whose PatternId names no known pattern have nothing to fire and are left out.
        foreach (var kind in ContentDB.Enemies.All.Where(static kind => ContentDB.Patterns.TryGet(kind.PatternId, out _)))
        {
            foreach (var (side, aim) in Aims())
            {
                var foe = (EnemyController)enemies.Spawn(kind, Vector2.Zero, new() { PlaySpawnFx = false })!;
                var body = foe.SceneObject.Get<CircleCollider>()!;
                // The collider's middle lies Offset away from the foe's position, hence the
                // subtraction. A body of radius 0.5 gets its middle 7.499 from the origin, which
                // leaves 0.001 between rim and wall.
                foe.Motor.TeleportTo((ToWall - body.Radius - 0.001f) * side - body.Offset);
                Step();
                foe.LockAim(foe.Center + 9f * aim);
                foe.FirePattern(lockAim: true);
                Expect(kind.Id, side, aim, Team.Enemy, foe.Center);
                // Each case has a foe of its own, removed here so that it cannot fire into the
                // next case.
                foe.DespawnImmediate();
            }
        }
        Assert.True(m_Lost.Count == 0, string.Join("\n", m_Lost));
    }

    [Fact]
    public void EveryBossShoots()
    {
        var bosses = new BossService();
        foreach (var def in ContentDB.Bosses.All)
        {
            // The room given to the boss is the square between the inner wall faces, from -8 to 8
            // on both axes. One boss serves all twelve cases and is destroyed before the next is
            // built.
            var boss = BossBuilder.Build(def, Vector2.Zero, new Rect(-ToWall, -ToWall, 2f * ToWall, 2f * ToWall), bosses);
            var body = boss.SceneObject.Get<CircleCollider>()!;
            foreach (var (side, aim) in Aims())
            {
                boss.PlaceAt((ToWall - body.Radius - 0.001f) * side - body.Offset);
                Step();
                boss.Fire(boss.ShotOrigin, aim, speed: 7f, null, Color.White, raw: 1f, scale: 2f);
                Expect(def.Id, side, aim, Team.Enemy, boss.ShotOrigin);
            }
            boss.SceneObject.Destroy();
        }
        Assert.True(m_Lost.Count == 0, string.Join("\n", m_Lost));
    }

    /// <summary>Along the wall, both ways, and away from it.</summary>
    private static IEnumerable<(Vector2 Side, Vector2 Aim)> Aims() =>
        from side in s_Sides
        from aim in new[] { side.Perpendicular, -side.Perpendicular, -side }
        select (side, aim);

    private void Lean(Vector2 side)
    {
        // Puts the middle of the body, not the hero's position, 0.321 from the wall's face.
        Hero.Teleport((ToWall - 0.321f) * side - HeroBody.Middle);
        Step();
    }

    /// <summary>A shot must get away from there.</summary>
    private void Expect(string who, Vector2 side, Vector2 aim, Team team, Vector2 from)
    {
        // Looks before it steps, so a shot that is already far enough counts at once. The 40 steps
        // leave time for a delayed shot to appear and travel.
        for (int frame = 0; frame < 40; frame++)
        {
            foreach (var shot in m_Shots.Active)
            {
                if (shot.Active && shot.Team == team && Vector2.Distance(shot.Transform.Position, from) > Flown)
                {
                    // Leftover shots would otherwise satisfy the next case. Returning right after
                    // this also keeps the loop from going on over a list that has just been
                    // cleared.
                    m_Shots.ClearAll();
                    return;
                }
            }
            Step();
        }
        m_Lost.Add($"{who} at {side} towards {aim}");
        m_Shots.ClearAll();
    }
}
