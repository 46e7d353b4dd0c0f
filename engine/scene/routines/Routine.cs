namespace Veyldrift.Engine;

/// <summary>The handle of a step function started with <see cref="Component.StartRoutine(IEnumerator{Wait})"/>.</summary>
public sealed class Routine
{
    private readonly Component m_Owner;
    private readonly int m_Generation;

    // The innermost steps, which are the ones that run, and those that wait for them to end.
    private IEnumerator<Wait>? m_Steps;
    private Stack<IEnumerator<Wait>>? m_Outer;

    private Wait m_Wait;
    private int m_WaitFrame;
    private double m_WakeTime;

    internal Routine(Component owner, IEnumerator<Wait> steps)
    {
        m_Owner = owner;
        m_Generation = owner.RoutineGeneration;
        m_Steps = steps;
    }

    public bool IsRunning => m_Steps is not null && m_Generation == m_Owner.RoutineGeneration;

    /// <summary>Ends it with its inner routines. A running step finishes; nothing after it runs, not even a finally block.</summary>
    public void Stop()
    {
        m_Steps = null;
        m_Outer = null;
    }

    /// <summary>Runs steps until one asks for a wait that is not over already.</summary>
    internal void Advance()
    {
        while (IsRunning)
        {
            if (!TakeStep() && !IsWaitOver())
                return;
        }
    }

    /// <summary>Goes on if the wait is over.</summary>
    internal void Resume()
    {
        if (IsRunning && m_WaitFrame != Clock.Frame && IsWaitOver())
            Advance();
    }

    private static double TimeOf(in Wait wait) => wait.Kind switch
    {
        WaitKind.RealTime => Clock.PreciseRealTime,
        WaitKind.OwnTime => ((Timeline)wait.Subject!).Seconds,
        _ => Clock.PreciseTime,
    };

    /// <summary>True if it only went into or came out of an inner routine, so that there is nothing to wait for.</summary>
    private bool TakeStep()
    {
        var steps = m_Steps!;
        try
        {
            if (steps.MoveNext())
                return !IsRunning || Begin(steps.Current);
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }

        LeaveInnermost();
        return true;
    }

    private bool Begin(Wait wait)
    {
        if (wait.Kind == WaitKind.Inner)
        {
            (m_Outer ??= []).Push(m_Steps!);
            m_Steps = (IEnumerator<Wait>)wait.Subject!;
            return true;
        }

        m_Wait = wait;
        m_WaitFrame = Clock.Frame;
        m_WakeTime = TimeOf(wait) + wait.Duration - Clock.Slack;
        return false;
    }

    private bool IsWaitOver() => m_Wait.Kind switch
    {
        WaitKind.Condition => TestCondition(),
        _ when m_WaitFrame == Clock.Frame => false,
        WaitKind.NextFrame => true,
        _ => TimeOf(m_Wait) >= m_WakeTime,
    };

    private bool TestCondition()
    {
        try
        {
            return ((Func<bool>)m_Wait.Subject!)();
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            LeaveInnermost();
            return true;
        }
    }

    private void LeaveInnermost() => m_Steps = m_Outer is { Count: > 0 } ? m_Outer.Pop() : null;
}
