namespace Veyldrift.Engine;

/// <summary>What a rect asks for along one axis; <paramref name="Flexible"/> is its weight when spare room is shared out.</summary>
public readonly record struct LayoutRequest(float Min, float Preferred, float Flexible = 0f)
{
    public static LayoutRequest operator +(LayoutRequest a, LayoutRequest b) =>
        new(a.Min + b.Min, a.Preferred + b.Preferred, a.Flexible + b.Flexible);

    internal static LayoutRequest Exactly(float length) => new(length, length);

    internal static LayoutRequest Max(LayoutRequest a, LayoutRequest b) =>
        new(MathF.Max(a.Min, b.Min), MathF.Max(a.Preferred, b.Preferred), MathF.Max(a.Flexible, b.Flexible));
}
