namespace Veyldrift.Core;

/// <summary>Which form of the game runs; chosen at start, before any game code, and never by the devices that are plugged in.</summary>
public static class GamePlatform
{
    public static bool IsMobile => App.Options.IsPhoneForm;

    public static bool IsDesktop => !IsMobile;
}
