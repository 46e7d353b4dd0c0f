/*
 * Drives round bodies into walls, boxes and circles and checks where they end, what speed they
 * keep and which contacts they report. Each test builds its surroundings with the helpers of
 * PhysicsTest, runs fixed steps through Drive or FixedSteps, and then reads the body's position,
 * velocity or contacts. The expected numbers rest on two values that the tests bear out: a body
 * made without a radius has 0.32, and a fixed step lasts 0.02, so a speed of 5 covers 0.1 per
 * step. Several tests repeat their run around 300 or -300, where floats are coarser than near the
 * origin.
 */
namespace Veyldrift.Engine.Tests;

public sealed class SolidTests : PhysicsTest
{
    /// <summary>
    /// The 200 directions lie 1.8 degrees apart and so make one full turn. At speed 60 a step
    /// covers 1.2, and six steps cover 7.2, while the wall is 3 from the centre, so each run meets
    /// a wall at full speed.
    /// </summary>
    [Theory]
    [InlineData(0.08f, 0)]
    [InlineData(0.32f, 300)]
    [InlineData(0.9f, -300)]
    public void NothingGetsThroughAWallAtFullSpeed(float radius, int corner)
    {
        var floor = new RectInt(corner, corner, 6, 6);
        AddRoom(floor);
        var body = AddBody(floor.Center, radius);

        for (int i = 0; i < 200; i++)
        {
            body.Position = floor.Center;
            Drive(body, Vector2.FromAngle(i * 1.8f) * 60f, steps: 6);
            // The centre has to stay a radius away from the walls, less 0.0001 for rounding. With
            // radius 0.32 and corner 300 that allows 300.3199 to 305.6801 on both axes.
            Assert.True(((Rect)floor).Grown(-radius + 0.0001f).Contains(body.Position), $"{i * 1.8f} degrees: {body.Position}");
        }
    }

    /// <summary>
    /// The velocity points into the wall at 45 degrees. The part along the wall must survive whole
    /// and the part into it must vanish, without the body hopping or sinking.
    /// </summary>
    [Theory]
    [InlineData(false, 0.32f, 0, 6f)]
    [InlineData(false, 0.08f, 300, 30f)]
    [InlineData(true, 0.32f, 0, 6f)]
    [InlineData(true, 0.08f, 300, 2f)]
    [InlineData(true, 0.9f, 300, 30f)]
    public void SlidingAlongAWallIsStraightAndLosesNoSpeed(bool ofBoxes, float radius, int corner, float speed)
    {
        // The wall's upper face lies at the corner's height, and its length suits the fastest
        // case: from 1, 151 steps of 0.6 end at 91.6, still short of 100.
        AddWall(new(corner, corner - 1, 100, 1), ofBoxes);
        var body = AddBody(new(corner + 1f, corner + radius), radius);
        // The first step lets the body settle on the wall. Its height after that is the one that
        // the 150 measured steps have to keep.
        Drive(body, new(speed, -speed));
        float height = body.Position.Y;

        for (int i = 0; i < 150; i++)
        {
            var before = body.Position;
            Drive(body, new(speed, -speed));
            AssertNear(new(speed, 0f), body.Velocity, speed * 0.001f);
            AssertNear(new(before.X + speed * FixedStep, height), body.Position, 0.0002f);
        }
    }

    /// <summary>
    /// The speeds bring the body to both walls in the same step, the 17th: 1.68 at 0.1 per step and
    /// 2.68 at 0.16. It stops a radius short of 4 on each axis, with a velocity of exactly zero.
    /// </summary>
    [Fact]
    public void ACornerStopsABodyDeadAndLetsItGoAgain()
    {
        AddRoom(new(0, 0, 4, 4));
        var body = AddBody(new(2f, 1f));

        Drive(body, new(5f, 8f), steps: 30);
        AssertNear(new(3.68f, 3.68f), body.Position);
        Assert.Equal(Vector2.Zero, body.Velocity);

        // Pulling away from one wall while pressing on the other frees just the first axis: X goes
        // back by 0.1 and Y stays at 3.68.
        Drive(body, new(-5f, 8f));
        AssertNear(new(3.58f, 3.68f), body.Position);
        AssertNear(new(-5f, 0f), body.Velocity);
    }

