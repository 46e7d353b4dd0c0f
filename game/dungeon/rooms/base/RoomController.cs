using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>A room of the floor while it is played: it runs the room's behaviour, its doors, and keeps the party together.</summary>
public sealed partial class RoomController : Component, IRoom
{
    private const float FirstEnterInset = 1.1f;
    private const float DoorShake = 0.12f;

    private readonly List<DoorGate> m_Doors = new(4);
    private string m_TickTag = "";
    private bool m_FirstEntered;

    /// <summary>The room was cleared, or its behaviour has news for the map.</summary>
    public event Action<RoomController>? StateChanged;

    public RoomPlan Plan { get; private set; } = null!;

    public FloorInstance Floor { get; private set; } = null!;

    /// <summary>None after the floor's end.</summary>
    public RoomContent? Content { get; private set; }

    public int Index => Plan.Index;

    public RoomType Type => Plan.Type;

    public RectInt Bounds => Plan.Rect;

    public Vector2 Center => Plan.WorldCenter;

    /// <summary>The room is won, or there was nothing to win.</summary>
    public bool Cleared { get; private set; }

    /// <summary>A hero of the party has been here.</summary>
    public bool Visited { get; private set; }

    public bool DoorsClosed { get; private set; }

    public bool InCombat => Content?.InCombat ?? false;

    /// <summary>Whoever steps inside first sets off a fight.</summary>
    public bool StartsFightOnEntry =>
        !m_FirstEntered && !Cleared && m_Doors.Count > 0 && Type is RoomType.Combat or RoomType.Elite or RoomType.Boss;

    private bool NeedsDoors =>
        Type is RoomType.Combat or RoomType.Elite or RoomType.Boss or RoomType.Challenge || EventRooms.NeedsDoors(Type, Plan.Variant);

    public static RoomController Create(FloorInstance floor, RoomPlan plan, RoomContent? content)
    {
        var room = new SceneObject($"Room_{plan.Index}_{plan.Type}", floor.RoomsRoot, plan.WorldCenter).Add<RoomController>();
        room.Plan = plan;
        room.Floor = floor;
        room.Content = content;
        room.Cleared = content?.StartsCleared ?? true;
        room.m_TickTag = $"room.tick.{plan.Type}";
        room.AddTrigger();
        if (room.NeedsDoors)
            room.AddDoors();
        content?.Bind(room);
        return room;
    }

    public void CloseDoors()
    {
        if (DoorsClosed || m_Doors.Count == 0)
            return;

        DoorsClosed = true;
        Gather(anchor: null);
        foreach (var door in m_Doors)
            door.SetClosed(true);
        Cue.Sfx("sfx.door_close", Center);
        Cue.Shake(DoorShake);
    }

    public void OpenDoors()
    {
        if (!DoorsClosed)
            return;

        DoorsClosed = false;
        foreach (var door in m_Doors)
            door.SetClosed(false);
        Cue.Sfx("sfx.door_open", Center);
    }

    public void SetCleared()
    {
        if (Cleared)
            return;

        Cleared = true;
        NotifyChanged();
    }

    /// <summary>A wall of the room has given way to a secret.</summary>
    internal void NotifyOpened()
    {
        if (NeedsDoors)
            AddDoors();
    }

    internal void NotifyChanged() => DRefs.Try(this, static room => room.StateChanged?.Invoke(room), "room.state");

    internal void BuildContent() => DRefs.Attempt(() => Content?.Build(), $"Room {Type} build");

    internal void NotifyEnter(bool firstVisit)
    {
        Visited = true;
        DRefs.Try(() => Content?.OnEnter(firstVisit), $"room.enter.{Type}");
    }

    /// <summary>Tells the room where the hero who has entered it stands now.</summary>
    internal void NotifyInside(Vector2 feet)
    {
        if (m_FirstEntered || !ContainsInterior(feet, FirstEnterInset))
            return;

        m_FirstEntered = true;
        DRefs.Attempt(() => Content?.OnFirstEnter(), $"Room {Type} first enter");
    }

    internal void NotifyBossDefeated(BossDefeatedEvent defeat) => DRefs.Try(() => Content?.OnBossDefeated(defeat), "room.boss");

    internal void NotifyHurt(Member member) => DRefs.Try((Content, member), static it => it.Content?.OnHeroHurt(it.member), "room.hit");

    internal void Teardown()
    {
        DRefs.Try(Content, static content => content?.Teardown(), "room.teardown");
        Content = null;
    }

    protected override void OnTick(float deltaTime)
    {
        if (DoorsClosed)
            HoldParty();
        if (Content is not null && deltaTime > 0f)
            DRefs.Try((Content, deltaTime), static it => it.Content.Tick(it.deltaTime), m_TickTag);
    }

    private void AddTrigger()
    {
        var box = new SceneObject("Trigger", SceneObject) { Layer = Layers.RoomTrigger }.Add<BoxCollider>();
        box.IsTrigger = true;
        box.Size = new Vector2(Math.Max(1, Bounds.Width - 1), Math.Max(1, Bounds.Height - 1));
    }

    /// <summary>A gate for each open doorway that has none yet.</summary>
    private void AddDoors()
    {
        foreach (var doorway in Plan.Doorways)
        {
            if (doorway.Sealed || m_Doors.Exists(door => door.Door == doorway))
                continue;

            var gate = DoorGate.Create(SceneObject, doorway, Floor.Grid, Floor.Theme);
            gate.SetClosed(DoorsClosed, instant: true);
            m_Doors.Add(gate);
        }
    }
}
