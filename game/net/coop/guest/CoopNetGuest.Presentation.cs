using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Run;

namespace Veyldrift.Net;

// The host's sounds, banners and fades, in step with the mirrored picture, which runs a little behind the host.
public sealed partial class CoopNetGuest
{
    private const int MostWaitingEvents = 256;
    private const double LongestEventWait = 1;

    private const float MusicFadeIn = 1f;
    private const float MusicFadeOut = 0.6f;
    private const float FadeToBlack = 0.3f;
    private const float FadeFromBlack = 0.4f;

    private readonly Queue<WaitingEvent> m_Events = [];

    private void OnPresentation(byte[] message)
    {
        double hostTime = m_In.VarUInt() / 1000.0;
        if ((m_Events.Count == 0 && IsDue(hostTime)) || m_Events.Count >= MostWaitingEvents)
            Perform((PresentationKind)m_In.Byte());
        else
            m_Events.Enqueue(new WaitingEvent(hostTime, Clock.PreciseRealTime, message));
    }

    private void PlayEvents()
    {
        while (!m_Leaving && m_Events.TryPeek(out var next) &&
            (IsDue(next.HostTime) || Clock.PreciseRealTime - next.ArrivedAt > LongestEventWait))
        {
            m_Events.Dequeue();
            Play(next.Message);
        }
    }

    private bool IsDue(double hostTime) => !m_View.Exists() || m_View.IsDue(hostTime);

    private void Play(byte[] message)
    {
        try
        {
            Perform(Open(message));
        }
        catch (NetReadException)
        {
            // Only this event is lost.
        }
    }

    /// <summary>Turns to the body of an event that has waited.</summary>
    private PresentationKind Open(byte[] message)
    {
        m_In.Reset(message);
        m_In.Skip(sizeof(CoopMessage));
        m_In.VarUInt();
        return (PresentationKind)m_In.Byte();
    }

    private void Perform(PresentationKind kind)
    {
        switch (kind)
        {
            case PresentationKind.Sound:        PlaySound(); break;
            case PresentationKind.Music:        PlayMusic(m_In.String(), m_In.VarInt()); break;
            case PresentationKind.Shake:        Cue.Shake(m_In.FiniteFloat()); break;
            case PresentationKind.Flash:        Cue.ScreenFlash(m_In.Color32(), m_In.FiniteFloat()); break;
            case PresentationKind.Chroma:       Cue.ChromaticPulse(m_In.FiniteFloat(), m_In.FiniteFloat()); break;
            case PresentationKind.Rumble:       Cue.Vibrate(m_In.FiniteFloat(), m_In.FiniteFloat()); break;
            case PresentationKind.Look:         ShowLook(m_In.String()); break;
            case PresentationKind.Mood:         ShowMood(m_In.Byte(), m_In.FiniteFloat(), m_In.FiniteFloat()); break;
            case PresentationKind.WeatherBoost: BoostWeather((AmbientKind)m_In.Byte(), m_In.FiniteFloat(), m_In.FiniteFloat()); break;
            case PresentationKind.Ambience:     ShowAmbience((AmbientKind)m_In.Byte(), m_In.Color32(), m_In.Bool()); break;
            case PresentationKind.Veil:         OnVeil(m_In.Color32(), m_In.Color32(), m_In.FiniteFloat()); break;

            case PresentationKind.Toast:       ShowToast(); break;
            case PresentationKind.FloorBanner: ShowFloorBanner(NetLoc.Read(m_In), NetLoc.Read(m_In)); break;
            case PresentationKind.BossIntro:   IntroduceBoss(m_In.String()); break;
            case PresentationKind.Fade:        Fade(toBlack: m_In.Bool()); break;
            case PresentationKind.Loading:     ShowLoading(m_In.Bool()); break;
            case PresentationKind.Journey:     ShowJourney(); break;
            case PresentationKind.LastLord:    ShowLastLord(m_In.String(), m_In.Vec2(), m_In.Bool()); break;

            case PresentationKind.CameraBounds: OnCamBounds(m_In.Bool() ? ReadBounds() : null); break;
            case PresentationKind.CameraZoomIn: OnCamZoomIn(m_In.VarInt(), m_In.Bool()); break;
            case PresentationKind.CameraFocus:  OnCamFocus(m_In.Vec2(), m_In.FiniteFloat(), m_In.FiniteFloat()); break;

            case PresentationKind.GameState:    OnNewWorld(); break;
            case PresentationKind.HostPaused:   OnHostPaused(m_In.Bool()); break;
            case PresentationKind.FloorStarted: LeaveRoad(); break;
            case PresentationKind.RunEnded:     OnRunEnd(); break;
        }
    }

