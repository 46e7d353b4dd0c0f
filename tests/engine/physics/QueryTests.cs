/*
 * Checks casts, overlap searches and collider properties against tiles, boxes and circles. The
 * tests build a small scene with the helpers of PhysicsTest and query it straight away, without a
 * step in between, so they also show that changes to colliders count at once. Some compare answers
 * with hand-worked numbers, others check thousands of seeded random casts against a simpler rule,
 * such as walking the way in small steps. WallMask picks the layer of walls, and Crates holds a
 * second copy of a wall where two kinds of collider are compared.
 */
namespace Veyldrift.Engine.Tests;

public sealed class QueryTests : PhysicsTest
{
    // The wall's near face is x = 2, from y = -2 to y = 2.
    private static readonly RectInt s_Wall = new(2, -2, 1, 4);

    /// <summary>
    /// Mere contact is no hit: a circle at 1.7 with radius 0.3 touches the face at 2 and hits only
    /// when it moves inwards. An overlap at the start hits at distance 0, whatever the direction. A
    /// cast ending exactly on the face misses, one reaching 2.01 hits. Directions need no unit
    /// length, as (7, 0) shows, and a radius of -1 acts as a ray.
    /// </summary>
    [Theory]
    [InlineData("ray", 0f, 0.5f, 0f, 1f, 0f, 5f, 2f)]
    [InlineData("along a seam", 0f, 1f, 0f, 7f, 0f, 5f, 2f)]
    [InlineData("circle", 0f, 0f, 0.3f, 1f, 0f, 5f, 1.7f)]
    [InlineData("ends on the face", 0f, 0f, 0f, 1f, 0f, 2f, null)]
    [InlineData("ends just behind it", 0f, 0f, 0f, 1f, 0f, 2.01f, 2f)]
    [InlineData("endless", 0f, 0f, -1f, 1f, 0f, float.PositiveInfinity, 2f)]
    [InlineData("touching, inwards", 1.7f, 0f, 0.3f, 1f, 1f, 5f, 0f)]
    [InlineData("touching, along", 1.7f, -3f, 0.3f, 0f, 1f, 6f, null)]
    [InlineData("touching, away", 1.7f, 0f, 0.3f, -1f, 0f, 5f, null)]
    [InlineData("ray from the face, away", 2f, 1f, 0f, -1f, 0f, 5f, null)]
    [InlineData("ray from the face, along", 2f, -1.5f, 0f, 0f, 1f, 3f, null)]
    [InlineData("overlapped, away", 1.8f, 0f, 0.3f, -1f, 0f, 5f, 0f)]
    [InlineData("inside on a seam", 2.4f, 1f, 0f, 0f, 1f, 5f, 0f)]
    [InlineData("no direction, overlapped", 1.8f, 0f, 0.3f, 0f, 0f, 5f, 0f)]
    [InlineData("no direction, touching", 1.7f, 0f, 0.3f, 0f, 0f, 5f, null)]
    [InlineData("no length", 1.7f, 0f, 0.3f, 1f, 0f, 0f, null)]
    public void TilesAndABoxAnswerACastAlike(
        string name, float x, float y, float radius, float wayX, float wayY, float length, float? distance)
    {
        Fill(s_Wall);
        // The same wall as one box on another layer, so each query sees just one of the two.
        AddBox(s_Wall, Crates);

        foreach (int layer in new[] { Walls, Crates })
        {
            var cast = Physics.CastCircle(new(x, y), radius, new(wayX, wayY), length, 1 << layer);
            Assert.True(distance.HasValue == cast.HasValue, $"{name} on layer {layer}");
            if (cast is not { } hit)
                continue;

            Assert.Equal(distance!.Value, hit.Distance, 0.0001f);
            // This holds inside as well: at x = 2.4 the left face is nearer than the right one at
            // 3. The seam at y = 1 is no surface and must not supply the normal.
            Assert.Equal(Vector2.Left, hit.Normal);
            AssertNear(new(2f, y), hit.Point);
            // Hits beyond distance 0 all travel straight along x, so y never changes.
            AssertNear(new(x + hit.Distance, y), hit.Centroid);
        }
    }

