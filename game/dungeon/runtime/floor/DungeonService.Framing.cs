using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

// How close the camera comes: to corridors, small rooms and calm ones, and in the hub to whoever has something to offer.
public sealed partial class DungeonService
{
    public const float ZoomClose = 1.25f;
    public const float ZoomSnug = 1.12f;

    /// <summary>Seconds for which a closer view must be wanted.</summary>
    public const float DwellIn = 0.35f;

    /// <summary>Seconds for which a wider view must be wanted.</summary>
    public const float DwellOut = 0.12f;

    /// <summary>Seconds in which the view changes while all is calm.</summary>
    public const float EaseCalm = 1.35f;

    /// <summary>Seconds in which the view changes during a fight.</summary>
    public const float EaseFight = 0.8f;

    /// <summary>A station within so many units draws the camera close.</summary>
    public const float StationNear = 4.5f;

    /// <summary>It lets go of the camera at this distance.</summary>
    public const float StationFar = 6f;

    public const float HostileCheckEvery = 0.25f;

    private const float NoOpinion = 0f;
    private const int SmallRoom = 13;
    private const int MediumRoom = 17;

    private readonly Framing m_Own = new();
    private readonly PlaceZoom m_PlaceZoom = new();

    /// <summary>What the camera was told last.</summary>
    public float PlaceZoom => m_PlaceZoom.Current;

    /// <summary>
    /// The zoom for a viewer whose hero stands here, or 0 to keep what is. It depends on nothing of this device's own view, so that a
    /// host can ask for its guest.
    /// </summary>
    internal float FramingFor(Vector2 feet, Framing viewer, bool handheld, out bool fight)
    {
        viewer.Fight = false;
        float zoom = Floor is { } floor ? ZoomOnFloor(floor, feet, viewer, handheld)
            : Hub is { } hub ? ZoomInHub(hub, feet, viewer)
            : 1f;
        fight = viewer.Fight;
        return zoom;
    }

    public bool IsFightAt(Vector2 world) => RoomAt(world).OrNone() is { InCombat: true };

    private static float ZoomInHub(HubInstance hub, Vector2 feet, Framing viewer)
    {
        float reach = viewer.NearStation ? StationFar : StationNear;
        viewer.NearStation = false;
        foreach (var station in hub.Stations)
            viewer.NearStation |= (station - feet).LengthSquared < reach * reach;
        return viewer.NearStation ? ZoomClose : 1f;
    }

    private static float ZoomInRoom(RoomController room, Framing viewer, bool handheld)
    {
        viewer.Fight = room.InCombat || HasHostiles(room, viewer);
        if (room.Content is { CameraWide: true })
            return 1f;
        if (room.Content is { CameraCloseUp: true } && !viewer.Fight)
            return ZoomClose;
        if (room.Type == RoomType.Boss || handheld)
            return 1f;
        return Math.Max(room.Bounds.Width, room.Bounds.Height) switch
        {
            <= SmallRoom => ZoomClose,
            <= MediumRoom => ZoomSnug,
            _ => 1f,
        };
    }

    private static bool HasHostiles(RoomController room, Framing viewer)
    {
        if (viewer.HostileRoom == room.Index && Clock.PreciseRealTime < viewer.HostileCheckAt)
            return viewer.Hostiles;

        viewer.HostileRoom = room.Index;
        viewer.HostileCheckAt = Clock.PreciseRealTime + HostileCheckEvery;
        return viewer.Hostiles = DRefs.Guard.Ask(room, static room => HasLivingEnemy(room), "camera.hostiles", neutral: false);
    }

    private static bool HasLivingEnemy(RoomController room)
    {
        var enemies = DRefs.Enemies?.Alive;
        for (int i = 0; i < enemies?.Count; i++)
        {
            if (enemies[i].OrNone() is { IsAlive: true } enemy && room.ContainsInterior(enemy.Transform.Position, -1f))
                return true;
        }

        return false;
    }

    private float ZoomOnFloor(FloorInstance floor, Vector2 feet, Framing viewer, bool handheld)
    {
        var (x, y) = CellGrid.WorldToCell(feet);
        if (floor.Grid.RoomAt(x, y) == CellGrid.NoRoom)
            return floor.Grid.Has(x, y, CellFlags.Corridor) ? ZoomClose : NoOpinion;
        return RoomAt(feet).OrNone() is { } room ? ZoomInRoom(room, viewer, handheld) : NoOpinion;
    }

    /// <summary>The next frame shows its place at once.</summary>
    private void SnapFraming()
    {
        m_PlaceZoom.Snap();
        m_Own.Reset();
    }

    /// <summary>An online guest's view follows the advice of the host.</summary>
    private void FrameCamera()
    {
        if (DRefs.Camera is null || GuestSeat.Active)
            return;

        if (Party.Own.Hero.OrNone() is { } hero)
            m_PlaceZoom.Follow(FramingFor(hero.Position, m_Own, Device.IsHandheld, out bool fight), fight);
        else if (PlaceZoom != 1f)
            m_PlaceZoom.Apply(1f, seconds: 0f);
    }

    /// <summary>What is remembered of one viewer from frame to frame.</summary>
    public sealed class Framing
    {
        internal bool NearStation;
        internal bool Fight;
        internal double HostileCheckAt;
        internal bool Hostiles;
        internal int HostileRoom = CellGrid.NoRoom;

        public void Reset()
        {
            NearStation = false;
            HostileRoom = CellGrid.NoRoom;
        }
    }
}
