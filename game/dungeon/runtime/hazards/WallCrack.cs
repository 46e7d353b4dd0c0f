/*
 * Draws the crack of a secret wall and lets it grow with the blows. In a northern wall the painter
 * puts the picture into the wall's face; elsewhere the crack is a sprite of its own, which alone
 * can be scaled, tremble and be destroyed. Whether m_OnTop exists decides between the two ways in
 * Widen, Tick and Remove.
 */
namespace Veyldrift.Dungeon;

/// <summary>The crack that gives a secret wall away: in the face of a northern wall, and upon the top of any other.</summary>
internal sealed class WallCrack
{
    private const float GrowthPerHit = 0.18f;
    private const float TrembleSeconds = 0.25f;
    private const float TrembleRadius = 0.06f;
    private const float ShadeOnTop = 0.85f;

    private readonly DungeonPainter m_Painter;
    private readonly Sprite? m_Sprite;
    private readonly Color m_Stone;
    private readonly Vector2Int m_Cell;
    private readonly SpriteRenderer? m_OnTop;
    private Countdown m_Tremble;

    public WallCrack(SceneObject parent, DoorwayPlan door, BiomeTheme theme, DungeonPainter painter)
    {
        m_Painter = painter;
        m_Sprite = theme.FaceSecretCrack;
        m_Stone = theme.WallTint;

        var wall = door.Cells;
        // A wall 3 cells wide gets the crack at XMin + 1; a northern one has it in its lowest row.
        m_Cell = new Vector2Int(wall.XMin + wall.Width / 2, wall.YMin + (door.Side == Side.North ? 0 : wall.Height / 2));
        if (door.Side == Side.North)
            painter.SetFaceOverride(m_Cell, m_Sprite);
        else if (m_Sprite.Exists())
            m_OnTop = PropFactory.OnWall(parent, "Crack", m_Sprite, m_Cell, m_Stone.Scaled(ShadeOnTop), orderOffset: 1);
    }

    public Sprite? Picture => m_Sprite;

    /// <summary>Widens the crack after a hit.</summary>
    /// <param name="hits">1 after the first hit, 2 after the second.</param>
    public void Widen(int hits)
    {
        float share = MathF.Min(1f, hits / 2f);
        // One hit gives a share of 0.5, so red, green and blue are multiplied by 0.775, 0.725 and
        // 0.7.
        var dark = m_Stone * new Color(1f - 0.45f * share, 1f - 0.55f * share, 1f - 0.6f * share);
        m_Tremble.Start(TrembleSeconds);
        if (m_OnTop.Exists())
        {
            m_OnTop.Color = dark;
            m_OnTop.Transform.LocalScale = Vector2.One * (1f + GrowthPerHit * hits);
            return;
        }

        var beside = m_Cell + new Vector2Int(hits == 1 ? -1 : 1, 0);
        m_Painter.SetFaceOverride(m_Cell, m_Sprite, dark);
        m_Painter.SetFaceOverride(beside, m_Sprite, Color.Lerp(m_Stone, dark, 0.6f));
    }

    public void Tick(float deltaTime)
    {
        if (m_Tremble.IsOver || !m_OnTop.Exists())
            return;

        // The tick on which the time runs out still gets here and sets a sway of zero, which puts
        // the crack back on the centre of its cell.
        m_Tremble.Tick(deltaTime);
        var sway = m_Tremble.IsRunning ? SharedRandom.InsideUnitDisc * TrembleRadius : Vector2.Zero;
        m_OnTop.Transform.Position = CellGrid.CellCenter(m_Cell) + sway;
    }

    public void Remove() => m_OnTop.OrNone()?.SceneObject.Destroy();
}
