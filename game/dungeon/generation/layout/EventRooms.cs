/*
 * Chooses room variants for a floor from tables that hold an unlock point and a weight for each
 * entry. Pick and PickTrials put together the variants that must appear and those that may, and
 * Fill merges the two into one list without repeats. Treasure and ambience are decided room by
 * room instead. Draws come from the caller's Rng, so a change in their number or order changes
 * what a seed gives. DebugForce is shared static state and goes ahead of the regular choices.
 */
using Veyldrift.Contracts;
using Veyldrift.Save;
using static Veyldrift.Dungeon.RoomVariant;

namespace Veyldrift.Dungeon;

/// <summary>Which events, trials, treasures and ambiences a floor gets. Each is shown for certain on the floor where it unlocks.</summary>
public static class EventRooms
{
    public const string DragonSeenFlag = "seen.dragon_lair";
    private const float AmbienceChance = 0.18f;
    private const int MaxAmbiencesPerFloor = 2;

    /// <summary>The draws of seeds rely on this order. All other events follow in that of their kinds.</summary>
    private static readonly RoomVariant[] s_First =
    [
        EventCampfire, EventTraps, EventSacrifice, EventMercenary, EventGambling, EventSmith, EventOffering, EventCartographer,
        EventDilemma, EventGallery, EventCrowns,
    ];

    /// <summary>
    /// Static fields are initialised from top to bottom, so s_First must stay above this table.
    /// </summary>
    private static readonly Entry[] s_Events =
    [
        .. s_First.Select(EventRegistry.Of)
            .Concat(EventRegistry.All.Where(static it => !it.IsTrial && !s_First.Contains(it.Kind)))
            .Select(static it => new Entry(it.Kind, it.FromFloor, it.Weight)),
    ];

    // The crossing comes without a draw.
    private static readonly Entry[] s_Trials =
    [
        .. EventRegistry.All.Where(static it => it.IsTrial && it.Kind != EventParkour).Select(static it => new Entry(it.Kind, it.FromAct, it.Weight)),
    ];

    /// <summary>
    /// Must stay sorted by unlock floor, because CombatAmbience counts the unlocked entries and
    /// uses that count as the upper bound of an index.
    /// </summary>
    private static readonly Entry[] s_Ambiences = [new(AmbientDark, 2), new(AmbientPoison, 5), new(AmbientIce, 6), new(AmbientLava, 9)];

    /// <summary>Set by the development tools to force a variant into the picks of its group.</summary>
    public static RoomVariant DebugForce { get; set; }

    public static bool DragonSeen => Profile.IsLoaded && Profile.IsMarked(DragonSeenFlag);

    public static bool WyrmHunts => Party.Run is { GloomTier: > 0 };

    /// <summary>
    /// With no run in progress the patterns fail on null and the answer is false.
    /// </summary>
    public static bool WyrmHuntDue(int globalFloor) =>
        WyrmHunts && Party.Run is { WyrmHunted: false } && globalFloor is >= 8 and <= 23;

    public static bool IsEvent(RoomVariant variant) => Lists(s_Events, variant);

    public static bool IsTreasure(RoomVariant variant) => variant is TreasureCursed or TreasureAmbush;

    public static bool IsAmbience(RoomVariant variant) => Lists(s_Ambiences, variant);

    public static bool IsTrial(RoomVariant variant) => Lists(s_Trials, variant);

    /// <summary>
    /// The crossing is left out of s_Trials, so it has to be tested by itself.
    /// </summary>
    public static bool IsPathTrial(RoomVariant variant) => variant == EventParkour || IsTrial(variant);

    /// <summary>Rooms that are no fights, yet shut their doors.</summary>
    public static bool NeedsDoors(RoomType type, RoomVariant variant) =>
        type == RoomType.Event ? EventRegistry.Of(variant).ShutsDoors : (type, variant) is (RoomType.Treasure, TreasureAmbush);

    /// <summary>
    /// Grows up to act 7 and drops back to 3 from act 8 on.
    /// </summary>
    public static int CountFor(int act) => act switch { <= 1 => 2, 2 => 3, <= 4 => 4, <= 7 => 5, _ => 3 };

    public static int ParkourCountFor(int act) => act <= 3 ? 1 : 2;

    public static int TrialCountFor(int act, int globalFloor) => globalFloor < 1 && !IsTrial(DebugForce) ? 0 : act <= 4 ? 1 : 2;

    public static bool SmithFloor(int globalFloor, int floorInAct) => globalFloor > 4 && floorInAct == 2;

