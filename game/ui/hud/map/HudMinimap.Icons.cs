using Veyldrift.Contracts;

namespace Veyldrift.UI;

internal sealed partial class HudMinimap
{
    private static readonly Color s_Rift = new(1f, 0.45f, 0.75f);

    /// <summary>The sign of a kind of room; none for an ordinary one.</summary>
    public static (Sprite? Icon, Color Tint) IconFor(RoomType type) => type switch
    {
        RoomType.Elite or RoomType.Challenge => (CoreSprites.Diamond, new(0.85f, 0.5f, 1f)),
        RoomType.Treasure => (Sign("ui.icon_chest", "prop.chest_full_open"), new(1f, 0.85f, 0.45f)),
        RoomType.Shop     => (Sign("ui.icon_gold"), UITheme.Gold),
        RoomType.Shrine   => (Sign("ui.icon_star"), new(1f, 0.78f, 0.45f)),
        RoomType.Boss     => (Sign("ui.icon_boss", "prop.skull"), new(1f, 0.4f, 0.35f)),
        RoomType.Exit     => (Sign("ui.icon_exit", "prop.floor_stairs"), new(0.6f, 0.85f, 1f)),
        RoomType.Event    => (Sign("ui.icon_event"), new(0.45f, 0.95f, 0.85f)),
        _                 => (null, Color.White),
    };

    /// <summary>The portal's icon, in the colour of the world beyond it.</summary>
    private static (Sprite? Icon, Color Tint) RiftIcon()
    {
        var biome = CoreRefs.Ask(CoreRefs.Run, static run => run.RiftBiome, "IRunService.RiftBiome");
        return (Sign("ui.icon_star"), biome?.BloomTint.WithAlpha(1f) ?? s_Rift);
    }

    private static Sprite Sign(string key, string? thing = null) =>
        CoreSprites.Try(key).OrNone() ?? CoreSprites.FirstFrame(thing).OrNone() ?? CoreSprites.Diamond;
}
