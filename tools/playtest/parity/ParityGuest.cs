/*
 * Serves as the remote-controlled end of a two-process test: text orders come in on standard
 * input, and answers go out on standard output. Play sets up the session, goes to town, reports
 * that it is ready and then handles one order at a time. Orders without a result answer with an
 * empty line through Do, and Conclude closes every answer. The session advances on "step", so the
 * host's process sets the pace.
 */
using Veyldrift.Contracts;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.Playtest;

/// <summary>Runs in the online guest's process: it obeys the host's process line by line, and ends each answer.</summary>
internal sealed class ParityGuest(Session session, PlayOptions options)
{
    public const string Seat = "partner";
    /// <summary>
    /// An answer may have several lines, as "errors" does, so the reader needs a line of its own to
    /// know where it stops.
    /// </summary>
    public const string End = "\0";

    private readonly KeyboardHands m_Hands = new();

    public void Play()
    {
        var answers = new Answers(session, m_Hands);
        var panels = new Panels();
        var sights = new Sights(session, static () => Party.Own.Hero);
        session.Patience = double.PositiveInfinity;
        session.Stepped += m_Hands.EndTaps;
        Players.GoToTown(Players.Shortcuts(session, options));
        // Sent before any order is read, so the host can wait for it as the sign that the town is
        // reached.
        Conclude("");
        // A null line means the input has closed, which ends the loop.
        while (Console.ReadLine() is { } order)
        {
            // The number of words must fit as well: "press" without a deed falls through to the
            // exception.
            Conclude(order.Split(' ') switch
            {
                ["step"]               => Do(session.Step),
                ["press", var deed]    => Do(() => m_Hands.Do(Enum.Parse<Deed>(deed))),
                ["fire", var x, var y] => Do(() => Fire(new Vector2(HandCommand.Number(x), HandCommand.Number(y)))),
                ["rest"]               => Do(m_Hands.LetGo),
                ["answer", var card]   => answers.Give(int.Parse(card)).ToString(),
                ["asked"]              => (!InputFocus.IsInWorld).ToString(),
                ["read"]               => Account.Write(Panels.Read()),
                ["click"]              => panels.ClickNext().ToString(),
                ["anew"]               => Do(panels.BeginAnew),
                ["offered"]            => answers.TakeOffered().ToString(),
                ["profile"]            => Account.Write(Account.Of(Profile.Data)),
                ["sights"]             => Account.Write(sights.Take()),
                ["errors"]             => string.Join('\n', session.Findings.TakeErrors()),
                ["chance", var seed]   => Do(() => SharedRandom.Seed(int.Parse(seed))),
                ["display"]            => Account.Write(Sights.Display()),
                ["enrich", var hero]   => Do(() => Fortune.Give(hero)),
                ["free"]               => Do(Fortune.FreeAll),
                ["join", var port]     => CoopNetGuest.Join("127.0.0.1", int.Parse(port), null, null, out string error) ? "" : error,
                ["leave"]              => Do(CoopNetGuest.Leave),
                _                      => throw new FormatException(order),
            });
        }
    }

    private static string Do(Action act)
    {
        act();
        return "";
    }

    private static void Conclude(string answer)
    {
        Console.WriteLine(answer);
        Console.WriteLine(End);
        Console.Out.Flush();
    }

    private void Fire(Vector2 goal)
    {
        // Without a hero there is nothing to aim from, but the trigger is still pulled.
        if (Party.Own.Hero.OrNone() is { } hero)
            m_Hands.Aim(hero.Position, goal);
        m_Hands.Fire(true);
    }
}
