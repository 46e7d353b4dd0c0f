/*
 * Presses everything usable once, then again with a second press after each gap, and reports what
 * the second press cost beyond the single one. Play goes through seats and places, UseAll through
 * the things there, and for every trial Try restores the profile's marks and enters the place
 * anew. Stand then puts the heroes before the thing, and Press plays the trial while Losses counts
 * frame by frame. Compare sets the double trial against the single one, which must therefore come
 * first.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Veyldrift.Combat;
using Veyldrift.Contracts;
using Veyldrift.Save;

namespace Veyldrift.Playtest;

/// <summary>
/// Everything that heroes can use, pressed twice. Whoever presses again within a second still means the first thing, or what stood there before
/// the other player was faster. If something else stands there by then, the press must not pay, trade or lose anything, nor leave the place.
/// </summary>
internal sealed partial class TwicePlay(PlayOptions options)
{
    private const string Nothing = "nothing";
    /// <summary>
    /// Counted from the first press, whatever the gap, so that single and double trials are watched
    /// equally long.
    /// </summary>
    private const double WatchSeconds = 3;
    private const double LookSeconds = 0.3;
    /// <summary>
    /// Time between the use that opens a question and the first answer to it.
    /// </summary>
    private const double ReadSeconds = 2.5;
    private const float Reach = 1.3f;
    private const float BodyRadius = 0.32f;

    /// <summary>
    /// Two distances by eight directions make 16 spots around a thing, before blocked ones are
    /// dropped.
    /// </summary>
    private static readonly float[] s_Steps = [0.7f, 1.1f];
    private static readonly float[] s_Ways = [-90f, 0f, 180f, 90f, -45f, -135f, 45f, 135f];

    /// <summary>
    /// Answers decides whether questions are pressed twice as well. Where the host begins, the
    /// first press is the host's and the second comes from the other player.
    /// </summary>
    private static readonly Seat[] s_Seats =
    [
        new("keys",   Doer.Alone),
        new("pad",    Doer.Alone,  UsesPad: true, Answers: true),
        new("friend", Doer.Friend, Answers: true),
        new("pair",   Doer.Friend, HostBegins: true),
        new("online", Doer.Guest,  HostBegins: true),
    ];

    /// <summary>
    /// The key has no gap in it, so the same trouble after 0.2 and 0.5 s is one finding with two
    /// times.
    /// </summary>
    private readonly Dictionary<string, List<double>> m_Findings = [];
    /// <summary>
    /// A set, because the same thing can be missed again at each gap.
    /// </summary>
    private readonly SortedSet<string> m_Missed = [];
    private int m_Things;

    /// <summary>Findings, and one line for each.</summary>
    public (int Findings, string Story) Play()
    {
        // Without a choice all seats play; otherwise the option is a list of names parted by
        // commas. Each seat gets its own session and players, which are disposed before the next
        // begins.
        foreach (var seat in s_Seats.Where(seat => options.Seat is null || options.Seat.Split(',').Contains(seat.Name)))
        {
            var own = options with { UsesPad = seat.UsesPad };
            using var session = new Session(own);
            using var players = new Players(session, own, seat.Doer);
            var places = new TwicePlaces(session, players, own, () => First(players, seat));
            foreach (var place in places.All.Where(place => ParityPlay.IsWanted(options, place.Name)))
                UseAll(session, players, seat, place);
        }

        string findings = string.Concat(m_Findings.Select(static finding => $"{finding.Key} (after {string.Join(", ", finding.Value)} s)\n"));
        string missed = string.Concat(m_Missed.Select(static what => $"Nobody could stand before {what}\n"));
        // Having tried nothing counts as one finding, so that an empty play does not pass for a
        // good one.
        return (m_Things == 0 ? 1 : m_Findings.Count, $"{findings}{missed}{m_Things} things\n");
    }

    /// <summary>
    /// The player before whom a thing must be offered. Seats where the host begins need a second
    /// hero, the idle one.
    /// </summary>
    private static IPlayer First(Players players, Seat seat) => seat.HostBegins ? players.Idle! : players.Hero;

    private void UseAll(Session session, Players players, Seat seat, TwicePlace place)
    {
        // Names are kept instead of the things, since every trial enters the place again. Three
        // things of one name are then tried as numbers 0, 1 and 2.
        string[] names = place.Enter() ? [.. place.Things().Select(static thing => thing.SceneObject.Name)] : [];

        // What comes once for each profile, or after some bad luck, comes each time.
        string[] flags = [.. Profile.Data.Flags];
        // A copy, like the flags above, and copied once more for each trial, so that no trial
        // writes into it.
        var counters = Profile.Data.Counters.ToDictionary();
        foreach (var (name, count) in names.CountBy(static name => name))
        {
            for (int number = 0; number < count; number++)
            {
                if (Try(name, number, Deed.Interact, gap: null) is not { } once)
                    continue;

                m_Things++;
                PressTwice(name, number, Deed.Interact, once);
                // The answer gets a single trial of its own to compare with, and just if the use
                // ended in a question.
                if (once.IsAsked && seat.Answers && Try(name, number, Deed.Confirm, gap: null) is { } answer)
                    PressTwice(name, number, Deed.Confirm, answer);
            }
        }

        // Null if the thing is not there this time or nobody gets it offered; either is noted as
        // missed. Marks and counters are put back before the place is entered, so that entering
        // already works with them.
        Trial? Try(string name, int number, Deed deed, double? gap)
        {
            // In the same run, the last answer may have raised the price of the next.
            if (deed == Deed.Confirm)
                players.GoHome();
            Profile.Data.Flags = [.. flags];
            Profile.Data.Counters = counters.ToDictionary();
            var thing = place.Enter() ? place.Things().Where(thing => thing.SceneObject.Name == name).ElementAtOrDefault(number) : null;
            if (thing.Exists() && Stand(players, seat, thing))
                return Press(session, players, seat, thing, deed, gap);

            m_Missed.Add($"{name} ({place.Name}, {seat.Name})");
            return null;
        }

        void PressTwice(string name, int number, Deed deed, Trial once)
        {
            foreach (double gap in place.Gaps)
            {
                if (Try(name, number, deed, gap) is { } twice)
                    Compare(deed == Deed.Confirm ? $"the answer to {name}" : name, gap, once, twice);
            }
        }

        void Compare(string name, double gap, Trial once, Trial twice)
        {
            // Another potion may lie there this time. Then the first press alone has cost more than before.
            if (!twice.Losses.BeginLike(once.Losses))
                return;

            // Still usable or asking after one press, but no longer after two: something was used
            // up even if no loss was counted.
            bool isSpoilt = once.IsOpen && !twice.IsOpen;
            string lost = twice.Losses.Beyond(once.Losses) is { Length: > 0 } losses ? losses : isSpoilt ? "what was offered" : Nothing;
            string line = $"{place.Name}, {seat.Name}: {name} \"{twice.Before.Title}\", then \"{twice.Then.Title}\" costs {lost}";
            session.Tell($"{line}, {gap} s");
            // The second press is excused if it met the very same offer as the first, with words
            // to read. An empty offer on both sides does not excuse it. The line is told to the
            // session in any case.
            if (lost == Nothing || (twice.Then == twice.Before && twice.Then.Words != ""))
                return;

            if (!m_Findings.TryGetValue(line, out var gaps))
                m_Findings[line] = gaps = [];
            gaps.Add(gap);
        }
    }

    /// <summary>Where it is offered, and most other things are in reach, too.</summary>
    private static bool Stand(Players players, Seat seat, IInteractable thing)
    {
        Vector2 place = thing.Transform.Position;
        var inReach = new List<Collider>();
        // Spots with the most in reach come first, as a second press is likeliest to hit something
        // else there. The thing's own place is the last resort and is not checked for room.
        var spots = s_Steps.SelectMany(step => s_Ways.Select(way => place + step * Vector2.FromAngle(way)))
            .Where(static spot => Abilities.PlayerMotion.IsFreeSpot(spot, BodyRadius))
            .OrderByDescending(spot => Physics.FindInCircle(spot + HeroBody.Middle, Reach, Layers.Mask(Layers.Interactable), inReach))
            .Append(place).ToList();
        // Stops at the first spot that works and leaves the heroes there, which is where Press
        // needs them. The short wait lets the game choose anew what is offered.
        return spots.Exists(spot =>
        {
            players.Hero.Teleport(spot);
            players.Idle.OrNone()?.Teleport(spot);
            players.Wait(LookSeconds);
            return First(players, seat).CurrentInteractable == thing;
        });
    }

    /// <param name="deed">What is pressed twice: the use, or the answer to what it asks.</param>
    /// <param name="gap">Seconds up to the second press; none for a single one.</param>
    private Trial Press(Session session, Players players, Seat seat, IInteractable thing, Deed deed, double? gap)
    {
        // The question is opened and read before the count of losses begins, so its own cost is
        // not put down to the answer.
        if (deed == Deed.Confirm)
        {
            players.Press(Deed.Interact);
            players.Wait(ReadSeconds);
        }

        // Comes after the waiting above and with the same seed each time, to keep single and
        // double trials comparable.
        players.RepeatChance(options.Seed);
        // Takes stock on creation, so it must exist before the first press.
        var losses = new Losses();
        var before = Offer.To(players.Hero);
        if (seat.HostBegins)
            players.PressAsHost(deed);
        else
            players.Press(deed);
        Watch(gap ?? 0);

        // Read right before the second press, with no frame in between: this is what that press
        // will meet.
        var then = Offer.To(players.Hero);
        losses.EndFirst();
        if (gap is not null)
            players.Press(deed);
        // The rest of the three seconds: after a gap of 0.5 it is 2.5, and for a single press the
        // whole.
        Watch(WatchSeconds - (gap ?? 0));
        bool isAsked = !InputFocus.IsInWorld;
        return new Trial(before, then, losses, isAsked, IsOpen: isAsked || (thing.Exists() && thing.CanInteract));

        void Watch(double seconds)
        {
            // Ending half a frame early keeps rounding from adding a frame. With frames of 1/60 s,
            // 0.2 s takes 12 steps, and 0 s takes none.
            for (double end = session.Seconds + seconds - session.FrameSeconds / 2; session.Seconds < end;)
            {
                session.Step();
                losses.Look();
            }
        }
    }

    private sealed record Seat(string Name, Doer Doer, bool UsesPad = false, bool HostBegins = false, bool Answers = false);

    /// <summary>
    /// Before and Then are what was offered at the two presses; IsAsked and IsOpen describe the end
    /// of the watching.
    /// </summary>
    private sealed record Trial(Offer Before, Offer Then, Losses Losses, bool IsAsked, bool IsOpen);

    /// <summary>What a player reads that a press would do now.</summary>
    private sealed partial record Offer(IInteractable? Thing, string Words)
    {
        private const int LongestTitle = 40;

        /// <summary>
        /// First line without tags, cut at 40 characters: "&lt;b&gt;Open&lt;/b&gt; chest" becomes
        /// "Open chest".
        /// </summary>
        public string Title => string.Concat(Tag().Replace(Words.Split('\n')[0], "").Take(LongestTitle));

        /// <summary>
        /// An open screen hides the world, so its panels are read and there is no thing. With
        /// neither a screen nor a thing the words are empty, which Compare relies on.
        /// </summary>
        public static Offer To(IPlayer hero)
        {
            using var turn = Party.Act(hero);
            if (!InputFocus.IsInWorld)
                return new Offer(null, string.Join(' ', Panels.Read().Keys));
            return hero.CurrentInteractable.OrNone() is { } thing ? new Offer(thing, thing.Prompt) : new Offer(null, "");
        }

        [GeneratedRegex("<.*?>")]
        private static partial Regex Tag();
    }
}
