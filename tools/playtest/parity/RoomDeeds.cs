using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Meta;
using Veyldrift.Run;

namespace Veyldrift.Playtest;

/// <summary>
/// Each kind of room, visited anew for each thing in it and each answer. With breaks, the friend then drops out and comes back, and the host
/// closes the game and continues: both must have again what the floor began with, and take no more and no less of it home.
/// </summary>
internal sealed class RoomDeeds(Session session, Players players, PlayOptions options)
{
    // Behind it the act ends, so that it comes last and is visited once.
    private const string LordsRoom = nameof(RoomType.Boss);

    // A fight into which somebody breaks who hunts the party.
    private const string HuntersRoom = "Hunter";

    // Captives wait in the first two acts.
    private const int UsualAct = 3;
    private const int FloorsBeforeLord = 2;
    private const int FirstFloor = 9;
    private const int MostFloors = 12;
    private const int MostThings = 6;
    private const int MostCards = 5;
    private const int Gold = 2000;
    private const int Keys = 5;
    private const float Hurt = 0.6f;
    private const int Gifts = 8;
    private const int ItemLevel = 5;
    private const double GiftSeconds = 2.5;
    private const double ArrivalSeconds = 2;
    private const double LongestBlowsSeconds = 10;
    private const float BeforeWall = 1.2f;

    private static readonly Vector2 s_Beside = new(0.8f, 0f);

    private readonly Dictionary<string, int> m_FloorOf = [];
    private RoomController m_Room = null!;
    private Errand m_Errand = null!;
    private Dictionary<string, double> m_FloorStart = [];
    private Dictionary<string, double> m_AtHome = [];
    private double m_GearAtHome;

    private static IEnumerable<string> Kinds => Enum.GetValues<RoomVariant>().Where(IsVisited).Select(static kind => kind.ToString())
        .Concat(Enum.GetNames<RoomType>().Where(static type => type is not ("Start" or "Exit" or "Event" or "Shrine" or "Elite" or LordsRoom)))
        .Append(HuntersRoom).Append(LordsRoom);

    private static FloorInstance? Floor => (GameServices.Get<IDungeonService>() as DungeonService).OrNone()?.Floor;

    public void Play(Action<string, Func<Outcome>> keep)
    {
        m_AtHome = players.ProfileAccount();
        foreach (string kind in Kinds.Where(kind => ParityPlay.IsWanted(options, kind)))
        {
            if (Enter(kind))
                Visit(kind, keep);
            else
                Console.WriteLine($"No floor has {kind}.");
        }
    }

    private static bool IsVisited(RoomVariant kind) =>
        EventRooms.IsEvent(kind) || EventRooms.IsPathTrial(kind) || EventRooms.IsTreasure(kind) || EventRooms.IsAmbience(kind)
        || kind is RoomVariant.ShrineBoon or RoomVariant.ShrineBlood or RoomVariant.ShrineMana or RoomVariant.EliteMiniBoss or RoomVariant.ElitePack;

