/*
 * Checks how the runtime defers work to the stepping thread, both for repeated notices and for
 * actions posted by another thread.
 */
using Veyldrift.Monetization;

namespace Veyldrift.Tests;

public class MonetizationRuntimeTests : GameTest
{
    private readonly MonetizationRuntime m_Runtime;
    private readonly List<string> m_Ran = [];

    public MonetizationRuntimeTests() => m_Runtime = new SceneObject("Runtime").Add<MonetizationRuntime>();

    [Fact]
    public void ManyNoticesOfAFrameAreOne()
    {
        void Notice() => m_Ran.Add("notice");
        Action notice = Notice;
        for (int i = 0; i < 3; i++)
            m_Runtime.FlushNextFrame(notice);
        m_Runtime.AddTicker(() => m_Ran.Add("tick"));
        // The three requests collapse into one notice, which runs before the ticker, and fifty
        // frames are too few for a second tick.
        Step(frames: 50);
        Assert.Equal(["notice", "tick"], m_Ran);
    }

    [Fact]
    public void AnotherThreadsWorkComesHome()
    {
        int thread = 0;
        var other = new Thread(() => MonetizationRuntime.Post(() => thread = Environment.CurrentManagedThreadId));
        other.Start();
        // Join proves that the post is done, so a zero here means the action still waits for a
        // step.
        other.Join();
        Assert.Equal(0, thread);
        Step();
        Assert.Equal(Environment.CurrentManagedThreadId, thread);
    }
}
