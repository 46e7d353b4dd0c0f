/*
 * Plays the platform account with a single flag: SignIn sets it in development builds, and the
 * other calls do nothing or report failure without it. Achievements, scores and their screens only
 * reach the log, while the cloud copy is one file in the data folder. Callbacks run before the
 * method that took them returns.
 */
using Veyldrift.Services;

namespace Veyldrift.Monetization;

/// <summary>
/// The account of the phone's form while no store has plugged in its own. Only development builds can sign in; their cloud is a file.
/// </summary>
public sealed class MockPlatformService : IPlatformService
{
    private const string CloudFile = "mock_cloud.vdc";

    public bool IsSignedIn { get; private set; }

    public string? PlayerName => IsSignedIn ? "Rirorod (Test)" : null;

    /// <summary>
    /// Never shows anything, so silent makes no difference.
    /// </summary>
    public void SignIn(bool silent, Action<bool>? onDone)
    {
        IsSignedIn = App.IsDevelopment;
        onDone?.Invoke(IsSignedIn);
    }

    public void UnlockAchievement(string achievementKey) => LogSignedIn($"achievement unlocked {achievementKey}");

    public void ReportScore(string leaderboardKey, long score) => LogSignedIn($"score {leaderboardKey} = {score}");

    public void ShowAchievementsUI() => LogSignedIn("ShowAchievementsUI");

    public void ShowLeaderboardUI(string? leaderboardKey) => LogSignedIn($"ShowLeaderboardUI {leaderboardKey}");

    public void SaveToCloud(byte[] data, string description, Action<bool>? onDone)
    {
        bool stored = false;
        try
        {
            if (IsSignedIn)
            {
                DataFolder.Write(CloudFile, data);
                // Reached only once the write has returned, so being signed out or a failed write
                // both report false.
                stored = true;
            }
        }
        catch (IOException exception)
        {
            Log.Warning($"[Monetization] MockPlatform cloud write failed: {exception.Message}");
        }

        // Called outside the try, so that an IOException from the callback is not logged as a
        // failed write.
        onDone?.Invoke(stored);
    }

    public void LoadFromCloud(Action<bool, byte[]?>? onDone)
    {
        bool loaded = false;
        byte[]? bytes = null;
        try
        {
            if (IsSignedIn)
            {
                bytes = DataFolder.Has(CloudFile) ? DataFolder.ReadBytes(CloudFile) : null;
                // True with null bytes means an empty cloud, upon which CloudSaveService uploads
                // the local profile. False means signed out or unreadable, and it tries again
                // later.
                loaded = true;
            }
        }
        catch (IOException exception)
        {
            Log.Warning($"[Monetization] MockPlatform cloud read failed: {exception.Message}");
        }

        onDone?.Invoke(loaded, bytes);
    }

    private void LogSignedIn(string what)
    {
        if (IsSignedIn)
            Log.Info($"[Monetization] MockPlatform: {what}");
    }
}
