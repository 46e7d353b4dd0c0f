namespace Veyldrift.Meta;

/// <param name="Glows">Light, a halo on the floor and sparkles call the hero from afar.</param>
/// <param name="OpenShake">The trauma of the camera when it opens.</param>
internal readonly record struct ChestTier(bool NeedsKey, bool Glows, Color Tint, Color Glow, float Scale, float OpenShake);
