/*
 * Checks the collision that GuestWorld makes of wall bits and prop boxes. Each test hands walls or
 * props to m_World, pushes a hero of radius 0.32 with Walk and compares where it comes to rest.
 * Bits turns a drawn picture into the bytes that SetWalls takes.
 */
using Veyldrift.Combat;
using Veyldrift.Net;

namespace Veyldrift.Game.Tests;

/// <summary>A hero walks against the walls and props that the host told of.</summary>
public sealed class GuestWorldTests : GameTest
{
    private readonly GuestWorld m_World;
    private readonly PhysicsBody m_Hero;

    public GuestWorldTests()
    {
        m_World = GuestWorld.Create(null);
        var hero = new SceneObject("Hero") { Layer = Layers.Player };
        hero.Add<CircleCollider>().Radius = 0.32f;
        m_Hero = hero.Add<PhysicsBody>();
    }

    [Fact]
    public void TheHeroSlidesAlongAWallOfManyPiecesUpToTheNextOne()
    {
        m_World.SetWalls(new RectInt(0, 0, 3, 1), [0xFF]);
        m_World.SetWalls(new RectInt(0, 1, 7, 8), Bits(
            """
            #######
            ##....#
            .#....#
            ##....#
            .#....#
            ##....#
            .#....#
            #######
            """));
        // Column 1 is solid all the way up and ends at x = 2, so the hero slides along x = 2.32
        // until the wall at y = 8 stops it at 8 - 0.32 = 7.68.
        Walk(new Vector2(2.32f, 2.5f), new Vector2(-1f, 6f), seconds: 2f);
        Assert.Equal(2.32f, m_Hero.Position.X, 0.02f);
        Assert.Equal(7.68f, m_Hero.Position.Y, 0.02f);

        // The second SetWalls has replaced the first: a cell left over at y = 0 would stop the
        // hero at -0.32.
        Walk(new Vector2(1f, -1f), new Vector2(0f, 1f), seconds: 1f);
        Assert.Equal(0f, m_Hero.Position.Y, 0.02f);

        var shadows = m_World.SceneObject.GetInChildren<TileLayer>()!;
        Assert.Equal(Light.WallLayer, shadows.SceneObject.Layer);
        Assert.True(shadows.IsSolid(new(0, 1)));
        Assert.False(shadows.IsSolid(new(2, 2)));
    }

    [Fact]
    public void EveryPropStopsTheHeroAndOnlyTheHighOnesStopShots()
    {
        // The one flag makes the first box low; the second has none and counts as high. The sliver
        // at x = 1 must not stop the hero, who would then rest at 0.68.
        m_World.SetProps([new Rect(2f, 0f, 1f, 1f), new Rect(5f, 0f, 1f, 1f), new Rect(1f, 0f, 0.005f, 1f)], [false]);
        Walk(new Vector2(0f, 0.5f), new Vector2(6f, 0f), seconds: 1f);
        Assert.Equal(1.68f, m_Hero.Position.X, 0.02f);

        Assert.False(Physics.AnyInCircle(new Vector2(2.5f, 0.5f), 0.1f, Layers.BlocksProjectiles));
        Assert.True(Physics.AnyInCircle(new Vector2(5.5f, 0.5f), 0.1f, Layers.BlocksProjectiles));
    }

    private static byte[] Bits(string picture)
    {
        string[] rows = picture.Split('\n');
        // The lowest row comes first, and each byte fills from its lowest bit: seven walls and
        // then a gap give 0x7F.
        string cells = string.Concat(rows.Reverse());
        byte[] bits = new byte[(cells.Length + 7) / 8];
        for (int i = 0; i < cells.Length; i++)
            bits[i / 8] |= (byte)((cells[i] == '#' ? 1 : 0) << (i % 8));
        return bits;
    }

    private void Walk(Vector2 from, Vector2 velocity, float seconds)
    {
        m_Hero.Position = from;
        for (float left = seconds; left > 0f; left -= 0.02f)
        {
            m_Hero.Velocity = velocity;
            Host.Step(1, 0.02f);
        }
    }
}
