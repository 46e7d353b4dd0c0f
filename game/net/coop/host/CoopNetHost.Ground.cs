/*
 * Tells the guest where walls and solid props stand. WatchGround, called every frame, sends at
 * once when the floor or hub has a new grid, and SendGround is also called at intervals to catch
 * gates and props that have changed since. Both messages are written in full each time, but
 * SendIfNew drops one that equals the last one sent, which m_ToldWalls and m_ToldProps hold.
 */
using Veyldrift.Combat;
using Veyldrift.Dungeon;

namespace Veyldrift.Net;

// What the guest's hero runs into, so that it never walks where its copy on the host cannot.
public sealed partial class CoopNetHost
{
    private const float ThinnestProp = 0.01f;

    private static readonly QueryFilter s_Props = new(
        Layers.Mask(Layers.Default, Layers.Walls, Layers.Pickup, Layers.Interactable, Layers.Hazard, Layers.Destructible), SeesTriggers: false);

    private readonly NetWriter m_ToldWalls = new();
    private readonly NetWriter m_ToldProps = new();
    private readonly List<Collider> m_Colliders = new(512);
    private readonly List<Rect> m_Props = new(512);
    private readonly List<bool> m_PropStopsShots = new(512);
    private CellGrid? m_Grid;
    private Func<int, int, bool>? m_IsWall;

    /// <summary>
    /// The floor's grid goes before the hub's; null when there is neither.
    /// </summary>
    private static CellGrid? Ground => Dungeon.OrNone() is { } dungeon ? dungeon.Floor?.Grid ?? dungeon.Hub?.Grid : null;

    /// <summary>
    /// With the grid forgotten, WatchGround sees new ground, and with the told bytes empty,
    /// SendIfNew lets even an unchanged map through.
    /// </summary>
    private void ForgetGround()
    {
        m_Grid = null;
        m_ToldWalls.Reset();
        m_ToldProps.Reset();
    }

    /// <summary>The guest's hero needs new ground under its feet before it is put there.</summary>
    private void WatchGround()
    {
        if (Ground == m_Grid)
            return;

        // Until the guest's hero has a pose again, ManagePuppet holds back its repeated Relocate
        // orders, which could otherwise overtake the new ground.
        m_KnowsGround = false;
        SendGround();
    }

    private void SendGround()
    {
        // Set before anything is written, because IsWall reads the grid from this field.
        m_Grid = Ground;
        if (m_Grid is null)
            return;

        // Props and walls share one outgoing buffer, so the first message has to be finished
        // before the second begins.
        SendProps(m_Grid.Bounds);
        NetWalls.Write(Begin(CoopMessage.WallGrid), m_Grid.Bounds, m_IsWall ??= IsWall);
        SendIfNew(m_ToldWalls);
    }

    /// <summary>A closed gate stands on floor.</summary>
    private bool IsWall(int x, int y) => m_Grid!.IsSolid(x, y) || m_Grid.Has(x, y, CellFlags.Gate);

    private void SendProps(Rect area)
    {
        m_Props.Clear();
        m_PropStopsShots.Clear();
        Physics.FindInRect(area, s_Props, m_Colliders);
        foreach (var prop in m_Colliders)
        {
            // A message holds no more than this many; what the search finds beyond that is left
            // out.
            if (m_Props.Count == NetProps.Most)
                break;
            // Tiles are already in the wall grid, and bodies that move would be out of place at
            // once. A collider without a body counts as fixed. A box must be thicker than
            // ThinnestProp both ways.
            if (prop is TileCollider || prop.AttachedBody.OrNone() is { IsStatic: false } || prop.Bounds is not { Size: { X: > ThinnestProp, Y: > ThinnestProp } } box)
                continue;

            m_Props.Add(new Rect(box.Min, box.Size));
            // Added in step with m_Props, so the same index means the same prop in both lists.
            m_PropStopsShots.Add(prop.SceneObject.Layer == Layers.Walls);
        }

        NetProps.Write(Begin(CoopMessage.PropBoxes), m_Props, m_PropStopsShots);
        SendIfNew(m_ToldProps);
    }
}
