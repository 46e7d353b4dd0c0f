/*
 * Checks how physics bodies move, blend between steps, collide and get pushed apart. The tests
 * place bodies and walls with the helpers of PhysicsTest, run fixed steps of 0.02 s through
 * FixedSteps or Drive, and compare positions and velocities with hand-worked numbers. Some call
 * Step with shorter frames, because the difference between a body's newest place and the blended
 * one of its Transform shows only between two fixed steps.
 */
namespace Veyldrift.Engine.Tests;

public sealed class BodyTests : PhysicsTest
{
    [Fact]
    public void DampingCanBeCancelledExactly()
    {
        var body = AddBody(Vector2.Zero);
        body.Damping = 6f;

        // A step divides the velocity by 1 + 6 * 0.02 = 1.12, so driving at 5 * 1.12 leaves
        // exactly 5, and 50 steps of 0.02 s cover 5 units.
        Drive(body, new(5f * 1.12f, 0f), steps: 50);

        AssertNear(new(5f, 0f), body.Position, 0.0001f);
        AssertNear(new(5f, 0f), body.Velocity, 0.0001f);
    }

    [Fact]
    public void FixedTicksSeeTheNewestPlaceAndFramesABlendedOne()
    {
        var body = AddBody(Vector2.Zero);
        var witness = body.SceneObject.Add<Witness>();
        body.Velocity = new(10f, 0f);

        // Nine frames of 5 ms hold two fixed steps, at 20 and 40 ms, each moving the body 0.2.
        // Ticks see the way from the previous to the newest place in quarters: 0.05 at 25 ms, 0.2
        // at 40 ms. The second fixed tick sees 0.2 in full, though the frame before showed 0.15.
        Step(9, 0.005);

        Assert.Equal([0f, 0.2f], witness.InFixedTicks, Near);
        Assert.Equal([0f, 0f, 0f, 0f, 0.05f, 0.1f, 0.15f, 0.2f, 0.25f], witness.InTicks, Near);
        AssertNear(new(0.4f, 0f), body.Position);

        static bool Near(float a, float b) => MathF.Abs(a - b) < 0.0001f;
    }

    [Theory]
    [InlineData("body")]
    [InlineData("object")]
    [InlineData("local")]
    public void SettingThePositionDropsTheBlendAndKeepsTheVelocity(string through)
    {
        var body = AddBody(Vector2.Zero);
        body.SceneObject.SetParent(new SceneObject("Parent", null, new(100f, 0f)));
        body.Velocity = new(10f, 0f);
        // Stops at 25 ms, a quarter into a blend, so that there is a blend to drop.
        Step(5, 0.005);

        var place = new Vector2(20f, 5f);
        _ = through switch
        {
            "body" => body.Position = place,
            "object" => body.Transform.Position = place,
            _ => body.Transform.LocalPosition = new(-80f, 5f),
        };

        // Queries see the new place before any step has run.
        Assert.True(Physics.AnyInCircle(place, 0.01f, 1 << Creatures));
        Assert.Equal(place, body.Position);
        // This frame, at 30 ms, holds no fixed step and would show a leftover blend. The next two
        // reach 40 ms, where the kept velocity adds 10 * 0.02 = 0.2.
        Step(1, 0.005);
        Assert.Equal(place, body.Transform.Position);
        Step(2, 0.005);
        AssertNear(new(20.2f, 5f), body.Position);
    }

    [Fact]
    public void ABodyKeepsItsPlaceWhenItsParentMovesAndTakesItsChildrenAlong()
    {
        var parent = new SceneObject("Parent");
        var body = new SceneObject("Body", parent, new(1f, 1f)).Add<PhysicsBody>();
        // The constructor takes a place in the world: (1, 2) is one unit above the body, not (1,
        // 2) away from it.
        var child = new SceneObject("Child", body.SceneObject, new(1f, 2f));
        body.Velocity = new(50f, 0f);

        parent.Transform.Position = new(7f, 7f);
        FixedSteps(2);

        // Two steps at speed 50 cover 2 units from (1, 1); the parent's move adds nothing. The
        // next checks are relative, since the Transform may still show a place behind the newest.
        AssertNear(new(3f, 1f), body.Position);
        AssertNear(body.Transform.Position + Vector2.Up, child.Transform.Position);
        AssertNear(body.Transform.Position - new Vector2(7f, 7f), body.Transform.LocalPosition);

        // Switching the object off ends the blend and leaves the Transform at the newest place;
        // (3, 1) less the parent's (7, 7) is (-4, -6).
        body.SceneObject.Active = false;
        AssertNear(new(3f, 1f), body.Transform.Position);
        AssertNear(new(-4f, -6f), body.Transform.LocalPosition);
    }

