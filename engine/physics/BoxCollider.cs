/*
 * Makes a box that reaches half of Size times scale to each side of its centre; negative sizes
 * become positive.
 */
namespace Veyldrift.Engine;

/// <summary>An upright rectangular collider.</summary>
public sealed class BoxCollider : ShapeCollider
{
    [TemplateValue]
    public Vector2 Size { get => Read(field); set => Reshape(ref field, Vector2.Abs(value)); } = Vector2.One;

    private protected override Shape MakeShape(Vector2 center, Vector2 scale) =>
        Shape.Box(center - Size * scale / 2f, center + Size * scale / 2f);
}
