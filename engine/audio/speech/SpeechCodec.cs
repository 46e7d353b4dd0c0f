using Concentus;
using Concentus.Enums;

namespace Veyldrift.Engine;

/// <summary>Makes speech small for the network.</summary>
public static class SpeechCodec
{
    private const int BitsPerSecond = 24_000;
    private const int Complexity = 2;
    private const int ExpectedLossPercent = 10;

    private static readonly Lazy<Task> s_WarmUp = new(static () => Task.Run(UseOnce));

    // A native library that happens to be installed is not the one that was tested.
    static SpeechCodec() => OpusCodecFactory.AttemptToUseNativeLibrary = false;

    /// <summary>The first use takes longer than a frame. Wait for this one, which happens on another thread.</summary>
    public static Task WarmUpAsync() => s_WarmUp.Value;

    internal static IOpusEncoder NewEncoder()
    {
        var encoder = OpusCodecFactory.CreateEncoder(SpeechFrame.Rate, 1, OpusApplication.OPUS_APPLICATION_VOIP);
        encoder.Bitrate = BitsPerSecond;
        encoder.Complexity = Complexity;
        encoder.UseInbandFEC = true;
        encoder.PacketLossPercent = ExpectedLossPercent;

        // At a constant rate, the decoder refuses some of the packets.
        encoder.UseVBR = true;
        return encoder;
    }

    internal static IOpusDecoder NewDecoder() => OpusCodecFactory.CreateDecoder(SpeechFrame.Rate, 1);

    private static void UseOnce()
    {
        var encoder = NewEncoder();
        var buffer = new SpeechBuffer { InHand = 1 };
        short[] samples = new short[SpeechFrame.Samples];
        byte[] packet = new byte[SpeechFrame.MostBytes];
        for (byte number = 0; number < 10; number++)
        {
            for (int i = 0; i < samples.Length; i++)
                samples[i] = (short)(i * i % 2000);

            int length = encoder.Encode(samples, samples.Length, packet.AsSpan(1), packet.Length - 1);
            packet[0] = number;

            // One is missing, so that this is tried as well.
            if (number != 7)
                buffer.Add(packet.AsSpan(0, length + 1));
            buffer.Read(samples);
        }
    }
}
