namespace Veyldrift.Monetization;

/// <summary>The desktop store's own layer. This build does not link it, so it never starts, and every hook says that it is not there.</summary>
public static class SteamService
{
    public static bool IsInitialized => false;

    public static string? PersonaName => null;

    public static bool EnsureStarted() => IsInitialized;

    public static void OpenOverlay(string dialog) { }

    public static bool OpenStorePage(string appId) => false;

    public static void UnlockAchievement(string apiName) { }

    /// <summary>Asks for the store's keyboard on the screen; false when the player has to type elsewhere.</summary>
    public static bool ShowTextInput(int x, int y, int width, int height) => false;

    public static void HideTextInput() { }
}
