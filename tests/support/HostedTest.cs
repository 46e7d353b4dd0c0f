using System.Globalization;

// Engine and game state is static, and only one host lives at a time.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Veyldrift.Tests;

/// <summary>A test inside a fresh host without a window, stepped by hand, with the log in reach and a data folder of its own.</summary>
/// <remarks>
/// Field initialisers run before the host exists, so make scene objects in the constructor.
/// Awaits resume only inside <see cref="Step"/>, so the test itself must not await.
/// </remarks>
public abstract class HostedTest : IDisposable
{
    private readonly List<LogEntry> m_Logged = [];

    protected HostedTest(HostOptions? options = null, StartStages? stages = null)
    {
        // The game starts in the language of the machine, on which no test may depend.
        CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;
        Host = new Host((options ?? new HostOptions()) with { HasWindow = false, LogsToConsole = false, Seed = 1 });
        Log.Written += Record;
        Host.Start(stages ?? new StartStages());
    }

    protected Host Host { get; }

    protected IReadOnlyList<LogEntry> Logged => m_Logged;

    /// <summary>The messages of all errors, failed assertions and exceptions so far.</summary>
    protected IEnumerable<string> Errors =>
        m_Logged.Where(entry => entry.Level is not (LogLevel.Log or LogLevel.Warning)).Select(entry => entry.Message);

    protected IEnumerable<string> Warnings => m_Logged.Where(entry => entry.Level == LogLevel.Warning).Select(entry => entry.Message);

    public virtual void Dispose()
    {
        Host.Dispose();
        GC.SuppressFinalize(this);
    }

    protected void Step(int frames = 1, double seconds = 1.0 / 60) => Host.Step(frames, seconds);

    private void Record(LogEntry entry)
    {
        lock (m_Logged)
            m_Logged.Add(entry);
    }
}