    private void PlaySound()
    {
        string key = m_In.String();
        Vector2? at = m_In.Bool() ? m_In.Vec2() : null;
        float volume = m_In.Fraction();
        float pitch = NetProtocol.UnpackPitch(m_In.Byte());
        float variance = NetProtocol.UnpackVariance(m_In.Byte());
        if (GameServices.Get<IAudioService>() is IPitchedAudio audio)
            audio.PlaySfxPitched(key, at, volume, pitch, variance);
        else
            Cue.Sfx(key, at, volume, variance);
    }

    private static void PlayMusic(string key, int variant)
    {
        var audio = GameServices.Get<IAudioService>();
        if (key.Length == 0)
            audio?.StopMusic(MusicFadeOut);
        else if (audio is FX.AudioService own)
            own.PlayMusicVariant(key, variant, MusicFadeIn);
        else
            audio?.PlayMusic(key, MusicFadeIn);
    }

    /// <summary>No biome stands for the town.</summary>
    private static void ShowLook(string biomeId)
    {
        if (ContentDB.Biomes.TryGet(biomeId, out var biome))
            NetRefs.Tell<IFxService>(fx => fx.SetBiomeLighting(biome), "Look");
        else
            NetRefs.Tell<IFxService>(static fx => fx.SetHubLighting(), "Look");
    }

    private static void ShowMood(byte kind, float amount, float seconds)
    {
        var fx = GameServices.Get<IFxService>();
        if (kind == NetHooks.MoodGloom)
            fx?.SetEncounterGloom(amount, seconds);
        else if (kind == NetHooks.MoodWeather)
            (fx as IWeatherFx)?.SetWeatherDarkness(amount, seconds);
    }

    private static void BoostWeather(AmbientKind kind, float rate, float speed)
    {
        if (Enum.IsDefined(kind))
            (GameServices.Get<IFxService>() as IWeatherFx)?.SetWeatherBoost(kind, rate, speed);
    }

    private static void ShowAmbience(AmbientKind kind, Color tint, bool on)
    {
        if (Enum.IsDefined(kind))
            GameServices.Get<IFxService>()?.SetAmbient(kind, tint, on);
    }

    private void ShowToast()
    {
        string text = NetLoc.Read(m_In);
        Cue.Toast(text, color: m_In.Bool() ? m_In.Color32() : null);
    }

    private static void ShowFloorBanner(string title, string subtitle) =>
        NetRefs.Tell<IUIService>(ui => ui.ShowFloorBanner(title, subtitle), "Floor banner");

    private static void IntroduceBoss(string bossId)
    {
        if (ContentDB.Bosses.TryGet(bossId, out var boss))
            NetRefs.Tell<IUIService>(ui => ui.ShowBossIntro(boss, null), "Boss introduction");
    }

    private void Fade(bool toBlack)
    {
        if (FlowRuntime.Overlay is var overlay && overlay.Exists())
            StartRoutine(toBlack ? overlay.FadeTo(1f, FadeToBlack) : overlay.FadeTo(0f, FadeFromBlack));
    }

    private static void ShowLoading(bool on) =>
        NetRefs.Tell<IUIService>(ui => ui.ShowLoading(on, on ? RunText.Tip() : null), "Loading");

    private static void ShowLastLord(string bossId, Vector2 center, bool trueEnding)
    {
        var cinematics = FlowRuntime.Cinematics;
        if (cinematics.Exists())
            cinematics.PlayRemoteLastLord(bossId, center, trueEnding);
    }

    private Rect ReadBounds() => new(m_In.Vec2(), m_In.Vec2());

    private readonly record struct WaitingEvent(double HostTime, double ArrivedAt, byte[] Message);
}
