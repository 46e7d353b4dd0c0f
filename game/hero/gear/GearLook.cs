using Veyldrift.Gfx;

namespace Veyldrift.Player;

/// <summary>Shows the gear that a hero wears on the hero's own pictures.</summary>
public static class GearLook
{
    /// <summary>The look of what a class wears now.</summary>
    public static GearLookSpec Resolve(string? classId) => default;

    /// <summary>Whether gear can be painted on the sprite set.</summary>
    public static bool Supports(string? spriteSet) => false;

    /// <summary>The clip with the gear painted in, or the clip itself if there is nothing to paint.</summary>
    public static AnimClip? Dress(AnimClip? clip, string? spriteSet, GearLookSpec spec) => clip;

    /// <summary>The class's hero as it is dressed now; none if it wears nothing that shows.</summary>
    public static Sprite? Portrait(string? classId, string? spriteSet) => null;
}