    /// <summary>Up to <paramref name="count"/> different events.</summary>
    public static List<RoomVariant> Pick(FloorGenParams floor, Rng rng, int count)
    {
        // The lair unlocks like other events but is not forced on a floor whose WyrmKnown is set.
        var certain = NewAt(s_Events, floor.GlobalFloor).Where(variant => variant != EventDragonLair || !floor.WyrmKnown);
        if (IsEvent(DebugForce))
            certain = certain.Prepend(DebugForce);
        // Order is priority here, as Fill cuts the list at count. The forced variant comes first
        // and the smith last, so with a count of 2 and two new events the smith gets no guaranteed
        // place.
        if (SmithFloor(floor.GlobalFloor, floor.FloorInAct))
            certain = certain.Append(EventSmith);

        // Once unlocked, the lair can be drawn only while a hunt is due, unlike the other events,
        // which stay open for good.
        var open = s_Events.Where(entry => entry.Unlock <= floor.GlobalFloor && (entry.Variant != EventDragonLair || floor.WyrmHuntDue));
        return Fill(certain, open, rng, count);
    }

    /// <summary>Up to <paramref name="count"/> different trials.</summary>
    public static List<RoomVariant> PickTrials(int act, int floorInAct, Rng rng, int count)
    {
        // Trials unlock by act, so without the test on floorInAct a new one would be certain on
        // every floor of its act.
        var certain = floorInAct < 2 ? NewAt(s_Trials, act) : [];
        if (IsTrial(DebugForce))
            certain = certain.Prepend(DebugForce);
        return Fill(certain, s_Trials.Where(entry => entry.Unlock <= act), rng, count);
    }

    /// <summary>
    /// Floors 1 and 4 are fixed and spend no draw. Elsewhere one roll decides: 0.1 gives a cursed
    /// treasure on floor 3, where the ambush arm is still closed, but an ambush on floor 6. So
    /// cursed has 40% on floors 2 and 3, and 20% from floor 5 on.
    /// </summary>
    public static RoomVariant TreasureVariant(int globalFloor, Rng rng) => globalFloor switch
    {
        _ when IsTreasure(DebugForce) => DebugForce,
        1 => TreasureCursed,
        4 => TreasureAmbush,
        _ => rng.Value() switch
        {
            < 0.2f when globalFloor >= 5 => TreasureAmbush,
            < 0.4f when globalFloor >= 2 => TreasureCursed,
            _ => Default,
        },
    };

    /// <summary>Asked for each fight room in turn; <paramref name="placed"/> counts the floor's ambiences from 0.</summary>
    public static RoomVariant CombatAmbience(int globalFloor, Rng rng, ref int placed)
    {
        // While no ambience is placed, a newly unlocked one is taken without a draw.
        // FirstOrDefault gives the enum's zero value when nothing is new, and the test below
        // relies on that being Default.
        var ambience = IsAmbience(DebugForce) ? DebugForce : placed == 0 ? NewAt(s_Ambiences, globalFloor).FirstOrDefault() : Default;
        int known = s_Ambiences.Count(entry => entry.Unlock <= globalFloor);
        // The chance is rolled last, so no draw is spent before the first unlock or once the floor
        // has two. On floor 5 known is 2, which leaves dark and poison to choose from.
        if (ambience == Default && known > 0 && placed < MaxAmbiencesPerFloor && rng.Chance(AmbienceChance))
            ambience = s_Ambiences[rng.Range(0, known)].Variant;
        if (ambience != Default)
            placed++;
        return ambience;
    }

    internal static void ResetStatics() => DebugForce = Default;

    private static bool Lists(Entry[] table, RoomVariant variant) => Array.Exists(table, entry => entry.Variant == variant);

    /// <summary>
    /// Compares for equality, not "at least", so an entry counts as new at exactly one floor or
    /// act.
    /// </summary>
    private static IEnumerable<RoomVariant> NewAt(Entry[] table, int unlock) =>
        table.Where(entry => entry.Unlock == unlock).Select(entry => entry.Variant);

    private static List<RoomVariant> Fill(IEnumerable<RoomVariant> certain, IEnumerable<Entry> open, Rng rng, int count)
    {
        // The certain picks cost no draws. Distinct matters because a forced variant can also be
        // new on this floor.
        var picks = certain.Distinct().Take(count).ToList();
        var candidates = open.Where(entry => !picks.Contains(entry.Variant)).ToList();
        // Draws without replacement. When the candidates run out first, the list is shorter than
        // count, and callers must cope with that.
        while (picks.Count < count && candidates.Count > 0)
        {
            var chosen = rng.PickWeighted(candidates, entry => entry.Weight);
            candidates.Remove(chosen);
            picks.Add(chosen.Variant);
        }

        return picks;
    }

    /// <param name="Unlock">The first floor that can have it, counted from 0 through all acts; for a trial the first act.</param>
    private readonly record struct Entry(RoomVariant Variant, int Unlock, float Weight = 1f);
}
