/*
 * Drives the voice path frame by frame on simulated sound, from microphone to playback. The
 * constructor makes Speak the microphone's source and gathers what would be played in m_Heard,
 * which the tests then inspect. Tests that need exact packets bypass the microphone: Speak and
 * Encode build a numbered packet, Hear delivers it and plays one frame. The codec and m_Angle
 * carry state between frames, so packets are made in the order of their numbers, even if delivered
 * in another.
 */
using System.Numerics;
using Concentus;

namespace Veyldrift.Engine.Tests;

public sealed class SpeechTests : HostedTest
{
    private const double FrameSeconds = 0.02;

    private readonly List<float> m_Heard = [];
    private readonly IOpusEncoder m_Codec = SpeechCodec.NewEncoder();
    private float m_Size = 0.1f;
    private float m_Pitch = 200f;
    /// <summary>
    /// Runs on across frames and changes of pitch, so that the sine has no jump where two frames
    /// meet. It stays 0 until a first sample is spoken, which shows whether the microphone was
    /// read.
    /// </summary>
    private double m_Angle;

    public SpeechTests()
    {
        SimulatedSound.VoiceHeard += frame => m_Heard.AddRange(frame);
        SimulatedSound.MicrophoneSource = Speak;
    }

    [Fact]
    public void InTheTestTheMeterMovesTheVoiceReturnsAndMuteEmptiesIt()
    {
        Step(5, FrameSeconds);
        Assert.False(Microphone.IsOpen);
        Assert.Equal(0, m_Angle);

        Microphone.IsTesting = true;
        Microphone.Captured += _ => Assert.Fail("The test is private.");
        int frames = 0;
        for (; frames < 50 && !m_Heard.Exists(sample => sample != 0f); frames++)
            Step(1, FrameSeconds);
        Assert.InRange(frames * FrameSeconds, 0.23, 0.27);

        // A sine of 0.1 has -23 dB.
        Step(5, FrameSeconds);
        // 20 log10(0.1 / √2) is about -23, and (60 - 23) / 60 = 37 / 60, which fits a meter that
        // starts at -60 dB.
        Assert.Equal(37f / 60, Microphone.Level, 0.005f);
        Assert.Equal(0.1f, m_Heard.Max(), 0.01f);
        Assert.Equal((true, false), (Microphone.IsSpeaking, VoicePlayback.IsPartnerSpeaking));

        Microphone.IsMuted = true;
        Step(1, FrameSeconds);
        Assert.Equal((false, 0f, false), (Microphone.IsOpen, Microphone.Level, Microphone.IsSpeaking));
        Step(20, FrameSeconds);
        Assert.All(m_Heard[^SpeechFrame.Samples..], sample => Assert.Equal(0f, sample));
        Assert.Empty(Errors);
    }

    /// <summary>
    /// The rows fit a gain of 1 + volume / 50 on either side that stops at 2: 25 and -25 give 0.1 *
    /// 1.5 * 0.5 = 0.075, and 99 gives 0.2 rather than 0.298.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0.1f)]
    [InlineData(99, 0, 0.2f)]
    [InlineData(25, -25, 0.075f)]
    [InlineData(0, -50, 0f)]
    public void BothVolumesActOnWhatThePartnerHears(int input, int output, float peak)
    {
        (Microphone.Volume, VoicePlayback.Volume, Microphone.IsInChannel) = (input, output, true);
        Microphone.Captured += packet => VoicePlayback.Receive(packet);

        Step(12, FrameSeconds);

        // At a peak of 0 the tolerance is 0 too, so the output must be fully silent, yet the
        // partner still counts as speaking.
        Assert.Equal(peak, m_Heard.Max(), 0.1f * peak);
        Assert.True(VoicePlayback.IsPartnerSpeaking);
    }

    [Fact]
    public void SpeechBeginsAfter60MillisecondsAndEndsAfter400()
    {
        // Between is too faint to begin speech, as 9 frames of it show, but keeps it going for 30.
        // At 20 ms a frame, 3 loud ones make 60 ms and 19 + 1 quiet ones 400 ms.
        const float Loud = 0.1f, Between = 0.013f, Quiet = 0.001f;
        Microphone.IsInChannel = true;
        (float Size, int Frames, bool IsSpeaking)[] phases =
            [(Loud, 2, false), (Between, 9, false), (Loud, 3, true), (Between, 30, true), (Quiet, 19, true), (Quiet, 1, false)];

        foreach (var (size, frames, isSpeaking) in phases)
        {
            m_Size = size;
            Step(frames, FrameSeconds);
            Assert.Equal(isSpeaking, Microphone.IsSpeaking);
        }
    }

