using Veyldrift.Dungeon;
using Veyldrift.Gfx;

namespace Veyldrift.Net.Mirror;

/// <summary>Water, lava and the like: the host only names their first picture, from which the guest finds the others.</summary>
internal static class MovingTiles
{
    /// <summary>A tile that plays the animation which begins with the sprite, if one does.</summary>
    public static Tile Make(Sprite? first)
    {
        if (first.Exists() && ProceduralArt.FindLiquid(first.Name) is { } liquid)
            return new AnimatedTile(ProceduralArt.LiquidAnim(liquid.Style, liquid.Mask, liquid.Variant), Color.White, ProceduralArt.Fps(liquid.Style))
            {
                Synced = true,
                AllowsOverrides = true,
            };

        // Other pictures of several parts lie still: what is between the rooms shows each part in a cell of its own.
        return first.Exists() && BiomeTheme.LavaClip is { } lava && lava.Frames is [var opening, _, ..] && opening == first
            ? new AnimatedTile(lava.Frames, Color.White, lava.Fps) { AllowsOverrides = true }
            : new Tile(first) { AllowsOverrides = true };
    }
}
