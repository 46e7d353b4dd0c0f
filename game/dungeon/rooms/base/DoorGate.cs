using Veyldrift.Combat;
using Veyldrift.Gfx;

namespace Veyldrift.Dungeon;

/// <summary>
/// Shuts one doorway while a fight runs: bars that rise out of the floor, or the leaf of a door in a north wall whose kit has one.
/// </summary>
public sealed partial class DoorGate : Component
{
    private const float MoveSeconds = 0.18f;

    private static readonly Color s_Dust = new(0.7f, 0.65f, 0.6f, 0.8f);

    private CellGrid m_Grid = null!;
    private BoxCollider m_Collider = null!;
    private float m_Moved = 1f;

    public DoorwayPlan Door { get; private set; } = null!;

    public bool Closed { get; private set; }

    /// <summary>The new gate is open.</summary>
    public static DoorGate Create(SceneObject parent, DoorwayPlan door, CellGrid grid, BiomeTheme theme)
    {
        var cells = door.Cells;
        var feet = new Vector2(cells.Center.X, cells.YMin);
        var gate = new SceneObject($"Door_{door.Side}", parent, feet).Add<DoorGate>();
        gate.Door = door;
        gate.m_Grid = grid;
        gate.m_Collider = PropFactory.Blocker(gate.SceneObject, new(cells.Width, cells.Height), new(0f, cells.Height / 2f), Layers.Walls);
        gate.m_Collider.Enabled = false;

        if (door.Side == Side.North && Art.HasSprite("prop.doors_leaf_closed"))
            gate.BuildArch(theme);
        else
            gate.BuildBars(theme);
        gate.Apply();
        return gate;
    }

    /// <param name="closed">Whether it is to be shut.</param>
    /// <param name="instant">It moves without motion and dust, and is set anew even if it already stands so.</param>
    public void SetClosed(bool closed, bool instant = false)
    {
        if (closed == Closed && !instant)
            return;

        Closed = closed;
        m_Collider.Enabled = closed;
        if (closed)
            m_Grid.FlagRect(Door.Cells, CellFlags.Gate);
        else
            m_Grid.UnflagRect(Door.Cells, CellFlags.Gate);

        m_Moved = instant ? 1f : 0f;
        if (!instant)
            Cue.Fx("fx.dust", Door.WorldCenter, scale: 1.1f, tint: s_Dust);
        Apply();
    }

    protected override void OnTick(float deltaTime)
    {
        if (m_Moved >= 1f)
            return;

        m_Moved = MathF.Min(1f, m_Moved + deltaTime / MoveSeconds);
        if (m_Moved >= 1f)
            Apply();
        else
            Pose();
    }

    protected override void OnDestroyed() => m_Grid.UnflagRect(Door.Cells, CellFlags.Gate);
}
