/*
 * Tests voice chat from the simulated microphone through a real server to the simulated
 * loudspeaker. The microphone gives a steady sine, and partners made by Meet send back what they
 * receive, so what the player hears can be measured against what it said. Talk brings both sides
 * into one channel. Echo has to run again and again, usually inside Until, or the partner falls
 * silent. Joins take effect over frames, so tests step before they judge them.
 */
using System.Buffers.Binary;
using System.Numerics;
using System.Text.Json;
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Server.Tests;

/// <summary>The player talks, and the partner sends back what it hears.</summary>
public sealed class VoiceTests : ServerTest
{
    private const float Pitch = 440f;
    private const float Size = 0.3f;

    private readonly string m_Channel = OnlineVoice.NewChannel();
    private readonly List<LinkPlayer> m_Partners = [];
    private readonly List<float> m_Heard = [];
    private readonly Random m_Random = new(1);
    /// <summary>
    /// Kept from frame to frame, so that the sine runs on without a jump where one frame ends and
    /// the next begins.
    /// </summary>
    private double m_Angle;

    // Frames go by faster here than the clock.
    public VoiceTests() : base("--Limits:DatagramsPerLink", "100000", "--Limits:Datagrams", "100000")
    {
        SimulatedSound.SetDevices(["Desk", "Headset"], ["Speakers"]);
        // Collects what is played, sample after sample, until a test clears it.
        SimulatedSound.VoiceHeard += frame => m_Heard.AddRange(frame);
        SimulatedSound.MicrophoneSource = frame =>
        {
            foreach (ref short sample in frame)
                sample = (short)(Size * short.MaxValue * Math.Sin(m_Angle += Math.Tau * Pitch / SpeechFrame.Rate));
        };
    }

    [Fact]
    public void APlayerIsHeardThroughALossyNetworkUntilTheMicrophoneIsMuted()
    {
        Talk();
        // Drops the sound of the start, so that the five seconds measured next come from a running
        // conversation.
        m_Heard.Clear();
        Until(() => Echo() && m_Heard.Count > 5 * SpeechFrame.Rate);

        var frames = m_Heard.Chunk(SpeechFrame.Samples).ToList();
        // A pure tone at this pitch gives 1, so the tone must have survived the way there and back
        // despite the lost frames.
        Assert.InRange(frames.Average(static frame => ShareOf(frame, Pitch)), 0.9, 1.1);
        // A sine of size 0.3 has the power 0.3² / 2 = 0.045. Three decibels either way allow from
        // about 0.023 to 0.090.
        Assert.InRange(10 * Math.Log10(frames.Average(PowerOf) / (Size * Size / 2)), -3, 3);
        Assert.Equal("Ash", OnlineVoice.PartnerName);
        Assert.True(OnlineVoice.SelfSpeaking);

        OnlineVoice.ToggleMic();
        // Echo goes on after muting, to send back what was still under way.
        Until(() => Echo() && !OnlineVoice.PartnerSpeaking);
        Assert.False(Microphone.IsOpen);
        Assert.Equal(0, PowerOf([.. m_Heard.TakeLast(SpeechFrame.Samples)]));
        Assert.True(OnlineVoice.InChannel);
    }

    [Fact]
    public void TheMicrophoneIsOpenFromTheJoinToTheLeave()
    {
        OnlineVoice.Join(m_Channel, "Mara");
        // Joining does not open the microphone by itself; that comes in a later frame.
        Assert.False(Microphone.IsOpen);
        Until(() => Microphone.IsOpen);
        Assert.True(OnlineVoice.InChannel);

        OnlineVoice.Leave();
        Step();
        Assert.False(Microphone.IsOpen);
        Assert.False(OnlineVoice.InChannel);
    }

