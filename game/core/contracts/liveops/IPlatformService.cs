namespace Veyldrift.Services;

/// <summary>The player's account with the store: sign-in, achievements, leaderboards and a cloud slot for the profile.</summary>
public interface IPlatformService
{
    bool IsSignedIn { get; }

    string? PlayerName { get; }

    void SignIn(bool silent, Action<bool>? onDone);

    void UnlockAchievement(string achievementKey);

    void ReportScore(string leaderboardKey, long score);

    void ShowAchievementsUI();

    void ShowLeaderboardUI(string? leaderboardKey);

    void SaveToCloud(byte[] data, string description, Action<bool>? onDone);

    /// <summary>An empty slot answers true without bytes.</summary>
    void LoadFromCloud(Action<bool, byte[]?>? onDone);
}
