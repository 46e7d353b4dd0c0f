/*
 * Moves a critter on foot, through the hooks that the base class calls from its Tick. While it is
 * calm, Live alternates between a rest and a walk to a goal that TakeStep has picked, and both
 * stay on spawnable cells of the den's room. Escape asks only for walkable cells, so a fleeing
 * critter may leave that room.
 */
namespace Veyldrift.Dungeon;

/// <summary>Rests, makes a few steps and rests again; when frightened, it bolts and slides off along walls.</summary>
internal sealed class CrawlingCritter(RoomCritters floor, CritterKind kind) : Critter(floor, kind)
{
    private const int StepTries = 5;
    private const float Arrived = 0.03f;
    private const float TwitchesPerSecond = 0.7f;
    private const float WiggleDegrees = 24f;
    private const float RunWiggleDegrees = 22f;

    // Where it turns when the way ahead is blocked, in degrees.
    private static readonly float[] s_WaysOut = [0f, 40f, -40f, 80f, -80f, 120f, -120f];

    /// <summary>
    /// While it runs the critter rests; once it is over, a step is under way and Walk has a goal.
    /// </summary>
    private Countdown m_Rest;
    private Vector2 m_Goal;
    private float m_Speed;
    private float m_Wiggle;

    protected override void Settle(Rng rng)
    {
        m_Rest.Start(rng.Range(0.2f, 2.5f));
        m_Wiggle = rng.Range(2f, 4f);
    }

    protected override float Live(float deltaTime)
    {
        if (m_Rest.IsOver)
            return Walk(deltaTime);

        // The chance grows with the frame time, so twitches come at about 0.7 a second at any
        // frame rate. The base class wraps the raised frame afterwards.
        if (Floor.Rng.Chance(TwitchesPerSecond * deltaTime))
            Animation++;
        if (m_Rest.Tick(deltaTime) && !TakeStep())
        {
            // The next try favours the way back.
            Heading = -Heading;
            m_Rest.Start(0.4f);
        }

        return 0f;
    }

    protected override float Hesitate(float deltaTime) => 0f;

    protected override float Escape(float deltaTime)
    {
        const float RunningLegs = 2f;
        TurnFromHero(grip: 5f, deltaTime);
        var run = FleeDirection.Rotated(RunWiggleDegrees * MathF.Sin(11f * Floor.Time + Seed));
        float distance = deltaTime * Traits.FleeSpeed * (IsFading ? 0.7f : 1f);
        // The smallest turns come first, so it slides along a wall and doubles back only at the
        // last. If no way is open it stays put for this frame. FleeDirection is left alone, so it
        // takes up its old course once the wall ends.
        foreach (float turn in s_WaysOut)
        {
            var direction = run.Rotated(turn);
            var (x, y) = CellGrid.WorldToCell(Position + direction * distance);
            if (!Floor.Grid.IsWalkable(x, y))
                continue;

            Position += direction * distance;
            Heading = direction;
            break;
        }

        return RunningLegs;
    }

    private float Walk(float deltaTime)
    {
        var way = m_Goal - Position;
        var direction = way.Normalized.Rotated(WiggleDegrees * MathF.Sin(m_Wiggle * Floor.Time + Seed));
        // The stride is cut to the way that is left, so it cannot overshoot the goal.
        var next = Position + direction * MathF.Min(way.Length, m_Speed * deltaTime);
        // The wiggle can lead off the line that TakeStep has tested, so each stride is tested
        // again, and a bad one ends the walk early.
        if (way.Length < Arrived || !IsHome(next))
        {
            m_Rest.Start(Traits.Pause * Floor.Rng.Range(0.4f, 1.6f));
            return 0f;
        }

        Position = next;
        Heading = direction;
        return Maths.Clamp(m_Speed / Traits.Speed, 0.7f, 1.6f);
    }

    private bool TakeStep()
    {
        var rng = Floor.Rng;
        for (int attempt = 0; attempt < StepTries; attempt++)
        {
            // One step in five goes anywhere; the others stay within 75 degrees of the heading.
            float angle = rng.Chance(0.2f) ? rng.Range(0f, 360f) : Heading.Angle + rng.Range(-75f, 75f);
            var direction = Vector2.FromAngle(angle);
            if (Traits.Sideways)
                direction = new Vector2(direction.X >= 0f ? 1f : -1f, Maths.Clamp(direction.Y, -0.3f, 0.3f)).Normalized;

            var step = direction * rng.Range(Traits.Step.Shortest, Traits.Step.Longest);
            // The midpoint is tested too, so that a step does not cross a blocked corner between
            // two good cells.
            if (!IsHome(Position + step) || !IsHome(Position + step / 2f))
                continue;

            m_Goal = Position + step;
            m_Speed = Traits.Speed * rng.Range(0.8f, 1.25f);
            Heading = direction;
            return true;
        }

        return false;
    }

    private bool IsHome(Vector2 point)
    {
        var (x, y) = CellGrid.WorldToCell(point);
        return Floor.Grid.IsSpawnable(x, y) && Floor.Grid.RoomAt(x, y) == Den.Room.Index;
    }
}