    [Fact]
    public void ALostLinkIsMadeAnewAndAGonePartnerDoesNotSpeak()
    {
        Talk();

        // Once this is answered, the server has heard all that the partner ever says.
        m_Partners[0].Send(LinkMessageKind.Ping, 0);
        Assert.NotNull(m_Partners[0].Next(LinkMessageKind.Status));
        // Game and server share the clock, so both see eleven seconds of silence at once.
        Time.Advance(11);
        Until(() => !OnlineVoice.PartnerSpeaking && Server.Get<Rooms>().CountSeats(m_Channel) < 2);
        Assert.True(OnlineVoice.InChannel);
        Assert.Equal("Ash", OnlineVoice.PartnerName);

        // The old partner has lost its seat, so a new one has to come under the same name.
        Meet(m_Channel, "Ash");
        Until(() => Echo() && OnlineVoice.PartnerSpeaking);
    }

    [Fact]
    public void RubbishFromThePartnerEndsNothing()
    {
        Talk();
        byte[] rubbish = new byte[LinkMessage.MaxPayload];
        for (int round = 0; round < 500; round++)
        {
            m_Random.NextBytes(rubbish);
            // Even rounds send fewer than 100 bytes, odd ones anything below the largest payload.
            // The frame after every second round lets the game take in two pieces at a time.
            m_Partners[0].Send(LinkMessageKind.Data, LinkMessage.HostNumber, rubbish.AsSpan(0, m_Random.Next(round % 2 == 0 ? 100 : rubbish.Length)));
            Step(round % 2);
        }

        // Nothing is echoed here, so the partner must fall silent. Only then does the next line
        // show that speech gets through again.
        Until(() => !OnlineVoice.PartnerSpeaking);
        Until(() => Echo() && OnlineVoice.PartnerSpeaking);
    }

    [Fact]
    public void OnlyTheLastWordCounts()
    {
        string other = OnlineVoice.NewChannel();
        OnlineVoice.Join(other, "Mara");
        // Long enough for the first join to be begun, so that the second has to overtake it.
        Step(3);
        OnlineVoice.Join(m_Channel, "Mara");
        Talk();
        // A partner in the abandoned channel must hear nothing from the player.
        Assert.Null(Meet(other, "Nobody's").Next(LinkMessageKind.Data, () => Step(), seconds: 0.3));

        OnlineVoice.Join(other, "Mara");
        Step();
        OnlineVoice.Leave();
        // Gives the join that was called off time to be answered. A late answer must not bring the
        // player back.
        StepFor(1);
        Assert.False(OnlineVoice.InChannel);
        Assert.False(Microphone.IsOpen);
    }

    [Fact]
    public void APartnerWhoNamesChannelsWithoutEndShutsNobodyOutOfTheServer()
    {
        const string TooOften = "Too often";
        for (int named = 0; named < 700; named++)
            OnlineVoice.Join(OnlineVoice.NewChannel(), "Mara");
        // Either outcome will do: the last channel is joined, or a warning tells that the server
        // was asked too often.
        Until(() => OnlineVoice.InChannel || Warnings.Any(static warning => warning.Contains(TooOften)));

        // Hosting is asked of the same server, and must still be granted after that flood.
        var hosted = Await(OnlineRelay.HostAsync());
        Assert.NotNull(hosted.Code);
        hosted.Transport!.Dispose();
    }

    [Fact]
    public void WheneverItIsTurnedOnItJoinsWhatTheGameWants()
    {
        OnlineVoice.Enabled = false;
        // While voice is off, the wish is only remembered; turning it on carries it out.
        OnlineVoice.Join(m_Channel, "Mara");
        StepFor(0.3);
        Assert.False(OnlineVoice.InChannel);

        OnlineVoice.Enabled = true;
        Until(() => OnlineVoice.InChannel);
        OnlineVoice.Enabled = false;
        Assert.False(OnlineVoice.InChannel);

        OnlineVoice.Enabled = true;
        Until(() => OnlineVoice.InChannel);
        OnlineVoice.Enabled = false;
        // Leaving while voice is off removes the wish, so turning it on again joins nothing.
        OnlineVoice.Leave();
        OnlineVoice.Enabled = true;
        StepFor(0.3);
        Assert.False(OnlineVoice.InChannel);
    }