    [Fact]
    public void RaysAimedAtSeamsAndCornersNeverLeaveARoom()
    {
        var random = new Random(1);
        // Far from the origin, where floats are coarser and gaps between tiles would show more
        // easily.
        var floor = new RectInt(290, -210, 9, 7);
        AddRoom(floor);

        for (int i = 0; i < 5000; i++)
        {
            var from = new Vector2(floor.X + Between(random, 0.01f, 8.99f), floor.Y + Between(random, 0.01f, 6.99f));
            // Even rounds aim at the four corners, odd ones at whole x positions on the lower or
            // upper wall, where two tiles meet.
            var seam = new Vector2(floor.X + (i % 2 == 0 ? 9 * random.Next(2) : random.Next(10)), floor.Y + 7 * random.Next(2));

            // The line ends on the face, which is no hit. The ray goes on in the same direction
            // and would slip out here if the seam had a gap; its 30 units exceed the room's
            // diagonal of about 11.4.
            Assert.Null(Physics.CastLine(from, seam, WallMask));
            var hit = Assert.NotNull(Physics.CastRay(from, seam - from, 30f, WallMask));
            AssertNear(seam, hit.Point, 0.02f);
            Assert.True(Vector2.Dot(hit.Normal, seam - from) < 0f);
        }
    }

    [Fact]
    public void RandomCastsAgreeWithWalkingTheWay()
    {
        var random = new Random(2);
        Vector2 Anywhere() => new(Between(random, -10f, 10f), Between(random, -10f, 10f));
        for (int i = 0; i < 20; i++)
        {
            Fill(new(random.Next(-10, 10), random.Next(-10, 10), random.Next(1, 4), random.Next(1, 3)));
            AddBox(new(Anywhere(), new(Between(random, 0.1f, 2f), Between(random, 0.1f, 2f))));
            AddCircle(Anywhere(), Between(random, 0.1f, 1f));
        }

        for (int i = 0; i < 1000; i++)
        {
            // The radii go through 0, 0.2, 0.4 and 0.6, so each fourth cast is a ray.
            var (origin, way, radius) = (Anywhere(), Vector2.FromAngle(Between(random, 0f, 360f)), i % 4 * 0.2f);
            var cast = Physics.CastCircle(origin, radius, way, 6f, WallMask);

            // Up to just before the hit, or along all 6 units without one, the circle must be free
            // of walls. A hit at distance 0 gives no way to walk.
            for (float walked = 0f; walked < (cast?.Distance ?? 6f) - 0.002f; walked += 0.05f)
                Assert.False(Physics.AnyInCircle(origin + way * walked, radius, WallMask), $"Cast {i} went through something");
            // Moved 0.002 against the normal and grown by 0.001, the circle has to overlap what it
            // hit. Casts that start inside something are left out.
            if (cast is { Distance: > 0f } hit)
                Assert.True(Physics.AnyInCircle(hit.Centroid - hit.Normal * 0.002f, radius + 0.001f, WallMask), $"Cast {i} hit nothing");
        }
    }

    [Fact]
    public void CastsKeepTheNearestAndOverlapsTheOldest()
    {
        // Four circles for three slots, two of them on the same spot to force a tie.
        Collider[] row = [.. new[] { 5f, 3f, 1f, 3f }.Select(x => AddCircle(new(x, 0f), 0.4f))];
        var hits = new CastHit[3];
        var found = new Collider[3];
        List<Collider> all = [row[0]];

        Assert.Equal(3, Physics.CastCircle(Vector2.Zero, 0.1f, Vector2.Right, 9f, WallMask, hits));
        // Sorted by distance, with the older circle first in the tie at x = 3; the one at x = 5 is
        // dropped for want of room.
        Assert.Equal([row[2], row[1], row[3]], hits.Select(hit => hit.Collider));
        Assert.Equal(3, Physics.FindInCircle(Vector2.Zero, 9f, WallMask, found));
        Assert.Equal(row[..3], found);
        // The list already held a circle and still ends up with exactly four: the search replaces
        // its contents and lets it grow.
        Assert.Equal(4, Physics.FindInRect(new(-2000f, -2000f, 4000f, 4000f), WallMask, all));
        Assert.Equal(row, all);
    }

