/*
 * Tests what moves, holds or hides a hero from outside: DashMotion, PlayerMotion and
 * PlayerStealth. The motion tests put walls, foes or pits around the hero, let time pass and check
 * position, locked controls and excluded collision layers. The stealth tests send damage and
 * publish shots, since hiding works through the hero's damage filter and may end with an attack.
 */
using Veyldrift.Abilities;
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Tests;

public sealed class PlayerMotionTests : HeroTest
{
    /// <summary>
    /// The foe at 1.5 lies in the way of all three dashes. The third would go to 9, but the wall
    /// begins at 5.9 and the hero halts 0.32 before it.
    /// </summary>
    [Theory]
    [InlineData(4f, 0.2f, 4f)]
    [InlineData(3f, 0.13f, 3f)]
    [InlineData(9f, 0.3f, 5.58f)]
    public void AScriptedDashCoversItsDistanceThroughFoesButNotThroughWalls(float distance, float duration, float covered)
    {
        AddSolid<CircleCollider>(Layers.Enemy, new(1.5f, 0.3f));
        AddWall(new(6f, 0f), new(0.2f, 4f));
        var end = Vector2.Zero;
        // Takes the position at the moment of the callback. That it equals the final one shows
        // that the hero does not drift on afterwards.
        DashMotion.Begin(Hero, Vector2.Right, distance, duration, onEnd: _ => end = Hero.Position, passThroughEnemies: true);
        Assert.True(Hero.ControlsLocked);

        StepSeconds(duration + 0.1);
        Assert.Equal(covered, Hero.Position.X, 0.05f);
        Assert.Equal(covered, end.X, 0.05f);
        Assert.Equal(0, Hero.SceneObject.Get<PhysicsBody>()!.ExcludedLayers);
        Assert.False(Hero.ControlsLocked);
    }

    [Fact]
    public void ADashOfTheHerosOwnThatEndsMeanwhileDoesNotStopTheScriptedOne()
    {
        AddSolid<CircleCollider>(Layers.Enemy, new(5f, 0.3f));
        // Starts the hero's own dash, which runs out during the scripted one. If its end restored
        // the collision layers, the hero would get stuck at the foe at 5.
        Press(new PlayerIntent { Move = Vector2.Right, DashPressed = true });
        StepSeconds(0.1);
        float from = Hero.Position.X;
        DashMotion.Begin(Hero, Vector2.Right, 6f, 0.4f, passThroughEnemies: true);
        StepSeconds(0.6);

        Assert.Equal(from + 6f, Hero.Position.X, 0.1f);
        Assert.Equal(0, Hero.SceneObject.Get<PhysicsBody>()!.ExcludedLayers);
    }

    [Fact]
    public void ADashEndsWithItsHero()
    {
        int ends = 0;
        DashMotion.Begin(Hero, Vector2.Right, 4f, 0.2f, onEnd: _ => ends++);
        StepSeconds(0.1);
        Hero.Health.Kill();
        StepSeconds(0.1);
        Factory.Despawn();
        StepSeconds(0.5);

        // Death in the middle of the dash, removal of the hero and the time after it must add up
        // to one callback.
        Assert.Equal(1, ends);
    }

    [Fact]
    public void ControlsComeBackOnlyFromWhoHasTakenThem()
    {
        PlayerMotion.LockControls(Hero, 1f);
        // The shorter lock runs out first and must not free the controls that the longer one still
        // holds until 1 second.
        PlayerMotion.LockControls(Hero, 0.2f);
        StepSeconds(0.9);
        Assert.True(Hero.ControlsLocked);
        StepSeconds(0.2);
        Assert.False(Hero.ControlsLocked);

        // Locked directly by someone else this time, so the end of the timed lock must leave it in
        // place.
        Hero.ControlsLocked = true;
        PlayerMotion.LockControls(Hero, 0.1f);
        StepSeconds(0.3);
        Assert.True(Hero.ControlsLocked);
    }

