using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Monetization;

/// <summary>Draws the missions of a day or week: the same for everybody who has the same classes.</summary>
internal static class MissionRoller
{
    private const int SeedStep = 7919;
    private const int DailySeed = 104_729;
    private const int WeeklySeed = 1_299_709;
    private const float LeastWeight = 0.01f;

    public static List<MissionState> Roll(MissionPeriod period, int periodIndex, int count)
    {
        List<MissionDef> pool =
            [.. ContentDB.Missions.All.Where(def => def.Period == period && CanBeOffered(def)).OrderBy(def => def.Id, StringComparer.Ordinal)];
        var rng = new Rng(unchecked((periodIndex * SeedStep) + (period == MissionPeriod.Daily ? DailySeed : WeeklySeed)));
        HashSet<MissionType> taken = [];
        List<MissionState> rolled = [];

        // One of each kind first; only if the kinds run out does one come twice.
        while (rolled.Count < count && Pick(pool.FindAll(def => !taken.Contains(def.Type))) is { } mission)
            Take(mission);
        while (rolled.Count < count && Pick(pool) is { } mission)
            Take(mission);
        return rolled;

        MissionDef? Pick(List<MissionDef> candidates) => rng.PickWeighted(candidates, WeightOf);

        void Take(MissionDef mission)
        {
            pool.Remove(mission);
            taken.Add(mission.Type);
            rolled.Add(new MissionState { MissionId = mission.Id });
        }
    }

    private static float WeightOf(MissionDef mission) => mission.Weight > 0f ? mission.Weight : LeastWeight;

    /// <summary>Nobody is asked to play a class that is locked, or to gain more levels than the heroes have left.</summary>
    private static bool CanBeOffered(MissionDef mission) =>
        mission is { Target: > 0, Type: not MissionType.Revive }
        && (mission.Type != MissionType.LevelUp || LevelsLeft() >= mission.Target)
        && (string.IsNullOrEmpty(mission.Param)
            || !ContentDB.Classes.Has(mission.Param)
            || RewardGranter.IsClassUnlocked(mission.Param)
            || mission.Param == Profile.Data.SelectedClass);

    private static int LevelsLeft() => GameServices.Get<IProgressionService>() is not { } heroes ? int.MaxValue
        : ContentDB.Classes.All.Where(hero => heroes.IsClassUnlocked(hero.Id)).Sum(hero => heroes.MaxLevel - heroes.Level(hero.Id));
}
