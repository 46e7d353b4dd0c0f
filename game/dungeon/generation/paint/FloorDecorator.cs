/*
 * Lights and adorns the north walls, lights the corridors and strews litter, and holds the sprites
 * and generators that the class shares. The grid's flags carry what one step has to tell the next:
 * WallDecor marks a face that is taken, Decal a floor cell that is. DecorateNorthWall settles the
 * landmark, walks the wall from left to right, and then sees to the walls inside the room. Props
 * keep off the floor under a torch only if its face is flagged by then, so the north wall has to
 * be done before DecorateRoom.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>
/// Dresses a painted floor with torches, banners, decals and props. All is drawn from one generator, so a floor looks the same
/// every time, and one draw more or less moves every later prop.
/// </summary>
public sealed partial class FloorDecorator
{
    private const int Salt = 0xDEC0;
    private const int DressingSalt = 0xD4E55;
    /// <summary>
    /// Used for props and for the torches at even steps. Corner candles and the torch sought from
    /// the middle make do with 1.
    /// </summary>
    private const int DoorClearance = 2;
    private const int ShortestCorridorWithTorch = 6;
    private const int ShortestInnerWallWithTorch = 3;
    private const int CorridorTorchGap = 3;
    private const int InnerTorchGap = 4;
    private const int CorridorCellsPerDecal = 18;
    private const int TriesPerDecal = 6;
    private const float GooChance = 0.2f;
    private const float HoleChance = 0.04f;
    private const float BloodChance = 0.18f;
    private const float OpenFloorRefusalChance = 0.55f;

    /// <summary>Whoever glances over the floor in a fight must not take bones for a foe.</summary>
    private const float LitterAlpha = 0.5f;

    private static readonly string[] s_StatueKeys =
        ["prop.statue", "prop.gravestone", "prop.grave", "prop.tombstone", "prop.statue_1", "prop.statue_2"];

    private readonly CellGrid m_Grid;
    private readonly BiomeTheme m_Theme;
    private readonly DungeonPainter m_Painter;
    private readonly SceneObject m_Props;
    /// <summary>
    /// Kept besides the generators, since the landmark is rolled from the room's place and the seed
    /// and so uses up no draw.
    /// </summary>
    private readonly int m_Seed;
    private readonly Rng m_Rng;
    /// <summary>
    /// Has a salt of its own, so its draws leave the sequence of m_Rng untouched.
    /// </summary>
    private readonly Rng m_DressingRng;
    private readonly Sprite? m_Column;
    private readonly List<Sprite> m_Breakables = [];
    private readonly List<Sprite> m_Statues;
    private readonly List<Vector2> m_Flames = [];

    public FloorDecorator(CellGrid grid, BiomeTheme theme, DungeonPainter painter, SceneObject props, int seed)
    {
        (m_Grid, m_Theme, m_Painter, m_Props, m_Seed) = (grid, theme, painter, props, seed);
        m_Rng = new Rng(seed ^ Salt);
        m_DressingRng = new Rng(seed ^ DressingSalt);
        // The theme's own column goes before the common ones. There may be none at all.
        m_Column = theme.Column.Exists() ? theme.Column : Art.FirstSprite("prop.column", BiomeTheme.Base + "column");
        m_Statues = [.. BiomeTheme.AllOf(s_StatueKeys)];

        // At most one kind of crate, whereas every barrel, pot and the like that is found goes in.
        m_Breakables.AddRange(BiomeTheme.AllOf("prop.crate", BiomeTheme.Base + "crate").Take(1));
        m_Breakables.AddRange(BiomeTheme.AllOf("prop.barrel", "prop.pot", "prop.urn", "prop.vase", "prop.crate_small"));
        // The biome's own stand twice in the list, to be picked twice as often.
        foreach (var sprite in BiomeTheme.AllOf(theme.BreakableProps))
            m_Breakables.AddRange(sprite, sprite);
    }

    /// <summary>
    /// The doorway grows by the distance on all sides, so cells diagonal to it count as near too.
    /// </summary>
    public static bool NearDoor(RoomPlan room, int x, int y, int distance) =>
        room.Doorways.Exists(door => door.Cells.Grown(distance).Contains(x, y));

    /// <summary>A wall face with no edge on which nothing hangs yet.</summary>
    public bool IsPlainFace(int x, int y) => WallAutotiler.WallAt(m_Grid, x, y) == WallPiece.Face && !m_Grid.Has(x, y, CellFlags.WallDecor);

    /// <summary>Torches at even steps, with banners, goo and cracks between them. No room stays without a light.</summary>
    public void DecorateNorthWall(RoomPlan room, bool boss)
    {
        // Has to come before the torches: it needs bare faces, and TorchOrLandmark asks which of
        // them it took.
        RaiseLandmark(room, boss);
        int y = room.Rect.YMax;
        // A boss room has a fixed step and draws nothing for it; others draw 6, 7 or 8.
        int spacing = boss ? 4 : m_Rng.Range(6, 9);
        int nextTorch = room.Rect.XMin + m_Rng.Range(1, 3);
        bool isLit = false;
        for (int x = room.Rect.XMin + 1; x < room.Rect.XMax - 1; x++)
        {
            // A skipped face does not move the next torch on. One due at 9 beside a door hangs on
            // the first face after it that will do, say 11, and the step is counted from there.
            if (!IsPlainFace(x, y) || NearDoor(room, x, y, DoorClearance) || m_Painter.HasFaceOverride(new(x, y)))
                continue;

            if (x < nextTorch)
            {
                AdornFace(x, y, bannerChance: boss ? 0.3f : 0.12f);
                continue;
            }

            TorchOrLandmark(new(x, y));
            (nextTorch, isLit) = (x + spacing, true);
        }

        // This search goes nearer to doors and also takes faces with an override, so it can still
        // succeed where the loop found nothing.
        if (!isLit)
            LightFromTheMiddle(room);
        // Done before the loop, the overrides would make it skip these faces, and with them their
        // draws and the landmark's light.
        ClearBehindLandmark();
        LightInnerWalls(room);
    }

    public void DecorateCorridor(CorridorPlan corridor)
    {
        if (corridor.Hidden)
            return;

        foreach (var piece in corridor.Extra)
        {
            TorchAbove(piece);
            if (corridor.Style == CorridorStyle.Antechamber && piece is { Width: >= 3, Height: >= 3 })
                AntechamberCandles(piece);
        }

        var main = corridor.Rect;
        if (corridor.Horizontal && main.Width >= ShortestCorridorWithTorch)
            TorchAbove(main);

        // A biome without bones and blood in its rooms has none between them either.
        int decals = m_Theme.DecalDensity > 0f ? Math.Max(1, main.Width * main.Height / CorridorCellsPerDecal) : 0;
        // These are tries, not decals: a corridor of 12 by 3 cells has two, and one that hits a
        // taken cell is not made up for.
        for (int tries = 0; tries < decals; tries++)
        {
            var (x, y) = AnyCellOf(main);
            if (IsFloorWithout(x, y, CellFlags.Doorway | CellFlags.Decal))
                Decal(x, y);
        }
    }

    /// <summary>Bones, rubble and blood, mostly along the walls.</summary>
    public void ScatterDecals(RoomPlan room)
    {
        // Density is decals per cell: 0.05 in a room of 20 by 10 gives 10, varied by up to 30 %
        // either way.
        int wanted = Maths.RoundToInt(m_Theme.DecalDensity * room.Rect.Width * room.Rect.Height * m_Rng.Range(0.7f, 1.3f));
        // The limit is read anew each time. Each decal placed takes six tries off it, and at none
        // wanted the loop ends.
        for (int tries = 0; tries < TriesPerDecal * wanted; tries++)
        {
            var (x, y) = AnyCellOf(room.Rect);
            if (!IsFloorWithout(x, y, CellFlags.AnyHazard | CellFlags.Doorway | CellFlags.Decal))
                continue;
            // Drawn for open floor only, of which 45 % is kept; cells beside a wall are taken at
            // once.
            if (!TouchesWall(x, y) && m_Rng.Chance(OpenFloorRefusalChance))
                continue;

            Decal(x, y);
            wanted--;
        }
    }

    public void Decal(int x, int y)
    {
        // The chance is drawn only if the theme has blood.
        var sprites = m_Theme.BloodDecals.Count > 0 && m_Rng.Chance(BloodChance) ? m_Theme.BloodDecals : m_Theme.Decals;
        m_Painter.SetDecal(new(x, y), m_Rng.Pick(sprites), PaleFloorTint(0.1f).Scaled(0.95f).WithAlpha(LitterAlpha));
        m_Grid.AddFlags(x, y, CellFlags.Decal);
    }

    private void AdornFace(int x, int y, float bannerChance)
    {
        // Side by side, the same hole or banner would show as a pattern.
        float roll = m_Rng.Value();
        // Only the left neighbour matters, as the wall is dressed from left to right. The roll is
        // drawn by now, so a face refused here uses up one number as well.
        if (m_Painter.HasFaceOverride(new(x - 1, y)))
            return;

        // One roll decides among all three. With a banner chance of 0.12, less than that is a
        // banner, from there to 0.2 is goo, above 0.96 is a crack, and the rest stays bare. A low
        // roll that finds no room for a banner can still become goo.
        if (roll < bannerChance && m_Theme.Banners.Count > 0 && IsPlainFace(x - 1, y) && IsPlainFace(x + 1, y))
        {
            m_Painter.SetFaceOverride(new(x, y), m_Rng.Pick(m_Theme.Banners));
        }
        else if (roll < GooChance && m_Theme.FaceGoo.Exists() && m_Theme.MossAmount > 0.1f)
        {
            m_Painter.SetFaceOverride(new(x, y), m_Theme.FaceGoo);
            if (m_Theme.GooBase.Exists() && IsFloorWithout(x, y - 1, CellFlags.AnyHazard))
                m_Painter.SetFloorOverride(new(x, y - 1), m_Theme.GooBase);
        }
        else if (roll > 1f - HoleChance && m_Theme.FaceCracked.Exists())
        {
            m_Painter.SetFaceOverride(new(x, y), m_Theme.FaceCracked);
        }
    }

    private void LightFromTheMiddle(RoomPlan room)
    {
        int y = room.Rect.YMax;
        // Works outwards from the centre, left before right, and stops at the first face that will
        // do.
        for (int distance = 0; distance < room.Rect.Width / 2; distance++)
        {
            foreach (int x in (ReadOnlySpan<int>)[room.CenterCell.X - distance, room.CenterCell.X + distance])
            {
                if (!IsPlainFace(x, y) || NearDoor(room, x, y, distance: 1))
                    continue;

                TorchOrLandmark(new(x, y));
                return;
            }
        }

        // No face would do, so a candle on the floor keeps the room from being dark.
        Candle(new Vector2(room.WorldCenter.X, y - 1.2f), lit: true);
    }

    /// <summary>A torch in the middle of each wall that the room's shape adds, for those of the north wall do not reach it.</summary>
    private void LightInnerWalls(RoomPlan room)
    {
        foreach (var (x, y) in room.Rect)
        {
            // Only the first face of a run goes on, so each run is measured once. At the room's
            // left edge a run starts anew, even if it comes from outside.
            if (!m_Grid.IsFace(x, y) || (m_Grid.IsFace(x - 1, y) && x > room.Rect.XMin))
                continue;

            int length = 1;
            while (x + length < room.Rect.XMax && m_Grid.IsFace(x + length, y))
                length++;

            // A run of 5 from x = 4 has its middle at 6. So has a run of 4, for an even one leans
            // to the right.
            var middle = new Vector2Int(x + length / 2, y);
            if (length >= ShortestInnerWallWithTorch && !HasTorchWithin(middle, InnerTorchGap))
                Torch(middle);
        }
    }

    private void TorchAbove(RectInt piece)
    {
        // YMax is the row just above the piece. Where the piece opens upwards there is no plain
        // face, and so no torch.
        var face = new Vector2Int(piece.XMin + piece.Width / 2, piece.YMax);
        if (IsPlainFace(face.X, face.Y) && !HasTorchWithin(face, CorridorTorchGap))
            Torch(face);
    }

    /// <summary>
    /// Anything flagged as wall decor counts as a torch, the light behind a landmark included. The
    /// distance reaches out in a square.
    /// </summary>
    private bool HasTorchWithin(Vector2Int cell, int distance) => m_Grid.HasAny(RectInt.Around(cell, distance), CellFlags.WallDecor);

    private void AntechamberCandles(RectInt chamber)
    {
        // Two opposite corners only, bottom left and top right.
        foreach (var (x, y) in (ReadOnlySpan<Vector2Int>)[new(chamber.XMin, chamber.YMin), new(chamber.XMax - 1, chamber.YMax - 1)])
        {
            if (IsFloorWithout(x, y, CellFlags.Decal))
                Candle(Feet(x, y, CandleLift), lit: m_Rng.Chance(0.5f));
        }
    }

    /// <summary>
    /// Takes two draws, x before y, whether or not the caller can use the cell. The upper bounds
    /// are left out, so the result lies within the area.
    /// </summary>
    private Vector2Int AnyCellOf(RectInt area) => new(m_Rng.Range(area.X, area.X + area.Width), m_Rng.Range(area.Y, area.Y + area.Height));

    private bool IsFloorWithout(int x, int y, CellFlags flags) => m_Grid.IsFloor(x, y) && !m_Grid.Has(x, y, flags);

    /// <summary>
    /// Looks at the four straight neighbours; a wall that meets only the cell's corner does not
    /// count.
    /// </summary>
    private bool TouchesWall(int x, int y) =>
        m_Grid.IsSolid(x - 1, y) || m_Grid.IsSolid(x + 1, y) || m_Grid.IsSolid(x, y + 1) || m_Grid.IsSolid(x, y - 1);

    /// <summary>What lies on the floor takes only some of its tint, and so stands out from it.</summary>
    private Color PaleFloorTint(float paleness) => Color.Lerp(m_Theme.FloorTint, Color.White, paleness);
}
