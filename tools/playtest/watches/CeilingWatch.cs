/*
 * Takes the result of a run when it ends and holds each amount in it against its ceiling from
 * RunCeiling.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Run;

namespace Veyldrift.Playtest;

/// <summary>An honest run that has brought more than an online guest would take from it.</summary>
internal sealed class CeilingWatch : Watch
{
    public CeilingWatch(Session session) : base(session) => Heard.Listen<RunEndedEvent>(end => Compare(end.Result));

    private void Compare(RunResult run)
    {
        // Kills and elite kills are measured by the floors reached, whereas gold, shards and gems
        // are measured by the seconds of the run.
        int floors = run.GlobalFloorReached;
        (string What, int Brought, int Most)[] amounts =
        [
            ("gold", run.GoldEarned, RunCeiling.Gold(run.Seconds)),
            ("shards", run.ShardsKept, RunCeiling.Shards(run.Seconds)),
            ("gems", run.GemsEarned, RunCeiling.Gems(run.Seconds)),
            ("kills", run.Kills, RunCeiling.Kills(floors)),
            ("elite kills", run.EliteKills, RunCeiling.EliteKills(floors)),
            ("boss kills", run.BossKills, RunCeiling.BossKills),
            ("floors", floors, RunCeiling.Floors),
        ];
        foreach (var (what, brought, most) in amounts)
        {
            // An amount equal to its ceiling passes, and one run can give several reports.
            if (brought > most)
                Report($"The run has brought {brought} {what}, of which a guest would take {most}");
        }
    }
}
