namespace Veyldrift.Net;

/// <summary>What the guest's game is told to show, play or take note of. The numbers travel, so a new one goes to the end.</summary>
public enum PresentationKind : byte
{
    Sound        = 1,
    Music        = 2,
    Shake        = 3,
    Flash        = 4,
    Look         = 5,
    Toast        = 6,
    FloorBanner  = 7,
    BossIntro    = 8,
    Fade         = 9,
    GameState    = 10,
    RunEnded     = 11,
    HostPaused   = 12,
    CameraBounds = 13,
    CameraZoomIn = 14,
    CameraFocus  = 15,
    Mood         = 16,
    WeatherBoost = 17,
    Ambience     = 18,
    Loading      = 19,
    Journey      = 20,
    FloorStarted = 21,
    LastLord     = 22,
    Chroma       = 23,
    Rumble       = 24,
    Veil         = 25,
    Wound        = 26,
    ToastOver    = 27,
}
