/*
 * Opens a rift's portal in the room of a fight and links it to the run. Open checks that a rift is
 * due, finds a spot, builds rune, flames and portal, wires up the portal's callbacks, and then
 * records portal and room index on the floor. That record is what stops a second portal. The
 * callbacks ask the run anew whenever they are called, so they follow its state after the opening.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Localization;
using Veyldrift.Run;

namespace Veyldrift.Dungeon;

/// <summary>The way into a rift, torn open by a fight. It stays for the rest of the floor.</summary>
internal static partial class RiftPortal
{
    /// <summary>Opens the portal, unless no rift is due or the floor has one already.</summary>
    public static Portal? Open(CombatContent? room)
    {
        // These checks come before FindSpot, which reserves cells: a refusal after it would leave
        // them blocked for nothing.
        if (room is null || !room.Room.Exists() || room.Floor.IsRift || room.Floor.RiftPortal.Exists() || DueBiome() is not { } rift)
            return null;

        var (floor, parent) = (room.Floor, room.Room.SceneObject);
        var feet = FindSpot(room.Room);
        PropFactory.Rune(parent, feet + new Vector2(0f, 0.3f), rift.BloomTint.WithAlpha(0.85f), scale: 1.6f);
        Flanks(parent, rift, feet);

        var portal = Portal.Create(
            parent, feet, rift.BloomTint, "ui.dungeon.prompt.enter_rift", Enter, appear: true,
            rift.NameKey, FrameTint(rift), FrameKey(rift));
        portal.Reusable = true;
        portal.KeepOpen = true;
        portal.AsksUser = true;
        // Who acts is decided when the portal asks, not when it opens. Only an acting guest gets a
        // question here; for others null leaves the asking to the run.
        portal.Question = static () => Party.IsGuestActing ? QuestionForGuest() : null;
        portal.SetCondition(IsEnterable);
        Announce(feet, rift.BloomTint);

        // The minimap refresh comes after these two, so that it finds the portal and its room
        // already recorded.
        floor.RiftPortal = portal;
        floor.RiftRoomIndex = room.Plan.Index;
        if (GameServices.Get<IDungeonService>() is DungeonService dungeon)
            dungeon.RequestMinimapRefresh();
        DRefs.Try(static () => DRefs.Run?.NotifyRiftOpened(), "rift.notify_opened");
        return portal;
    }

    /// <summary>
    /// Due means that the run is not in a rift and the host's stage is still pending. The neutral
    /// null reads as none due, so Open then does nothing.
    /// </summary>
    private static BiomeDef? DueBiome() => DRefs.Guard.Ask(
        DRefs.Run, static run => run is { InRift: false, HostRun.RiftStage: RiftStage.Pending } ? run.RiftBiome : null,
        "rift.portal.state", neutral: null);

    /// <summary>The run stands still while it asks, which it cannot for a guest who reads on a screen of its own.</summary>
    private static PortalQuestion QuestionForGuest() => new(
        "ui.run.rift_title", RiftTuning.QuestionKey(DRefs.Run?.RiftBiome, isForTwo: true), "ui.run.rift_enter");

    /// <summary>
    /// A guest has had the portal's own question and enters at once; otherwise the run is asked to
    /// put its question first.
    /// </summary>
    private static void Enter() => DRefs.Try(static () =>
    {
        if (Party.IsGuestActing)
            DRefs.Run?.EnterRift();
        else
            DRefs.Run?.RequestEnterRift();
    }, "rift.request_enter");

    /// <summary>
    /// With the neutral false the portal stays shut when the run gives no answer.
    /// </summary>
    private static bool IsEnterable() => DRefs.Guard.Ask(DRefs.Run, static run => run.RiftEnterable, "rift.enterable", neutral: false);

    private static void Announce(Vector2 at, Color color)
    {
        Cue.Fx("fx.fenwy_lucifer.wave_big", at + new Vector2(0f, 0.6f), scale: 1.4f, tint: color);
        Cue.LightFlash(at + Vector2.Up, color, intensity: 2f, radius: 6f, seconds: 0.8f);
        Cue.ScreenFlash(color.WithAlpha(0.6f), 0.25f);
        Cue.ChromaticPulse(0.6f, 0.4f);
        Cue.Shake(0.35f);
        Cue.Haptic(0.5f, 0.12f);
        Cue.Sfx("sfx.secret", at);
        Cue.Sfx("sfx.portal", at);
        Cue.Toast(Loc.T("msg.dungeon.rift_opened"), color: color);
    }
}