    /// <summary>
    /// The body's centre at 1.15 is 0.17 too low to clear a column that ends at 1, so it has to be
    /// lifted to 1.32 on its way. Unhindered it would reach X = 4 in 50 steps, and the lower bound
    /// of 3.5 limits what the detour may cost.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ABodyThatClipsAColumnSlidesRoundIt(bool round)
    {
        if (round)
            AddCircle(new(0.5f, 0.5f), 0.5f);
        else
            Fill(new(0, 0, 1, 1));
        var body = AddBody(new(-1f, 1.15f));

        Drive(body, new(5f, 0f), steps: 50);

        Assert.InRange(body.Position.X, 3.5f, 4f);
        Assert.InRange(body.Position.Y, 1.32f, 1.36f);
    }

    /// <summary>
    /// The gap is one unit high, so the limit is a radius of 0.5, and the cases 0.49 and 0.51 sit
    /// close on both sides of it.
    /// </summary>
    [Theory]
    [InlineData(0.49f, true)]
    [InlineData(0.51f, false)]
    [InlineData(0.6f, false)]
    [InlineData(0.9f, false)]
    public void OnlyWhatFitsPassesAGap(float radius, bool passes)
    {
        // A column of eleven cells with one cell taken out again leaves the opening between Y = 0
        // and Y = 1. The body starts at 0.7, off the middle, so one that fits must also be led in
        // by the edge of the gap.
        Fill(new(0, -5, 1, 11));
        Fill(new(0, 0, 1, 1), solid: false);
        var body = AddBody(new(-2f, 0.7f), radius);

        Drive(body, new(8f, 0f), steps: 500);
        var resting = body.Position;
        Drive(body, new(8f, 0f));

        Assert.Equal(passes, resting.X > 0f);
        if (passes)
            return;

        // A body that is too large has to come to rest in the mouth of the gap. One more push must
        // neither shift it nor leave it with speed, which would show as trembling.
        AssertNear(resting, body.Position);
        AssertNear(Vector2.Zero, body.Velocity, 0.01f);
    }

