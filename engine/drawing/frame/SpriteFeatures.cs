namespace Veyldrift.Engine;

/// <summary>What the sprite program does for a quad; "sprite.glsl" has the same numbers.</summary>
[Flags]
internal enum SpriteFeatures
{
    None = 0,
    Lit = 1,
    Additive = 2,
    Smooth = 4,
    Outline = 8,
    Rim = 16,
    Gear = 32,
    Flash = 64,
    Dissolve = 128,
    Masked = 256,
    ArtPixels = 512,
    Effects = Outline | Rim | Gear | Flash | Dissolve | Masked,
}
