/*
 * Hands out pattern runs under a handle and drives them each tick. `Run` takes a used run from
 * `m_Free` or makes one, begins it and advances it at once, so a pattern without a telegraph fires
 * before `Run` returns. Stopping just marks runs; `OnTick` later clears them and puts them back
 * for reuse. A change of the game state stops everything.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;

namespace Veyldrift.CombatSystems;

/// <summary>Plays the bullet patterns of enemies and bosses, side by side.</summary>
public sealed class PatternService : Component, IPatternService
{
    /// <summary>
    /// Handles go from 1 to this and then start at 1 again; 0 is left to mean that nothing was
    /// started.
    /// </summary>
    private const int LastHandle = int.MaxValue - 1;

    private readonly Subscriptions m_Heard = new();
    private readonly List<PatternRun> m_Runs = new(32);
    private readonly Stack<PatternRun> m_Free = new(16);
    private int m_LastHandle;

    public int Run(BulletPatternDef? pattern, in PatternContext context)
    {
        if (pattern is null || !IsActiveAndEnabled)
            return 0;

        m_LastHandle = m_LastHandle % LastHandle + 1;
        int handle = m_LastHandle;
        var run = m_Free.TryPop(out var free) ? free : new PatternRun();
        // Listed before its first volley, so that code called by that volley can already find and
        // stop it.
        m_Runs.Add(run);
        run.Begin(handle, pattern, context);
        run.Advance(Clock.DeltaTime);
        return handle;
    }

    public void StopAll(SceneObject? owner)
    {
        foreach (var run in m_Runs)
        {
            if (run.Owner.OrNone() == owner.OrNone())
                run.Stop();
        }
    }

    /// <summary>
    /// The time until the last volley leaves, without the flight of its shots: a telegraph of 0.5,
    /// an interval of 0.2 and 4 volleys make 1.1 seconds.
    /// </summary>
    public float Duration(BulletPatternDef? pattern) => pattern is null ? 0f
        : MathF.Max(0f, pattern.Telegraph) + MathF.Max(0f, pattern.VolleyInterval) * Math.Max(0, pattern.Volleys - 1);

    public void Stop(int handle) => m_Runs.Find(run => run.Handle == handle)?.Stop();

    /// <summary>
    /// A run that is over can stay listed until the next tick, hence the second check.
    /// </summary>
    public bool IsRunning(int handle) => m_Runs.Exists(run => run.Handle == handle && !run.IsOver);

    protected override void OnEnabled() => m_Heard.Listen<GameStateChangedEvent>(_ => StopEverything());

    protected override void OnDisabled() => m_Heard.Clear();

    /// <summary>A volley can start or stop patterns, so the runs that are over leave the list only after the loop.</summary>
    protected override void OnTick(float deltaTime)
    {
        // The count is taken beforehand, so runs added during the loop, which `Run` has already
        // advanced, wait for the next tick.
        for (int i = 0, count = m_Runs.Count; i < count; i++)
            m_Runs[i].Advance(deltaTime);

        // Backwards, so that removing one does not shift those still to be checked.
        for (int i = m_Runs.Count - 1; i >= 0; i--)
        {
            if (!m_Runs[i].IsOver)
                continue;

            m_Runs[i].Forget();
            m_Free.Push(m_Runs[i]);
            m_Runs.RemoveAt(i);
        }
    }

    private void StopEverything()
    {
        foreach (var run in m_Runs)
            run.Stop();
    }
}
