namespace Veyldrift.Engine;

/// <summary>Makes streaks of particles, as long as their speed times the one scale plus their size times the other.</summary>
public readonly record struct ParticleStretch(float VelocityScale, float LengthScale);
