using Veyldrift.Net.Mirror;

namespace Veyldrift.Tests;

/// <summary>A host whose time is 100 seconds ahead of the guest's sends a state every thirtieth of a second.</summary>
public sealed class MirrorClockTests
{
    private const double Ahead = 100;
    private const float Gap = 1f / 30f;

    private readonly MirrorClock m_Clock = new();
    private double m_Now;

    [Fact]
    public void TheDelayGrowsFastWithLateArrivalsAndShrinksSlowly()
    {
        Play(seconds: 3f, late: 0f);
        Assert.Equal(Gap + 0.012f, m_Clock.Delay, 0.001f);
        Assert.Equal(m_Now + Ahead - m_Clock.Delay, m_Clock.Shown, 0.004);

        // Every fifth state comes late, which is more than the twentieth that may miss its moment.
        Play(seconds: 1.5f, late: 0.03f);
        Assert.Equal(Gap + 0.042f, m_Clock.Delay, 0.001f);

        Play(seconds: 2f, late: 0f);
        Assert.InRange(m_Clock.Delay, Gap + 0.02f, Gap + 0.042f);
        Play(seconds: 1.5f, late: 0f);
        Assert.Equal(Gap + 0.012f, m_Clock.Delay, 0.001f);
    }

    [Fact]
    public void SmallErrorsAreCaughtUpWithAndLargeOnesSkipped()
    {
        Play(seconds: 3f, late: 0f);
        double shown = m_Clock.Shown;
        m_Now += 0.1;
        m_Clock.Tick(0f, m_Now);
        Assert.Equal(shown, m_Clock.Shown);
        m_Clock.Tick(Gap, m_Now += Gap);
        Assert.Equal(shown + Gap * 1.07, m_Clock.Shown, 0.0001);

        m_Clock.Tick(Gap, m_Now += 5);
        Assert.Equal(m_Now + Ahead - m_Clock.Delay, m_Clock.Shown, 0.001);
    }

    private void Play(float seconds, float late)
    {
        for (int state = 0; state < seconds / Gap; state++)
        {
            m_Now += Gap;
            m_Clock.NoteArrival(m_Now + Ahead - (state % 5 == 4 ? late : 0f), m_Now);
            m_Clock.Tick(Gap, m_Now);
        }
    }
}
