using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Tests;

public sealed class NetHooksTests : GameTest
{
    private const string MatesOwn = "sfx shake flash chroma";
    private const string Shared = "rumble music look toast banner intro fade bounds focus mood boost ambient veil loading journey lord";

    private readonly List<string> m_Sent = [];

    public NetHooksTests()
    {
        NetHooks.Active = true;
        NetHooks.Sfx = (_, _, _, _, _) => m_Sent.Add("sfx");
        NetHooks.Shake = _ => m_Sent.Add("shake");
        NetHooks.ScreenFlash = (_, _) => m_Sent.Add("flash");
        NetHooks.Chroma = (_, _) => m_Sent.Add("chroma");
        NetHooks.Rumble = (_, _) => m_Sent.Add("rumble");
        NetHooks.Music = (_, _) => m_Sent.Add("music");
        NetHooks.Look = _ => m_Sent.Add("look");
        NetHooks.Toast = (_, _) => m_Sent.Add("toast");
        NetHooks.FloorBanner = (_, _) => m_Sent.Add("banner");
        NetHooks.BossIntro = _ => m_Sent.Add("intro");
        NetHooks.Fade = _ => m_Sent.Add("fade");
        NetHooks.CamBounds = _ => m_Sent.Add("bounds");
        NetHooks.CamFocus = (_, _, _) => m_Sent.Add("focus");
        NetHooks.CamZoomIn = (_, on) => m_Sent.Add(on ? "in" : "out");
        NetHooks.Mood = (_, _, _) => m_Sent.Add("mood");
        NetHooks.WeatherBoost = (_, _, _) => m_Sent.Add("boost");
        NetHooks.Ambient = (_, _, _) => m_Sent.Add("ambient");
        NetHooks.Veil = (_, _, _) => m_Sent.Add("veil");
        NetHooks.Loading = _ => m_Sent.Add("loading");
        NetHooks.Journey = _ => m_Sent.Add("journey");
        NetHooks.LastLord = (_, _, _) => m_Sent.Add("lord");
    }

    private string Sent => string.Join(' ', m_Sent);

    [Theory]
    [InlineData(true, false, $"{MatesOwn} {Shared}")]
    [InlineData(true, true, Shared)]
    [InlineData(false, false, "")]
    public void TheGuestGetsAllThatItDoesNotPlayItself(bool active, bool mateTurn, string expected)
    {
        NetHooks.Active = active;
        NetHooks.MateTurn = mateTurn;

        RaiseEverything(new ActJourney());

        Assert.Equal(expected, Sent);
    }

    [Fact]
    public void UnhookingEmptiesEverySlotAndKeepsWhatLasts()
    {
        NetHooks.Unhook();
        NetHooks.Active = true;

        RaiseEverything(new ActJourney());
        NetHooks.RaiseCamZoomIn(this, true);
        NetHooks.Unhook();

        Assert.Empty(m_Sent);
        Assert.Empty(Logged);
        Assert.Equal(("music.boss", 2, "crypts"), (NetHooks.LastMusic, NetHooks.LastMusicVariant, NetHooks.LastLook));
        Assert.Equal(new Rect(0f, 0f, 8f, 6f), NetHooks.LastBounds);
    }

    [Fact]
    public void RaisesAllocateNothingWithoutAGuest()
    {
        NetHooks.Unhook();
        var journey = new ActJourney();

        Assert.Equal(0, Allocation.Of(() => RaiseEverything(journey)));
    }

    [Fact]
    public void ASoundKeepsItsArgumentsInOrder()
    {
        (string, Vector2?, float, float, float) sent = default;
        NetHooks.Sfx = (key, at, volume, pitch, variance) => sent = (key, at, volume, pitch, variance);

        NetHooks.RaiseSfx("sfx.hit", Vector2.Up, 0.5f, 2f, 0.1f);

        Assert.Equal(("sfx.hit", Vector2.Up, 0.5f, 2f, 0.1f), sent);
    }

    [Fact]
    public void ASceneWithoutASubjectIsNotSent()
    {
        NetHooks.RaiseJourney(null);
        NetHooks.RaiseLastLord("", Vector2.Zero, false);

        Assert.Empty(m_Sent);
    }

    [Fact]
    public void ANewLookForgetsTheMoods()
    {
        NetHooks.RaiseMood(NetHooks.MoodGloom, 0.6f, 1f);
        NetHooks.RaiseMood(NetHooks.MoodWeather, 0.3f, 1f);
        Assert.Equal((0.6f, 0.3f), (NetHooks.LastGloom, NetHooks.LastWeather));

        NetHooks.RaiseLook(null);
        Assert.Equal((0f, 0f), (NetHooks.LastGloom, NetHooks.LastWeather));
    }

