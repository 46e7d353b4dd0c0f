/*
 * Runs the play that the command line names and turns its findings into the exit code: 0 for none,
 * 1 for some, and 2 for arguments that cannot be parsed. Plays that are handed only the options
 * return early. Whatever comes after them works on one Session, whose findings Conclude prints
 * behind the summary of the play.
 */
using Veyldrift.Playtest;
using Veyldrift.Save;

if (args is [] or ["--help"])
{
    Console.WriteLine(PlayOptions.Usage);
    return 0;
}

// Taken before the options are parsed, since the words belong to a game that already runs: "say
// kai wait 2" sends "wait 2" to the game called kai.
if (args is ["say", var name, .. var words])
    return HandLine.Say(name, string.Join(' ', words));

PlayOptions options;
try
{
    options = PlayOptions.Parse(args);
}
catch (FormatException failure)
{
    Console.Error.WriteLine($"{failure.Message}\n{PlayOptions.Usage}");
    return 2;
}

if (options.Command == "screens")
{
    var screens = new ScreensPlay(options);
    return Conclude(screens.Play(), screens.Findings);
}

if (options is { Command: "coop", IsLocal: false, Role: null })
    return CoopPlay.PlayBoth(options, args);

if (options.Command == "events")
{
    var (count, story) = new EventsPlay(options).Play();
    Console.WriteLine($"{story}{count} findings");
    return count == 0 ? 0 : 1;
}

if (options is { Command: "parity", Seat: not ParityGuest.Seat })
{
    var (count, story) = new ParityPlay(options).Play();
    Console.WriteLine($"{story}{count} findings");
    return count == 0 ? 0 : 1;
}

if (options.Command == "twice")
{
    var (count, story) = new TwicePlay(options).Play();
    Console.WriteLine($"{story}{count} findings");
    return count == 0 ? 0 : 1;
}

// Disposed only after the return value is worked out, so Conclude still reads the findings of a
// running game.
using var session = new Session(options);
if (options.Command == "parity")
{
    new ParityGuest(session, options).Play();
    return 0;
}

if (options.Command == "hand")
{
    using var hand = new HandPlay(session, options);
    return Conclude(hand.Play(), session.Findings);
}

// The local arm has to stand before the plain "coop" one, which would otherwise take both.
string summary = options.Command switch
{
    "career" => new CareerPlay(session, options).Play(),
    "naive"  => new NaivePlay(session, options).Play(),
    "monkey" => new MonkeyPlay(session, options).Play(),
    "coop" when options.IsLocal => new LocalCoopPlay(session, options).Play(),
    "coop"   => CoopPlay.Play(session, options),
    "kills"  => CountKills(session),
    _        => new RunPlay(session, options).Play(),
};

if (session.Seen is { } seen)
    Console.WriteLine(seen.Missing());
return Conclude(summary, session.Findings);

static string CountKills(Session session)
{
    long kills = Profile.Data.Counters.Where(static counter => counter.Key.StartsWith("kill.")).Sum(static counter => counter.Value);
    if (kills == 0)
        session.Findings.Add("Nobody has fallen");
    return $"{kills} kills";
}

static int Conclude(string summary, Findings findings)
{
    findings.Print();
    Console.WriteLine($"{summary}: {findings.Count} findings");
    // Count is of different findings, so one fault met five times counts as one.
    return findings.Count == 0 ? 0 : 1;
}
