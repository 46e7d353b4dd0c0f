/*
 * Enters each wanted kind of room and hands every deed done there to the keep callback, as a name
 * and a function that does it and returns its Outcome. Play picks the kinds, Visit goes through
 * the things and cards, and Watch reads the accounts of doer and host before and after. The deeds
 * need keep to run them at once and in order, since the code after each call reads what it left
 * behind.
 */
using Veyldrift.Contracts;
using Veyldrift.Dungeon;

namespace Veyldrift.Playtest;

/// <summary>
/// Each kind of room, visited anew for each thing in it and each answer. With breaks, the friend then drops out and comes back, and the host
/// closes the game and continues: both must have again what the floor began with, and take no more and no less of it home.
/// </summary>
internal sealed class RoomDeeds(Session session, Players players, PlayOptions options)
{
    private const int MostThings = 6;
    private const int MostCards = 5;

    private readonly RoomTour m_Tour = new(session, players);
    private Dictionary<string, double> m_AtHome = [];

    public void Play(Action<string, Func<Outcome>> keep)
    {
        m_AtHome = players.ProfileAccount();
        foreach (string kind in RoomTour.Kinds.Where(kind => ParityPlay.IsWanted(options, kind)))
        {
            if (m_Tour.Enter(kind))
                Visit(kind, keep);
            else
                Console.WriteLine($"No floor has {kind}.");
        }
    }

    private void Visit(string kind, Action<string, Func<Outcome>> keep)
    {
        if (EventRooms.IsAmbience(m_Tour.Room.Plan.Variant))
        {
            keep($"{kind}, in the fight", () => Watch(m_Tour.Arrive));
            m_Tour.Errand.Settle(card: 0);
            return;
        }

        keep($"{kind}, goes in", () => Watch(m_Tour.GoIn));
        if (kind == RoomTour.LordsRoom)
        {
            // One visit serves all things here, with the first card only.
            foreach (var thing in m_Tour.Errand.Things().Where(static thing => thing.CanInteract))
                keep($"{kind}, {thing.SceneObject.Name}", () => Watch(() => Use(thing, card: 0)));
            return;
        }

        for (int number = 0, card = 0; number < MostThings && m_Tour.Enter(kind);)
        {
            m_Tour.GoIn();
            var things = m_Tour.Errand.Things();
            if (number >= things.Count)
                return;

            var thing = things[number];
            string deed = $"{kind}, {thing.SceneObject.Name} {number}, card {card}";
            // Empties the count, so that the next reading holds only the cards this deed brings
            // up.
            players.TakeOffered();
            keep(deed, () => Watch(() => Use(thing, card)));
            int offered = Math.Min(players.TakeOffered(), MostCards);
            // With 3 cards offered, a thing is visited for cards 0, 1 and 2, then the next thing
            // starts at card 0. With none or one it is visited once.
            if (options.Breaks)
                Pause(deed, keep);
            (number, card) = card + 1 < offered ? (number, card + 1) : (number + 1, 0);
        }
    }

    private void Pause(string deed, Action<string, Func<Outcome>> keep)
    {
        keep($"{deed}, dropped out and came back", () => Watch(players.DropOutAndReturn));
        keep($"{deed}, closed and continued", () =>
        {
            players.CloseAndContinue();
            // Compared with the floor's start, as Watch would count from after the deed.
            return new Outcome(Account.Changes(m_Tour.FloorStart, players.Account()), []);
        });
        keep($"{deed}, and home", () =>
        {
            players.GoHome();
            var (before, after) = (m_AtHome, players.ProfileAccount());
            // Each homecoming is measured from the one before, so that a gain is counted once.
            m_AtHome = after;
            // The tour hands out new gear by comparing with this number, so it must follow what
            // came home.
            m_Tour.GearAtHome = after.GetValueOrDefault("gear");
            players.Begin(options.Seed);
            return new Outcome(Account.Changes(before, after), []);
        });
    }

    private Outcome Watch(Action act)
    {
        var (doers, hosts) = (players.Account(), players.HostAccount());
        act();
        return new Outcome(Account.Changes(doers, players.Account()), Account.Changes(hosts, players.HostAccount()));
    }

    private void Use(IInteractable thing, int card)
    {
        players.Use(thing);
        m_Tour.Errand.Settle(card);
    }
}
