/*
 * Floods and dries the tidal cells of a crossing by turns. Build gathers the cells from the
 * floor's hazard patches, and Tick runs one countdown that Turn restarts at each change. The
 * reward still comes from the base, whose Tick runs first.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>A crossing whose floor is flooded in bands, again and again. It never floods behind the heroes' backs.</summary>
[Event(RoomVariant.EventTide, Width = 17, Height = 13, SpareWidth = 4, SpareHeight = 2, FromAct = 5)]
internal sealed class TideContent : ParkourContent
{
    private const float DrySeconds = 5.8f;
    private const float FloodedSeconds = 3f;
    private const float WarnSeconds = 1.3f;

    private static readonly Color s_Splash = new(0.7f, 0.85f, 0.95f, 0.75f);

    private Vector2Int[] m_Cells = [];
    private Countdown m_Turn = new(DrySeconds);
    private Interval m_Splashes = new(0.12f);
    private bool m_IsFlooded;

    public override void Build()
    {
        base.Build();
        m_Cells = [.. Floor.HazardPatches.Where(patch => patch.Tidal && patch.RoomIndex == Plan.Index).SelectMany(patch => patch.Cells)];
    }

    public override void Tick(float deltaTime)
    {
        base.Tick(deltaTime);
        // A dry room's countdown stands still while neither hero is inside. Once flooded it runs
        // on without them, so the water still goes down.
        if (m_Cells.Length == 0 || !(m_IsFlooded || IsInside(Party.Own.Hero) || IsInside(Party.Friend.Hero)))
            return;

        // Splashes on random cells announce the flood in the last 1.3 dry seconds, about ten at
        // one every 0.12.
        if (m_Turn.Tick(deltaTime))
            Turn(flooded: !m_IsFlooded);
        else if (!m_IsFlooded && m_Turn.Left <= WarnSeconds && m_Splashes.Tick(deltaTime))
            Cue.Fx("fx.dust", CellGrid.CellCenter(Rng.Pick(m_Cells)), scale: 0.6f, tint: s_Splash);
    }

    public override void Teardown()
    {
        // The drops are set in the floor's hazard field, so they are taken back here before the
        // room's content goes.
        if (m_IsFlooded)
            Turn(flooded: false);
        base.Teardown();
    }

    private void Turn(bool flooded)
    {
        m_IsFlooded = flooded;
        m_Turn.Start(flooded ? FloodedSeconds : DrySeconds);
        if (Floor.Hazards is var hazards && hazards.Exists())
            hazards.SetDrop(m_Cells, drop: flooded, liquid: true);
        if (flooded)
            Cue.Sfx("sfx.dash", Heart, volume: 0.5f);
    }
}
