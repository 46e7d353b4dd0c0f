using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Run;

/// <summary>
/// What a run can bring at most. An online guest has only its host's word for what it has earned there, and takes no more than this. The
/// richest runs on the highest gloom stay far below it, and every play of the playtester sees to that.
/// </summary>
internal static class RunCeiling
{
    public const int Sigils = 20;
    public const int EmbersOfBoss = 20;
    public const int BossKills = 2 * RunMath.SecretAct;

    /// <summary>Of gold, or of anything else that lies in one place.</summary>
    public const int Pickup = 10_000;

    public static readonly int Floors = RunMath.GlobalFloorOf(RunMath.SecretAct, int.MaxValue, bossFloor: true) + 1;

    private const float ShortestFloorSeconds = 10f;

    /// <summary>A friend may come just when a lord falls.</summary>
    private const double SecondsToFirst = 15;

    //                                                                       first    each second
    public static int Gold(double seconds)   => InTime(seconds, 20_000, 100);
    public static int Shards(double seconds) => InTime(seconds, 200,    0.5);
    public static int Gems(double seconds)   => InTime(seconds, 40,     0.2);

    public static int Kills(int floors) => 300 + (100 * floors);

    public static int EliteKills(int floors) => 60 + (25 * floors);

    /// <summary>Brings the tale of a run, which becomes records and counts, to what a run can be like.</summary>
    public static void Apply(RunResult result, RunState seat)
    {
        int floors = result.GlobalFloorReached = Math.Min(result.GlobalFloorReached, Floors);
        result.Act = Math.Min(result.Act, RunMath.SecretAct);
        result.Kills = Math.Min(result.Kills, Kills(floors));
        result.EliteKills = Math.Min(result.EliteKills, EliteKills(floors));
        result.BossKills = Math.Min(result.BossKills, BossKills);
        result.SecretMinisSlain = Math.Min(result.SecretMinisSlain, floors);
        result.Seconds = MathF.Max(result.Seconds, result.Won ? floors * ShortestFloorSeconds : 0f);
        seat.RoomsCleared = Math.Min(seat.RoomsCleared, 15 + (15 * floors));
        result.DailyScore = Math.Clamp(result.DailyScore, 0, result.Mode == RunMode.Daily ? BestScore(result, seat) : 0);
    }

    private static int BestScore(RunResult result, RunState seat) => RunMath.DailyScore(
        new RunState
        {
            GlobalFloor = result.GlobalFloorReached - 1,
            Kills = result.Kills,
            EliteKills = result.EliteKills,
            BossKills = result.BossKills,
            RoomsCleared = seat.RoomsCleared,
            ElapsedSeconds = result.Seconds,
        },
        result.Won);

    private static int InTime(double seconds, double first, double perSecond) =>
        (int)Math.Min(int.MaxValue, (first * Math.Min(1, (seconds + 1) / SecondsToFirst)) + (perSecond * seconds));
}
