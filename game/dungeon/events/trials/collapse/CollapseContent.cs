/*
 * Lets a room's floor fall away behind the first hero who comes in, and pays when someone gets
 * through to another door. Tick waits until a hero is coming, then Begin works out once which
 * cells fall and when, sorted by time. From the next tick on Collapse advances the clock, and two
 * indices walk the same array: m_Warned runs ahead with dust, m_Fallen follows and turns cells
 * into drops. PassageTrial keeps each hero's entry door and pays at the exit.
 */
using Veyldrift.Contracts;

namespace Veyldrift.Dungeon;

/// <summary>
/// The floor falls from under whoever steps in, from the nearest door onwards and at the pace of a run. A few pillars stay, and the
/// ground before the doors.
/// </summary>
[Event(RoomVariant.EventCollapse, Width = 21, Height = 13, FromAct = 3)]
internal sealed class CollapseContent : PassageTrial
{
    private const float NearDoor = 4.5f;
    private const float HeroSpeed = 4.7f;
    private const float HeadStartSeconds = 0.45f;
    private const float WarnSeconds = 0.45f;
    private const int MostWarningsPerTick = 4;
    private const float RumbleEvery = 0.35f;

    private static readonly Color s_WarningDust = new(0.62f, 0.55f, 0.48f, 0.8f);
    private static readonly Color s_Rubble = new(0.6f, 0.55f, 0.5f);

    /// <summary>The cells that fall, in their order.</summary>
    private FallingCell[] m_Falling = [];

    private readonly List<Vector2Int> m_Batch = new(32);
    private Interval m_Rumble = new(RumbleEvery);
    private bool m_HasBegun;
    private float m_Seconds;
    private int m_Warned;
    private int m_Fallen;

    protected override float PadReach => 1.6f;

    /// <summary>In units a second, and never quite as fast as a hero.</summary>
    private float FrontSpeed => MathF.Min(4.3f + 0.1f * Math.Max(0, Floor.Act - 3), 4.5f);

    private Color RubbleTint => Color.Lerp(s_Rubble, Floor.Theme.FloorTint, 0.45f);

    public override void Tick(float deltaTime)
    {
        // Read before the loop, so in the tick that begins the collapse no hero is checked for
        // payment, not even a second one later in the loop.
        bool hadBegun = m_HasBegun;
        if (hadBegun && m_Fallen < m_Falling.Length)
            Collapse(Floor.Hazards, deltaTime);
        foreach (var hero in Party.Standing)
        {
            if (!Floor.Hazards.Exists() || !IsComing(hero.Position))
                continue;

            // PayAtExit gets the centre of the hero's cell, the same point that CanFall tests, so
            // the cells spared before a door are the ones that count as its pad.
            if (!m_HasBegun)
                Begin(hero);
            else if (hadBegun)
                PayAtExit(hero, CellGrid.CellCenter(CellGrid.WorldToCell(hero.Position)));
        }
    }

    private bool IsComing(Vector2 feet)
    {
        if (Plan.Rect.Grown(-1).Contains(CellGrid.WorldToCell(feet)))
            return true;

        foreach (var door in Plan.Doorways)
        {
            // Squares are compared, which saves a root. The distance has no side, so a hero still
            // outside the door can start the fall.
            if ((door.WorldCenter - feet).LengthSquared <= NearDoor * NearDoor)
                return true;
        }

        return false;
    }

    private void Begin(IPlayer hero)
    {
        // Set before the door is looked up: in a room without an open door m_Falling stays empty,
        // nothing falls and Begin is not tried again.
        m_HasBegun = true;
        if (EntryOf(hero) is not { } entry)
            return;

        var from = entry.WorldCenter;
        // The time the hero needed to get this far, plus a margin. In act 3, 0.94 units from the
        // door give 0.2 + 0.45 = 0.65 seconds, and a cell 8.6 units away falls at 0.65 + 8.6 / 4.3
        // = 2.65, give or take the ruin's delay.
        float headStart = Vector2.Distance(from, hero.Position) / HeroSpeed + HeadStartSeconds;
        // Taking off the room's corner keeps the coordinates for IsPillar from going below zero,
        // where DivRem would give negative remainders and spoil the tiles. The roll moves the
        // pillars about within their tiles.
        var shift = new Vector2Int(Rng.Range(0, 3), Rng.Range(0, 3)) - new Vector2Int(Plan.Rect.XMin, Plan.Rect.YMin);
        var ruin = new RuinPattern(Rng.Range(1, 1048576));
        m_Falling =
        [
            .. Plan.Rect.Cells()
                .Where(cell => CanFall(cell) && !ruin.IsPillar(cell + shift))
                .Select(cell => new FallingCell(
                    cell, headStart + Vector2.Distance(CellGrid.CellCenter(cell), from) / FrontSpeed + ruin.Delay(cell)))
                .OrderBy(static falling => falling.At),
        ];
        Cue.Shake(0.25f);
        Cue.Sfx("sfx.boss_slam", from, volume: 0.6f);
    }

    private bool CanFall(Vector2Int cell) =>
        Grid.IsFloorOf(Plan.Index, cell) && !Grid.Has(cell.X, cell.Y, CellFlags.AnyHazard | CellFlags.Doorway)
        && !Plan.Doorways.Exists(door => IsOnPad(door, CellGrid.CellCenter(cell)));

    private void Collapse(HazardField? hazards, float deltaTime)
    {
        m_Seconds += deltaTime;
        Warn();
        m_Batch.Clear();
        // Stops at the first cell that is not yet due, which is right only because the array is
        // sorted by time.
        for (; m_Fallen < m_Falling.Length && m_Falling[m_Fallen].At <= m_Seconds; m_Fallen++)
            m_Batch.Add(m_Falling[m_Fallen].Cell);
        if (m_Batch.Count > 0 && hazards.Exists())
        {
            hazards.SetDrop(m_Batch, drop: true, liquid: false);
            ThrowRubble(pieces: m_Batch.Count > 3 ? 2 : 1);
        }

        if (m_Rumble.Tick(deltaTime))
            Cue.Shake(0.05f);
    }

    private void Warn()
    {
        int shown = 0;
        // Every due cell is passed, but dust rises on one half of a checkerboard and from four
        // cells a tick at most; the others go without.
        for (; m_Warned < m_Falling.Length && m_Falling[m_Warned].At - WarnSeconds <= m_Seconds; m_Warned++)
        {
            var cell = m_Falling[m_Warned].Cell;
            if ((cell.X + cell.Y) % 2 == 0 && shown++ < MostWarningsPerTick)
                Cue.Fx("fx.dust", CellGrid.CellCenter(cell), scale: 0.7f, tint: s_WarningDust);
        }
    }

    /// <summary>
    /// Needs a batch that is not empty, as it picks its cells from there. Two pieces may come from
    /// the same cell.
    /// </summary>
    private void ThrowRubble(int pieces)
    {
        for (; pieces > 0; pieces--)
        {
            var at = CellGrid.CellCenter(Rng.Pick(m_Batch));
            float aside = Rng.Range(-0.3f, 0.3f), above = Rng.Range(-0.2f, 0.3f);
            Cue.Fx("fx.qo.particle_rock", at + new Vector2(aside, above), scale: Rng.Range(0.8f, 1.1f), tint: RubbleTint);
        }
    }

    /// <param name="At">In seconds after the start.</param>
    private readonly record struct FallingCell(Vector2Int Cell, float At);
}
