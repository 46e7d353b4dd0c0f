namespace Veyldrift.Engine;

/// <summary>One row of a program's table. A number's default is the first component; an unset texture reads white or clear.</summary>
public readonly record struct ShaderProperty(PropertyId Id, PropertyKind Kind, Vector4 Default)
{
    public string Name => Id.Name;

    public static ShaderProperty Float(PropertyId id, float value = 0f) => new(id, PropertyKind.Float, new Vector4(value, 0f, 0f, 0f));

    public static ShaderProperty Range(PropertyId id, float value = 0f) => Float(id, value) with { Kind = PropertyKind.Range };

    public static ShaderProperty Color(PropertyId id, Color value) =>
        new(id, PropertyKind.Color, new Vector4(value.R, value.G, value.B, value.A));

    public static ShaderProperty Vector(PropertyId id, Vector4 value = default) => new(id, PropertyKind.Vector, value);

    public static ShaderProperty Texture(PropertyId id, Color unset) => Color(id, unset) with { Kind = PropertyKind.Texture };
}
