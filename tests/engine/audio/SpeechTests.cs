namespace Veyldrift.Engine.Tests;

public sealed class SpeechTests : HostedTest
{
    private const double FrameSeconds = 0.02;

    private readonly List<float> m_Heard = [];
    private float m_Size = 0.1f;
    private int m_Spoken;

    public SpeechTests()
    {
        SimulatedSound.VoiceHeard += frame => m_Heard.AddRange(frame);
        SimulatedSound.MicrophoneSource = frame =>
        {
            foreach (ref short sample in frame)
                sample = (short)(m_Size * short.MaxValue * Math.Sin(Math.Tau * 200 * m_Spoken++ / SpeechFrame.Rate));
        };
    }

    [Fact]
    public void InTheTestTheMeterMovesTheVoiceReturnsAndMuteEmptiesIt()
    {
        Step(5, FrameSeconds);
        Assert.Equal((false, 0), (Microphone.IsOpen, m_Spoken));

        Microphone.IsTesting = true;
        Microphone.Captured += _ => Assert.Fail("The test is private.");
        int frames = 0;
        for (; frames < 50 && !m_Heard.Exists(sample => sample != 0f); frames++)
            Step(1, FrameSeconds);
        Assert.InRange(frames * FrameSeconds, 0.23, 0.27);

        // A sine of 0.1 has -23 dB.
        Step(5, FrameSeconds);
        Assert.Equal(37f / 60, Microphone.Level, 0.005f);
        Assert.Equal(0.1f, m_Heard.Max(), 0.005f);
        Assert.Equal((true, false), (Microphone.IsSpeaking, VoicePlayback.IsPartnerSpeaking));

        Microphone.IsMuted = true;
        Step(1, FrameSeconds);
        Assert.Equal((false, 0f, false), (Microphone.IsOpen, Microphone.Level, Microphone.IsSpeaking));
        Step(15, FrameSeconds);
        Assert.All(m_Heard[^SpeechFrame.Samples..], sample => Assert.Equal(0f, sample));
        Assert.Empty(Errors);
    }

    [Theory]
    [InlineData(0, 0, 0.1f)]
    [InlineData(99, 0, 0.2f)]
    [InlineData(25, -25, 0.075f)]
    [InlineData(0, -50, 0f)]
    public void BothVolumesActOnWhatThePartnerHears(int input, int output, float peak)
    {
        (Microphone.Volume, VoicePlayback.Volume, Microphone.IsInChannel) = (input, output, true);
        Microphone.Captured += frame => VoicePlayback.Receive(frame);
        SoundSystem.IsGloballyPaused = true;

        Step(12, FrameSeconds);

        Assert.Equal(peak, m_Heard.Max(), 0.005f);
        Assert.True(VoicePlayback.IsPartnerSpeaking);
    }

    [Fact]
    public void SpeechBeginsAfter60MillisecondsAndEndsAfter400()
    {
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

    [Theory]
    [InlineData(300)]
    [InlineData(20_000)]
    public void AFrameKeepsAVowelByItself(int size)
    {
        var angles = Enumerable.Range(77, SpeechFrame.Samples).Select(i => Math.Tau * 130 * i / SpeechFrame.Rate);
        short[] vowel = [.. angles.Select(angle => (short)(size / 2 * Enumerable.Range(1, 12).Sum(tone => Math.Sin(angle * tone) / tone)))];
        var (frame, decoded) = (new byte[164], new short[SpeechFrame.Samples]);

        SpeechFrame.Encode(vowel, number: 7, frame);
        SpeechFrame.Decode(frame, decoded);

        double noise = vowel.Zip(decoded, (spoken, heard) => Math.Pow(spoken - heard, 2)).Sum();
        Assert.InRange(10 * Math.Log10(vowel.Sum(sample => Math.Pow(sample, 2)) / noise), 25, 100);
    }

    /// <summary>A word is the numbers that arrive before one frame is played; the frame of number n holds the level n + 3.</summary>
    [Theory]
    [InlineData("0 1 2 3 4 - -", "- - 0 1 2 3 4")]
    [InlineData("0 2 1 3,3 1 5 4 -", "- 0 1 2 3 - 5 -")]
    [InlineData("1 0 2 3 -", "- - 0 1 2")]
    [InlineData("0 1 2 - - - 3 4 5", "- - 0 1 2 - - - 3")]
    [InlineData("0,1,2 3,4,5,6,7,8,9,10 -", "0 1 2")]
    [InlineData("0,1,2 3,4,5,6,7,8,9,10,11 -", "0 9 10")]
    [InlineData("254 255 0 1 2", "- - 254 255 0")]
    [InlineData("100,101,102 0 1 2", "100 - - 0")]
    public void FramesArePlayedInOrderWithoutClicks(string arrivals, string played)
    {
        const float Unit = 100f / short.MaxValue;
        var frame = new byte[SpeechFrame.Bytes];
        foreach (string word in arrivals.Split(' '))
        {
            foreach (byte number in word.Split(',').Where(part => part != "-").Select(byte.Parse))
            {
                SpeechFrame.Encode([.. Enumerable.Repeat((short)(100 * (byte)(number + 3)), SpeechFrame.Samples)], number, frame);
                Assert.True(VoicePlayback.Receive(frame));
            }

            Step(1, FrameSeconds);
        }

        var levels = m_Heard.Chunk(SpeechFrame.Samples).Select(heard => Maths.RoundToInt(heard[^1] / Unit));
        Assert.Equal(played, string.Join(' ', levels.Select(level => level == 0 ? "-" : $"{(byte)(level - 3)}")));
        Assert.InRange(m_Heard.Prepend(0f).Zip(m_Heard, (from, to) => MathF.Abs(to - from)).Max(), 0f, 1.2f * Unit);
    }

    [Fact]
    public void RubbishFromTheNetworkDoesNoHarm()
    {
        var (random, frame) = (new Random(1), new byte[SpeechFrame.Bytes]);
        Assert.False(VoicePlayback.Receive(frame.AsSpan(1)));
        for (int i = 0; i < 600; i++)
        {
            random.NextBytes(frame);
            VoicePlayback.Receive(frame);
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
        SimulatedSound.SetDevices(["Desk", "Headset"], []);
        Assert.Equal(["Default System Device", "Desk", "Headset"], SoundDevices.Inputs.Select(device => device.Name));
        Assert.True(SoundDevices.ChooseInput(SoundDevices.Inputs[2].Id));
        Assert.False(SoundDevices.ChooseOutput(SoundDevices.DefaultId));
        Assert.Equal("Headset", SoundDevices.ActiveInput?.Name);

        SimulatedSound.SetDevices(["Desk"], []);
        Assert.Equal((SoundDevices.DefaultName, 2), (SoundDevices.ActiveInput?.Name, notices));
    }
}
