/*
 * Sends one-off cues to the guest: each raise hands its slot and arguments to Forward and records
 * nothing, so Replay has nothing of them to repeat. Sound, shake, flash and chroma go out only
 * while MateTurn is false; the rest go out in either turn. Journey and last-lord news end here
 * when they lack their subject.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Net;

// What passes: a guest who was not there has missed it.
public static partial class NetHooks
{
    public static void RaiseSfx(string key, Vector2? position, float volume, float pitch, float variance)
    {
        // The lambda is static and gets its five values as one tuple, so a call allocates no
        // closure. It reads Sfx when it runs, whereas Shake below is read as the call is made.
        if (!MateTurn)
            Forward(static s => Sfx?.Invoke(s.key, s.position, s.volume, s.pitch, s.variance), (key, position, volume, pitch, variance));
    }

    public static void RaiseShake(float trauma)
    {
        if (!MateTurn)
            Forward(Shake, trauma);
    }

    public static void RaiseFlash(Color color, float seconds)
    {
        if (!MateTurn)
            Forward(ScreenFlash, color, seconds);
    }

    public static void RaiseChroma(float intensity, float seconds)
    {
        if (!MateTurn)
            Forward(Chroma, intensity, seconds);
    }

    public static void RaiseRumble(float strength, float seconds) => Forward(Rumble, strength, seconds);

    /// <summary>
    /// Null text or colour passes through unchanged, so whoever fills Toast has to cope with both.
    /// </summary>
    public static void RaiseToast(string? text, Color? color = null) => Forward(Toast, text, color);

    public static void RaiseFloorBanner(string? title, string? subtitle) => Forward(FloorBanner, title, subtitle);

    public static void RaiseBossIntro(string bossId) => Forward(BossIntro, bossId);

    public static void RaiseFade(bool dark) => Forward(Fade, dark);

    public static void RaiseCamFocus(Vector2 point, float seconds, float zoom) => Forward(CamFocus, point, seconds, zoom);

    public static void RaiseWeatherBoost(int kind, float rate, float speed) => Forward(WeatherBoost, kind, rate, speed);

    public static void RaiseAmbient(int kind, Color tint, bool on) => Forward(Ambient, kind, tint, on);

    public static void RaiseLoading(bool show) => Forward(Loading, show);

    public static void RaiseJourney(ActJourney? journey)
    {
        if (journey is not null)
            Forward(Journey, journey);
    }

    public static void RaiseLastLord(string? bossId, Vector2 center, bool trueEnding)
    {
        // The slot takes a non-null id, so a null or empty one goes no further.
        if (!string.IsNullOrEmpty(bossId))
            Forward(LastLord, bossId, center, trueEnding);
    }

    /// <summary>For the steps of a long work within one frame, or the guest would take a slow host for one that is gone.</summary>
    public static void RaiseStillHere() => Forward(static call => call?.Invoke(), StillHere);
}
