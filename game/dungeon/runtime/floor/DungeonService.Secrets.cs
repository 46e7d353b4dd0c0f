using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Run;

namespace Veyldrift.Dungeon;

// The secret room behind its wall, and the secret mini-boss that hunts a floor.
public sealed partial class DungeonService
{
    /// <summary>As <see cref="DebugForceSecretMini"/>, it stands for whichever mini-boss suits the act.</summary>
    public const string AnySecretMini = "any";

    private const int SecretMiniSalt = 6210279;

    private static readonly Color s_SecretColor = new(0.85f, 0.7f, 1f);

    /// <summary>A developer's wish: the secret mini-boss of every floor to come, by its id.</summary>
    public static string? DebugForceSecretMini { get; set; }

    /// <summary>One of the run's planned secret mini-bosses is still to come on this floor or an earlier one.</summary>
    public static bool HasDueSecretSlot(RunState? run, int globalFloor) => run?.SecretMiniFloors?.Exists(floor => floor <= globalFloor) ?? false;

    internal static void PickSecretMini(FloorInstance floor, RunState? run)
    {
        if (floor.Mode == RunMode.Tutorial || floor.BossFloor || floor.IsRift)
            return;

        if (floor.Act >= SecretMinis.FirstAct && HasDueSecretSlot(run, floor.GlobalFloor))
            floor.SecretMiniId = SecretMinis.PickFor(floor.Act, run!.SecretMinisMet, new Rng(RunMath.Mix(floor.Seed, SecretMiniSalt)));
        if (string.IsNullOrEmpty(DebugForceSecretMini))
            return;

        int act = Math.Clamp(floor.Act, SecretMinis.FirstAct, SecretMinis.LastAct);
        string? forced = SecretMinis.Template(DebugForceSecretMini)?.Id ?? SecretMinis.PickFor(act, run?.SecretMinisMet, new Rng(floor.Seed));
        if (forced is null)
            return;

        floor.SecretMiniId = forced;
        floor.SecretMiniOrdinal = 1;
        floor.SecretMiniForced = true;
    }

    internal static void ResetStatics() => DebugForceSecretMini = null;

    /// <summary>Opens the way to the secret room, once. Whoever has broken the wall, the room is furnished for the party.</summary>
    internal void RevealSecret(FloorInstance floor)
    {
        using var host = Party.Act(Party.Own);
        var plan = floor.Plan;
        if (floor != Floor || plan.Room(plan.SecretRoom) is not { } room || floor.Room(room.Index).Exists())
            return;

        FloorGenerator.RevealSecret(plan);
        RoomLanes.Mark(floor.Grid, room);
        var content = Prepare(floor, room);

        var corridors = plan.Corridors.FindAll(corridor => corridor.RoomA == room.Index || corridor.RoomB == room.Index);
        var opened = corridors.SelectMany(corridor => corridor.Pieces).Aggregate(room.Rect, (area, piece) => area.Union(piece));
        if (plan.SecretEntrance is { } entrance)
            opened = opened.Union(entrance.Cells);
        floor.Painter.RepaintArea(opened.Grown(2));
        DRefs.Try(floor, static floor => WallShadows.Rebuild(floor), "secret.wallshadows");
        Decorate(floor, floor.Seed ^ SecretSalt, [room], corridors);
        AddRoom(floor, room, content);
        if (plan.SecretEntrance is { RoomIndex: var broken })
            floor.Room(broken).OrNone()?.NotifyOpened();

        Cue.Sfx("sfx.secret");
        Cue.Toast(Loc.T("msg.dungeon.secret_found"), color: s_SecretColor);
        EventBus.Publish(new SecretFoundEvent($"room.{floor.BiomeId}.{floor.GlobalFloor}"));
        m_MinimapDirty = true;
    }
}
