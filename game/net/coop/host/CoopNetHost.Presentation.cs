using Veyldrift.Contracts;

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

        HookScreen();
        HookProgress();
        NetHooks.Active = true;
    }

    private void HookScreen()
    {
        NetHooks.Noticed = m_Capture.Notice;
        NetHooks.Sfx = SendSound;
        NetHooks.Music = SendMusic;
        NetHooks.Shake = trauma => SendNumbers(PresentationKind.Shake, NetChannel.Unreliable, trauma);
        NetHooks.ScreenFlash = SendFlash;
        NetHooks.Chroma = (intensity, seconds) => SendNumbers(PresentationKind.Chroma, NetChannel.Unreliable, intensity, seconds);
        NetHooks.Rumble = (strength, seconds) => SendNumbers(PresentationKind.Rumble, NetChannel.Unreliable, strength, seconds);
        NetHooks.Look = biomeId => SendEvent(PresentationKind.Look, body => body.String(biomeId));
        NetHooks.Toast = (text, color) => SendEvent(PresentationKind.Toast, body => WriteToast(body, text, color));
        NetHooks.FloorBanner = SendFloorBanner;
        NetHooks.BossIntro = bossId => SendEvent(PresentationKind.BossIntro, body => body.String(bossId));
        NetHooks.Fade = dark => SendEvent(PresentationKind.Fade, body => body.Bool(dark));
        NetHooks.CamBounds = SendBounds;
        NetHooks.CamZoomIn = SendZoomIn;
        NetHooks.CamFocus = SendFocus;
        NetHooks.Mood = SendMood;
        NetHooks.WeatherBoost = SendWeatherBoost;
        NetHooks.Ambient = SendAmbience;
        NetHooks.Veil = SendVeil;
        NetHooks.Loading = show => SendEvent(PresentationKind.Loading, body => body.Bool(show));
        NetHooks.Journey = SendJourney;
        NetHooks.LastLord = SendLastLord;
        NetHooks.StillHere = TickLinks;
    }

    /// <summary>Starts an event that the guest plays when the mirrored picture has come to this moment. <see cref="Send"/> then sends it.</summary>
    private NetWriter BeginEvent(PresentationKind kind)
    {
        var body = Begin(CoopMessage.PresentationEvent);
        body.VarUInt(Mirror.MirrorCapture.Stamp);
        body.Byte((byte)kind);
        return body;
    }

    private void SendEvent(PresentationKind kind, Action<NetWriter>? write = null)
    {
        if (!m_Joined)
            return;

        var body = BeginEvent(kind);
        write?.Invoke(body);
        Send(NetChannel.Reliable);
    }

    private void SendNumbers(PresentationKind kind, NetChannel channel, float first, float? second = null)
    {
        var body = BeginEvent(kind);
        body.Float(first);
        if (second is { } more)
            body.Float(more);
        Send(channel);
    }

    /// <summary>Sounds come by the dozen, so one that the guest could not hear stays here, and one that gets lost is not sent again.</summary>
    private void SendSound(string key, Vector2? position, float volume, float pitch, float variance)
    {
        bool isBossVoice = key.StartsWith(BossVoicePrefix, StringComparison.Ordinal);
        if (!isBossVoice && position is { } place && !InterestRect.Contains(place))
            return;

        var body = BeginEvent(PresentationKind.Sound);
        body.String(key);
        body.Bool(position is not null);
        if (position is { } at)
            body.Vec2(at);
        body.Byte((byte)Maths.RoundToInt(Maths.Clamp01(volume) * 255f));
        body.Byte(NetProtocol.PackPitch(pitch));
        body.Byte(NetProtocol.PackVariance(variance));
        Send(isBossVoice ? NetChannel.Reliable : NetChannel.Unreliable);
    }

    private void SendMusic(string? key, int variant)
    {
        var body = BeginEvent(PresentationKind.Music);
        body.String(key);
        body.VarInt(variant);
        Send(NetChannel.Reliable);
    }

    private void SendFlash(Color color, float seconds)
    {
        var body = BeginEvent(PresentationKind.Flash);
        body.Color32(color);
        body.Float(seconds);
        Send(NetChannel.Reliable);
    }

    private void SendFloorBanner(string? title, string? subtitle)
    {
        var body = BeginEvent(PresentationKind.FloorBanner);
        NetLoc.Write(body, title);
        NetLoc.Write(body, subtitle);
        Send(NetChannel.Reliable);
    }

    private void SendBounds(Rect? bounds)
    {
        var body = BeginEvent(PresentationKind.CameraBounds);
        body.Bool(bounds is not null);
        if (bounds is { } inside)
        {
            body.Vec2(inside.Min);
            body.Vec2(inside.Size);
        }

        Send(NetChannel.Reliable);
    }

    private void SendZoomIn(int token, bool on)
    {
        var body = BeginEvent(PresentationKind.CameraZoomIn);
        body.VarInt(token);
        body.Bool(on);
        Send(NetChannel.Reliable);
    }

    private void SendFocus(Vector2 point, float seconds, float zoom)
    {
        var body = BeginEvent(PresentationKind.CameraFocus);
        body.Vec2(point);
        body.Float(seconds);
        body.Float(zoom);
        Send(NetChannel.Reliable);
    }

    private void SendMood(byte kind, float amount, float seconds)
    {
        var body = BeginEvent(PresentationKind.Mood);
        body.Byte(kind);
        body.Float(amount);
        body.Float(seconds);
        Send(NetChannel.Reliable);
    }

    private void SendWeatherBoost(int kind, float rate, float speed)
    {
        var body = BeginEvent(PresentationKind.WeatherBoost);
        body.Byte((byte)kind);
        body.Float(rate);
        body.Float(speed);
        Send(NetChannel.Reliable);
    }

    private void SendAmbience(int kind, Color tint, bool on)
    {
        var body = BeginEvent(PresentationKind.Ambience);
        body.Byte((byte)kind);
        body.Color32(tint);
        body.Bool(on);
        Send(NetChannel.Reliable);
    }

    private void SendVeil(Color edge, Color haze, float strength)
    {
        var body = BeginEvent(PresentationKind.Veil);
        body.Color32(edge);
        body.Color32(haze);
        body.Float(strength);
        Send(NetChannel.Reliable);
    }

    private void SendJourney(ActJourney journey)
    {
        m_Journeying = true;
        var body = BeginEvent(PresentationKind.Journey);
        body.VarUInt((uint)Math.Max(1, journey.FromAct));
        body.String(journey.FromBiome?.Id);
        body.String(journey.ToBiome?.Id);
        body.VarUInt((uint)Math.Max(1, journey.Floors));
        body.VarUInt((uint)Math.Max(1, journey.NextFloors));
        body.VarUInt((uint)Math.Max(0, journey.Kills));
        body.Float(journey.ElapsedSeconds);
        Send(NetChannel.Reliable);
    }

    private void SendLastLord(string bossId, Vector2 center, bool trueEnding)
    {
        var body = BeginEvent(PresentationKind.LastLord);
        body.String(bossId);
        body.Vec2(center);
        body.Bool(trueEnding);
        Send(NetChannel.Reliable);
    }

    private static void WriteToast(NetWriter body, string? text, Color? color)
    {
        NetLoc.Write(body, text);
        body.Bool(color is not null);
        if (color is { } tint)
            body.Color32(tint);
    }
}
