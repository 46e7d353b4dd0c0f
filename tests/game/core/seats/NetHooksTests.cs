/*
 * Checks how NetHooks forwards the host's presentation cues to a guest, played here by HeardCues,
 * which records what arrives. A raise passes the Active and GuestTurn switches and any Unforwarded
 * or Predicted scope before it is sent. Lasting things such as music, look and camera bounds are
 * also remembered, so Replay can hand them to a guest who joins later. The last tests cover
 * SeatOwned, the component that marks whose screen an effect belongs to.
 */
using Veyldrift.Contracts;
using Veyldrift.Net;

namespace Veyldrift.Tests;

public sealed class NetHooksTests : GameTest
{
    private readonly HeardCues m_Guest;

    // Only now does the game run that forwards to it.
    public NetHooksTests() => m_Guest = new HeardCues();

    [Theory]
    [InlineData(true, false, 2)]
    [InlineData(true, true, 1)]
    [InlineData(false, false, 0)]
    public void TheGuestGetsAllThatItDoesNotPlayItself(bool active, bool guestTurn, int expected)
    {
        NetHooks.Active = active;
        // During the guest's own turn one of the two cues is held back, as the guest plays that
        // one itself.
        NetHooks.GuestTurn = guestTurn;

        NetHooks.Raise(new ShakeCue(0.5f));
        NetHooks.Raise(new ToastCue("Hello", null));

        Assert.Equal(expected, m_Guest.Kinds.Count());
    }

    [Fact]
    public void UnhookingKeepsWhatLastsForTheNextGuest()
    {
        NetHooks.Unhook();

        // Nobody is hooked up at this point, so the values must be stored even though nothing can
        // be sent.
        RaiseWhatLasts();

        Assert.Empty(m_Guest.Kinds);
        var next = new HeardCues();
        NetHooks.Replay();
        Assert.Equal([new MusicCue("music.boss", 2)], next.Of<MusicCue>());
        Assert.Equal([new LookCue("crypts")], next.Of<LookCue>());
        Assert.Equal([new CameraBoundsCue(new Rect(0f, 0f, 8f, 6f))], next.Of<CameraBoundsCue>());
    }

    [Fact]
    public void RaisesAllocateNothingWithoutAGuest()
    {
        NetHooks.Unhook();

        // Raising has to stay free of garbage in a game without a guest; boxing a cue or building
        // a closure on the way would fail this.
        Assert.Equal(0, Allocation.Of(() =>
        {
            RaiseWhatLasts();
            NetHooks.Raise(new SoundCue("sfx.hit", Vector2.Up, 0.5f, 2f, 0.1f));
        }));
    }

    [Fact]
    public void ANewLookForgetsTheMoods()
    {
        NetHooks.RaiseMood(NetHooks.MoodGloom, 0.6f, 1f);
        NetHooks.RaiseMood(NetHooks.MoodWeather, 0.3f, 1f);
        Assert.Equal((0.6f, 0.3f), (NetHooks.LastGloom, NetHooks.LastWeather));

        // Even a null look resets both moods, so a replay can't bring back the gloom of the
        // previous place.
        NetHooks.RaiseLook(null);
        Assert.Equal((0f, 0f), (NetHooks.LastGloom, NetHooks.LastWeather));
    }

    /// <summary>
    /// A step from 0.5 to 0.51 is too small to send, and the old value stays remembered, so small
    /// steps can add up. A changed haze alpha sends it anyway. Strength is clamped to 0..1, and
    /// reaching 0 is sent even from 0.01, or a faint veil would remain.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 0.51f, 1f, false, 0.5f)]
    [InlineData(0.5f, 0.51f, 0.9f, true, 0.51f)]
    [InlineData(0.5f, 1.7f, 1f, true, 1f)]
    [InlineData(0.01f, -0.2f, 1f, true, 0f)]
    [InlineData(0f, 0f, 1f, false, 0f)]
    public void OnlyAVisibleChangeOfTheVeilIsSent(float before, float after, float hazeAlpha, bool sent, float remembered)
    {
        NetHooks.RaiseVeil(Color.Black, Color.White, before);
        // Drops the cue of the first raise, so that just the second is judged.
        m_Guest.Clear();

        NetHooks.RaiseVeil(Color.Black, Color.White.WithAlpha(hazeAlpha), after);

        Assert.Equal(sent, m_Guest.Kinds.Any());
        Assert.Equal(remembered, NetHooks.LastVeilStrength);
    }

