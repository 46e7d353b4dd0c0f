/*
 * Decides from the save whether a class's unlock condition is met, and works out its price in gold
 * or gems. It changes nothing; ProgressionService asks it and does the spending and the saving.
 */
using Veyldrift.Data;
using Veyldrift.Save;

namespace Veyldrift.Meta;

/// <summary>What opens a hero class, and what it costs to open it sooner.</summary>
public static class ClassUnlockRules
{
    private const float GemsPerGold = 0.075f;
    private const int SmallestGemPrice = 10;

    public static string UnlockFlag(string classId) => "unlock." + classId;

    /// <summary>
    /// The order of the arms matters: a secret without an id must stop at false before the last
    /// arm. That arm serves the remaining kinds, so even a class with a price opens free once its
    /// reference is reached.
    /// </summary>
    public static bool IsMet(ClassDef hero, SaveData data, Func<string, int> levelOf) => hero.Unlock switch
    {
        { Kind: UnlockKind.Free }                         => true,
        { Kind: UnlockKind.HeroLevel } rule               => HasLevel(rule, data, levelOf),
        { Kind: UnlockKind.Secret, RefId: { Length: > 0 } secret } => data.HasFlag(secret) || data.HasFlag("secret." + secret),
        { Kind: UnlockKind.Secret }                       => false,
        { RefId: var reference }                          => IsReached(reference, data),
    };

    /// <summary>0 for a class that gold cannot buy.</summary>
    public static int GoldPrice(ClassDef hero) =>
        hero.Unlock.Kind is UnlockKind.Gold or UnlockKind.Achievement ? Math.Max(0, hero.Unlock.Amount) : 0;

    /// <summary>0 for a class that gems cannot buy.</summary>
    public static int GemPrice(ClassDef hero)
    {
        if (hero.Unlock.Kind == UnlockKind.Gems)
            return Math.Max(0, hero.Unlock.Amount);

        int gold = GoldPrice(hero);
        // Turned into gems and rounded to tens: 500 gold gives 37.5, then 3.75 tens, so 40. 50
        // gold would round to 0 and is lifted to 10.
        return gold > 0 ? Math.Max(SmallestGemPrice, 10 * Maths.RoundToInt(gold * GemsPerGold / 10f)) : 0;
    }

    private static bool HasLevel(UnlockDef rule, SaveData data, Func<string, int> levelOf)
    {
        int needed = Math.Max(1, rule.Amount);
        // A rule that names a known class looks at that one's level; otherwise any saved class of
        // that level will do.
        return ContentDB.Classes.TryGet(rule.RefId, out var hero)
            ? levelOf(hero.Id) >= needed
            : data.Classes.Values.Any(saved => saved.Level >= needed);
    }

    private static bool IsReached(string? reference, SaveData data) => !string.IsNullOrEmpty(reference) &&
        (data.HasFlag(reference) || data.Counter(reference) > 0 || data.Achievements.Unlocked.Contains(reference));
}