    [Fact]
    public void ATemplateThatWasNeverActiveHandsItsValuesToItsCopies()
    {
        var template = new SceneObject("Enemy") { Active = false, Layer = Creatures };
        var circle = template.Add<CircleCollider>();
        var original = template.Add<PhysicsBody>();
        (circle.Radius, circle.Offset) = (0.25f, new(0f, 0.5f));
        (original.Mass, original.Position, original.Velocity) = (3f, new(9f, 9f), new(0f, 5f));
        // A ceiling with its underside at y = 3. The inactive original must not move in spite of
        // its velocity.
        Fill(new(0, 3, 2, 1));
        FixedSteps();
        Assert.Equal(new Vector2(9f, 9f), original.Position);

        var copy = template.Copy(null, Vector2.One);
        copy.Active = true;
        FixedSteps(50);

        Assert.Equal(3f, copy.Get<PhysicsBody>()!.Mass);
        // The circle's top is 0.5 + 0.25 above the body, so it stops at 3 - 0.75 = 2.25. That
        // holds only if radius, offset, velocity and layer were all copied.
        AssertNear(new(1f, 2.25f), copy.Get<PhysicsBody>()!.Position);
    }

    [Fact]
    public void OverlapsPartByAShareAStepAndTheLighterBodyMovesMore()
    {
        var light = AddBody(Vector2.Zero, radius: 0.5f, mass: 1f);
        var heavy = AddBody(new(0.49f, 0f), radius: 0.5f, mass: 3f);

        FixedSteps();

        // The centres are 0.49 apart where 1 is needed. This step opens the gap by 0.2, shared
        // against the masses 1 and 3: 0.15 for the light body, 0.05 for the heavy one.
        AssertNear(new(-0.15f, 0f), light.Position, 0.0001f);
        AssertNear(new(0.54f, 0f), heavy.Position, 0.0001f);
    }

    [Fact]
    public void BodiesThatMeetTakeOneSpeedAlongTheLineBetweenThem()
    {
        // One step brings the light body to (0.16, 0), level with the heavy one and 0.94 away, so
        // they meet exactly along x. The shared speed is 8 * 1 / (1 + 3) = 2, and the light body's
        // y speed is untouched.
        var light = AddBody(new(0f, -0.02f), radius: 0.5f, mass: 1f);
        var heavy = AddBody(new(1.1f, 0f), radius: 0.5f, mass: 3f);
        light.Velocity = new(8f, 1f);

        FixedSteps();

        AssertNear(new(2f, 1f), light.Velocity);
        AssertNear(new(2f, 0f), heavy.Velocity);
    }

    [Fact]
    public void AFrozenBodyPushesButStandsAndOneThatIsNotSimulatedIsNotThere()
    {
        var turret = AddBody(Vector2.Zero);
        var walker = AddBody(new(-1f, 0f));
        (turret.IsFrozen, turret.Velocity) = (true, Vector2.One);

        Drive(walker, new(4f, 0f), steps: 50);
        Assert.Equal(Vector2.Zero, turret.Position);
        // Two radii of 0.32 touch at 0.64. The walker keeps pressing, so some overlap is allowed,
        // but it must not get through.
        Assert.InRange(walker.Position.X, -0.63f, -0.4f);

        (turret.IsFrozen, turret.IsSimulated, turret.Velocity) = (false, false, Vector2.One);
        Drive(walker, new(4f, 0f), steps: 50);
        Assert.Equal(Vector2.Zero, turret.Position);
        Assert.True(walker.Position.X > 3f);
        // The walker is past x = 3 by now, so only the turret's collider could be found here.
        Assert.False(Physics.AnyInCircle(Vector2.Zero, 1f, Physics.AllLayers));
    }

