/*
 * Gathers the fixed timings, rewards and counts of the live operations as constants, with no logic
 * of its own.
 */
namespace Veyldrift.Monetization;

/// <summary>The numbers of the live operations.</summary>
internal static class MonetizationConfig
{
    /// <summary>
    /// Four hours, or 14400 seconds.
    /// </summary>
    public const int    FreeChestIntervalSeconds = 4 * 3600;
    public const string FreeChestId              = "wood";

    // Paid for a second copy of what the player already has.
    public const int DuplicateSkinGems  = 200;
    public const int DuplicatePetGems   = 150;
    public const int DuplicateClassGems = 300;

    public const int    DailyMissionCount   = 5;
    public const int    WeeklyMissionCount  = 5;
    public const int    DailyBonusThreshold = 3;
    public const string DailyBonusChestId   = "iron";
    public const int    DailyBonusPassXp    = 60;
    public const int    PassXpPerFloor      = 10;

    public const float CloudSaveMinIntervalSeconds        = 90f;
    /// <summary>
    /// Shorter than the ordinary interval of 90 seconds.
    /// </summary>
    public const float CloudSaveOnPauseMinIntervalSeconds = 30f;
    /// <summary>
    /// Ten minutes.
    /// </summary>
    public const int   ClockRollbackToleranceSeconds      = 600;
}
