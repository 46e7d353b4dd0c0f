/*
 * Stages a HeavyFight, locks the hero against damage so that he survives, and looks at the whole
 * room.
 */
namespace Veyldrift.Gallery;

internal static class CrowdScene
{
    [Scene("crowd", "a hero amid foes of every kind: --foes N, and the options of 'room'", Size = "1920x1080", Time = 5f)]
    private static void Show(SceneOptions options)
    {
        var fight = new HeavyFight(options);
        fight.Hero.Health.InvulnerableLocks++;
        FloorStage.Look(FloorStage.ViewOf(fight.Room));
    }
}