    [Theory]
    [InlineData(0.5f, 0.51f, 1f, false, 0.5f)]
    [InlineData(0.5f, 0.51f, 0.9f, true, 0.51f)]
    [InlineData(0.5f, 1.7f, 1f, true, 1f)]
    [InlineData(0.01f, -0.2f, 1f, true, 0f)]
    [InlineData(0f, 0f, 1f, false, 0f)]
    public void OnlyAVisibleChangeOfTheVeilIsSent(float before, float after, float hazeAlpha, bool sent, float remembered)
    {
        NetHooks.RaiseVeil(Color.Black, Color.White, before);
        m_Sent.Clear();

        NetHooks.RaiseVeil(Color.Black, Color.White.WithAlpha(hazeAlpha), after);

        Assert.Equal((sent, remembered), (m_Sent.Count > 0, NetHooks.LastVeilStrength));
    }

    [Theory]
    [InlineData(true, "in in out out")]
    [InlineData(false, "")]
    public void EachOwnersZoomIsSentOnceAndTakenBackOnce(bool active, string expected)
    {
        NetHooks.Active = active;

        // Equal by value, but two owners.
        object boss = new Vector2(), storm = new Vector2();
        NetHooks.RaiseCamZoomIn(boss, false);
        foreach (object? owner in new[] { boss, boss, storm, null })
            NetHooks.RaiseCamZoomIn(owner, true);
        Assert.Equal(2, NetHooks.ZoomIns.Count);
        NetHooks.ForgetZoomIns();

        Assert.Equal(expected, Sent);
        Assert.Empty(NetHooks.ZoomIns);
    }

    [Fact]
    public void AFailingSendIsLoggedAndDisturbsNothing()
    {
        NetHooks.Toast = (_, _) => throw new InvalidOperationException("link down");

        NetHooks.RaiseToast("Hello");
        NetHooks.RaiseFade(true);

        Assert.Equal(["[Net] Hook failed: link down"], Warnings);
        Assert.Equal("fade", Sent);
    }

    [Fact]
    public void ForwardingResumesAfterAnUnforwardedActionThatFailed()
    {
        Assert.Throws<InvalidOperationException>(() => NetHooks.Unforwarded(() =>
        {
            NetHooks.Unforwarded(() => NetHooks.RaiseLoading(true));
            NetHooks.RaiseToast("Only for the host");
            throw new InvalidOperationException();
        }));
        NetHooks.RaiseFade(true);

        Assert.Equal("fade", Sent);
    }

    [Fact]
    public void APooledEffectIsHostOnlyForJustAsLongAsItIsTheMates()
    {
        var effect = new SceneObject("Effect");
        NetHooks.Noticed = _ => m_Sent.Add("noticed");

        Assert.Null(Tag(mateTurn: false));
        Assert.True(Tag(mateTurn: true)!.HostOnly);
        Assert.False(Tag(mateTurn: false)!.HostOnly);
        effect.Get<SeatOwned>()!.GuestOnly = true;
        Assert.False(Tag(mateTurn: true)!.HostOnly);
        Assert.Equal(4, m_Sent.Count);

        SeatOwned? Tag(bool mateTurn)
        {
            NetHooks.MateTurn = mateTurn;
            NetHooks.TagMateEffect(effect);
            return effect.Get<SeatOwned>();
        }
    }

    private static void RaiseEverything(ActJourney journey)
    {
        NetHooks.RaiseSfx("sfx.hit", null, 1f, 1f, 0f);
        NetHooks.RaiseShake(0.5f);
        NetHooks.RaiseFlash(Color.White, 0.1f);
        NetHooks.RaiseChroma(1f, 0.1f);
        NetHooks.RaiseRumble(1f, 0.1f);
        NetHooks.RaiseMusic("music.boss", 2);
        NetHooks.RaiseLook("crypts");
        NetHooks.RaiseToast("Hello");
        NetHooks.RaiseFloorBanner("Crypts", "Floor 1");
        NetHooks.RaiseBossIntro("pale_widow");
        NetHooks.RaiseFade(true);
        NetHooks.RaiseCamBounds(new Rect(0f, 0f, 8f, 6f));
        NetHooks.RaiseCamFocus(Vector2.Zero, 1f, 1f);
        NetHooks.RaiseMood(NetHooks.MoodGloom, 0.5f, 1f);
        NetHooks.RaiseWeatherBoost(1, 2f, 2f);
        NetHooks.RaiseAmbient(1, Color.White, true);
        NetHooks.RaiseVeil(Color.Black, Color.White, 0.5f);
        NetHooks.RaiseLoading(true);
        NetHooks.RaiseJourney(journey);
        NetHooks.RaiseLastLord("pale_widow", Vector2.Zero, false);
    }
}
