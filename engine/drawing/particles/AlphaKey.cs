namespace Veyldrift.Engine;

/// <summary>The factor on a particle's alpha when this share of its life is over.</summary>
public readonly record struct AlphaKey(float LifeShare, float Alpha);
