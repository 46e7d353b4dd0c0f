using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Dungeon;
using Veyldrift.Meta;
using Veyldrift.Run;

namespace Veyldrift.Playtest;

/// <summary>Leads whoever does it into each kind of room, into the same one on every visit.</summary>
internal sealed class RoomTour(Session session, Players players)
{
    /// <summary>Behind it the act ends.</summary>
    public const string LordsRoom = nameof(RoomType.Boss);

    // A fight into which somebody breaks who hunts the party.
    private const string HuntersRoom = "Hunter";

    // Captives wait in the first two acts.
    private const int UsualAct = 3;
    private const int FloorsBeforeLord = 2;
    private const int FirstFloor = 9;
    private const int MostFloors = 12;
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

    /// <summary>The lord's room comes last, since the act ends behind it.</summary>
    public static IEnumerable<string> Kinds => Enum.GetValues<RoomVariant>().Where(IsVisited).Select(static kind => kind.ToString())
        .Concat(Enum.GetNames<RoomType>().Where(static type => type is not ("Start" or "Exit" or "Event" or "Shrine" or "Elite" or LordsRoom)))
        .Append(HuntersRoom).Append(LordsRoom);

    public RoomController Room { get; private set; } = null!;

    public Errand Errand { get; private set; } = null!;

    /// <summary>What whoever does it had when the floor began.</summary>
    public Dictionary<string, double> FloorStart { get; private set; } = [];

    public double GearAtHome { get; set; }

    /// <summary>The host, too, has something to lose.</summary>
    public bool IsHostRich { get; init; }

    /// <summary>Whose lord is visited.</summary>
    public int LordsAct { get; set; } = 1;

    private static FloorInstance? Floor => (GameServices.Get<IDungeonService>() as DungeonService).OrNone()?.Floor;

    /// <summary>Not every floor has every kind of room.</summary>
    public bool Enter(string kind)
    {
        int first = m_FloorOf.GetValueOrDefault(kind, FirstFloor);
        for (int floor = first; floor < first + MostFloors; floor++)
        {
            m_FloorOf[kind] = floor;
            if (GoToFloor(kind, floor).OrNone() is not { } room)
                continue;

            TurnTo(room);
            return true;
        }

        return false;
    }

    /// <summary>That one is meant from now on.</summary>
    public void TurnTo(RoomController room)
    {
        Room = room;
        Errand = new Errand(session, players, room);
    }

    /// <summary>Two at one screen come together, but the host passes no trial. An online guest goes ahead alone.</summary>
    public void Arrive()
    {
        bool isTrial = EventRooms.IsPathTrial(Room.Plan.Variant);
        players.Idle.OrNone()?.Teleport(
            players.Doer == Doer.Guest ? Floor!.Rooms[0].Center : isTrial ? Room.Plan.Doorways[0].WorldCenter : Room.Center + s_Beside);
        players.Hero.Teleport(Room.Center);
        players.Wait(ArrivalSeconds);
        if (isTrial)
            Errand.WalkThrough();
    }

    public void GoIn()
    {
        Arrive();
        Errand.Settle(card: 0);
    }

    private static bool IsVisited(RoomVariant kind) =>
        EventRooms.IsEvent(kind) || EventRooms.IsPathTrial(kind) || EventRooms.IsTreasure(kind) || EventRooms.IsAmbience(kind)
        || kind is RoomVariant.ShrineBoon or RoomVariant.ShrineBlood or RoomVariant.ShrineMana or RoomVariant.EliteMiniBoss or RoomVariant.ElitePack;

    private RoomController? GoToFloor(string kind, int globalFloor)
    {
        var run = GameServices.Get<IRunService>()!.HostRun!;
        run.Act = kind switch
        {
            LordsRoom                         => LordsAct,
            nameof(RoomType.Treasure)         => 1,
            nameof(RoomVariant.EliteMiniBoss) => 2,
            nameof(RoomVariant.ElitePack)     => RunMath.LastOpenAct,
            _                                 => UsualAct,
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
        FloorStart = players.Account();
        if (kind == nameof(RoomType.Secret))
            BreakWall();
        return Floor?.Rooms.Find(room => kind == HuntersRoom
            ? room.Type == RoomType.Combat && room.Plan.Variant == RoomVariant.Default
            : (room.Plan.Variant.ToString() == kind || room.Type.ToString() == kind) && (room.Type != RoomType.Start || HasAltar(room)));
    }

    /// <summary>Few rooms in which the party arrives have something to use.</summary>
    private static bool HasAltar(RoomController room) => room.SceneObject.GetInChildren<WorldInteractable>().Exists();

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
            GameServices.Get<IRunService>()!.HostRun!.Gold = IsHostRich ? Gold : 0;
            GameServices.Get<IRunService>()!.HostRun!.Keys = IsHostRich || players.Doer == Doer.Friend ? Keys : 0;
            host.Health.SetShare(1f);
            host.Health.InvulnerableLocks = Math.Max(1, host.Health.InvulnerableLocks);
        }

        (players.Seat.Gold, players.Seat.Keys) = (Gold, Keys);
        players.Hero.Health.SetShare(Hurt);
        players.Hero.Health.InvulnerableLocks = Math.Max(1, players.Hero.Health.InvulnerableLocks);

        double gear = players.Account().GetValueOrDefault("gear");
        if (gear >= GearAtHome + Gifts)
            return;

        GearAtHome = gear;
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