    [Fact]
    public void AVowelKeepsItsOvertones()
    {
        byte number = 0;
        var angles = Enumerable.Range(0, 20 * SpeechFrame.Samples).Select(i => Math.Tau * 130 * i / SpeechFrame.Rate);
        float[] vowel = [.. angles.Select(angle => 5000 * (float)Enumerable.Range(1, 12).Sum(tone => Math.Sin(angle * tone) / tone))];
        foreach (float[] frame in vowel.Chunk(SpeechFrame.Samples))
            Hear(Encode(number++, Array.ConvertAll(frame, static sample => (short)sample)));

        // Power ignores phase, so the codec's delay does not matter and the last five frames heard
        // can be held against the first five spoken.
        float[] heard = [.. m_Heard.TakeLast(5 * SpeechFrame.Samples).Select(static sample => short.MaxValue * sample)];
        Assert.All(Enumerable.Range(1, 6), tone =>
            Assert.InRange(PowerAt(130 * tone, heard) / PowerAt(130 * tone, vowel[..heard.Length]), 0.5, 2));
    }

    /// <summary>
    /// A word is the numbers that arrive before one frame is played; those with an x are lost on their way. Each frame has a pitch of its
    /// own, by which it is known when it is heard.
    /// </summary>
    [Theory]
    [InlineData("0 1 2 3 4 - -", "- - 0 1 2 3 4")]
    [InlineData("0 2 1 3,3 1 5 4", "- 0 1 2 3 4 5")]
    [InlineData("0 1 2 x3 4 5 6", "- - 0 1 2 3 4")]
    [InlineData("1 0 2 3 -", "- - 0 1 2")]
    [InlineData("0 1 2 - - - 3 4 5", "- - 0 1 2 - - - 3")]
    [InlineData("0,1,2 3,4,5,6,7,8,9,10 -", "0 1 2")]
    [InlineData("0,1,2 3,4,5,6,7,8,9,10,11 -", "0 9 10")]
    [InlineData("254 255 0 1 2", "- - 254 255 0")]
    [InlineData("100,101,102 0 1 2", "100 - - 0")]
    public void FramesArePlayedInOrderWithoutClicks(string arrivals, string played)
    {
        string[][] words = [.. arrivals.Split(' ').Select(static word => word.Split([',', '-'], StringSplitOptions.RemoveEmptyEntries))];
        var spoken = words.SelectMany(static word => word).Select(static part => byte.Parse(part.TrimStart('x'))).Distinct().ToList();
        // The signed difference keeps the sending order across the wrap: counted from 254, 0
        // becomes (sbyte)-254 = 2 and follows 255. A lost frame is encoded as well, since the
        // codec's state runs on through it; x3 is dropped later because its key here is 3.
        var packets = spoken.OrderBy(number => (sbyte)(number - spoken[0])).ToDictionary(static number => $"{number}", Speak);
        foreach (string[] word in words)
            Hear([.. word.Where(packets.ContainsKey).Select(part => packets[part])]);

        // What the codec makes up at first sounds like the last frame.
        var heard = m_Heard.Chunk(SpeechFrame.Samples).Select(frame => Recognise(frame, spoken)).ToList();
        // Once 0 has played, 1 and 2 wait: eight more arrivals leave the order alone, while nine
        // make playback jump to 9.
        Assert.Equal(played, string.Join(' ', heard.Select((number, i) => i > 0 && number == heard[i - 1] ? "-" : number)));
        Assert.InRange(m_Heard.Prepend(0f).Zip(m_Heard, (from, to) => MathF.Abs(to - from)).Max(), 0f, 0.6f * m_Size);
    }

    [Fact]
    public void WhatNeverComesIsMadeUpForATenthOfASecond()
    {
        for (byte number = 0; number < 10; number++)
            Hear(Speak(number, m_Pitch));
        m_Heard.Clear();

        // Two are in hand.
        Step(9, FrameSeconds);
        var peaks = m_Heard.Chunk(SpeechFrame.Samples).Select(static frame => frame.Max()).ToList();
        // Frame 2 is the first without a packet and must keep about the spoken size; frame 7 still
        // sounds, frame 8 is silent.
        Assert.InRange(peaks[2], 0.05f, 0.12f);
        Assert.True(peaks[7] > 0f);
        Assert.Equal(0f, peaks[8]);
    }

