namespace Veyldrift.Engine;

/// <summary>Where a ray or a circle met a collider.</summary>
/// <param name="Distance">How far it had travelled.</param>
/// <param name="Point">The contact on the collider's surface.</param>
/// <param name="Normal">Of length 1, out of the collider.</param>
/// <param name="Centroid">The circle's centre at that moment.</param>
public readonly record struct CastHit(Collider Collider, float Distance, Vector2 Point, Vector2 Normal, Vector2 Centroid);
