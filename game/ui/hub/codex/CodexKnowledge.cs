using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;
using Veyldrift.Save;

namespace Veyldrift.UI;

/// <summary>What the player has uncovered so far. Of all the rest the codex tells no name.</summary>
internal static class CodexKnowledge
{
    public static bool IsKnown(Def entry) => entry switch
    {
        LoreDef page     => HasFlag(page.FoundFlag),
        SecretDef secret => SecretLedger.IsFound(secret),
        EnemyDef enemy   => HubBestiaryTracker.Kills(enemy.Id) > 0,
        BossDef boss     => HubBestiaryTracker.BossKills(boss.Id) > 0,
        BiomeDef biome   => !biome.IsRift || HasFlag(RiftTuning.FlagEntered(biome.Id)),
        _                => IsMarked(RiftTuning.FlagFound(entry.Id)),
    };

    /// <summary>Whoever hunts between the rooms is not even listed before the first meeting.</summary>
    public static bool IsListed(BossDef boss) =>
        (!boss.IsSecret || HasFlag(SecretMinis.MetFlag(boss.Id)) || IsKnown(boss)) && (boss.Id != ReaperRule.BossId || IsMarked(ReaperRule.MetFlag));

    public static string PlaceName(BiomeDef? biome) =>
        biome is null ? Loc.T("ui.hub.codex.other") : Loc.T(IsKnown(biome) ? biome.NameKey : "ui.hub.codex.unknown_rift");

    private static bool HasFlag(string flag) => Profile.IsLoaded && Profile.Data.HasFlag(flag);

    /// <summary>What is met and found among friends is known just as well.</summary>
    private static bool IsMarked(string mark) => Profile.IsLoaded && Profile.IsMarkedAnywhere(mark);
}