    [Fact]
    public void RubbishFromTheNetworkDoesNoHarm()
    {
        var random = new Random(1);
        Assert.False(VoicePlayback.Receive([]));
        Assert.False(VoicePlayback.Receive([1]));
        Assert.False(VoicePlayback.Receive(new byte[SpeechFrame.MostBytes + 1]));
        for (int i = 0; i < 600; i++)
        {
            byte[] packet = Speak((byte)i, m_Pitch);
            if (i % 3 == 0)
                random.NextBytes(packet);
            else if (i % 3 == 1)
                packet[random.Next(packet.Length)] ^= (byte)random.Next(256);
            // Keeps at least 2 bytes, as shorter packets are refused outright. The result is not
            // checked, because a damaged packet may be taken or refused.
            VoicePlayback.Receive(packet.AsSpan(0, random.Next(2, packet.Length + 1)));
            Step(i % 2, FrameSeconds);
        }

        Assert.Empty(Logged);
    }

    [Fact]
    public void AChosenDeviceGivesWayToTheDefaultWhenItIsUnplugged()
    {
        int notices = 0;
        SoundDevices.Changed += () => notices++;
        Assert.Empty(SoundDevices.Inputs);
        Assert.Null(SoundDevices.ActiveInput);

        SimulatedSound.SetDevices(["Desk", "Headset"], []);
        // The same list again must raise no notice, or the count at the end would exceed 2.
        SimulatedSound.SetDevices(["Desk", "Headset"], []);
        Assert.Equal(["Default System Device", "Desk", "Headset"], SoundDevices.Inputs.Select(device => device.Name));
        Assert.True(SoundDevices.ChooseInput(SoundDevices.Inputs[2].Id));
        Assert.False(SoundDevices.ChooseOutput(SoundDevices.DefaultId));
        Assert.Equal("Headset", SoundDevices.ActiveInput?.Name);

        SimulatedSound.SetDevices(["Desk"], []);
        Assert.Equal((SoundDevices.DefaultName, 2), (SoundDevices.ActiveInput?.Name, notices));
    }

    /// <summary>
    /// Numbers 16 apart share a pitch, so those in one row must differ modulo 16; 254 and 255 get
    /// 1250 and 1325 Hz.
    /// </summary>
    private static float PitchOf(byte number) => 200f + 75f * (number % 16);

    /// <summary>By its second half, because the codec is some milliseconds late.</summary>
    private static string Recognise(float[] frame, List<byte> numbers)
    {
        float[] half = frame[(frame.Length / 2)..];
        byte likeliest = numbers.MaxBy(number => PowerAt(PitchOf(number), half));
        // A clean tone has nearly all its power at its own pitch and so passes 0.7 of the mean
        // square. The 1e-5 makes silence come out as "-".
        return PowerAt(PitchOf(likeliest), half) > 0.7 * half.Average(static sample => sample * sample) + 1e-5 ? $"{likeliest}" : "-";
    }

    private static double PowerAt(float pitch, float[] sound)
    {
        var sum = Complex.Zero;
        for (int i = 0; i < sound.Length; i++)
            sum += sound[i] * Complex.FromPolarCoordinates(1, Math.Tau * pitch * i / SpeechFrame.Rate);
        // Scaled so that a sine of size A gives about A² / 2, its mean square: 0.1 gives 0.005.
        return 2 * Math.Pow(sum.Magnitude / sound.Length, 2);
    }

    private void Hear(params ReadOnlySpan<byte[]> packets)
    {
        foreach (byte[] packet in packets)
            Assert.True(VoicePlayback.Receive(packet));
        Step(1, FrameSeconds);
    }

    private byte[] Speak(byte number) => Speak(number, PitchOf(number));

    private byte[] Speak(byte number, float pitch)
    {
        short[] frame = new short[SpeechFrame.Samples];
        m_Pitch = pitch;
        Speak(frame);
        return Encode(number, frame);
    }

    private void Speak(Span<short> frame)
    {
        foreach (ref short sample in frame)
            sample = (short)(m_Size * short.MaxValue * Math.Sin(m_Angle += Math.Tau * m_Pitch / SpeechFrame.Rate));
    }

    private byte[] Encode(byte number, short[] frame)
    {
        byte[] packet = new byte[SpeechFrame.MostBytes];
        packet[0] = number;
        // The codec writes behind the number in byte 0, so its count of bytes is one less than the
        // packet's length.
        return packet[..(1 + m_Codec.Encode(frame, frame.Length, packet.AsSpan(1), packet.Length - 1))];
    }
}
