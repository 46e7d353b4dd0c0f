/*
 * Sets the stage for the flow tests: real time, camera, overlay and flow objects are put both into
 * FlowRuntime and into properties, while the fakes record the calls made to them. The constructor
 * leaves the flow idle, so a derived test first calls Reach, which begins it, asks for a state and
 * waits. Reach then empties the recorded calls and states, so later assertions see only what the
 * test itself caused.
 */
using Veyldrift.Contracts;
using Veyldrift.Data;
using Veyldrift.Flow;
using Veyldrift.Save;

namespace Veyldrift.Tests;

/// <summary>The flow's own services, not yet begun, among fakes of their neighbours, for a player who has seen the intro.</summary>
public abstract class FlowTest : GameTest
{
    protected static readonly Vector2 HubSpawn = new(12f, 7f);

    protected FlowTest(HostOptions? options = null) : base(options)
    {
        ContentDB.EnsureInitialized();
        Profile.Data.SetFlag(GameFlow.IntroFlag);
        GameServices.Register<ITimeService>(FlowRuntime.Time = Time = new SceneObject("Time").Add<TimeService>());
        GameServices.Register<ICameraRig>(FlowRuntime.Camera = Rig = new SceneObject("Camera").Add<CameraRig>());
        FlowRuntime.Overlay = Overlay = FlowOverlay.Create(null);
        FlowRuntime.Flow = Flow = new SceneObject("Flow").Add<GameFlow>();
        EventBus.Subscribe<GameStateChangedEvent>(change => States.Add(change.To));

        var menu = FakeCover.Lay();
        // The fake menu covers the world exactly while the last ShowPause call passed true, so
        // IsInWorld reacts to a pause as it would with a real screen.
        UI = Fake.Register<IUIService>().Does("ShowPause", call => menu.Cover = call[0] is true ? Cover.Menu : Cover.None);
        Audio = Fake.Register<IAudioService>();
        Dungeon = Fake.Register<IDungeonService>().Answers("BuildHub", HubSpawn);
        Input = Fake.Register<IInputService>();
        // A fake run has no floor, so starting one just puts the host's hero at (40, 30). The
        // player factory below uses the position it is passed as its second argument.
        Runs = Fake.Register<IRunService>().Answers("InRun", true).Does("StartRun", _ => FakeHero.SpawnHost(new(40f, 30f)));
        Heroes = Fake.Register<IPlayerFactory>().Does("Spawn", call => FakeHero.SpawnHost((Vector2)call[1]!)).Does("Despawn", Despawn);
    }

    protected GameFlow Flow { get; }
    protected TimeService Time { get; }
    protected CameraRig Rig { get; }
    protected FlowOverlay Overlay { get; }
    protected Fake UI { get; }
    protected Fake Audio { get; }
    protected Fake Dungeon { get; }
    protected Fake Input { get; }
    protected Fake Runs { get; }
    protected Fake Heroes { get; }

    /// <summary>The heroes may follow their players.</summary>
    protected static bool IsInWorld => InputFocus.IsInWorld;

    protected List<GameState> States { get; } = [];

    protected IEnumerable<object?> Music => Audio.CallsOf("PlayMusic").Select(call => call[0]);

    /// <summary>Calls the callback that the interface was last handed, as the player's click would.</summary>
    protected void Answer(string screen) => UI.CallsOf(screen).Last().OfType<Action>().First()();

    /// <summary>Long enough for the boot's fade or a whole transition.</summary>
    protected void Settle() => StepSeconds(1);

    protected void Reach(GameState state)
    {
        Flow.Begin();
        Settle();
        // Title has no case, because Begin and one second of settling already lead there. The
        // assertion below stops a test whose state was not reached.
        switch (state)
        {
            case GameState.Hub: Flow.GoToHub(); break;
            case GameState.Run: Flow.StartRun(null); break;
            case GameState.Results: Flow.ShowResults(new RunResult()); break;
            case GameState.Remote: Flow.EnterRemote(null); break;
        }

        Settle();
        Assert.Equal(state, Flow.State);
        UI.Calls.Clear();
        Audio.Calls.Clear();
        States.Clear();
    }

    protected static CinematicDirector AddCinematics() =>
        FlowRuntime.Cinematics = new SceneObject("Cinematics").Add<CinematicDirector>();

    private static object? Despawn(object?[] call)
    {
        if (Party.Acting.Hero is FakeHero hero)
            hero.SceneObject.Destroy();
        // Clears the party's reference along with the scene object. The null is also what the fake
        // returns to its caller.
        return Party.Own.Hero = null;
    }
}
