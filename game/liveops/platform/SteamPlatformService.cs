/*
 * Maps the account interface onto SteamService, whose fixed values make sign-in answer false and
 * the player's name null. Scores and leaderboards are ignored, and cloud requests answer false at
 * once.
 */
using Veyldrift.Services;

namespace Veyldrift.Monetization;

/// <summary>The account of the desktop store. It keeps no cloud slot and no leaderboards of the game's own.</summary>
public sealed class SteamPlatformService : IPlatformService
{
    public bool IsSignedIn => SteamService.IsInitialized;

    public string? PlayerName => SteamService.PersonaName;

    public void SignIn(bool silent, Action<bool>? onDone) => onDone?.Invoke(SteamService.IsInitialized);

    public void UnlockAchievement(string achievementKey)
    {
        // An empty key gives no name and is skipped. Both "boss" and "ach_boss" become "ACH_BOSS",
        // so callers may use either form.
        if (PlatformIdTable.SteamApiName(achievementKey) is { } name)
            SteamService.UnlockAchievement(name);
    }

    public void ReportScore(string leaderboardKey, long score) { }

    public void ShowAchievementsUI() => SteamService.OpenOverlay("achievements");

    public void ShowLeaderboardUI(string? leaderboardKey) { }

    public void SaveToCloud(byte[] data, string description, Action<bool>? onDone) => onDone?.Invoke(false);

    public void LoadFromCloud(Action<bool, byte[]?>? onDone) => onDone?.Invoke(false, null);
}
