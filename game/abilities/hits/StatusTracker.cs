using Veyldrift.Combat;
using Veyldrift.CombatSystems;

namespace Veyldrift.Abilities;

/// <summary>
/// Remembers which harmful statuses the heroes have put on whom, so that effects can still ask after a combo has used one up, or in the
/// frame in which its carrier has died. It works only while an effect needs it (<see cref="EffectBase.TrackStatuses"/>).
/// </summary>
internal static class StatusTracker
{
    private const float ShortestSeconds = 0.5f;
    private const float UsualSeconds = 3f;
    private const float SecondsBetweenPrunes = 2f;
    private const float SureChance = 0.999f;

    private static readonly StatusType[] s_Tracked =
        [StatusType.Burn, StatusType.Poison, StatusType.Bleed, StatusType.Chill, StatusType.Freeze, StatusType.Shock];

    // The game time until which the target counts as afflicted.
    private static readonly Dictionary<(Health Target, StatusType Type), double> s_Until = new(64);
    private static readonly Subscriptions s_Heard = new();

    private static int s_Users;
    private static Gate s_Prune;

    public static void Acquire()
    {
        if (s_Users++ > 0)
            return;

        s_Heard.Listen<DamageTakenEvent>(OnDamage);
        s_Heard.Listen<EntityDiedEvent>(OnDied);
    }

    public static void Release()
    {
        if (--s_Users > 0)
            return;

        s_Heard.Clear();
        s_Until.Clear();
    }

    /// <summary>Never shortens what is remembered already.</summary>
    public static void Note(Health target, StatusType type, float seconds)
    {
        if (s_Users == 0 || !s_Tracked.Contains(type))
            return;

        double until = Clock.PreciseTime + MathF.Max(ShortestSeconds, seconds);
        s_Until[(target, type)] = Math.Max(until, s_Until.GetValueOrDefault((target, type)));
    }

    public static bool Has(Health? target, StatusType type) =>
        target.Exists() && (CombatUtil.StatusOf(target.SceneObject).OrNone()?.HasStatus(type) == true || IsRemembered(target, type));

    internal static void ResetStatics()
    {
        s_Heard.Clear();
        s_Until.Clear();
        s_Users = 0;
        s_Prune = default;
    }

    private static bool IsRemembered(Health target, StatusType type) =>
        s_Until.TryGetValue((target, type), out double until) && Clock.PreciseTime <= until;

    private static void OnDamage(DamageTakenEvent damage)
    {
        var (target, hit, result) = damage;
        if (!target.Exists() || target.Team == Team.Player || !result.Landed)
            return;

        if (hit.Status != StatusType.None && hit.SourceTeam == Team.Player && hit.StatusChance > 0f && HasTaken(target, hit))
            Note(target, hit.Status, hit.StatusDuration > 0f ? hit.StatusDuration : UsualSeconds);
        if (s_Prune.TryUse(SecondsBetweenPrunes))
            Prune();
    }

    /// <summary>A target that carries no statuses counts as afflicted if the hit was sure to bring one.</summary>
    private static bool HasTaken(Health target, in DamageInfo hit) =>
        CombatUtil.StatusOf(target.SceneObject).OrNone() is { } receiver ? receiver.HasStatus(hit.Status) : hit.StatusChance >= SureChance;

    /// <summary>All who hear of the death can still ask; the clock moves on with the next frame.</summary>
    private static void OnDied(EntityDiedEvent death)
    {
        foreach (var type in s_Tracked)
        {
            if (IsRemembered(death.Target, type))
                s_Until[(death.Target, type)] = Clock.PreciseTime;
        }
    }

    private static void Prune()
    {
        foreach (var (key, until) in s_Until)
        {
            if (!key.Target.Exists() || until < Clock.PreciseTime)
                s_Until.Remove(key);
        }
    }
}
