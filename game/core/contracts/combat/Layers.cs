namespace Veyldrift.Combat;

/// <summary>The game's physics layers; 0 to 7 are left to the engine.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int Player = 8;
    public const int Enemy = 9;
    public const int PlayerProjectile = 10;
    public const int EnemyProjectile = 11;
    public const int Walls = 12;
    public const int Pickup = 13;
    public const int Interactable = 14;
    public const int Hazard = 15;
    public const int Destructible = 16;
    public const int RoomTrigger = 17;
    public const int Flying = 18;
    public const int Pit = 19;
    public const int GuestOnly = 20;

    public static readonly int HittableByPlayer = Mask(Enemy, Destructible, Flying);
    public static readonly int HittableByEnemy = Mask(Player);
    public static readonly int BlocksProjectiles = Mask(Walls);

    /// <summary>The name of each layer, indexed by layer.</summary>
    public static IReadOnlyList<string> Names { get; } =
    [
        "", "", "", "", "", "", "", "",
        nameof(Player), nameof(Enemy), nameof(PlayerProjectile), nameof(EnemyProjectile), nameof(Walls), nameof(Pickup),
        nameof(Interactable), nameof(Hazard), nameof(Destructible), nameof(RoomTrigger), nameof(Flying), nameof(Pit), nameof(GuestOnly),
    ];

    public static int Mask(params ReadOnlySpan<int> layers)
    {
        int mask = 0;
        foreach (int layer in layers)
            mask |= 1 << layer;
        return mask;
    }

    public static QueryFilter Filter(int mask) => new(mask);

    /// <summary>For all that hangs under the object, and not for itself.</summary>
    public static void SetBelow(SceneObject parent, int layer)
    {
        foreach (var child in parent.Children)
        {
            child.Layer = layer;
            SetBelow(child, layer);
        }
    }

    /// <summary>Who stops or pushes whom. Heroes pass through each other, so that none pushes a co-op puppet off its pose.</summary>
    internal static void ResetStatics()
    {
        Physics.LetCollide(Player, Mask(Default, Enemy, Flying, Walls, Pickup, Interactable, Hazard, Destructible));
        Physics.LetCollide(Enemy, Mask(Enemy, Flying, Walls, Destructible));
        Physics.LetCollide(Flying, Mask(Flying, Walls));
    }
}
