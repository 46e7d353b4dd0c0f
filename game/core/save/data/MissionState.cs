/*
 * Tracks one mission's progress and claim, for the daily and weekly lists in DailySave.
 */
namespace Veyldrift.Save;

public sealed class MissionState
{
    public string? MissionId;
    public long Progress;
    public bool Claimed;
}
