namespace Veyldrift.Net;

/// <summary>The first byte of every message of an online game. Either side ignores what it does not know.</summary>
internal enum CoopMessage : byte
{
    // The scene mirror, from the host
    MirrorReliable = 1,
    MirrorState    = 2,

    // The session
    Hello             = 10,
    Welcome           = 11,
    Refused           = 12,
    Intent            = 13,
    HeroNode          = 14,
    HudSnapshot       = 15,
    PresentationEvent = 16,
    SetClass          = 17,
    UiRequest         = 18,
    Answer            = 19,
    LoadoutUpdate     = 20,
    WallGrid          = 21,
    PropBoxes         = 22,
    VoiceChannel      = 23,
    HeroCmd           = 24,
    MapUpdate         = 25,
    FoeList           = 26,
    BagState          = 27,
    GearAck           = 29,

    /// <summary>Goes before <see cref="Hello"/> where a game asks for a password.</summary>
    Password = 30,
}
