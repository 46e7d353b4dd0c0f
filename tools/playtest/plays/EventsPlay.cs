using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Save;

namespace Veyldrift.Playtest;

/// <summary>
/// One event after the other, each on floor after floor: it takes every choice, with a full purse and with an empty one, and now and then dies
/// there, or ends the game in the middle and comes back.
/// </summary>
internal sealed class EventsPlay(PlayOptions options)
{
    private static readonly RoomVariant[] s_Kinds =
        [.. Enum.GetValues<RoomVariant>().Where(static kind => EventRooms.IsEvent(kind) || EventRooms.IsPathTrial(kind) || EventRooms.IsTreasure(kind))];

    /// <summary>Findings and what became of each kind, in the order of the plays.</summary>
    public (int Findings, string Story) Play()
    {
        int findings = 0;
        var story = new System.Text.StringBuilder();
        foreach (var kind in s_Kinds)
        {
            if (options.Name is { } name && !kind.ToString().EndsWith(name, StringComparison.OrdinalIgnoreCase))
                continue;

            using var session = new Session(options.ForNewGame());
            var visits = new EventVisits(session, kind, options);
            visits.Play();
            session.Findings.Print();
            findings += session.Findings.Count;
            story.AppendLine($"{kind}: {visits}");
        }

        return (findings, story.ToString());
    }
}
