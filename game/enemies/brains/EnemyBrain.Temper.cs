/*
 * Gives an enemy a temperament, drawn by weight from a table, that changes its speed, its
 * preferred distance and some of its decisions. TakeTemper applies one and resets the ambush, rush
 * and flight that belong to it. An ambusher lies in wait and then rushes for a moment, while a
 * cautious enemy runs once when badly hurt. TemperThink advances these phases and reports whether
 * they have already given the motor its order.
 */
using Veyldrift.CombatSystems;

namespace Veyldrift.Enemies;

public abstract partial class EnemyBrain
{
    private const float AmbushRange = 4.5f;
    private const float AmbushPatience = 2.8f;
    private const float RushSpeed = 1.3f;
    private const float RushSeconds = 1.4f;

    /// <summary>The share of its health below which a cautious enemy runs.</summary>
    private const float FleeBelow = 0.35f;
    private const float FleeSpeed = 1.15f;
    private const float FleeSeconds = 1.1f;

    /// <summary>
    /// Rows are looked up by the numeric value of Temper, so their order must match the enum. The
    /// weights are relative, as RollTemper scales its roll by their sum.
    /// </summary>
    private static readonly TemperRow[] s_Tempers =
    [
        //               weight speed  range
        /* Steady   */ new(40f, 1f,    1f),
        /* Bold     */ new(17f, 1.1f,  0.75f),
        /* Cautious */ new(15f, 0.95f, 1.25f),
        /* Flanker  */ new(16f, 1f,    1f),
        /* Ambusher */ new(12f, 1f,    1f),
    ];

    private Countdown m_Patience;
    private Countdown m_Rush;
    private Countdown m_Flight;
    private bool m_Sprung;
    private bool m_Fled;

    public Temper Temper { get; private set; }

    protected virtual bool HasTemper => true;

    /// <summary>A factor on the distance that it keeps from the hero.</summary>
    protected float RangeScale => s_Tempers[(int)Temper].Range;

    private bool IsHurt => E.Health.Normalized < 1f;

    internal static Temper TemperOf(float roll)
    {
        for (int index = 0; index < s_Tempers.Length; index++)
        {
            // A roll of 60 passes Steady (60 - 40 = 20) and Bold (20 - 17 = 3); 3 is below 15, so
            // the result is Cautious.
            if (roll < s_Tempers[index].Weight)
                return (Temper)index;
            roll -= s_Tempers[index].Weight;
        }

        return Temper.Steady;
    }

    internal void TakeTemper(Temper temper)
    {
        Temper = temper;
        Motor.TemperSpeed = s_Tempers[(int)temper].Speed;
        m_Sprung = temper != Temper.Ambusher;
        m_Patience.Start(AmbushPatience);
        m_Rush.Stop();
        m_Flight.Stop();
        m_Fled = false;
    }

    private static Temper RollTemper()
    {
        float total = 0f;
        foreach (var row in s_Tempers)
            total += row.Weight;
        return TemperOf(total * SharedRandom.Value);
    }

    /// <summary>True when the temper takes over this decision.</summary>
    private bool TemperThink(float elapsed)
    {
        if (!m_Sprung && LiesInWait(elapsed))
        {
            Motor.Stop();
            return true;
        }

        // The rush falls back to 1, which is the ambusher's own speed in the table, so the two
        // must change together.
        if (m_Rush.Tick(elapsed))
            Motor.TemperSpeed = 1f;
        return Temper == Temper.Cautious && State == BrainState.Engage && Flees(elapsed);
    }

    private bool LiesInWait(float elapsed)
    {
        m_Patience.Tick(elapsed);
        if (Senses.DistToPlayer > AmbushRange && m_Patience.IsRunning && !IsHurt)
            return true;

        m_Sprung = true;
        m_Rush.Start(RushSeconds);
        Motor.TemperSpeed = RushSpeed;
        return false;
    }

    private bool Flees(float elapsed)
    {
        if (!m_Fled && E.Health.Normalized < FleeBelow)
        {
            m_Fled = true;
            m_Flight.Start(FleeSeconds);
        }

        // Tested before the tick, so the decision that uses up the time still flees: 1.1 s at 0.3
        // s per decision gives four.
        if (m_Flight.IsOver)
            return false;

        m_Flight.Tick(elapsed);
        var away = CombatUtil.SafeDir(E.Pos - Senses.PlayerPos, Vector2.Right);
        Motor.MoveDir(Motor.IsBlocked(away, LookAhead) ? away.Perpendicular * m_StrafeSign : away, FleeSpeed);
        return true;
    }

    private sealed record TemperRow(float Weight, float Speed, float Range);
}
