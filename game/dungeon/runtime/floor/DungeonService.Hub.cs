/*
 * Builds and clears the hub and lights its embers with a delay. BuildHub starts the countdown in
 * m_HubAmbientFrames, TickHubAmbience runs it down, and a change to the title or hub state sets it
 * to one frame. AmbientOn records that the embers were lit, so ClearHub puts them out only then.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.Dungeon;

public sealed partial class DungeonService
{
    // The hub's lighting, which the flow sets after the hub is built, would put its own air in place of the embers.
    private const int FramesToEmbers = 2;

    private const int HiddenRim = 3;

    private static readonly Color s_EmberTint = new(1f, 0.6f, 0.3f);

    private int m_HubAmbientFrames;
    private SceneObject? m_Vigil;

    public Vector2 BuildHub()
    {
        ClearFloor();
        ClearHub();
        var builder = new HubBuilder(WorldParent());
        bool isWhole = DRefs.Attempt(() => builder.Build(), "Hub build");
        // Taken even from a build that failed halfway, as long as the builder got as far as
        // creating a hub.
        Hub = builder.Hub;
        if (Hub is not { } hub)
            return HubBuilder.DefaultSpawn;

        if (!isWhole && hub.Spawn == Vector2.Zero)
            hub.Spawn = HubBuilder.DefaultSpawn;
        m_HubAmbientFrames = FramesToEmbers;
        SnapFraming();
        if (hub.Grid is { } grid)
            ClampView(grid.Bounds.Grown(-HiddenRim));
        return hub.Spawn;
    }

    public void KeepVigil(bool on)
    {
        m_Vigil.OrNone()?.Destroy();
        m_Vigil = on && Hub is { } hub ? HubVigil.Gather(hub) : null;

        // The town comes out of the dark a moment before the title.
        Nameplate.Suppressed = on;
    }

    public void ClearHub()
    {
        if (Hub is not { } hub)
            return;

        // Cleared before the hub is destroyed, so whatever runs meanwhile finds none.
        Hub = null;
        Nameplate.Suppressed = false;
        m_HubAmbientFrames = 0;
        if (hub.AmbientOn)
            SetEmbers(on: false);
        DRefs.Try(hub, static hub => hub.Destroy(), "hub.destroy");
    }

    private static bool SetEmbers(bool on) => DRefs.Fx is { } fx
        && DRefs.Try((fx, on), static it => it.fx.SetAmbient(AmbientKind.Embers, s_EmberTint, it.on), "fx.ambient.hub");

    private void OnStateChanged(GameStateChangedEvent change)
    {
        if (Hub is not null && change.To is GameState.Title or GameState.Hub)
            m_HubAmbientFrames = 1;
    }

    private void TickHubAmbience()
    {
        // From 2, the first tick leaves 1 and the second reaches 0 and lights the embers; 0 means
        // nothing is pending.
        if (m_HubAmbientFrames > 0 && --m_HubAmbientFrames == 0 && Hub is { } hub)
            hub.AmbientOn |= SetEmbers(on: true);
    }
}
