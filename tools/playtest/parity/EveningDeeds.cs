using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Meta;

namespace Veyldrift.Playtest;

/// <summary>
/// Short runs from the town and back into it, won, lost and given up, with and without a break in the middle of a floor: what is left of them
/// in the end.
/// </summary>
internal sealed class EveningDeeds(Players players, PlayOptions options)
{
    private const double PickupSeconds = 3;
    private const int ItemLevel = 5;

    private readonly (string Name, Action Do)[] m_Breaks =
        [("", static () => { }), (", dropped out and came back", players.DropOutAndReturn), (", closed and continued", players.CloseAndContinue)];

    private readonly (string Name, Action Do)[] m_Ends =
    [
        ("won", static () => GameServices.Get<IRunService>()!.FinishRun(won: true)), ("lost", Fall),
        ("given up", static () => GameServices.Get<IRunService>()!.AbandonRun()),
    ];

    /// <summary>Afterwards another run is on, for the deeds that follow.</summary>
    public void Play(Action<string, Func<Outcome>> keep)
    {
        bool isAnyPlayed = false;
        foreach (var pause in m_Breaks)
        {
            foreach (var end in m_Ends)
            {
                string name = $"evening {end.Name}{pause.Name}";
                if (!ParityPlay.IsWanted(options, name))
                    continue;

                keep(name, () => Spend(pause.Do, end.Do));
                isAnyPlayed = true;
            }
        }

        if (!isAnyPlayed)
            return;

        players.GoHome();
        players.Begin(options.Seed);
    }

    private static void Fall()
    {
        foreach (var hero in new[] { Party.Friend.Hero.OrNone(), Party.Own.Hero.OrNone() })
        {
            if (hero.Exists())
                hero.Health.Kill(null);
        }
    }

    private Outcome Spend(Action pause, Action end)
    {
        players.GoHome();
        var before = players.ProfileAccount();
        players.Begin(options.Seed);
        Earn();
        players.Do("floor");
        Earn();
        pause();
        Earn();
        end();
        players.ReadOn();
        return new Outcome(Account.Changes(before, players.ProfileAccount()), []);
    }

    /// <summary>One of each that can lie on the floor, for whoever does it.</summary>
    private void Earn()
    {
        players.Wait(1);
        var gear = LootRoller.RollGearOfRarity(players.Hero.ClassId, ItemLevel, Rarity.Rare, new Rng(1));
        var relic = LootRoller.CreateItem(ContentDB.Items.All.First(static item => item.IsExclusive), Rarity.Legendary, ItemLevel, new Rng(1));
        using (Party.Act(players.Hero))
        {
            DropSpec[] drops =
            [
                new(PickupKind.Gold, 100), new(PickupKind.Shards, 10), new(PickupKind.Gems, 2), new(PickupKind.Key, 1),
                new(PickupKind.Gear, 1, Item: gear), new(PickupKind.Gear, 1, Item: relic),
            ];
            Array.ForEach(drops, drop => GameServices.Get<ILootService>()!.Drop(players.Hero.Position, drop));
        }

        players.Wait(PickupSeconds);
    }
}
