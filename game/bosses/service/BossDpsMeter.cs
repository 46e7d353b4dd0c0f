using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Bosses;

/// <summary>Measures what the heroes of a run deal to a single target, so that no boss falls before its fight has begun.</summary>
internal static class BossDpsMeter
{
    private const string Reaper = "veyl_reaper";
    private const float ReaperSeconds = 75f;
    private const float ReaperCap = 3.5f;

    /// <summary>How far back the measuring looks, in seconds.</summary>
    private const float Memory = 300f;

    private const int FewestSamples = 6;
    private const float Percentile = 0.8f;

    // How long a fight should last in each act, in seconds, and by how much health may grow for it. Later acts use the last column.
    private static readonly IReadOnlyList<float> s_BossSeconds = [22f,  24f,  26f, 30f ];
    private static readonly IReadOnlyList<float> s_MiniSeconds = [10f,  11f,  12f, 13f ];
    private static readonly IReadOnlyList<float> s_Caps        = [1.8f, 1.9f, 2f,  2.2f];

    // One for every second that saw damage, so pauses do not count.
    private static readonly Queue<(double Time, float Damage)> s_Samples = new((int)Memory + 1);
    private static readonly List<float> s_Sorted = new((int)Memory + 1);

    private static double? s_SecondStart;
    private static float s_SecondSum;

    // Of one frame only the largest hit counts: a blow into a crowd is still one blow.
    private static float s_FrameMax;
    private static int s_Frame;

    /// <summary>0 before there is enough to go by.</summary>
    public static float SingleTargetDps
    {
        get
        {
            CloseSecond();
            while (s_Samples.TryPeek(out var oldest) && Clock.PreciseTime - oldest.Time > Memory)
                s_Samples.Dequeue();
            if (s_Samples.Count < FewestSamples)
                return 0f;

            s_Sorted.Clear();
            foreach (var (_, damage) in s_Samples)
                s_Sorted.Add(damage);
            s_Sorted.Sort();
            return s_Sorted[(int)((s_Sorted.Count - 1) * Percentile)];
        }
    }

    public static void Install()
    {
        HeroPace.SingleTargetDps = static () => SingleTargetDps;
        EventBus.Subscribe<DamageTakenEvent>(OnDamage);
        EventBus.Subscribe<RunStartedEvent>(OnRunStarted);
    }

    /// <summary>By how much a boss's health must grow for its fight to last; never below 1.</summary>
    public static float HealthFactor(BossDef def, float health, int act)
    {
        float needed = SingleTargetDps * MinimumSeconds(def, act);
        return health >= needed ? 1f : MathF.Min(def.Id == Reaper ? ReaperCap : s_Caps.AtAct(act), needed / health);
    }

    internal static void ResetStatics() => Forget();

    internal static float MinimumSeconds(BossDef def, int act)
    {
        if (def.Id == Reaper)
            return ReaperSeconds;
        if (!def.IsMiniBoss)
            return s_BossSeconds.AtAct(act);

        bool isWyrm = def.Id == BossService.Wyrm;
        float seconds = s_MiniSeconds.AtAct(act) * (isWyrm || def.IsSecret || RiftTuning.IsRiftGuardian(def) ? 1.3f : 1f);

        // One that flees at its first phase is only half fought.
        return isWyrm && !BossTuning.WyrmIsHunted ? 2.4f * seconds : seconds;
    }

    private static void OnRunStarted(RunStartedEvent started) => Forget();

    private static void OnDamage(DamageTakenEvent taken)
    {
        float total = taken.Result.Total;
        if (!taken.Target.Exists() || taken.Info.SourceTeam != Team.Player || !(total > 0f))
            return;

        CloseSecond();
        s_SecondStart ??= Clock.PreciseTime;
        if (s_Frame != Clock.Frame)
        {
            s_SecondSum += s_FrameMax;
            s_FrameMax = 0f;
            s_Frame = Clock.Frame;
        }

        s_FrameMax = MathF.Max(s_FrameMax, total);
    }

    /// <summary>A second lasts from its first hit to whatever comes at least a second later.</summary>
    private static void CloseSecond()
    {
        if (s_SecondStart is not { } start || Clock.PreciseTime - start < 1.0)
            return;

        s_Samples.Enqueue((start, s_SecondSum + s_FrameMax));
        ForgetSecond();
    }

    private static void ForgetSecond()
    {
        s_SecondStart = null;
        s_SecondSum = s_FrameMax = 0f;
    }

    private static void Forget()
    {
        s_Samples.Clear();
        ForgetSecond();
    }
}
