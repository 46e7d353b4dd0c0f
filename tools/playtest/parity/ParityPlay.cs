namespace Veyldrift.Playtest;

/// <summary>
/// Every deed three times: by a player who is alone, by a friend at the same device, and by an online guest. What comes of it for whoever
/// does it must be the same. The deeds come from the game's own tables, so that new content is tried by itself.
/// </summary>
internal sealed class ParityPlay(PlayOptions options)
{
    private const string Undone = "it was not to be done";

    // What differs is tried again with other dice, and only what differs each time is told.
    private const int Tries = 3;

    private readonly SortedDictionary<string, Dictionary<Doer, Outcome>> m_Deeds = new(StringComparer.Ordinal);
    private readonly List<Difference> m_Failures = [];

    // What the log calls an error is never meant, and never chance.
    private readonly SortedSet<string> m_Errors = new(StringComparer.Ordinal);

    /// <summary>Some deeds can be asked for by parts of their names, with commas between them.</summary>
    /// <param name="deed">Or the beginning that it shares with others.</param>
    public static bool IsWanted(PlayOptions options, string deed) => options.Name?.Split(',').Any(part =>
        deed.Contains(part, StringComparison.OrdinalIgnoreCase) || part.StartsWith(deed, StringComparison.OrdinalIgnoreCase)) != false;

    /// <summary>Findings, and one line for each.</summary>
    public (int Findings, string Story) Play()
    {
        var doers = Enum.GetValues<Doer>()
            .Where(doer => options.Seat is null || doer.ToString().Equals(options.Seat, StringComparison.OrdinalIgnoreCase)).ToList();
        var differences = Try(options, doers);
        var meant = differences.FindAll(Meant.Explains);
        if (options.Tells)
            meant.ForEach(static difference => Console.WriteLine($"Meant: {difference}"));
        string story = $"{m_Deeds.Count} deeds, {meant.Count} differences that are meant";
        differences.RemoveAll(meant.Contains);
        for (int i = 1; i < Tries && differences.Count > 0; i++)
        {
            string deeds = string.Join(',', differences.Select(static difference => difference.Deed.Split(',')[0]).Distinct());
            var again = Try(options with { Name = deeds, Seed = options.Seed + i }, doers);
            story += $", {differences.RemoveAll(difference => !again.Exists(difference.IsSameAs))} by chance";
        }

        string[] findings = [.. m_Errors, .. differences.Select(static difference => difference.ToString())];
        return (findings.Length, string.Concat(findings.Select(static finding => $"{finding}\n")) + story + '\n');
    }

    private List<Difference> Try(PlayOptions wanted, List<Doer> doers)
    {
        m_Deeds.Clear();
        m_Failures.Clear();
        foreach (var doer in doers)
        {
            if (IsWanted(wanted, TownDeeds.Town))
                Play(wanted, doer, (players, _, keep) => new TownDeeds(players, wanted).Play(keep));
            Play(wanted, doer, (players, session, keep) =>
            {
                new BodyDeeds(players, wanted).Play(keep);
                new EveningDeeds(players, wanted).Play(keep);
                new HomeDeeds(players, wanted).Play(keep);
                new DisplayDeeds(players, wanted).Play(keep);
                new CrateDeeds(players, wanted).Play(keep);
                new RoomDeeds(session, players, wanted).Play(keep);
                new FoeDeeds(players, wanted).Play(keep);
                new LootDeeds(players, wanted).Play(keep);
            });
        }

        return [.. m_Failures, .. Differences(doers)];
    }

    private void Play(PlayOptions wanted, Doer doer, Action<Players, Session, Action<string, Func<Outcome>>> play)
    {
        using var session = new Session(wanted.ForNewGame());
        using var players = new Players(session, wanted, doer);
        play(players, session, Keep);

        void Keep(string deed, Func<Outcome> act)
        {
            try
            {
                var outcome = act();
                if (!m_Deeds.TryGetValue(deed, out var seats))
                    m_Deeds[deed] = seats = [];
                seats[doer] = outcome;
                if (options.Tells)
                    Console.WriteLine($"{deed}\t{doer}\t{outcome}");
            }
            catch (TimeoutException failure)
            {
                m_Failures.Add(new Difference(deed, doer, "", failure.Message));
            }

            foreach (string error in players.TakeErrors())
                m_Errors.Add($"{deed}: {doer}: {error}");
        }
    }

    private IEnumerable<Difference> Differences(List<Doer> doers)
    {
        foreach (var (deed, seats) in m_Deeds)
        {
            if (!seats.TryGetValue(Doer.Alone, out var alone))
                continue;

            foreach (var doer in doers.Where(static doer => doer != Doer.Alone))
            {
                if (!seats.TryGetValue(doer, out var outcome))
                {
                    yield return new Difference(deed, doer, Undone, Undone);
                    continue;
                }

                foreach (var (what, text) in outcome.DifferencesFrom(alone))
                    yield return new Difference(deed, doer, what, text);
            }
        }
    }
}