    [Fact]
    public void ASpotIsSoughtAllRoundAndNeverBehindAWall()
    {
        AddWall(new(1f, 0f), new(0.2f, 3f));
        Assert.True(PlayerMotion.FindSpotAround(Vector2.Zero, Vector2.Right, 1.5f, out var spot));
        // Straight to the right lies behind the wall, which covers x from 0.9 to 1.1. At 80
        // degrees the spot is about (0.26, 1.48), on the hero's side of it.
        Assert.Equal(Vector2.FromAngle(80f) * 1.5f, spot);

        // The pit of radius 9 covers the whole circle of 1.5, so no direction is left.
        AddSolid<CircleCollider>(Layers.Pit, Vector2.Zero, pit => pit.Radius = 9f);
        Assert.False(PlayerMotion.FindSpotAround(Vector2.Zero, Vector2.Right, 1.5f, out spot));
        Assert.Equal(Vector2.Zero, spot);
    }

    [Theory]
    [InlineData(0f, 4f)]
    [InlineData(90f, 4f)]
    [InlineData(-90f, 0f)]
    public void FeetThatTouchAWallAreFreeToLeaveIt(float angle, float free)
    {
        // The wall's upper edge is at -1.02 + 1 = -0.02, well within the radius of 0.2, so the
        // circle overlaps it from the start. That must block only the way down into it, not the
        // way along or up.
        AddWall(new(0f, -1.02f), new(20f, 2f));

        Assert.Equal(free, PlayerMotion.FreeDistance(Vector2.Zero, Vector2.FromAngle(angle), 4f, radius: 0.2f), 0.01f);
    }

    [Fact]
    public void AHiddenHeroIsReachedByTrueDamageAlone()
    {
        int evaded = 0;
        EventBus.Subscribe<EvadedEvent>(_ => evaded++);
        var body = Hero.BodyRenderer!;
        PlayerStealth.Enter(Hero, 2f, breakOnAttack: true);
        // The second stealth takes over from the first: it lasts 5 seconds instead of 2 and bears
        // an attack, so the shot below does not end it.
        PlayerStealth.Enter(Hero, 5f, breakOnAttack: false);

        Assert.InRange(body.Color.A, 0.26f, 0.38f);
        Assert.True(Hero.Health.TakeDamage(Blow(5f)).Ignored);
        Assert.Equal(5f, Hero.Health.TakeDamage(Blow(5f) with { Flags = DamageFlags.TrueDamage }).Total);
        // Only the ignored hit counts as evaded; the true damage went through.
        Assert.Equal(1, evaded);

        EventBus.Publish(new WeaponFiredEvent(Hero.Weapons.Current!, Vector2.Right, Hero));
        StepSeconds(4.9);
        Assert.True(PlayerStealth.IsActive(Hero));
        StepSeconds(0.2);
        Assert.False(PlayerStealth.IsActive(Hero));
        Assert.Equal(1f, body.Color.A);
        Assert.False(Hero.Health.TakeDamage(Blow(5f)).Ignored);
    }

    [Fact]
    public void AnAttackEndsTheStealthThatDoesNotBearOne()
    {
        PlayerStealth.Enter(Hero, 2f, breakOnAttack: true);
        EventBus.Publish(new WeaponFiredEvent(Hero.Weapons.Current!, Vector2.Right, Hero));

        Assert.False(PlayerStealth.IsActive(Hero));
        // The filter must go along with the stealth, or the hero would still ignore hits while
        // visible.
        Assert.Null(Hero.Health.PreDamageFilter);
    }

    [Fact]
    public void EachHeroIsHiddenUntilItsOwnShot()
    {
        var friend = FakeHero.SpawnFriend();
        friend.Health.Setup(Team.Player, 100f);
        PlayerStealth.Enter(Hero, 2f, breakOnAttack: true);
        PlayerStealth.Enter(friend, 2f, breakOnAttack: true);

        // The weapon is the host's but the shooter named in the event is the friend, and the
        // shooter is what counts.
        EventBus.Publish(new WeaponFiredEvent(Hero.Weapons.Current!, Vector2.Right, friend));
        Assert.False(PlayerStealth.IsActive(friend));
        Assert.True(PlayerStealth.IsActive(Hero));

        EventBus.Publish(new WeaponFiredEvent(Hero.Weapons.Current!, Vector2.Right, Hero));
        Assert.False(PlayerStealth.IsActive(Hero));
    }
}
