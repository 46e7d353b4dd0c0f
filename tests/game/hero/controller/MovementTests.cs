/*
 * Plays the hero through simulated frames and checks where it ends up and how fast it moves. Tests
 * set Intent or call the hero directly, let time pass with Step or StepSeconds, then read velocity
 * and position. Wall, chill and camera are put in place by the tests that need them.
 */
using Veyldrift.Combat;
using Veyldrift.CombatSystems;
using Veyldrift.Contracts;
using Veyldrift.Stats;

namespace Veyldrift.Tests;

public sealed class MovementTests : HeroTest
{
    [Fact]
    public void TheHeroIsSoonAtFullSpeedAndSoonStands()
    {
        // The input has length 5, yet the speed must be exactly MoveSpeed: a long input gives the
        // direction but no extra speed.
        Intent = new() { Move = new(3f, 4f) };
        StepSeconds(0.2);
        Assert.Equal(Hero.Stats.Get(StatType.MoveSpeed), Hero.Velocity.Length, 0.001f);
        Assert.Equal(new Vector2(3f, 4f).Angle, Hero.Velocity.Angle, 0.01f);

        Intent = default;
        StepSeconds(0.2);
        Assert.Equal(Vector2.Zero, Hero.Velocity);
    }

    [Fact]
    public void AChillSlowsTheHero()
    {
        // Registered before the new hero is spawned, because the status receiver is looked up on
        // that hero.
        GameServices.Register<ICombatComponents>(new CombatComponents());
        Hero = Spawn(Run);
        Hero.SceneObject.Get<IStatusReceiver>()!.ApplyStatus(StatusType.Chill, 0f, 0f);
        Intent = new() { Move = Vector2.Right };
        StepSeconds(0.5);

        Assert.Equal(0.7f * Hero.Stats.Get(StatType.MoveSpeed), Hero.Velocity.X, 0.001f);
    }

    [Fact]
    public void WallsStopTheHeroButDoNotHoldIt()
    {
        // The wall is centred at y = 1.5 and 1 high, so its lower edge lies at y = 1. The hero
        // stops 0.62 below that and slides on along x.
        AddWall(new(0f, 1.5f), new(20f, 1f));
        Intent = new() { Move = new Vector2(1f, 1f).Normalized };
        StepSeconds(1);

        Assert.Equal(1f - 0.32f - 0.3f, Hero.Position.Y, 0.02f);
        Assert.InRange(Hero.Position.X, 3f, 4f);
    }

    [Fact]
    public void PushesAddUpToALimitAndDieAway()
    {
        // Five pushes of 6 would add up to 30; the limit keeps the speed at 14 or less.
        for (int push = 0; push < 5; push++)
            Hero.ApplyKnockback(new(6f, 0f));
        Step(2);
        Assert.InRange(Hero.Velocity.X, 9f, 14f);

        StepSeconds(0.6);
        Assert.Equal(Vector2.Zero, Hero.Velocity);
    }

    /// <summary>
    /// The limit itself does not cut: 6 leaves the camera alone, 6.01 moves it once.
    /// </summary>
    [Theory]
    [InlineData(6f, 0)]
    [InlineData(6.01f, 1)]
    public void OnlyALongTeleportTakesTheCameraAlong(float distance, int cuts)
    {
        var camera = Fake.Register<ICameraRig>();
        Hero.Teleport(new(distance, 0f));
        Step();

        Assert.Equal(new Vector2(distance, 0f), Hero.Position);
        Assert.Equal(cuts, camera.CallsOf("Follow").Count());
    }

    [Fact]
    public void NothingMovesTheHeroWhileItsControlsAreLocked()
    {
        Intent = new() { Move = Vector2.Right, DashPressed = true };
        Hero.ControlsLocked = true;
        StepSeconds(0.5);

        Assert.Equal(Vector2.Zero, Hero.Position);
    }

    [Fact]
    public void AHeroWhoWalksAndFiresAllocatesNothing()
    {
        UseRealInput();
        SimulatedInput.SetKey(Key.D, true);
        SimulatedInput.SetMouseButton(MouseButton.Left, true);
        StepSeconds(1);

        // The second played before keeps first-use allocations out of the 30 measured frames.
        Assert.Equal(0, Allocation.Of(() => Step(30)));
        Assert.True(Hero.Position.X > 4f);
    }
}
