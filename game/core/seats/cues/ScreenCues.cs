/*
 * Carries what the host's game lays over the scene to the guest's screen: notices, banners, boss
 * introductions, fades, the journey between acts, the last lord's death and wounds. Each cue
 * writes bare fields, which its Read takes back in the same order. Texts go through NetLoc on both
 * sides, while ids and icons go as plain strings, so a field has to use the same one of the two in
 * Write and Read. No cue here overrides the defaults of ICue, so none is predicted or allowed to
 * get lost.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Net;

/// <summary>A notice. It also travels as a request to the guest's screen, where it is meant for the guest alone.</summary>
public readonly record struct ToastCue(string? Text, Color32? Color, string? Icon = null) : ICue<ToastCue>
{
    public static PresentationKind Kind => PresentationKind.Toast;

    public void Write(NetWriter body)
    {
        NetLoc.Write(body, Text);
        // The flag tells Read whether a colour follows. Without a colour the icon comes right
        // after the flag, so leaving the flag out would make Read take the icon's bytes for a
        // colour.
        body.Bool(Color is not null);
        if (Color is { } tint)
            body.Color32(tint);
        body.String(Icon);
    }

    public static ToastCue Read(NetReader body) => new(
        Text: NetLoc.Read(body), Color: body.Bool() ? body.Color32() : null, Icon: body.String());
}

/// <summary>What the notice says is no longer so, whoever reads it.</summary>
public readonly record struct ToastOverCue(string? Text) : ICue<ToastOverCue>
{
    public static PresentationKind Kind => PresentationKind.ToastOver;

    /// <summary>
    /// The text is written just as ToastCue writes its own, so both arrive in the same form and can
    /// be compared.
    /// </summary>
    public void Write(NetWriter body) => NetLoc.Write(body, Text);

    public static ToastOverCue Read(NetReader body) => new(NetLoc.Read(body));
}

public readonly record struct FloorBannerCue(string? Title, string? Subtitle) : ICue<FloorBannerCue>
{
    public static PresentationKind Kind => PresentationKind.FloorBanner;

    public void Write(NetWriter body)
    {
        NetLoc.Write(body, Title);
        NetLoc.Write(body, Subtitle);
    }

    public static FloorBannerCue Read(NetReader body) => new(Title: NetLoc.Read(body), Subtitle: NetLoc.Read(body));
}

/// <summary>
/// Only the id travels, so the guest has to find the boss's name and looks in its own data.
/// </summary>
public readonly record struct BossIntroCue(string BossId) : ICue<BossIntroCue>
{
    public static PresentationKind Kind => PresentationKind.BossIntro;

    public void Write(NetWriter body) => body.String(BossId);

    public static BossIntroCue Read(NetReader body) => new(body.String());
}

public readonly record struct FadeCue(bool ToBlack) : ICue<FadeCue>
{
    public static PresentationKind Kind => PresentationKind.Fade;

    public void Write(NetWriter body) => body.Bool(ToBlack);

    public static FadeCue Read(NetReader body) => new(body.Bool());
}

public readonly record struct LoadingCue(bool On) : ICue<LoadingCue>
{
    public static PresentationKind Kind => PresentationKind.Loading;

    public void Write(NetWriter body) => body.Bool(On);

    public static LoadingCue Read(NetReader body) => new(body.Bool());
}

/// <summary>The way between two acts, on which both look.</summary>
public readonly record struct JourneyCue(
    int FromAct, string? FromBiome, string? ToBiome, int Floors, int NextFloors, int Kills, float Seconds, string? Fallen) : ICue<JourneyCue>
{
    public static PresentationKind Kind => PresentationKind.Journey;

    /// <summary>
    /// Raises the numbers to their least values before they are sent, because Write casts them to
    /// uint: a Kills of -1 would wrap to 4294967295 and be read as 32767. A biome or fallen boss
    /// that is missing becomes a null id.
    /// </summary>
    public static JourneyCue Of(ActJourney journey) => new(
        Math.Max(1, journey.FromAct), journey.FromBiome?.Id, journey.ToBiome?.Id,
        Math.Max(1, journey.Floors), Math.Max(1, journey.NextFloors), Math.Max(0, journey.Kills), journey.ElapsedSeconds,
        journey.Fallen?.Id);

    public void Write(NetWriter body)
    {
        // The casts rely on numbers that are not negative. Of ensures this; a cue built directly
        // with the constructor has to keep to it itself.
        body.VarUInt((uint)FromAct);
        body.String(FromBiome);
        body.String(ToBiome);
        body.VarUInt((uint)Floors);
        body.VarUInt((uint)NextFloors);
        body.VarUInt((uint)Kills);
        body.Float(Seconds);
        body.String(Fallen);
    }

    /// <summary>
    /// ReadNumber caps at 32767 while the value is still unsigned, so a large one cannot turn
    /// negative in the cast to int: 40000 kills are shown as 32767.
    /// </summary>
    public static JourneyCue Read(NetReader body) => new(
        FromAct: ReadNumber(body),
        FromBiome: body.String(),
        ToBiome: body.String(),
        Floors: ReadNumber(body),
        NextFloors: ReadNumber(body),
        Kills: ReadNumber(body),
        Seconds: body.FiniteFloat(),
        Fallen: body.String());

    /// <summary>For a number that is only shown.</summary>
    private static int ReadNumber(NetReader body) => (int)Math.Min(body.VarUInt(), short.MaxValue);
}

/// <summary>The scene in which the last lord dies.</summary>
public readonly record struct LastLordCue(string BossId, Vector2 Center, bool TrueEnding) : ICue<LastLordCue>
{
    public static PresentationKind Kind => PresentationKind.LastLord;

    public void Write(NetWriter body)
    {
        body.String(BossId);
        body.Vec2(Center);
        body.Bool(TrueEnding);
    }

    public static LastLordCue Read(NetReader body) => new(BossId: body.String(), Center: body.Vec2(), TrueEnding: body.Bool());
}

/// <summary>The guest's own hero is hurt.</summary>
public readonly record struct WoundCue(Wound Wound) : ICue<WoundCue>
{
    public static PresentationKind Kind => PresentationKind.Wound;

    /// <summary>
    /// Wound is taken apart into its four fields here and put together again in Read, so a field
    /// added to it reaches the guest only when both methods carry it.
    /// </summary>
    public void Write(NetWriter body)
    {
        body.Byte((byte)Wound.Kind);
        body.Fraction(Wound.Strength);
        body.Byte((byte)Wound.Element);
        body.Bool(Wound.BreaksShield);
    }

    public static WoundCue Read(NetReader body) => new(new Wound(
        Kind: (WoundKind)body.Byte(), Strength: body.Fraction(), Element: (Element)body.Byte(), BreaksShield: body.Bool()));
}
