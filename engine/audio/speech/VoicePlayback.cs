namespace Veyldrift.Engine;

/// <summary>Plays the partner's voice and the echo test on a device of their own, apart from the game's volume and pause.</summary>
public static class VoicePlayback
{
    private const int EchoMilliseconds = 250;

    // The device is fed once a drawn frame, so it must hold enough for a slow one.
    private const int ReserveFrames = 2;

    // So long after the last frame, the device is given back.
    private const double LingerSeconds = 5;

    private static readonly DeviceSlot s_Device = new(static id => DeviceStream.OpenOutput(id, SpeechFrame.Rate, channels: 1));
    private static readonly short[] s_PartnerFrame = new short[SpeechFrame.Samples], s_EchoFrame = new short[SpeechFrame.Samples];
    private static readonly float[] s_Sum = new float[SpeechFrame.Samples];
    private static readonly SpeechBuffer s_Partner = new(), s_Echo = new();

    private static SpeechMeter s_Meter;
    private static double s_SecondsLeft;
    private static double s_DueSeconds;

    /// <summary>-50 (silent) to 50 (twice as loud).</summary>
    public static int Volume { get; set => field = SpeechVolume.Clamp(value); }

    /// <summary>Whether there is speech in the partner's frames, whatever the volume.</summary>
    public static bool IsPartnerSpeaking => s_Meter.IsSpeech;

    /// <summary>Takes a <see cref="SpeechFrame"/> of the partner, in whatever order it comes. False for bytes that can be none.</summary>
    public static bool Receive(ReadOnlySpan<byte> packet)
    {
        if (packet.Length is < 2 or > SpeechFrame.MostBytes)
            return false;

        s_Partner.Add(packet);
        s_SecondsLeft = LingerSeconds;
        return true;
    }

    internal static void ResetStatics() => Volume = 0;

    internal static void Echo(ReadOnlySpan<byte> packet)
    {
        s_Echo.InHand = EchoMilliseconds / SpeechFrame.Milliseconds - (s_Device.Stream is null ? 0 : ReserveFrames);
        s_Echo.Add(packet);
        s_SecondsLeft = LingerSeconds;
    }

    internal static void Update(double seconds)
    {
        if (s_SecondsLeft <= 0)
            return;

        s_Device.Follow(SoundDevices.ActiveOutput);
        if (s_Device.Stream is { } stream)
        {
            int wanted = stream.Period + ReserveFrames * SpeechFrame.Samples;
            for (int queued = stream.Queued; queued < wanted; queued += SpeechFrame.Samples)
                stream.Put(NextFrame());
        }
        else
        {
            s_DueSeconds += Math.Min(seconds, LingerSeconds);
            for (; s_DueSeconds + Clock.Slack >= SpeechFrame.Seconds; s_DueSeconds -= SpeechFrame.Seconds)
                SimulatedSound.ReportVoice(NextFrame());
        }

        s_SecondsLeft -= seconds;
        if (s_SecondsLeft <= 0)
            Close();
    }

    internal static void Close()
    {
        s_Device.Follow(null);
        s_Partner.Clear();
        s_Echo.Clear();
        (s_Meter, s_SecondsLeft, s_DueSeconds) = (default, 0, 0);
    }

    private static float[] NextFrame()
    {
        s_Partner.Read(s_PartnerFrame);
        s_Echo.Read(s_EchoFrame);
        s_Meter.Hear(s_PartnerFrame);

        float gain = SpeechVolume.GainOf(Volume) / ClipSamples.FullScale;
        for (int i = 0; i < s_Sum.Length; i++)
            s_Sum[i] = Math.Clamp((s_PartnerFrame[i] + s_EchoFrame[i]) * gain, -1f, 1f);
        return s_Sum;
    }
}
