namespace Veyldrift.Engine;

/// <summary>The passes of "sprite.glsl". Of the first three, each can do all that the one before it can, at about twice the cost.</summary>
internal enum SpritePass { Plain, Smooth, Effects, Direct }
