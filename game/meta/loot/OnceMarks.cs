using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Meta;

/// <summary>Loot that comes once for each profile, or less often from then on. An online guest has a profile of its own.</summary>
internal static class OnceMarks
{
    private static string[]? s_All;

    /// <summary>An online guest's game tells the host which of these its profile has.</summary>
    public static IReadOnlyList<string> All => s_All ??=
    [
        LootService.ReaperFlag,
        .. ContentDB.Bosses.All.Where(static boss => boss.IsSecret).Select(static boss => LootRoller.SecretRelicFlag(boss.Id)),
        .. ContentDB.Biomes.All.Where(static biome => RiftTuning.IsLifeline(biome.Id)).Select(static rift => RiftTuning.FlagLifelineFirstLoot(rift.Id)),
        .. ContentDB.Items.All.Where(static item => item.IsExclusive).Select(static item => RiftTuning.FlagFound(item.Id)),
        .. ContentDB.Weapons.All.Where(static weapon => weapon.IsExclusive).Select(static weapon => RiftTuning.FlagFound(weapon.Id)),
    ];

    /// <summary>It has come to whoever acts.</summary>
    public static bool Has(string mark) => Party.IsGuestActing
        ? Party.Friend.Marks.Contains(mark) || Party.Friend.Run?.Marks.Contains(mark) == true
        : Profile.IsLoaded && Profile.IsMarked(mark);

    /// <summary>A friend's game may have brought it, which marks nothing in own runs.</summary>
    public static bool IsInBag(string itemId) => !Party.IsGuestActing && Profile.IsLoaded
        && Profile.Data.Classes.Values.Any(hero => hero?.Items.Exists(item => item?.DefId == itemId) == true);

    public static void Set(string mark)
    {
        if (!Party.IsGuestActing)
            Profile.Mark(mark);
        else if (!Has(mark))
            Party.Friend.Run?.Marks.Add(mark);
    }
}