    [Theory]
    [InlineData(true, new[] { true, true, false, false })]
    [InlineData(false, new bool[0])]
    public void EachOwnersZoomIsSentOnceAndTakenBackOnce(bool active, bool[] expected)
    {
        NetHooks.Active = active;

        // Equal by value, but two owners.
        object boss = new Vector2(), storm = new Vector2();
        // Switching off an owner that never zoomed in sends nothing; the expected list starts with
        // true.
        NetHooks.RaiseCamZoomIn(boss, false);
        foreach (object? owner in new[] { boss, boss, storm, null })
            NetHooks.RaiseCamZoomIn(owner, true);
        // The repeated boss and the null owner add nothing. The set is kept even while inactive,
        // when no cue goes out.
        Assert.Equal(2, NetHooks.ZoomIns.Count);
        NetHooks.ForgetZoomIns();

        Assert.Equal(expected, m_Guest.Of<CameraZoomInCue>().Select(static cue => cue.On));
        Assert.Empty(NetHooks.ZoomIns);
    }

    [Fact]
    public void AFailingSendIsLoggedAndDisturbsNothing()
    {
        _ = new HeardCues { Hearing = static _ => throw new InvalidOperationException("link down") };

        NetHooks.StillHere = static () => throw new InvalidOperationException("no line");

        // Neither call may throw: the failure of a cue and that of the StillHere callback each end
        // as one warning.
        NetHooks.Raise(new ToastCue("Hello", null));
        NetHooks.RaiseStillHere();

        Assert.Equal(["[Net] Hook failed: link down", "[Net] Hook failed: no line"], Warnings);
    }

    [Fact]
    public void ForwardingResumesAfterAnUnforwardedActionThatFailed()
    {
        Assert.Throws<InvalidOperationException>(() => NetHooks.Unforwarded(() =>
        {
            NetHooks.Unforwarded(static () => NetHooks.Raise(new LoadingCue(true)));
            // The inner scope has ended by now but the outer one still holds, so this toast must
            // stay unheard. A plain on/off switch would let it through.
            NetHooks.Raise(new ToastCue("Only for the host", null));
            throw new InvalidOperationException();
        }));
        NetHooks.Raise(new FadeCue(true));

        Assert.Equal([PresentationKind.Fade], m_Guest.Kinds);
    }

    [Fact]
    public void APooledEffectThatTheGuestDrawsItselfIsItsAgainWhenTheHostReusesIt()
    {
        var effect = new SceneObject("Effect");
        foreach (bool isPredicted in new[] { true, false, true })
        {
            // The same effect goes through all three rounds, so a mark left over from the previous
            // use would show up.
            using (NetHooks.Predicted(isPredicted))
                NetHooks.MarkPredicted(effect);
            Assert.Equal(isPredicted, effect.Get<SeatOwned>()!.HostOnly);
        }
    }

    [Fact]
    public void APooledEffectIsHostOnlyForJustAsLongAsItIsTheFriends()
    {
        var effect = new SceneObject("Effect");
        int noticed = 0;
        NetHooks.Noticed = _ => noticed++;

        // A host effect without a tag gets no component at all; once it has one, later calls
        // rewrite it.
        Assert.Null(Tag(guestTurn: false));
        Assert.True(Tag(guestTurn: true)!.HostOnly);
        Assert.False(Tag(guestTurn: false)!.HostOnly);
        effect.Get<SeatOwned>()!.GuestOnly = true;
        // GuestOnly takes precedence: the guest's turn no longer makes this effect host-only.
        Assert.False(Tag(guestTurn: true)!.HostOnly);
        // Noticed runs on each call, including the first, which tagged nothing.
        Assert.Equal(4, noticed);

        SeatOwned? Tag(bool guestTurn)
        {
            NetHooks.GuestTurn = guestTurn;
            NetHooks.TagGuestEffect(effect);
            return effect.Get<SeatOwned>();
        }
    }

    /// <summary>
    /// Shared by the replay and the allocation test, so a kind of cue added here is also measured
    /// for garbage.
    /// </summary>
    private static void RaiseWhatLasts()
    {
        NetHooks.RaiseMusic("music.boss", 2);
        NetHooks.RaiseLook("crypts");
        NetHooks.RaiseCamBounds(new Rect(0f, 0f, 8f, 6f));
        NetHooks.RaiseMood(NetHooks.MoodGloom, 0.5f, 1f);
        NetHooks.RaiseVeil(Color.Black, Color.White, 0.5f);
    }
}
