/*
 * Pairs a string key with a sprite that may be null.
 */
namespace Veyldrift.Gfx;

public sealed record SpriteEntry(string Key, Sprite? Sprite);
