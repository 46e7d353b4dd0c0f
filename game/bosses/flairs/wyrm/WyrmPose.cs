namespace Veyldrift.Bosses;

/// <summary>How one piece of the wyrm's body is drawn right now.</summary>
/// <param name="Height">Above the ground.</param>
/// <param name="Breath">A factor on its own height.</param>
internal readonly record struct WyrmPose(float Height, float Size, float Breath, float Alpha, float ShadowAlpha);