    [Fact]
    public void TheTestGivesWayToTheGame()
    {
        // Muted throughout, yet the test still hears the microphone. After the join, an open
        // microphone could therefore only be a leftover of the test.
        OnlineVoice.MicMuted = true;
        OnlineVoice.StartMicTest();
        Assert.True(OnlineVoice.MicTesting);
        OnlineVoice.StopMicTest();
        // Started and stopped without a frame between, the test must not open the microphone late.
        StepFor(0.3);
        Assert.False(Microphone.IsOpen);

        OnlineVoice.StartMicTest();
        Until(() => OnlineVoice.MicLevel > 0.7f);
        // The test plays the player's own tone back, whose peaks reach about 0.3.
        Until(() => m_Heard.Exists(static sample => sample > 0.2f));
        OnlineVoice.Join(m_Channel, "Mara");
        Assert.False(OnlineVoice.MicTesting);
        Until(() => OnlineVoice.InChannel);
        OnlineVoice.StartMicTest();
        Assert.False(OnlineVoice.MicTesting);
        Step();
        Assert.False(Microphone.IsOpen);
    }

    [Fact]
    public void ARefusedMicrophoneIsToldOnceAndAskedForByItsButton()
    {
        bool? isPartnerTold = null;
        // Notes whether NetHooks was active at the moment of the toast. It is set to true below,
        // so false means that it was turned off just for the toast, and null that there was none.
        var ui = Fake.Register<IUIService>().Does("ShowToast", _ => isPartnerTold = NetHooks.Active);
        NetHooks.Active = true;
        SimulatedSound.RefusesMicrophone = true;
        for (int game = 0; game < 2; game++)
        {
            OnlineVoice.Join(OnlineVoice.NewChannel(), "Mara");
            Until(() => OnlineVoice.MicDenied);
            Step(3);
            // Still one toast in the second game, though the microphone is refused again.
            Assert.Single(ui.CallsOf("ShowToast"));
            OnlineVoice.Leave();
        }

        OnlineVoice.StartMicTest();
        // Starting the test is the player's own request, so this refusal is told again.
        Until(() => ui.CallsOf("ShowToast").Count() == 2);
        Assert.False(OnlineVoice.MicTesting);
        Assert.Equal(false, isPartnerTold);

        OnlineVoice.Join(m_Channel, "Mara");
        Until(() => OnlineVoice.InChannel && OnlineVoice.MicDenied);
        SimulatedSound.RefusesMicrophone = false;
        // After a refusal the button asks for the microphone again instead of muting it.
        OnlineVoice.ToggleMic();
        Step();
        Assert.False(OnlineVoice.MicMuted);
        Assert.True(Microphone.IsOpen);
    }

    [Fact]
    public void TheBadgeNamesWhoSpeaksAndSwitchesTheMicrophone()
    {
        Talk(partnerName: "<b>Ash");
        var badge = Scene.Find<VoiceBadge>()!.SceneObject;
        var parts = new List<UIRect>();
        // The slash is hidden while the microphone is on, so inactive parts have to be included to
        // find it.
        badge.GetAllInChildren(parts, includeInactive: true);
        var slash = parts.Find(static part => part.SceneObject.Name == "Slash")!;
        Until(() => Echo() && badge.GetInChildren<FadeGroup>()!.Alpha == 1f);
        // The angle brackets are dropped from the partner's name, so it cannot bring markup into
        // the text.
        Assert.Equal("bAsh", parts.Find(static part => part.SceneObject.Name == "Name")!.SceneObject.Get<CanvasText>()!.Text);
        Assert.False(slash.Active);

        SimulatedInput.Tap(Key.V);
        Step(2);
        Assert.True(OnlineVoice.MicMuted);
        Assert.True(slash.Active);

        SimulatedInput.Click(parts.Find(static part => part.SceneObject.Name == "Mic")!.ScreenRect.Center);
        Step(2);
        Assert.False(OnlineVoice.MicMuted);
        Assert.False(slash.Active);

        OnlineVoice.Leave();
        Assert.False(badge.Active);
    }

