namespace Veyldrift.Save;

/// <summary>The login calendar, the missions and the daily challenge. Days are UTC day numbers.</summary>
public sealed class DailySave
{
    public int LastLoginDay;
    public int LoginStreak;
    public int CalendarIndex;
    public bool CalendarClaimedToday;
    public int MissionsDay;
    public int MissionsWeek;
    public List<MissionState> DailyMissions = [];
    public List<MissionState> WeeklyMissions = [];
    public bool DailyBonusChestClaimed;
    public int DailyChallengeDay;
    public long DailyChallengeBest;
}
