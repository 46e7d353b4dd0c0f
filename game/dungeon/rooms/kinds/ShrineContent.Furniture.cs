/*
 * Settles where a shrine room's fountain or altar stands, and builds it. Reserve has to run before
 * Build: it looks for a fitting north wall, marks the cells in the grid and leaves its decision in
 * m_Fountain, which Build reads. Both ways of building end in MakeUsable, which leads a hero's
 * press to Use, and both keep their light in m_Light for MarkUsed to dim.
 */
using Veyldrift.Contracts;


namespace Veyldrift.Dungeon;

// Blood and water flow from the north wall; where that has no room for it, an altar of their colour stands in the middle.
internal sealed partial class ShrineContent
{
    /// <summary>
    /// A wall cell is refused if it lies within a doorway's cells grown by this much.
    /// </summary>
    private const int DoorDistance = 2;
    private const float LiquidFps = 2f;

    private static readonly Color s_CircleColor = new(1f, 0.75f, 0.4f, 0.4f);
    private static readonly Color s_BlueAltar = new(0.6f, 0.75f, 1f);
    private static readonly Color s_RedAltar = new(1f, 0.55f, 0.55f);
    private static readonly Color s_AltarLight = new(1f, 0.72f, 0.42f);
    private static readonly Color s_BlueAltarLight = new(0.5f, 0.7f, 1f);
    private static readonly Color s_BloodGlow = new(1f, 0.25f, 0.25f);
    private static readonly Color s_WaterGlow = new(0.35f, 0.6f, 1f);

    // The shores of a basin three cells wide: above, right and left of it the liquid goes on.
    private static readonly int[] s_BasinMasks = [1 | 2 | 16, 1 | 2 | 8 | 16 | 128, 1 | 8 | 128];

    private Vector2Int? m_Fountain;
    /// <summary>
    /// Set by BuildAltar alone. It stays null beside a fountain, and MarkUsed then has just the
    /// light to dim.
    /// </summary>
    private SpriteRenderer? m_Altar;
    private SceneObject? m_Light;

    /// <summary>
    /// The key is put together from two pieces, such as "ui.dungeon.prompt." and "blood", so
    /// renaming a text key means changing the ending here.
    /// </summary>
    private string Prompt => "ui.dungeon.prompt." + (IsBlood ? "blood" : IsMana ? "drink" : "pray");

    public override void Reserve()
    {
        // Null stands for an altar, both below and in Build. A plain shrine does not search at
        // all.
        m_Fountain = IsBlood || IsMana ? FindFountainWall() : null;
        if (m_Fountain is not var (x, y))
        {
            ReserveRect(new RectInt(CenterCell.X - 2, CenterCell.Y, 5, 3));
            return;
        }

        // For a wall cell at (10, 20) the basin covers x 9 to 11 and y 17 to 19, and the wall
        // decoration x 9 to 11 and y 20 to 21.
        var basin = new RectInt(x - 1, y - 3, 3, 3);
        ReserveRect(basin);
        Grid.FlagRect(basin, CellFlags.Decal);
        Grid.FlagRect(new RectInt(x - 1, y, 3, 2), CellFlags.WallDecor);
    }

    public override void Build()
    {
        if (m_Fountain is { } wall)
            BuildFountain(wall);
        else
            BuildAltar();
    }

    /// <summary>The cell of the north wall that is nearest to its middle and has room for a fountain.</summary>
    private Vector2Int? FindFountainWall()
    {
        // Searches outwards from the centre, left before right, so the left cell wins a tie. A
        // room 9 wide is searched 0 to 3 cells to either side.
        for (int aside = 0; aside < Plan.Rect.Width / 2; aside++)
        {
            Vector2Int left = new(CenterCell.X - aside, Plan.Rect.YMax), right = new(CenterCell.X + aside, Plan.Rect.YMax);
            if (CanHoldFountain(left))
                return left;
            if (CanHoldFountain(right))
                return right;
        }

        return null;
    }

    private bool CanHoldFountain(Vector2Int wall)
    {
        var (x, y) = wall;
        // The cell needs an undecorated wall face, two floor cells in front of it, and no doorway
        // close by.
        return WallAutotiler.WallAt(Grid, x, y) == WallPiece.Face && !Grid.Has(x, y, CellFlags.WallDecor)
            && Grid.IsFloor(x, y - 1) && Grid.IsFloor(x, y - 2)
            && !Plan.Doorways.Exists(door => door.Cells.Grown(DoorDistance).Contains(wall));
    }

    private void BuildFountain(Vector2Int wall)
    {
        if (!FloorDecorator.DrawFountain(Room.SceneObject, Floor.Theme, wall, IsBlood).Exists())
            PourBasin(wall);

        var feet = new Vector2(wall.X + 0.5f, wall.Y - 0.6f);
        var basin = new SceneObject(IsBlood ? "BloodFountain" : "ManaFountain", Room.SceneObject, feet);
        m_Light = FloorDecorator.AddLight(basin, new Vector2(0f, 0.4f), IsBlood ? s_BloodGlow : s_WaterGlow, intensity: 1f, radius: 3.6f);
        MakeUsable(basin, Vector2.Zero);
    }

    /// <summary>Without the art of a fountain, its liquid lies on the floor.</summary>
    private void PourBasin(Vector2Int wall)
    {
        for (int i = 0; i < s_BasinMasks.Length; i++)
        {
            // The masks run from left to right like these cells, so the order of s_BasinMasks must
            // follow i.
            var cell = new Vector2Int(wall.X - 1 + i, wall.Y - 1);
            var style = IsBlood ? LiquidStyle.Blood : LiquidStyle.Mana;
            var frames = ProceduralArt.LiquidAnim(style, s_BasinMasks[i], ProceduralArt.VariantOf(cell.X, cell.Y));
            var liquid = RuntimeAnimatedTile.Get(frames, Color.White, LiquidFps, synced: false);
            Floor.Painter.Hazards.SetTile(cell, liquid);
        }
    }

    private void BuildAltar()
    {
        var feet = new Vector2(CenterCell.X + 0.5f, CenterCell.Y + 1.05f);
        PropFactory.Circle(Room.SceneObject, feet + new Vector2(0f, 0.1f), s_CircleColor, new Vector2(1.6f, 1.1f));

        var tint = IsMana ? s_BlueAltar : IsBlood ? s_RedAltar : Color.White;
        var altar = RoomKit.Altar(Room, "Altar", feet, tint, out m_Altar);
        // Just the blue altar has a light of its own; a red one shares the warm light of the plain
        // altar.
        m_Light = FloorDecorator.AddLight(altar, Vector2.Up, IsMana ? s_BlueAltarLight : s_AltarLight, intensity: 1f, radius: 4.2f);
        MakeUsable(altar, new Vector2(0f, -0.2f));
    }

    /// <summary>
    /// The condition is asked through a delegate, so it follows m_IsUsed and m_IsBusy as they
    /// change after building.
    /// </summary>
    private void MakeUsable(SceneObject shrine, Vector2 offset) =>
        WorldInteractable.Add(
            shrine, Prompt, Use, radius: 1.1f, offset, UsePriority.Altar, isForGood: IsBlood).CanInteractFn = () => !m_IsUsed && !m_IsBusy;
}
