namespace Veyldrift.Save;

public sealed class AchievementSave
{
    public List<string> Unlocked = [];
    public List<string> Claimed = [];

    /// <summary>Those that the platform account already knows of.</summary>
    public List<string> Reported = [];
}
