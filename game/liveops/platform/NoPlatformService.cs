/*
 * Implements the account interface with fixed refusals. Requests that carry a callback answer it
 * at once with false, so a caller that waits for a result still gets one, and the other calls do
 * nothing.
 */
using Veyldrift.Services;

namespace Veyldrift.Monetization;

/// <summary>No account at all: the game plays the same without one.</summary>
public sealed class NoPlatformService : IPlatformService
{
    public bool IsSignedIn => false;

    public string? PlayerName => null;

    public void SignIn(bool silent, Action<bool>? onDone) => onDone?.Invoke(false);

    public void UnlockAchievement(string achievementKey) { }

    public void ReportScore(string leaderboardKey, long score) { }

    public void ShowAchievementsUI() { }

    public void ShowLeaderboardUI(string? leaderboardKey) { }

    public void SaveToCloud(byte[] data, string description, Action<bool>? onDone) => onDone?.Invoke(false);

    public void LoadFromCloud(Action<bool, byte[]?>? onDone) => onDone?.Invoke(false, null);
}
