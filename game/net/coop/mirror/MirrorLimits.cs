namespace Veyldrift.Net.Mirror;

/// <summary>Numbers of the mirror's stream on which both halves rely.</summary>
public static class MirrorLimits
{
    /// <summary>References from here on name what the host made at run time; below, a place in the art registry plus one.</summary>
    public const uint FirstRuntimeReference = 0x100000;

    /// <summary>Extra textures of one sprite.</summary>
    public const int MaxSecondary = Sprite.MaxExtraTextures;

    /// <summary>Steps to a light's full intensity.</summary>
    public const float IntensitySteps = 256f;

    /// <summary>The host ends a reliable message between two operations once it is this long; one operation alone may be longer.</summary>
    public const int FullReliableBytes = 64 * 1024;
}
