namespace Veyldrift.Dungeon;

/// <summary>The cracked wall before the secret room.</summary>
public sealed class SecretWall : Component
{
    public bool Broken { get; private set; }

    public DoorwayPlan Door { get; private set; } = null!;

    public static SecretWall Create(
        SceneObject parent, DoorwayPlan door, BiomeTheme theme, DungeonPainter painter, Action onBreak, Func<bool>? canBreak)
    {
        var wall = new SceneObject(nameof(SecretWall), parent, door.WorldCenter).Add<SecretWall>();
        wall.Door = door;
        return wall;
    }
}