    private void Visit(string kind, Action<string, Func<Outcome>> keep)
    {
        if (EventRooms.IsAmbience(m_Room.Plan.Variant))
        {
            keep($"{kind}, in the fight", () => Watch(Arrive));
            m_Errand.Settle(card: 0);
            return;
        }

        keep($"{kind}, goes in", () => Watch(GoIn));
        if (kind == LordsRoom)
        {
            foreach (var thing in m_Errand.Things().Where(static thing => thing.CanInteract))
                keep($"{kind}, {thing.SceneObject.Name}", () => Watch(() => Use(thing, card: 0)));
            return;
        }

        for (int number = 0, card = 0; number < MostThings && Enter(kind);)
        {
            GoIn();
            var things = m_Errand.Things();
            if (number >= things.Count)
                return;

            var thing = things[number];
            string deed = $"{kind}, {thing.SceneObject.Name} {number}, card {card}";
            players.TakeOffered();
            keep(deed, () => Watch(() => Use(thing, card)));
            int offered = Math.Min(players.TakeOffered(), MostCards);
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
            return new Outcome(Account.Changes(m_FloorStart, players.Account()), []);
        });
        keep($"{deed}, and home", () =>
        {
            players.GoHome();
            var (before, after) = (m_AtHome, players.ProfileAccount());
            m_AtHome = after;
            m_GearAtHome = after.GetValueOrDefault("gear");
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

    /// <summary>Two at one screen come together, but the host passes no trial. An online guest goes ahead alone.</summary>
    private void Arrive()
    {
        bool isTrial = EventRooms.IsPathTrial(m_Room.Plan.Variant);
        players.Idle.OrNone()?.Teleport(
            players.Doer == Doer.Guest ? Floor!.Rooms[0].Center : isTrial ? m_Room.Plan.Doorways[0].WorldCenter : m_Room.Center + s_Beside);
        players.Hero.Teleport(m_Room.Center);
        players.Wait(ArrivalSeconds);
        if (isTrial)
            m_Errand.WalkThrough();
    }

    private void GoIn()
    {
        Arrive();
        m_Errand.Settle(card: 0);
    }

    private void Use(IInteractable thing, int card)
    {
        players.Use(thing);
        m_Errand.Settle(card);
    }

    /// <summary>Not every floor has every kind of room.</summary>
    private bool Enter(string kind)
    {
        int first = m_FloorOf.GetValueOrDefault(kind, FirstFloor);
        for (int floor = first; floor < first + MostFloors; floor++)
        {
            m_FloorOf[kind] = floor;
            if (GoToFloor(kind, floor).OrNone() is not { } room)
                continue;

            m_Room = room;
            m_Errand = new Errand(session, players, room);
            return true;
        }

        return false;
    }

    private RoomController? GoToFloor(string kind, int globalFloor)
    {
        var run = GameServices.Get<IRunService>()!.HostRun!;
        run.Act = kind switch
        {
            LordsRoom or nameof(RoomType.Treasure) => 1,
            nameof(RoomVariant.EliteMiniBoss)      => 2,
            nameof(RoomVariant.ElitePack)          => RunMath.LastOpenAct,
            _                                      => UsualAct,
        };
        run.FloorInAct = kind switch
        {
            LordsRoom                     => RunMath.BossFloorIndex(null, run.Act) - 1,
            nameof(RoomVariant.ElitePack) => RunMath.BossFloorIndex(null, run.Act) - 2,
            _                             => globalFloor % FloorsBeforeLord,
        };
        run.GlobalFloor = globalFloor;
        run.BiomeId = RunBiomes.DefaultIdForAct(run.Act);
        EventRooms.DebugForce = Enum.TryParse<RoomVariant>(kind, out var variant) ? variant : RoomVariant.Default;
        DungeonService.DebugForceSecretMini = kind == HuntersRoom ? DungeonService.AnySecretMini : null;
        Equip();
        players.Do("floor");
        players.Wait(0.5);
        EventRooms.DebugForce = RoomVariant.Default;
        m_FloorStart = players.Account();
        if (kind == nameof(RoomType.Secret))
            BreakWall();
        return Floor?.Rooms.Find(room => kind == HuntersRoom
            ? room.Type == RoomType.Combat && room.Plan.Variant == RoomVariant.Default
            : room.Plan.Variant.ToString() == kind || room.Type.ToString() == kind);
    }

    /// <summary>With the weapon in hand, once the room before it is at peace.</summary>
    private void BreakWall()
    {
        if (Floor?.SecretWall.OrNone() is not { } wall || Floor.Room(wall.Door.RoomIndex).OrNone() is not { } room)
            return;

        players.Idle.OrNone()?.Teleport(room.Center);
        players.Hero.Teleport(room.Center);
        players.Wait(ArrivalSeconds);
        new Errand(session, players, room).Settle(card: 0);
        players.Hero.Teleport(wall.Door.WorldCenter - BeforeWall * (Vector2)wall.Door.Side.Step());
        players.Fire(wall.Door.WorldCenter);
        players.WaitUntil(() => wall.Broken, LongestBlowsSeconds);
        players.Rest();
        players.Wait(ArrivalSeconds);
    }

    /// <summary>
    /// Whoever does it can pay and needs healing, and the host who stands by neither, so that it shows whose purse and health are asked. Nobody
    /// dies. What is parted with on the next floor has been found on this one.
    /// </summary>
    private void Equip()
    {
        if (players.Idle.OrNone() is { } host)
        {
            GameServices.Get<IRunService>()!.HostRun!.Gold = 0;
            GameServices.Get<IRunService>()!.HostRun!.Keys = players.Doer == Doer.Friend ? Keys : 0;
            host.Health.SetShare(1f);
            host.Health.InvulnerableLocks = Math.Max(1, host.Health.InvulnerableLocks);
        }

        (players.Seat.Gold, players.Seat.Keys) = (Gold, Keys);
        players.Hero.Health.SetShare(Hurt);
        players.Hero.Health.InvulnerableLocks = Math.Max(1, players.Hero.Health.InvulnerableLocks);

        double gear = players.Account().GetValueOrDefault("gear");
        if (gear >= m_GearAtHome + Gifts)
            return;

        m_GearAtHome = gear;
        using (Party.Act(players.Hero))
        {
            for (int i = 0; i < Gifts; i++)
            {
                var item = LootRoller.RollGearOfRarity(players.Hero.ClassId, ItemLevel, (Rarity)(i % 4), new Rng(i));
                GameServices.Get<ILootService>()!.Drop(players.Hero.Position, new DropSpec(PickupKind.Gear, 1, Item: item));
            }
        }

        players.Wait(GiftSeconds);
    }
}
