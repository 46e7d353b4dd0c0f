namespace Veyldrift.Engine.Tests;

public sealed class RoutineTests : HostedTest
{
    private readonly Component m_Owner;
    private readonly List<string> m_Marks = [];
    /// <summary>
    /// Filled through the out parameter of StartRoutine. It is a field so that a routine's own body
    /// can reach its handle.
    /// </summary>
    private Routine? m_Slot;

    public RoutineTests() => m_Owner = new SceneObject("owner").Add<Probe>();

    private string Marks => string.Join(' ', m_Marks);

    [Fact]
    public void EachWaitEndsInItsFrame()
    {
        m_Owner.StartRoutine(After(Wait.Seconds(0.3f), "game"));
        m_Owner.StartRoutine(After(Wait.RealSeconds(0.3f), "real"));
        m_Owner.StartRoutine(After(Wait.NextFrame, "frame"));
        m_Owner.StartRoutine(After(Wait.Seconds(0f), "zero"));
        m_Owner.StartRoutine(After(Wait.Until(() => true), "true"));
        m_Owner.StartRoutine(After(Wait.Until(() => Clock.Frame == 2), "second"));

        // Real time runs for four frames while game time stands still, so the real wait ends in
        // frame 3. The game wait begins to count in frame 5 and ends in frame 7. A wait of zero
        // seconds still takes one frame, but a condition that already holds takes none.
        Clock.TimeScale = 0f;
        Step(4, 0.1);
        Clock.TimeScale = 1f;
        Step(4, 0.1);

        Assert.Equal("true@0 frame@1 zero@1 second@2 real@3 game@7", Marks);
    }

    [Fact]
    public void AWaitCanGoByATimeOfItsOwn()
    {
        // This timeline moves by Advance alone, so frames don't shorten the wait. The missing 0.1
        // is added after frame 10, and the wait ends in frame 11.
        var time = new Timeline();
        m_Owner.StartRoutine(After(Wait.Seconds(0.3f, time), "own"));

        Step(5, 0.1);
        time.Advance(0.2f);
        Step(5, 0.1);
        time.Advance(0.1f);
        Step(5, 0.1);

        Assert.Equal("own@11", Marks);
    }

    [Fact]
    public void AWaitBegunEarlyInAFrameEndsInTheNext()
    {
        // The posted call runs early in frame 1. The wait must not be satisfied by that same
        // frame, hence the mark at 2.
        MainThread.Post(() => m_Owner.StartRoutine(After(Wait.NextFrame, "frame")));

        Step(3);

        Assert.Equal("frame@2", Marks);
    }

    [Fact]
    public void InnerRoutinesCostNoFrame()
    {
        m_Owner.StartRoutine(Outer());
        Step(5);
        Assert.Equal("empty@0 inner@1 back@1", Marks);

        IEnumerator<Wait> Outer()
        {
            // An inner routine without any step is over at once, and the outer one goes on within
            // the same call.
            yield return Wait.For(Enumerable.Empty<Wait>().GetEnumerator());
            Mark("empty");
            yield return Wait.For(After(Wait.NextFrame, "inner"));
            Mark("back");
        }
    }

    [Fact]
    public void ARoutineThatStopsItselfFinishesItsStepAndTakesItsOuterOneAlong()
    {
        m_Owner.StartRoutine(After(Wait.For(Inner()), "outer"), out m_Slot);
        Step(3);
        Assert.Equal("stopped@0 own@1", Marks);

        IEnumerator<Wait> Inner()
        {
            m_Owner.StartRoutine(After(Wait.NextFrame, "own"));
            // Runs in the first step, before StartRoutine has returned, so the slot must be filled
            // before that step begins. The step still runs up to its next yield, and the
            // separately started routine lives on.
            m_Slot!.Stop();
            Mark("stopped");
            yield return Wait.For(After(Wait.NextFrame, "resumed"));
        }
    }

    [Fact]
    public void ASuccessorStartedInTheFirstStepKeepsTheSlot()
    {
        m_Owner.StartRoutine(First(), out m_Slot);
        Assert.True(m_Slot!.IsRunning);

        m_Slot.Stop();
        Step(3);
        Assert.Equal("", Marks);

        IEnumerator<Wait> First()
        {
            // Overwrites the slot while the outer call with the same slot is still running. When
            // that call returns it must leave the successor in place, or the Stop in the test
            // would miss it.
            m_Owner.StartRoutine(After(Wait.NextFrame, "successor"), out m_Slot);
            yield break;
        }
    }

    [Fact]
    public void WhoWaitsForAFailedRoutineGoesOn()
    {
        m_Owner.StartRoutine(After(Wait.For(Failing()), "failed"));
        // False at frame 0, so that the wait really begins, and failing in frame 1. The routine
        // waiting on this test ends without its mark, and its outer one goes on in that frame.
        var failingTest = Wait.Until(() => Clock.Frame > 0 ? throw new TimeoutException() : false);
        m_Owner.StartRoutine(After(Wait.For(After(failingTest, "never")), "test"));

        Step(3);

        Assert.Equal("failed@1 test@1", Marks);
        Assert.Equal(2, Errors.Count());

        static IEnumerator<Wait> Failing()
        {
            yield return Wait.NextFrame;
            throw new TimeoutException();
        }
    }

    [Theory]
    [InlineData("deactivate", "")]
    [InlineData("destroy", "")]
    [InlineData("stop all", "")]
    [InlineData("switch off", "ran@1")]
    public void RoutinesEndWithTheirObjectButNotWithTheSwitch(string deed, string marks)
    {
        m_Owner.StartRoutine(After(Wait.NextFrame, "ran"));

        m_Owner.Enabled = deed != "switch off";
        // Switched off and straight on again: the brief pause must already have ended the routine,
        // and waking doesn't bring it back. For the other deeds both lines change nothing.
        m_Owner.SceneObject.Active = deed != "deactivate";
        m_Owner.SceneObject.Active = true;
        if (deed == "destroy")
            m_Owner.Destroy();
        if (deed == "stop all")
            m_Owner.StopRoutines();
        Step(3);

        Assert.Equal(marks, Marks);
    }

    [Fact]
    public void AnInactiveObjectStartsNone()
    {
        m_Owner.SceneObject.Active = false;

        // The condition already holds, so a routine that started after all would leave its mark at
        // once. The refusal gives null and one logged error.
        Assert.Null(m_Owner.StartRoutine(After(Wait.Until(() => true), "ran")));

        Assert.Equal("", Marks);
        Assert.Single(Errors);
    }

    private IEnumerator<Wait> After(Wait wait, string mark)
    {
        yield return wait;
        Mark(mark);
    }

    private void Mark(string mark) => m_Marks.Add($"{mark}@{Clock.Frame}");
}
