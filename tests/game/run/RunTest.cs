using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Run;
using Veyldrift.Save;

namespace Veyldrift.Tests;

/// <summary>The run service among fakes of its neighbours, without a game flow. Boons and journeys are answered at once.</summary>
public abstract class RunTest : GameTest
{
    protected static readonly Vector2 Spawn = new(8f, 5f);

    protected RunTest()
    {
        ContentDB.EnsureInitialized();
        GameServices.Register<ITimeService>(Time = new SceneObject("Time").Add<TimeService>());
        UI = Fake.Register<IUIService>()
            .Does("ShowActJourney", call => Call(call[1]))
            .Does("ShowBoonChoice", call => Call(call[1], ((BlessingDef?[])call[0]!)[0]));
        Dungeon = Fake.Register<IDungeonService>().Answers("Rooms", new[] { Fake.Of<IRoom>() }).Answers("BuildFloor", Spawn);
        Heroes = Fake.Register<IPlayerFactory>().Does("Spawn", call => FakeHero.SpawnHost((Vector2)call[1]!)).Does("Despawn", Despawn);
        Runs = MakeRuns();
        Listen<FloorStartedEvent>();
        Listen<RunEndedEvent>();
    }

    protected RunService Runs { get; private set; }
    protected TimeService Time { get; }
    protected Fake UI { get; }
    protected Fake Dungeon { get; }
    protected Fake Heroes { get; }
    protected List<object> Events { get; } = [];

    protected RunState Run => Runs.HostRun!;

    protected FakeHero Hero => (FakeHero)Party.Own.Hero!;

    protected RunResult Result => Events.OfType<RunEndedEvent>().Last().Result;

    protected void Listen<T>() where T : struct => EventBus.Subscribe<T>(notice => Events.Add(notice));

    protected void Start(int seed = 12345, RunMode mode = RunMode.Normal) => Runs.StartRun(new RunConfig { Seed = seed, Mode = mode });

    /// <summary>A run that was saved at the start of the floor.</summary>
    protected void Resume(RunState run)
    {
        Profile.Data.ActiveRunJson = RunSnapshot.Serialize(run);
        Runs.ContinueSavedRun();
        Assert.Equal(RunPhase.Playing, Runs.Phase);
    }

    /// <summary>The next start reads the profile as it lies on the disk.</summary>
    protected void Restart()
    {
        Runs.SceneObject.Destroy();
        Step();
        Profile.Load();
        Runs = MakeRuns();
        Step();
    }

    /// <summary>Uses the exit, and waits until the next floor is played.</summary>
    protected void TakeExit()
    {
        Runs.AdvanceFloor();
        StepSeconds(1);
    }

    /// <summary>Hands the answer to the last question of this kind, as the player's click would.</summary>
    protected void Answer<T>(string screen, T answer) => UI.CallsOf(screen).Last().OfType<Action<T>>().Single()(answer);

    protected static object? Call(object? callback, object? argument = null)
    {
        if (callback is Action plain)
            plain();
        else
            ((Delegate)callback!).DynamicInvoke(argument);
        return null;
    }

    private static RunService MakeRuns()
    {
        var runs = new SceneObject("RunService").Add<RunService>();
        GameServices.Register<IRunService>(runs);
        return runs;
    }

    private static object? Despawn(object?[] call)
    {
        if (Party.Own.Hero is FakeHero hero && hero.Exists())
            hero.SceneObject.Destroy();
        return Party.Own.Hero = null;
    }
}
