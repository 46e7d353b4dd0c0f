/*
 * Sends each kind of presentation cue from a host to a connected guest and checks that it is read
 * back equal. The constructor brings a guest in and waits for its first HUD snapshot, so that cues
 * have somebody to go to. Compare then raises one cue through NetHooks, reads it from the wire and
 * notes its kind. The noted kinds are held against the whole enum at the end, so a new kind
 * without a Compare line fails the test.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Net;

namespace Veyldrift.Game.Tests;

/// <summary>What the host's game shows and plays, as it leaves the game's code, and as the guest's game takes it up.</summary>
public sealed class CueTests : OnlineTest
{
    /// <summary>
    /// The channels differ from each other, so a reader that swaps two of them is caught; the
    /// paired numbers below differ for the same reason.
    /// </summary>
    private static readonly Color32 s_Red = new(200, 10, 20, 240), s_Blue = new(1, 2, 150, 90);
    private static readonly Vector2 s_Point = new(1f, -2f);

    private readonly List<PresentationKind> m_Compared = [];

    public CueTests()
    {
        HostGame();
        Connect();
        SayHello(Hello.OfThisDevice());
        StepUntil(() => HasHeard(CoopMessage.HudSnapshot));
    }

    [Fact]
    public void EveryCueArrivesAsItWasRaised()
    {
        Compare(new SoundCue("sfx.bv.roar", s_Point, 0.2f, 1.25f, 0f));
        Compare(new MusicCue("music.boss", 2));
        Compare(new ShakeCue(0.3f));
        Compare(new FlashCue(s_Red, 0.3f));
        Compare(new ChromaCue(0.3f, 0.4f));
        Compare(new RumbleCue(0.3f, 0.4f));
        Compare(new WoundCue(new Wound(WoundKind.OverTime, 1f, Element.Poison, BreaksShield: true)));

        Compare(new LookCue("crypts"));
        Compare(new MoodCue(NetHooks.MoodWeather, 0.3f, 0.4f));
        Compare(new WeatherBoostCue(AmbientKind.Snow, 0.3f, 0.4f));
        Compare(new AmbienceCue(AmbientKind.Snow, s_Red, true));
        Compare(new VeilCue(s_Red, s_Blue, 0.3f));

        Compare(new ToastCue("Found", s_Red, "pickup.shard"));
        Compare(new ToastOverCue("Found"));
        Compare(new FloorBannerCue("Floor", "Deeper"));
        Compare(new BossIntroCue("lich"));
        Compare(new FadeCue(true));
        Compare(new LoadingCue(true));
        Compare(new JourneyCue(2, "crypts", "", 3, 4, 5, 6.5f, "veyl_reaper"));
        Compare(new LastLordCue("lich", s_Point, true));

        Compare(new CameraBoundsCue(new Rect(s_Point, new Vector2(3f, 4f))));
        Compare(new CameraZoomInCue(-7, true));
        Compare(new CameraFocusCue(s_Point, 0.3f, 0.4f));

        Compare(new HostPausedCue(HostPause.Choice));
        Compare(new GameStateCue(GameState.Run));
        Compare(new FloorStartedCue());

        // How a run ends is a message of its own.
        Assert.Equal(Enum.GetValues<PresentationKind>().Except([PresentationKind.RunEnded]), m_Compared.Order());
    }

    private void Compare<T>(T raised) where T : struct, ICue<T>
    {
        // Joining may already have sent cues of this kind. They are heard and thrown away first,
        // or the comparison would meet an older cue instead of the one raised here.
        while (HasHeard(T.Kind))
            Hear(T.Kind);
        NetHooks.Raise(raised);
        Assert.Equal(raised, T.Read(Hear(T.Kind)));
        m_Compared.Add(T.Kind);
    }
}
