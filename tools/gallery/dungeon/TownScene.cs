/*
 * Shows the town with its light, seen from the spawn point unless --x and --y say otherwise.
 */
using Veyldrift.Dungeon;
using Veyldrift.Save;

namespace Veyldrift.Gallery;

internal static class TownScene
{
    private static readonly string[] s_Captives =
        ["alchemist", "bishop", "merchant", "magic_shopkeeper", "pilgrim", "gravedigger", "caged_imp"];

    [Scene("town", "the town: --rescued 1 with everybody in it, --x X --y Y --zoom Z for the view", Size = "1280x720", Time = 3f)]
    private static void Show(SceneOptions options)
    {
        Profile.Load();
        Data.ContentDB.EnsureInitialized();
        if (options.Number("rescued", 0) != 0)
        {
            // The flags are set before BuildHub, so that the town is built with the rescued
            // already known.
            foreach (string captive in s_Captives)
                Profile.Data.SetFlag("npc." + captive);
        }

        var effects = FloorStage.Effects;
        effects.SetHubLighting();
        var spawn = FloorStage.Dungeon.BuildHub();
        effects.SetEncounterGloom(0f, seconds: 0f);
        var camera = FloorStage.Look(new Vector2(options.Number("x", spawn.X), options.Number("y", spawn.Y)));
        // Dividing makes a larger zoom show less: --zoom 2 halves the height in view.
        camera.Size = Camera.DefaultSize / options.Number("zoom", 1f);
    }
}
