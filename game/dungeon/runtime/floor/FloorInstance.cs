using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

/// <summary>A floor that stands in the world, shared by all that lives on it. Once destroyed, its data can still be read, but its objects are gone.</summary>
public sealed class FloorInstance
{
    private const string FallbackBiomeId = "crypts";

    /// <summary>Makes the empty hierarchy; nothing is painted yet.</summary>
    public FloorInstance(FloorPlan plan, BiomeDef? biome, in FloorGenParams wish, SceneObject? parent)
    {
        Plan = plan;
        Biome = biome;
        Theme = BiomeTheme.For(biome);
        Seed = wish.Seed;
        Act = wish.Act;
        FloorInAct = wish.FloorInAct;
        GlobalFloor = wish.GlobalFloor;
        BossFloor = wish.BossFloor;
        Mode = wish.Mode;
        RiftTriggered = IsRift;
        ByIndex = new RoomController?[plan.Rooms.Count];

        Root = new SceneObject($"Floor {Act}-{FloorInAct}", parent);
        PropsRoot = new SceneObject("Props", Root);
        RoomsRoot = new SceneObject("Rooms", Root);
        FxRoot = new SceneObject("Fx", Root);
        Painter = new DungeonPainter(Root, Grid, Theme, Seed);
    }

    /// <summary>
    /// The floor comes down. Give back now what belongs to others, such as light and zoom: the next floor may stand before this one's
    /// objects hear of their end.
    /// </summary>
    public event Action? Closing;

    public FloorPlan Plan { get; }

    public CellGrid Grid => Plan.Grid;

    public BiomeDef? Biome { get; }

    public BiomeTheme Theme { get; }

    public DungeonPainter Painter { get; }

    public SceneObject Root { get; }

    public SceneObject PropsRoot { get; }

    public SceneObject RoomsRoot { get; }

    public SceneObject FxRoot { get; }

    public HazardField? Hazards { get; internal set; }

    /// <summary>The breakable wall at the entrance of the secret room.</summary>
    public SecretWall? SecretWall { get; internal set; }

    public List<HazardPatch> HazardPatches { get; internal set; } = [];

    /// <summary>The live rooms in the order in which they were made, a revealed secret room last.</summary>
    public List<RoomController> Rooms { get; } = [];

    /// <summary>The live rooms at their plan's index; a hidden room has none until it is revealed.</summary>
    public RoomController?[] ByIndex { get; }

    /// <summary>The pooled lights of its fixtures.</summary>
    public List<SceneObject> Lights { get; } = new(64);

    /// <summary>The seed that was asked for, even when the layout came from a later attempt.</summary>
    public int Seed { get; }

    public int Act { get; }

    public int FloorInAct { get; }

    /// <summary>The floor's number in the run, counted from 0.</summary>
    public int GlobalFloor { get; }

    public bool BossFloor { get; }

    public RunMode Mode { get; }

    /// <summary>The minimap shows every room.</summary>
    public bool MapRevealed { get; set; }

    public bool HoldsAlchemist { get; set; }

    /// <summary>How many plain combat rooms have seen their fight begin.</summary>
    public int CombatRoomsFought { get; set; }

    /// <summary>The secret mini-boss that hunts this floor.</summary>
    public string? SecretMiniId { get; set; }

    /// <summary>The mini-boss comes with this fight of the floor at the earliest, counted from 1.</summary>
    public int SecretMiniOrdinal { get; set; } = 2;

    /// <summary>A developer has called it; it comes with the first wave.</summary>
    public bool SecretMiniForced { get; set; }

    /// <summary>The mini-boss waits in a room already.</summary>
    public bool SecretMiniArmed { get; set; }

    public int SecretMiniRoom { get; set; } = CellGrid.NoRoom;

    /// <summary>The rift has opened, or none may open here.</summary>
    public bool RiftTriggered { get; set; }

    public Portal? RiftPortal { get; set; }

    /// <summary>The portal behind a fallen lord.</summary>
    public Portal? ActPortal { get; set; }

    public int RiftRoomIndex { get; set; } = CellGrid.NoRoom;

    public bool IsRift => Biome is { IsRift: true };

    public string BiomeId => Biome?.Id ?? Theme.BiomeId ?? FallbackBiomeId;

    /// <summary>The live room of the plan's index, if there is one.</summary>
    public RoomController? Room(int index) => (uint)index < (uint)ByIndex.Length ? ByIndex[index] : null;

    public void Destroy()
    {
        foreach (var room in Rooms)
            room.Teardown();
        Rooms.Clear();
        Closing.Deliver();
        DungeonLights.Release(Lights);
        Painter.Destroy();
        Root.Destroy();
    }
}
