using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

/// <summary>Which kinds of special rooms the player has ever seen.</summary>
public static class EventDiscovery
{
    private const string SeenPrefix = "room_seen.";

    private static readonly Color s_ToastColor = new(0.55f, 1f, 0.9f);

    // The first column stands in stored profiles, and so must stay even where the kind is renamed.
    private static readonly Dictionary<RoomVariant, Discovery> s_Discoveries = new()
    {
        [RoomVariant.EventCampfire]     = new("EventCampfire",     "ui.dungeon.event.name.campfire"),
        [RoomVariant.EventSacrifice]    = new("EventSacrifice",    "ui.dungeon.event.name.sacrifice"),
        [RoomVariant.EventGambling]     = new("EventGambling",     "ui.dungeon.event.name.votive"),
        [RoomVariant.EventGallery]      = new("EventGallery",      "ui.dungeon.event.name.gallery"),
        [RoomVariant.EventTraps]        = new("EventTraps",        "ui.dungeon.event.name.traps"),
        [RoomVariant.EventMercenary]    = new("EventMercenary",    "ui.dungeon.event.name.mercenary"),
        [RoomVariant.EventSmith]        = new("EventSmith",        "ui.dungeon.event.name.smith"),
        [RoomVariant.EventDilemma]      = new("EventDilemma",      "ui.dungeon.event.name.dilemma"),
        [RoomVariant.EventCrowns]       = new("EventCrowns",       "ui.dungeon.event.name.crowns"),
        [RoomVariant.EventOffering]     = new("EventOffering",     "ui.dungeon.event.name.offering"),
        [RoomVariant.EventCartographer] = new("EventCartographer", "ui.dungeon.event.name.cartographer"),
        [RoomVariant.EventPuzzle]       = new("EventPuzzle",       "ui.dungeon.event.name.puzzle"),
        [RoomVariant.EventNest]         = new("EventNest",         "ui.dungeon.event.name.nest"),
        [RoomVariant.TreasureCursed]    = new("TreasureCursed",    "ui.dungeon.event.name.cursed_chest"),
        [RoomVariant.TreasureAmbush]    = new("TreasureAmbush",    "ui.dungeon.event.name.ambush"),
        [RoomVariant.EventParkour]      = new("EventParkour",      "ui.dungeon.event.name.parkour"),
        [RoomVariant.EventOrbRush]      = new("EventOrbRush",      "ui.dungeon.event.name.orbrush"),
        [RoomVariant.EventMimicChests]  = new("EventMimicChests",  "ui.dungeon.event.name.mimicchests"),
        [RoomVariant.EventCollapse]     = new("EventCollapse",     "ui.dungeon.event.name.collapse"),
        [RoomVariant.EventSawRails]     = new("EventSawRails",     "ui.dungeon.event.name.sawrails"),
        [RoomVariant.EventTide]         = new("EventTide",         "ui.dungeon.event.name.tide"),
        [RoomVariant.EventDragonLair]   = new("EventDragonLair",   "ui.dungeon.event.name.dragonlair"),
        [RoomVariant.EventGamble]       = new("EventGamble",       "ui.dungeon.event.name.gamble"),
        [RoomVariant.EventGoblin]       = new("EventGoblin",       "ui.dungeon.event.name.goblin"),
        [RoomVariant.EventSpores]       = new("EventSpores",       "ui.dungeon.event.name.spores"),
        [RoomVariant.EventMirror]       = new("EventMirror",       "ui.dungeon.event.name.mirror"),
        [RoomVariant.EventCorruption]   = new("EventCorruption",   "ui.dungeon.event.name.corruption"),
        [RoomVariant.EventCollector]    = new("EventCollector",    "ui.dungeon.event.name.collector"),
    };

    /// <summary>Call it whenever a hero enters the room. What lies in a hidden place is a secret.</summary>
    public static void Notify(RoomPlan room) => Notify(room.Variant, secret: room.Hidden || room.Type == RoomType.Secret);

    /// <summary>Call it whenever a hero enters such a room.</summary>
    /// <param name="secret">A first sight in a hidden place is announced.</param>
    public static void Notify(RoomVariant kind, bool secret)
    {
        if (!s_Discoveries.TryGetValue(kind, out var found) || !Profile.IsLoaded || !DRefs.Remember(found.SeenFlag) || !secret)
            return;

        Cue.Toast(Loc.T("ui.dungeon.event.discovered", Loc.T(found.NameKey)), color: s_ToastColor);
        Cue.Sfx("sfx.secret");
    }

    /// <summary>Whether the profile notes by this flag that such a room has been seen.</summary>
    public static bool IsSeenFlag(string flag) => s_Discoveries.Values.Any(room => room.SeenFlag == flag);

    /// <summary>The name that the room has in the game. An ordinary room has none.</summary>
    public static string? NameKey(RoomVariant kind) => s_Discoveries.GetValueOrDefault(kind)?.NameKey;

    private sealed record Discovery(string StoredName, string NameKey)
    {
        public string SeenFlag { get; } = SeenPrefix + StoredName;
    }
}
