using System.Globalization;
using System.Text.RegularExpressions;

// Engine and game state is static, and only one host lives at a time.
[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Veyldrift.Tests;

/// <summary>A test inside a fresh host without a window, stepped by hand, with the log in reach and a data folder of its own.</summary>
/// <remarks>
/// Field initialisers run before the host exists, so make scene objects in the constructor.
/// Awaits resume only inside <see cref="Step"/>, so the test itself must not await.
/// The game logs a crash and goes on, so a test fails on every logged error or exception that it has neither read nor expected.
/// </remarks>
public abstract class HostedTest : IDisposable
{
    private const int MostFrames = 300_000;

    private readonly List<LogEntry> m_Logged = [];
    private readonly List<string> m_Expected = [];
    private int m_Frames;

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

    /// <summary>The messages of all errors, failed assertions and exceptions so far. The test answers for those that it has read.</summary>
    protected IEnumerable<string> Errors => Read(IsError);

    /// <summary>The messages of all warnings so far. The test answers for those that it has read.</summary>
    protected IEnumerable<string> Warnings => Read(entry => entry.Level == LogLevel.Warning);

    public virtual void Dispose()
    {
        Host.Dispose();
        GC.SuppressFinalize(this);

        var surprises = m_Logged.Where(entry => IsFault(entry) && !m_Expected.Any(entry.Message.Contains)).Take(3).ToList();
        if (surprises.Count > 0)
            Assert.Fail($"The log holds what the test did not expect:\n{string.Join('\n', surprises)}");
    }

    /// <summary>Lets errors and exceptions pass whose message holds these words.</summary>
    protected void ExpectFault(string words) => m_Expected.Add(words);

    /// <summary>A test that steps on and on waits for something that never comes.</summary>
    protected void Step(int frames = 1, double seconds = 1.0 / 60)
    {
        m_Frames += frames;
        Assert.True(m_Frames < MostFrames, "The test has stepped for too long.");
        Host.Step(frames, seconds);
    }

    protected void StepSeconds(double seconds) => Step(Math.Max(1, (int)Math.Round(seconds * 60)));

    /// <param name="atMost">After so many seconds it fails.</param>
    protected void StepUntil(Func<bool> condition, double atMost = 50)
    {
        for (int left = (int)(atMost * 60); !condition(); left--)
        {
            Assert.True(left > 0, "It never happens.");
            Step();
        }
    }

    private static bool IsError(LogEntry entry) => entry.Level is not (LogLevel.Log or LogLevel.Warning);

    private static bool IsFault(LogEntry entry) => IsError(entry) || Regex.IsMatch(entry.Message, @"\wException\b");

    private IEnumerable<string> Read(Func<LogEntry, bool> isWanted)
    {
        foreach (var entry in m_Logged.Where(isWanted).ToList())
        {
            m_Expected.Add(entry.Message);
            yield return entry.Message;
        }
    }

    private void Record(LogEntry entry)
    {
        lock (m_Logged)
            m_Logged.Add(entry);
    }
}
