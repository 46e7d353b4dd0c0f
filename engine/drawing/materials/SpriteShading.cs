namespace Veyldrift.Engine;

/// <summary>The three ways in which the one sprite program can draw.</summary>
public enum SpriteShading { Lit, Unlit, Additive }
