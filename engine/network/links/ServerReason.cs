namespace Veyldrift.Engine;

/// <summary>Why the server does not do what it was asked, or why nobody could ask it.</summary>
public enum ServerReason
{
    BadRequest = 15400,
    NotSignedIn = 15401,

    /// <summary>Nobody has this code, or the game or channel behind it is full.</summary>
    UnknownCode = 15404,
    TimeOut = 15408,
    TooOften = 15429,

    // What stands before the server answers with these when the server does not.
    BadGateway = 15502,
    Unavailable = 15503,
    GatewayTimeOut = 15504,
    NoRoom = 15507,
    Unreachable = 15998,

    BadField = 16000,

    /// <summary>The list has no such game, or it is somebody else's.</summary>
    UnknownGame = 16001,
    GameFull = 16004,
    GameLocked = 16005,
    WrongPassword = 16009,
    ListTooOften = 16429,
}
