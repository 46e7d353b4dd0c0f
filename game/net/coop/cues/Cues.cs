/*
 * Maps each kind of cue to the code that plays it on the guest's side. The static constructor
 * fills the table once, and the Play that takes a kind looks up the entry, which decodes the body
 * with the cue's own Read and hands the result to its handler. Handlers without lasting effect on
 * the guest go to the audio, effects and interface services or to Cue; those that touch the
 * guest's own state, such as camera, veil or loading, call the guest object. Ids of biomes and
 * bosses are looked up in this game's own content, so each handler must cope with one that is not
 * found.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Gfx;
using Veyldrift.Run;

namespace Veyldrift.Net;

/// <summary>
/// How the guest's game plays each cue. Only the end of a run is none: its <see cref="RunSummary"/> also has to be read by whoever
/// leaves early.
/// </summary>
internal static class Cues
{
    private const float MusicFadeInSeconds = 1f;
    private const float MusicFadeOutSeconds = 0.6f;

    /// <summary>With its colours. The game's own have half as many characters.</summary>
    private const int LongestNotice = 300;

    /// <summary>
    /// Filled only by the static constructor. Its initializer runs before that constructor's body,
    /// so the table exists when the first entry is added.
    /// </summary>
    private static readonly Dictionary<PresentationKind, Action<CoopNetGuest, NetReader>> s_Players = [];

    /// <summary>
    /// A cue needs an entry here to be played, since a kind without one is passed over in silence.
    /// Each kind may be entered once: a second entry makes Add throw, and the class then fails to
    /// initialize.
    /// </summary>
    static Cues()
    {
        On<SoundCue>(static (cue, _) => Play(cue));
        On<MusicCue>(static (cue, _) => Play(cue));
        On<ShakeCue>(static (cue, _) => Cue.Shake(cue.Trauma));
        On<FlashCue>(static (cue, guest) => guest.Flash(cue.Color, cue.Seconds));
        On<ChromaCue>(static (cue, _) => Cue.ChromaticPulse(cue.Intensity, cue.Seconds));
        On<RumbleCue>(static (cue, _) => Cue.Vibrate(cue.Strength, cue.Seconds));
        On<WoundCue>(static (cue, guest) => guest.ShowWound(cue.Wound));

        On<LookCue>(Play);
        On<MoodCue>(static (cue, _) => Play(cue));
        On<WeatherBoostCue>(static (cue, _) => Play(cue));
        On<AmbienceCue>(static (cue, _) => Play(cue));
        On<VeilCue>(static (cue, guest) => guest.SetVeil(cue.Edge, cue.Haze, cue.Strength));

        On<ToastCue>(static (cue, _) => Play(cue));
        On<ToastOverCue>(static (cue, _) => NetRefs.Tell<IUIService>(ui => ui.TakeBackToast(cue.Text), "Notice over"));
        On<FloorBannerCue>(static (cue, _) => NetRefs.Tell<IUIService>(ui => ui.ShowFloorBanner(cue.Title, cue.Subtitle), "Floor banner"));
        On<BossIntroCue>(static (cue, _) => Play(cue));
        On<FadeCue>(static (cue, guest) => guest.ShowBlack(cue.ToBlack));
        On<LoadingCue>(static (cue, guest) => guest.ShowLoading(cue.On));
        On<JourneyCue>(Play);
        On<LastLordCue>(Play);

        On<CameraBoundsCue>(static (cue, guest) => guest.BoundCamera(cue.Bounds));
        On<CameraZoomInCue>(static (cue, guest) => guest.ZoomCameraIn(cue.Token, cue.On));
        On<CameraFocusCue>(static (cue, guest) => guest.FocusCamera(cue.Point, cue.Seconds, cue.Zoom));

        On<GameStateCue>(static (cue, guest) => guest.OnNewWorld(cue.State));
        On<HostPausedCue>(static (cue, guest) => guest.OnHostPaused(cue.Pause));
        On<FloorStartedCue>(static (_, guest) => guest.LeaveRoad());
    }

    /// <summary>Reads and plays a cue. What this game does not know is left out.</summary>
    public static void Play(PresentationKind kind, NetReader body, CoopNetGuest guest) =>
        s_Players.GetValueOrDefault(kind)?.Invoke(guest, body);

    /// <summary>Notices lie over every menu. A host could send some so large that they hide the way out.</summary>
    public static void Play(ToastCue cue)
    {
        // A null text fails the pattern too. A notice of 300 characters passes, one of 301 is
        // dropped whole rather than cut. Line breaks are tested apart, because a short text made
        // of them would pass the length test and still grow tall.
        if (cue.Text is { Length: <= LongestNotice } text && !text.Contains('\n'))
            Cue.Toast(text, Art.TrySprite(cue.Icon), cue.Color);
    }

    /// <summary>
    /// The kind comes from the type itself, so an entry cannot pair a cue with another cue's kind.
    /// The body is read in full before the handler runs.
    /// </summary>
    private static void On<T>(Action<T, CoopNetGuest> play) where T : struct, ICue<T> =>
        s_Players.Add(T.Kind, (guest, body) => play(T.Read(body), guest));

    private static void Play(SoundCue cue)
    {
        // A service without pitch control still plays the sound, but the cue's pitch is lost.
        if (GameServices.Get<IAudioService>() is IPitchedAudio audio)
            audio.PlaySfxPitched(cue.Key, cue.At, cue.Volume, cue.Pitch, cue.Variance);
        else
            Cue.Sfx(cue.Key, cue.At, cue.Volume, cue.Variance);
    }

    private static void Play(MusicCue cue)
    {
        var audio = GameServices.Get<IAudioService>();
        // An empty key is the order to stop, so it must be tested before the key is used as a
        // track. Only the game's own audio service takes the variant; another one gets the bare
        // track.
        if (string.IsNullOrEmpty(cue.Key))
            audio?.StopMusic(MusicFadeOutSeconds);
        else if (audio is FX.AudioService own)
            own.PlayMusicVariant(cue.Key, cue.Variant, MusicFadeInSeconds);
        else
            audio?.PlayMusic(cue.Key, MusicFadeInSeconds);
    }

    private static void Play(LookCue cue, CoopNetGuest guest)
    {
        if (ContentDB.Biomes.TryGet(cue.BiomeId, out var biome))
            NetRefs.Tell<IFxService>(fx => fx.SetBiomeLighting(biome), "Look");
        else
            NetRefs.Tell<IFxService>(static fx => fx.SetHubLighting(), "Look");
        // Comes after either light, that of a biome or of the town, and is why this handler needs
        // the guest.
        guest.ClearAirOfLostWorld();
    }

    private static void Play(MoodCue cue)
    {
        var fx = GameServices.Get<IFxService>();
        if (cue.Mood == NetHooks.MoodGloom)
            fx?.SetEncounterGloom(cue.Amount, cue.Seconds);
        else if (cue.Mood == NetHooks.MoodWeather)
            (fx as IWeatherFx)?.SetWeatherDarkness(cue.Amount, cue.Seconds);
    }

    private static void Play(WeatherBoostCue cue)
    {
        // The weather was cast from a received byte and may have no name in the enum; such a boost
        // is left out.
        if (Enum.IsDefined(cue.Weather))
            (GameServices.Get<IFxService>() as IWeatherFx)?.SetWeatherBoost(cue.Weather, cue.Rate, cue.Speed);
    }

    private static void Play(AmbienceCue cue)
    {
        if (Enum.IsDefined(cue.Ambience))
            GameServices.Get<IFxService>()?.SetAmbient(cue.Ambience, cue.Tint, cue.On);
    }

    private static void Play(BossIntroCue cue)
    {
        // A boss that this game does not know gets no introduction, instead of one with empty
        // places.
        if (ContentDB.Bosses.TryGet(cue.BossId, out var boss))
            NetRefs.Tell<IUIService>(ui => ui.ShowBossIntro(boss, null), "Boss introduction");
    }

    private static void Play(LastLordCue cue, CoopNetGuest guest)
    {
        // The guest may refuse the turn, and then the scene is not shown. Without cinematics the
        // call falls away.
        if (guest.EndureTurn())
            FlowRuntime.Cinematics.OrNone()?.PlayRemoteLastLord(cue.BossId, cue.Center, cue.TrueEnding);
    }

    /// <summary>
    /// The cue names only the act that was left, and the next is counted from it: from act 2, the
    /// target biome is resolved for act 3. An unknown fallen boss becomes null, and the journey is
    /// shown all the same.
    /// </summary>
    private static void Play(JourneyCue cue, CoopNetGuest guest) => guest.ShowJourney(new ActJourney
    {
        FromAct = cue.FromAct,
        FromBiome = RunBiomes.ResolveOrFallback(cue.FromBiome, cue.FromAct),
        ToBiome = RunBiomes.ResolveOrFallback(cue.ToBiome, cue.FromAct + 1),
        Floors = cue.Floors,
        NextFloors = cue.NextFloors,
        Kills = cue.Kills,
        ElapsedSeconds = cue.Seconds,
        Fallen = ContentDB.Bosses.TryGet(cue.Fallen, out var fallen) ? fallen : null,
    });
}
