using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Net;

// What the host shows and plays outside its scene, sent on to the guest.
public sealed partial class CoopNetHost
{
    /// <summary>What bosses say must not get lost, nor end at the edge of the view.</summary>
    private const string BossVoicePrefix = "sfx.bv.";

    private readonly Subscriptions m_Forwarded = new();

    /// <summary>The act's journey is on the screen, and the host's game waits for it.</summary>
    private bool m_Journeying;

    private void HookPresentation(bool on)
    {
        m_Journeying = false;
        m_Forwarded.Clear();
        NetHooks.Unhook();
        if (!on)
            return;

        HookCues();
        HookProgress();
        NetHooks.Active = true;
    }

    private void HookCues()
    {
        NetHooks.Noticed = m_Capture.Notice;
        NetHooks.StillHere = TickLinks;

        NetHooks.Sfx = SendSound;
        NetHooks.Music = (key, variant) => Present(new MusicCue(key, variant));
        NetHooks.Shake = trauma => Present(new ShakeCue(trauma), NetChannel.Unreliable);
        NetHooks.ScreenFlash = (color, seconds) => Present(new FlashCue(color, seconds));
        NetHooks.Chroma = (intensity, seconds) => Present(new ChromaCue(intensity, seconds), NetChannel.Unreliable);
        NetHooks.Rumble = (strength, seconds) => Present(new RumbleCue(strength, seconds), NetChannel.Unreliable);

        NetHooks.Look = biomeId => Present(new LookCue(biomeId));
        NetHooks.Mood = (mood, amount, seconds) => Present(new MoodCue(mood, amount, seconds));
        NetHooks.WeatherBoost = (kind, rate, speed) => Present(new WeatherBoostCue((AmbientKind)kind, rate, speed));
        NetHooks.Ambient = (kind, tint, on) => Present(new AmbienceCue((AmbientKind)kind, tint, on));
        NetHooks.Veil = (edge, haze, strength) => Present(new VeilCue(edge, haze, strength));

        NetHooks.Toast = (text, color) => Present(new ToastCue(text, color));
        NetHooks.FloorBanner = (title, subtitle) => Present(new FloorBannerCue(title, subtitle));
        NetHooks.BossIntro = bossId => Present(new BossIntroCue(bossId));
        NetHooks.Fade = dark => Present(new FadeCue(dark));
        NetHooks.Loading = show => Present(new LoadingCue(show));
        NetHooks.Journey = SendJourney;
        NetHooks.LastLord = (bossId, center, trueEnding) => Present(new LastLordCue(bossId, center, trueEnding));

        NetHooks.CamBounds = bounds => Present(new CameraBoundsCue(bounds));
        NetHooks.CamZoomIn = (token, on) => Present(new CameraZoomInCue(token, on));
        NetHooks.CamFocus = (point, seconds, zoom) => Present(new CameraFocusCue(point, seconds, zoom));
    }

    private void Present<T>(in T cue, NetChannel channel = NetChannel.Reliable) where T : struct, ICue<T>
    {
        if (!m_Joined)
            return;

        cue.Write(BeginEvent(T.Kind));
        Send(channel);
    }

    /// <summary>
    /// Starts an event that the guest plays when the mirrored picture has come to this moment. <see cref="Send"/> then sends it.
    /// </summary>
    private NetWriter BeginEvent(PresentationKind kind)
    {
        var body = Begin(CoopMessage.PresentationEvent);
        body.VarUInt(Mirror.MirrorCapture.Stamp);
        body.Byte((byte)kind);
        return body;
    }

    /// <summary>Sounds come by the dozen, so one that the guest could not hear stays here, and one that gets lost is not sent again.</summary>
    private void SendSound(string key, Vector2? position, float volume, float pitch, float variance)
    {
        bool isBossVoice = key.StartsWith(BossVoicePrefix, StringComparison.Ordinal);
        if (isBossVoice || position is not { } place || InterestRect.Contains(place))
            Present(new SoundCue(key, position, volume, pitch, variance), isBossVoice ? NetChannel.Reliable : NetChannel.Unreliable);
    }

    private void SendJourney(ActJourney journey)
    {
        m_Journeying = true;
        Present(JourneyCue.Of(journey));
    }
}
