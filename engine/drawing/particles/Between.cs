namespace Veyldrift.Engine;

/// <summary>A value that each particle draws for itself between two ends; a plain value stands for both.</summary>
public readonly record struct Between<T>(T From, T To) where T : struct
{
    public static implicit operator Between<T>(T value) => new(value, value);
}
