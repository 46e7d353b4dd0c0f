namespace Veyldrift.Dungeon;

/// <summary>A small ally that follows the hero and fights.</summary>
public sealed class RunCompanion : Component
{
    public enum Kind { Mercenary, Familiar }

    public static RunCompanion? Spawn(SceneObject parent, Kind kind, Vector2 at, int globalFloor) => null;

    public static void HatchAt(FloorInstance? floor, Vector2 at) { }

    /// <summary>Every frame: brings the run's familiar to a new floor.</summary>
    public static void TickFamiliar(FloorInstance? floor, float deltaTime) { }
}
