/*
 * Lets somebody steer the session by lines of text, from the console or through a named pipe. A
 * background thread only reads lines and puts them into a queue; Play takes them out, and it alone
 * carries out commands and steps the game. While a line is obeyed, m_Answer is the writer of
 * whoever sent it, and command results, warnings and the closing account all go there through Say.
 */
using System.Collections.Concurrent;
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Player;
using Veyldrift.UI;

namespace Veyldrift.Playtest;

/// <summary>Somebody plays by typed commands. The game stands still between them, unless it is live.</summary>
internal sealed class HandPlay : IDisposable
{
    private readonly Session m_Session;
    private readonly PlayOptions m_Options;
    private readonly Dictionary<string, HandCommand> m_Commands;
    private readonly HandInput m_Input;
    /// <summary>
    /// Done tells the sender that the answer is complete; the pipe's thread waits for it before it
    /// sends the answer off.
    /// </summary>
    private readonly BlockingCollection<(string Text, TextWriter Answer, Action Done)> m_Orders = [];
    private TextWriter m_Answer = Console.Out;
    private bool m_IsOver;

    public HandPlay(Session session, PlayOptions options)
    {
        m_Session = session;
        m_Options = options;
        // A game that stands about while somebody thinks does not hang.
        session.Patience = double.PositiveInfinity;
        var tester = new Tester(session, options);
        m_Input = new HandInput(session, tester);
        // A restart drops the old listeners, so Hear has to be hooked up again. The session's
        // first start was over before this constructor ran, which is why the same is done once
        // directly below.
        session.Started += () =>
        {
            Log.Written += Hear;
            m_Input.ForgetPads();
        };
        Log.Written += Hear;

        List<HandCommand> all =
        [
            .. m_Input.Commands, .. new HandSights(Say).Commands, .. new HandReader(session, options, Say).Commands,
            .. new HandShortcuts(session, options, tester, Say).Commands,
            new("picture NAME", "saves what is on the screen in the folder of --pictures", TakePicture),
            new("help", "this list", _ => Say(string.Join('\n', m_Commands!.Values.Select(static command => $"{command.Usage,-34} {command.What}")))),
            new("exit", "ends the game", _ => m_IsOver = true),
        ];
        // Throws if two commands begin with the same word. The deed of "help" reads this field
        // only when it is called, by which time it is set.
        m_Commands = all.ToDictionary(static command => command.Name);
    }

    public string Play()
    {
        if (m_Options.Name is { } name)
            HandLine.Listen(name, m_Orders);
        else
            new Thread(ReadConsole) { IsBackground = true }.Start();

        while (!m_IsOver)
        {
            // Live, an empty queue returns at once and a frame passes instead. Otherwise this
            // blocks until a line comes, so time moves only through commands.
            if (!m_Orders.TryTake(out var order, m_Options.IsLive ? 0 : Timeout.Infinite))
            {
                m_Session.Step();
                continue;
            }

            m_Answer = order.Answer;
            Obey(order.Text);
            // Must come before Done, after which the pipe's thread disposes of the writer. What
            // the log says between two lines then goes nowhere instead of into a closed writer.
            m_Answer = TextWriter.Null;
            order.Done();
        }

        return m_Session.Place;
    }

    public void Dispose() => m_Orders.Dispose();

    private void ReadConsole()
    {
        while (Console.ReadLine() is { } line)
            m_Orders.Add((line, Console.Out, static () => { }));
        // The end of the input counts as "exit", queued behind the lines already read, so a script
        // that is piped in is carried out to its end.
        m_Orders.Add(("exit", Console.Out, static () => { }));
    }

    private void Obey(string text)
    {
        // "wait 1; press Play" is two orders. The semicolon also splits the text of "type", so
        // what follows it is taken for a command. After "exit" the rest of the line is still
        // obeyed, since Play looks at m_IsOver only between lines.
        foreach (string order in text.Split([';', '\n'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            if (order.StartsWith('#'))
                continue;

            string[] words = order.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            try
            {
                if (!m_Commands.TryGetValue(words[0], out var command))
                    throw new FormatException("There is no such command; 'help' lists them.");
                // A missing word throws here just as a wrong one does. The failure becomes part of
                // the answer, and the next order of the line is still tried.
                command.Do(words[1..]);
            }
            catch (Exception failure)
            {
                Say($"! {order}: {failure.Message}");
            }
        }

        Say(Account());
        m_Answer.Flush();
    }

    private void Say(string text) => m_Answer.WriteLine(text);

    private void Hear(LogEntry entry)
    {
        if (entry.Level is not LogLevel.Log)
            Say($"! {entry.Level}: {entry.Message.Split('\n')[0]}");
    }

    private void TakePicture(string[] words)
    {
        if (m_Options.PictureFolder is not { } folder)
            throw new FormatException("Pictures need --pictures FOLDER and a screen.");
        if (words.Length == 0)
            throw new FormatException("A picture needs a name.");
        // Uses the name as typed, without the running number that Session.TakePicture puts before
        // it.
        Graphics.SavePicture(Path.Combine(folder, string.Join(' ', words) + ".png"));
    }

    /// <summary>Where everybody stands, after each line.</summary>
    private string Account()
    {
        string focus = CorePadNav.Focused.Exists() ? $", focus {Screens.PathOf(CorePadNav.Focused)}" : "";
        string top = InputFocus.Top.OrNone() is { } view ? $", {view.GetType().Name} asks {InputFocus.Asks}{focus}" : "";
        string heroes = string.Concat(new[] { ("host", Party.Own.Hero), ("friend", Party.Friend.Hero) }.Select(static pair => Account(pair.Item1, pair.Item2)));
        return $"{m_Session.Place}{top}{heroes}";
    }

    private static string Account(string who, IPlayer? player)
    {
        if (player.OrNone() is not PlayerController hero)
            return "";

        // What follows is read during this hero's turn, which ends when the text is built.
        using var turn = Party.Act(hero);
        string soon = hero.IsUseReady ? "" : " in a moment";
        string use = hero.CurrentInteractable.Exists() ? $", may use \"{hero.CurrentInteractable.Prompt}\"{soon}" : "";
        string purse = hero.Run is { } run ? $", {run.Gold} gold, {run.Keys} keys" : "";
        // Being down hides being held, so a hero who is both is called down.
        string state = hero.IsDown ? ", down" : hero.ControlsLocked ? ", held" : "";
        return $"\n  {who}: {hero.ClassId} at {hero.Position}, health {hero.Health.Current:0}/{hero.Health.Max:0}{state}{purse}{use}";
    }
}
