/*
 * Pairs a string key with a template object that may be null.
 */
namespace Veyldrift.Gfx;

public sealed record TemplateEntry(string Key, SceneObject? Template);
