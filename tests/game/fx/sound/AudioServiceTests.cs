/*
 * Plays sounds and music through the audio service and watches the simulated voices it starts. The
 * constructor sets up a camera, which places sounds in the view, and the service itself, then
 * notes each voice and clip name in m_Played in order of starting. Voices stay live after they are
 * noted, so tests read their volume, position and state later on. The last test drives the music
 * director with game events and reads its mood instead.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.FX;
using Veyldrift.Gfx;

namespace Veyldrift.Game.Tests;

public sealed class AudioServiceTests : ContentTest
{
    /// <summary>
    /// Has to play longer than the quarter second of the repeat test, so that its voices are still
    /// counted at the end.
    /// </summary>
    private const string LongSound = "sfx.secret";

    private readonly List<(SoundVoice Voice, string Key)> m_Played = [];
    private readonly IPitchedAudio m_Audio;

    public AudioServiceTests()
    {
        new SceneObject("camera").Add<Camera>();
        m_Audio = new SceneObject("audio").Add<AudioService>();
        GameServices.Register<IAudioService>(m_Audio);
        SimulatedSound.Played += (voice, clip) => m_Played.Add((voice, clip.Name));
        Step();
    }

    [Fact]
    public void ARepeatAtOnceAndAFourthVoiceOfOneKeyAreDropped()
    {
        // Ten calls in five pairs leave three voices: the second of a pair comes at once after the
        // first, and later pairs meet the limit for the key.
        for (int i = 0; i < 5; i++)
        {
            m_Audio.PlaySfx(LongSound);
            m_Audio.PlaySfx(LongSound);
            Step(seconds: 0.05);
        }

        Assert.Equal(3, m_Played.Count);
        // Another key still plays, so the limit is not shared. The prefix lacks its last letter
        // and still finds the three voices, without the dash.
        Assert.True(m_Audio.PlaySfxPitched("sfx.dash", null, 1f, 1f, 0f));
        Assert.Equal(3, m_Audio.CountPlayingPrefix(LongSound[..^1]));
    }

    /// <summary>
    /// Up to 15 units a sound keeps its full volume, at 18.5 it has a quarter, and at 21.8 it is
    /// not played at all. The pan reaches 0.75 at 15 and goes no further.
    /// </summary>
    [Theory]
    [InlineData(0f, 1f, 0f)]
    [InlineData(15f, 1f, 0.75f)]
    [InlineData(18.5f, 0.25f, 0.75f)]
    [InlineData(-18.5f, 0.25f, -0.75f)]
    [InlineData(21.8f, null, 0f)]
    public void SoundsArePlacedInTheView(float x, float? loudness, float pan)
    {
        m_Audio.SfxVolume = 1f;
        m_Audio.PlaySfx("sfx.hit", new Vector2(x, 0f), volume: 1f, pitchVariance: 0f);
        if (loudness is null)
        {
            Assert.Empty(m_Played);
            return;
        }

        var voice = Assert.Single(m_Played).Voice;
        // The place in the view scales the volume registered for the key, so the expected loudness
        // is a share of that and not an absolute value.
        Assert.Equal(loudness.Value * AudioRegistry.Get("sfx.hit")!.Volume, voice.Volume, 0.02f);
        Assert.Equal(pan, voice.Pan, 0.01f);
    }

    [Fact]
    public void ABossWhoSpeaksIsHeardOverEverythingElse()
    {
        m_Audio.PlaySfx("sfx.hit");
        var hit = m_Played[0].Voice;
        float before = hit.Volume;

        // Even 500 units away the boss's voice is played, where a common sound would be dropped,
        // and what already sounds falls to a quarter at once.
        m_Audio.PlaySfx(AudioKeys.BossVoice.For(ContentDB.Bosses.All.First(boss => !boss.IsMiniBoss).Id, "intro"), new Vector2(500f, 0f));

        Assert.Equal(2, m_Played.Count);
        Assert.Equal(before / 4f, hit.Volume, 0.001f);
    }

    [Fact]
    public void APauseHoldsTheWorldButNotTheInterface()
    {
        m_Audio.PlaySfx("sfx.hit");
        m_Audio.PlayUi("sfx.ui_click");
        m_Audio.SetPaused(true);
        // The order is that of playing: the world sound is held, the interface sound goes on.
        Assert.Equal([false, true], m_Played.Select(played => played.Voice.IsPlaying));
        m_Audio.SetPaused(false);
        Assert.All(m_Played, played => Assert.True(played.Voice.IsPlaying));
    }

    [Fact]
    public void AMissingKeyIsNamedOnce()
    {
        m_Audio.PlaySfx("sfx.no_such_sound");
        // Lets time pass, so that the second call is not merely dropped as an immediate repeat.
        Step(seconds: 0.1);
        m_Audio.PlaySfx("sfx.no_such_sound");
        m_Audio.PlayMusic("music.no_such_music", 0f);
        Assert.Equal(["[Audio] Missing key: sfx.no_such_sound", "[Audio] Missing key: music.no_such_music"], Warnings);
    }

    [Fact]
    public void MusicFadesOverAndGoesOnWhereItWasLeft()
    {
        m_Audio.PlayMusic("music.crypts", 0f);
        var explore = m_Played[^1].Voice;
        // A mark to recognize later: music that resumes must be at 7 s or beyond, while a restart
        // would be near 0.
        explore.Position = 7f;
        m_Audio.PlayMusic("music.combat", 0.5f);
        var fight = m_Played[^1].Voice;
        // After 15 frames both pieces can be heard; 30 frames later the old one has stopped.
        Step(frames: 15);
        Assert.True(explore.IsPlaying && explore.Volume > 0f && fight.Volume > 0f);
        Step(frames: 30);
        Assert.False(explore.IsPlaying);

        m_Audio.PlayMusic("music.crypts", 0.5f);
        // Going back takes up the earlier voice, which is noted again as it starts.
        Assert.Same(explore, m_Played[^1].Voice);
        Assert.True(explore.Position >= 7f);

        // What still fades out is faded up again, without a hole.
        Step(frames: 15);
        m_Audio.PlayMusic("music.combat", 0.5f);
        Assert.True(fight.IsPlaying && fight.Volume > 0f);
    }

    [Fact]
    public void ALordsMusicAlwaysBeginsWithItsFirstBlow()
    {
        m_Audio.PlayMusic("music.boss", 0f);
        // Unlike other music, the boss piece does not keep its place: set to 40 s and left, it
        // begins again below 1 s.
        m_Played[^1].Voice.Position = 40f;
        m_Audio.PlayMusic("music.crypts", 0f);
        Step(frames: 2);
        m_Audio.PlayMusic("music.boss", 0f);
        Assert.True(m_Played[^1].Voice.Position < 1f);
    }

    [Fact]
    public void TheTitlesLoopFollowsItsIntroAndStopsWithIt()
    {
        m_Audio.PlayMusic("music.title", 0f);
        // The intro plays once, and its loop is a voice of its own. Stopping must end both, so no
        // voice noted so far may still play.
        Assert.False(m_Played[^1].Voice.Loop);
        m_Audio.StopMusic(0f);
        Step(frames: 2);
        Assert.DoesNotContain(m_Played, played => played.Voice.IsPlaying);
    }

    [Fact]
    public void TheRunsMusicFollowsItsFights()
    {
        var director = new SceneObject("director").Add<MusicDirector>();
        Step();
        // Before a floor has started there is no mood, whatever room is entered.
        EventBus.Publish(new RoomEnteredEvent(RoomType.Shop, 1, true));
        Assert.Equal(MusicDirector.Mood.None, director.Current);

        EventBus.Publish(new FloorStartedEvent(1, 1, 0, "crypts", false, false));
        AssertMood(MusicDirector.Mood.Explore);
        EventBus.Publish(new WaveStartedEvent(1, 2));
        AssertMood(MusicDirector.Mood.Combat);
        // Entering a shop does not calm a fight that is still going on.
        EventBus.Publish(new RoomEnteredEvent(RoomType.Shop, 1, true));
        AssertMood(MusicDirector.Mood.Combat);
        EventBus.Publish(new RoomClearedEvent(RoomType.Combat, 1, false, 9f));
        // The fight's music lingers after the room is cleared: still there at 2.4 s, calm by 2.6
        // s.
        Step(seconds: 2.4);
        AssertMood(MusicDirector.Mood.Combat);
        Step(seconds: 0.2);
        AssertMood(MusicDirector.Mood.Calm);
        EventBus.Publish(new RoomEnteredEvent(RoomType.Combat, 2, true));
        AssertMood(MusicDirector.Mood.Explore);
        EventBus.Publish(new BossSpawnedEvent(ContentDB.Bosses.All.First(boss => boss.IsMiniBoss)));
        AssertMood(MusicDirector.Mood.MiniBoss);

        // A boss that flees leaves the floor its own music, too.
        EventBus.Publish(new BossFledEvent(ContentDB.Bosses.All.First(boss => boss.IsMiniBoss)));
        // By 3.1 s after the flight the boss's mood has given way, and the next wave can start
        // combat music as usual.
        Step(seconds: 3.1);
        AssertMood(MusicDirector.Mood.Explore);
        EventBus.Publish(new WaveStartedEvent(1, 2));
        AssertMood(MusicDirector.Mood.Combat);
        EventBus.Publish(new GameStateChangedEvent(GameState.Run, GameState.Results));
        AssertMood(MusicDirector.Mood.None);

        void AssertMood(MusicDirector.Mood mood) => Assert.Equal(mood, director.Current);
    }
}
