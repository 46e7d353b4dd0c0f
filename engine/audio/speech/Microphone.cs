using Concentus;

namespace Veyldrift.Engine;

/// <summary>The player's microphone. It is open only while it is in a channel or in the echo test, and not muted.</summary>
public static class Microphone
{
    private static readonly DeviceSlot s_Device = new(static id => DeviceStream.OpenInput(id, SpeechFrame.Rate));
    private static readonly short[] s_Samples = new short[SpeechFrame.Samples];
    private static readonly byte[] s_Packet = new byte[SpeechFrame.MostBytes];

    private static IOpusEncoder? s_Codec;
    private static SpeechMeter s_Meter;
    private static double s_DueSeconds;
    private static byte s_Number;

    /// <summary>One <see cref="SpeechFrame"/> for the partner, raised on the main thread while in a channel. Copy what you keep.</summary>
    public static event Action<ReadOnlySpan<byte>>? Captured;

    public static bool IsInChannel { get; set; }

    /// <summary>The player hears the own voice a quarter of a second later.</summary>
    public static bool IsTesting { get; set; }

    public static bool IsMuted { get; set; }

    /// <summary>-50 (silent) to 50 (twice as loud).</summary>
    public static int Volume { get; set => field = SpeechVolume.Clamp(value); }

    /// <summary>Follows the switches at the start of the next frame; false without a device.</summary>
    public static bool IsOpen { get; private set; }

    /// <summary>It is wanted and plugged in, but the system does not let the game listen.</summary>
    public static bool IsRefused { get; private set; }

    /// <summary>0 at -60 dB and below, 1 at full scale; renewed 20 times a second.</summary>
    public static float Level => s_Meter.Level;

    public static bool IsSpeaking => s_Meter.IsSpeech;

    /// <summary>After a refusal, tries once more in the next frame.</summary>
    public static void AskAgain() => s_Device.Follow(null);

    internal static void ResetStatics()
    {
        (Captured, Volume, s_Number, s_Meter, s_DueSeconds) = (null, 0, 0, default, 0);
        IsInChannel = IsTesting = IsMuted = IsOpen = IsRefused = false;
    }

    internal static void Update(double seconds)
    {
        bool isWanted = (IsInChannel || IsTesting) && !IsMuted;
        var madeUp = SimulatedSound.MicrophoneSource;
        s_Device.Follow(isWanted && madeUp is null ? SoundDevices.ActiveInput : null);
        IsRefused = isWanted && (madeUp is null ? s_Device.HasFailed : SimulatedSound.RefusesMicrophone);
        bool wasOpen = IsOpen;
        IsOpen = isWanted && !IsRefused && (madeUp is not null || s_Device.Stream is not null);

        // The partner's codec begins anew as well, and would take what builds on the last words for a shout.
        if (IsOpen && !wasOpen)
            s_Codec?.ResetState();
        if (!IsOpen)
        {
            (s_Meter, s_DueSeconds) = (default, 0);
        }
        else if (s_Device.Stream is { } stream)
        {
            while (stream.TryRead(s_Samples))
                HandOn();
        }
        else
        {
            for (s_DueSeconds += seconds; s_DueSeconds + Clock.Slack >= SpeechFrame.Seconds; s_DueSeconds -= SpeechFrame.Seconds)
            {
                madeUp!(s_Samples);
                HandOn();
            }
        }
    }

    internal static void Close() => s_Device.Follow(null);

    private static void HandOn()
    {
        float gain = SpeechVolume.GainOf(Volume) / ClipSamples.FullScale;
        foreach (ref short sample in s_Samples.AsSpan())
            sample = ClipSamples.Quantise(sample * gain);

        s_Meter.Hear(s_Samples);
        s_Codec ??= SpeechCodec.NewEncoder();
        s_Packet[0] = s_Number++;
        var packet = s_Packet.AsSpan(0, 1 + s_Codec.Encode(s_Samples, SpeechFrame.Samples, s_Packet.AsSpan(1), SpeechFrame.MostBytes - 1));
        if (IsTesting)
            VoicePlayback.Echo(packet);
        if (IsInChannel)
            Captured?.Invoke(packet);
    }
}
