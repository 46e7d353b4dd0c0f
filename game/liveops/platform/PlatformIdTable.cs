using Veyldrift.Data;

namespace Veyldrift.Monetization;

/// <summary>What the stores call the game's achievements.</summary>
public static class PlatformIdTable
{
    private const string Prefix = "ach_";

    private static readonly Guard s_Guard = new("Platform");

    /// <summary>The key in capitals. One that no achievement has is named all the same, with a warning.</summary>
    public static string? SteamApiName(string? achievementKey)
    {
        if (string.IsNullOrEmpty(achievementKey))
            return null;

        bool isFull = achievementKey.StartsWith(Prefix, StringComparison.OrdinalIgnoreCase);
        string name = (isFull ? achievementKey : Prefix + achievementKey).ToUpperInvariant();
        if (!ContentDB.Achievements.All.Any(def => def.PlatformKey == achievementKey))
            s_Guard.WarnOnce($"'{achievementKey}' is not in PlatformIdTable.SteamIds: using '{name}' (create it in Steamworks).");
        return name;
    }
}
