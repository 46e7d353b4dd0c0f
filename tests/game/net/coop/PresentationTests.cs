/*
 * Checks when a guest plays the events its host sends, and which service each kind ends up at. An
 * event carries a stamp and is held until the mirrored picture has come that far; ShowPicture
 * gives the guest a picture, while Banner and Present send events. The tests then read the calls
 * that the fake UI, sound and effects services have recorded.
 */
using Veyldrift.Contracts;
using Veyldrift.Net;
using Veyldrift.Player;

namespace Veyldrift.Game.Tests;

/// <summary>What the guest hears and sees of the host's game comes with the mirrored picture, which is behind the host.</summary>
public sealed class PresentationTests : GuestTest
{
    private IEnumerable<object?> Banners => UI.CallsOf("ShowFloorBanner").Select(call => call[0]);

    [Fact]
    public void WithoutAPictureEverythingPlaysAtOnce()
    {
        Banner("Crypts", stamp: 900_000);
        Settle();
        Assert.Equal(["Crypts"], Banners);
    }

    [Fact]
    public void EventsWaitForTheirPictureAndKeepTheirOrder()
    {
        ShowPicture(stamp: 10_000);
        Banner("Later", stamp: 10_400);
        // Its own time is past, yet it has to wait behind Later, since events play in the order
        // they came.
        Banner("Overdue", stamp: 9_000);
        // One byte is too short for a banner; it must neither show nor keep the other two from
        // showing.
        Present(PresentationKind.FloorBanner, 9_000, static body => body.Byte(9));
        Settle();
        Assert.Empty(Banners);

        Step(12);
        Assert.Empty(Banners);
        Step(24);
        Assert.Equal(["Later", "Overdue"], Banners);
    }

    [Fact]
    public void NothingWaitsForAPictureThatDoesNotCome()
    {
        ShowPicture(stamp: 10_000);
        // The picture doesn't get this far in the test, so only the waiting itself can release the
        // banner, after more than 50 further frames and within 65.
        Banner("Lost", stamp: 900_000);
        Settle();
        Step(50);
        Assert.Empty(Banners);
        Step(15);
        Assert.Equal(["Lost"], Banners);
    }

    [Fact]
    public void ACrowdOfEventsIsNotHeldBack()
    {
        ShowPicture(stamp: 10_000);
        // Sends 257 events, 0 to 256, of which the last alone must show without waiting.
        for (int i = 0; i <= 256; i++)
            Banner($"{i}", stamp: 900_000);
        Settle();
        Assert.Equal(["256"], Banners);
    }

    /// <summary>Flashes lie over every menu, and a host could send them without end.</summary>
    [Fact]
    public void TheHostsFlashesLeaveTheScreenToBeSeen()
    {
        var fx = Fake.Register<IFxService>();
        for (int frame = 0; frame < 300; frame++)
        {
            // Long and short flashes alternate. Played in full they would add up to 150 × 3 + 150
            // × 0.02 = 453, but those that reach the screen may come to 3 at most.
            Present(PresentationKind.Flash, stamp: 0, new FlashCue(new Color32(255, 255, 255, 255), frame % 2 == 0 ? 3f : 0.02f).Write);
            PlayOn(1);
        }

        Assert.InRange(fx.CallsOf("ScreenFlash").Sum(static call => (float)call[1]!), 0.02f, 3f);
        Assert.InRange(fx.CallsOf("ScreenFlash").Count(), 2, 20);
    }

    [Fact]
    public void EveryKindReachesTheServiceThatPlaysIt()
    {
        var fx = Fake.Register<IFxService>();
        var audio = Fake.Register<IAudioService>();
        Present(PresentationKind.Sound, 0, static body =>
        {
            body.String("sfx.hit");
            body.Bool(true);
            body.Vec2(new Vector2(2f, 3f));
            body.Byte(255);
            body.Byte(64);
            body.Byte(51);
        });
        Present(PresentationKind.Music, 0, static body =>
        {
            body.String("");
            body.VarInt(-1);
        });
        Present(PresentationKind.Look, 0, static body => body.String("no_such_biome"));
        Present(PresentationKind.Flash, 0, static body =>
        {
            body.Color32(new Color32(255, 0, 0));
            body.Float(0.5f);
        });
        // The NaN must not reach the service: Single below accepts just the 0.25 that follows.
        Present(PresentationKind.Shake, 0, static body => body.Float(float.NaN));
        Present(PresentationKind.Shake, 0, static body => body.Float(0.25f));
        Present(PresentationKind.BossIntro, 0, static body => body.String("nobody"));
        Present(PresentationKind.HostPaused, 0, new HostPausedCue(HostPause.Menu).Write);
        Present(PresentationKind.Journey, 0, new JourneyCue(1, "crypts", "forest", 3, 3, 0, 0f, null).Write);
        Settle();

        // The last byte of the sound, 51 of 255, comes out as 0.2.
        Assert.Equal(["sfx.hit", new Vector2(2f, 3f), 1f, 0.2f], audio.CallsOf("PlaySfx").Single());
        Assert.Equal([0.6f], audio.CallsOf("StopMusic").Single());
        // The unknown biome still leads to the hub's lighting, whereas the unknown boss gets no
        // intro.
        Assert.Single(fx.CallsOf("SetHubLighting"));
        Assert.Equal([new Color(1f, 0f, 0f), 0.5f], fx.CallsOf("ScreenFlash").Single());
        Assert.Equal([0.25f], fx.CallsOf("Shake").Single());
        Assert.Empty(UI.CallsOf("ShowBossIntro"));
        Assert.True(((PlayerController)Party.Own.Hero!).MovementLocked);
        var way = (ActJourney)UI.CallsOf("ShowActJourney").Single()[0]!;
        Assert.Equal(("crypts", "forest"), (way.FromBiome?.Id, way.ToBiome?.Id));
    }

    private void ShowPicture(uint stamp)
    {
        Say(CoopMessage.MirrorState, body =>
        {
            body.VarUInt(1);
            body.VarUInt(stamp);
        }, GuestPeer);
        Settle();
    }

    private void Banner(string title, uint stamp) => Present(PresentationKind.FloorBanner, stamp, body =>
    {
        NetLoc.Write(body, title);
        NetLoc.Write(body, "");
    });
}
