namespace Veyldrift.Engine;

public abstract partial class Component
{
    /// <summary>A routine runs only as long as this number is the one it was started under.</summary>
    internal int RoutineGeneration { get; private set; }

    /// <summary>
    /// Runs the steps up to their first wait and resumes them after the ticks of later frames, until the object is deactivated or
    /// destroyed. On an inactive object it logs an error and gives none.
    /// </summary>
    public Routine? StartRoutine(IEnumerator<Wait> steps)
    {
        StartRoutine(steps, out var routine);
        return routine;
    }

    /// <summary>Fills the slot before the first step runs, so that this step can put a successor there without being overwritten.</summary>
    public void StartRoutine(IEnumerator<Wait> steps, out Routine? slot)
    {
        if (!Read(m_InScene))
        {
            slot = null;
            Log.Error($"[Scene] {this} cannot start a routine, because its object is not active.");
            return;
        }

        slot = new Routine(this, steps);
        Routines.Start(slot);
    }

    public void StopRoutines() => RoutineGeneration++;
}
