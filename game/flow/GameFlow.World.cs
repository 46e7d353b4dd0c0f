/*
 * Fills and empties the scene that the game plays in, and points the camera at it. ClearWorld asks
 * the gameplay services to drop their own objects first, then destroys what is left under the
 * root, and resets the camera. RebuildHubWorld starts from that empty world and keeps the spawn
 * point that BuildHub returns, for LookAtHubSpawn to snap to.
 */
using Veyldrift.Combat;
using Veyldrift.Contracts;

namespace Veyldrift.Flow;

public sealed partial class GameFlow
{
    private static readonly Team[] s_ShootingTeams = [Team.Enemy, Team.Player, Team.Neutral];

    private SceneObject? m_World;
    private bool m_HubBuilt;
    private Vector2 m_HubSpawn;

    public SceneObject WorldRoot => EnsureWorld();

    private static void EnsureCameraOn(IPlayer? hero)
    {
        // A camera already on this hero is left alone, as a second Follow would snap it and drop
        // its look-ahead.
        if (hero.Exists() && FlowRuntime.Camera.Exists() && FlowRuntime.Camera.Target != hero.Transform)
            FlowRuntime.Camera.Follow(hero.Transform, snap: true);
    }

    private static void ResetCamera()
    {
        if (FlowRuntime.Camera.Exists())
            FlowRuntime.Camera.ResetRig();
    }

    private static void ClearShots(IProjectileService projectiles)
    {
        foreach (var team in s_ShootingTeams)
            projectiles.ClearTeam(team, withFx: false);
    }

    /// <summary>
    /// Creates the root on first use, and again once the old one has been destroyed.
    /// </summary>
    private SceneObject EnsureWorld() => m_World.Exists() ? m_World : m_World = new SceneObject("[World]");

    private void ClearWorld()
    {
        DespawnHero();
        Call<IBossService>(bosses => bosses.DespawnAll(), "IBossService.DespawnAll");
        Call<IEnemyService>(enemies => enemies.DespawnAll(), "IEnemyService.DespawnAll");
        Call<IProjectileService>(ClearShots, "IProjectileService.ClearTeam");
        Call<ILootService>(loot => loot.ClearWorldPickups(), "ILootService.ClearWorldPickups");
        Call<IDungeonService>(dungeon => dungeon.ClearFloor(), "IDungeonService.ClearFloor");
        Call<IDungeonService>(dungeon => dungeon.ClearHub(), "IDungeonService.ClearHub");
        m_HubBuilt = false;

        // Takes the last child until none is left, so Destroy has to remove it from Children at
        // once or the loop would not end.
        while (WorldRoot.Children is [.., var last])
            last.Destroy();
        ResetCamera();
        UI?.SetInteractPrompt(null);
    }

    private void RebuildHubWorld()
    {
        ClearWorld();
        m_HubSpawn = Vector2.Zero;
        Call<IDungeonService>(dungeon => m_HubSpawn = dungeon.BuildHub(), "IDungeonService.BuildHub", missedFor: "build hub");
        m_HubBuilt = true;
    }

    private void LookAtHubSpawn()
    {
        if (FlowRuntime.Camera.Exists())
            FlowRuntime.Camera.SnapTo(m_HubSpawn);
    }
}
