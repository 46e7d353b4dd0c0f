namespace Veyldrift.Data;

/// <summary>How much more aggressive foes are in each act, and against a well-equipped party.</summary>
public static class Difficulty
{
    private const float EnemyAggressionAtFullGear = 0.1f;
    private const float BossAggressionAtFullGear = 0.08f;

    //                                                         act 1      2      3      4      5      6      7      8
    public static readonly IReadOnlyList<float> EnemyAggression = [0.00f, 0.00f, 0.00f, 0.15f, 0.20f, 0.26f, 0.32f, 0.36f];
    public static readonly IReadOnlyList<float> BossAggression  = [0.12f, 0.15f, 0.18f, 0.24f, 0.27f, 0.32f, 0.36f, 0.40f];

    private static bool s_ReportedFailure;

    /// <summary>The strength of the party's gear, from 0 to 1. The hero's code sets it at start.</summary>
    public static Func<float>? GearShareSource { get; set; }

    public static float Enemy(int act) => EnemyAggression.AtAct(act) + EnemyAggressionAtFullGear * GearShare();

    public static float Boss(int act) => BossAggression.AtAct(act) + BossAggressionAtFullGear * GearShare();

    internal static void ResetStatics()
    {
        GearShareSource = null;
        s_ReportedFailure = false;
    }

    private static float GearShare()
    {
        try
        {
            return Maths.Clamp01(GearShareSource?.Invoke() ?? 0f);
        }
        catch (Exception exception)
        {
            if (!s_ReportedFailure)
                Log.Warning($"[ContentDB] The party's gear could not be measured: {exception.Message}");
            s_ReportedFailure = true;
            return 0f;
        }
    }
}
