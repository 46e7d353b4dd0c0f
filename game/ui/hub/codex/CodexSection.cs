using Veyldrift.Data;
using Veyldrift.Localization;

namespace Veyldrift.UI;

/// <summary>Entries of the codex under one heading, in the order in which they are listed.</summary>
internal sealed record CodexSection(string Title, Color Color, IReadOnlyList<Def> Entries)
{
    public int Known => Entries.Count(CodexKnowledge.IsKnown);

    public bool IsComplete => Known == Entries.Count;

    /// <summary>How many are known, as in "3/5".</summary>
    public string Count => $"{Known}/{Entries.Count}";

    private static IEnumerable<BiomeDef> Biomes =>
        ContentDB.Biomes.All.OrderBy(static biome => biome.IsRift).ThenBy(static biome => biome.Act)
            .ThenBy(static biome => biome.Id, StringComparer.Ordinal);

    /// <summary>The pages by the place where they lie, and the secrets after them.</summary>
    public static IEnumerable<CodexSection> Lore()
    {
        var pages = ContentDB.Lore.All.OrderBy(static page => page.Order).ThenBy(static page => page.Id, StringComparer.Ordinal)
            .ToLookup(static page => ContentDB.Biomes.Has(page.BiomeId) ? page.BiomeId : "");
        var places = Biomes.Select(biome =>
            new CodexSection(CodexKnowledge.PlaceName(biome), biome.IsRift ? CoreText.RiftColor : UITheme.Ember, [.. pages[biome.Id]]));
        return places
            .Append(new CodexSection(CodexKnowledge.PlaceName(null), UITheme.Ember, [.. pages[""]]))
            .Append(new CodexSection(Loc.T("ui.npcx.codex.secrets"), UITheme.Veyl, [.. ContentDB.Secrets.All]))
            .Where(static section => section.Entries.Count > 0);
    }

    /// <summary>The lords, the lesser bosses, those who hunt in secret, and then all others by the place where they live.</summary>
    public static IEnumerable<Def> Beasts()
    {
        var homes = Biomes.Select(static biome => biome.Id).ToList();
        var bosses = ContentDB.Bosses.All.Where(CodexKnowledge.IsListed).OrderBy(static boss => boss.IsSecret ? 2 : boss.IsMiniBoss ? 1 : 0);
        return [.. bosses, .. ContentDB.Enemies.All.OrderBy(HomeOf)];

        int HomeOf(EnemyDef enemy) => enemy.Biomes.Count > 0 && homes.IndexOf(enemy.Biomes[0]) is >= 0 and var home ? home : homes.Count;
    }

    /// <summary>What only one rift holds, the gear before the weapons.</summary>
    public static IEnumerable<CodexSection> Relics() =>
        from rift in Biomes
        where rift.IsRift
        let relics = AllRelics().Where(relic => RiftOf(relic) == rift.Id).ToList()
        where relics.Count > 0
        select new CodexSection(
            CodexKnowledge.PlaceName(rift), CodexKnowledge.IsKnown(rift) ? Color.Lerp(UITheme.Text, rift.BloomTint, 0.6f) : UITheme.TextDim, relics);

    public static IEnumerable<Def> AllRelics() =>
        [.. ContentDB.Items.All.Where(static item => item.IsExclusive), .. ContentDB.Weapons.All.Where(static weapon => weapon.IsExclusive)];

    /// <summary>The id of the only rift that holds the relic.</summary>
    public static string? RiftOf(Def relic) => relic is WeaponDef weapon ? weapon.ExclusiveTo : (relic as ItemDef)?.ExclusiveTo;
}
