namespace Veyldrift.Gfx;

/// <summary>The sorting layers of the world's picture, from back to front.</summary>
public static class DrawLayers
{
    /// <summary>
    /// Added to an order among the projectiles, for the bursts and blades of a fight: before all figures, and behind the heroes' pictures
    /// and the shots, which must be seen through any of them.
    /// </summary>
    public const int BehindHeroes = -2000;

    // Solid tiles on this object layer cast the shadows of the hero's aura.
    private const int WallObjectLayer = 12;

    public static SortingLayer Background { get; } = SortingLayer.Named(nameof(Background));

    public static SortingLayer Floor { get; } = SortingLayer.Named(nameof(Floor));

    public static SortingLayer FloorDecal { get; } = SortingLayer.Named(nameof(FloorDecal));

    public static SortingLayer Shadows { get; } = SortingLayer.Named(nameof(Shadows));

    /// <summary>Just under the figures, so that what has no layer is still seen on the floor.</summary>
    public static SortingLayer Default => SortingLayer.Default;

    public static SortingLayer Entities { get; } = SortingLayer.Named(nameof(Entities));

    public static SortingLayer Projectiles { get; } = SortingLayer.Named(nameof(Projectiles));

    public static SortingLayer FX { get; } = SortingLayer.Named(nameof(FX));

    public static SortingLayer Overhead { get; } = SortingLayer.Named(nameof(Overhead));

    public static SortingLayer WorldUI { get; } = SortingLayer.Named(nameof(WorldUI));

    internal static void ResetStatics()
    {
        SortingLayers.Register(
            nameof(Background), nameof(Floor), nameof(FloorDecal), nameof(Shadows), nameof(Default),
            nameof(Entities), nameof(Projectiles), nameof(FX), nameof(Overhead), nameof(WorldUI));
        SortingLayers.Unlit = WorldUI;
        Light.WallLayer = WallObjectLayer;
    }
}
