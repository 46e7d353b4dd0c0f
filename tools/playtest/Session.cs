using Veyldrift.Contracts;
using Veyldrift.Dungeon;
using Veyldrift.Flow;

namespace Veyldrift.Playtest;

/// <summary>The whole game as a player starts it, stepped in frames of one length, with all watches on it.</summary>
internal sealed class Session : IDisposable
{
    // The same day in every session, or daily things would play another game tomorrow.
    private static readonly DateTimeOffset s_Today = new(2026, 1, 15, 12, 0, 0, TimeSpan.Zero);

    private readonly Host m_Host;
    private readonly PlayOptions m_Options;
    private readonly Watch[] m_Watches;
    private double m_NextCloseLook;
    private int m_Pictures;

    public Session(PlayOptions options)
    {
        m_Options = options;
        FrameSeconds = 1.0 / options.FramesPerSecond;
        m_Host = new Host(new HostOptions
        {
            Title = "Veyldrift",
            HasWindow = options.PictureFolder is not null,
            DataFolder = options.DataFolder,
            LogsToConsole = false,
            KeepsSize = true,
            Seed = options.Seed,
        });
        Clock.UtcNow = s_Today;
        Findings = new Findings(this);
        Log.Written += Findings.Hear;
        if (options.Tells)
            Log.Written += entry => Print(entry.Message.Split('\n')[0]);
        if (options.PictureFolder is not null)
            Directory.CreateDirectory(options.PictureFolder);
        m_Host.Start(Startup.Stages);

        Progress = new ProgressWatch(this);
        m_Watches = [Progress, new HeroWatch(this), new TextWatch(this), new GrowthWatch(this), new PurseWatch(this), new ProfileWatch(this)];
    }

    public Findings Findings { get; }

    public ProgressWatch Progress { get; }

    public Costs Costs { get; } = new();

    public double FrameSeconds { get; }

    public int Frame { get; private set; }

    public double Seconds => Frame * FrameSeconds;

    public GameState State => GameServices.Get<IGameFlow>()?.State ?? GameState.Boot;

    /// <summary>Where the game stands now, for a finding.</summary>
    public string Place
    {
        get
        {
            var run = GameServices.Get<IRunService>() is { InRun: true } service ? service.Current : null;
            var room = GameServices.Get<IDungeonService>()?.CurrentRoom;
            string floor = run is null ? "" : $", act {run.Act} floor {run.FloorInAct} ({run.BiomeId})";
            string variant = room is RoomController { Plan.Variant: not RoomVariant.Default and var kind } ? $" {kind}" : "";
            return $"seed {m_Options.Seed}, frame {Frame} ({Seconds:0.0} s), {State}{floor}{(room is null ? "" : $", room {room.Type}{variant}")}";
        }
    }

    /// <summary>A note among the log lines that a finding ends with.</summary>
    public void Tell(string deed)
    {
        Findings.Note($"({deed})");
        if (m_Options.Tells)
            Print($"({deed})");
    }

    public void Step()
    {
        Costs.Measure(this, () => m_Host.Step(1, FrameSeconds, draws: false));
        Frame++;
        foreach (var watch in m_Watches)
            watch.Look();
        if (Seconds < m_NextCloseLook)
            return;

        m_NextCloseLook = Seconds + 1;
        foreach (var watch in m_Watches)
            watch.LookClosely();
    }

    /// <summary>Saves what the player sees, under a running number.</summary>
    public void TakePicture(string name)
    {
        if (m_Options.PictureFolder is not null)
            Graphics.SavePicture(Path.Combine(m_Options.PictureFolder, $"{++m_Pictures:000}-{name}.png"));
    }

    public void Dispose()
    {
        foreach (var watch in m_Watches)
            watch.Dispose();
        m_Host.Dispose();
    }

    private void Print(string line) => Console.WriteLine($"{Seconds,8:0.00} {line}");
}