    [Fact]
    public void ChosenDevicesAndVolumesComeIntoForceWhenTheyCan()
    {
        OnlineVoice.SetInput("Headset");
        OnlineVoice.InputVolume = -80;
        // Stored past the property, with a value outside the range. Both volumes are held between
        // -50 and 50, so -80 and 90 become -50 and 50 below.
        Preferences.Set("vd.voice.out_vol", 90);
        Assert.Empty(OnlineVoice.Inputs());
        Assert.Equal("Headset", OnlineVoice.InputName);
        Assert.Null(OnlineVoice.OutputName);

        Assert.True(Await(OnlineVoice.PrepareAsync()));
        Assert.Equal([("Default System Device", false), ("Desk", false), ("Headset", true)], OnlineVoice.Inputs().Select(it => (it.Name, it.Active)));
        Assert.Equal((-50, 50), (OnlineVoice.InputVolume, OnlineVoice.OutputVolume));
        Assert.Equal((-50, 50), (Microphone.Volume, VoicePlayback.Volume));

        // When the chosen headset is gone, the default stands in. The choice itself is kept, and
        // counts again once the headset is back.
        SimulatedSound.SetDevices(["Desk"], []);
        Assert.Equal("Default System Device", OnlineVoice.InputName);
        Assert.Equal("", OnlineVoice.OutputName ?? "");
        SimulatedSound.SetDevices(["Headset", "Desk"], []);
        Assert.Equal("Headset", OnlineVoice.InputName);
    }

    public override void Dispose()
    {
        // The partners go first, while the server they are linked to is still there.
        m_Partners.ForEach(static partner => partner.Dispose());
        base.Dispose();
    }

    /// <summary>How much of the sound's power lies at this pitch.</summary>
    private static double ShareOf(float[] sound, float pitch)
    {
        var sum = Complex.Zero;
        for (int i = 0; i < sound.Length; i++)
            sum += sound[i] * Complex.FromPolarCoordinates(1, Math.Tau * pitch * i / SpeechFrame.Rate);
        // A sine of size A at this pitch gives a mean of magnitude A / 2, and 2 · (A / 2)² is its
        // whole power, so the share is 1. For 0.3 that is 0.045 / 0.045. The lower bound keeps
        // silence from dividing by zero.
        return 2 * Math.Pow(sum.Magnitude / sound.Length, 2) / Math.Max(PowerOf(sound), 1e-9);
    }

    private static double PowerOf(float[] sound) => sound.Average(static sample => sample * sample);

    /// <summary>Both are in the channel and hear each other.</summary>
    private void Talk(string partnerName = "Ash")
    {
        if (!OnlineVoice.InChannel)
            OnlineVoice.Join(m_Channel, "Mara");
        Meet(m_Channel, partnerName);
        Until(() => Echo() && OnlineVoice.PartnerSpeaking);
    }

    private LinkPlayer Meet(string channel, string name)
    {
        // Signs in as somebody new for each partner, which also replaces the token that later
        // questions carry.
        Server.SignIn();
        var seat = Server.Ask("POST", "voice/join", new { channel, name }).Answer.Deserialize<LinkSeat>(JsonSerializerOptions.Web)!;
        var partner = new LinkPlayer(seat);
        partner.Send(LinkMessageKind.Ping, 0);
        m_Partners.Add(partner);
        return partner;
    }

    /// <summary>The partners send back what has come to them, but for what is lost.</summary>
    private bool Echo()
    {
        foreach (var partner in m_Partners)
        {
            while (partner.Next(LinkMessageKind.Data, seconds: 0.001) is { } heard)
            {
                // About one frame in twenty is dropped. The others go back to the number they came
                // from, which stands in the two bytes after the kind.
                if (m_Random.NextDouble() >= 0.05)
                    partner.Send(LinkMessageKind.Data, BinaryPrimitives.ReadUInt16LittleEndian(heard.AsSpan(1)), heard.AsSpan(LinkMessage.HeaderBytes));
            }
        }

        // True in any case, so that it can stand before && in a condition and run once a frame.
        return true;
    }

    private void StepFor(double seconds)
    {
        // Measured on the game's clock, not by counting frames.
        double end = Clock.ProcessTime + seconds;
        Until(() => Clock.ProcessTime > end);
    }
}