    [Theory]
    [InlineData(3f, 3f, 45f, true)]
    [InlineData(3f, 3f, -45f, false)]
    [InlineData(1.5f, 4.5f, 45f, false)]
    [InlineData(2.5f, 4.5f, 0f, true)]
    [InlineData(2f, 4.5f, 0f, false)]
    [InlineData(4.5f, 3.8f, 0f, false)]
    public void ATurnedBoxOverlapsOnlyWhatItReachesInto(float x, float y, float angle, bool overlaps)
    {
        Fill(new(4, 4, 1, 1));
        AddBox(new(4f, 4f, 1f, 1f));
        AddCircle(new(4.5f, 4.5f), 0.5f);

        // The box is 4 long and 0.4 high. Turned by 45 degrees at (3, 3), its end reaches about
        // 4.41 on both axes, into all three shapes. Level at (2, 4.5) it ends at x = 4 and only
        // touches, which does not count.
        Assert.Equal(overlaps ? 3 : 0, Physics.FindInBox(new(x, y), new(4f, 0.4f), angle, WallMask, new Collider[4]));
    }

    [Fact]
    public void EveryChangeCountsInTheSameFrame()
    {
        var box = AddBox(new(0f, 0f, 1f, 1f));
        // The steps share one box and build on each other, so their order matters. The probe's
        // circle spans x from 2.9 to 3.1.
        var probe = new Vector2(3f, 0.5f);
        (Action Change, bool IsFound)[] steps =
        [
            (() => { }, false),
            (() => box.Size = new(6f, 1f), true),
            (() => box.Transform.LocalScale = new(-0.5f, 1f), false),
            (() => box.Offset = new(4f, 0f), true),
            (() => box.Transform.Rotation = 90f, true),
            (() => box.Transform.Position += new Vector2(512f, 0f), false),
            (() => box.Transform.Position = Vector2.Half, true),
            (() => box.Enabled = false, false),
            (() => box.Enabled = true, true),
            (() => box.SceneObject.Layer = Crates, false),
            (() => box.SceneObject.Layer = Walls, true),
            (() => box.SceneObject.Active = false, false),
            (() => box.SceneObject.Active = true, true),
            (() => box.Size = new(900f, 900f), true),
            (() => box.SceneObject.Destroy(), false),
            (() => Fill(new(3, -1, 1, 3)), true),
            (() => Fill(new(3, 0, 1, 1), solid: false), false),
        ];

        Assert.All(steps, step =>
        {
            step.Change();
            Assert.Equal(step.IsFound, Physics.AnyInCircle(probe, 0.1f, WallMask));
        });
    }

    [Fact]
    public void TriggersAreSeenUnlessTheFilterSaysOtherwise()
    {
        Fill(s_Wall);
        WallTiles.IsTrigger = true;

        // A plain mask sees triggers; only the filter leaves them out.
        Assert.NotNull(Physics.CastLine(Vector2.Zero, new(5f, 0f), WallMask));
        Assert.Null(Physics.CastLine(Vector2.Zero, new(5f, 0f), new QueryFilter(WallMask, SeesTriggers: false)));
    }

