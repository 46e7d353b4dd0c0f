/*
 * Reserves the ground for a portal in the middle of the room and builds it there. Build chooses
 * its colour and prompt by the kind of floor, and using any of these portals advances the run's
 * floor through GoOn.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>The way down to the next floor, or out of a rift.</summary>
internal sealed class ExitContent : RoomContent
{
    private const float RiftTintShare = 0.4f;

    private static readonly Color s_PortalColor = new(0.62f, 0.45f, 1f);

    public override void Reserve() => ReserveRect(new RectInt(CenterCell.X - 1, CenterCell.Y - 1, 3, 4));

    public override void Build()
    {
        var feet = new Vector2(CenterCell.X + 0.5f, CenterCell.Y);
        // The pattern also asks for a biome: a rift without one gets the ordinary portal below.
        if (Floor is { IsRift: true, Biome.BloomTint: var glow })
        {
            var tint = Color.Lerp(Color.White, glow, RiftTintShare);
            Portal.Create(Room.SceneObject, feet, glow, "ui.dungeon.prompt.rift_exit", GoOn, appear: false, frameTint: tint);
        }
        else
        {
            // The first run of all is over here.
            bool leadsOut = Party.Run?.Mode == RunMode.Tutorial;
            string prompt = leadsOut ? "ui.dungeon.prompt.act_portal" : "ui.dungeon.prompt.descend";
            Portal.Create(Room.SceneObject, feet, s_PortalColor, prompt, GoOn, appear: false);
        }
    }

    /// <summary>
    /// Does nothing when there is no run.
    /// </summary>
    private static void GoOn() => DRefs.Run?.AdvanceFloor();
}
