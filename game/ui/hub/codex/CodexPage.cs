/*
 * Turns a codex entry into the title, subtitle and body that a reader can show. Of asks
 * CodexKnowledge once whether the entry is known and passes the answer to the method for its kind,
 * which picks either the full text or a veiled one. Those methods gather optional pieces, null
 * where a text is missing, and Paragraphs joins what is left. A page is never changed afterwards;
 * another state of knowledge needs another call of Of.
 */
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;

namespace Veyldrift.UI;

/// <summary>What the codex has to say about one entry. What the player has not met keeps its name.</summary>
internal sealed record CodexPage(string Title, string Subtitle, string Body)
{
    private const string RescuePrefix = "npc.";

    /// <summary>
    /// Ember unless a method here sets another; known relics take the colour of mythic rarity.
    /// </summary>
    public Color TitleColor { get; private init; } = UITheme.Ember;

    private static string Unknown => Loc.T("ui.hub.unknown");

    public static CodexPage Of(Def entry)
    {
        bool isKnown = CodexKnowledge.IsKnown(entry);
        // Whatever is none of the first four kinds is treated as a relic, and OfRelic casts to
        // ItemDef what is no weapon. A new kind of entry therefore needs its own case above the
        // last one.
        return entry switch
        {
            LoreDef page     => OfLore(page, isKnown),
            SecretDef secret => OfSecret(secret, isKnown),
            EnemyDef enemy   => OfEnemy(enemy, isKnown),
            BossDef boss     => OfBoss(boss, isKnown),
            _                => OfRelic(entry, isKnown),
        };
    }

    private static CodexPage OfLore(LoreDef page, bool isKnown)
    {
        string place = PlaceName(page.BiomeId);
        // The place is told even for a page not yet found, as a hint where to look.
        return isKnown
            ? new(MetaText.Name(page), place, Paragraphs(TextOf(page.DescKey), TextOf(page.FlavorKey) is { } aside ? $"<i>{aside}</i>" : null))
            : new(Unknown, place, Loc.T("ui.hub.codex.lost_page", place));
    }

    private static CodexPage OfSecret(SecretDef secret, bool isKnown)
    {
        // A secret counts as a rescue by the prefix of its flag or by one of three ids.
        bool isRescue = secret.Flag.StartsWith(RescuePrefix, StringComparison.Ordinal) || secret.Id is "pilgrim" or "gravedigger" or "caged_imp";
        // Any other secret has one label; a rescue reads differently before and after it is found.
        string kind = Loc.T(!isRescue ? "ui.npcx.codex.secret" : isKnown ? "ui.npcx.codex.rescue" : "ui.npcx.codex.missing");
        if (isKnown)
            return new(MetaText.Name(secret), kind, TextOf(secret.DescKey) ?? "");

        // Without a hint the rumour stays null, passes through Aside as null and is dropped by
        // Paragraphs.
        string? rumour = TextOf(secret.HintKey) is { } hint ? Loc.T("ui.npcx.codex.rumour", hint) : null;
        return new(Unknown, kind, Paragraphs(Loc.T("ui.npcx.codex.unfound"), Aside(rumour)));
    }

    private static CodexPage OfEnemy(EnemyDef enemy, bool isKnown)
    {
        if (!isKnown)
            return new(Unknown, "", Loc.T("ui.hub.codex.unknown_beast"));

        // Ids without a biome are sorted out first, because PlaceName would otherwise list each of
        // them as the "other" place.
        string places = string.Join(", ", enemy.Biomes.Where(ContentDB.Biomes.Has).Select(PlaceName));
        return new(
            MetaText.Name(enemy),
            $"{Loc.T(KeyOf("arch", enemy.Archetype))}  ·  {Loc.T(KeyOf("tier", enemy.Tier))}",
            Paragraphs(
                Deeds("ui.hub.codex.kills", HubBestiaryTracker.Kills(enemy.Id), places), TextOf(enemy.DescKey), Aside(TextOf(enemy.FlavorKey))));
    }

