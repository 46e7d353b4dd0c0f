/*
 * Turns a hero's unlock rule into the line shown on a locked card. Describe picks the wording by
 * the kind of rule, and the helpers look up the hero, achievement or secret it refers to, falling
 * back to a general text when that is not found.
 */
using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>Says what wakes a hero who still sleeps.</summary>
internal static class ClassRequirement
{
    /// <summary>
    /// The last arm also takes a missing rule, so the result is an empty string and never null.
    /// </summary>
    public static string Describe(ClassDef hero) => hero.Unlock switch
    {
        { Kind: UnlockKind.Gold or UnlockKind.Gems } => Loc.T("ui.hub.unlock.buy"),
        { Kind: UnlockKind.HeroLevel } rule          => DescribeLevel(rule),
        { Kind: UnlockKind.Achievement } rule        => DescribeDeed(rule.RefId),
        { Kind: UnlockKind.Secret } rule             => DescribeSecret(rule.RefId),
        _                                            => "",
    };

    private static string DescribeLevel(UnlockDef rule)
    {
        // An amount of zero or less is read as level 1, so the text never asks for level 0.
        int level = Math.Max(1, rule.Amount);
        return ContentDB.Classes.TryGet(rule.RefId, out var hero)
            ? Loc.T("ui.hub.unlock.level_class", level, CoreText.Name(hero))
            : Loc.T("ui.hub.unlock.level", level);
    }

    private static string DescribeDeed(string? id)
    {
        // A text written for this very id wins over the one put together from the achievement.
        if (Loc.TOr("ui.hub.unlock.ref." + id, null) is { } text)
            return text;

        return ContentDB.Achievements.TryGet(id, out var deed)
            ? Loc.T("ui.hub.unlock.achievement", CoreText.Name(deed), CoreText.Desc(deed))
            : Loc.T("ui.hub.unlock.feat");
    }

    private static string DescribeSecret(string? id)
    {
        // The rule may name a secret by its flag, its id or its id with a prefix: a secret with
        // the id "door" answers to "door" and to "secret.door".
        var secrets = ContentDB.Secrets.All.Where(secret => id == secret.Flag || id == secret.Id || id == "secret." + secret.Id);
        // Several secrets may match; the first with a hint that is translated and not empty is
        // used.
        string? hint = secrets.Select(secret => Loc.TOr(secret.HintKey, null)).FirstOrDefault(text => !string.IsNullOrEmpty(text));
        return hint is null ? Loc.T("ui.hub.unlock.secret") : Loc.T("ui.hub.unlock.secret_hint", hint);
    }
}
