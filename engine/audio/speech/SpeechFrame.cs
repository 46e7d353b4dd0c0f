namespace Veyldrift.Engine;

/// <summary>Twenty milliseconds of speech. They travel as a running number in one byte, and what the codec has made of them.</summary>
public static class SpeechFrame
{
    public const int Rate = 16_000;
    public const int Samples = 320;

    /// <summary>No packet is longer; most have some 60 bytes.</summary>
    public const int MostBytes = 400;

    internal const int Milliseconds = 1000 * Samples / Rate;
    internal const double Seconds = (double)Samples / Rate;
}
