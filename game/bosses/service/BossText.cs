using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Meta;

namespace Veyldrift.Bosses;

/// <summary>What a boss is called and what it says.</summary>
internal static class BossText
{
    /// <summary>A secret boss has no name before it has been slain once.</summary>
    public static string Name(BossDef? boss)
    {
        if (boss is null)
            return "";

        return SecretMinis.IsHidden(boss) ? Loc.T("ui.bosses.unknown_name") : Loc.TOr(boss.NameKey, MetaText.Words(boss.Id))!;
    }

    /// <summary>The line with which a boss enters a phase, if its own phases have none. Phases are counted from 1.</summary>
    public static string PhaseLineKey(string bossId, int phaseNumber) =>
        FormattableString.Invariant($"ui.bosses.line.{bossId}.{phaseNumber}");

    /// <summary>None when it enters the phase without a word.</summary>
    public static string? PhaseLine(BossDef boss, string? lineKey, int phase) =>
        Loc.TOr(lineKey, null) ?? Loc.TOr(PhaseLineKey(boss.Id, phase + 1), null);
}
