/*
 * Moves a critter through the air, through the hooks that the base class calls from its Tick. Live
 * and Hesitate both hover: an anchor glides towards a goal, and the position is worked out anew
 * from the anchor plus a sway. Escape leaves the anchor behind and moves the position itself,
 * without asking the grid; Settle sets both anew at the next appearance.
 */
namespace Veyldrift.Dungeon;

/// <summary>Hovers around a place that drifts through its room; when frightened, it climbs away over walls and all.</summary>
internal sealed class FlyingCritter(RoomCritters floor, CritterKind kind) : Critter(floor, kind)
{
    private const int GoalTries = 4;
    private const float GoalDistance = 1.3f;

    private Vector2 m_Anchor;
    private Vector2 m_Goal;
    private Countdown m_Stay;
    private float m_Sway;
    private float m_RestingAltitude;
    private float m_Altitude;

    protected override float Altitude => m_Altitude;

    protected override void Settle(Rng rng)
    {
        m_Anchor = m_Goal = Position;
        m_Stay.Start(rng.Range(0.2f, 2.5f));
        m_Sway = rng.Range(0.7f, 1.3f);
        m_Altitude = m_RestingAltitude = rng.Range(0.35f, 0.75f);
    }

    protected override float Live(float deltaTime)
    {
        m_Stay.Tick(deltaTime);
        if (m_Stay.IsOver)
            ChooseGoal();
        return Hover(deltaTime);
    }

    protected override float Hesitate(float deltaTime) => Hover(deltaTime);

    protected override float Escape(float deltaTime)
    {
        const float HastyWings = 1.8f;
        TurnFromHero(grip: 2f, deltaTime);
        Position += FleeDirection * (Traits.FleeSpeed * deltaTime);
        // The climb starts from the height at which hovering left it.
        m_Altitude += Traits.Climb * deltaTime;
        return HastyWings;
    }

    private float Hover(float deltaTime)
    {
        m_Anchor = Vector2.MoveTowards(m_Anchor, m_Goal, Traits.Speed * deltaTime);
        float sway = m_Sway * Floor.Time;
        // Waves of different speeds keep the path from looking like a plain circle. A Hover of
        // 0.45 reaches at most about 0.59 units sideways and 0.25 up or down.
        Position = m_Anchor + Traits.Hover * new Vector2(
            MathF.Sin(Seed + sway) + 0.3f * MathF.Sin(3f * Seed + 2.7f * sway), 0.55f * MathF.Sin(1.7f * Seed + 1.3f * sway));
        m_Altitude = m_RestingAltitude + 0.08f * MathF.Sin(Seed + 2.2f * Floor.Time);
        // A glide lasts while the sine is above 0.75, about 1.8 seconds out of every 7.9.
        if (!Traits.Glides || MathF.Sin(Seed + 0.8f * Floor.Time) <= 0.75f)
            return 1f;

        // Returning a pace of 0 alone would freeze the wings at any frame; this holds them at the
        // first.
        Animation = 0f;
        return 0f;
    }

    private void ChooseGoal()
    {
        // The wait restarts before the tries, so if all four fail it keeps the old goal and looks
        // again after 2.5 to 6 seconds.
        m_Stay.Start(Floor.Rng.Range(2.5f, 6f));
        for (int attempt = 0; attempt < GoalTries; attempt++)
        {
            var goal = m_Anchor + Floor.Rng.InsideUnitCircle() * GoalDistance;
            // Only the goal must lie on the room's floor; the way there is not tested.
            if (!Floor.Grid.IsFloorOf(Den.Room.Index, CellGrid.WorldToCell(goal)))
                continue;

            m_Goal = goal;
            return;
        }
    }
}
