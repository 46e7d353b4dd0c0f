using Veyldrift.Engine.Synthesis;

namespace Veyldrift.Engine;

/// <summary>Ears and a mouth for tests and tools, in a host that is stepped by hand.</summary>
public static class SimulatedSound
{
    /// <summary>Samples by which <see cref="Mixed"/> comes after the audio clock, because the limiter looks ahead.</summary>
    public const int Delay = Limiter.Ahead * Block.Size;

    /// <summary>A voice was asked to play a clip.</summary>
    public static event Action<SoundVoice, SoundClip>? Played;

    /// <summary>The next piece of the mix, left and right in turns.</summary>
    public static event Action<ReadOnlySpan<float>>? Mixed;

    /// <summary>The next frame of <see cref="VoicePlayback"/>.</summary>
    public static event Action<ReadOnlySpan<float>>? VoiceHeard;

    /// <summary>Fills one frame after another in place of a real microphone.</summary>
    public static Action<Span<short>>? MicrophoneSource { get; set; }

    /// <summary>The system does not let the game use it.</summary>
    public static bool RefusesMicrophone { get; set; }

    internal static bool HasListener => Mixed is not null;

    /// <summary>Makes these the devices that are plugged in.</summary>
    public static void SetDevices(string[] inputs, string[] outputs)
    {
        SoundDevices.Report([.. inputs.Select(MakeUp)], [.. outputs.Select(MakeUp)]);

        static SoundDevice MakeUp(string name) => new(name, (uint)Maths.StableHash(name) | 1);
    }

    internal static void ResetStatics() =>
        (Played, Mixed, VoiceHeard, MicrophoneSource, RefusesMicrophone) = (null, null, null, null, false);

    internal static void ReportPlayed(SoundVoice voice, SoundClip clip) => Played?.Invoke(voice, clip);

    internal static void ReportMixed(ReadOnlySpan<float> samples) => Mixed?.Invoke(samples);

    internal static void ReportVoice(ReadOnlySpan<float> samples) => VoiceHeard?.Invoke(samples);
}