    [Fact]
    public void ACollidersBoundsClosestPointAndBodyAreKnownWhileItIsOff()
    {
        var root = new SceneObject("Boss", null, new(10f, 0f));
        var circle = new SceneObject("Hull", root).Add<CircleCollider>();
        (circle.Enabled, circle.Offset, root.Transform.LocalScale) = (false, Vector2.Up, new(4f, 2f));
        Fill(s_Wall);

        // The offset is scaled to (0, 2), so the centre is (10, 2). The radius grows with the
        // larger scale, 4, from its default of 0.5 to 2.
        Assert.Equal(new Bounds(new(10f, 2f), new(4f, 4f)), circle.Bounds);
        Assert.Equal(new Vector2(8f, 2f), circle.ClosestPoint(new(0f, 2f)));
        // A point inside is its own closest point.
        Assert.Equal(new Vector2(9f, 2f), circle.ClosestPoint(new(9f, 2f)));
        Assert.Equal(new Vector2(3f, 2f), WallTiles.ClosestPoint(new(50f, 50f)));
        Assert.Equal(new Bounds(new(2.5f, 0f), new(1f, 4f)), WallTiles.Bounds);
        // The body is looked up through the parents, so adding one to the root attaches the
        // child's circle.
        Assert.Null(circle.AttachedBody);
        Assert.Same(root.Add<PhysicsBody>(), circle.AttachedBody);
    }

    [Fact]
    public void NumbersThatAreNoneFindNothingAndBreakNothing()
    {
        Fill(s_Wall);
        var nowhere = new Vector2(float.NaN, 0f);

        Assert.Null(Physics.CastRay(nowhere, Vector2.Right, 5f, WallMask));
        Assert.Null(Physics.CastRay(Vector2.Zero, nowhere, 5f, WallMask));
        Assert.Null(Physics.CastCircle(Vector2.Zero, float.NaN, Vector2.Right, float.NaN, WallMask));
        Assert.Null(Physics.CastRay(new(1e20f, 1e20f), Vector2.Right, 5f, WallMask));
        Assert.False(Physics.AnyInCircle(nowhere, 5f, WallMask));
        // An infinite radius is a valid question and finds the wall, unlike NaN.
        Assert.True(Physics.AnyInCircle(Vector2.Zero, float.PositiveInfinity, WallMask));
    }

    [Fact]
    public void TheDebugViewLeavesNothingBehind()
    {
        // Any root objects that the view may add must be gone once it is off, with no frame in
        // between.
        int roots = Scene.Roots.Length;

        Physics.ShowsDebugView = true;
        Physics.ShowsDebugView = false;

        Assert.Equal(roots, Scene.Roots.Length);
    }

    [Fact]
    public void WallsFollowTheCellSizeOfTheirGridAtOnce()
    {
        Fill(new(2, 0, 1, 1));
        // Without a grid, cells are 1 wide and cell 2 begins at x = 2; a cell size of 2 moves it
        // to 4, and destroying the grid brings it back.
        Assert.Equal(2f, DistanceToWall());

        var grid = Tiles.SceneObject.Add<TileGrid>();
        grid.CellSize = new Vector2(2f, 2f);
        Assert.Equal(4f, DistanceToWall());

        grid.Destroy();
        Assert.Equal(2f, DistanceToWall());

        static float? DistanceToWall() => Physics.CastRay(new(0f, 0.5f), Vector2.Right, 10f, WallMask)?.Distance;
    }

    [Fact]
    public void ThousandsOfCollidersLeaveOneObjectWithoutCopyingTheRest()
    {
        var holder = new SceneObject("Props");
        var boxes = Enumerable.Range(0, 3000).Select(_ => holder.Add<BoxCollider>()).ToList();

        long before = GC.GetAllocatedBytesForCurrentThread();
        // Destroys 2999 boxes from the oldest on. Copying the remaining references each time would
        // take about 36 MB on a 64-bit system; the limit of 500,000 bytes leaves some 166 per box,
        // including the copied list.
        boxes[1..].ForEach(box => box.Destroy());

        Assert.Same(boxes[0], Assert.Single(holder.Components.ToArray()));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 500_000);
    }
}
