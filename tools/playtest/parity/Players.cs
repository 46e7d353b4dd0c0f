using System.Globalization;
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Net;
using Veyldrift.Save;

namespace Veyldrift.Playtest;

/// <summary>Who plays in one seat's turn: the hero who does everything, and a host who stands by unless it is the host's own.</summary>
internal sealed partial class Players : IDisposable
{
    private const double ReachSeconds = 0.6;
    private const double ReadySeconds = 2;
    private const int MostSteps = 8;

    // Nothing turns into shards for want of room.
    private const int RoomyBag = 10_000;

    // What the run counts for both heroes, and what two players at one screen share.
    private static readonly string[] s_Partys =
    [
        "run.Kills", "run.EliteKills", "run.BossKills", "run.RoomsCleared", "run.XpGained", "run.Secret", "run.Prayers", "run.Sigils", "run.Rift",
        "run.Wyrm",
    ];

    private static readonly string[] s_Shared = ["run.Keys", "run.Shards", "run.EmberShards", "run.Gems"];

    private readonly Session m_Session;
    private readonly Dictionary<string, HandCommand> m_Shortcuts;
    private readonly Hands m_Hands;
    private readonly Answers m_Answers;
    private readonly KeyboardHands m_HostsHands = new();
    private readonly Answers m_HostsAnswers;
    private readonly Sights m_Sights;
    private readonly Panels m_Panels = new();
    private readonly PartnerGame? m_Guest;

    public Players(Session session, PlayOptions options, Doer doer)
    {
        m_Session = session;
        Doer = doer;
        session.Patience = double.PositiveInfinity;
        m_Shortcuts = Shortcuts(session, options with { UsesPad = false });
        m_Hands = doer == Doer.Friend || options.UsesPad ? new PadHands() : new KeyboardHands();
        m_Answers = new Answers(session, m_Hands);
        m_HostsAnswers = new Answers(session, m_HostsHands);
        m_Sights = new Sights(session, () => Hero);
        session.Stepped += m_Hands.EndTaps;
        session.Stepped += m_HostsHands.EndTaps;

        // Whoever does it is the same hero in all seats: a friend takes the first that the host leaves.
        Profile.Data.SelectedClass = ContentDB.Classes.All[doer == Doer.Alone ? 0 : ^1].Id;
        GoToTown(m_Shortcuts);
        if (doer == Doer.Guest)
        {
            m_Guest = new PartnerGame(options);
            session.Stepped += StepGuest;
        }

        Join();
        Begin(options.Seed);
    }

    public Doer Doer { get; }

    public IPlayer Hero => (Doer == Doer.Alone ? Party.Own.Hero : Party.Friend.Hero)!;

    /// <summary>The host who stands by; none for a player who is alone.</summary>
    public IPlayer? Idle => Doer == Doer.Alone ? null : Party.Own.Hero;

    /// <summary>What whoever does it has in the run.</summary>
    public RunState Seat => Doer == Doer.Alone ? GameServices.Get<IRunService>()!.HostRun! : Party.Friend.Run!;

    public static Dictionary<string, HandCommand> Shortcuts(Session session, PlayOptions options) =>
        new HandShortcuts(session, options, new Tester(session, options), Console.Error.WriteLine)
            .Commands.ToDictionary(static command => command.Name);

    /// <summary>Past all that a new player is told first. The captives are still to be freed.</summary>
    public static void GoToTown(Dictionary<string, HandCommand> shortcuts)
    {
        shortcuts["veteran"].Do([]);
        Profile.Data.Flags.RemoveAll(static flag => flag.StartsWith("npc.", StringComparison.Ordinal));
        Profile.Data.InventoryCapacity = RoomyBag;
        shortcuts["town"].Do([]);
    }

    /// <summary>One of the shortcuts for whoever plays by hand.</summary>
    public void Do(string line)
    {
        string[] words = line.Split(' ');
        m_Shortcuts[words[0]].Do(words[1..]);
    }

    public void Wait(double seconds)
    {
        for (double end = m_Session.Seconds + seconds - m_Session.FrameSeconds / 2; m_Session.Seconds < end;)
            m_Session.Step();
    }

    public void WaitUntil(Func<bool> isThere, double longestSeconds)
    {
        for (double end = m_Session.Seconds + longestSeconds; !isThere() && m_Session.Seconds < end;)
            m_Session.Step();
    }

    public void Press(Deed deed) => Act($"press {deed}", () => m_Hands.Do(deed));

    /// <summary>The host who stands by lends a hand.</summary>
    public void PressAsHost(Deed deed) => m_HostsHands.Do(deed);

    public void Fire(Vector2 goal) => Act(string.Create(CultureInfo.InvariantCulture, $"fire {goal.X} {goal.Y}"), () =>
    {
        m_Hands.Aim(Hero.Position, goal);
        m_Hands.Fire(true);
    });

    public void Rest() => Act("rest", m_Hands.LetGo);

    /// <summary>Whoever is asked answers, and both do where two vote. False while nobody is.</summary>
    public bool Answer(int card)
    {
        bool isHostAsked = IsHostAsked && m_HostsAnswers.Give(card);
        return m_Guest is null ? isHostAsked || m_Answers.Give(card) : bool.Parse(m_Guest.Tell($"answer {card}")[0]) || isHostAsked;
    }

