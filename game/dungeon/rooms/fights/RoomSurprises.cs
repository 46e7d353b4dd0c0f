using Veyldrift.Contracts;
using Veyldrift.Run;

namespace Veyldrift.Dungeon;

/// <summary>Decides which fight of a floor, and which of its waves, brings the secret mini-boss or tears a rift open.</summary>
internal static class RoomSurprises
{
    private const int HuntSalt = 6210279;
    private const int RiftSalt = 8695;

    /// <summary>A developer's wish: the next fight that may open a rift does so after its first wave.</summary>
    public static bool DebugForceRiftNextRoom { get; set; }

    private static bool RiftDue => DRefs.Guard.Ask(DRefs.Run, static run => run.RiftDue, "run.rift_due", neutral: false);

    /// <summary>Call it once the waves are planned. At most one surprise then waits in the room.</summary>
    public static void OnEncounterBegun(CombatContent room)
    {
        if (!room.IsPlainCombatRoom)
            return;

        var floor = room.Floor;
        int ordinal = ++floor.CombatRoomsFought;
        if (room.TotalWaves < 1 || floor.IsRift)
            return;

        if (HuntBeginsIn(room, ordinal))
        {
            floor.SecretMiniArmed = true;
            floor.SecretMiniRoom = room.Plan.Index;
            room.SecretWave = floor.SecretMiniForced ? 0 : HuntWave(room);
        }
        else if (!floor.RiftTriggered && RiftDue)
        {
            room.RiftWave = RiftWave(room, ordinal);
        }
    }

    public static RoomSurprise OnWaveCleared(CombatContent room, int clearedWave)
    {
        var floor = room.Floor;
        if (room.SurpriseFired)
            return RoomSurprise.None;

        if (clearedWave >= room.SecretWave && !string.IsNullOrEmpty(floor.SecretMiniId))
        {
            room.SurpriseFired = true;
            return RoomSurprise.SecretMini;
        }

        if (clearedWave < room.RiftWave || floor.IsRift || floor.RiftTriggered || !RiftDue)
            return RoomSurprise.None;

        room.SurpriseFired = true;
        floor.RiftTriggered = true;
        return RoomSurprise.Rift;
    }

    internal static void ResetStatics() => DebugForceRiftNextRoom = false;

    private static bool HuntBeginsIn(CombatContent room, int ordinal)
    {
        var floor = room.Floor;
        return !string.IsNullOrEmpty(floor.SecretMiniId) && !floor.SecretMiniArmed && ordinal >= floor.SecretMiniOrdinal
            && room.Plan.Variant != RoomVariant.AmbientLava;
    }

    private static int HuntWave(CombatContent room) =>
        new Rng(RunMath.Mix(RunMath.Mix(room.Floor.Seed, HuntSalt), room.Plan.Index + 1)).Range(0, room.TotalWaves);

    /// <summary>It opens in the floor's first or second fight, as the seed says; without a second one, after the last wave.</summary>
    private static int RiftWave(CombatContent room, int ordinal)
    {
        if (DebugForceRiftNextRoom)
        {
            DebugForceRiftNextRoom = false;
            return 0;
        }

        var rng = new Rng(RunMath.Mix(room.Floor.Seed, RiftSalt));
        int roomsToPass = rng.Range(0, 2);
        float share = rng.Value();
        if (ordinal > roomsToPass)
            return Math.Clamp((int)(share * room.TotalWaves), 0, room.TotalWaves - 1);
        return ordinal >= PlainCombatRooms(room.Floor) ? room.TotalWaves - 1 : CombatContent.Never;
    }

    private static int PlainCombatRooms(FloorInstance floor) => floor.Plan.Rooms.Count(room => room is { Type: RoomType.Combat, Hidden: false });
}
