/*
 * Chooses the hazards an arena runs. KitFor looks them up by the boss's id and draws nothing,
 * while RoomKit rolls them from the biome, the act and the room's size. Either way the result is
 * one or two new events, which know no arena until Bind is called on them.
 */
namespace Veyldrift.Dungeon;

// Which hazards belong to a boss, and which to an ordinary room.
public sealed partial class ArenaHazards
{
    private const float RiftChance = 0.15f;
    private const int FewestCells = 60;

    private static readonly Vector2Int s_SmallestRoom = new(15, 13);
    private static readonly Vector2Int s_SmallestRoomForEdges = new(17, 15);

    // The act:                                             1      2      3     4      5      6     7      8
    private static readonly IReadOnlyList<float> s_RoomChance = [0.15f, 0.22f, 0.3f, 0.38f, 0.45f, 0.5f, 0.55f, 0.6f];

    /// <summary>
    /// Each call makes new events, because an event holds its own Busy state and arena; an id not
    /// listed gets falling rocks.
    /// </summary>
    private static ArenaEvent[] KitFor(string bossId) => bossId switch
    {
        "rotfather"         => [new PoolsEvent()],
        "blightroot"        => [new RingEvent(RingTheme.Thorns), new PoolsEvent()],
        "pale_widow"        => [new ShardFall()],
        "vharzul"           => [new FireSweepEvent()],
        "caedric"           => [new RingEvent(RingTheme.Holy)],
        "nhalgor"           => [new EdgeCrumbleEvent(), new RingEvent(RingTheme.Void)],
        "drowned_maw"       => [new EdgeCrumbleEvent(), new PoolsEvent()],
        "auriel"            => [new RingEvent(RingTheme.Holy), new SmiteFall()],
        "pyre_colossus"     => [new EdgeCrumbleEvent(), new FireSweepEvent()],
        "rose_queen"        => [new RingEvent(RingTheme.Thorns), new PoolsEvent()],
        "zahrak"            => [new EdgeCrumbleEvent(), new RockFall()],
        "velkas"            => [new LightningFall(), new RingEvent(RingTheme.Storm)],
        "abyssal_matriarch" => [new EdgeCrumbleEvent(), new ShardFall()],
        "malgrave"          => [new EdgeCrumbleEvent(), new RockFall()],
        _                   => [new RockFall()],
    };

    /// <summary>The order of the rolls is fixed, so that a floor's seed always gives the same traps.</summary>
    private ArenaEvent[] RoomKit()
    {
        // The main hazard is rolled even if the edges replace it below. Stormspire and frost use
        // no roll here, the other biomes one.
        ArenaEvent main = Floor.BiomeId switch
        {
            "cathedral" or "citadel"        => Rng.Chance(0.5f) ? new SmiteFall() : new RockFall(),
            "stormspire"                    => new LightningFall(),
            "frost"                         => new ShardFall(),
            "reach" or "hollow" or "cinder" => FireOrRocks(0.6f),
            _                               => FireOrRocks(0.25f),
        };
        // The roll comes last, so small rooms and act 1 do not use one up. The chance for
        // crumbling edges is 0.45 in act 2 and 0.75 in act 8.
        if (!IsLarge(Plan, s_SmallestRoomForEdges) || Act <= 1 || !Rng.Chance(0.35f + 0.05f * Act))
            return [main];

        // From act 5 both hazards come without a roll; in acts 2 to 4 half of these rooms get the
        // edges alone.
        return Act > 4 || Rng.Chance(0.5f) ? [main, new EdgeCrumbleEvent()] : [new EdgeCrumbleEvent()];
    }

    private ArenaEvent FireOrRocks(float fireChance) => Rng.Chance(fireChance) ? new FireSweepEvent() : new RockFall();

    /// <summary>
    /// Both sides must reach the limit, which itself counts: 17 by 15 passes for edges, 20 by 14
    /// does not.
    /// </summary>
    private static bool IsLarge(RoomPlan plan, Vector2Int smallest) => plan.Rect.Width >= smallest.X && plan.Rect.Height >= smallest.Y;
}