    /// <summary>
    /// With radius 0.7 in a corridor one unit high, both walls push at once and no place is free of
    /// overlap. The body must settle halfway, at Y = 0.5, instead of being thrown from wall to
    /// wall, and still run freely along the corridor: 50 steps of 0.1 take it from 3 to 8.
    /// </summary>
    [Fact]
    public void ABodyTooLargeForItsCorridorRestsInTheMiddleAndCanLeave()
    {
        AddRoom(new(0, 0, 20, 1));
        var body = AddBody(new(3f, 0.2f), radius: 0.7f);

        FixedSteps(10);
        var resting = body.Position;
        FixedSteps();
        AssertNear(resting, body.Position);
        AssertNear(new(3f, 0.5f), resting);

        Drive(body, new(5f, 0f), steps: 50);
        AssertNear(new(8f, 0.5f), body.Position, 0.01f);
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 300)]
    [InlineData(3, -300)]
    public void RandomRunsThroughClutterNeverEnterASolid(int seed, int corner)
    {
        var random = new Random(seed);
        var floor = new RectInt(corner, corner, 16, 16);
        AddRoom(floor);
        Vector2 Anywhere() => new(corner + Between(random, 0f, 16f), corner + Between(random, 0f, 16f));
        for (int i = 0; i < 15; i++)
        {
            Fill(new(corner + random.Next(16), corner + random.Next(16), 1, 1));
            AddBox(new(Anywhere(), new(Between(random, 0.1f, 1.5f), Between(random, 0.1f, 1.5f))));
            AddCircle(Anywhere(), Between(random, 0.1f, 0.6f));
        }

        var bodies = new List<(PhysicsBody Body, float Radius)>();
        while (bodies.Count < 20)
        {
            // A place that already touches a wall is drawn again, because the check after each
            // step takes for granted that the body started outside the solids.
            var (place, radius) = (Anywhere(), Between(random, 0.08f, 0.7f));
            if (!Physics.AnyInCircle(place, radius, WallMask))
                bodies.Add((AddBody(place, radius, mass: Between(random, 0.6f, 200f)), radius));
        }

        var wishes = new Vector2[bodies.Count];
        for (int step = 0; step < 600; step++)
        {
            for (int i = 0; i < bodies.Count; i++)
            {
                // Half of the directions are multiples of 45 degrees, which meet the straight
                // faces and corners of cells head-on. The other half are arbitrary.
                float angle = random.Next(2) == 0 ? 45f * random.Next(8) : Between(random, 0f, 360f);
                if (random.Next(20) == 0)
                    wishes[i] = Vector2.FromAngle(angle) * Between(random, 0f, 60f);
                // The wish is set again before each step, since a solid takes speed away. It
                // changes about once in 20 steps, so bodies keep pressing into the corners that
                // they have found.
                bodies[i].Body.Velocity = wishes[i];
            }

            FixedSteps();
            // The search circle is 0.002 smaller than the body, so resting against a solid doesn't
            // count as being inside it.
            foreach (var (body, radius) in bodies)
                Assert.True(((Rect)floor).Contains(body.Position) && !Physics.AnyInCircle(body.Position, radius - 0.002f, WallMask));
        }

        Assert.Empty(Errors);
    }

    /// <summary>
    /// The gate fills an opening from X = 0 to 3 in a wall between Y = 0 and 1. A body at 0.3 is
    /// nearer to the lower side and leaves at -0.32, one at 0.7 leaves at 1.32. The side of the
    /// opening, 0.4 to the left, is no way out, as solid wall lies behind it.
    /// </summary>
    [Theory]
    [InlineData(0.3f, -0.32f)]
    [InlineData(0.7f, 1.32f)]
    [InlineData(-0.1f, -0.32f)]
    public void AGateThatShutsOnABodyPutsItOutOnItsOwnSide(float stoodAt, float comesOutAt)
    {
        Fill(new(-5, 0, 13, 1));
        Fill(new(0, 0, 3, 1), solid: false);
        var gate = AddBox(new(0f, 0f, 3f, 1f));
        gate.Enabled = false;
        var body = AddBody(new(0.4f, stoodAt));
        FixedSteps();

        gate.Enabled = true;
        for (int i = 0; i < 8; i++)
        {
            var before = body.Position;
            FixedSteps();
            // The way out is 0.62 for the first two cases and may not be taken in one jump. At no
            // more than about 0.25 per step it needs at least three of the eight steps.
            Assert.InRange(Vector2.Distance(before, body.Position), 0f, 0.2501f);
        }

        AssertNear(new(0.4f, comesOutAt), body.Position);
    }

    /// <summary>
    /// The block covers two by two units near the room's corner, often with the body inside it and
    /// the outer walls close by. Pushing the body out by the shortest way could put it behind a
    /// wall, so it must end within the floor and clear of solids, even while it is driven in a
    /// random direction.
    /// </summary>
    [Fact]
    public void ABlockThatRisesOverABodyNeverPutsItBehindTheWall()
    {
        var random = new Random(5);
        var floor = new RectInt(0, 0, 5, 5);
        AddRoom(floor);
        var body = AddBody(Vector2.Zero);

        for (int trial = 0; trial < 300; trial++)
        {
            var stood = body.Position = new(Between(random, 0.33f, 2f), Between(random, 0.33f, 2f));
            FixedSteps();
            var block = AddBox(new(random.Next(2), random.Next(2), 2f, 2f));
            Drive(body, Vector2.FromAngle(Between(random, 0f, 360f)) * 5f, steps: 20);
            Assert.True(((Rect)floor).Contains(body.Position) && !Physics.AnyInCircle(body.Position, 0.31f, WallMask), $"From {stood}");
            block.SceneObject.Destroy();
        }
    }

    [Fact]
    public void ABodyPutIntoAWallComesBackIntoItsRoom()
    {
        var random = new Random(4);
        var floor = new RectInt(0, 0, 12, 8);
        AddRoom(floor);
        var body = AddBody(Vector2.Zero);

        // The counter goes up at the end of the loop, so points that fall on the floor are drawn
        // again and 300 real trials take place. The points reach up to one unit beyond each wall.
        for (int trial = 0; trial < 300;)
        {
            var inWall = new Vector2(Between(random, -1f, 13f), Between(random, -1f, 9f));
            if (((Rect)floor).Contains(inWall))
                continue;

            var stood = body.Position = new(Between(random, 0.4f, 11.6f), Between(random, 0.4f, 7.6f));
            // This step runs with the body standing in the room, so physics has met it there
            // before it is put into the wall. After that it has 16 steps to be back, a radius less
            // 0.001 away from the walls.
            FixedSteps();
            body.Position = inWall;
            FixedSteps(16);
            Assert.True(((Rect)floor).Grown(-0.319f).Contains(body.Position), $"From {stood} into {inWall}, out at {body.Position}");
            trial++;
        }
    }

    /// <summary>
    /// Contacts are reported as a layer mask, and taking them empties it: a floor that the body
    /// keeps touching must not be reported a second time.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyRunningIntoAWallIsANewContact(bool ofBoxes)
    {
        AddWall(new(0, -1, 11, 1), ofBoxes);
        AddWall(new(10, 0, 1, 5), ofBoxes);
        var body = AddBody(new(1f, 1f));

        // Three steps bring the centre from 1 to 0.7, still above the 0.32 at which it touches the
        // floor. Ten more steps reach it.
        Drive(body, new(0f, -5f), steps: 3);
        Assert.Equal(0, body.TakeNewContacts());
        Drive(body, new(0f, -5f), steps: 10);
        Assert.Equal(WallMask, body.TakeNewContacts());
        // Eighty steps bring the body from X = 1 to 9, short of the second wall, which it touches
        // at 9.68. The next ten steps run into that wall and give the one new contact.
        Drive(body, new(5f, -5f), steps: 40);
        Drive(body, new(5f, 0f), steps: 40);
        Assert.Equal(0, body.TakeNewContacts());
        Drive(body, new(5f, 0f), steps: 10);
        Assert.Equal(WallMask, body.TakeNewContacts());
        Drive(body, new(5f, -5f), steps: 10);
        Assert.Equal(0, body.TakeNewContacts());
    }

    /// <summary>
    /// The crate's near face is at X = 1, so a body that is stopped rests at 0.68. One that passes
    /// covers 20 steps of 0.2 and reaches 4.
    /// </summary>
    [Theory]
    [InlineData("solid", true)]
    [InlineData("static body", true)]
    [InlineData("trigger", false)]
    [InlineData("other layer", false)]
    [InlineData("excluded by the body", false)]
    [InlineData("excluding the body", false)]
    [InlineData("burrowed", false)]
    public void WhatStopsABody(string variant, bool stops)
    {
        var crate = AddBox(new(1f, -1f, 1f, 2f), Crates);
        var body = AddBody(Vector2.Zero);
        // The step comes before the variant is set, so physics already knows the crate as a plain
        // solid and has to notice each later change.
        FixedSteps();
        crate.IsTrigger = variant == "trigger";
        crate.SceneObject.Layer = variant == "other layer" ? 3 : Crates;
        body.ExcludedLayers = variant == "excluded by the body" ? 1 << Crates : 0;
        body.SceneObject.Get<Collider>()!.Enabled = variant != "burrowed";
        // An exclusion counts from either side: here the crate's own static body refuses the
        // layer, above it was the moving body.
        if (variant is "static body" or "excluding the body")
        {
            var holder = crate.SceneObject.Add<PhysicsBody>();
            holder.IsStatic = true;
            holder.ExcludedLayers = variant == "excluding the body" ? 1 << Creatures : 0;
        }

        Drive(body, new(10f, 0f), steps: 20);

        AssertNear(new(stops ? 0.68f : 4f, 0f), body.Position);
    }
}
