namespace Veyldrift.Engine;

/// <summary>A round collider; under an uneven scale it takes the larger axis.</summary>
public sealed class CircleCollider : ShapeCollider
{
    [TemplateValue]
    public float Radius { get => Read(field); set => Reshape(ref field, value > 0f ? value : 0f); } = 0.5f;

    private protected override Shape MakeShape(Vector2 center, Vector2 scale) => Shape.Circle(center, Radius * MathF.Max(scale.X, scale.Y));
}