    /// <summary>Stands beside a thing from which it can be reached, and presses.</summary>
    public void Use(IInteractable thing)
    {
        foreach (var place in HandShortcuts.PlacesBeside(thing))
        {
            Hero.Teleport(place);
            Wait(ReachSeconds);
            if (Hero is not Player.PlayerController hero || hero.CurrentInteractable != thing)
                continue;

            WaitUntil(() => hero.IsUseReady, ReadySeconds);
            Press(Deed.Interact);
            Wait(ReachSeconds);
            return;
        }

        // Something else lies before it on every side.
        using (Party.Act(Hero))
            thing.Interact(Hero);
    }

    /// <summary>What lies over the world for whoever does it.</summary>
    public Dictionary<string, double> ReadScreen() => m_Guest is null ? Panels.Read() : Playtest.Account.Read(m_Guest.Tell("read"));

    public bool ClickNext() => m_Guest is null ? m_Panels.ClickNext() : bool.Parse(m_Guest.Tell("click")[0]);

    /// <summary>Back to the world, step by step.</summary>
    public void LeaveScreens()
    {
        for (int i = 0; i < MostSteps && (IsHostAsked || IsAsked()); i++)
        {
            if (IsHostAsked)
                PressAsHost(Deed.Back);
            else
                Press(Deed.Back);
            Wait(ReachSeconds);
        }

        m_Panels.BeginAnew();
        m_Guest?.Tell("anew");
    }

    /// <summary>How many cards have been offered since the last time.</summary>
    public int TakeOffered() => m_Guest is null ? m_Answers.TakeOffered() : int.Parse(m_Guest.Tell("offered")[0]);

    /// <summary>All that whoever does it has now, in the run and on their own device.</summary>
    public Dictionary<string, double> Account()
    {
        var seat = Playtest.Account.Of(Doer == Doer.Alone ? GameServices.Get<IRunService>()?.HostRun : Party.Friend.Run);
        foreach (var (key, value) in Playtest.Account.Of(GameServices.Get<IRunService>()?.HostRun))
        {
            if (s_Partys.Any(key.StartsWith) || (Doer == Doer.Friend && s_Shared.Any(key.StartsWith)))
                seat[key] = value;
        }

        return Playtest.Account.Sum(Playtest.Account.Of(Hero), seat, ReadProfile());
    }

    /// <summary>What is left of it all outside of runs.</summary>
    public Dictionary<string, double> ProfileAccount() => Playtest.Account.Sum(ReadProfile());

    public Dictionary<string, double> HostAccount() => !Idle.Exists() ? [] : Playtest.Account.Sum(
        Playtest.Account.Of(Idle), Playtest.Account.Of(GameServices.Get<IRunService>()?.HostRun),
        Doer == Doer.Guest ? Playtest.Account.Of(Profile.Data) : []);

    /// <summary>What was to be seen and heard of the hero since the last time, for whoever plays it.</summary>
    public Dictionary<string, double> TakeSights() => m_Guest is null ? m_Sights.Take() : Playtest.Account.Read(m_Guest.Tell("sights"));

    /// <summary>What the log has called an error since the last time, also that of an online guest.</summary>
    public IEnumerable<string> TakeErrors() =>
        m_Session.Findings.TakeErrors().Concat(m_Guest?.Tell("errors").Where(static line => line.Length > 0) ?? []);

    /// <summary>Sparks and the like fall the same way again, on each device.</summary>
    public void RepeatChance(int seed)
    {
        SharedRandom.Seed(seed);
        m_Guest?.Tell($"chance {seed}");
    }

    /// <summary>What the display shows to whoever does it.</summary>
    public Dictionary<string, double> Display() => m_Guest is null ? Playtest.Sights.Display() : Playtest.Account.Read(m_Guest.Tell("display"));

    /// <summary>Whoever does it owns all that the town sells.</summary>
    public void Enrich(string classId) => Act($"enrich {classId}", () => Fortune.Give(classId));

    /// <summary>Everybody is in the town, for both players.</summary>
    public void FreeAll()
    {
        Fortune.FreeAll();
        m_Guest?.Tell("free");
    }

    public void Dispose()
    {
        m_Session.Stepped -= StepGuest;
        m_Guest?.Dispose();
    }

    /// <summary>The one who stands by. What lies on this screen is never an online guest's.</summary>
    private bool IsHostAsked => Idle.Exists() && !InputFocus.IsInWorld && (m_Guest is not null || InputFocus.Asks == Asked.Host);

    private bool IsAsked() => m_Guest is null ? !InputFocus.IsInWorld : bool.Parse(m_Guest.Tell("asked")[0]);

    private void Act(string order, Action act)
    {
        if (m_Guest is null)
            act();
        else
            m_Guest.Tell(order);
    }

    private Dictionary<string, double> ReadProfile() =>
        m_Guest is null ? Playtest.Account.Of(Profile.Data) : Playtest.Account.Read(m_Guest.Tell("profile"));

    private void StepGuest() => m_Guest!.Tell("step");
}
