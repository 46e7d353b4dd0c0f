using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>
/// What happens in a room, from the cells it keeps free before the floor is painted to its end with the floor. The live room calls the
/// hooks, in the order in which they stand here.
/// </summary>
public abstract partial class RoomContent
{
    /// <summary>The room needs no winning.</summary>
    public virtual bool StartsCleared => true;

    public virtual bool InCombat => false;

    /// <summary>The camera comes closer while the room is calm.</summary>
    public virtual bool CameraCloseUp => Plan is
    {
        Type: RoomType.Start or RoomType.Treasure or RoomType.Shop or RoomType.Shrine or RoomType.Secret or RoomType.Exit or RoomType.Event,
    };

    /// <summary>The player remembers having seen such a room.</summary>
    public virtual bool IsDiscovery => false;

    /// <summary>The camera never comes closer.</summary>
    public virtual bool CameraWide => false;

    /// <summary>The live room. It does not exist yet when <see cref="Reserve"/> is called.</summary>
    protected internal RoomController Room { get; private set; } = null!;

    protected internal FloorInstance Floor { get; private set; } = null!;

    protected internal RoomPlan Plan { get; private set; } = null!;

    /// <summary>The room's own dice: the same floor seed always gives the same draws.</summary>
    protected internal Rng Rng { get; private set; } = null!;

    protected CellGrid Grid => Floor.Grid;

    protected Vector2 Center => Plan.WorldCenter;

    protected Vector2Int CenterCell => Plan.CenterCell;

    /// <summary>Claims cells, before hazards and props are placed.</summary>
    public virtual void Reserve() { }

    /// <summary>Furnishes the room, once the floor is painted.</summary>
    public virtual void Build() { }

    /// <summary>A hero has come into the room.</summary>
    public virtual void OnEnter(bool firstVisit)
    {
        if (firstVisit && IsDiscovery)
            EventDiscovery.Notify(Plan);
    }

    /// <summary>A hero stands well inside for the first time: fights start here.</summary>
    public virtual void OnFirstEnter() { }

    /// <summary>Called in every frame in which game time passes.</summary>
    public virtual void Tick(float deltaTime) { }

    /// <summary>A boss has fallen, in whatever room.</summary>
    public virtual void OnBossDefeated(BossDefeatedEvent defeat) { }

    /// <summary>The player's hero was hurt in the room.</summary>
    public virtual void OnHeroHurt(Member member) { }

    /// <summary>The floor goes, but its objects still stand.</summary>
    public virtual void Teardown() { }

    internal void Init(FloorInstance floor, RoomPlan plan)
    {
        Floor = floor;
        Plan = plan;
        Rng = new Rng(plan.Index * 7919 + floor.Seed * 131 + 3);
    }

    internal void Bind(RoomController room) => Room = room;

    protected void ReserveRect(RectInt cells) => Grid.FlagRect(cells, CellFlags.Reserved);

    protected void ReserveCell(Vector2Int cell) => Grid.AddFlags(cell.X, cell.Y, CellFlags.Reserved);
}
