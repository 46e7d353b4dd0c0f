namespace Veyldrift.Data;

/// <summary>Where the current run stands with the reaper.</summary>
public static class ReaperRule
{
    public const string BossId = "veyl_reaper";

    /// <summary>The profile's mark that it was ever met.</summary>
    public const string MetFlag = "reaper.met";

    public static bool MetThisRun { get; set; }

    public static bool BeatenThisRun { get; set; }

    /// <summary>For development: the reaper comes whatever the profile says, until it has been met.</summary>
    public static bool DebugForce { get; set; }

    /// <summary>Asked when a run is lost.</summary>
    public static bool FellToIt => MetThisRun && !BeatenThisRun;

    public static void ResetRun() => MetThisRun = BeatenThisRun = false;

    internal static void ResetStatics()
    {
        ResetRun();
        DebugForce = false;
    }
}
