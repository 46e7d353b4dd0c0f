using System.Runtime.CompilerServices;

namespace Veyldrift.Net;

// What lasts: it is remembered whether forwarded or not, so that a guest who arrives mid-scene gets the same music, light and framing.
public static partial class NetHooks
{
    public const byte MoodGloom = 1;
    public const byte MoodWeather = 2;
    public const int NoMusicVariant = -1;

    private const float SmallestVeilStep = 0.03f;
    private const float SameColorSquaredDistance = 1e-10f;

    private static readonly HashSet<int> s_ZoomIns = [];

    public static string? LastMusic { get; private set; }
    public static int LastMusicVariant { get; private set; } = NoMusicVariant;
    public static string? LastLook { get; private set; }
    public static float LastGloom { get; private set; }
    public static float LastWeather { get; private set; }
    public static Rect? LastBounds { get; private set; }
    public static Color LastVeilEdge { get; private set; }
    public static Color LastVeilHaze { get; private set; }
    public static float LastVeilStrength { get; private set; }

    /// <summary>A token for every owner that holds the camera zoomed in.</summary>
    public static IReadOnlySet<int> ZoomIns => s_ZoomIns;

    public static void RaiseMusic(string? key, int variant)
    {
        LastMusic = key;
        LastMusicVariant = variant;
        Raise(new MusicCue(key, variant));
    }

    /// <summary>No biome stands for the hub. A new look starts without gloom or weather.</summary>
    public static void RaiseLook(string? biomeId)
    {
        LastLook = biomeId;
        LastGloom = LastWeather = 0f;
        Raise(new LookCue(biomeId));
    }

    public static void RaiseMood(byte kind, float amount, float seconds)
    {
        if (kind == MoodGloom)
            LastGloom = amount;
        else if (kind == MoodWeather)
            LastWeather = amount;
        Raise(new MoodCue(kind, amount, seconds));
    }

    public static void RaiseCamBounds(Rect? bounds)
    {
        LastBounds = bounds;
        Raise(new CameraBoundsCue(bounds));
    }

    public static void RaiseCamZoomIn(object? owner, bool on)
    {
        if (owner is null)
            return;

        int token = RuntimeHelpers.GetHashCode(owner);
        if (on ? s_ZoomIns.Add(token) : s_ZoomIns.Remove(token))
            Raise(new CameraZoomInCue(token, on));
    }

    public static void ForgetZoomIns()
    {
        foreach (int token in s_ZoomIns)
            Raise(new CameraZoomInCue(token, On: false));
        s_ZoomIns.Clear();
    }

    /// <summary>May be raised every frame: only a visible change goes through, and switching the veil off always does.</summary>
    public static void RaiseVeil(Color edge, Color haze, float strength)
    {
        strength = Maths.Clamp01(strength);
        bool switchesOff = strength <= 0f && LastVeilStrength > 0f;
        bool looksTheSame =
            MathF.Abs(strength - LastVeilStrength) < SmallestVeilStep && IsSame(edge, LastVeilEdge) && IsSame(haze, LastVeilHaze);
        if (looksTheSame && !switchesOff)
            return;

        LastVeilEdge = edge;
        LastVeilHaze = haze;
        LastVeilStrength = strength;
        Raise(new VeilCue(edge, haze, strength));
    }

    /// <summary>Sends all of it again, for a guest who was not there or has lost its world.</summary>
    public static void Replay()
    {
        Raise(new LookCue(LastLook));
        Raise(new MusicCue(LastMusic, LastMusicVariant));
        Raise(new CameraBoundsCue(LastBounds));
        foreach (int token in s_ZoomIns)
            Raise(new CameraZoomInCue(token, On: true));
        if (LastGloom > 0f)
            Raise(new MoodCue(MoodGloom, LastGloom, 0f));
        if (LastWeather > 0f)
            Raise(new MoodCue(MoodWeather, LastWeather, 0f));
        Raise(new VeilCue(LastVeilEdge, LastVeilHaze, LastVeilStrength));
    }

    private static bool IsSame(Color a, Color b)
    {
        var squared = (a - b) * (a - b);
        return squared.R + squared.G + squared.B + squared.A < SameColorSquaredDistance;
    }

    private static void ForgetPresentation()
    {
        LastMusic = LastLook = null;
        LastMusicVariant = NoMusicVariant;
        LastGloom = LastWeather = LastVeilStrength = 0f;
        LastVeilEdge = LastVeilHaze = default;
        LastBounds = null;
        s_ZoomIns.Clear();
    }
}
