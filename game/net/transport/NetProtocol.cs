namespace Veyldrift.Net;

/// <summary>What both sides of an online game must agree on.</summary>
public static class NetProtocol
{
    private const uint HashStart = 0x811C9DC9;
    private const uint HashFactor = 16777619;
    private const float PitchSteps = 64f;
    private const float VarianceSteps = 255f;

    /// <summary>The same for equal versions of the game; others cannot meet.</summary>
    public static uint TransportId { get; } = HashOf(typeof(NetProtocol).Assembly.GetName().Version?.ToString(3) ?? "");

    public static byte PackPitch(float pitch) => (byte)Maths.Clamp(Maths.RoundToInt(pitch * PitchSteps), 1, 255);

    public static float UnpackPitch(byte packed) => Math.Max(packed, (byte)1) / PitchSteps;

    public static byte PackVariance(float variance) => (byte)Maths.Clamp(Maths.RoundToInt(variance * VarianceSteps), 0, 255);

    public static float UnpackVariance(byte packed) => packed / VarianceSteps;

    internal static uint HashOf(string version) =>
        version.Aggregate(HashStart, static (hash, letter) => unchecked((hash ^ letter) * HashFactor));
}