    [Fact]
    public void ADashPassesThroughABodyAndIsPushedOutWhenItEndsInside()
    {
        var enemy = AddBody(new(1f, 0f));
        var hero = AddBody(Vector2.Zero);
        hero.ExcludedLayers = 1 << Creatures;

        // 30 * 0.02 * 2 = 1.2 units, which ends the dash 0.2 past the enemy's centre, inside its
        // circle.
        Drive(hero, new(30f, 0f), steps: 2);
        Assert.Equal(new Vector2(1f, 0f), enemy.Position);

        hero.ExcludedLayers = 0;
        Drive(hero, Vector2.Zero, steps: 20);
        // Pushing out stops slightly short of the touching distance of 0.64.
        Assert.InRange(hero.Position.X - enemy.Position.X, 0.62f, 0.64f);
    }

    [Theory]
    [InlineData(6f, 3)]
    [InlineData(0.4f, 10)]
    public void SixtyBodiesOnOneSpotPartAlsoInACorner(float spot, int seconds)
    {
        var floor = new RectInt(0, 0, 12, 12);
        AddRoom(floor);
        // Centres on one spot have no line between them to be pushed along, so the simulation has
        // to find directions by itself.
        var crowd = Enumerable.Range(0, 60).Select(_ => AddBody(new(spot, spot))).ToList();

        FixedSteps(seconds * 50);

        foreach (var body in crowd)
        {
            // The radius is 0.32, so a body may sink into a wall by 0.001 at most. The upper limit
            // of 3 below catches bodies flung away from the crowd.
            Assert.True(((Rect)floor).Grown(-0.319f).Contains(body.Position));
            Assert.InRange(crowd.Where(other => other != body).Min(other => Vector2.Distance(body.Position, other.Position)), 0.6f, 3f);
        }
    }

    [Fact]
    public void AHeroPinnedByABossOverlapsTheBossAndNeverTheWall()
    {
        AddRoom(new(0, 0, 8, 8));
        var hero = AddBody(new(1f, 1f));
        var boss = AddBody(new(4f, 4f), radius: 0.9f, mass: 200f);

        for (int i = 0; i < 100; i++)
        {
            Drive(boss, new(-35f, -35f));
            Assert.True(new Rect(0f, 0f, 8f, 8f).Grown(-0.319f).Contains(hero.Position), $"{hero.Position}");
        }

        // Touching would be 0.32 + 0.9 = 1.22; with the hero stuck in the corner, the overlap has
        // to go to the boss.
        Assert.True(Vector2.Distance(hero.Position, boss.Position) < 1.2f);
        AssertNear(Vector2.Zero, hero.Velocity);
    }

    [Fact]
    public void ACrowdInSteadyPlayAllocatesNothing()
    {
        AddRoom(new(0, 0, 6, 6));
        var crowd = Enumerable.Range(0, 30).Select(i => AddBody(new(0.5f + i % 6, 0.5f + i / 6))).ToArray();
        var found = new Collider[16];

        // The first round lets buffers grow to their full size; only the second is measured. 120
        // steps of 3 degrees make a full turn, so both rounds drive the crowd through the same
        // velocities.
        Play();
        long before = GC.GetAllocatedBytesForCurrentThread();
        Play();

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);

        void Play()
        {
            for (int step = 0; step < 120; step++)
            {
                foreach (var body in crowd)
                    body.Velocity = Vector2.FromAngle(step * 3f) * 8f;
                Physics.FindInCircle(new(3f, 3f), 4f, Physics.AllLayers, found);
                Physics.FindInBox(new(3f, 3f), new(7f, 7f), 30f, Physics.AllLayers, found);
                Physics.CastCircle(Vector2.One, 0.5f, Vector2.One, 9f, Physics.AllLayers);
                FixedSteps();
            }
        }
    }

    /// <summary>
    /// Notes the x of its Transform in both kinds of tick, to show which place each of them gets to
    /// see.
    /// </summary>
    private sealed class Witness : Component
    {
        public List<float> InFixedTicks { get; } = [];
        public List<float> InTicks { get; } = [];

        protected override void OnFixedTick(float step) => InFixedTicks.Add(Transform.Position.X);

        protected override void OnTick(float deltaTime) => InTicks.Add(Transform.Position.X);
    }
}
