/*
 * Sets up the layers, an empty tile wall and the building helpers that physics tests share. The
 * constructor lets creatures collide and creates the wall object, so a derived test can fill
 * cells, add colliders and bodies, and then advance time. FixedSteps and Drive make each frame
 * exactly one fixed step long, which lets tests count movement in steps.
 */
namespace Veyldrift.Engine.Tests;

/// <summary>A host with a layer of walls, on which tests draw their rooms and put their bodies.</summary>
public abstract class PhysicsTest : HostedTest
{
    /// <summary>
    /// Layers are bit numbers; masks need 1 &lt;&lt; layer, as in WallMask.
    /// </summary>
    protected const int Creatures = 9;
    protected const int Walls = 12;
    protected const int Crates = 16;
    protected const int WallMask = 1 << Walls;
    protected const float FixedStep = 0.02f;

    /// <summary>
    /// One tile serves for all solid cells.
    /// </summary>
    private readonly Tile m_Solid = new(null) { IsSolid = true };

    protected PhysicsTest()
    {
        // Bodies from AddBody lie on the Creatures layer, and this mask lets them meet each other,
        // walls and crates.
        Physics.LetCollide(Creatures, (1 << Creatures) | WallMask | (1 << Crates));
        var walls = new SceneObject("Walls") { Layer = Walls };
        Tiles = walls.Add<TileLayer>();
        WallTiles = walls.Add<TileCollider>();
    }

    protected TileLayer Tiles { get; }

    protected TileCollider WallTiles { get; }

    protected static PhysicsBody AddBody(Vector2 position, float radius = 0.32f, float mass = 1f)
    {
        // The collider comes first and the body joins it on the same object.
        var body = AddCircle(position, radius, Creatures).SceneObject.Add<PhysicsBody>();
        body.Mass = mass;
        return body;
    }

    protected static CircleCollider AddCircle(Vector2 center, float radius, int layer = Walls)
    {
        var circle = new SceneObject("Circle", null, center) { Layer = layer }.Add<CircleCollider>();
        circle.Radius = radius;
        return circle;
    }

    protected static BoxCollider AddBox(Rect area, int layer = Walls)
    {
        // The object stands at the centre of the area, because a box extends evenly to both sides
        // of it.
        var box = new SceneObject("Box", null, area.Center) { Layer = layer }.Add<BoxCollider>();
        box.Size = area.Size;
        return box;
    }

    /// <summary>
    /// A NaN distance fails as well, since no comparison with NaN is true.
    /// </summary>
    protected static void AssertNear(Vector2 expected, Vector2 actual, float tolerance = 0.002f) =>
        Assert.True(Vector2.Distance(expected, actual) <= tolerance, $"Expected {expected}, but it is {actual}.");

    protected static float Between(Random random, float min, float max) => min + random.NextSingle() * (max - min);

    protected void Fill(RectInt cells, bool solid = true)
    {
        // YMax and XMax are left out, so a width of 1 fills one column. Setting null clears a
        // cell.
        for (int y = cells.YMin; y < cells.YMax; y++)
        {
            for (int x = cells.XMin; x < cells.XMax; x++)
                Tiles.SetTile(new(x, y), solid ? m_Solid : null);
        }
    }

    /// <summary>Walls one cell thick around the floor.</summary>
    protected void AddRoom(RectInt floor)
    {
        // The order matters: the block that is one cell larger is filled first and then hollowed
        // out.
        Fill(floor.Grown(1));
        Fill(floor, solid: false);
    }

    /// <summary>A wall made of tiles, or of as many boxes lying flush.</summary>
    protected void AddWall(RectInt cells, bool ofBoxes)
    {
        if (!ofBoxes)
            Fill(cells);
        // Counts row by row: with a width of 3, box 4 lands at column 1, row 1. The loop does
        // nothing for a wall of tiles.
        for (int i = 0; ofBoxes && i < cells.Width * cells.Height; i++)
            AddBox(new(cells.X + i % cells.Width, cells.Y + i / cells.Width, 1f, 1f));
    }

    protected void FixedSteps(int count = 1) => Step(count, FixedStep);

    /// <summary>Sets the velocity before every step, as a hero or an enemy does.</summary>
    protected void Drive(PhysicsBody body, Vector2 velocity, int steps = 1)
    {
        for (int i = 0; i < steps; i++)
        {
            // Damping and collisions change the velocity during a step, so setting it once would
            // not hold the speed.
            body.Velocity = velocity;
            FixedSteps();
        }
    }
}