    private static CodexPage OfBoss(BossDef boss, bool isKnown)
    {
        string kind = Loc.T(boss.IsMiniBoss ? "ui.hub.codex.miniboss" : "ui.hub.codex.boss");
        if (isKnown)
        {
            string place = ContentDB.Biomes.Has(boss.BiomeId) ? PlaceName(boss.BiomeId) : "";
            // The boss's own title goes before the general kind, and its intro before its
            // description.
            return new(
                MetaText.Name(boss), TextOf(boss.TitleKey) ?? kind,
                Paragraphs(
                    Deeds("ui.hub.codex.defeated", HubBestiaryTracker.BossKills(boss.Id), place), TextOf(boss.IntroKey) ?? TextOf(boss.DescKey)));
        }

        // Asked before the general case, so that a secret boss is described as a hunter and not as
        // a common unknown boss.
        if (boss.IsSecret)
            return new(Unknown, Loc.T("ui.hub.codex.secret_hunter"), Loc.T("ui.hub.codex.secret_seen"));
        if (boss.Id != ReaperRule.BossId)
            return new(Unknown, kind, Loc.T("ui.hub.codex.unknown_boss"));

        // Everybody who has met the reaper knows its name.
        string unbeaten = UIKit.Colorize(Loc.T("ui.hub.codex.reaper_unbeaten"), UITheme.Veyl);
        return new(MetaText.Name(boss), TextOf(boss.TitleKey) ?? kind, Paragraphs(TextOf(boss.IntroKey), unbeaten));
    }

    private static CodexPage OfRelic(Def relic, bool isKnown)
    {
        string place = UIKit.Colorize(Loc.T("ui.hub.codex.relic_from", PlaceName(CodexSection.RiftOf(relic))), CoreText.RiftColor);
        // A weapon is no ItemDef, so the cast gives null and the slot falls back to Weapon.
        string kind = Loc.T(
            "ui.meta.item.subtitle_rift", MetaText.RarityName(Rarity.Mythic), MetaText.SlotName((relic as ItemDef)?.Slot ?? GearSlot.Weapon));
        if (!isKnown)
            return new(Unknown, kind, Paragraphs(Loc.T("ui.hub.codex.relic_unknown"), place));

        // The keys differ in use: a weapon's DescKey is its closing aside, while an item's DescKey
        // is its unique power and FlavorKey the aside.
        string body = relic is WeaponDef weapon
            ? Paragraphs(place, Powers(weapon), Aside(TextOf(weapon.DescKey)))
            : Paragraphs(place, Powers((ItemDef)relic), Unique(relic), Aside(TextOf(relic.FlavorKey)));
        return new(MetaText.Name(relic), kind, body) { TitleColor = RarityColors.Of(Rarity.Mythic) };
    }

    private static string Powers(ItemDef item) => string.Join('\n', item.Implicit.Select(MetaText.FormatMod));

    private static string Powers(WeaponDef weapon)
    {
        var plain = WeaponRolls.Ensure(weapon)!;
        string? option = WeaponText.OptionLine(plain) is { } line ? UIKit.Colorize(line, UITheme.Gold) : null;
        // OfType drops a line that is null, so a weapon without an option leaves no empty line
        // behind.
        return string.Join('\n', new[] { WeaponText.SignatureLine(plain), option }.OfType<string>());
    }

    private static string? Unique(Def item) => TextOf(item.DescKey) is { } power
        ? UIKit.Colorize(Loc.T("ui.core.sentences", $"<b>{Loc.T("ui.meta.item.unique")}</b>", power), RarityColors.Of(Rarity.Legendary))
        : null;

    /// <summary>How often it fell, and where it is found.</summary>
    private static string Deeds(string countKey, long count, string places)
    {
        // With no places only the count is shown; otherwise they follow on the next line of the
        // same paragraph.
        string fallen = UIKit.Colorize(Loc.T(countKey, Loc.Num(count)), UITheme.Gold);
        return places.Length > 0 ? $"{fallen}\n{Loc.T("ui.hub.codex.found_in", places)}" : fallen;
    }

    /// <summary>
    /// A null or unknown id ends as a null biome, which CodexKnowledge names as the "other" place.
    /// </summary>
    private static string PlaceName(string? biomeId) => CodexKnowledge.PlaceName(ContentDB.Biomes.TryGet(biomeId, out var biome) ? biome : null);

    /// <summary>
    /// The key is made from the enum's name: "arch" and EnemyArchetype.Mimic give
    /// "ui.hub.codex.arch.mimic". Renaming a value, or adding one, needs a text under the matching
    /// key.
    /// </summary>
    private static string KeyOf<T>(string kind, T value) where T : struct, Enum => $"ui.hub.codex.{kind}.{value.ToString().ToLowerInvariant()}";

    /// <summary>
    /// Asks for null as the fallback, so that callers can test for a missing text or go on to
    /// another with ??.
    /// </summary>
    private static string? TextOf(string key) => Loc.TOr(key, null);

    private static string? Aside(string? text) => string.IsNullOrEmpty(text) ? null : $"<i>{UIKit.Colorize(text, UITheme.TextDim)}</i>";

    /// <summary>
    /// Null and empty parts are skipped before joining, so "a", null and "b" give two paragraphs
    /// with a single blank line between them.
    /// </summary>
    private static string Paragraphs(params IEnumerable<string?> parts) =>
        string.Join("\n\n", parts.Where(static part => !string.IsNullOrEmpty(part)));
}
