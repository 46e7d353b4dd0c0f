namespace Veyldrift.Engine;

/// <summary>Four numbers, as shader programs take them.</summary>
public record struct Vector4(float X, float Y, float Z, float W)
{
    public float X = X;
    public float Y = Y;
    public float Z = Z;
    public float W = W;

    public static Vector4 Zero => default;
}
