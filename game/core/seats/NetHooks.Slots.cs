/*
 * Holds the delegates through which presentation cues leave the game code, one slot per kind of
 * cue. They are plain static properties: assigning one replaces the listener before it, and null
 * means nobody listens. The raises of passing cues read them at the moment of the cue, and Unhook
 * drops them all together with GuestView and Noticed.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Net;

// Each slot takes the arguments of the raise of the same name.
public static partial class NetHooks
{
    /// <summary>
    /// Key, position, volume, pitch and variance, in that order; the position may be null.
    /// </summary>
    public static Action<string, Vector2?, float, float, float>? Sfx { get; set; }
    public static Action<string?, int>? Music { get; set; }
    public static Action<float>? Shake { get; set; }
    public static Action<Color, float>? ScreenFlash { get; set; }
    public static Action<float, float>? Chroma { get; set; }
    public static Action<float, float>? Rumble { get; set; }
    public static Action<string?>? Look { get; set; }
    public static Action<string?, Color?>? Toast { get; set; }
    public static Action<string?, string?>? FloorBanner { get; set; }
    public static Action<string>? BossIntro { get; set; }
    public static Action<bool>? Fade { get; set; }
    public static Action<Rect?>? CamBounds { get; set; }
    public static Action<int, bool>? CamZoomIn { get; set; }
    public static Action<Vector2, float, float>? CamFocus { get; set; }
    /// <summary>
    /// The kind, MoodGloom (1) or MoodWeather (2), then the amount and the seconds.
    /// </summary>
    public static Action<byte, float, float>? Mood { get; set; }
    public static Action<int, float, float>? WeatherBoost { get; set; }
    public static Action<int, Color, bool>? Ambient { get; set; }
    public static Action<Color, Color, float>? Veil { get; set; }
    public static Action<bool>? Loading { get; set; }
    public static Action<ActJourney>? Journey { get; set; }
    public static Action<string, Vector2, bool>? LastLord { get; set; }
    public static Action? StillHere { get; set; }

    /// <summary>Switches forwarding off and empties every slot. What is remembered stays, for the next guest.</summary>
    public static void Unhook()
    {
        // The slots are emptied one by one, so a slot added above needs its own line here, or its
        // old listener stays in place after the session.
        Active = false;
        GuestView = null;
        Noticed = null;
        Sfx = null;
        Music = null;
        Shake = null;
        ScreenFlash = null;
        Chroma = null;
        Rumble = null;
        Look = null;
        Toast = null;
        FloorBanner = null;
        BossIntro = null;
        Fade = null;
        CamBounds = null;
        CamZoomIn = null;
        CamFocus = null;
        Mood = null;
        WeatherBoost = null;
        Ambient = null;
        Veil = null;
        Loading = null;
        Journey = null;
        LastLord = null;
        StillHere = null;
    }
}
