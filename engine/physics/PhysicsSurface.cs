namespace Veyldrift.Engine;

/// <summary>What a body is said to be made of. It is only kept: no body rubs or bounces.</summary>
public sealed record PhysicsSurface(string Name, float Friction = 0f, float Bounce = 0f);
