/*
 * Builds a small lit room from a plan drawn in characters. The constructor sets up mood, camera,
 * ambient light and grading, then lays the tiles, shades the floor below the walls and furnishes
 * the room cell by cell. These steps read the plan through SignAt and the questions built on it:
 * IsFloor, IsFace and IsOpen. Hero and Aura are filled in while furnishing, so they can be used
 * once the constructor has returned. Build shows the room as a scene of its own and lets the hero
 * pace.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Gallery;

/// <summary>A furnished room under the game's light, 30 x 17 cells from the origin, with a hero who casts shadows.</summary>
internal sealed class DarkRoom
{
    /// <summary>
    /// Signs that count as wall. T, B and F are wall cells that also carry a hanging; every other
    /// sign, furniture included, stands on floor.
    /// </summary>
    private const string Walls = "#TBF";
    private const float RoofBrightness = 0.42f;
    private const float WallShadowAlpha = 0.6f;
    private const float WallShadowDepth = 0.625f;

    /// <summary>
    /// The first string is the top of the room and the last is y = 0. The rows must be equally
    /// long, since Size takes the width from the first, and one cell must hold '1', or Hero and
    /// Aura stay null.
    /// </summary>
    private static readonly string[] s_Plan =
    [
        "##############################",
        "##############################",
        "#########T#B#####F##B#T#######",
        "#####.....................####",
        "#####.c................c..####",
        "#####.............l.......####",
        "#####.......................##",
        "#####u......##.......2......##",
        "#####uv.....##..............##",
        "#####...l.....1.....s.......##",
        "#####.c................c..####",
        "#####...........3.........####",
        "#####rb..####.....o......x####",
        "#####b...##T#.............####",
        "#########..........###########",
        "#########..........###########",
        "#########..........###########",
    ];

    /// <summary>
    /// Sprites by sign. Furnish handles 'l', '2' and '3' in cases of their own but still looks up
    /// their keys here, so these entries must stay.
    /// </summary>
    private static readonly Dictionary<char, string> s_Standing = new()
    {
        ['r'] = "prop.crate", ['b'] = "prop.barrel", ['u'] = "prop.urn", ['v'] = "prop.vase", ['s'] = "prop.statue", ['o'] = "prop.bones",
        ['l'] = "prop.candle", ['2'] = "enemy.skelet.idle", ['3'] = "enemy.necromancer.idle",
    };

    private readonly RoomMood m_Mood;
    private readonly Sprite m_Glow = Stage.Glow();
    /// <summary>
    /// A copy, so that the higher intensity of flames does not reach everything else drawn with
    /// Stage.Unlit.
    /// </summary>
    private readonly Material m_Flame = Stage.Unlit.Copy("Flame");

    public DarkRoom(string place = "crypts")
    {
        m_Mood = RoomMood.Of(place);
        m_Flame.Set(SpriteProperties.Intensity, 1.6f);
        Camera = Stage.Camera((Vector2)Size / 2f, 426, 240);
        Stage.Ambient(Color.FromRgb(m_Mood.Ambient), m_Mood.Strength);
        Stage.Grade();
        LayTiles();
        ShadeWallFeet();
        foreach (var cell in Cells)
            Furnish(SignAt(cell.X, cell.Y), cell);
    }

    public static Vector2Int Size => new(s_Plan[0].Length, s_Plan.Length);

    public Camera Camera { get; }

    public SpriteRenderer Hero { get; private set; } = null!;

    public Light Aura { get; private set; } = null!;

    private static IEnumerable<Vector2Int> Cells => new RectInt(0, 0, Size.X, Size.Y).Cells();

    [Scene("dark-room", "torches, a hero's shadows and bloom; --place crypts|cathedral|frost|cinder|wood|mire, --post 0, --hurt 1")]
    private static void Build(SceneOptions options)
    {
        var room = new DarkRoom(options.Text("place", "crypts"));
        room.Camera.UsesPostProcessing = options.Number("post", 1) != 0;
        // Needs the grading that the DarkRoom constructor set up through Stage.Grade; without any,
        // the option does nothing.
        if (options.Number("hurt", 0) != 0 && Graphics.PostProcessing is { } post)
            (post.Aberration, post.VignetteIntensity, post.VignetteColor) = (0.55f, 0.5f, new Color(0.55f, 0.02f, 0.04f));

        var start = room.Hero.Transform.Position;
        // The cosine starts at 1, so the offset starts at 0 and the hero does not jump. He goes up
        // to 4 units left, reached after about 6.3 s, is back after 12.6 s, and never passes to
        // the right of his start.
        Mover.Play(time => room.Hero.Transform.Position = start + new Vector2(MathF.Cos(0.5f * time) - 1f, 0f) * 2f);
    }

    /// <summary>
    /// Turns y over, because the plan is written from the top down. Below the room the bottom row
    /// repeats, so the floor that leaves through the lower edge seems to go on; beyond the other
    /// three edges all is wall.
    /// </summary>
    private static char SignAt(int x, int y) => x >= 0 && x < Size.X && y < Size.Y ? s_Plan[Size.Y - 1 - Math.Max(0, y)][x] : '#';

    private static bool IsFloor(int x, int y) => !Walls.Contains(SignAt(x, y));

    /// <summary>
    /// A wall cell with floor right below it, the one whose front the viewer sees.
    /// </summary>
    private static bool IsFace(int x, int y) => !IsFloor(x, y) && IsFloor(x, y - 1);

    /// <summary>
    /// Floor or face: what a neighbouring wall must show an edge towards.
    /// </summary>
    private static bool IsOpen(int x, int y) => IsFloor(x, y) || IsFace(x, y);

    /// <summary>
    /// Smooth noise gathers the patches into areas. Elsewhere the cubed random value favours low
    /// numbers: anything below 0.5 gives floor_1, while 0.9 gives 8 * 0.729 = 5.8 and so floor_6.
    /// </summary>
    private static string FloorAt(int x, int y) => Noise.At(x / 3.2, y / 3.2) > 0.72f
        ? $"patch_{SharedRandom.Range(1, 4)}"
        : $"floor_{1 + (int)(8f * MathF.Pow(SharedRandom.Value, 3f))}";

    /// <summary>A wall above floor shows its face, the one above that its top, and those beside a room their edge.</summary>
    private static string? WallAt(int x, int y) =>
        IsFace(x, y) ? Sided(IsFloor(x - 1, y), IsFloor(x + 1, y), "wall_edge", SharedRandom.Value < 0.8f ? "wall_mid" : "wall_mid_b")
        : IsFace(x, y - 1) ? Sided(IsOpen(x - 1, y), IsOpen(x + 1, y), "wall_edge_bottom", "wall_top_mid")
        : IsOpen(x + 1, y) ? "wall_outer_mid_left"
        : IsOpen(x - 1, y) ? "wall_outer_mid_right"
        : IsFace(x + 1, y - 1) ? "wall_outer_top_left"
        : IsFace(x - 1, y - 1) ? "wall_outer_top_right"
        : null;

    /// <summary>
    /// An edge is drawn when exactly one side is open. In the pillar two cells wide, the left one
    /// has floor on its left alone and gets the stem with "_left"; open on both sides or on
    /// neither, a cell gets the plain name.
    /// </summary>
    private static string Sided(bool left, bool right, string stem, string neither) =>
        left == right ? neither : stem + (left ? "_left" : "_right");

    private Tile? TileOf(string? name, float brightness = 1f) =>
        name is null ? null : new Tile(Art.Sprite(m_Mood.KeyOf(name)), Color.White.Scaled(brightness));

    private void LayTiles()
    {
        var floor = Stage.Tiles("Floor", DrawLayers.Floor);
        var walls = Stage.Tiles("Walls", DrawLayers.Entities, -30000);
        var tops = Stage.Tiles("Wall tops", DrawLayers.Overhead);
        var solid = new SceneObject("Collision") { Layer = Light.WallLayer!.Value }.Add<TileLayer>();
        solid.Enabled = false;

        foreach (var cell in Cells)
        {
            var (x, y) = cell;
            // Wall cells get a darkened floor tile as well, which is what shows as roof where
            // WallAt returns null.
            floor.SetTile(cell, IsFloor(x, y) ? TileOf(FloorAt(x, y)) : TileOf("floor_1", RoofBrightness));
            if (!IsFloor(x, y))
            {
                walls.SetTile(cell, TileOf(WallAt(x, y)));
                // Every wall cell becomes solid, also those without a visible tile. The tile has
                // no sprite, because the other layers do the drawing.
                solid.SetTile(cell, new Tile(null) { IsSolid = true });
            }
            else if (!IsFloor(x, y - 1))
            {
                // The upper rim of a wall lies on the floor cell behind it, in the overhead layer,
                // so it covers the feet of whoever stands there.
                tops.SetTile(cell, TileOf(Sided(IsFloor(x - 1, y - 1), IsFloor(x + 1, y - 1), "wall_top", "wall_top_mid")));
            }
        }
    }

    private static void ShadeWallFeet()
    {
        List<Vector2> positions = [];
        List<Color> colors = [];
        List<int> triangles = [];
        foreach (var (x, y) in Cells.Where(cell => IsFace(cell.X, cell.Y)))
        {
            // Must come before the corners are added, because positions.Count is the index of this
            // quad's first corner: the second face gets 4, 5, 6 and 4, 6, 7.
            triangles.AddRange(((int[])[0, 1, 2, 0, 2, 3]).Select(corner => positions.Count + corner));
            positions.AddRange(new(x, y), new(x + 1, y), new(x + 1, y - WallShadowDepth), new(x, y - WallShadowDepth));
            // The two corners at the wall are dark and the two lower ones clear, so the shadow
            // fades out over 0.625 of a cell.
            colors.AddRange(Color.Black.WithAlpha(WallShadowAlpha), Color.Black.WithAlpha(WallShadowAlpha), Color.Clear, Color.Clear);
        }

        var shadows = new SceneObject("Wall shadows").Add<MeshRenderer>();
        shadows.Mesh = new Mesh { Positions = [.. positions], Colors = [.. colors], Triangles = [.. triangles] };
        (shadows.SortingLayer, shadows.Material) = (DrawLayers.FloorDecal, Stage.Unlit);
    }

    private void Furnish(char sign, Vector2Int cell)
    {
        // Lamps and hangings use the middle of the cell. Standing things are placed by their feet,
        // an eighth of a cell above its lower edge.
        Vector2 middle = cell + Vector2.Half, feet = cell + new Vector2(0.5f, 0.125f);
        var torch = Color.FromRgb(m_Mood.Torch);
        switch (sign)
        {
            case 'T':
                Hang("prop.torch", middle).Material = m_Flame;
                Stage.Lamp(middle, torch, 0.95f, 4.6f);
                break;
            case 'B':
                Hang("prop.wall_banner_blue", middle);
                break;
            case 'F':
                Hang("prop.wall_fountain_top", middle + Vector2.Up);
                Hang("prop.wall_fountain_mid_blue", middle);
                Hang("prop.wall_fountain_basin_blue", middle + Vector2.Down * (15f / 16f));
                Stage.Lamp(middle + Vector2.Down, Color.FromRgb(0x60a0ff), 0.6f, 2.6f);
                break;
            case 'c':
                Stand(m_Mood.KeyOf("column"), feet);
                break;
            case 'l':
                Stand(s_Standing[sign], feet).Material = m_Flame;
                Stage.Lamp(middle, torch, 0.6f, 2.1f);
                break;
            case '1':
                Hero = Stand("hero.knight_m.idle", feet);
                // A child of the hero, so the light and the shadows it casts move with him.
                Aura = Stage.Lamp(middle, Color.FromRgb(0xffe6c8), 0.9f, 4.5f, Hero.SceneObject);
                (Aura.CastsShadows, Aura.ShadowStrength) = (true, 0.65f);
                break;
            case '2' or '3':
                Stand(s_Standing[sign], feet).Outline(sign == '2' ? new Color(0.85f, 0.85f, 0.9f, 0.55f) : new Color(2f, 0.7f, 0.25f));
                break;
            case 'x':
                Stage.Put(Art.Sprite("prop.chest_full_open"), feet, DrawLayers.Entities);
                break;
            // Takes the remaining signs of the table. Plain floor and bare wall are not in it and
            // get nothing.
            case var _ when s_Standing.TryGetValue(sign, out string? key):
                Stand(key, feet);
                break;
        }
    }

    private static SpriteRenderer Hang(string key, Vector2 place)
    {
        var renderer = Stage.Put(key, place);
        // Just above the walls at -30000, yet far below whatever stands in the room.
        renderer.SortingOrder = -29990;
        return renderer;
    }

    private SpriteRenderer Stand(string key, Vector2 feet)
    {
        var renderer = Stage.Put(key, feet);
        var shadow = Stage.Put(m_Glow, feet, DrawLayers.Shadows, parent: renderer.SceneObject);
        shadow.Color = Color.Black;
        // The round glow, tinted black, becomes a flat shadow that widens with the sprite; as a
        // child it follows its owner.
        shadow.Transform.LocalScale = new Vector2(2.4f * renderer.Bounds.Size.X, 1f);
        return renderer;
    }
}
