namespace Veyldrift.Net;

/// <summary>
/// All cues by their kind. Only the end of a run is none: its <see cref="RunSummary"/> also has to be read by whoever leaves early.
/// </summary>
internal static class Cues
{
    private static readonly Dictionary<PresentationKind, Action<CoopNetGuest, NetReader>> s_Players = [];

    static Cues()
    {
        Add<SoundCue>();
        Add<MusicCue>();
        Add<ShakeCue>();
        Add<FlashCue>();
        Add<ChromaCue>();
        Add<RumbleCue>();

        Add<LookCue>();
        Add<MoodCue>();
        Add<WeatherBoostCue>();
        Add<AmbienceCue>();
        Add<VeilCue>();

        Add<ToastCue>();
        Add<FloorBannerCue>();
        Add<BossIntroCue>();
        Add<FadeCue>();
        Add<LoadingCue>();
        Add<JourneyCue>();
        Add<LastLordCue>();

        Add<CameraBoundsCue>();
        Add<CameraZoomInCue>();
        Add<CameraFocusCue>();

        Add<GameStateCue>();
        Add<HostPausedCue>();
        Add<FloorStartedCue>();
    }

    /// <summary>Reads and plays a cue. What this game does not know is left out.</summary>
    public static void Play(PresentationKind kind, NetReader body, CoopNetGuest guest) =>
        s_Players.GetValueOrDefault(kind)?.Invoke(guest, body);

    private static void Add<T>() where T : struct, ICue<T> => s_Players.Add(T.Kind, static (guest, body) => T.Read(body).Play(guest));
}
