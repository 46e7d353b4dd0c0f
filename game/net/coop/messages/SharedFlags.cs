using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Meta;

namespace Veyldrift.Net;

/// <summary>
/// The marks that a run leaves in the profiles of both its players. The host's word sets no others in the guest's profile, where they may
/// stand for what was paid out or bought.
/// </summary>
internal static class SharedFlags
{
    private const string CaptivePrefix = "npc.";

    private static readonly string[] s_Known =
    [
        SecretContent.MaskFlag, SaintAltars.FoundFlag, ReaperRule.MetFlag, BossContent.BeatenFlag, EventRooms.DragonSeenFlag,
        LootService.ReaperFlag,
    ];

    /// <summary>Whoever has it does not meet or find something again, or not so soon.</summary>
    public static bool ComesOnce(string flag) => flag is ReaperRule.MetFlag or BossContent.BeatenFlag || OnceMarks.All.Contains(flag)
        || ContentDB.Biomes.All.Any(rift => RiftTuning.FlagLifelineCleared(rift.Id) == flag);

    public static bool Allows(string flag) =>
        s_Known.Contains(flag)
        || ContentDB.Bosses.All.Any(boss => boss.IsSecret && SecretMinis.MetFlag(boss.Id) == flag)
        || ContentDB.Lore.All.Any(page => page.FoundFlag == flag)
        || (flag.StartsWith(CaptivePrefix, StringComparison.Ordinal) && ContentDB.Secrets.All.Any(secret => secret.Flag == flag))
        || ContentDB.Biomes.All.Any(rift => rift.IsRift && (RiftTuning.FlagEntered(rift.Id) == flag
            || RiftTuning.FlagLifelineCleared(rift.Id) == flag || RiftTuning.FlagLifelineFirstLoot(rift.Id) == flag))
        || EventDiscovery.IsSeenFlag(flag);
}
