/*
 * The first signal asks for a quit through App.Quit and starts a countdown of five seconds.
 * Host.Run starts the same countdown once its loop has ended. A second signal, or a countdown that
 * runs out before Dispose, ends the process through Environment.Exit.
 */
using System.Runtime.InteropServices;

namespace Veyldrift.Engine;

/// <summary>Turns the system's termination signals into an orderly quit, and ends a process whose quitting hangs.</summary>
internal sealed class QuitWatch : IDisposable
{
    private static readonly TimeSpan s_Patience = TimeSpan.FromSeconds(5);

    private readonly PosixSignalRegistration[] m_Signals;
    private readonly Timer m_Deadline = new(static _ => GiveUp("Quitting takes too long"));
    private int m_SignalCount;
    private bool m_IsCountingDown;

    public QuitWatch()
    {
        PosixSignal[] signals = [PosixSignal.SIGINT, PosixSignal.SIGTERM, PosixSignal.SIGHUP];
        m_Signals = [.. signals.Select(signal => PosixSignalRegistration.Create(signal, Hear))];
    }

    public void StartCountdown()
    {
        // A signal and the main loop can both come here; only the first finds false, so a later
        // call cannot push the deadline back.
        if (!Interlocked.Exchange(ref m_IsCountingDown, true))
            m_Deadline.Change(s_Patience, Timeout.InfiniteTimeSpan);
    }

    public void Dispose()
    {
        Array.ForEach(m_Signals, signal => signal.Dispose());
        m_Deadline.Dispose();
    }

    private static void GiveUp(string reason)
    {
        Log.Warning($"[Host] {reason}; the process ends without waiting.");
        Environment.Exit((int)ExitCode.Success);
    }

    private void Hear(PosixSignalContext signal)
    {
        // Without this the system's default handling would end the process before the game is torn
        // down.
        signal.Cancel = true;
        if (Interlocked.Increment(ref m_SignalCount) > 1)
            GiveUp("A second signal came");

        App.Quit();
        StartCountdown();
    }
}
