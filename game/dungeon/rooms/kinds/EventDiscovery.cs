using Veyldrift.Contracts;
using Veyldrift.Localization;
using Veyldrift.Save;

namespace Veyldrift.Dungeon;

/// <summary>Which kinds of special rooms the player has ever seen.</summary>
public static class EventDiscovery
{
    private const string Prefix = "ui.dungeon.event.name.";

    private static readonly Color s_ToastColor = new(0.55f, 1f, 0.9f);

    /// <summary>Call it whenever a hero enters the room. What lies in a hidden place is a secret.</summary>
    public static void Notify(RoomPlan room) => Notify(room.Variant, secret: room.Hidden || room.Type == RoomType.Secret);

    /// <summary>Call it whenever a hero enters such a room.</summary>
    /// <param name="secret">A first sight in a hidden place is announced.</param>
    public static void Notify(RoomVariant kind, bool secret)
    {
        if (NameKey(kind) is not { } nameKey || !Profile.IsLoaded || !DRefs.Remember(SeenFlag(kind)) || !secret)
            return;

        Cue.Toast(Loc.T("ui.dungeon.event.discovered", Loc.T(nameKey)), color: s_ToastColor);
        Cue.Sfx("sfx.secret");
    }

    public static string SeenFlag(RoomVariant kind) => $"room_seen.{kind}";

    /// <summary>The name that the room has in the game. An ordinary room has none.</summary>
    public static string? NameKey(RoomVariant kind) => kind switch
    {
        RoomVariant.EventGambling  => Prefix + "votive",
        RoomVariant.TreasureCursed => Prefix + "cursed_chest",
        RoomVariant.TreasureAmbush => Prefix + "ambush",
        _ when $"{kind}".StartsWith("Event", StringComparison.Ordinal) => Prefix + $"{kind}"["Event".Length..].ToLowerInvariant(),
        _ => null,
    };
}
