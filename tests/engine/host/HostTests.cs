/*
 * Checks the life of a Host: its start stages, its hold on the main thread, the end of its loop
 * and its cost per frame. Step runs frames by hand where a test has to count them, and Host.Run is
 * used for the test of quitting. Clock.Frame tells in which frame a piece of work has run, and the
 * inherited Errors shows which failures were logged.
 */
namespace Veyldrift.Engine.Tests;

public sealed class HostTests : HostedTest
{
    [Fact]
    public void StagesRunInOrderAndPastAFailure()
    {
        var ran = new List<int>();

        // The stages are set in reverse, so the expected order can't come from the order of
        // assignment. The 6 is added by the scene's Loaded event, which Boot subscribes to, and so
        // falls between Boot and AfterSceneLoaded. The failing first reset must not keep the 2
        // from being added.
        Host.Start(new StartStages
        {
            AfterSceneLoaded = [() => ran.Add(7)],
            Boot = [() => ran.Add(5), () => Scene.Loaded += () => ran.Add(6)],
            Registrations = [() => ran.Add(4)],
            Installs = [() => ran.Add(3)],
            Resets = [() => throw new TimeoutException(), () => ran.Add(2)],
            First = [() => ran.Add(1)],
        });

        Assert.Equal([1, 2, 3, 4, 5, 6, 7], ran);
        Assert.Single(Errors);
    }

    [Fact]
    public void OnlyOneHostLivesAtATime() => Assert.Throws<InvalidOperationException>(() => new Host(App.Options));

    [Fact]
    public void AnAwaitComesBackToTheMainThreadInAFrameAndItsFailureIsLogged()
    {
        var signal = new TaskCompletionSource();
        (bool OnMainThread, int Frame)? resumed = null;
        WaitForSignal();
        var worker = new Thread(signal.SetResult);
        worker.Start();
        worker.Join();
        // The worker has set the result and ended, so a null here proves that the await did not
        // resume on that thread.
        Assert.Null(resumed);

        Step(2);

        // The continuation runs in the first of the two frames.
        Assert.Equal((true, 1), resumed);
        Assert.Equal(["TimeoutException: planted"], Errors);

        async void WaitForSignal()
        {
            await signal.Task;
            resumed = (MainThread.IsCurrent, Clock.Frame);
            throw new TimeoutException("planted");
        }
    }

    [Fact]
    public void WorkPostedByPostedWorkWaitsAFrame()
    {
        // If work posted during a frame ran in that same frame, this chain would never let it end.
        var frames = new List<int>();
        MainThread.Post(Again);

        Step(3);

        Assert.Equal([1, 2, 3], frames);

        void Again()
        {
            frames.Add(Clock.Frame);
            MainThread.Post(Again);
        }
    }

    [Fact]
    public void RunEndsWithTheFrameInWhichTheGameQuits()
    {
        Host.Run(beforeFrame: () =>
        {
            // Quit is called before the third frame, which still runs to its end, hence 3.
            if (Clock.Frame == 2)
                App.Quit();
        });

        Assert.Equal(3, Clock.Frame);
    }

    [Fact]
    public void SteadyPlayAllocatesNothing()
    {
        for (int i = 0; i < 50; i++)
            new SceneObject("busy").Add<Busy>();
        // Lists and caches may grow during these frames, so that only the steady state is
        // measured.
        Step(30);

        long before = GC.GetAllocatedBytesForCurrentThread();
        Step(600);

        // Only the allocations of this thread are counted.
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Empty(Errors);
    }

    /// <summary>Moves, searches, switches, changes parents and waits, as things in a fight do.</summary>
    private sealed class Busy : Component
    {
        /// <summary>
        /// The list is reused in each frame, since a new one would count as an allocation.
        /// </summary>
        private readonly List<Probe> m_Found = [];
        private SceneObject m_Shot = null!;

        protected override void OnCreated()
        {
            m_Shot = new SceneObject("shot", SceneObject).Add<Probe>().SceneObject;
            StartRoutine(Blink());
        }

        protected override void OnFixedTick(float step) => Transform.Rotation += 1f;

        protected override void OnTick(float deltaTime) => m_Shot.Transform.Position += Vector2.Up;

        protected override void OnLateTick(float deltaTime) => SceneObject.GetAllInChildren(m_Found);

        /// <summary>
        /// The iterator is created once and loops for ever, so it allocates nothing after the
        /// start. The shot is a child while active and has no parent while inactive, so each switch
        /// also changes the hierarchy.
        /// </summary>
        private IEnumerator<Wait> Blink()
        {
            while (true)
            {
                m_Shot.Active = !m_Shot.Active;
                m_Shot.SetParent(m_Shot.Active ? SceneObject : null);
                yield return Wait.Seconds(0.05f);
            }
        }
    }
}
