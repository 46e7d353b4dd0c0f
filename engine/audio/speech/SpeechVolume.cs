namespace Veyldrift.Engine;

/// <summary>The scale of both volumes of voice chat: -50 is silence, 0 leaves the sound as it is, 50 doubles it.</summary>
internal static class SpeechVolume
{
    private const int Reach = 50;

    public static int Clamp(int volume) => Math.Clamp(volume, -Reach, Reach);

    public static float GainOf(int volume) => 1f + (float)volume / Reach;
}
