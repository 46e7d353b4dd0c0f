/*
 * Dresses the town's wall faces with fountains, torches, banners and cracks, and sets lit columns
 * on the floor. HangOnWalls goes through the grid row by row from the top, counting plain faces
 * since the last torch. It draws from the generator shared with the rest of the builder, so its
 * place in Build and the order of its cells help decide how the town looks. RaiseColumns works
 * from a fixed list.
 */
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

// What hangs on the town's walls, and the columns before them.
public sealed partial class HubBuilder
{
    private const int CellsToBanner = 3;
    private const int CellsToTorch = 6;
    private const float CrackChance = 0.08f;

    private static readonly Vector2Int[] s_Fountains = [new(-13, 11), new(14, 11)];
    private static readonly Vector2Int[] s_Columns = [new(-4, 10), new(4, 10), new(-14, 2), new(14, 2), new(-14, -3), new(14, -3)];

    /// <summary>How high a light hangs above the foot of its post.</summary>
    private static readonly Vector2 s_Lamp = new(0f, 2.1f);

    /// <summary>Along a long wall, banners and torches take turns.</summary>
    private void HangOnWalls()
    {
        foreach (var (x, y) in s_Fountains)
        {
            if (IsFace(x, y) && m_Grid.IsSpawnable(x, y - 1))
                m_Decorator.WallFountain(new(x, y), blood: false, Props);
        }

        int banner = 0;
        var bounds = m_Grid.Bounds;
        for (int y = bounds.YMax - 1; y >= bounds.YMin; y--)
        {
            // Starting at 3 puts the first torch before any banner: plain faces count 4, 5, 6,
            // with a torch on the third if it has plain faces on both sides. From 0 again, the
            // third face after it may take a banner and the sixth the next torch.
            int since = CellsToBanner;
            for (int x = bounds.XMin; x < bounds.XMax; x++)
            {
                if (!m_Decorator.IsPlainFace(x, y))
                {
                    since = Math.Max(since, CellsToBanner);
                    continue;
                }

                since++;
                bool isRoomy = m_Decorator.IsPlainFace(x - 1, y) && m_Decorator.IsPlainFace(x + 1, y);
                if (isRoomy && since >= CellsToTorch)
                {
                    m_Decorator.Torch(new(x, y));
                    since = 0;
                }
                else if (isRoomy && since == CellsToBanner && m_Theme.Banners.Count > 0)
                {
                    m_Painter.SetFaceOverride(new(x, y), m_Theme.Banners[banner++ % m_Theme.Banners.Count]);
                }
                else if (m_Rng.Chance(CrackChance) && m_Theme.FaceCracked.Exists())
                {
                    // The chance is rolled before the picture is looked for, so a theme without
                    // one uses up as many numbers and later draws stay the same.
                    m_Painter.SetFaceOverride(new(x, y), m_Theme.FaceCracked);
                }
            }
        }
    }

    private void RaiseColumns()
    {
        foreach (var cell in s_Columns)
        {
            if (!m_Grid.IsSpawnable(cell.X, cell.Y))
                continue;

            m_Decorator.Column(cell);
            FloorDecorator.AddLight(Props, FeetIn(cell) + s_Lamp, s_Lamplight, Lamplight, LamplightRadius);
        }
    }

    private bool IsFace(int x, int y) => WallAutotiler.WallAt(m_Grid, x, y) == WallPiece.Face;
}
